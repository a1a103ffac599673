/*
 * Keeps the airport's state and derives from it what the windows and the map show. `tours_`
 * belongs to the town on screen and `myTours_` to the player, so changes to his own tours go
 * through changeMyTours, which keeps the two alike while he is at home. The lists for the windows
 * are built anew as copies at each call and don't follow later changes of the hangar. Init
 * subscribes to the new day and to the return from a friend's town; ResetModuleData empties the
 * state but leaves the windows alone.
 */
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"

#include <algorithm>

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/PlaneItemMgr.h"
#include "Classes/funcmodules/MapItemModule/TourItemMgr.h"
#include "Classes/funcmodules/PlaneModule/UI/PlaneWindows.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourWindows.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/DailyLimits.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/TimesLimitConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/device/Settings.h"
#include "rules/PlaneEarnings.h"

using namespace PelkoProtocol;

namespace {

const PlaneConfigData& planeTables() {
    return config<PlaneConfigData>();
}
const tagPlaneQuality_Client* qualityOf(const Plane& plane) {
    return planeTables().getQualityCfgByID(static_cast<int>(plane.dwID));
}

// After a lost connection the player is at home again. These windows are about the friend's town that he was in.
void closeFriendsWindows(const PlaneWindows& planes, const TourWindows& tours) {
    const auto close = [](const auto& dialog) {
        if (auto* open = whileOpen(dialog)) open->show(false);
    };
    NumberSelectDialog* const picker = NumberSelectDialog::GetInstance();
    // The number picker is shared with other windows, so it is hidden only if the load window is
    // open too. This has to come before that window is closed below, or the test would fail and
    // the picker would stay.
    if (whileOpen(tours.load) && picker->isShowing()) picker->show(false);
    close(planes.info);
    close(planes.selection);
    close(planes.password);
    close(planes.times);
    close(tours.load);
    close(tours.password);
    close(tours.times);
    close(tours.friendsPlane);
}

// Grade and level that planes and ships need to count for the opening of the tours.
constexpr int tourGrade = 5, tourLevel = 100;

}  // namespace

PlaneMgr* PlaneMgr::getInstance() {
    return singleton<PlaneMgr>();
}

PlaneMgr::PlaneMgr() : windows_(std::make_unique<PlaneWindows>()), tourWindows_(std::make_unique<TourWindows>()) {}
// Defined here, where PlaneWindows and TourWindows are complete types, which the unique_ptr
// members need in order to delete them.
PlaneMgr::~PlaneMgr() = default;

bool PlaneMgr::Init() {
    EventDispacher::getInstance()->addEvent(
        this, EventDispacher::Handler([this](engine::Object*) { closeFriendsWindows(windows(), tourWindows()); }),
        "backHomeFromFriend");
    EventDispacher::getInstance()->addEvent(this, &PlaneMgr::dayBegan, "newDay");
    return IModuleMgr::Init();
}

void PlaneMgr::dayBegan(engine::Object*) {
    const auto free = [](int type) {
        return static_cast<uint8_t>(config<TimesLimitConfigData>().getFreeTimesLimitByType(type));
    };
    hangar_.SetMaxTimes(free(dailyLimits::landings));
    hangar_.SetParkingTimes(0);
    // Goes through changeMyTours so that the player's own tours start the day afresh even while he
    // is in a friend's town. There the tours on screen are the friend's and stay as they are.
    changeMyTours([&](TourApronData& tours) {
        tours.times = {0, free(dailyLimits::flights), 0, free(dailyLimits::loads)};
        tours.setRefreshedTimes(0);
    });
    friends()->GetFriendUI()->updatePlaneTip();
    friends()->GetFriendUI()->updateTourHelpTip();
    if (auto* hangar = whileOpen(windows().hangar)) hangar->updateParkingTimes();
}

bool PlaneMgr::Finalize() {
    removePlaneItems();
    return IModuleMgr::Finalize();
}

// The next player to log in must not see this one's planes until his own have come.
bool PlaneMgr::ResetModuleData() {
    hangar_ = {};
    aprons_ = {};
    tours_ = myTours_ = {};
    drawings_.clear();
    material_ = {};
    return true;
}

// --- Planes.

const Plane* PlaneMgr::GetMyHangarDataByPlaneIndex(int index) const {
    // The pointer leads to the hangar's own record, so it shouldn't be kept across a change of the
    // hangar; copy the plane instead, as planeTurnedInto does.
    const PlaneData* held = hangar_.getPlaneByIndex(index);
    return held ? &held->plane : nullptr;
}

const PlaneData* PlaneMgr::getPlaneDataByAirFlight(uint32_t flight) const {
    const uint32_t plane = tours_.getPlaneIdxByAirFlight(flight);
    // Index 0 stands for a flight without a plane.
    return plane ? hangar_.getPlaneByIndex(static_cast<int>(plane)) : nullptr;
}

bool PlaneMgr::IsFreeByPlaneIndex(int index) const {
    const Plane* plane = GetMyHangarDataByPlaneIndex(index);
    // A plane that isn't in the hangar counts as not free, just like one whose state isn't 0.
    return plane && !plane->bState;
}

std::vector<PlaneData> PlaneMgr::GetPlaneSelectData(int levelledPlane) const {
    std::vector<PlaneData> materials = hangar_.GetFreePlaneData();
    // A plane can't use up itself, and one on a display stand isn't offered either.
    std::erase_if(materials, [levelledPlane](const PlaneData& data) {
        const Plane& plane = data.plane;
        return static_cast<int>(plane.dwIdx) == levelledPlane ||
               stands()->judgeMachineIsInDisplayLib(plane.dwID, plane.dwIdx);
    });
    // Added after the filter, because a part's entry holds a blank plane that the tests above
    // would judge as a real one.
    for (const PlanePart& part : hangar_.GetPlanePart()) materials.emplace_back().setData(part);
    return materials;
}

std::vector<PlaneQualityData> PlaneMgr::GetQualityDataByPlaneID(int planeId, int planeIndex) const {
    constexpr int never = 999;
    const auto* upgraded = planeTables().getQualityCfgByID(planeId);
    const int grade = upgraded ? upgraded->dwGrade : 0;
    // Without a row for the plane the grade is 0 and the needed level 999, so that candidates
    // don't count as ready below that level.
    const int neededLevel = upgraded ? upgraded->dwMaterialLevel : never;
    std::vector<PlaneQualityData> candidates;
    for (const PlaneData& data : hangar_.GetFreePlaneData()) {
        const auto* quality = data.getQualityConfig();
        // The level isn't tested here. If 30 is needed, a plane of level 29 is listed as well, and
        // its isReady() gives false.
        if (static_cast<int>(data.plane.dwIdx) != planeIndex && quality && quality->dwGrade == grade)
            candidates.push_back({.plane = data.plane, .neededLevel = neededLevel});
    }
    // Puts planes with the same id side by side; being stable, the sort leaves those in the order
    // in which the hangar gave them.
    std::ranges::stable_sort(candidates, {}, [](const PlaneQualityData& data) { return data.plane.dwID; });
    return candidates;
}

std::vector<PlaneChangeData> PlaneMgr::GetPlaneChangeData(const Plane& plane) const {
    std::vector<PlaneChangeData> models;
    const auto* quality = qualityOf(plane);
    if (!quality) return models;
    const int vip = player()->getCurVipLevel();
    for (const uint32_t drawing : drawings_) {
        const int model = static_cast<int>(drawing);
        const auto* first = planeTables().getQualityCfgByResID(model);
        // A model is offered if it differs from the present one, its lowest grade isn't above the
        // plane's, and the player's VIP level suffices. A plane of grade 3 can't turn into a model
        // that starts at grade 4, even if the player has its drawing.
        if (first && model != quality->dwResID && quality->dwGrade >= planeTables().GetMinQualityByResID(model) &&
            vip >= first->dwNeedVIP) {
            models.push_back({.plane = plane, .model = model});
        }
    }
    return models;
}

std::vector<PlaneDrawingData> PlaneMgr::GetPlaneDrawingData() const {
    std::vector<PlaneDrawingData> drawings;
    for (const auto& [model, lowestGrade] : planeTables().getDrawingData()) {
        const auto* first = planeTables().getQualityCfgByResID(model);
        drawings.push_back({.model = model,
                            .isLocked = !std::ranges::count(drawings_, static_cast<uint32_t>(model)),
                            .neededVip = first ? first->dwNeedVIP : 0});
    }
    return drawings;
}

Crew PlaneMgr::tourCrew(uint32_t flight) const {
    constexpr int places = 2;
    const UserData& user = *player();
    const auto* data = tours_.getAirFlightData(flight);
    std::vector<int> chosen;
    // Only the first bNPCNumer entries of the array are filled. An unknown flight leaves the crew
    // empty.
    if (data) chosen.assign(data->nPCMember, data->nPCMember + data->bNPCNumer);
    std::vector<int> free;
    for (const NPCInfo& npc : user.getListNPCInfo()) {
        const int id = npc.iNPCID;
        const bool isBusy = user.CheckNpcInTour(id) || user.CheckNpcInMoor(id) || user.CheckNpcInPort(id);
        // Those already on this flight count as busy because of it, so they are let in explicitly;
        // otherwise the window couldn't show them as chosen. Somebody busy elsewhere is left out.
        if (!isBusy || std::ranges::count(chosen, id)) free.push_back(id);
    }
    return {places, free, chosen};
}

// --- On the map.

void PlaneMgr::updatePlaneItems(bool, int level) {
    PlaneItemMgr::getInstance()->updatePlaneItems(level);
    TourItemMgr::getInstance()->updateTourItems();
}

void PlaneMgr::removePlaneItems() {
    PlaneItemMgr::getInstance()->removePlaneItems();
}

void PlaneMgr::ProcessPlaneAccRsp(int apron) {
    aprons_.finishApronLot(apron);
    updatePlaneItems(true, 0);
}

void PlaneMgr::ProcessTourAccRsp(int tour) {
    const uint32_t id = static_cast<uint32_t>(tour);
    // An unknown tour changes nothing, and the map isn't redrawn.
    if (!tours_.getAirFlightData(id)) return;
    changeMyTours([id](TourApronData& tours) {
        // Looked up again, because away from home changeMyTours passes `myTours_`, not the tours
        // that were tested above.
        if (auto* flight = tours.getAirFlightData(id)) flight->left.clear();
    });
    TourItemMgr::getInstance()->updateTourItems();
}

void PlaneMgr::dropRewardItemOnApron(const Apron* apron) {
    constexpr int shortestStay = 298;
    // A plane that stayed less than the least time drops nothing, nor does a missing apron. The
    // time is widened first, so that the comparison is a signed one.
    if (!apron || static_cast<int64_t>(apron->dwParkTime) < gameParameter(shortestStay)) return;
    const PlaneEarnings earned = planeEarnings(static_cast<int>(apron->dwPlaneID), apron->wPlaneLevel,
                                               apron->dwParkTime, config<PlaneConfigData>());
    std::vector<Item> items;
    const auto add = [&items](int id, int count) {
        // Amounts of 0 are left out: 120 gold, no experience and 2 hearts make two items. If all
        // three are 0, nothing is dropped.
        if (count > 0) items.push_back({.iItemID = id, .iItemNumber = count});
    };
    add(BASEINFO_TYPE_GOLD, earned.gold);
    add(BASEINFO_TYPE_EXP, earned.experience);
    add(BASEINFO_TYPE_HEART, earned.hearts);
    if (items.empty()) return;
    DropController::getInstance()->dropItems(PlaneItemMgr::getInstance()->getPlaneItemPos(apron->wPosID), items,
                                             false);
}

// --- The way to the tours.

bool PlaneMgr::IsOpenTour() {
    enum { landNeeded = 334 };
    // Once there is a flight, level, land and vehicles no longer matter.
    if (tours_.getAirFlightCount() > 0) return true;
    const int land = static_cast<int>(MapBlockMgr::GetInstance()->getBlockSize().width);
    if (player()->getCurLevel() < gameParameter(parameters::tourLevel) || land < gameParameter(landNeeded)) {
        return false;
    }
    const auto planes = std::ranges::count_if(hangar_.GetPlaneData(), [](const PlaneData& data) {
        const auto* quality = data.getQualityConfig();
        // The same plane must reach both: grade 5 at level 99 doesn't count, nor does a plane
        // without a quality row.
        return quality && quality->dwGrade >= tourGrade && data.plane.wLevel >= tourLevel;
    });
    const auto ships = std::ranges::count_if(sail()->getSailData()->getMyDockShip(), [](const Ship& ship) {
        return vehicleGrade(static_cast<int>(ship.dwShipID)) == tourGrade && ship.wShipLevel >= tourLevel;
    });
    return planes >= gameParameter(parameters::tourPlanes) && ships >= gameParameter(parameters::tourShips);
}

void PlaneMgr::checkQuest() {
    // The news is for a player who meets the conditions but has no flight yet; with a flight he
    // knows the tours already.
    if (!IsOpenTour() || tours_.getAirFlightCount() > 0) return;
    engine::Settings& settings = engine::Settings::get();
    // The key contains the account's id, so that each account on a device is told once. The mark
    // is set before the window opens, and later calls stop at it.
    const std::string key = dataManager()->openId + "touropen";
    if (settings.getInteger(key)) return;
    settings.setInteger(key, 1);
    showTourOpenDialog();
}
