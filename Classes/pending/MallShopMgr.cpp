/*
 * Gives access to the mall shop's manager and answers for its dialog. Opening the shop, sending a
 * request and buying lead to the notBuiltYet message instead of changing anything. The purchase
 * checks answer false, and the dialog's positions and table views are default points and null
 * pointers.
 */
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/innergame/mall/ShopModule/MallShopDialog.h"
#include "Classes/pending/NotBuiltYet.h"

MallShopMgr* MallShopMgr::GetInstance() {
    return singleton<MallShopMgr>();
}
bool MallShopMgr::ResetModuleData() {
    return true;
}
void MallShopMgr::ShowMallShopDialog(bool, int, int) {
    notBuiltYet("MallShopMgr::ShowMallShopDialog");
}
// Null, so a caller has to check the result before asking the dialog for positions.
MallShopDialog* MallShopMgr::getMallShopDialogForGuide() {
    return nullptr;
}
bool MallShopMgr::CanBuy(const tagMallShop_Client*, bool) {
    return false;
}
bool MallShopMgr::IsLackMainClassGoods() {
    return false;
}
void MallShopMgr::SendMallShopRequest(int, int, int) {
    notBuiltYet("MallShopMgr::SendMallShopRequest");
}
void MallShopMgr::buyOneItem(const tagMallShop_Client*) {
    notBuiltYet("MallShopMgr::buyOneItem");
}
const tagMallShop_Client* MallShopMgr::getCurShopConfig() {
    // There is no current shop entry to point at; check for null before reading fields.
    return nullptr;
}
bool MallShopMgr::CanContinueBuy(const tagMallItem_Client*) {
    return false;
}
engine::Point MallShopDialog::getGoodPagePos() {
    return {};
}
engine::Point MallShopDialog::getShelfPagePos() {
    return {};
}
engine::Node* MallShopDialog::getSecondTableView() {
    return nullptr;
}
engine::Point MallShopDialog::getSecondMenuFirstPos() {
    return {};
}
engine::Node* MallShopDialog::getItemListTableView() {
    return nullptr;
}
engine::Point MallShopDialog::getItemListFirstPos() {
    return {};
}
