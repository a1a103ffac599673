/*
 * Keeps the player's saved layouts in slots, and takes a layout through saving and placing on the
 * town map. Saving runs from `createSaveItem` through `SaveMap` to `onSaveRsp`. Placing runs from
 * `createPlaceItem` through `PlaceMap`, with a stop at the window of missing buildings if there
 * are some, to `onTownCopyPlaceRsp`. `frame_` and `placing_` are the items in hand, and the steps
 * that need them do nothing while they are null. The slots are made by the first fetch answer, so
 * until then `slot` finds nothing.
 */
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"

#include <algorithm>
#include <map>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/MapItemModule/CopyPlaceItem.h"
#include "Classes/funcmodules/MapItemModule/CopySaveItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/TownCopyModule/UI/TownCopyDialog.h"
#include "Classes/funcmodules/TownCopyModule/UI/TownCopyLackBuildingDialog.h"
#include "Classes/funcmodules/TownCopyModule/UI/TownCopyPreviewDialog.h"
#include "Classes/funcmodules/VipModule/VipMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Singleton.h"
#include "protocol/town/TownCopy.records.h"

using namespace PelkoProtocol;
using engine::Point;
using engine::Size;

namespace {

constexpr int layoutsPrivilege = 14;

int freeSlots() {
    constexpr int places = 196;
    return gameParameter(places);
}

// A window is made when it is first shown. Hiding one that was never made does nothing.
template <class Dialog>
void toggle(engine::Ref<Dialog>& dialog, bool show) {
    if (!dialog && show) dialog = Dialog::create();
    if (dialog) dialog->show(show);
}

// A building without a row in the shop table counts as not for sale.
bool isForSale(int buildingId) {
    const tagShop_Client* row = config<ShopConfigData>().getShopConfigByCommodityID(buildingId);
    return row && row->bOnSale;
}

}  // namespace

TownCopyMgr* TownCopyMgr::GetInstance() {
    return singleton<TownCopyMgr>();
}

TownCopyMgr::TownCopyMgr() = default;
TownCopyMgr::~TownCopyMgr() = default;

// --- The slots. A few are for everybody; each further one opens at a VIP level.

// The slots are kept after a logout; they are cleared only when another player logs in.
void TownCopyMgr::forgetOtherPlayers() {
    if (owner_ != UserData::g_UserId) slots_.clear();
    owner_ = UserData::g_UserId;
}

void TownCopyMgr::makeSlots() {
    // Counts the most slots that any VIP level gives, not those of the player's own level, so the
    // locked ones are listed too. The limit of 255 keeps each index within the `uint8_t` of
    // `mapIndex`.
    const int count = freeSlots() + VipMgr::GetInstance()->getMaxPrivilegeByType(layoutsPrivilege);
    slots_.resize(static_cast<size_t>(std::clamp(count, 0, 255)));
    // `mapIndex` equals the position in the vector, and `slot` relies on that.
    for (size_t i = 0; i < slots_.size(); ++i) slots_[i].mapIndex = static_cast<uint8_t>(i);
}

// Runs at each fetch answer, because the player's VIP level may have changed since the slots were
// made.
void TownCopyMgr::unlockSlots() {
    VipMgr* vip = VipMgr::GetInstance();
    const int level = player()->getCurVipLevel();
    const int open = vip->getVipPrivilegeByType(level, layoutsPrivilege);
    for (TownCopyData& slot : slots_) {
        // With 3 free slots, index 2 gives 0 and is free, while index 4 gives 2, the second slot
        // beyond the free ones.
        const int extra = slot.mapIndex - freeSlots() + 1;
        int needed = 0;
        // An open slot gets the player's present level, which passes the test in
        // `TownCopyTableViewItem::setdata`. A locked one gets the level that is looked up for its
        // number.
        if (extra > 0) needed = open >= extra ? level : vip->getVipLevelByValue(layoutsPrivilege, extra);
        slot.vipLevel = static_cast<int8_t>(needed);
    }
}

// Indexes come from answers, items and the windows, so callers must expect null for one that is
// out of range.
TownCopyData* TownCopyMgr::slot(int index) {
    return index >= 0 && index < static_cast<int>(slots_.size()) ? &slots_[static_cast<size_t>(index)] : nullptr;
}

// Leaves `mapIndex` and `vipLevel` alone, so storing a layout doesn't change which slot it is or
// what opens it.
void TownCopyMgr::store(const TownCopy& copy, TownCopyData& slot) {
    slot.width = copy.bWidth;
    slot.length = copy.bLength;
    slot.posInfo = copy.stPosInfo;
    slot.buildings.assign(copy.astBuilding, copy.astBuilding + copy.wBuildingNumber);
}

void TownCopyMgr::onFetchCopyListRsp(const TownCopyFetchResponse& answer) {
    forgetOtherPlayers();
    if (slots_.empty()) makeSlots();
    unlockSlots();
    for (const TownCopy& copy : std::span(answer.astTownCopyList, answer.bNumber)) {
        // A layout for a slot that doesn't exist is skipped. Slots that the answer leaves out keep
        // what they held.
        if (TownCopyData* place = slot(copy.bMapIndex)) store(copy, *place);
    }
    if (dialog_) dialog_->UpdateUI();
}

// --- Saving.

void TownCopyMgr::putInMiddle(MapItem* item) {
    MapItemLayer* layer = layers()->getMapItemLayer();
    // An item that is used again is on the layer already, so it is only moved.
    if (!item->getItemImage()->parent()) layer->addItem(item->getItemImage(), false);
    const MapData* grid = MapMgr::GetInstance()->getMapData();
    const Point tile = grid->ConvertWorldToTile(townItems()->getCenterPosition());
    // The item needs the tile as well as its image, because `SaveMap`, `SendPlaceMap` and the
    // count of missing buildings read it from the item.
    item->setTilePos(tile);
    layer->moveItem(item->getItemImage(), tile, false);
    layers()->getTownSceneLayer()->setSelectedItem(item->getItemImage());
}

void TownCopyMgr::createSaveItem(int index, int a, int b) {
    if (!frame_) frame_ = CopySaveItem::create();
    frame_->setSaveIndex(index);
    // `b` is the width and `a` the height: with a = 4 and b = 6 the frame is 6 tiles wide and 4
    // high.
    frame_->setData({static_cast<float>(b), static_cast<float>(a)});
    putInMiddle(frame_);
    frame_->setData(frame_->getTileSize());  // the frame has moved, so its marks are placed again
}

void TownCopyMgr::takeAway(MapItem* item) {
    if (!item) return;
    itemLayer()->removeItem(item->getItemImage(), false);
    item->finalize();
}

void TownCopyMgr::removeSaveItem() {
    // With nothing in hand, the bottom of the item and the window of missing buildings are left as
    // they are.
    if (!frame_ && !placing_) return;
    takeAway(frame_);
    takeAway(placing_);
    // With both cleared, `SaveMap` and `PlaceMap` do nothing until a new item is made.
    frame_ = nullptr;
    placing_ = nullptr;
    MapMgr::GetInstance()->HideItemBottom();
    ShowTownCopyLackBuildingDialog(false);  // it sells what this layout lacks
}

void TownCopyMgr::SaveMap() {
    if (!frame_) return;
    const Point tile = frame_->getTilePos();
    const Size size = frame_->getTileSize();
    const int alongX = static_cast<int>(size.width), alongY = static_cast<int>(size.height);
    const TownCopyData* place = slot(frame_->getSaveIndex());
    // Nothing is sent if the slot doesn't exist or the map doesn't accept the area under the
    // frame.
    if (!place || !MapMgr::GetInstance()->IsGripValid(tile, alongX, alongY)) return;

    // Holds copies of the tile, the size and the slot number rather than `place`: the player may
    // answer the question after the frame has moved or the slots have been made anew.
    const auto send = [=, this, index = place->mapIndex] {
        // The sides change places here: a frame of 6 tiles along x and 4 along y is sent with
        // width 4 and length 6.
        SendCopySaveRequest(index, static_cast<uint16_t>(tile.x), static_cast<uint16_t>(tile.y),
                            static_cast<uint8_t>(alongY), static_cast<uint8_t>(alongX));
    };
    // An empty slot is saved to at once. A filled one is replaced only after the player agrees.
    if (place->buildings.empty()) return send();
    constexpr int askToReplace = 364;
    askThen(gameText(askToReplace), send);
}

// The slot takes the layout from the answer, not from the frame, which may have been moved since.
void TownCopyMgr::onSaveRsp(const TownCopy& copy) {
    TownCopyData* place = slot(copy.bMapIndex);
    if (!place) return;
    store(copy, *place);
    constexpr int isSaved = 359;
    tell(isSaved);
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
}

// --- Placing.

void TownCopyMgr::createPlaceItem(int index, uint32_t shopIndex) {
    const TownCopyData* copy =
        shopIndex ? config<TownCopyConfigData>().GetTownCopyMapCfgByID(static_cast<int>(shopIndex)) : slot(index);
    if (!copy) return;
    if (!placing_) placing_ = CopyPlaceItem::create();
    // The item is used again for the next layout, so its data is set each time.
    placing_->setData(*copy);
    putInMiddle(placing_);
}

void TownCopyMgr::PlaceMap() {
    if (!placing_) return;
    // Counted anew at each press, because the buildings under the layout depend on where it is
    // now.
    _generateLackBuildingList();
    if (lacks_.empty()) {
        SendPlaceMap();
    } else {
        ShowTownCopyLackBuildingDialog(true);
    }
}

// Also called from the window of missing buildings, so it checks again that a layout is in hand.
void TownCopyMgr::SendPlaceMap() {
    if (!placing_) return;
    const Point tile = placing_->getTilePos();
    SendPlaceRequest(static_cast<uint16_t>(tile.x), static_cast<uint16_t>(tile.y),
                     static_cast<uint8_t>(placing_->getMapIndex()), placing_->getShopIndex());
}

// Looks the layout up by its number each time, so no pointer into `slots_` is kept while the slots
// may change.
const TownCopyData* TownCopyMgr::layoutInHand() {
    if (!placing_) return nullptr;
    const uint32_t shopIndex = placing_->getShopIndex();
    if (shopIndex) return config<TownCopyConfigData>().GetTownCopyMapCfgByID(static_cast<int>(shopIndex));
    return slot(placing_->getMapIndex());
}

// Counts what the layout needs beyond the buildings under it and those in the bag. Buildings that the shop doesn't
// sell are left out, because the player couldn't buy them.
void TownCopyMgr::_generateLackBuildingList() {
    lacks_.clear();
    const TownCopyData* layout = layoutInHand();
    if (!layout) return;
    const Point tile = placing_->getTilePos();
    const Size size = placing_->getTileSize();
    std::map<int, int> available =
        townItems()->getBuildingOnMap(static_cast<uint8_t>(tile.x), static_cast<uint8_t>(tile.y),
                                      static_cast<uint8_t>(size.width), static_cast<uint8_t>(size.height));
    std::map<int, bool> counted;
    for (const BuildingCopy& building : layout->buildings) {
        const int id = static_cast<int>(building.dwID);
        // The bag is added only when an id is met for the first time; otherwise its stock would
        // count again for each building of that kind.
        if (!counted[id]) available[id] += PelkoUtil::GetItemNumByID(id);
        counted[id] = true;
        if (available[id] > 0) {
            // If a layout needs three of a kind, with one under it and one in the bag, two are
            // used up here and the third becomes an entry. Each missing piece has its own entry.
            --available[id];
        } else if (isForSale(id)) {
            lacks_.push_back({id, true});
        }
    }
}

void TownCopyMgr::UpdateBuildNum(int buildingId) {
    // Marks one entry for one purchase, so a second missing piece of the same kind stays on the
    // list.
    const auto bought = std::ranges::find_if(
        lacks_, [=](const TownLackData& lack) { return lack.lacking && lack.buildingId == buildingId; });
    if (bought == lacks_.end()) return;
    bought->lacking = false;
    // Moves the bought entry to the end and keeps the order of the rest: A, B, C becomes B, C, A
    // when A is bought. The length stays the same, which lets the window keep its scroll position.
    std::rotate(bought, bought + 1, lacks_.end());
    if (lackDialog_) lackDialog_->updateUI();
}

void TownCopyMgr::onTownCopyPlaceRsp(const TownCopyPlaceResponse& answer) {
    constexpr int toBag = 2;
    MapItemMgr* items = townItems();
    // The old buildings go first, since the new ones may stand on their tiles.
    for (uint32_t uid : std::span(answer.deleteBuildingList, answer.dwDeleteBuildingNumber)) {
        items->processDeleteResponse(uid, toBag);
    }
    const std::span extras(answer.astBuildingExtraProps, answer.wExtraPropNumber);
    CityData* city = DataManager::getInstance()->getCityData();
    for (const OneBuildingInfo& building : std::span(answer.astAddBuildingList, answer.dwAddBuildingNumber)) {
        const Point tile{static_cast<float>(building.stPos.wXPos), static_cast<float>(building.stPos.wYPos)};
        MapItem* item = items->addItemInMap(static_cast<int>(building.dwID), tile, building.stPos.bDirect,
                                            building.wLevel, building.bState, building.dwSeq, 0, 0);
        // Extra properties are matched by the building's sequence number. A building without them
        // is stored with null and gets no experience.
        const auto extra = std::ranges::find(extras, static_cast<int>(building.dwSeq), &BuildingExtraProp::iSeq);
        city->addBuildingInfo(building, extra == extras.end() ? nullptr : &*extra);
        if (item && extra != extras.end()) item->setCurExp(extra->iExp);
    }
    // Sorted once, after all the buildings are in.
    itemLayer()->sortAllItemZOrder();
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
}

// --- Windows.

void TownCopyMgr::ShowTownCopyDialog(bool show) {
    // Without this, a window opened after a change of player would show the slots of the one
    // before until the fetch answer came.
    forgetOtherPlayers();
    toggle(dialog_, show);
}
void TownCopyMgr::ShowTownCopyLackBuildingDialog(bool show) {
    toggle(lackDialog_, show);
}
void TownCopyMgr::ShowTownCopyPreviewDialog(bool show, int shopIndex) {
    // Made here rather than in `toggle`, because it must exist to be given its shop index before
    // it is shown.
    if (show && !previewDialog_) previewDialog_ = TownCopyPreviewDialog::create();
    if (show) previewDialog_->SetShopIndex(shopIndex);
    toggle(previewDialog_, show);
}
