/*
 * Sets up the row of mall gates beside the map, both at home and at a friend's. New data leads to
 * a complete rebuild: the old gates are cleared, each mall gets a gate with a status, and the
 * parking lots are placed again. At home the malls come from the player's own data, elsewhere from
 * the list kept here. A clock counts down the building time at home, and when it runs out the
 * gates are built anew.
 */
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/dialog/MallOpenShareDialog.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Singleton.h"

using engine::Point;
using PelkoProtocol::SimpleMall;

namespace {

constexpr int gateBuilding = 570005, gateView = 14;
constexpr int isBuilt = 258;

// Two columns. The first four gates stand below the corner, the others above them.
Point stepOf(int gate, const tagBuilding_Client& row) {
    // Places count in whole gates from the right corner, with a larger row lying lower.
    constexpr struct {
        int column, row;
    } places[] = {{1, 1}, {1, 2}, {2, 1}, {2, 2}, {1, 0}, {1, -1}, {2, 0}, {2, -1}};
    if (gate >= static_cast<int>(std::size(places))) return {};
    const auto& place = places[gate];
    // With a gate of 4 by 4 tiles, gate 0 at {1, 1} gets the step (7, 7) and gate 5 at {1, -1}
    // gets (7, -1).
    return {static_cast<float>(place.column * row.bWidth + 3), static_cast<float>(place.row * row.bHeight + 3)};
}

}  // namespace

MallEntryItemMgr* MallEntryItemMgr::getInstance() {
    return singleton<MallEntryItemMgr>(&MallEntryItemMgr::init);
}

const tagBuilding_Client* MallEntryItemMgr::getMallEntryItemCfg() {
    return buildingRow(gateBuilding);
}

void MallEntryItemMgr::setMyMallItemsData() {
    // The player's own malls must not replace the gates of a friend who is being visited.
    if (!isAtHome()) return;
    dataCame(0);
    MainUIMgr::getInstance()->setNewVisible(MAINUI_BUTTON_MALL, mallHud()->isChallengeNew());
}

void MallEntryItemMgr::setOtherMallItemsData(const PelkoProtocol::MallList& malls, int level) {
    // The list is copied, because the gates are built from it and it is counted again later.
    friendsMalls_.assign(malls.astSimpleMall, malls.astSimpleMall + malls.bNumber);
    friendsMallLevel_ = malls.bMallLevel;
    dataCame(level);
    if (getOpenMallNumForFriend()) friends()->GetFriendUI()->setMallBtnVisible(true);
}

int MallEntryItemMgr::getOpenMallNumForFriend() const {
    // A mall with no building time left counts as open.
    return static_cast<int>(std::ranges::count(friendsMalls_, 0u, &SimpleMall::dwLeftBuildTime));
}

void MallEntryItemMgr::build() {
    if (isAtHome()) {
        updateMallEntryItems(malls()->getOpenedMallVec(), malls()->getMallData()->getMyMallLevel());
    } else {
        updateMallEntryItems(friendsMalls_, friendsMallLevel_);
    }
    ParkingItemMgr::getInstance()->placeAgain();  // the lots begin below the gates
}

void MallEntryItemMgr::updateMallEntryItems(const std::vector<SimpleMall>& malls, int mallLevel) {
    // The old gates go even if the checks below then prevent new ones.
    clear();
    const auto* row = getMallEntryItemCfg();
    if (!gameParameter(isBuilt) || !row) return;
    const auto& table = config<MallConfigData>();
    const int built = static_cast<int>(malls.size());
    // Only the last mall is looked at, so a new one can't be started while that one is still being
    // built.
    const bool lastIsOpen = malls.empty() || !malls.back().dwLeftBuildTime;
    for (int i = 0; i < table.getMallCfgNum(); ++i) {
        // Mall ids start at 1 and the index at 0. These values serve for a gate without a mall; a
        // built one replaces them with its own data.
        SimpleMall mall{.bMallID = static_cast<uint8_t>(i + 1), .bPrestigeLevel = 1};
        MallItemStatus status = MALL_LOCKED;
        if (i < built) {
            mall = malls[static_cast<size_t>(i)];
            status = mall.dwLeftBuildTime ? MALL_BUILDING : MALL_IS_OPEN;
        } else {
            const auto* next = table.GetMallCfgByID(i + 1);
            // The first gate that needs more land than there is ends the row, so no later gate
            // appears either.
            if (!next || next->dwNeedMapSize > landWidth()) break;
            // Only the gate right after the built ones can be opened. With two malls built and the
            // second finished, index 2 becomes MALL_CAN_OPEN if both levels suffice, while index 3
            // stays locked.
            const bool canOpen =
                i == built && lastIsOpen && mallLevel >= next->bNeedMallLevel && ownersLevel() >= next->bNeedLevel;
            if (canOpen) status = MALL_CAN_OPEN;
        }
        MallEntryItem* item = MallEntryItem::create(gateView);
        items_.push_back(item);
        item->setMallItemInfo(mall);
        item->setMallItemStatus(status);
        item->setData(static_cast<uint32_t>(i) + 1, rightCorner() + stepOf(i, *row), {}, 0, 1, row, true);
        putOnMap(*item);
    }
    itemLayer()->sortAllItemZOrder();
    // At a friend's the remaining time stays as it was received.
    if (isAtHome()) startClock();
}

void MallEntryItemMgr::clear() {
    // Tips are closed while the gates still exist, before the base class clears them.
    for (auto& item : items_) item->closeTips();
    BesideItems::clear();
}

// Returns true as long as this gate is counting. From 2 the time goes to 1 and then to 0, and the
// call after that, finding 0, marks the mall as finished.
bool MallEntryItemMgr::countDown(MallEntryItem& item) {
    if (item.getMallItemState() != MALL_BUILDING) return false;
    SimpleMall& mall = item.getMallItemInfo();
    if (!mall.dwLeftBuildTime) {
        malls()->getMallData()->updateOneMallAfterQuickBuild(mall.bMallID);
        buildAfterCountDown();  // the next one may be opened now
        return false;
    }
    --mall.dwLeftBuildTime;
    return true;
}

// The player's data must be updated first, because the gates are rebuilt from it.
void MallEntryItemMgr::updateOneMallAfterQuickBuild(uint8_t mallId) {
    malls()->getMallData()->updateOneMallAfterQuickBuild(mallId);
    setMyMallItemsData();
}

void MallEntryItemMgr::showMallOpenDialog(uint8_t mallId) {
    madeOnce(dialog_)->showDialog(mallId);
}
