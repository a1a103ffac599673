/*
 * Hands out the shop manager and, through it, the shop's dialog. Opening the shop through either
 * of them calls notBuiltYet, each under its own name. The purchase and fetch requests send
 * nothing, and the positions of pages and bubbles are default points.
 */
#include "Classes/funcmodules/ShopModule/ShopMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/ShopModule/ShopDialog.h"
#include "Classes/pending/NotBuiltYet.h"

ShopMgr* ShopMgr::GetInstance() {
    return singleton<ShopMgr>();
}
bool ShopMgr::ResetModuleData() {
    return true;
}
// Null means that there is no effect node, so a caller must test it before adding it to a parent.
engine::Node* ShopMgr::GetShopBreatheEffect() {
    return nullptr;
}
// Unlike the dialog getters of other managers, this one returns an object, even when no shop is on
// the screen.
ShopDialog* ShopMgr::getShopDialog() {
    return singleton<ShopDialog>();
}
void ShopMgr::ShowDialogToggle(bool, int, int, int) {
    notBuiltYet("ShopMgr::ShowDialogToggle");
}
void ShopDialog::showDialog(bool, int, int, int) {
    notBuiltYet("ShopDialog::showDialog");
}
void ShopDialog::SetTableViewLock(bool) {}
engine::Point ShopDialog::getMapExpandPagePos() {
    return {};
}
engine::Point ShopDialog::getPlantingPagePos() {
    return {};
}
engine::Point ShopDialog::getMenuItem8Pos() {
    return {};
}
engine::Point ShopDialog::getSubClassBubbleItem() {
    return {};
}
engine::Point ShopDialog::getBubble681001Item() {
    return {};
}
void ShopMgr::setNewVisible(int, int, bool) {}
void ShopMgr::SendLimitBuyedNumRequest() {}
void ShopMgr::SendLimitPurchaseNumRequest() {}
void ShopMgr::FetchGotAvartarList() {}
void ShopMgr::RequestBuyItems(int, int, uint16_t, uint8_t) {}
void ShopMgr::SendUseBackgroundRequest(int) {}
void ShopMgr::rollbackBgEffect(int) {}
