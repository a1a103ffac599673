/*
 * Builds the row of berths beside the town and keeps it current. build() clears the row, then adds
 * the first tower, the built berths, those there is still room for and the last tower, and only
 * then places them all on the map. updateMoor later changes a single berth in place. The order in
 * items_ matters: showCompletion and foremostImage expect the first tower at the front.
 */
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"

#include <algorithm>

#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Singleton.h"

namespace {

constexpr int berthView = 15;
constexpr size_t allBerths = 6;

// Text that isn't a number becomes 0, which matches no berth, since their ids start at 1.
const WindowWords words{
    {"berth", [](auto& number) { MoorItemMgr::getInstance()->touchBerth(std::atoi(number.c_str())); }}};

MoorDataStruct notBuilt(int id, bool canOpen) {
    MoorDataStruct berth = MoorData::createInactiveMoorData();
    berth.moorInfo.wPosID = static_cast<uint16_t>(id);
    berth.isReal = canOpen;
    return berth;
}

}  // namespace

MoorItemMgr* MoorItemMgr::getInstance() {
    return singleton<MoorItemMgr>(&MoorItemMgr::init);
}

void MoorItemMgr::initMoorData() {
    dataCame(player()->getVisitorLevel());
}

bool MoorItemMgr::moorEnabled() const {
    const auto* first = config<SailConfigData>().getSailSeaPortConfigByID(1);
    return first && first->iNeedBlock <= landWidth() && ownersLevel() >= first->wNeedLevel;
}

void MoorItemMgr::build() {
    clear();
    if (gameParameter(parameters::ships) <= 0) return;
    const auto& berths = ::berths()->GetMoorData()->GetAllMoorData();
    // Otherwise, as in an NPC's town, only the berths that exist are shown, without towers or free
    // places.
    const bool isComplete = moorEnabled() && !DataManager::isNpc(DataManager::getInstance()->getCurrentUid());
    if (isComplete) addTower(MoorItem::firstTower);
    for (const MoorDataStruct& berth : berths) addBerth(berth);
    if (isComplete) {
        const auto& table = config<SailConfigData>();
        const int built = static_cast<int>(berths.size());
        const int room = table.getMoorCountByMapBlock(ownersLevel(), landWidth());
        // There can't be more berths than ports.
        const bool canOpen = sail()->getSailData()->getAllPortsData().size() > berths.size();
        for (int id = built + 1; id <= room; ++id) {
            // Only the next place can be opened. With 2 berths built and room for 4, places 3 and
            // 4 are added, and just 3 may be opened, provided there are more than 2 ports. Ids
            // without a config row are left out.
            if (table.getSailSeaPortConfigByID(id)) addBerth(notBuilt(id, canOpen && id == built + 1));
        }
        // The first tower and six berths make 7 items; a shorter row gets no closing tower.
        if (items_.size() == allBerths + 1) addTower(MoorItem::lastTower);
    }
    // All berths stand on the same tile. Their images move the pictures from there to their places.
    const engine::Point tile = MapMgr::GetInstance()->getScaleBottomTile() + engine::Point{-6, 36};
    for (auto& item : items_) {
        // An item without a building row is never placed on the map.
        if (!item->building()) continue;
        item->setTilePos(tile);
        putOnMap(*item);
        item->showTopTips(true);  // on the foremost image, which is known only now
    }
    itemLayer()->sortAllItemZOrder();
    showCompletion();
}

void MoorItemMgr::addBerth(const MoorDataStruct& berth) {
    MoorItem* item = MoorItem::create(berthView);
    items_.push_back(item);
    item->setData(berth, isAtHome());
}

void MoorItemMgr::addTower(int end) {
    addBerth(notBuilt(end, false));
}

// The towers are drawn in front of the berths, and of either kind the last one in front.
engine::Node* MoorItemMgr::foremostImage() {
    if (items_.empty()) return nullptr;
    // With the first tower alone, that tower is foremost though it comes first in the list. With
    // both towers the last item is a tower, and with none it is the last berth, so back() is right
    // in either case.
    const bool isOnlyTower = items_.front()->isTower() && !items_.back()->isTower();
    return (isOnlyTower ? items_.front() : items_.back())->getItemImage();
}

void MoorItemMgr::touchBerth(int number) {
    for (const auto& item : items_) {
        // Towers have to be skipped before the numbers are compared, as the last one shares uid 1
        // with the first berth.
        if (item->isTower() || static_cast<int>(item->getUID()) != number) continue;
        return isAtHome() ? item->onClick() : item->onVisitorClick();
    }
}

void MoorItemMgr::updateMoor(const MoorDataStruct& berth) {
    const auto found = std::ranges::find_if(
        items_, [&](const auto& item) { return !item->isTower() && item->getUID() == berth.moorInfo.wPosID; });
    if (gameParameter(parameters::ships) <= 0 || found == items_.end()) return;
    (*found)->setData(berth, isAtHome());
    // A berth under construction can't complete the row, so the unbuilt places are updated instead
    // of the fireworks.
    if (berth.getStatus() == MOOR_BUILDING) return updateUnBuildMoors();
    showCompletion();
}

void MoorItemMgr::showCompletion() {
    if (items_.empty() || !items_.front()->isTower()) return;
    const auto& berths = ::berths()->GetMoorData()->GetAllMoorData();
    // The size is checked too, because all_of alone would be true for an empty list. A berth
    // counts as built from MOOR_EMPTY on, so five finished ones and one still being built give
    // false.
    const bool allBuilt = berths.size() >= allBerths && std::ranges::all_of(berths, [](const auto& berth) {
                              return berth.getStatus() >= MOOR_EMPTY;
                          });
    items_.front()->showCompleteAni(allBuilt);
}
