/*
 * Applies what the server tells about ports, ships and voyages: first to the data, then to the map
 * and the open windows. Answers about the player's own ports are stored wherever he is, but drawn
 * only while his own town is on screen. A one-second clock counts down the ports on screen and
 * runs only while one of them has time left, so code that changes port times calls runClock
 * afterwards. A ship can also be noted to leave again, which happens once its reward has been
 * collected.
 */
#include "Classes/funcmodules/SailModule/SailMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "protocol/town/Accelerate.records.h"

using namespace PelkoProtocol;

namespace {

constexpr int textInPort = 315, textInDock = 316;

}  // namespace

SailMgr* SailMgr::getInstance() {
    return singleton<SailMgr>();
}

// The data is emptied before runClock, which then finds no port with time left and stops the
// clock. Destinations still noted are dropped too, so that no later answer can send out a ship
// because of them.
bool SailMgr::ResetModuleData() {
    data_ = {};
    hasNewShip_ = hasNewShipPart_ = false;
    material_ = {};
    pendingSails_.clear();
    runClock();
    return true;
}

bool SailMgr::isMapPointOpen(int pointId) {
    return pointId == 0 || std::ranges::count(data_.getOpenMapPoints(), pointId);
}

// The given port is left out, so being on board there doesn't count.
bool SailMgr::isOnOtherShip(uint32_t portId) {
    return std::ranges::any_of(data_.getAllPortsData(), [portId](const PortData& port) {
        return port.portInfo.dwPortID != portId && port.portInfo.ullUidVisitor == UserData::g_UserId;
    });
}

std::vector<int> SailMgr::getFreeNpcs(uint32_t portId) {
    const UserData* user = player();
    std::vector<int> free;
    for (const NPCInfo& npc : user->getListNPCInfo()) {
        const uint32_t port = data_.getPortOfCrew(npc.iNPCID);
        // Crew of a port is judged by that port alone; moorings and tours matter only for those in
        // no port. For portId 3, someone in port 3 is free, someone in port 5 is busy, and someone
        // with port 0 is free unless moored or on tour.
        const bool isBusy =
            port ? port != portId : user->CheckNpcInMoor(npc.iNPCID) || user->CheckNpcInTour(npc.iNPCID);
        if (!isBusy) free.push_back(npc.iNPCID);
    }
    return free;
}

// --- The time of what is built and of what sails.

void SailMgr::runClock() {
    const bool isNeeded = std::ranges::any_of(data_.getAllPortsData(),
                                              [](const PortData& port) { return port.portInfo.dwLeftTime > 0; });
    if (!isNeeded) return clock_.stop();
    // A running clock is left alone, so calls between two ticks don't set it up again.
    if (!clock_.isRunning()) clock_.every(1000, {this, &SailMgr::tick});
}

void SailMgr::tick() {
    std::vector<uint32_t> ready;
    for (const PortData& port : data_.getAllPortsData()) {
        const uint32_t left = port.portInfo.dwLeftTime;
        // Ports at 0 are skipped: the time is unsigned and would wrap around. It also means that a
        // port is reported once, when it goes from 1 to 0, and not on each later tick.
        if (!left) continue;
        data_.setPortLeftTimeByID(port.portInfo.dwPortID, left - 1);
        if (left == 1) ready.push_back(port.portInfo.dwPortID);
    }
    showTimeAnew();
    // Listeners of these events may change the ports, so each port is looked up anew.
    for (const uint32_t id : ready) {
        const PortData* port = data_.getPortDataByID(id);
        if (!port) continue;
        // The same countdown serves voyages and construction; a ship in the port tells which has
        // ended. The answer is kept, as the event below still needs it after the windows have been
        // updated.
        const bool hasShip = port->portInfo.stShip.dwShipID != 0;
        SailItemMgr::getInstance()->updatePort(*port);
        if (hasShip) showDockAnew();
        showPortsAnew();
        fire(hasShip ? "sailComplete" : "buildPortComplete", static_cast<int>(id));
    }
    runClock();
}

// --- Ports.

void SailMgr::updateAllPorts(const PortList& ports, int level) {
    data_.setAllPortsData(ports);
    runClock();
    // Level 0 stands for home, so 0 passes false and 12 passes true.
    SailItemMgr::getInstance()->initSailData(level > 0, level);
}

void SailMgr::portsCame(const PortList& ports) {
    // The answer is about the player's own ports. While he visits someone, the map shows other
    // ports, so these are only stored.
    if (!isAtHome()) return data_.setMyPortsData(ports);
    updateAllPorts(ports, 0);
    // Port windows can already be open, for example when the player comes back to the game.
    showPortsAnew();
    showTimeAnew();
}

// The clock and the map deal with the town on screen, so away from home only the stored port
// changes.
void SailMgr::keepPort(const Port& port) {
    data_.updateMyPortData(port);
    if (!isAtHome()) return;
    runClock();
    SailItemMgr::getInstance()->updatePort(*data_.getPortDataByID(port.dwPortID));
}

void SailMgr::portChanged(const Port& port) {
    keepPort(port);
    if (isAtHome()) showPortsAnew();
}

void SailMgr::drawPortOf(uint32_t ship) {
    // Nothing is drawn while the player is away or if the ship lies in no port.
    const PortData* port = isAtHome() ? data_.getPortDataByShipIdx(ship) : nullptr;
    if (port) SailItemMgr::getInstance()->updatePort(*port);
}

void SailMgr::builtPort(const Port& port) {
    keepPort(port);
    if (isAtHome()) MoorItemMgr::getInstance()->updateUnBuildMoors();
}

void SailMgr::onAcceleratePortRsp(const AcceleratePortRspParam& port) {
    // Since tick skips ports at 0, it won't announce this one as complete.
    data_.setPortLeftTimeByID(port.wPortID, 0);
    runClock();
    if (const PortData* built = data_.getPortDataByID(port.wPortID))
        SailItemMgr::getInstance()->updatePort(*built);
}

void SailMgr::putIntoPort(const PutShipRsp& answer) {
    // Port id 0 means that the answer has no port; then only the ship is updated and no text is
    // shown.
    if (answer.stPort.dwPortID) {
        keepPort(answer.stPort);
        tell(textInPort);
    }
    data_.updateShip(answer.stShip);
    showDockAnew();
}

void SailMgr::backInDock(const GetShipRsp& answer) {
    keepPort(answer.stPort);
    data_.updateShip(answer.stShip);
    showDockAnew();
    showPortsAnew();
    tell(textInDock);
}

// --- Voyages.

void SailMgr::sailed(const Port& port) {
    SoundManager::GetInstance()->PlayEffect("sound/Sail.mp3");
    // The ship is updated before portChanged, so that the port windows it refreshes find the
    // ship's new state.
    data_.updateShip(port.stShip);
    portChanged(port);
    showDockAnew();
}

void SailMgr::collected(const Port& port) {
    data_.updateShip(port.stShip);
    portChanged(port);
    showDockAnew();
    // Taking the entry out before sending makes it count once. If ship 7 is noted for point 3,
    // this sends ship 7 to point 3; without an entry the ship stays.
    const auto next = pendingSails_.extract(port.stShip.dwShipIdx);
    if (next) sendBeginSailReq(next.key(), next.mapped());
}

void SailMgr::openedPoint(int pointId) {
    data_.addMapPoint(pointId);
    showPointsAnew();
    showSailOpenSuccessDialog();
    SailItemMgr::getInstance()->updateUnBuildPorts();
}

void SailMgr::pointsCame(const FetchPointRsp& points) {
    setOpenMapPoints(points.iNumber, points.pointIDList);
    showPointsAnew();
}

void SailMgr::joined(const Port& port, bool isHere) {
    // The trip is used up even if the player has moved on, so this comes before the check. The
    // port is a friend's, hence updatePortData below and not keepPort.
    player()->decreaseSailTimes();
    if (!isHere) return;
    data_.updatePortData(port);
    runClock();
    SailItemMgr::getInstance()->updatePort(*data_.getPortDataByID(port.dwPortID));
    showPortsAnew();
    friends()->GetFriendUI()->updateMoorTip();
}

// --- The dock.

void SailMgr::dockCame(const DockShip& dock) {
    data_.setMyDockShip(dock);
    showDockAnew();
}

void SailMgr::partsCame(const DockShipPart& parts) {
    data_.setMyDockShipPart(parts);
    showPartsAnew();
}

void SailMgr::dockGrew(uint32_t capacity) {
    data_.setDockCapacity(static_cast<int>(capacity));
    showDockAnew();
}

void SailMgr::addShipPart(int id, int count) {
    data_._addShipPart(static_cast<uint32_t>(id), static_cast<uint32_t>(count));
    showPartsAnew();
}

void SailMgr::updateShipInfo(const Ship& ship) {
    data_.updateShipInfo(ship);
    showDockAnew();
}

void SailMgr::updateShipState(uint32_t ship, SAIL_SHIP_STATE state) {
    data_.updateShipState(ship, state);
    showDockAnew();
}

void SailMgr::upgraded(const Ship& ship, const UpgradeShipReq& eaten) {
    data_.updateShip(ship);
    // An item id other than 0 means that parts were eaten. With id 0 and iEatShipIndex 12, ship 12
    // is removed instead.
    if (eaten.stItem.iItemID) {
        data_._deleteShipPartInfo(static_cast<uint32_t>(eaten.stItem.iItemID),
                                  static_cast<uint32_t>(eaten.stItem.iItemNumber));
    } else {
        data_._deleteShipInfo(static_cast<uint32_t>(eaten.iEatShipIndex));
    }
    // The chosen material has been used up, so it is cleared before the windows are updated.
    material_ = {};
    drawPortOf(ship.dwShipIdx);
    showDockAnew();
    showUpgraded(ship);

    auto* level = EventTypes::EventNormalData2::create();
    level->first = static_cast<int>(ship.dwShipIdx);
    level->second = ship.wShipLevel;
    fire("EVENT_SHIP_LEVEL_CHANGE", level);
}

void SailMgr::upstaged(const UpStageShipRsp& answer) {
    data_.updateShip(answer.stShip);
    // Only the first bShipNum entries of the array are valid.
    for (const int ship : std::span(answer.eatShip, answer.bShipNum)) {
        data_._deleteShipInfo(static_cast<uint32_t>(ship));
    }
    drawPortOf(answer.stShip.dwShipIdx);
    showDockAnew();
    showUpstaged(answer.stShip);
}

void SailMgr::remade(const ShipRemakeRsp& answer) {
    const auto index = static_cast<uint32_t>(answer.iShipIndex);
    const Ship* ship = data_.getShipByIdx(index);
    // The old look must be read before updataShipChange overwrites it. It is 0 if the ship isn't
    // found.
    const uint32_t oldShipId = ship ? ship->dwShipID : 0;
    data_.updataShipChange(index, static_cast<uint32_t>(answer.iTargetShipID));
    drawPortOf(index);
    showRemade(oldShipId, static_cast<uint32_t>(answer.iTargetShipID));
}

void SailMgr::_setNewIcon(bool isNew) {
    MainUIMgr::getInstance()->setNewVisible(MAINUI_BUTTON_PORT, isNew);
}
