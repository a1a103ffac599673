/*
 * Supplies the paged friends' window with mall owners, reading and sorting the platform's list for
 * `FRIEND_PAGE_PLATFORM` and the game's list for any other page.
 */
#include "Classes/innergame/mall/FriendsModule/MallFriendDialog.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"

const LayoutBinding MallFriendDialog::layout{
    "mallPaneFriendLayer", "mall/UI/Panel/PanelFriend/mallpanelFriend.ccbi", {}, {}, &FriendPagesDialog::layout};

std::vector<friendInfo> MallFriendDialog::friendsOf(MENU_TYPE_FRIEND_DIALOG page) {
    return page == FRIEND_PAGE_PLATFORM ? friends()->GetMallAppFriend() : friends()->GetMallGameFriend();
}

void MallFriendDialog::sort(MENU_TYPE_FRIEND_DIALOG page, SORT_TYPE by) {
    page == FRIEND_PAGE_PLATFORM ? friends()->SortMallAppFriends(by) : friends()->SortMallGameFriend(by);
}
