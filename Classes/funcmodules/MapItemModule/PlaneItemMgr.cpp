/*
 * Builds the column of aprons from the table and the apron data, and moves their statuses on as
 * time passes. A build starts from nothing and takes two passes: the first creates the items with
 * their statuses, the second places them. Placing has to wait, because it needs the number of
 * items and the row of the last one. Afterwards countDown works directly on the records in the
 * apron data.
 */
#include "Classes/funcmodules/MapItemModule/PlaneItemMgr.h"

#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "engine/core/Singleton.h"

using engine::Point;
using PelkoProtocol::Apron;

namespace {

enum { hasAirport = 300, levelToSeeAirport = 302 };  // numbers of parameters

// The order of the checks counts: building time left outranks everything else, then a missing
// owner means empty. An owner with dwLeftTime 0 gives PLANE_FINISHED.
PlaneStatus statusOf(const Apron& apron) {
    if (apron.dwBldLeftTime) return PLANE_BUILDING;
    if (!apron.ullOwnerID) return PLANE_EMPTY;
    return apron.dwLeftTime ? PLANE_PARKED : PLANE_FINISHED;
}

}  // namespace

PlaneItemMgr* PlaneItemMgr::getInstance() {
    return singleton<PlaneItemMgr>(&PlaneItemMgr::init);
}

void PlaneItemMgr::build() {
    clear();
    const int level = ownersLevel();
    // A 0 in either parameter leaves the town without an airport, whatever the level.
    if (!gameParameter(hasAirport) || !gameParameter(levelToSeeAirport) ||
        level < gameParameter(levelToSeeAirport))
        return;

    const auto& table = config<PlaneConfigData>();
    ApronData& aprons = *planes()->GetApronData();
    const int built = aprons.getApronCount();
    const tagBuilding_Client* row = nullptr;  // the last apron's row, which places all of them
    for (int i = 0; i < table.getAirportCount(); ++i) {
        const Apron* apron = aprons.getApronDataByIndex(i);
        PlaneStatus status = PLANE_LOCKED;
        if (apron) {
            status = statusOf(*apron);
        } else if (const auto* next = table.getAirportCfgByID(static_cast<uint32_t>(i) + 1)) {
            // The first unbuilt apron that needs more land than there is ends the column, so no
            // later one is looked at.
            if (next->dwNeedMapSize > landWidth()) break;
            // Just the next apron in line can be opened. With 2 built, that is index 2, uid 3; uid
            // 4 stays locked at any level.
            if (i == built && level >= next->dwNeedLevel) status = PLANE_CAN_OPEN;
        }
        PlaneItem* item = PlaneItem::create(0);
        items_.push_back(item);
        item->setUID(apron ? apron->wPosID : static_cast<uint32_t>(i) + 1);
        item->setPlaneStatus(status);
        row = buildingRow(item->getApronID());
    }
    // Without a row there is nothing to place the items by, so those already created are removed
    // again.
    if (!row || !MallEntryItemMgr::getMallEntryItemCfg()) return clear();

    const int count = static_cast<int>(items_.size());
    for (int i = 0; i < count; ++i) {
        PlaneItem& item = *items_[static_cast<size_t>(i)];
        // The first apron gets the largest y. With three aprons and a bHeight of 4, the offsets
        // are 9, 5 and 1.
        const Point step{static_cast<float>(row->bWidth + 8 + 7),
                         static_cast<float>(row->bHeight * (count - i) - 3)};
        item.setData(item.getUID(), rightCorner() + step, {}, 0, 1, row, isAtHome());
        // The last apron has no next one to lead to. The comparison relies on the order of
        // PlaneStatus, where all built aprons come from PLANE_EMPTY on.
        item.setNeedShowApronPlus(i < count - 1 && item.getPlaneStatus() >= PLANE_EMPTY);
        item.RefreshApronPlusImage();
        putOnMap(item);
    }
    itemLayer()->sortAllItemZOrder();
    startClock();
}

// Returns true while time is still running. Building time is tested before it is lowered: with 2
// left, two calls return true and the third makes the apron empty.
bool PlaneItemMgr::countDown(PlaneItem& item) {
    Apron* apron = planes()->GetApronData()->getApronData(static_cast<int>(item.getUID()));
    if (!apron) return false;
    if (item.getPlaneStatus() == PLANE_BUILDING) {
        if (apron->dwBldLeftTime) return --apron->dwBldLeftTime, true;
        item.setPlaneStatus(PLANE_EMPTY);
    } else if (item.getPlaneStatus() == PLANE_PARKED) {
        ++apron->dwParkTime;
        if (passSecond(apron->dwLeftTime)) return true;
        item.setPlaneStatus(PLANE_FINISHED);
    } else {
        return false;
    }
    item.RefreshImage();
    return false;
}

Point PlaneItemMgr::getPlaneItemPos(uint16_t apronId) const {
    constexpr Point over{0, 100};
    for (const auto& item : items_) {
        const Apron* apron = item->getApronInfo();
        // An apron without a record is passed over, even though an item stands there for it.
        if (apron && apron->wPosID == apronId) return item->getItemImage()->position() + over;
    }
    return {};
}
