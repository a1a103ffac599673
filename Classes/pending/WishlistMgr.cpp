#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"

#include "Classes/framework/Singleton.h"

WishlistMgr* WishlistMgr::GetInstance() {
    return singleton<WishlistMgr>();
}
bool WishlistMgr::ResetModuleData() {
    return true;
}
