/*
 * Declares the window of members and guests, its list and the cell for one person. The window
 * decides which people are shown and whether they can be removed, and the list and the cells keep
 * copies of both decisions. Those copies change only through setData, so a change in the window
 * reaches the screen by way of update.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"

class GuildMemberItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildMemberItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::GuildMemberDetailInfo& member, GuildMemberType type, bool canRemove);

private:
    // True asks for the title to be shown: setData passes it for a member whom HeadMgr knows, and
    // never for a guest.
    void showTitle(bool isKnown);
    void showWatering();
    void pressDel();
    void pressItem(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> avatarHolder, vipShellHolder, charmHolder, WaterHolder, iconWeekAct, tfCharm,
        iconCharm, iconMaster, iconSecMaster, btnDel;
    engine::Weak<engine::Label> tfWeekAct, tfLoginTime, tfName, tfFamilyName;
    PlayerFace face_;
    // A copy, so the handlers do not depend on the list's records, which setData of the table
    // replaces.
    PelkoProtocol::GuildMemberDetailInfo member_;
    GuildMemberType type_ = GUILD_MEMBERS;
};

class GuildMemberTableView : public PeopleList {
public:
    bool init(engine::Size size);
    void setData(GuildData::Members people, GuildMemberType type, bool edits);

private:
    int cellCount() override { return static_cast<int>(people_.size()); }
    engine::TableCell* createCell() override { return engine::make<GuildMemberItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    uint64_t playerAt(int row) override { return people_[static_cast<size_t>(row)].ullMemberUid; }

    // Rows are indexes into this list, so cellCount, fillCell and playerAt must all go by it.
    GuildData::Members people_;
    GuildMemberType type_ = GUILD_MEMBERS;
    // Passed to each cell as canRemove.
    bool edits_ = false;
};

// Who belongs to the guild on screen, and who is its guest. Its leaders remove people here; the master buys more
// places, sets the password and hands out titles.
class GuildMemberDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildMemberDialog; }

    // Stores the type without redrawing. It takes effect at the next update, which opening the
    // window also runs, so it belongs before the opening.
    void setCurrentType(GuildMemberType type) { type_ = type; }
    void update();
    void onExit() override;

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetchAnew() override;
    void _afterClose() override;

private:
    void choose(GuildMemberType type);
    void edit(bool edits);
    // Draws from type_ and edits_ as they stand, so update calls it after it has settled edits_.
    void showHeader();
    void pressMembers() { choose(GUILD_MEMBERS); }
    void pressGuests() { choose(GUILD_VISITORS); }
    void pressData();
    void pressEdit() { edit(true); }
    void pressEditDone() { edit(false); }
    void pressPassword();
    void pressTitle();
    void pressNumberAdd();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Button> btnMenuMem, btnMenuGuest;
    engine::Weak<engine::Node> holder, btnHelp, btnEditGuest, btnEditGuestDone, btnEditPw, btnNumberAdd, btnTitle,
        passwordGroup;
    engine::Weak<engine::Label> tfPassword, tfGuestNum;
    engine::Weak<GuildMemberTableView> list_;
    GuildMemberType type_ = GUILD_MEMBERS;
    // True between pressEdit and whatever ends it first: pressEditDone, a change of tab, new
    // leaders, or the window closing or opening again.
    bool edits_ = false;
    // Both start at 0, so the first update with a real master counts as a change; editing is off
    // then anyway, because opening has just cleared it.
    std::pair<uint64_t, uint64_t> leaders_;  // master and vice master, as last shown
};
