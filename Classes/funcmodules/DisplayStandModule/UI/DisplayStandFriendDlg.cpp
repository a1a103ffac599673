/*
 * Supplies the friend pages of the base dialog with the lists for display stands, which the
 * friends manager keeps. Reading and sorting both go through one lookup, so they work on the same
 * list for a page.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/DisplayStandFriendDlg.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"

namespace {

// Returns a reference, so sorting changes the manager's own list. A page other than the platform
// one gets the game friends.
std::vector<friendInfo>& listOf(MENU_TYPE_FRIEND_DIALOG page) {
    return page == FRIEND_PAGE_PLATFORM ? friends()->GetDisplayPlatformFriend()
                                        : friends()->GetDisplayGameFriend();
}

}  // namespace

const LayoutBinding DisplayStandFriendDlg::layout{"displayStandFriendLayer",
                                                  "UI/Panel/panelDisplayStand/panelDisplayStand_friend.ccbi",
                                                  {},
                                                  {},
                                                  &FriendPagesDialog::layout};

// Returns a copy, which later sorting doesn't touch.
std::vector<friendInfo> DisplayStandFriendDlg::friendsOf(MENU_TYPE_FRIEND_DIALOG page) {
    return listOf(page);
}

void DisplayStandFriendDlg::sort(MENU_TYPE_FRIEND_DIALOG page, SORT_TYPE by) {
    friends()->sortDisplayFriend(listOf(page), by);
}
