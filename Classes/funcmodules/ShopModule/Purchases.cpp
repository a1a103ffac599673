// What the player buys, and how many of it he may have.

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/Requests.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/SaleTime.h"
#include "Classes/funcmodules/ShopModule/ShopHandler.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Settings.h"
#include "engine/device/TimeUtility.h"

using namespace PelkoProtocol;

namespace {

// One setting for each player and commodity: open ID "ab" and commodity 12 give
// "EXPGIFT-Auto-ab-12".
std::string settingOf(int commodityId) {
    return engine::formatText("EXPGIFT-Auto-%s-%d", {DataManager::getInstance()->openId, commodityId});
}

const tagShop_Client* rowOf(int commodityId) {
    return config<ShopConfigData>().getShopConfigByCommodityID(commodityId);
}

}  // namespace

// Purchases go through handler_, and both outcomes, bought and purchaseRefused, tell it to
// continue.
void ShopMgr::RequestBuyItems(int thingId, int payType, uint16_t count, uint8_t reason) {
    handler_->RequestBuyItems(
        {.iThingID = thingId, .iPayType = payType, .wThingNum = count, .bBuyReason = reason});
}

// Sorts a finished purchase by the kind of good. A thing without a shop row skips all the
// branches, but buySuccess is still fired for it.
void ShopMgr::bought(const MarketBuyRespParam& purchase) {
    handler_->continueBuying();
    const int id = purchase.iThingID;
    const tagShop_Client* const good = rowOf(id);
    if (good && good->iKind == SHOP_KIND_OUTFIT) {
        dataManager()->getUserData()->addNewAvatarId(good->iGoodsID);
        UpdateAvatarView(AVATAR_OP_BUY, good->iGoodsID);
    } else if (good && good->iKind == SHOP_KIND_BACKGROUND) {
        dataManager()->getUserData()->addGotBackgr(good->iGoodsID);
        // A background is put to use as soon as it is bought.
        SendUseBackgroundRequest(good->iGoodsID);
    } else if (good && good->iKind == SHOP_KIND_GIFT) {
        // autoExpGift is tried for experience gifts alone. If it opens them, the dialog for new
        // items is left out; in the other cases that dialog is queued.
        if (good->iMainClass != SHOP_EXPERIENCE || !autoExpGift(id, purchase.wThingNum)) {
            popups()->AddDialogQueue(CommDialogType::newItem, id, purchase.wThingNum, "", nullptr, 1, true);
        }
        // Stored before the list is refreshed, so that the list can show the new count.
        setLimitBuyedData(id, purchase.bBuyedNum);
        getShopDialog()->refreshTableList();
    } else if (good && good->iKind == SHOP_KIND_OTHER) {
        constexpr int isYoursNow = 579;
        tell(isYoursNow);
    }
    fire("buySuccess", id);
    // Asks for the purchase counts again, since this purchase has changed them.
    if (good && good->bLimited) SendLimitPurchaseNumRequest();
}

void ShopMgr::purchaseRefused(int thingId) {
    contracts()->purchaseRefused();
    const tagShop_Client* const good = rowOf(thingId);
    // The background may still be on view as a preview, so its preview is ended.
    if (good && good->iKind == SHOP_KIND_BACKGROUND) endPreview(good->iGoodsID);
    fire("buyRefused", thingId);
    handler_->continueBuying();
}

// Besides answering, this tells the player why a good can't be had, so callers needn't add a
// message.
bool ShopMgr::CanLimitTimeBuild(int commodityId) {
    const tagShop_Client* const good = rowOf(commodityId);
    if (!good) {
        tell("");
        return false;
    }
    const SaleTime time(*good);
    constexpr int notOnSaleYet = 111;
    if (time.isToCome()) tell(notOnSaleYet);
    if (time.isOver()) tell(texts::saleIsOver);
    return !time.isToCome() && !time.isOver();
}

// --- Gifts.

void ShopMgr::chooseGifts(const tagShop_Client& gift, int most, int tooDear) {
    if (!Price{gift.bPayType, gift.iPrice}.isInReach()) return tell(tooDear);
    // Skipped for free gifts, which would otherwise mean dividing by 0.
    if (gift.iPrice > 0)
        most = std::min(most, dataManager()->getUserData()->GetAttributeValueByID(gift.bPayType) / gift.iPrice);
    if (gift.bLimited) most = std::min(most, gift.bLimitCount - getLimitNumById(gift.iCommodityID));
    constexpr int noMoreOfThese = 466;
    // The limit may leave 0 or less. Stopping here also keeps a negative number out of the
    // unsigned count below.
    if (most <= 0) return tell(noMoreOfThese);
    showNumberSelectDialog(
        {.dwAcceID = static_cast<uint32_t>(gift.iCommodityID), .dwCount = static_cast<uint32_t>(most)});
}

// True means that the request to open the gifts has been sent, and bought then shows no dialog.
bool ShopMgr::autoExpGift(int commodityId, int count) {
    if (!opensAtOnce(commodityId)) return false;
    storage()->sendOpenGiftReq(count, commodityId);
    return true;
}

bool ShopMgr::opensAtOnce(int commodityId) const {
    // The default of 1 lets gifts open at once until the player turns that off.
    return engine::Settings::get().getInteger(settingOf(commodityId), 1);
}

void ShopMgr::setOpensAtOnce(int commodityId, bool opens) {
    engine::Settings::get().setInteger(settingOf(commodityId), opens);
}

// --- Limited goods.

void ShopMgr::SendLimitBuyedNumRequest() {
    ask<Market_Request>(MARKET_LIMITED_GOODS);
}
void ShopMgr::SendLimitPurchaseNumRequest() {
    ask<Market_Request>(MARKET_LIMITED_PURCHASES);
}

// Reads the counts of limited gifts, which are kept apart from those in purchases_. A commodity
// without an entry counts as 0.
uint8_t ShopMgr::getLimitNumById(int commodityId) const {
    const auto count = giftsBought_.find(commodityId);
    return count == giftsBought_.end() ? 0 : count->second;
}
uint16_t ShopMgr::getLimitPurchaseById(unsigned id) const {
    const auto count = purchases_.find(id);
    return count == purchases_.end() ? 0 : count->second;
}

void ShopMgr::processLimitBuyedRsp(const GetLimitBuyedNumRspParam& counts) {
    // Just the first wNumber entries of the array are read.
    for (const auto& each : std::span(counts.astOneMarketBuyLimitInfo, counts.wNumber))
        setLimitBuyedData(each.iCommodityID, each.bBuyNum);
    getShopDialog()->refreshTableList();
}
void ShopMgr::processLimitPurchaseRsp(const GetLimitPurchaseNumRspParam& counts) {
    for (const auto& each : std::span(counts.astInfoList, counts.wNumber))
        setLimitPurchaseData(each.dwID, each.wBuyNum);
    getShopDialog()->refreshTableList(getShopDialog()->getCurMenu() != SHOP_FOR_A_TIME);
}

// --- Land.

bool ShopMgr::isExpandLock(const tagExpandMap_Client* size) const {
    // The land must have exactly the size that this step needs. A step that needs 20 by 20 is
    // locked at 18 by 18 and again at 22 by 22, so steps can't be skipped or repeated.
    const engine::Size owned = MapBlockMgr::GetInstance()->getBlockSize();
    return owned.width != size->wNeedWidth || owned.height != size->wNeedHeight;
}

// Single pieces open up once both sides have reached 50, whichever piece it is; 50 by 48 is still
// locked.
bool ShopMgr::isExpandLock(const tagExpandGrid_Client*) const {
    constexpr float largestSide = 50;
    const engine::Size owned = MapBlockMgr::GetInstance()->getBlockSize();
    return owned.width < largestSide || owned.height < largestSide;
}

// Diamonds and hearts both have to be in reach, not just one of them.
bool ShopMgr::canExpandByBase(const tagExpandMap_Client* size) const {
    return Price{BASEINFO_TYPE_DIAMOND, size->iDiamond}.isInReach() &&
           Price{BASEINFO_TYPE_HEART, size->iHeart}.isInReach();
}
bool ShopMgr::canExpandByBase(const tagExpandGrid_Client* piece) const {
    return Price{BASEINFO_TYPE_DIAMOND, piece->iDiamond}.isInReach() &&
           Price{BASEINFO_TYPE_HEART, piece->iHeart}.isInReach();
}

void ShopMgr::expandMap(const tagShop_Client& good) {
    if (!guideAllows()) return;
    const auto& land = config<ExpandMapConfigData>();
    // Serves whole sizes and single pieces alike; the type of the row picks the matching
    // isExpandLock and canExpandByBase.
    const auto buy = [this](const auto& row, const std::string& question) {
        if (isExpandLock(&row) || !canExpandByBase(&row)) return tell(texts::notYet);
        // Copies the ID instead of holding on to the row, as this may run after the player has
        // answered the question.
        const auto expand = [id = row.dwID] {
            MapBlockMgr::GetInstance()->expandBlock(id);
            shop()->ShowDialogToggle(false, 0, 0, 0);
        };
        // A price in hearts is carried out without a question, and a price in diamonds alone is
        // confirmed first. A row with neither does nothing.
        if (row.iHeart > 0) return expand();
        if (row.iDiamond > 0) askThenPay(question, {BASEINFO_TYPE_DIAMOND, row.iDiamond}, expand);
    };
    constexpr int askToEnlarge = 27, askToAddPiece = 518;
    // The ID is looked up among the whole sizes first, and among the pieces just if no size has
    // it.
    if (const auto* size = land.getExpandConfigByID(good.iCommodityID)) {
        buy(*size, gameText(askToEnlarge, {size->wWidth, size->wHeight}));
    } else if (const auto* piece = land.getExpandGridConfigByID(good.iCommodityID)) {
        buy(*piece, gameText(askToAddPiece, {2, 2}));
    }
}
