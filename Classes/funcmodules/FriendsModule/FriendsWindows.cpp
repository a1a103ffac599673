/*
 * Opens, closes and refreshes the friends dialog, the sort menu and the help dialog for
 * FriendsMgr. Getters make a window on demand, while refreshes touch only one that is open. The
 * "visit" window word leads from a text to `VisitFriends`.
 */
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsBuyHelpDialog.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsDialog.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsSortDialog.h"
#include "engine/core/Singleton.h"

namespace {

void toggle(AbstractDialog* dialog) {
    dialog->show(!dialog->isShowing());
}

// A text that doesn't start with a number becomes 0, which `VisitFriends` ignores.
const WindowWords words{
    {"visit", [](const std::string& uid) { friends()->VisitFriends(std::strtoull(uid.c_str(), nullptr, 10)); }}};

}  // namespace

FriendsDialog* FriendsMgr::getFriendsDialog() {
    return madeOnce(dialog_);
}
void FriendsMgr::ShowDialogToggle() {
    toggle(getFriendsDialog());
}
void FriendsMgr::ShowFriendsDialogByMenuType(MENU_TYPE_FRIEND_DIALOG page) {
    // The page is set before the toggle, so a window that opens starts on it. If the window is
    // open already, this call closes it.
    getFriendsDialog()->SetCurrentMenuType(page);
    ShowDialogToggle();
}
void FriendsMgr::refreshDialog() {
    if (auto* dialog = whileOpen(dialog_)) dialog->RefreshDialog();
}

FriendsSortDialog* FriendsMgr::getFriendSortDialog() {
    return madeOnce(sortMenu_);
}
void FriendsMgr::ShowSortDialog() {
    toggle(getFriendSortDialog());
}

AbstractDialog* FriendsMgr::getFriendsBuyHelpDialog() {
    return madeOnce(buyHelp_);
}
void FriendsMgr::ShowBuyHelpDialog() {
    toggle(getFriendsBuyHelpDialog());
}
void FriendsMgr::RefreshFriendsBuyHelpDialog() {
    if (auto* buyHelp = whileOpen(buyHelp_)) buyHelp->RefreshFriendsBuyHelpDialog();
}
