/*
 * Hands out the wishlist manager, whose two dialogs call notBuiltYet for showing and hiding alike.
 */
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

WishlistMgr* WishlistMgr::GetInstance() {
    return singleton<WishlistMgr>();
}
bool WishlistMgr::ResetModuleData() {
    return true;
}
void WishlistMgr::showWishlistDialog(bool) {
    notBuiltYet("WishlistMgr::showWishlistDialog");
}
// Returns nothing and starts no request, so no count comes of it.
void WishlistMgr::getAchieveCount() {}
void WishlistMgr::showWishlistFriendMineDialog(bool) {
    notBuiltYet("WishlistMgr::showWishlistFriendMineDialog");
}
