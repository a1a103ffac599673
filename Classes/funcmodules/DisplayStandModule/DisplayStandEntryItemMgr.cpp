/*
 * Places the one kiosk beside the town on screen and decides whether it looks locked, ready to
 * open or open. A friend's capacity is stored before dataCame() is called, because build() reads
 * it; for the own town build() asks the stand's manager instead. Each build starts from an empty
 * list and sets the reward mark at its end, as the new item has none yet.
 */
#include "Classes/funcmodules/DisplayStandModule/DisplayStandEntryItemMgr.h"

#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MapItemModule/image/DisplayStandEntryItemImage.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Singleton.h"

namespace {

constexpr int closedKiosk = 570011, kiosk = 570012;
constexpr int landWithoutKiosk = 31, entryView = 17;

}  // namespace

DisplayStandEntryItemMgr* DisplayStandEntryItemMgr::getInstance() {
    return singleton<DisplayStandEntryItemMgr>(&DisplayStandEntryItemMgr::init);
}

void DisplayStandEntryItemMgr::updataDisplayStandEntryItem(bool ownTown, int level, int capacity) {
    if (!ownTown) friendsCapacity_ = capacity;
    dataCame(ownTown ? 0 : level);
}

void DisplayStandEntryItemMgr::build() {
    clear();
    // Land up to 31 wide gets no kiosk at all; from 32 on there is at least the closed one.
    if (landWidth() <= landWithoutKiosk) return;
    const bool hasRoom = landWidth() >= gameParameter(parameters::showroomTownSize);
    const auto* row = buildingRow(hasRoom ? kiosk : closedKiosk);
    if (!row) return;
    DisplayStandEntryStatus status = STAND_LOCKED;
    if (hasRoom && ownersLevel() >= gameParameter(parameters::showroomLevel)) {
        const int ownCapacity = stands()->getDisplayLibrary().wCapacity;
        if (isAtHome()) {
            // Only the player's own kiosk can be ready to open; a friend's without slots stays
            // locked.
            status = ownCapacity ? STAND_OPEN : STAND_CAN_OPEN;
        } else if (friendsCapacity_) {
            status = STAND_OPEN;
        }
    }
    // The distance grows with the building: one of 2 by 2 is moved by 7 and 5 from the corner.
    const engine::Point step{static_cast<float>(2 * row->bWidth + 3), static_cast<float>(row->bHeight + 3)};
    DisplayStandEntryItem* item = DisplayStandEntryItem::create(entryView);
    items_.push_back(item);
    item->setItemStatus(status);
    item->setData(0, rightCorner() + step, {}, 0, 1, row, isAtHome());
    putOnMap(*item);
    itemLayer()->sortAllItemZOrder();
    setRewardStatas(stands()->hasReward());
}

// Never marks a friend's kiosk, even if the player's own reward is waiting.
void DisplayStandEntryItemMgr::setRewardStatas(bool isWaiting) {
    for (auto& item : items_) {
        static_cast<DisplayStandEntryItemImage*>(item->getItemImage())->setMoneyImage(isWaiting && isAtHome());
    }
}
