/*
 * Runs two sorts of dances for gold: a friend's on the player's own stage, and the player's on a
 * neighbour's. Both are kept in StageState as a begin and an end; how far a dance has come and
 * what it has earned is worked out from the time when somebody asks. Guests arrive through
 * expectGuest, guestComes and friendDances, and leave when the player kicks them out or collects.
 * The player's own dance starts in beginDance, which also plans its payment and its end. payDance
 * settles a finished dance and has to run before a new one is begun.
 */
#include "server/Stage.h"
#include "data/DailyLimits.h"
#include "data/ParameterNumbers.h"

#include <algorithm>

#include "protocol/Notices.records.h"
#include "protocol/town/Dancing.records.h"
#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/Mail.h"
#include "server/People.h"
#include "server/Stage.records.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Call;
using server::Daily;
using server::Today;

namespace server::stage {

constexpr uint16_t stageIsTaken = 12901, wrongNumber = 12902, dancesElsewhere = 12903;
constexpr uint32_t danceTime = 60, firstGuestAfter = 20, nextGuestAfter = 1800, ownerCollectsAfter = 10;
// Stands in for a neighbour's code: the player learns that there is one, but not which. His own
// code is sent to him as it is.
constexpr int16_t locked = -1;

StageState& stateOf(Call& call) {
    return call.player.state<StageState>();
}

// 0 means that the stage is open.
int passwordOf(uint64_t owner) {
    return server::codesOf(owner).stage;
}

uint32_t secondsOf(const Dance& dance, uint32_t now) {
    // For a dance from 1000 to 1060 this gives 30 at 1030 and 60 at 1075. Without the lower bound,
    // a time before the begin would wrap around to a huge number.
    return std::clamp(now, dance.dwBegin, dance.dwEnd) - dance.dwBegin;
}

DancingInfo told(const Dance& dance, uint64_t dancer, uint32_t charm, uint32_t now) {
    const uint32_t seconds = secondsOf(dance, now);
    return {.ullDancerUid = dancer,
            .dwPassTime = seconds,
            .dwRemainTime = dance.dwEnd - dance.dwBegin - seconds,
            .dwGlamourLv = charm};
}

// --- Gold.

int parameter(int id) {
    return server::tables().parameters.getParaConfigByID(id);
}

// Counts whole steps, and rounds the rate of one step down before multiplying. With a step of 10,
// 2 per charm level, 30 for all and a divisor of 60, charm 5 gives 10 * 40 / 60 = 6 a step. 45
// seconds are 4 steps, so 24 gold. Another order of the operations would round differently.
int income(uint32_t seconds, uint32_t charm) {
    using namespace parameters;
    const int rate = parameter(danceStep) *
                     (parameter(danceByCharm) * static_cast<int>(charm) + parameter(danceForAll)) /
                     parameter(danceDivisor);
    return static_cast<int>(seconds) / parameter(danceStep) * rate;
}

void award(Call& call, int gold, ItemList& list) {
    // Without gold the list stays empty, and no item with the number 0 is shown.
    if (!gold) return;
    list.wNumber = 1;
    list.astItem[0] = {.iItemID = server::gold, .iItemNumber = gold};
    give(call, server::gold, gold);
}

// --- The player's own stage.

StageInfo ownStage(Call& call) {
    const StageState& state = stateOf(call);
    StageInfo info{.nPassward = static_cast<int16_t>(state.wPassword)};
    // When nobody is found for the guest's id, the stage is told as empty.
    if (const Person* guest = server::personWithUid(state.stGuest.ullUid)) {
        info.bNumber = 1;
        info.astDancingInfo[0] =
            told(state.stGuest, guest->uid, static_cast<uint32_t>(guest->charmLevel), call.now);
    }
    return info;
}

void guestComes(Call& call) {
    const StageState& state = stateOf(call);
    // Looked at again when the time has come, because the player may have set a code since this
    // was planned. Nobody is planned anew then; setPassword does that when the code is taken away.
    if (call.now >= state.dwNextGuest && !state.wPassword) server::friendDances(call, server::nextFriend(call));
}

void expectGuest(Call& call, uint32_t seconds) {
    StageState& state = stateOf(call);
    // A time that still lies ahead is kept. If the next guest is due at 1500, a login at 1000
    // waits for 500 seconds and not for 20, so coming back doesn't hurry the guest.
    if (state.dwNextGuest <= call.now) state.dwNextGuest = call.now + seconds;
    call.later(static_cast<int>(state.dwNextGuest - call.now), guestComes);
}

// The gold that the guest on the player's stage has brought so far.
int guestsGold(Call& call) {
    const StageState& state = stateOf(call);
    const Person* guest = server::personWithUid(state.stGuest.ullUid);
    if (!guest) return 0;
    // The guest's charm counts here, not the player's.
    return income(secondsOf(state.stGuest, call.now), static_cast<uint32_t>(guest->charmLevel));
}

// Forgets the guest and with him the begin of his dance, so guestsGold has to be asked before.
void freeStage(Call& call) {
    stateOf(call).stGuest = {};
    expectGuest(call, nextGuestAfter);
}

void kick(Call& call, const Dancing_Request& request, Dancing_Response& response) {
    auto& answer = response.stDancingResponse.stDancingResponseKickout;
    const uint64_t guest = request.stDancingRequest.stDancingRequestKickout.ullUid;
    // An empty stage has the guest 0, so a request for 0 would match it without the first test.
    if (guest && guest == stateOf(call).stGuest.ullUid) {
        answer.ullUid = guest;
        // The gold for the seconds danced so far is paid in full here, whereas collect pays a
        // share of it.
        award(call, guestsGold(call), answer.stAward);
        freeStage(call);
    } else {
        response.wResult = refused;
    }
    answer.stStageInfo = ownStage(call);
}

void collect(Call& call, const Dancing_Request&, Dancing_Response& response) {
    const Dance& guest = stateOf(call).stGuest;
    // Before the dance has ended there is nothing to collect; kick is the way to end it early.
    if (!guest.ullUid || call.now < guest.dwEnd) {
        response.wResult = refused;
        return;
    }
    auto& answer = response.stDancingResponse.stDancingResponseAward;
    // Multiplied before it is divided: with a share of 50, 25 gold give 1250 / 100 = 12, while 50
    // / 100 alone would be 0.
    award(call, guestsGold(call) * parameter(parameters::ownersShare) / 100, answer.stAward);
    freeStage(call);
    answer.stStageInfo = ownStage(call);
}

void setPassword(Call& call, const Dancing_Request& request, Dancing_Response& response) {
    constexpr int largest = 9999;
    const int password = request.stDancingRequest.stDancingRequestSetPassword.wPassword;
    if (password > largest) {
        response.wResult = refused;
    } else {
        StageState& state = stateOf(call);
        state.wPassword = static_cast<uint16_t>(password);
        // While there was a code, guestComes turned guests away and planned no other. So opening
        // an empty stage has to start the waiting again.
        if (!password && !state.stGuest.ullUid) expectGuest(call, firstGuestAfter);
    }
    response.stDancingResponse.stDancingResponseSetPassword.stStageInfo = ownStage(call);
}

// --- The player dances in a neighbour's town.

uint32_t charmOf(Call& call) {
    return static_cast<uint32_t>(attribute(call.player, server::charmLevel));
}

// Pays the player for a dance that is over. The game doesn't ask for this: it happens by itself, or at the next
// login.
void payDance(Call& call) {
    StageState& state = stateOf(call);
    Dance& own = state.stOwn;
    if (!own.ullUid || call.now < own.dwEnd) return;
    // The dance stays on record for a while after its end, and this may run several times
    // meanwhile. bIsPaid keeps it from being paid twice.
    if (!state.bIsPaid)
        server::giveEarned(call, own.dwEnd, server::gold, income(own.dwEnd - own.dwBegin, charmOf(call)));
    state.bIsPaid = 1;
    // A dance from 1000 to 1060 is paid from 1060 on and forgotten from 1070 on. Until then the
    // neighbour's stage still shows the player.
    if (call.now >= own.dwEnd + ownerCollectsAfter) own = {};
}

// False as soon as the time is over, even while the dance is still on record.
bool dancesNow(Call& call) {
    const Dance& own = stateOf(call).stOwn;
    return own.ullUid && call.now < own.dwEnd;
}

DanceInfo ownDance(Call& call) {
    DanceInfo info{.wLeftTimes = static_cast<uint16_t>(server::dancesLeft(call)), .dwGlamourLv = charmOf(call)};
    if (!dancesNow(call)) return info;
    const Dance& own = stateOf(call).stOwn;
    info.ullUid = own.ullUid;
    info.dwDancingTime = secondsOf(own, call.now);
    // Can't wrap around, as dancesNow has made sure that the end lies ahead.
    info.dwRemainTime = own.dwEnd - call.now;
    return info;
}

StageInfo neighboursStage(Call& call, uint64_t owner) {
    StageInfo info{.nPassward = passwordOf(owner) ? locked : int16_t{0}};
    const Dance& own = stateOf(call).stOwn;
    // leave asks with the owner 0 when there was no dance. An empty record would match that, so 0
    // is ruled out first.
    if (own.ullUid && own.ullUid == owner) {
        info.bNumber = 1;
        info.astDancingInfo[0] = told(own, call.player.uid(), charmOf(call), call.now);
    }
    return info;
}

// The owner collects. Then the stage is free again, also for a player who has stayed there.
void freeNeighboursStage(Call& call) {
    // Taken before payDance, which may erase it.
    const uint64_t owner = stateOf(call).stOwn.ullUid;
    payDance(call);
    // Nothing is told if the player left early, or if a dance is still on record, such as a later
    // one that has its own timer.
    if (!owner || stateOf(call).stOwn.ullUid) return;
    Dancing_Response notice{.bCommand = DANCING_LEAVE};
    notice.stDancingResponse.stDancingResponseLeave = {.ullUid = owner,
                                                       .stStageInfo = neighboursStage(call, owner)};
    call.tell(notice);
}

// Expects that payDance has just run: the record is overwritten below, and a finished dance that
// wasn't paid would be lost.
uint16_t beginDance(Call& call, uint64_t owner, int password) {
    StageState& state = stateOf(call);
    if (!server::personWithUid(owner)) return refused;
    if (server::dancesLeft(call) <= 0) return noMoreToday;
    // Also true in the seconds after a dance, while its record lasts. That is why it is asked
    // before dancesNow, which knows nothing of them.
    if (state.stOwn.ullUid == owner) return stageIsTaken;
    if (dancesNow(call)) return dancesElsewhere;
    if (passwordOf(owner) && password != passwordOf(owner)) return wrongNumber;
    Today(call).count(Daily::dances);
    state.stOwn = {.ullUid = owner, .dwBegin = call.now, .dwEnd = call.now + danceTime};
    state.bIsPaid = 0;
    call.later(danceTime, payDance);
    call.later(danceTime + ownerCollectsAfter, freeNeighboursStage);
    return 0;
}

void fetch(Call& call, const Dancing_Request&, Dancing_Response& response) {
    payDance(call);
    response.stDancingResponse.stDancingResponseFetch.stDanceInfo = ownDance(call);
}

void dance(Call& call, const Dancing_Request& request, Dancing_Response& response) {
    payDance(call);
    const auto& wish = request.stDancingRequest.stDancingRequestDancing;
    response.wResult = beginDance(call, wish.ullUid, wish.wPassword);
    auto& answer = response.stDancingResponse.stDancingResponseDancing;
    answer.stDanceInfo = ownDance(call);
    answer.stStageInfo = neighboursStage(call, wish.ullUid);
}

// Pays for the seconds danced until now and erases the record, so that the timers of this dance
// find nothing to pay. The dance still counts as one of today's.
void leave(Call& call, const Dancing_Request&, Dancing_Response& response) {
    auto& answer = response.stDancingResponse.stDancingResponseLeave;
    Dance& own = stateOf(call).stOwn;
    const uint64_t owner = own.ullUid;
    if (dancesNow(call)) {
        answer.ullUid = call.player.uid();
        award(call, income(secondsOf(own, call.now), charmOf(call)), answer.stAward);
        own = {};
    } else {
        response.wResult = refused;
    }
    answer.stStageInfo = neighboursStage(call, owner);
}

// --- Buying one more dance.

void buyTimes(Call& call, const TimesLimit_Request& request, TimesLimit_Response& response) {
    const TimesLimitBuyTimesReq& wish = request.stRequestParam.stTimesLimitBuyTimesReq;
    const auto& limits = server::tables().limits;
    // made is read before the new purchase is counted. Hence the corrections by one in the answer:
    // with 5 allowed and 2 made, it tells 3 bought and 2 still to buy.
    const int allowed = limits.getBuyTimesLimitByType(dailyLimits::dancing), made = server::dancesBought(call);
    const int price = limits.getCostByTypeAndTimes(dailyLimits::dancing, made);
    if (wish.bType != dailyLimits::dancing) {
        response.wResult = refused;
    } else if (made >= allowed) {
        response.wResult = noMoreToday;
    } else {
        // Paying comes last in this chain, so a refused wish costs nothing.
        response.wResult = pay(call, server::diamonds, price);
    }
    if (response.wResult) return;
    Today(call).count(Daily::boughtDances);
    response.stResponseParam.stTimesLimitBuyTimesRsp = {
        .bType = wish.bType,
        .wRemainTimes = static_cast<uint16_t>(server::dancesLeft(call)),
        .wRemBuyTimes = static_cast<uint16_t>(allowed - made - 1),
        .wBuyTimes = static_cast<uint16_t>(made + 1),
        .wTotalBuyTimes = static_cast<uint16_t>(allowed),
        .bBeginDance = wish.bBeginDance,
        .iPassword = wish.iPassword,
    };
}

const Answer answers[] = {{DANCING_FETCH, fetch},
                          {DANCING_DANCE, dance},
                          {DANCING_KICKOUT, kick},
                          {DANCING_AWARD, collect},
                          {DANCING_SET_PASSWORD, setPassword},
                          {DANCING_LEAVE, leave},
                          {1, buyTimes}};

}  // namespace server::stage

int server::dancesBought(Call& call) {
    return Today(call).times(Daily::boughtDances);
}

int server::dancesLeft(Call& call) {
    // Each extra dance bought today raises today's allowance by one.
    return Today(call).left(Daily::dances,
                            tables().limits.getFreeTimesLimitByType(dailyLimits::dancing) + dancesBought(call));
}

// The player is back in his own town. Guests who came while he was away were not announced, so the
// whole stage is told now.
void server::tellStage(Call& call) {
    stage::payDance(call);
    stage::stateOf(call).bIsAway = 0;
    if (!stage::stateOf(call).stGuest.ullUid) stage::expectGuest(call, stage::firstGuestAfter);
    call.tell(ViewInfo_Notify{.stStageInfo = stage::ownStage(call)});
}

StageInfo server::visitStage(Call& call, uint64_t owner) {
    stage::payDance(call);
    // From now on friendDances keeps silent about the player's own stage, as he is looking at
    // another one.
    stage::stateOf(call).bIsAway = 1;
    return stage::neighboursStage(call, owner);
}

// Tells whether this person dances on the stage after the call. If he already does, his dance
// isn't started again; if somebody else does, the answer is false.
bool server::friendDances(Call& call, const Person& person) {
    StageState& state = stage::stateOf(call);
    if (state.stGuest.ullUid) return state.stGuest.ullUid == person.uid;
    state.stGuest = {.ullUid = person.uid, .dwBegin = call.now, .dwEnd = call.now + stage::danceTime};
    if (state.bIsAway) return true;
    // The answer to a new code carries the player's whole stage, so it serves to show the guest as
    // well. The code itself hasn't changed.
    Dancing_Response notice{.bCommand = DANCING_SET_PASSWORD};
    notice.stDancingResponse.stDancingResponseSetPassword.stStageInfo = stage::ownStage(call);
    call.tell(notice);
    return true;
}
