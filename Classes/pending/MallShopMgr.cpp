#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"

#include "Classes/framework/Singleton.h"

MallShopMgr* MallShopMgr::GetInstance() {
    return singleton<MallShopMgr>();
}
bool MallShopMgr::ResetModuleData() {
    return true;
}
