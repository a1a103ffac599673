// What the server would answer in the tutorial.
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/GuideModule/Lesson.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/Activities.records.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "protocol/town/Produce.records.h"

using namespace PelkoProtocol;
using namespace lesson;

namespace {

// What the gate returns: with 1 guideAllows is false and the caller stops, with 0 the caller goes
// on with its own request.
constexpr int played = 1, notPlayed = 0;

// Hands the town the response that a production request would have got. Without gains its item
// list is empty.
void produced(int uid, PRODUCE_CMD command, const Things& gains = {}) {
    townItems()->processProduceResponse(
        {.uid = static_cast<uint32_t>(uid), .command = command, .items = listed(gains)});
}

const tagBuilding_Client* building(int id) {
    return config<BuildingConfigData>().getBuildingConfigByID(id);
}

// An id without a row in the building table leaves the request unplayed, so the gate lets it
// through. Otherwise the crop's price is taken from the gold.
int playSowing(int cropId, int uid) {
    if (!building(cropId)) return notPlayed;
    townItems()->processProduceResponse(
        {.uid = static_cast<uint32_t>(uid), .command = PRODUCE_SEED, .cropId = cropId});
    gain(BASEINFO_TYPE_GOLD, -building(cropId)->iGold);
    return played;
}

int playWatering(int uid) {
    // The response states three seconds left, whatever the crop.
    constexpr int seconds = 3;
    townItems()->processProduceResponse(
        {.uid = static_cast<uint32_t>(uid), .command = PRODUCE_IRRIGATE, .secondsLeft = seconds});
    return played;
}

int playHarvest(int uid) {
    produced(uid, PRODUCE_HARVEST, {{grain, 1}});
    setGoods({{grain, 1}});
    gain(BASEINFO_TYPE_EXP, 1);
    return played;
}

// Supplying uses up the ingredients. The workshop is the target of the current step and isn't
// looked up from the uid; for any other target the town still gets its response, but the warehouse
// stays as it is.
int playSupply(int uid, int workshop) {
    produced(uid, PRODUCE_SUPPLY);
    if (workshop == mill) setGoods({{grain, 0}});
    if (workshop == bakery) setGoods({{corn, 0}, {flour, 0}});
    return played;
}

int playOutput(int uid, int workshop) {
    // Any other workshop counts as played without a response: the request is held back and nothing
    // changes.
    if (workshop != mill && workshop != bakery) return played;
    produced(uid, PRODUCE_OUTPUT, {{workshop == mill ? flour : bread, 1}, {BASEINFO_TYPE_EXP, 1}});
    if (workshop == mill) {
        setGoods({{flour, 1}, {grain, 0}});
    } else {
        setGoods({{bread, 1}, {corn, 0}, {flour, 0}});
    }
    gain(BASEINFO_TYPE_EXP, 1);
    return played;
}

int playFinish(int uid) {
    // Without a diamond the work is finished all the same, so the count can't fall below zero
    // here.
    if (player()->getDiamond() > 0) gain(BASEINFO_TYPE_DIAMOND, -1);
    townItems()->processAccelerateResponse(static_cast<uint32_t>(uid));
    return played;
}

// Pays the table's price once and sets the stock to zero, whatever the amount was.
int playSale(int itemId) {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(itemId);
    if (!material) return notPlayed;
    gain(BASEINFO_TYPE_GOLD, material->dwSellPrice);
    setGoods({{itemId, 0}});
    return played;
}

// Changes the player's values alone; the building isn't put into the town here.
int playBuilding(int buildingId) {
    const tagBuilding_Client* row = building(buildingId);
    if (!row) return notPlayed;
    gain(BASEINFO_TYPE_GOLD, -row->iGold);
    gain(BASEINFO_TYPE_GREEN, row->iGreen);
    gain(BASEINFO_TYPE_PROSPERITY, row->dwProsperity);
    return played;
}

int playUpgrade(int uid, int payment) {
    // These amounts must agree with the table in GuideMgr::initGuideDate: past step 38 it has
    // 10000 gold less than past step 30, and green rises from 100 to 2600, which is 2500 more.
    constexpr int withGold = 1, price = 10000, parkOfMansion = 2500;
    if (payment != withGold) return notPlayed;
    townItems()->processUpgradeResponse(static_cast<uint32_t>(uid));
    gain(BASEINFO_TYPE_GOLD, -price);
    gain(BASEINFO_TYPE_GREEN, parkOfMansion);
    return played;
}

// The response describes the whole building, so id and level are copied from the item in the town,
// and the tile and direction are the new ones. A uid without an item still counts as played, which
// holds the request back.
int playMove(int uid, int tileIndex, int direction) {
    MapItem* const item = townItems()->getMapItemBySeqId(static_cast<uint32_t>(uid));
    if (!item) return played;
    const engine::Point tile = MapMgr::GetInstance()->getMapData()->ConvertIndexToTile(tileIndex);
    OneBuildingInfo moved{};
    moved.dwSeq = static_cast<uint32_t>(uid);
    moved.dwID = static_cast<uint32_t>(item->getID());
    moved.bState = static_cast<uint8_t>(STATE_STANDING);
    moved.wLevel = static_cast<uint16_t>(item->getCurLevel());
    moved.stPos.wXPos = static_cast<uint16_t>(tile.x);
    moved.stPos.wYPos = static_cast<uint16_t>(tile.y);
    moved.stPos.bDirect = static_cast<uint8_t>(direction);
    townItems()->processMoveResponse(moved);
    return played;
}

}  // namespace

std::vector<Item> lesson::listed(const Things& things) {
    std::vector<Item> items;
    for (const auto& [id, count] : things) items.push_back({.iItemID = id, .iItemNumber = count});
    return items;
}

// The amounts are totals, not changes: two harvests in a row leave one grain, not two.
void lesson::setGoods(const Things& goods) {
    const std::vector<Item> items = listed(goods);
    storage()->updateStorage(static_cast<int>(items.size()), items.data());
}

// A negative amount takes away. The sum isn't clamped, so a caller that mustn't go below zero has
// to check first, as playFinish does. With 100 green, a gain of 2500 writes 2600.
void lesson::gain(int attribute, int by) {
    auto* const data = DataManager::getInstance();
    data->updateUserData(attribute, data->getUserData()->GetAttributeValueByID(attribute) + by);
}

// CheckGuideAction has made sure that step_ is set. The ids change their meaning with the request:
// sowing brings the crop in id1 and the uid in id2, supplying the uid in id1, and a sale the item
// in id3.
int GuideMgr::_CreateFakeData(int request, int id1, int id2, int id3) {
    switch (request) {
        case GUIDE_ASK_SOW:
            return playSowing(id1, id2);
        case GUIDE_ASK_WATER:
            return playWatering(id2);
        case GUIDE_ASK_HARVEST:
            return playHarvest(id2);
        case GUIDE_ASK_SUPPLY:
            return playSupply(id1, step_->dwTargetID);
        case GUIDE_ASK_OUTPUT:
            return playOutput(id1, step_->dwTargetID);
        case GUIDE_ASK_FINISH:
            return playFinish(id1);
        case GUIDE_ASK_SELL:
            return playSale(id3);
        case GUIDE_ASK_CREATE:
            return playBuilding(id1);
        case GUIDE_PRODUCTION_TIMER:  // the mill waits until the player has learnt how to speed it up
            // At step 12 this gives 1, so guideAllows is false; at other steps it gives 0.
            return step_->dwID == supplyOfMill;
        case GUIDE_ASK_UPGRADE:
            return playUpgrade(id1, id2);
        case GUIDE_ASK_MOVE:
            return playMove(id1, id2, id3);
        default:
            // A number without a case, such as 506, passes the gate.
            return notPlayed;
    }
}
