/*
 * Holds the player's stock and answers the other modules' questions from it, without asking the
 * server. Answers and notices change `goods_`, and an event then tells the open windows to redraw.
 * The stock is requested after each login, and the first full list marks it as known. Windows are
 * created when first needed and kept for later use.
 */
#include "Classes/funcmodules/StorageModule/StorageMgr.h"

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/CommUI/popup/ItemOpenDialog.h"
#include "Classes/funcmodules/GiftDropModule/GiftDropDialog.h"
#include "Classes/funcmodules/GiftDropModule/GiftOpenAnimationDialog.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "Classes/funcmodules/StorageModule/UI/StorageDialog.h"
#include "Classes/funcmodules/StorageModule/UI/StorageExpandDialog.h"
#include "Classes/funcmodules/StorageModule/UI/StorageItemSaleDialog.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

StorageMgr* StorageMgr::GetInstance() {
    return singleton<StorageMgr>();
}

StorageMgr::StorageMgr() = default;
StorageMgr::~StorageMgr() = default;

bool StorageMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &StorageMgr::sendStorageReq, "loginSuccess");
    return IModuleMgr::Init();
}

// Only the goods are dropped; level and capacity stay until the next list sets them. With the flag
// cleared, the warehouse window requests the stock when it opens.
bool StorageMgr::ResetModuleData() {
    goods_.clear();
    hasData_ = false;
    return true;
}

// --- Facts about an item.

bool StorageMgr::_isStorageMetarial(int itemId) const {
    return config<MaterialConfigData>().getMaterialConfigByID(itemId);
}

bool StorageMgr::IsEmpty(int itemId) const {
    // `takesRoom` is also false for ids that are no material, so the record has to be checked as
    // well.
    return config<MaterialConfigData>().getMaterialConfigByID(itemId) && !StorageGoods::takesRoom(itemId);
}

bool StorageMgr::IsSell(int itemId) const {
    const tagMaterial_Client* record = config<MaterialConfigData>().getMaterialConfigByID(itemId);
    // An id without a material record counts as sellable.
    return !record || !record->bNoSell;
}

int StorageMgr::GetDiamondPrice(int itemId, int count) const {
    const tagMaterial_Client* record = config<MaterialConfigData>().getMaterialConfigByID(itemId);
    return record ? count * record->dwDiamondPrice : 0;
}

// --- What can be stored, sold and used.

bool StorageMgr::CanAddToStorage(int count, int itemId) const {
    const tagGeneralThing thing{itemId, count};
    // What takes no room can be added even when the warehouse is filled beyond its capacity, where
    // `fits` would say no.
    return !StorageGoods::takesRoom(itemId) || goods_.fits({&thing, 1});
}

bool StorageMgr::outPutMetarial(int number, const tagGeneralThing* things) const {
    // A negative number is taken as an empty list. The answer for that is whether the present
    // stock is within the capacity.
    return goods_.fits({things, static_cast<size_t>(std::max(number, 0))});
}

bool StorageMgr::consumeMetarial(const std::vector<tagGeneralThing>& things) const {
    return goods_.holds(things);
}

bool StorageMgr::isEnoughByProductID(int buildingId) const {
    const tagBuilding_Client* building = config<BuildingConfigData>().getBuildingConfigByID(buildingId);
    // An unknown building gives false, so callers need not check the id first.
    return building && goods_.holds(BuildingConfigData::materialsOf(*building));
}

bool StorageMgr::CanExpandStorage() const {
    // Stricter than `consumeMetarial`: a need that has no material record is compared with the
    // stock too, instead of being passed over. Without any needs the answer is true.
    return std::ranges::all_of(goods_.upgradeNeeds(), [this](const tagGeneralThing& need) {
        return goods_.countOf(need.dwItemID) >= need.dwItemNum;
    });
}

bool StorageMgr::CanOneKeySell() const {
    constexpr int keptOfEach = 112;
    const int kept = gameParameter(keptOfEach);
    // If 10 of each are to be kept, a stock of 10 leaves nothing to sell, while 11 does.
    return std::ranges::any_of(goods_.all(), [kept](const StorageData& entry) { return entry.count > kept; });
}

// --- Changes.

void StorageMgr::updateStorage(int number, const Item* items) {
    goods_.set({items, static_cast<size_t>(std::max(number, 0))});
    // Fired after the change, because listeners read the new counts from here.
    fire("addMaterial");
}

void StorageMgr::fetched(const StorageList& storage) {
    // The level goes first, so that listeners of "addMaterial" already find the new capacity when
    // `updateStorage` fires it.
    UpDataStorageExpand(storage.bLevel);
    // A full list replaces what is known: goods that it lacks were used up, though the answer that told so got
    // lost. An empty list is ignored while the tutorial runs, which has given the player goods of its own.
    if (storage.stItemList.wNumber || guideAllows()) goods_.clear();
    updateStorage(storage.stItemList.wNumber, storage.stItemList.astItem);
    // An empty list doesn't count as data, so the warehouse window will ask again the next time it
    // opens.
    if (storage.stItemList.wNumber) hasData_ = true;
}

void StorageMgr::upgraded(int level) {
    ShowStorageUpGradeDialog();
    UpDataStorageExpand(level);
    // Comes last, so that whoever listens reads the new level, capacity and needs.
    fire("storageUpgradeDialog");
}

void StorageMgr::fetchOpenGiftRsp(const ItemList& items, int giftsOpened) {
    // The warehouse window gives way to the prizes, but isn't created just to be closed.
    if (auto* dialog = whileOpen(dialog_)) dialog->show(false);
    constexpr int fromGifts = 373;
    lottery()->showPrizes({items.astItem, items.astItem + items.wNumber}, gameText(fromGifts, {giftsOpened}));
}

// --- Windows.

void StorageMgr::ShowDialogToggle(bool show) {
    madeOnce(dialog_)->show(show);
}

void StorageMgr::ShowStorageInfo(int itemId) {
    // `madeOnce` is evaluated before the argument, so `info_` is set by the time it is asked
    // whether it shows. The other toggle below relies on the same order.
    madeOnce(info_)->ShowDialog(!info_->isShowing(), itemId);
}

void StorageMgr::ShowStorageExpandDialog() {
    madeOnce(expandDialog_)->ShowDialog(!expandDialog_->isShowing());
}

void StorageMgr::ShowStorageUpGradeDialog() {
    madeOnce(upgradeDialog_)->showAnew();
    // `ShowStorageExpandDialog` toggles: called while the window is open, it closes it. Without
    // the check it would open one that was closed.
    if (whileOpen(expandDialog_)) ShowStorageExpandDialog();
}

void StorageMgr::ShowStorageItemSaleDialog(const StorageData& entry, bool asPage) {
    madeOnce(saleDialog_)->setData(entry);
    saleDialog_->showDialog(asPage);
}

void StorageMgr::showItemOpenDialog(int itemId, int count) {
    madeOnce(itemOpenDialog_)
        ->setData({.dwAcceID = static_cast<uint32_t>(itemId), .dwCount = static_cast<uint32_t>(count)});
    itemOpenDialog_->show(true);
}

void StorageMgr::showGiftDropDialog(int giftId) {
    madeOnce(giftDropDialog_)->show(true);
    giftDropDialog_->setData(giftId);
}

void StorageMgr::showGiftOpenAnimation(const Item& gift) {
    madeOnce(giftOpenDialog_)->setData(gift);
    giftOpenDialog_->show(true);
}

void StorageMgr::addArrowByGuide(engine::Node* arrow, int mode) {
    StorageDialog* dialog = madeOnce(dialog_);
    // The arrow's own position serves as an offset from the close button: (5, 0) with the button
    // at (600, 400) gives (605, 400). In other modes it stays where the caller put it, within the
    // dialog.
    if (mode == 0) arrow->setPosition(arrow->position() + dialog->getBtnClosePosition());
    dialog->addChild(arrow);
}

engine::Node* StorageMgr::getSellDialogUI() {
    // Creates the sale window if need be, but doesn't show it.
    return madeOnce(saleDialog_)->getDialogHolder();
}
