#include "Classes/funcmodules/ShopModule/ShopMgr.h"

#include "Classes/framework/Singleton.h"

ShopMgr* ShopMgr::GetInstance() {
    return singleton<ShopMgr>();
}
bool ShopMgr::ResetModuleData() {
    return true;
}
engine::Node* ShopMgr::GetShopBreatheEffect() {
    return nullptr;
}
void ShopMgr::ShowDialogToggle(bool, int, int, int) {}
void ShopMgr::RequestBuyItems(int, int, uint16_t, uint8_t) {}
