// Ports and voyages. A ship leaves with its crew, meets something on its way and comes home with it.
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "data/ParameterNumbers.h"

#include <algorithm>
#include <array>
#include <numeric>
#include <random>
#include <span>

#include "protocol/login/Login.records.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Chips.h"
#include "server/Dock.h"
#include "server/Friends.h"
#include "server/Medals.h"
#include "server/People.h"
#include "server/Quests.h"
#include "server/Sail.records.h"
#include "server/Sea.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Call;
using server::Daily;
using server::Dock;

namespace server::sail {

constexpr uint16_t wrongCode = 27002, tooWeak = 27003, noFreePort = 27004;
// Codes go from 1 to 9999. A code of 0 stands for a voyage without one, which is why setCode
// refuses it.
constexpr int firstPlace = 1, sailingValue = 15, largestCode = 9999;
// A ship goes round in this order: putIntoPort brings it from inDock to inPort, setSail to
// sailing, berthAt to isBack once its time is over, and unload to inPort again. Only from inPort
// can backToDock return it to the dock.
enum ShipState : uint8_t { inDock = 0, sailing = 1, inPort = 2, isBack = 3 };

// With the first place in the list, places whose iPrePointID is 1 can be discovered.
void begin(SailState& state) {
    state.points[state.iPoints++] = firstPlace;
}
SailState& stateOf(Call& call) {
    return call.player.state<SailState>(begin);
}
const auto& table() {
    return server::tables().sailing;
}
const tagSailExplorePoint_Client* placeRow(uint32_t id) {
    return table().getExplorePointConfigByID(id);
}

// The smaller of the two counts keeps an index into astPort within the array, however many ports
// the town has.
size_t builtPorts(Call& call) {
    return std::min<size_t>(server::besideTown(call).stPorts.wNumber, std::size(SailState{}.astPort));
}

// A port and the ship that lies in it or sails from it. The functions that find one first end voyages whose time
// is over.
struct Berth {
    // Both pointers lead into the player's own state, so changes made through them last. Don't
    // keep a Berth beyond the call it was found in; look it up again by the ship's index, as
    // letFriendJoin does.
    PortState* port = nullptr;
    Ship* ship = nullptr;
    // Ports are counted from 1 here and in portAt, but from 0 in astPort.
    uint32_t id = 0;
    explicit operator bool() const { return ship; }
};

// Older towns: the greatest ships once had a crew of four.
Berth berthAt(Call& call, size_t i) {
    PortState& port = stateOf(call).astPort[i];
    // A port whose dwShipIdx is 0 is empty. A ship that the dock doesn't find gives an empty Berth
    // too.
    Ship* ship = port.dwShipIdx ? Dock(call).find(port.dwShipIdx) : nullptr;
    if (!ship) return {};
    // No timer ends a voyage. The state changes when somebody looks, so code that depends on it
    // has to come through here and not read astPort alone. A ship with dwBack 1000 is back at
    // 1000, not only at 1001.
    if (ship->bShipState == sailing && port.dwBack <= call.now) ship->bShipState = isBack;
    const auto* const row = table().getSailShipUpgradeInfo({ship->dwShipID, ship->wShipLevel});
    // The crew is cut only in port. One that is sailing or waiting to be unloaded stays whole,
    // because unload pays by its number of members.
    if (row && ship->bShipState == inPort) port.wNumber = std::min<uint16_t>(port.wNumber, row->bCrew);
    return {&port, ship, static_cast<uint32_t>(i) + 1};
}

Berth berthOf(Call& call, uint32_t ship) {
    for (size_t i = 0; i < builtPorts(call); ++i) {
        // Empty ports hold the index 0, so without the test of ship a request for ship 0 would
        // stop at the first empty port.
        if (stateOf(call).astPort[i].dwShipIdx == ship && ship) return berthAt(call, i);
    }
    return {};
}

// --- Ships come to the ports, and leave them again.

void ports(Call& call, const Sail_Request&, Sail_Response& response) {
    PortList& told = response.stResponseParam.stFetchPortRsp.stPortList;
    told.wNumber = static_cast<uint16_t>(builtPorts(call));
    for (uint32_t i = 0; i < told.wNumber; ++i) told.astPort[i] = server::portAt(call, i + 1);
}

void putIntoPort(Call& call, const Sail_Request& request, Sail_Response& response) {
    Ship* ship = Dock(call).find(static_cast<uint32_t>(request.stRequestParam.stPutShipReq.iShipIndex));
    const Sites& sites = server::besideTown(call).stPorts;
    SailState& state = stateOf(call);
    // Looks for the first port that has no ship and whose building is finished. If there is none,
    // free ends up equal to builtPorts, which is the sign for noFreePort below.
    size_t free = 0;
    while (free < builtPorts(call) && (state.astPort[free].dwShipIdx || sites.ready[free] > call.now)) ++free;
    if (!ship || ship->bShipState != inDock) {
        response.wResult = refused;
    } else if (ship->bGuildEnroll) {
        response.wResult = isInTheFleet;
    } else if (free == builtPorts(call)) {
        response.wResult = noFreePort;
    } else {
        ship->bShipState = inPort;
        // Replacing the whole port state also drops crew, code, visitor and voyage, so nothing of
        // an earlier ship passes to this one.
        state.astPort[free] = {.dwShipIdx = ship->dwShipIdx};
        PutShipRsp& told = response.stResponseParam.stPutShipRsp;
        // portAt reads the stored state, so it has to come after the changes for the player to see
        // them.
        told.stPort = server::portAt(call, static_cast<uint32_t>(free) + 1);
        told.stShip = *ship;
    }
}

void backToDock(Call& call, const Sail_Request& request, Sail_Response& response) {
    const Berth berth = berthOf(call, static_cast<uint32_t>(request.stRequestParam.stGetShipReq.iShipIndex));
    if (!berth || berth.ship->bShipState != inPort) {
        response.wResult = refused;
        return;
    }
    // The ship belongs to the dock and not to the port, so berth.ship can still be used for the
    // response after the port has been emptied.
    berth.ship->bShipState = inDock;
    *berth.port = {};
    GetShipRsp& told = response.stResponseParam.stGetShipRsp;
    told.stShip = *berth.ship;
    told.stPort = server::portAt(call, berth.id);
}

bool isResident(Call& call, uint32_t npc) {
    const NPCList& list = Town(call).all().stBuildingAllInfo.stNPCList;
    return std::ranges::count(std::span(list.astNPCInfo, list.bNumber), static_cast<int>(npc), &NPCInfo::iNPCID);
}

// Whether a resident is on a ship other than `except`. Whoever is back from a voyage is free, even if its reward
// hasn't been fetched.
bool isAboard(Call& call, uint32_t npc, uint32_t except) {
    for (size_t i = 0; i < builtPorts(call); ++i) {
        const Berth berth = berthAt(call, i);
        // berthAt has just brought the state up to date, so a crew whose time ran out a moment ago
        // already counts as free.
        if (!berth || berth.id == except || berth.ship->bShipState == isBack) continue;
        if (std::ranges::count(std::span(berth.port->shipMember, berth.port->wNumber), npc)) return true;
    }
    return false;
}

void chooseCrew(Call& call, const Sail_Request& request, Sail_Response& response) {
    const SetSailorReq& wish = request.stRequestParam.stSetSailorReq;
    const Berth berth = berthOf(call, wish.dwShipIdx);
    const auto* row =
        berth ? table().getSailShipUpgradeInfo({berth.ship->dwShipID, berth.ship->wShipLevel}) : nullptr;
    // A negative number becomes an empty crew. One that is too large does no harm yet, since the
    // next line compares it with bCrew before a single member is read.
    const std::span crew(wish.sailorIDList, static_cast<size_t>(std::max(wish.iNumber, 0)));
    bool isPossible = row && berth.ship->bShipState == inPort && wish.iNumber <= row->bCrew;
    // Each member must live in the town, be on no other ship and not occur earlier in the list.
    // The ship's own port is excepted so that members can stay aboard. A wish for 5, 8, 5 fails at
    // the third, as 5 is among the first two.
    for (size_t i = 0; isPossible && i < crew.size(); ++i) {
        const auto npc = static_cast<uint32_t>(crew[i]);
        isPossible =
            isResident(call, npc) && !isAboard(call, npc, berth.id) && !std::ranges::count(crew.first(i), crew[i]);
    }
    if (!isPossible) {
        response.wResult = refused;
        return;
    }
    // Nothing is stored before the whole wish has passed, so a refused one leaves the old crew as
    // it was. An empty wish is allowed and clears the crew.
    berth.port->wNumber = static_cast<uint16_t>(crew.size());
    std::ranges::copy(crew, berth.port->shipMember);
    response.stResponseParam.stSetSailorRsp.stPort = server::portAt(call, berth.id);
}

// --- Voyages.

// A voyage's events so far: one after each quarter of the way, each with a find. They are always the same for the
// same voyage.
SailEventList eventsOf(const PortState& port, const tagSailExplorePoint_Client& place, uint32_t now) {
    constexpr uint32_t quarters = 4;
    std::array<int, 12> stories;  // all that the table has
    std::iota(stories.begin(), stories.end(), 1);
    // The seed comes only from the departure and the ship. tellVoyage and unload work out the
    // events separately, and through it they get the same stories without any being saved.
    std::ranges::shuffle(stories, std::mt19937(port.dwLeft * 7 + port.dwShipIdx));
    SailEventList events;
    // The way is at least 1, so the division below can't be by zero.
    const uint32_t way = std::max(port.dwBack - port.dwLeft, 1u);
    // Counts the finished quarters. On a way of 600, after 310, it is 310 * 4 / 600 = 2. Time
    // beyond the arrival is cut to the way, so there are never more than 4 events and the 12
    // stories suffice.
    const uint32_t passed = std::min(now - port.dwLeft, way) * quarters / way;
    for (uint32_t i = 0; i < passed; ++i) {
        SailEvent& event = events.astSailEvent[events.wNumber++];
        event.iEventDescID = stories[i];
        EventAwardItemList& finds = event.stEventAwardItemList;
        // Places without rewards are skipped, which also avoids a remainder by zero. The finds go
        // round the list: with 3 items, the fourth event brings the first item again.
        if (place.iRewardNum)
            finds.astItem[finds.wNumber++] = {
                .iItemID = place.aiRewardItem[i % static_cast<uint32_t>(place.iRewardNum)], .iItemNumber = 1};
        // What follows is only for the last quarter, so it comes once a voyage.
        if (i + 1 < quarters) continue;
        finds.astItem[finds.wNumber++] = {.iItemID = sailingValue, .iItemNumber = 2};
        // Far places also have ship parts, and the farthest have the best.
        constexpr int firstWithParts = 4, parts[] = {111001, 111002, 111003};
        // Place 3 gives -1 and no part, place 4 gives 0 and the first part, place 5 the second.
        // From place 6 on, the index stays at 2, the last part.
        const int beyond = static_cast<int>(place.dwID) - firstWithParts;
        if (beyond >= 0)
            finds.astItem[finds.wNumber++] = {.iItemID = parts[std::min<int>(beyond, std::size(parts) - 1)],
                                              .iItemNumber = 1};
    }
    return events;
}

// A friend joins a voyage that needs no code and has no visitor yet.
void letFriendJoin(Call& call, uint32_t ship) {
    const Berth berth = berthOf(call, ship);
    // This runs some time after the departure. Meanwhile the ship may have come home or the player
    // may have set a code, so everything is checked anew.
    if (!berth || berth.ship->bShipState != sailing || berth.port->wPassword || berth.port->ullUidVisitor) return;
    berth.port->ullUidVisitor = server::nextFriend(call).uid;
    // Nobody asked for this message. It borrows the response for choosing a crew, because that
    // carries a whole port and so shows the visitor.
    Sail_Response notice{.bCommand = SAIL_SET_SAILOR};
    notice.stResponseParam.stSetSailorRsp.stPort = server::portAt(call, berth.id);
    call.tell(notice);
}

void setSail(Call& call, const Sail_Request& request, Sail_Response& response) {
    constexpr int withCompany = 2, untilCompany = 5;  // each second voyage
    const BeginSailReq& wish = request.stRequestParam.stBeginSailReq;
    const Berth berth = berthOf(call, wish.dwShipIdx);
    const auto* place = placeRow(static_cast<uint32_t>(wish.iShippingLineID));
    const auto* row =
        berth ? table().getSailShipUpgradeInfo({berth.ship->dwShipID, berth.ship->wShipLevel}) : nullptr;
    // Place 0 has to be refused by itself, since isPlaceKnown says yes to it.
    if (!row || !place || berth.ship->bShipState != inPort || !wish.iShippingLineID ||
        !server::isPlaceKnown(call, wish.iShippingLineID)) {
        response.wResult = refused;
    } else if (row->iPower < place->iNeedPower) {
        response.wResult = tooWeak;
    } else {
        // Paying comes last in the chain, so a voyage refused for another reason costs no gold. If
        // pay fails, its result goes to the player and the ship stays in port.
        response.wResult = pay(call, server::gold, place->iSailGold);
    }
    if (response.wResult) return;
    server::didWork(call, QuestWork::setSail);
    berth.ship->bShipState = sailing;
    berth.port->dwMapID = place->dwID;
    // The departure is kept for more than the clock: it also decides the stories and the luck of
    // the voyage.
    berth.port->dwLeft = call.now;
    berth.port->dwBack = call.now + static_cast<uint32_t>(server::shortened(place->iSailTime));
    response.stResponseParam.stBeginSailRsp.stPort = server::portAt(call, berth.id);
    // The first voyage leaves here with a remainder of 1, and the second goes on with 0, so
    // voyages 2, 4, 6 and so on get company. hasSailed reads the same counter.
    if (++stateOf(call).wVoyages % withCompany) return;
    // Only the ship's index is taken along, not the Berth, whose pointers needn't hold until then.
    call.later(untilCompany, [ship = wish.dwShipIdx](Call& then) { letFriendJoin(then, ship); });
}

void tellVoyage(Call& call, const Sail_Request& request, Sail_Response& response) {
    const uint32_t ship = request.stRequestParam.stFetchSailRewardReq.dwShipIdx;
    const Berth berth = berthOf(call, ship);
    const auto* place = berth ? placeRow(berth.port->dwMapID) : nullptr;
    if (!place) {
        response.wResult = refused;
        return;
    }
    constexpr uint32_t moods = 3;
    FetchSailRewardRsp& told = response.stResponseParam.stFetchSailRewardRsp;
    told.dwShipIdx = ship;
    // All ports of the game share one clock, so it may ask for the last find a moment early. It asks once.
    told.stSailEventList = eventsOf(*berth.port, *place, call.now + 1);
    // Gives 1, 2 or 3. A departure at 1000 leaves a remainder of 1 and so gives 2, and asking
    // again during the voyage gives the same.
    told.wSailLuckID = static_cast<uint16_t>(1 + berth.port->dwLeft % moods);
}

void unload(Call& call, const Sail_Request& request, Sail_Response& response) {
    const Berth berth = berthOf(call, request.stRequestParam.stSailAwardReq.dwShipIdx);
    // berthOf has already ended the voyage if its time is over, so isBack can be relied on here.
    // Any other state is refused, which also keeps a reward from being fetched twice.
    const auto* place = berth && berth.ship->bShipState == isBack ? placeRow(berth.port->dwMapID) : nullptr;
    if (!place) {
        response.wResult = refused;
        return;
    }
    // Each crew member adds to the full reward. If the parameter were 5, a crew of 3 would make
    // 115 percent, and 200 gold would become 230. Fractions are dropped.
    const int64_t percent =
        100 + server::tables().parameters.getParaConfigByID(parameters::crewMemberProfit) * berth.port->wNumber;
    for (const auto& [id, amount] :
         {std::pair{server::gold, place->iRewardGold}, std::pair{server::experience, place->iRewardExp},
          std::pair{server::hearts, place->iRewardHeart}}) {
        give(call, id, static_cast<int>(amount * percent / 100));
    }
    // This must come before dwMapID and dwBack are cleared below, because the events depend on the
    // place and the length of the way. The ship is back, so all four quarters are included.
    const SailEventList events = eventsOf(*berth.port, *place, call.now);
    Belongings belongings(call);
    for (const SailEvent& event : std::span(events.astSailEvent, events.wNumber)) {
        const EventAwardItemList& finds = event.stEventAwardItemList;
        for (const Item& find : std::span(finds.astItem, finds.wNumber))
            belongings.add(find.iItemID, find.iItemNumber);
    }
    belongings.tellChanges();
    berth.ship->bShipState = inPort;
    uint32_t* const crew = berth.port->shipMember;
    // While this ship waited to be unloaded, its crew counted as free and may have joined others.
    // Those are taken out, or a resident would be on two ships. If 8 of the crew 5, 8, 9 has left,
    // 5 and 9 move together and the number becomes 2.
    uint32_t* const stay = std::remove_if(crew, crew + berth.port->wNumber,
                                          [&](uint32_t npc) { return isAboard(call, npc, berth.id); });
    berth.port->wNumber = static_cast<uint16_t>(stay - crew);
    // The voyage and its visitor end here, but crew and code stay for the next one. endCode or a
    // return to the dock removes the code.
    berth.port->dwMapID = 0;
    berth.port->dwBack = 0;
    berth.port->ullUidVisitor = 0;
    server::countForMedals(call, server::sails);
    response.stResponseParam.stSailAwardRsp.stPort = server::portAt(call, berth.id);
}

// --- The sea map.

void places(Call& call, const Sail_Request&, Sail_Response& response) {
    FetchPointRsp& told = response.stResponseParam.stFetchPointRsp;
    const SailState& state = stateOf(call);
    told.iNumber = state.iPoints;
    std::copy_n(state.points, state.iPoints, told.pointIDList);
}

void discover(Call& call, const Sail_Request& request, Sail_Response& response) {
    const int id = request.stRequestParam.stOpenPointReq.iPointID;
    const auto* place = placeRow(static_cast<uint32_t>(id));
    SailState& state = stateOf(call);
    Chips chips(call);
    // The order matters: place is tested before its fields are read. The place before it must be
    // known already, and the list must have room for one more.
    const bool isPossible = id && place && !server::isPlaceKnown(call, id) &&
                            server::isPlaceKnown(call, place->iPrePointID) &&
                            static_cast<size_t>(state.iPoints) < std::size(state.points) &&
                            chips.count(place->iNeedItemID) >= place->iNeedItemNum;
    if (!isPossible) {
        response.wResult = refused;
        return;
    }
    // Adding a negative number takes the items away. The count was checked above, so there are
    // enough.
    chips.add(place->iNeedItemID, -place->iNeedItemNum);
    state.points[state.iPoints++] = id;
    response.stResponseParam.stOpenPointRsp.iPointID = id;
}

// --- Friends who sail along.

void setCode(Call& call, const Sail_Request& request, Sail_Response& response) {
    const SetSailPasswordReq& wish = request.stRequestParam.stSetSailPasswordReq;
    const Berth berth = berthOf(call, wish.dwShipIdx);
    response.wResult = berth && wish.wPassword && wish.wPassword <= largestCode ? 0 : refused;
    if (response.wResult) return;
    berth.port->wPassword = wish.wPassword;
    response.stResponseParam.stSetSailPasswordRsp.stPort = server::portAt(call, berth.id);
}

void endCode(Call& call, const Sail_Request& request, Sail_Response& response) {
    const Berth berth = berthOf(call, request.stRequestParam.stCancelSailPasswordReq.dwShipIdx);
    response.wResult = berth ? 0 : refused;
    if (response.wResult) return;
    berth.port->wPassword = 0;
    response.stResponseParam.stCancelSailPasswordRsp.stPort = server::portAt(call, berth.id);
}

void sayGoodbye(Call& call, const Sail_Request& request, Sail_Response& response) {
    const Berth berth = berthOf(call, request.stRequestParam.stSailRejectApplyJoinReq.dwShipIdx);
    // Once a ship is back, its visitor stays until unload clears him.
    response.wResult = berth && berth.ship->bShipState != isBack ? 0 : refused;
    if (response.wResult) return;
    berth.port->ullUidVisitor = 0;
    response.stResponseParam.stSailRejectApplyJoinRsp.stPort = server::portAt(call, berth.id);
}

// The ports of a friend's town: one ship lies there, and another comes home every ten minutes.
PortList friendsPorts(Call& call, const Person& owner) {
    // Nothing here is stored: the ports follow from the friend and the time, so each call within
    // the same second gives the same ones.
    constexpr uint32_t way = 600;
    PortList ports;
    ports.wNumber = 2;
    for (uint32_t i = 0; i < ports.wNumber; ++i) {
        const bool isAway = i == 1;
        Port& port = ports.astPort[i];
        port.dwPortID = i + 1;
        port.stShip = server::shipOf(call, owner, i + 1);
        port.stShip.bShipState = isAway ? sailing : inPort;
        // The result lies between 1 and 600 and is never 0. The uid shifts the rhythm, so that
        // friends' ships don't all come home together: for uid 1 at 1000, 1097 % 600 is 497, which
        // leaves 103.
        if (isAway) port.dwLeftTime = way - static_cast<uint32_t>(call.now + owner.uid * 97) % way;
        // This is the real code, which joinFriend compares. The player gets his list from portsOf,
        // which replaces it.
        port.wPassword = server::codesOf(owner).vehicles;
    }
    return ports;
}

void joinFriend(Call& call, const Sail_Request& request, Sail_Response& response) {
    const SailApplyJoinReq& wish = request.stRequestParam.stSailApplyJoinReq;
    const Person* owner = server::personWithUid(wish.ullShipOwnerUid);
    VisitedTown* visit = owner ? server::todaysVisit(call, owner->uid) : nullptr;
    Today today(call);
    const auto& parameters = server::tables().parameters;
    // visit exists only if the owner does, so testing it first protects the use of owner after it.
    // iSailed allows one voyage with each friend per visit record.
    const bool isAllowed =
        visit && server::isFriend(call, *owner) && !visit->iSailed &&
        attribute(call.player, server::level) >= parameters.getParaConfigByID(parameters::shipLevel) &&
        attribute(call.player, server::charmLevel) >= parameters.getParaConfigByID(parameters::sharedVoyageCharm);
    // Whoever isn't allowed gets an empty list, in which no ship is found. So one test below
    // refuses both him and a ship that doesn't exist.
    const PortList ports = isAllowed ? friendsPorts(call, *owner) : PortList{};
    const std::span all(ports.astPort, ports.wNumber);
    const auto port =
        std::ranges::find(all, wish.dwShipIdx, [](const Port& port) { return port.stShip.dwShipIdx; });
    if (port == all.end()) {
        response.wResult = refused;
    } else if (!today.left(Daily::sailing, dailyLimits::voyagesOfFriends)) {
        response.wResult = noMoreToday;
    } else if (port->wPassword != wish.wPassword) {
        // The code is compared last, and a wrong one returns before anything is counted, so the
        // player can try again.
        response.wResult = wrongCode;
    }
    if (response.wResult) return;
    // This has to be set before portsOf is called below, which reads it to show the player as the
    // visitor.
    visit->iSailed = static_cast<int>(wish.dwShipIdx);
    today.count(Daily::sailing);
    give(call, sailingValue, 1);
    // portsOf builds on the same list in the same order, so the position found above fits here
    // too.
    response.stResponseParam.stSailApplyJoinRsp.stPort = server::portsOf(call, *owner).astPort[port - all.begin()];
}

const Answer answers[] = {
    {SAIL_FETCH_PORT, ports},      {SAIL_PUT_SHIP, putIntoPort},         {SAIL_GET_SHIP, backToDock},
    {SAIL_OPEN_POINT, discover},   {SAIL_SET_SAIL_PASSWORD, setCode},    {SAIL_CANCEL_SAIL_PASSWORD, endCode},
    {SAIL_SET_SAILOR, chooseCrew}, {SAIL_APPLY_JOIN, joinFriend},        {SAIL_REJECT_APPLY_JOIN, sayGoodbye},
    {SAIL_BEGIN_SAIL, setSail},    {SAIL_FETCH_SAIL_REWARD, tellVoyage}, {SAIL_AWARD, unload},
    {SAIL_FETCH_POINT, places}};

}  // namespace server::sail

// --- Functions for other features.

Port server::portAt(Call& call, uint32_t portId) {
    const Sites& sites = besideTown(call).stPorts;
    // portId must be at least 1, as it is lowered by one for the arrays. For a port without a
    // ship, the time left is that until it is built.
    Port port{.dwLeftTime = server::secondsUntil(sites.ready[portId - 1], call.now), .dwPortID = portId};
    const sail::Berth berth = sail::berthAt(call, portId - 1);
    if (!berth) return port;
    port.stShip = *berth.ship;
    // With a ship in the port, the time means the rest of its voyage instead, and is 0 when it
    // isn't sailing.
    port.dwLeftTime =
        berth.ship->bShipState == sail::sailing ? server::secondsUntil(berth.port->dwBack, call.now) : 0;
    port.wNumber = berth.port->wNumber;
    std::copy_n(berth.port->shipMember, port.wNumber, port.shipMember);
    port.wPassword = berth.port->wPassword;
    port.dwMapID = berth.port->dwMapID;
    port.ullUidVisitor = berth.port->ullUidVisitor;
    return port;
}

std::span<const int32_t> server::knownPlaces(Call& call) {
    const SailState& state = sail::stateOf(call);
    // This is a view of the saved list and not a copy. Its length is fixed when it is made, so ask
    // again after a discovery.
    return {state.points, static_cast<size_t>(state.iPoints)};
}

bool server::hasSailed(Call& call) {
    // The counter rises at departure, so this is already true while the first ship is still on its
    // way.
    return sail::stateOf(call).wVoyages;
}

bool server::isPlaceKnown(Call& call, int placeId) {
    // Place 0 stands for no place and counts as known, so a place that needs no other before it
    // can be discovered. Callers that take a place from a request must rule out 0 themselves.
    return !placeId || std::ranges::count(knownPlaces(call), placeId);
}

void server::tellSailing(Call& call, LoveAndBuildingAllInfo& town) {
    town.stCollectLoveRemainTimes.wSailLeftTimes =
        static_cast<uint16_t>(Today(call).left(Daily::sailing, dailyLimits::voyagesOfFriends));
}

Ship server::shipOf(Call& call, const Person& owner, uint32_t number) {
    constexpr uint32_t kinds[] = {110001, 110003, 110007};
    return {.dwShipIdx = number,
            .dwShipID = kinds[(owner.uid + number - 1) % std::size(kinds)],
            .wShipLevel = static_cast<uint16_t>(vehicleLevelOf(call, owner))};
}

PortList server::portsOf(Call& call, const Person& owner) {
    PortList ports = sail::friendsPorts(call, owner);
    const VisitedTown* visit = todaysVisit(call, owner.uid);
    for (Port& port : std::span(ports.astPort, ports.wNumber)) {
        // The player learns only whether there is a code, 1 or 0, and not the code itself.
        port.wPassword = port.wPassword != 0;
        // Ships are numbered from 1, so an iSailed of 0, from a visit without a voyage, matches
        // none.
        if (visit && visit->iSailed == static_cast<int>(port.stShip.dwShipIdx))
            port.ullUidVisitor = call.player.uid();
    }
    return ports;
}
