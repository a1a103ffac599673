/*
 * Fits the shared friends' window to malls by overriding where its rows come from and how they are
 * sorted.
 */
#pragma once

#include "Classes/funcmodules/FriendsModule/ui/FriendPagesDialog.h"

// Friends who have a mall.
class MallFriendDialog : public FriendPagesDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallFriendDialog; }

protected:
    std::vector<friendInfo> friendsOf(MENU_TYPE_FRIEND_DIALOG page) override;
    void sort(MENU_TYPE_FRIEND_DIALOG page, SORT_TYPE by) override;
    // Fired by `MallDataMgr::onEnter` once the friend's mall is set up.
    const char* arrived() const override { return "EVENT_VISITOR_MALL_FRIEND_SUCCESS"; }
};
