// All ships at once: those that are back hand over their reward, and each one that is strong enough leaves for the
// best place that the player can pay.
#include <algorithm>

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ChipConfigData.h"
#include "data/tables/PushConfigData.h"
#include "data/tables/SailConfigData.h"
#include "idstorage/IDStorageMgr.h"
#include "platform/JavaBridge.h"

namespace {

// The first two are texts for the player. The third serves both as the type that push permission
// is asked for and as the reminder's row in the table.
constexpr int noGold = 572, nowhereToSail = 575, voyageReminder = 6;

// The most demanding of the open places that a ship of this strength reaches; null for none.
const tagSailExplorePoint_Client* bestPlace(const std::vector<int32_t>& open, int strength) {
    const tagSailExplorePoint_Client* best = nullptr;
    for (const int id : open) {
        const auto* place = config<SailConfigData>().getExplorePointConfigByID(static_cast<uint32_t>(id));
        // A place that isn't in the table is passed over, and among equals the first one stays.
        // With a strength of 500 and places that need 300, 450 and 600, the one with 450 wins.
        if (place && place->iNeedPower <= strength && (!best || place->iNeedPower > best->iNeedPower))
            best = place;
    }
    return best;
}

bool canBeOpened(const tagSailExplorePoint_Client& place) {
    SailMgr* ships = sail();
    // The place must still be closed while the one before it is open. The item has to exist in its
    // table and the player must hold enough of it.
    return !ships->isMapPointOpen(static_cast<int>(place.dwID)) && ships->isMapPointOpen(place.iPrePointID) &&
           config<ChipConfigData>().GetConfigById(place.iNeedItemID) &&
           IDStorageMgr::GetInstance()->getItemNumByID(place.iNeedItemID) >= place.iNeedItemNum;
}

}  // namespace

void SailMgr::onekeySail() {
    // Plans left from an earlier press must not send a ship off later.
    pendingSails_.clear();
    int64_t gold = player()->getGoldCoin();
    bool isAnyAble = false, hasAnySailed = false;
    std::vector<PelkoProtocol::Ship> ships;
    // The loop runs over a copy, so the list may change while requests are sent without upsetting
    // it.
    for (const PortData& port : std::vector(data_.getAllPortsData())) {
        const PelkoProtocol::Ship& ship = port.portInfo.stShip;
        // Time left means that the port is busy, with a voyage or with building.
        if (port.portInfo.dwLeftTime || !ship.dwShipID) continue;
        if (ship.bShipState == SHIP_BACK) sendSailAwardReq(ship.dwShipIdx);
        if (ship.bShipState == SHIP_BACK || ship.bShipState == SHIP_IN_PORT) ships.push_back(ship);
    }
    for (const PelkoProtocol::Ship& ship : ships) {
        const auto* row = config<SailConfigData>().getSailShipUpgradeInfo({ship.dwShipID, ship.wShipLevel});
        const auto* place = row ? bestPlace(data_.getOpenMapPoints(), row->iPower) : nullptr;
        if (!place) continue;
        isAnyAble = true;
        // `gold` is a running budget for this press, because the player's balance isn't reduced
        // here. With 1000 gold and voyages for 700, 400 and 300, the first and third ships leave
        // and 0 is left.
        if (gold < place->iSailGold) continue;
        gold -= place->iSailGold;
        hasAnySailed = true;
        const int placeId = static_cast<int>(place->dwID);
        if (ship.bShipState == SHIP_BACK) {
            // A ship that is back has its reward to hand over first, so its destination is just
            // noted under its index. One that lies in port can leave at once.
            pendingSails_[ship.dwShipIdx] = placeId;
        } else {
            sendBeginSailReq(ship.dwShipIdx, placeId);
        }
    }
    if (hasAnySailed) return;
    // Reached when no ship leaves. If one had a place to go to, gold was what it lacked; otherwise
    // no ship had a place, which includes having no ship ready.
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(gameText(isAnyAble ? noGold : nowhereToSail), {},
                                                          nullptr, 1);
}

bool SailMgr::checkOnekeySailOpenNew() {
    const auto& table = config<SailConfigData>();
    std::vector<uint32_t> regions;
    table.getWorldMap(regions);
    return std::ranges::any_of(regions, [&table](uint32_t id) {
        const auto* region = table.getWorldMapConfigByID(id);
        // The first `iPointNum` entries of the array count. The search ends at the first place
        // that can be opened.
        return std::any_of(region->aiPointID, region->aiPointID + region->iPointNum, [&table](int pointId) {
            const auto* place = table.getExplorePointConfigByID(static_cast<uint32_t>(pointId));
            return place && canBeOpened(*place);
        });
    });
}

void SailMgr::addNotify() {
    // In a friend's town the list of ports is the friend's, and his voyages must not set a
    // reminder.
    if (!isAtHome() || !PushMgr::GetInstance()->CanPushByPushType(voyageReminder)) return;
    uint32_t longest = 0;
    for (const PortData& port : data_.getAllPortsData()) {
        // One reminder is set, for the last ship to return: with 600, 3600 and 1200 seconds left
        // it comes after 3600. A port that is still being built holds no ship and doesn't count.
        if (port.portInfo.stShip.dwShipID) longest = std::max(longest, port.portInfo.dwLeftTime);
    }
    const auto* reminder = config<PushConfigData>().GetConfigById(voyageReminder);
    if (longest && reminder) AddNotification(reminder->szDesc, static_cast<int>(longest));
}
