// What each new day brings: a reward for coming again, and one of the calendar.
#include "server/Days.h"

#include <algorithm>
#include <utility>

#include "Classes/funcmodules/ActivityModule/Activity.records.h"
#include "server/Attributes.h"
#include "server/Days.records.h"
#include "server/Friends.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Today.records.h"

using namespace PelkoProtocol;
using server::Call;

namespace server::days {

// The days as of today, which is `dwLast`. A new day counts only once, and a full calendar begins anew. They are
// those of the player's own calendar: whoever flies west lives a date twice, and for him the first one goes on. A
// town that is further ahead comes from a computer whose clock was, and goes on from today.
LoginDays& daysOf(Call& call) {
    LoginDays& days = call.player.state<LoginDays>();
    uint32_t now = static_cast<uint32_t>(server::onTheWall(call.now) / server::secondsADay);
    if (days.dwLast > now && days.dwLast <= now + 2) now = days.dwLast;
    days.dwFirst = days.dwFirst ? std::min(days.dwFirst, now) : now;
    if (days.dwLast != now) {
        const auto longest = tables().comingAgain.getContinLoginConfig().size();
        // `bRun` is the place in the row of rewards. It only moves on when the last reward was taken, so a missed
        // one is offered again.
        const int next = days.bRun + days.bRunRewarded;
        const bool goesOn = days.dwLast + 1 == now && next >= 1 && next <= static_cast<int>(longest);
        days.bRun = goesOn ? static_cast<uint8_t>(next) : 1;
        days.bRunRewarded = 0;
        days.dwLast = now;
        if (!days.dwSigned) days.dwSignInStart = now;  // beginners aren't asked to sign in on their first day
    }
    if (now - days.dwSignInStart >= tables().calendar.getDailySignConfig().size()) {
        days.dwSignInStart = now;
        days.dwSigned = 0;
    }
    return days;
}

int signInDay(Call& call) {
    const LoginDays& days = daysOf(call);
    return static_cast<int>(days.dwLast - days.dwSignInStart) + 1;
}

template <class Row>
void give(Call& call, const Row& row, Item& told) {
    told = {.iItemID = row.dwItemID, .iItemNumber = row.dwItemNum};
    server::give(call, row.dwItemID, row.dwItemNum);
}

void rewardForComing(Call& call, const DrawReward_Request&, DrawReward_Response& response) {
    LoginDays& days = daysOf(call);
    const auto* const row = tables().comingAgain.getContinLoginCfgById(days.bRun);
    if (!row || std::exchange(days.bRunRewarded, 1)) {
        response.wResult = refused;
        return;
    }
    give(call, *row, response.stResponseParam.stDrawContinLoginReward_Response.stItem);
}

void signIn(Call& call, const DrawReward_Request&, DrawReward_Response& response) {
    const int day = signInDay(call);
    const uint32_t bit = 1u << (day - 1);
    const auto* const row = tables().calendar.getDailySignConfigByID(day);
    uint32_t& signedDays = daysOf(call).dwSigned;
    if (!row || signedDays & bit) {
        response.wResult = refused;
        return;
    }
    signedDays |= bit;
    give(call, *row, response.stResponseParam.stDrawSignInReward_Response.stItem);
}

void nameInviter(Call& call, const DrawReward_Request& request, DrawReward_Response& response) {
    const uint64_t uid = request.stRequestParam.stDrawSetInviteUid_Request.ullInviteUid;
    const Person* const friendly = server::personWithUid(uid);
    uint64_t& inviter = daysOf(call).ullInviter;
    if (inviter || !friendly || !server::isFriend(call, *friendly)) {
        response.wResult = refused;
        return;
    }
    inviter = response.stResponseParam.stDrawSetInviteUid_Response.ullInviteUid = uid;
}

// This membership can't be bought here, so nobody can upgrade it.
void mayUpgrade(Call&, const LumoVIPUpgrade_Request&, LumoVIPUpgrade_Response& response) {
    response.bCanUpgrade = 0;
}

const Answer answers[] = {{DRAW_REWARD_CONTINUOUS_LOGIN, rewardForComing},
                          {DRAW_REWARD_SIGN_IN, signIn},
                          {DRAW_REWARD_SET_INVITER, nameInviter},
                          {server::anyCommand, mayUpgrade}};

}  // namespace server::days

int server::daysHere(Call& call) {
    const LoginDays& days = days::daysOf(call);
    return static_cast<int>(days.dwLast - days.dwFirst) + 1;
}

void server::tellDays(Call& call, LoginResponse& told) {
    told.dwRegistedDays = static_cast<uint32_t>(daysHere(call));
    told.bHasSetInviteUid = days::daysOf(call).ullInviter != 0;
}

void server::tellDailyRewards(Call& call, BuildingAllInfo& told) {
    const LoginDays& days = days::daysOf(call);
    told.bContinLoginDay = days.bRunRewarded ? 0 : days.bRun;
    told.stSignInRewardInfo = {.dwSignInReward = days.dwSigned,
                               .bDay = static_cast<uint8_t>(days::signInDay(call))};
}

// Moves all that is kept by days one day back, so that today counts as the next one.
void server::beginNextDay(Call& call) {
    LoginDays& days = days::daysOf(call);
    --days.dwFirst;
    --days.dwLast;
    --days.dwSignInStart;
    --call.player.state<DailyCounts>().dwDay;
}

void server::takeDailyRewards(Call& call) {
    LoginDays& days = days::daysOf(call);
    days.bRunRewarded = 1;
    days.dwSigned |= 1u << (days::signInDay(call) - 1);
}
