/*
 * Adapts the general friend dialog to display stands by overriding where its friends come from,
 * how they are sorted and which event it names.
 */
#pragma once

#include "Classes/funcmodules/FriendsModule/ui/FriendPagesDialog.h"

// Friends who have a display stand.
class DisplayStandFriendDlg : public FriendPagesDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandFriendDlg; }

protected:
    std::vector<friendInfo> friendsOf(MENU_TYPE_FRIEND_DIALOG page) override;
    // Sorts the stored list; friendsOf must be called again to see the new order.
    void sort(MENU_TYPE_FRIEND_DIALOG page, SORT_TYPE by) override;
    const char* arrived() const override { return "EVENT_VISITOR_DISPLAY_FRIEND_SUCCESS"; }
};
