/*
 * Carries the server's answers about tours into the tour data and then into whatever shows them.
 * The table at the end leads from each command to its handler. A handler first changes the data,
 * mostly the player's own tours through changeMyTours, and then refreshes the windows that are
 * open and the items on the map. That order matters, because the windows and items are told only
 * that something changed, not what. Where the answer lacks something, such as a password or a
 * plane index, the handler reads it from the request that was asked.
 */
#include <span>

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/TourItemMgr.h"
#include "Classes/funcmodules/PlaneModule/AirAnswers.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PlaneModule/UI/PlaneWindows.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourWindows.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

TourWindows& tourWindows() {
    return planes()->tourWindows();
}
// Like the helpers below, does nothing while the window is closed.
void updateTerminal() {
    if (auto* terminal = whileOpen(tourWindows().terminal)) terminal->updateDialog();
}
void updateMap() {
    if (auto* map = whileOpen(tourWindows().map)) map->updateDialog();
}
void updateSkins() {
    if (auto* skins = whileOpen(tourWindows().skins)) skins->updateDialog();
}
// Hides a window only if it is open, so handlers can call it without knowing which windows the
// player has up.
template <class Dialog>
void close(const engine::Ref<Dialog>& dialog) {
    if (auto* open = whileOpen(dialog)) open->show(false);
}
// Shows the goods as they are now, and closes the window in which their number was chosen.
void updateGoods() {
    if (auto* load = whileOpen(tourWindows().load)) load->updateDialog();
    // The picker is shared and not one of the tour windows, so it is asked directly whether it
    // shows.
    NumberSelectDialog* const picker = NumberSelectDialog::GetInstance();
    if (picker->isShowing()) picker->show(false);
}

// --- The player's own tours.

void toursCame(const FetchFlightRsp& answer, const Asked&) {
    // Flights, skins and the day's counts are set in one change, before anything is redrawn from
    // them.
    planes()->changeMyTours([&answer](TourApronData& tours) {
        tours.setAirFlightList(answer.stAirFlightList);
        tours.setAirFlightSkinInfo(answer.stSkinInfo);
        tours.times = {answer.bFlightTimes, answer.bMaxTimes, answer.bHelpTimes, answer.bMaxHelpTimes};
    });
    TourItemMgr::getInstance()->updateTourItems();
    stage()->changeStageSkin();
    updateTerminal();
    // The quest is checked only if the terminal is open when the tours come.
    if (whileOpen(tourWindows().terminal)) planes()->checkQuest();
    updateSkins();
}

// Stores the flight whole, so its countdown starts anew from the time in the answer.
void setFlight(const AirFlightInfo& flight) {
    planes()->changeMyTours([&flight](TourApronData& tours) { tours.updateOneAirFlightInfo(flight); });
}

void flightBuilt(const ContructFlightRsp& answer, const Asked&) {
    setFlight(answer.stAirFlightInfo);
    TourItemMgr::getInstance()->updateTourItems();
}

// A plane was put onto a flight or taken off it: both have changed.
void setPlaneAndFlight(const Plane& plane, const AirFlightInfo& flight) {
    // Both records are stored before the hangar and the terminal are refreshed, or one window
    // could show the plane as free and the other as taken. Only this flight's item needs
    // redrawing.
    planes()->GetHangarData()->UpdatePlane(plane);
    setFlight(flight);
    if (auto* hangar = whileOpen(planes()->windows().hangar)) hangar->updateDialog();
    updateTerminal();
    TourItemMgr::getInstance()->updateOneTourItem(flight.dwAirFlightID);
}

void planeGotReady(const PutPlaneRsp& answer, const Asked&) {
    setPlaneAndFlight(answer.stPlane, answer.stAirFlightInfo);
}

void planeWentBack(const GetPlaneRsp& answer, const Asked&) {
    setPlaneAndFlight(answer.stPlane, answer.stAirFlightInfo);
}

// Only the crew's part of the terminal is refreshed, not the whole window.
void crewChanged(const PlaneNPCRsp& answer, const Asked&) {
    setFlight(answer.stAirFlightInfo);
    if (auto* terminal = whileOpen(tourWindows().terminal)) terminal->updateNpc();
}

void flightBegan(const BeginFlightRsp& answer, const Asked&) {
    // The new count is worked out here and not read from the answer; the next full list or
    // flightTimesCame overwrites it. It has to go up before setPlaneAndFlight, which refreshes the
    // terminal.
    planes()->changeMyTours([](TourApronData& tours) { ++tours.times.flights; });
    close(tourWindows().info);
    close(tourWindows().map);
    setPlaneAndFlight(answer.stPlane, answer.stAirFlightInfo);
}

void flightPaidOut(const FlightAwardRsp& answer, const Asked&) {
    // The window with the earnings goes first, since they have been paid out now.
    close(tourWindows().info);
    setPlaneAndFlight(answer.stPlane, answer.stAirFlightInfo);
}

void flightTimesCame(const AddFlightTimesRsp& answer, const Asked&) {
    planes()->changeMyTours([&answer](TourApronData& tours) {
        // Both numbers are taken as they come, not added to the old ones.
        tours.times.flights = answer.bFlightTimes;
        tours.times.maxFlights = answer.bMaxTimes;
    });
    if (auto* terminal = whileOpen(tourWindows().terminal)) terminal->updateFlightTimes();
}

void earningsCame(const FetchFlightAwardRsp& answer, const Asked& asked) {
    // The plane index comes from the request, and leads to the flight that the window needs.
    // Nothing is shown if no flight has that plane or if isSameTown says no. The answer is passed
    // on to the window and isn't stored.
    const uint32_t plane = asked.request<Air_Request>().stRequestParam.arm<FetchFlightAwardReq>().dwPlaneIndex;
    const auto* flight = tours()->getAirFlightDataByPlaneIdx(plane);
    if (flight && isSameTown(asked)) madeOnce(tourWindows().info)->showDialogState(flight->dwAirFlightID, answer);
}

void skinChanged(const ChangeAirSkinRsp& answer, const Asked&) {
    // The skin is set before the stage and the tour items are told to change, as they would
    // otherwise still find the old one.
    planes()->changeMyTours([&answer](TourApronData& tours) { tours.setCurrAirFlightSkinID(answer.dwAirSkinID); });
    TourItemMgr::getInstance()->updateTourItems();
    stage()->changeStageSkin();
    updateSkins();
}

// --- The places that tours fly to.

void setPoints(std::span<const PointInfo> points) {
    // The answer holds the full set of points, so the old ones are cleared first. The span only
    // looks into the answer and must be used up within this call.
    planes()->changeMyTours([points](TourApronData& tours) {
        tours.clearPoints();
        for (const PointInfo& point : points) tours.updateOnePointInfo(point);
    });
    updateMap();
}

void pointsCame(const PlaneFetchPointRsp& answer, const Asked&) {
    setPoints({answer.astPointInfo, answer.bNumber});
    updateTerminal();
}

void pointOpened(const PlaneOpenPointRsp& answer, const Asked&) {
    // One point is added or replaced here and the others stay, unlike in setPoints.
    planes()->changeMyTours([&answer](TourApronData& tours) { tours.updateOnePointInfo(answer.stPointInfo); });
    updateMap();
}

void pointsRefreshed(const RefreshPointRsp& answer, const Asked&) {
    // Set before the points, because setPoints refreshes the map window at its end.
    planes()->changeMyTours([&answer](TourApronData& tours) { tours.setRefreshedTimes(answer.nRefreshedTimes); });
    setPoints({answer.astPointInfo, answer.bNormalPointNum});
}

// --- The goods that tours load.

void setLoad(uint32_t planeIndex, uint32_t load) {
    // Stays 0 if no flight has the plane; flights count from 1, so 0 can't be mistaken for one. In
    // that case no item is redrawn.
    uint32_t id = 0;
    planes()->changeMyTours([&](TourApronData& tours) {
        auto* flight = tours.getAirFlightDataByPlaneIdx(planeIndex);
        if (!flight) return;
        // The load is the flight's new total and replaces the old one. If 30 were stored and the
        // answer said 50, it becomes 50 and not 80.
        flight->dwTotalLoad = load;
        id = flight->dwAirFlightID;
    });
    if (id) TourItemMgr::getInstance()->updateOneTourItem(id);
}

void goodsLoaded(const PlaneLoadGoodsRsp& answer, const Asked&) {
    // In spite of its name, wNum is stored as the flight's total load, just as dwTotalLoad is in
    // loadBought.
    setLoad(answer.dwPlaneIndex, answer.wNum);
    updateGoods();
    if (auto* terminal = whileOpen(tourWindows().terminal)) terminal->updateLoadItem();
}

void loadBought(const BuyLoadRsp& answer, const Asked&) {
    setLoad(answer.dwPlaneIndex, answer.dwTotalLoad);
    updateTerminal();
}

// --- The code that friends need.

void setPassword(uint32_t id, uint16_t password) {
    // Password 0 stands for none, which is what flightUnlocked passes. An id that isn't among the
    // flights changes nothing, but the terminal is refreshed all the same.
    planes()->changeMyTours([=](TourApronData& tours) { tours.updateOneAirFlightInfoPassword(id, password); });
    if (auto* terminal = whileOpen(tourWindows().terminal)) terminal->updatePwd();
}

void flightLocked(const SetFlightPasswordRsp& answer, const Asked& asked) {
    // The answer is used for the flight's id, and the password is the one that the player asked
    // for.
    const auto& request = asked.request<Air_Request>().stRequestParam.arm<SetFlightPasswordReq>();
    setPassword(answer.dwAirFlightID, request.wPassword);
}

void flightUnlocked(const CancelFlightPasswordRsp& answer, const Asked&) {
    setPassword(answer.dwAirFlightID, 0);
}

// --- A friend's tours, which the player helps to load.

void setHelps(uint8_t used, uint8_t most) {
    // The helps are the player's own count for the day, so they go into his own tours even while
    // he stands in a friend's town.
    planes()->changeMyTours([=](TourApronData& tours) {
        tours.times.helps = used;
        tours.times.maxHelps = most;
    });
    friends()->GetFriendUI()->updateTourHelpTip();
}

void helped(const HelpLoadRsp& answer, const Asked& asked) {
    // Comes before the check of the town: the help is used up wherever the player is by now. The
    // flight is the friend's, so it is stored through tours() and only if the town is still the
    // same.
    setHelps(answer.bHelpTimes, answer.bMaxTimes);
    if (!isSameTown(asked)) return;
    tours()->updateOneAirFlightInfo(answer.stAirFlightInfo);
    TourItemMgr::getInstance()->updateTourItems();
    updateGoods();
}

void helpTimesCame(const AddFlightHelpTimesRsp& answer, const Asked&) {
    setHelps(answer.bHelpTimes, answer.bMaxTimes);
    // The panel reads its numbers from the tours, so it is refreshed after setHelps.
    if (auto* panel = whileOpen(tourWindows().times)) panel->updateView();
}

void codeWasRight(const ApplyHelpRsp& answer, const Asked& asked) {
    const uint32_t plane = asked.request<Air_Request>().stRequestParam.arm<ApplyHelpReq>().dwPlaneIndex;
    const auto* flight = tours()->getAirFlightDataByPlaneIdx(plane);
    // A result of 0 is the one that opens the window for loading goods; any other does nothing
    // here. The flight must also still be found by the plane in the request.
    if (!answer.bResult && flight && isSameTown(asked)) planes()->showTourLoadItemDialog(flight->dwAirFlightID);
}

using TourHandler = Answers<Air_Response>;

// Each command must stand beside the handler for its own kind of answer, since the handler's first
// parameter says which body is taken out. A new tour command needs a row here as well as its
// sender in PlaneMgr.
const TourHandler tourAnswers{.rows = {{AIR_FETCH_FLIGHT, takeTour<toursCame>},
                                       {AIR_CONTRUCT_FLIGHT, takeTour<flightBuilt>},
                                       {AIR_PUT_PLANE, takeTour<planeGotReady>},
                                       {AIR_GET_PLANE, takeTour<planeWentBack>},
                                       {AIR_PLANE_NPC, takeTour<crewChanged>},
                                       {AIR_PLANE_FETCH_POINT, takeTour<pointsCame>},
                                       {AIR_PLANE_OPEN_POINT, takeTour<pointOpened>},
                                       {AIR_PLANE_LOAD_GOODS, takeTour<goodsLoaded>},
                                       {AIR_SET_FLIGHT_PASSWORD, takeTour<flightLocked>},
                                       {AIR_CANCEL_FLIGHT_PASSWORD, takeTour<flightUnlocked>},
                                       {AIR_FLIGHT_AWARD, takeTour<flightPaidOut>},
                                       {AIR_HELP_LOAD, takeTour<helped>},
                                       {AIR_BUY_LOAD, takeTour<loadBought>},
                                       {AIR_BEGIN_FLIGHT, takeTour<flightBegan>},
                                       {AIR_REFRESH_POINT, takeTour<pointsRefreshed>},
                                       {AIR_ADD_FLIGHT_TIMES, takeTour<flightTimesCame>},
                                       {AIR_APPLY_HELP, takeTour<codeWasRight>},
                                       {AIR_FETCH_FLIGHT_AWARD, takeTour<earningsCame>},
                                       {AIR_ADD_FLIGHT_HELP_TIMES, takeTour<helpTimesCame>},
                                       {AIR_CHANGE_AIR_SKIN, takeTour<skinChanged>}}};

}  // namespace
