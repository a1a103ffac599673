/*
 * Declares the window of applicants, its list and the cell for one of them. Ids are the only data
 * that travel: the window passes them to the list, the list to its cells, and each cell has
 * PlayerFace show the person behind the id.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"

class GuildApplyItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildApplyItemCell() : LayoutCell(layout) {}
    void setData(uint64_t uid);

private:
    void pressApply();
    void pressReject();
    void pressAvatar();

    engine::Weak<engine::Node> avatarHolder, vipShellHolder;
    engine::Weak<engine::Label> tfName;
    PlayerFace face_;
    // It is 0 until setData has run, and both answers and the profile window use it, so a cell
    // must be filled before it can be pressed.
    uint64_t uid_ = 0;
};

class GuildApplyTableView : public PeopleList {
public:
    bool init(engine::Size size);
    void setData(std::vector<uint64_t> uids);

private:
    int cellCount() override { return static_cast<int>(uids_.size()); }
    engine::TableCell* createCell() override { return engine::make<GuildApplyItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    uint64_t playerAt(int row) override { return uids_[static_cast<size_t>(row)]; }

    // The list owns its ids, so the caller's vector need not outlive the call. One row stands for
    // one id, in the order received.
    std::vector<uint64_t> uids_;
};

// Who would like to join the guild: its leaders let them in, or not.
class GuildApplyDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildApplyDialog; }

    void updateApply(std::vector<uint64_t> uids);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    void pressClear();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> holder, memGroup, btnHelp, noApplicants;
    engine::Weak<GuildApplyTableView> list_;
};
