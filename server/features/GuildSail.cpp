// The fleet: members put their ships together, sail from island to island and share what they find.
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "data/ParameterNumbers.h"

#include <algorithm>
#include <span>
#include <vector>

#include "server/Attributes.h"
#include "server/Dock.h"
#include "server/Guild.h"
#include "server/Mail.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Call;
using server::Dock;

namespace server::guildSail {

constexpr uint16_t dockIsEmpty = 27012;
constexpr int untilStart = 20, aVoyage = 60;
// log() compares these ids with the fleet's island by size, so they must rise along the array.
constexpr int islands[] = {1001, 1004, 1006};  // the player's own harbour first
enum ShipState : uint8_t { atSea = 1, isBack = 2 };

// How far the fleet has come by now.
struct Voyage {
    // All of it follows from one stored number, dwSailStart: zero means no voyage, otherwise it is
    // the moment of departure. After signing up that moment still lies ahead, so a fleet can be
    // signed up while it is neither under way nor back.
    explicit Voyage(Call& call) {
        const uint32_t start = server::ownGuild(call) ? server::guildLife(call).dwSailStart : 0;
        const uint32_t end = start + static_cast<uint32_t>(server::shortened(aVoyage));
        isSignedUp = start;
        // Without the test of start, a guild with no voyage would count as back, for end would be
        // far below now.
        isOver = start && end <= call.now;
        isUnderWay = start && start <= call.now && !isOver;
        secondsLeft = isUnderWay ? static_cast<int>(end - call.now) : 0;
        // The integer division tells the two halves of the voyage apart. Of 60 seconds, 10 give 20
        // / 60 = 0 and so islands[1]; 40 give 80 / 60 = 1 and so islands[2].
        const auto passed = isUnderWay ? (call.now - start) * 2 / std::max(end - start, 1u) : 0;
        island = isOver ? islands[2] : isUnderWay ? islands[std::min(passed + 1, 2u)] : 0;
    }
    bool isSignedUp, isUnderWay, isOver;
    int secondsLeft, island;
};

// Friends join the fleet with these two ships.
constexpr uint32_t friendsShips[] = {110001, 110003};

// A view of the dock's own array: signUp() and freeShips() change the ships through it.
std::span<Ship> shipsOf(Call& call) {
    DockShip& dock = Dock(call).ships();
    return {dock.astShip, dock.wNumber};
}
int enrolledShips(Call& call) {
    return static_cast<int>(std::ranges::count(shipsOf(call), 1, &Ship::bGuildEnroll));
}
// The player stands first, then come the members who are online. There must be a guild: players()
// asks for one itself, while position() and log() need a sign-up, which Voyage doesn't see without
// a guild.
std::vector<uint64_t> sailors(Call& call) {
    std::vector<uint64_t> uids{call.player.uid()};
    const GuildHome* const guild = server::ownGuild(call);
    for (const GuildMemberDetailInfo& member : std::span(guild->astMember, guild->bMembers)) {
        if (member.ullMemberUid != uids[0] && member.bIsOnline) uids.push_back(member.ullMemberUid);
    }
    return uids;
}
// With 3 enrolled ships and 2 friends online this is 3 + 2 * 2 = 7.
uint16_t fleetSize(Call& call) {
    const size_t friends = sailors(call).size() - 1;
    return static_cast<uint16_t>(static_cast<size_t>(enrolledShips(call)) + friends * std::size(friendsShips));
}

int fleetsLeft(Call& call) {
    return Today(call).left(Daily::fleets, server::tables().parameters.getParaConfigByID(parameters::fleetsADay));
}

void state(Call& call, const Sail_Request&, Sail_Response& response) {
    const Voyage voyage(call);
    constexpr int notToday = -1;  // the window offers no voyage then
    // signUp() has already counted the voyage that runs, so without isSignedUp the day's last one
    // would be told as not offered.
    const bool isOffered = voyage.isSignedUp || fleetsLeft(call);
    response.stResponseParam.arm<SailGuildStateRsp>() = {
        .bIsEnrolled = voyage.isSignedUp,
        .bCanReward = voyage.isOver,
        .iSailLeftTime = isOffered ? voyage.secondsLeft : notToday};
}

// All ships that lie in the dock join the fleet. They can do nothing else until the reward is fetched.
void signUp(Call& call, const Sail_Request&, Sail_Response& response) {
    GuildLifeState& life = server::guildLife(call);
    const auto lies = [](const Ship& ship) { return ship.bShipState == 0; };
    const bool hasShip = std::ranges::any_of(shipsOf(call), lies);
    if (!fleetsLeft(call)) {
        response.wResult = noMoreToday;
        return;
    }
    // Up to here nothing has changed, so a refused request costs no voyage. An empty dock is named
    // as the reason before a missing guild or a running voyage.
    if (!server::ownGuild(call) || life.dwSailStart || !hasShip) {
        response.wResult = hasShip ? refused : dockIsEmpty;
        return;
    }
    for (Ship& ship : shipsOf(call)) ship.bGuildEnroll = lies(ship);
    Dock(call).tellAll();
    Today(call).count(Daily::fleets);
    life.dwSailStart = call.now + static_cast<uint32_t>(server::shortened(untilStart));
    didWork(call, QuestWork::joinFleet);
    call.later(untilStart + aVoyage, server::markReturnedFleet);
}

void players(Call& call, const Sail_Request&, Sail_Response& response) {
    if (!server::ownGuild(call)) {
        response.wResult = refused;
        return;
    }
    SailGuildPlayerRsp& told = response.stResponseParam.arm<SailGuildPlayerRsp>();
    const bool isOver = Voyage(call).isOver;
    for (uint64_t uid : sailors(call))
        told.astGuildPlayer[told.bMemberCount++] = {.ullPlayerUid = uid, .bState = isOver ? isBack : atSea};
    told.wCurShipNumber = fleetSize(call);
}

void ships(Call& call, const Sail_Request& request, Sail_Response& response) {
    SailGuildShipRsp& told = response.stResponseParam.arm<SailGuildShipRsp>();
    // For anybody else the same two ships are told, in step with fleetSize(), which counts two for
    // each friend.
    if (request.stRequestParam.arm<SailGuildShipReq>().ullUid != call.player.uid()) {
        for (uint32_t id : friendsShips)
            told.astGuildShip[told.wNumber++] = {
                .stShip = {.dwShipIdx = id, .dwShipID = id, .wShipLevel = 3, .bGuildEnroll = 1}, .bState = atSea};
        return;
    }
    for (const Ship& ship : shipsOf(call)) {
        if (ship.bGuildEnroll && told.wNumber < std::size(told.astGuildShip))
            told.astGuildShip[told.wNumber++] = {.stShip = ship, .bState = atSea};
    }
}

void position(Call& call, const Sail_Request&, Sail_Response& response) {
    const Voyage voyage(call);
    if (!voyage.isSignedUp) {
        response.wResult = refused;
        return;
    }
    const uint16_t fleet = fleetSize(call);
    response.stResponseParam.arm<SailGuildPointRsp>() = {.iPointID = voyage.island,
                                                         .iSailLeftTime = voyage.secondsLeft,
                                                         .wShipNumber = fleet,
                                                         .wCurShipNumber = fleet};
}

struct Find {
    int item, count;
};
// The last one is what the table promises for the furthest island.
constexpr Find finds[] = {{1, 300}, {5, 20}, {112001, 2}, {15, 3}, {112004, 1}};

// The list needs room for one more. log() puts up to 2 * 2 + 1 = 5 things into its total.
void add(EventAwardItemList& list, const Find& find) {
    list.astItem[list.wNumber++] = {.iItemID = find.item, .iItemNumber = find.count};
}

// Something happened at each island that the fleet has reached.
void log(Call& call, const Sail_Request&, Sail_Response& response) {
    const Voyage voyage(call);
    if (!voyage.isSignedUp) {
        response.wResult = refused;
        return;
    }
    SailGuildLogRsp& told = response.stResponseParam.arm<SailGuildLogRsp>();
    // With no enrolled ship this points past the last one, so enrolledShips() is asked before it
    // is used.
    const auto* ship = std::ranges::find(shipsOf(call), 1, &Ship::bGuildEnroll).base();
    for (int i = 1; i < 3 && islands[i] <= voyage.island; i++) {
        GuildSailEvent& event = told.astGuildSailEvent[told.wNumber++];
        event.iPointID = islands[i];
        event.iEventDescID = 100 + i;
        event.iShipID = static_cast<int>(enrolledShips(call) ? ship->dwShipID : friendsShips[0]);
        event.nGuildShipNumber = static_cast<int16_t>(fleetSize(call));
        // i = 1 takes finds[0] and finds[2], i = 2 takes finds[1] and finds[3]. With the last
        // find, added once the fleet is back, the total is what reward() gives.
        for (const Find& find : {finds[i - 1], finds[i + 1]}) {
            add(event.stEventAwardItemList, find);
            add(told.stTotalEventAwardItemList, find);
        }
    }
    told.iMaxPointID = voyage.island;
    told.iSailLeftTime = voyage.secondsLeft;
    if (!voyage.isOver) return;
    add(told.stTotalEventAwardItemList, *std::rbegin(finds));
    // The player, and after each voyage another member.
    const auto crew = sailors(call);
    told.heroUid[told.bHeroUidCount++] = crew.front();
    const size_t others = crew.size() - 1;
    // A start of 1003 and 3 others give crew[1 + 1]. The start stays until the reward is fetched,
    // so the choice holds while the same friends are online.
    if (others) told.heroUid[told.bHeroUidCount++] = crew[1 + server::guildLife(call).dwSailStart % others];
}

void freeShips(Call& call) {
    server::guildLife(call).dwSailStart = 0;
    for (Ship& ship : shipsOf(call)) ship.bGuildEnroll = 0;
    Dock(call).tellAll();
}

void reward(Call& call, const Sail_Request&, Sail_Response& response) {
    const Voyage voyage(call);
    if (!voyage.isOver) {
        response.wResult = refused;
        return;
    }
    for (const Find& find : finds) give(call, find.item, find.count);
    // This sets the start to zero, so a second request is refused. The island below comes from the
    // voyage as it was before.
    freeShips(call);
    response.stResponseParam.arm<SailGuildRewardRsp>().iPointID = voyage.island;
}

const Answer answers[] = {{SAIL_GUILD_STATE, state},  {SAIL_GUILD_ENROLL, signUp},  {SAIL_GUILD_PLAYERS, players},
                          {SAIL_GUILD_SHIPS, ships},  {SAIL_GUILD_POINT, position}, {SAIL_GUILD_LOG, log},
                          {SAIL_GUILD_REWARD, reward}};

}  // namespace server::guildSail

// Has to run while the player is still in his guild, for without one Voyage sees no sign-up and
// nothing is sent or freed. An unfinished voyage brings nothing, but its ships are freed.
void server::endGuildVoyage(Call& call) {
    const guildSail::Voyage voyage(call);
    if (!voyage.isSignedUp) return;
    if (voyage.isOver) {
        std::vector<tagGeneralThing> left;
        for (const auto& [item, count] : guildSail::finds) left.push_back({item, count});
        sendLeftBehind(call, left);
    }
    guildSail::freeShips(call);
}

bool server::hasSailNews(Call& call) {
    return guildSail::Voyage(call).isOver;
}

void server::markReturnedFleet(Call& call) {
    // Inside a guild's scene nothing is sent. enterScene() tells the same news on entry to the
    // player's own guild, and leave() has this run again.
    if (!guildsOf(call).ullShown && hasSailNews(call)) tellGuild(call, GUILD_NOTIFY_NEWS, [](auto&) {});
}
