/*
 * Puts hearts on the residents of the player's town and lets him collect them there, or one at a
 * time from his friends. tellHearts first lets neighbours leave hearts for the time that has
 * passed and then reports how many collections remain today. Both collecting methods do their
 * checks first and change something only while wResult is still 0. They share HeartVisits, reached
 * through visits(), which holds what was taken from each friend today and the time from which the
 * next neighbours are reckoned, while Today counts against the daily limits.
 */
#include "server/Hearts.h"

#include <algorithm>
#include <utility>

#include "protocol/town/Land.records.h"
#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/Hearts.records.h"
#include "server/Quests.h"
#include "server/Today.h"
#include "server/Town.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Daily;
using server::Today;

namespace server::heartGifts {

// A resident who holds this many hearts is passed over when a neighbour comes.
constexpr uint16_t mostWithOne = 3;
// This is how many hearts the player can take from one friend in a day.
constexpr int leftByNeighbour = 3;

std::span<NPCInfo> residentsOf(LoveAndBuildingAllInfo& town) {
    NPCList& list = town.stBuildingAllInfo.stNPCList;
    return {list.astNPCInfo, list.bNumber};
}

HeartVisits& visits(Call& call) {
    auto& visits = call.player.state<HeartVisits>();
    // Only the number goes back to 0, which makes the old entries count as absent. dwLast stays,
    // so time away across midnight still brings neighbours.
    if (isNewDay(call, visits.dwDay)) visits.bNumber = 0;
    return visits;
}

// The result points into visits itself, so collectOnVisit can raise the count through it. Null
// means nothing was taken from this neighbour today.
HeartsOfNeighbour* takenFrom(HeartVisits& visits, uint64_t neighbour) {
    const std::span known(visits.astTaken, visits.bNumber);
    const auto found = std::ranges::find(known, neighbour, &HeartsOfNeighbour::ullUid);
    return found == known.end() ? nullptr : &*found;
}

void addHearts(Call& call, ItemList& told, int count) {
    told.wNumber = 1;
    told.astItem[0] = {.iItemID = server::hearts, .iItemNumber = count};
    give(call, server::hearts, count);
}

// Neighbours come while the player is away: one a minute, but no more than three at a time. Mia has been in a new
// town before him.
void letNeighboursCome(Call& call, LoveAndBuildingAllInfo& town) {
    constexpr uint32_t mostAtOnce = 3;
    HeartVisits& known = visits(call);
    const bool isFirst = !known.dwLast;
    const auto minute = static_cast<uint32_t>(server::shortened(60));
    // The max gives 0 instead of a wrapped number if dwLast should lie ahead of now.
    const uint32_t minutes = std::max(call.now, known.dwLast) - known.dwLast;
    const auto friends = server::friendsInTurn(call);
    // With a minute of 60 seconds, 150 seconds away bring two neighbours and an hour brings three.
    // The number is reckoned before dwLast moves, and the 30 seconds left over are dropped.
    for (uint32_t i = 0; i < std::min(isFirst ? 1 : minutes / minute, mostAtOnce); ++i) {
        const auto residents = residentsOf(town);
        const auto lonely = std::ranges::find_if(
            residents, [](const NPCInfo& npc) { return npc.bShowFlag && npc.wCltLoveTimes < mostWithOne; });
        // dwLast stays as it was if nobody has room on the first pass, so the waiting time isn't
        // lost.
        if (lonely == residents.end()) return;
        known.dwLast = call.now;
        lonely->wCltLoveTimes = static_cast<uint16_t>(lonely->wCltLoveTimes + (isFirst ? 2 : 1));
        // Friends take turns: with two of them, the third visitor is the first friend again.
        const Person* const visitor = isFirst ? server::personWithOpenId("mia") : friends[i % friends.size()];
        lonely->ullLastCltLoveUid = visitor->uid;
    }
}

void collectAtHome(Call& call, const CollectLove_Request& request, CollectLove_Response& response) {
    const int wanted = request.stRequestParam.stCollectLovePassiveReq.iNpcID;
    const auto residents = residentsOf(Town(call).all());
    const auto npc = std::ranges::find(residents, wanted, &NPCInfo::iNPCID);
    Today today(call);
    if (npc == residents.end() || !npc->wCltLoveTimes) {
        response.wResult = refused;
    } else if (!today.left(Daily::hearts, dailyLimits::hearts)) {
        response.wResult = noMoreToday;
    }
    if (response.wResult) return;
    auto& answer = response.stResponseParam.stCollectLovePassiveRsp;
    answer.iNpcID = wanted;
    // Takes all the resident's hearts at once, but below they count as a single collection against
    // the daily limit.
    const int taken = std::exchange(npc->wCltLoveTimes, 0);
    addHearts(call, answer.stItemList, taken);
    today.count(Daily::hearts);
    // The next neighbour is reckoned from this moment, not from the last visit.
    visits(call).dwLast = call.now;
    didWork(call, QuestWork::heartsAtHome, 0, taken);
}

void collectOnVisit(Call& call, const CollectLove_Request& request, CollectLove_Response& response) {
    const CollectLoveActiveReq& wish = request.stRequestParam.stCollectLoveActiveReq;
    const Person* const owner = server::personWithUid(wish.ullUid);
    if (!owner || !server::isFriend(call, *owner)) {
        response.wResult = owner ? isForFriends : refused;
    } else if (!server::heartsLeftWith(call, wish.ullUid)) {
        response.wResult = noMoreToday;
    }
    if (response.wResult) return;
    HeartVisits& known = visits(call);
    HeartsOfNeighbour* taken = takenFrom(known, wish.ullUid);
    // The first heart of the day from a friend opens his entry, and later ones raise its count.
    if (!taken) {
        taken = &known.astTaken[known.bNumber++];
        *taken = {.ullUid = wish.ullUid};
    }
    ++taken->bTaken;
    // This must come before bNeedFeed is set, which asks what is left after this heart.
    Today(call).count(Daily::heartsOfFriends);
    auto& answer = response.stResponseParam.stCollectLoveActiveRsp;
    answer.ullUid = wish.ullUid;
    answer.iNpcID = wish.iNpcID;
    // Once a day, telling a friend whose hearts he has taken brings him diamonds.
    answer.bNeedFeed = !server::heartsLeftWith(call, wish.ullUid) && Today(call).left(Daily::diamondShares, 1);
    addHearts(call, answer.stItemList, 1);
    didWork(call, QuestWork::heartsOfFriends);
}

const Answer answers[] = {{COLLECT_LOVE_AT_HOME, collectAtHome}, {COLLECT_LOVE_ON_VISIT, collectOnVisit}};

}  // namespace server::heartGifts

// The smaller of two limits: if 2 of the 3 hearts were taken here and 5 remain for the day, the
// answer is 1. Strangers and unknown players give 0.
int server::heartsLeftWith(Call& call, uint64_t neighbour) {
    const Person* person = personWithUid(neighbour);
    if (!person || !isFriend(call, *person)) return 0;
    const HeartsOfNeighbour* taken = heartGifts::takenFrom(heartGifts::visits(call), neighbour);
    return std::min(heartGifts::leftByNeighbour - (taken ? taken->bTaken : 0),
                    Today(call).left(Daily::heartsOfFriends, dailyLimits::hearts));
}

void server::tellHearts(Call& call, LoveAndBuildingAllInfo& town) {
    // Neighbours come before the answer is filled in, so the town that is sent already shows their
    // hearts.
    heartGifts::letNeighboursCome(call, town);
    const Today today(call);
    CollectLoveRemainTimes& times = town.stCollectLoveRemainTimes;
    const auto left = [&today](Daily kind) {
        return static_cast<uint16_t>(today.left(kind, dailyLimits::hearts));
    };
    times.wActiveCollectRemainTimes = left(Daily::heartsOfFriends);
    times.wPassiveCollectRemainTimes = left(Daily::hearts);
}
