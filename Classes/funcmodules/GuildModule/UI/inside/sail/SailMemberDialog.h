/*
 * Shows guild members in cells of 150 by 150, with a tap on a cell meant to lead to that member's
 * ships. A SailGuildPlayerRsp enters through updateDialog. The table holds one GuildPlayer record
 * per row and tells PeopleList which player a row stands for. The cell has a uid of its own beside
 * the face, so that a tap needs no row number.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"

// Who sails along. A tap shows the ships.
class SailMemberItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    SailMemberItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::GuildPlayer& member);

private:
    void pressCheck();

    uint64_t uid_ = 0;
    engine::Weak<engine::Node> avatarHolder, returnSail;
    PlayerFace face_;
};

class SailMemberTable : public DataList<SailMemberItem, PelkoProtocol::GuildPlayer, PeopleList> {
public:
    bool init(engine::Size size) { return PeopleList::init(size, {.cell = {150, 150}}); }

private:
    // Row n is data_[n]. The index isn't checked, so row must lie within the records held now.
    uint64_t playerAt(int row) override { return data_[static_cast<size_t>(row)].ullPlayerUid; }
};

class SailMemberDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::SailMemberDialog; }
    void updateDialog(const PelkoProtocol::SailGuildPlayerRsp& members);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Label> tfNumber, tfTime;
    engine::Weak<engine::Node> holder, btnHelp;
    engine::Weak<SailMemberTable> members_;
};
