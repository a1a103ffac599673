#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/FriendsModule/friendInfo.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"

class LayoutUI;

// --- The player's friends on the platform, one of whom may have invited him.

class NewInviteTableView : public PeopleList {
public:
    NewInviteTableView() { asksBefore_ = 2; }
    bool init(engine::Size size) { return PeopleList::init(size, {.cell = {140, 162}}); }
    void setData(const std::vector<friendInfo>& friends);

private:
    uint64_t playerAt(int row) override { return friends_[static_cast<size_t>(row)].uid; }
    int cellCount() override { return static_cast<int>(friends_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    std::vector<friendInfo> friends_;
};

class NewInviteDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::NewInviteDialog; }

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    engine::Weak<engine::Node> listRect2, bubbleHolder;
    engine::Weak<class InviteSpeaker> speaker_;
    engine::Weak<NewInviteTableView> list_;
};

// --- Windows about one friend.

class ConfirmAvatarFeedDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::InviteFeedDialog; }
    void SetData(uint64_t uid) { uid_ = uid; }

protected:
    void _beforeShow() override;

private:
    void pressOk();

    engine::Weak<engine::Node> vipShellHolder, avatarHolder;
    engine::Weak<engine::Label> tfName, info;
    PlayerFace face_;
    uint64_t uid_ = 0;
};

// Tells the player that his only friend counts as the one who invited him. A touch anywhere closes it.
class NewAvatarFeedDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::InviteFeedDialog; }
    void SetData(uint64_t uid) { uid_ = uid; }
    void touchEnded(engine::Touch*) override { show(false); }

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    engine::Weak<engine::Node> vipShellHolder, avatarHolder;
    engine::Weak<engine::Label> tfName, tf;
    PlayerFace face_;
    uint64_t uid_ = 0;
};

// Asks a friend of the platform to come and play.
class InviteFeedDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::InviteFeedDialog; }

private:
    void pressInvite();
};
