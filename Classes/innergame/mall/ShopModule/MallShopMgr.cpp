/*
 * Opens the shop's windows, decides what may be bought and starts the placing of a thing. Shelves,
 * decorations and skins go through CanBuy and buyOneItem, which remembers the commodity in placed_
 * and switches the mall to placing; CanContinueBuy later asks whether another of the same may
 * follow. What the shelves lack is found by comparing their needs with the store.
 */
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"

#include <algorithm>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopDialog.h"
#include "Classes/innergame/mall/ShopModule/MallShopSaleDialog.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallShopConfigData.h"
#include "engine/core/Singleton.h"

namespace {

// Text that is not a number becomes 0 in atoi, which opens the page that was shown last.
const WindowWords words{{"mallShop", [](const std::string& mainClass) {
                             mallShop()->ShowMallShopDialog(true, std::atoi(mainClass.c_str()));
                         }}};

int mallLevel() {
    return MallDataMgr::getInstance()->getMallData()->getMyMallLevel();
}

Price priceOf(const tagMallShop_Client& offer) {
    return {offer.bMoneyType, offer.dwPrice};
}

// Takes a class of goods with the number needed. With 20 needed, 19 in the store is short and 20
// is not.
bool isShort(std::pair<const int, int> need) {
    return MallStorageMgr::GetInstance()->getItemByShelfType(need.first) < need.second;
}

}  // namespace

MallShopMgr* MallShopMgr::GetInstance() {
    return singleton<MallShopMgr>();
}

MallShopMgr::MallShopMgr() = default;
MallShopMgr::~MallShopMgr() = default;

bool MallShopMgr::ResetModuleData() {
    placed_ = 0;
    return true;
}

// --- Windows.

void MallShopMgr::ShowMallShopDialog(bool show, int mainClass, int subClass) {
    madeOnce(dialog_)->showDialog(show, mainClass, subClass);
}

void MallShopMgr::ShowSaleDialog(bool show, const tagMallShop_Client* offer) {
    // The offer is set before the dialog is shown, as its _beforeShow reads it. Without an offer
    // no dialog is made, so hiding one that was never opened does nothing.
    if (offer) madeOnce(saleDialog_)->setData(*offer);
    if (saleDialog_) saleDialog_->show(show);
}

MallShopDialog* MallShopMgr::getMallShopDialogForGuide() {
    return whileOpen(dialog_);
}

void MallShopMgr::ResetTableViewPosition() {
    if (MallShopDialog* const shown = getMallShopDialogForGuide()) shown->ResetTablePosition();
}

// --- What can be bought.

bool MallShopMgr::CanBuy(const tagMallShop_Client* offer, bool tellWhyNot) {
    constexpr int levelTooLow = 479;
    if (!offer) return false;
    const Price price = priceOf(*offer);
    // Tested before the level, so an offer that fails on both gives no message about the level.
    if (tellWhyNot ? !price.canBePaid() : !price.isInReach()) return false;
    const tagMallItem_Client* item = config<MallConfigData>().GetItemConfigByID(offer->dwItemID);
    // A thing without a row in the table skips this test. A need equal to the mall's level is
    // enough.
    if (item && item->bNeedMallLevel > mallLevel()) {
        if (tellWhyNot) tell(levelTooLow);
        return false;
    }
    return offer->bOnSale;
}

bool MallShopMgr::CanBuyGoods(int goodsId) {
    const tagMallGoods_Client* goods = config<MallConfigData>().GetGoodsConfigByID(goodsId);
    return goods && goods->bNeedMallLevel <= mallLevel();
}

bool MallShopMgr::IsLockSubClass(int goodsClass) {
    // The dialog holds the classes that can be sold, so nothing counts as locked until it has been
    // made.
    return dialog_ && !dialog_->CanSellBySubClass(goodsClass);
}

bool MallShopMgr::IsLackMainClassGoods() {
    return std::ranges::any_of(MallMapItemMgr::getInstance()->getNeedsGoodsNumForShelf(), isShort);
}

bool MallShopMgr::IsLackSubClass(int goodsClass) {
    const auto needs = MallMapItemMgr::getInstance()->getNeedsGoodsNumForShelf();
    const auto need = needs.find(goodsClass);
    // A class that no shelf asks for is not lacking, however little the store has.
    return need != needs.end() && isShort(*need);
}

// --- Buying.

void MallShopMgr::buyOneItem(const tagMallShop_Client* offer) {
    // Keeps the ID and not the pointer, because the caller may pass a local copy that is gone
    // after the call.
    placed_ = offer ? offer->dwCommodityID : 0;
    const tagMallShop_Client* row = getCurShopConfig();
    // Without an offer, or with an ID the table doesn't know, it stops here, before the shop is
    // hidden or the mall's state changes.
    if (!row) return;
    if (dialog_) dialog_->show(false);
    mallHud()->closeBossDialog();  // it may lie below the shop, and would hide the thing in his hand
    layers()->setOperationStatus(OPERATION_MALL_PLACE_FROM_SHOP);
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_PLACE_FROM_SHOP);
    MallMapItemMgr::getInstance()->addItemInWinCenter(row->dwItemID, false);
}

const tagMallShop_Client* MallShopMgr::getCurShopConfig() {
    return placed_ ? config<MallShopConfigData>().getMallShopCfgByCommodityID(placed_) : nullptr;
}

bool MallShopMgr::CanContinueBuy(const tagMallItem_Client* item) {
    const tagMallShop_Client* row = getCurShopConfig();
    // Another may follow only if the item is the one being placed, is still on sale and its price
    // is in reach.
    return row && item && row->dwItemID == item->dwID && row->bOnSale && priceOf(*row).isInReach();
}
