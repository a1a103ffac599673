/*
 * Lets the player pick the order of the friends' list from a small menu. Each button passes its
 * own sort type to choose, which asks the friends' window for its page, sorts the matching list
 * and closes the menu. The friends' window must exist the whole time, since opening, choosing and
 * closing all call it.
 */
#include "Classes/funcmodules/FriendsModule/ui/FriendsSortDialog.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsDialog.h"

const LayoutBinding FriendsSortDialog::layout{
    "panelFriend_sortMenuLayer",
    "UI/Panel/panelFriend/panelFriend_sortMenu.ccbi",
    {member<&FriendsSortDialog::menu>("menu"), member<&FriendsSortDialog::menu2>("menu2")},
    {menuItem<&FriendsSortDialog::pressProsperity>("pressProsperity"),
     menuItem<&FriendsSortDialog::pressLevel>("pressLevel"), menuItem<&FriendsSortDialog::pressIM>("pressIM"),
     menuItem<&FriendsSortDialog::pressMutual>("pressMutual"),
     menuItem<&FriendsSortDialog::pressHeart>("pressHeart"), menuItem<&FriendsSortDialog::pressHelp>("pressHelp"),
     menuItem<&FriendsSortDialog::pressActive>("pressActive")},
    &AbstractDialog::layout};

void FriendsSortDialog::_beforeShow() {
    // Read only here, so SetMenuItemImageBoth has no effect on a menu that is already open.
    menu2->setEnabled(isForGameFriends_);
    friends()->getFriendsDialog()->enableTableTouch(false);
}

void FriendsSortDialog::_beforeClose() {
    friends()->getFriendsDialog()->enableTableTouch(true);
}

void FriendsSortDialog::hangFrom(engine::Point place) {
    // The menu is placed in its parent's space, hence the conversion from world coordinates. A
    // call before the menu shows is ignored, so show it first.
    if (isShowing()) menu->setPosition(menu->parent()->fromWorld(place));
}

void FriendsSortDialog::choose(int sort) {
    // The page is read at the moment of the choice. Any page but that of game friends sorts the
    // platform friends.
    const bool isGamePage = friends()->getFriendsDialog()->GetCurrentMenuType() == FRIEND_PAGE_GAME;
    const auto by = static_cast<SORT_TYPE>(sort);
    isGamePage ? friends()->sortGameFriends(by) : friends()->sortFriends(by);
    show(false);
}

void FriendsSortDialog::pressProsperity() {
    choose(SORT_PROSPERITY);
}
void FriendsSortDialog::pressLevel() {
    choose(SORT_LEVEL);
}
void FriendsSortDialog::pressIM() {
    choose(SORT_PLATFORM_FRIENDS);
}
void FriendsSortDialog::pressMutual() {
    choose(SORT_BOTH_WAYS);
}
void FriendsSortDialog::pressHeart() {
    choose(SORT_HAS_LOVE);
}
void FriendsSortDialog::pressHelp() {
    choose(SORT_HELPED);
}
void FriendsSortDialog::pressActive() {
    choose(SORT_LAST_LOGIN);
}
