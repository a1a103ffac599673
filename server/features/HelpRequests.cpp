// Friends who ask each other for help with their production and their parking lots.
#include "server/HelpRequests.h"

#include <algorithm>
#include <span>

#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/Help.h"
#include "server/HelpRequests.records.h"
#include "server/Mail.h"
#include "server/Parking.h"
#include "server/Promises.h"
#include "server/Today.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Call;
using server::Person;
using server::Today;

namespace server::helpRequests {

constexpr int freeHelps = 5, helpsForReward = 3;
constexpr int askingCosts = 10;  // less than a parked car brings its host, even after thefts
constexpr uint32_t askingPause = 60;
// The first helpers came to the mill, which every town has, and with the cars that stand in its lots.
constexpr uint32_t mill = 530001, ladybird = 100001, taxi = 100006;

void begin(HelpRequests& requests) {
    const auto people = server::people();
    requests.bProduce = requests.bParking = 2;
    requests.astProduce[0] = {.ullUid = people[0].uid, .iValue = mill};
    requests.astProduce[1] = {.ullUid = people[1].uid, .iValue = mill};
    requests.astParking[0] = {.ullUid = people[2].uid, .iValue = ladybird};
    requests.astParking[1] = {.ullUid = people[3].uid, .iValue = taxi};
}

HelpRequests& stateOf(Call& call) {
    HelpRequests& requests = call.player.state<HelpRequests>(begin);
    if (isNewDay(call, requests.dwDay)) requests.bParked = 0;
    return requests;
}

// The reward of a day for helping often, once for production and once for parking.
constexpr struct {
    Daily given, awards;
    Item reward;
} dayRewards[] = {{Daily::helpWithProduction, Daily::helpAwards, {.iItemID = server::hearts, .iItemNumber = 10}},
                  {Daily::helpWithParking, Daily::parkingAwards, {.iItemID = server::carPaint, .iItemNumber = 2}}};

// What is kept of requests for production, or for parking.
struct Kind {
    Kind(Call& call, int type)
        : isParking(type == ENROLL_PARKING),
          given(dayRewards[isParking].given),
          awards(dayRewards[isParking].awards),
          reward(dayRewards[isParking].reward),
          nextAsk(isParking ? stateOf(call).dwNextAskParking : stateOf(call).dwNextAskProduce),
          count(isParking ? stateOf(call).bParking : stateOf(call).bProduce),
          helpers(isParking ? stateOf(call).astParking : stateOf(call).astProduce) {}

    bool isParking;
    Daily given, awards;
    Item reward;
    uint32_t& nextAsk;
    uint8_t& count;
    std::span<BegRspInfo, 32> helpers;
};

// Whether this friend asks for that kind of help: three of four do.
bool asks(Call& call, const Person& person, int kind) {
    return server::isFriend(call, person) && person.uid % 4 != static_cast<uint64_t>(kind);
}

bool isHelped(Call& call, const Person& person, int kind) {
    const HelpRequests& requests = stateOf(call);
    if (kind == ENROLL_PARKING)
        return std::ranges::count(std::span(requests.aullParked, requests.bParked), person.uid);
    const VisitedTown* visit = server::todaysVisit(call, person.uid);
    return visit && visit->iHelped;
}

void listFriends(Call& call, int kind, int32_t& number, BegFriend (&friends)[256]) {
    for (const Person& person : server::people()) {
        if (asks(call, person, kind))
            friends[number++] = {.ullUid = person.uid, .bState = isHelped(call, person, kind)};
    }
}

void fetch(Call& call, const Beg_Request& request, Beg_Response& response) {
    BegGetListRsp& answer = response.stResponseParam.stBegGetListRsp;
    answer.bType = request.stRequestParam.stBegGetListReq.bType;
    const Kind kind(call, answer.bType);
    listFriends(call, answer.bType, answer.iNumber, answer.astBegFriend);
    answer.iCurRspNum = Today(call).times(kind.given);
    answer.iFreeRspNum = freeHelps;
    answer.iMaxRspNum = helpsForReward;
    answer.stAward.wNumber = 1;
    answer.stAward.astItem[0] = kind.reward;
    answer.bIsAwarded = Today(call).times(kind.awards) > 0;
}

void refresh(Call& call, const Beg_Request& request, Beg_Response& response) {
    BegRefreshRsp& answer = response.stResponseParam.stBegRefreshRsp;
    answer.bType = request.stRequestParam.stBegRefreshReq.bType;
    listFriends(call, answer.bType, answer.iNumber, answer.astBegFriend);
    answer.iCurRspNum = Today(call).times(Kind(call, answer.bType).given);
    answer.iMaxRspNum = helpsForReward;
}

void reward(Call& call, const Beg_Request& request, Beg_Response& response) {
    BegAwardRsp& answer = response.stResponseParam.stBegAwardRsp;
    answer.bType = request.stRequestParam.stBegAwardReq.bType;
    const Kind kind(call, answer.bType);
    Today today(call);
    if (today.times(kind.given) < helpsForReward || today.times(kind.awards)) {
        response.wResult = refused;
        return;
    }
    today.count(kind.awards);
    give(call, kind.reward.iItemID, kind.reward.iItemNumber);
    answer.stAward.wNumber = 1;
    answer.stAward.astItem[0] = kind.reward;
}

void helpers(Call& call, const Beg_Request& request, Beg_Response& response) {
    BegRspListRsp& answer = response.stResponseParam.stBegRspListRsp;
    answer.bType = request.stRequestParam.stBegRspListReq.bType;
    const Kind kind(call, answer.bType);
    answer.iNumber = answer.iTotalListNum = kind.count;
    std::copy_n(kind.helpers.begin(), kind.count, answer.astBegRsp);
    answer.dwRemTime = kind.nextAsk - std::min(kind.nextAsk, call.now);
    answer.iCostType = server::gold;
    answer.iCost = askingCosts;
}

// A friend who was asked comes after a while: whoever has never done so, or not for the longest time, and isn't
// here already. If there is nothing to help with, they try again later.
const Promised helping(Promise::comesToHelp, [](Call& call, uint64_t, int type) {
    const Kind kind(call, type);
    auto friends = server::friendsInTurn(call);
    std::ranges::stable_sort(friends, std::greater(), [latest = kind.helpers.first(kind.count)](auto* one) {
        return std::ranges::find(latest, one->uid, &BegRspInfo::ullUid) - latest.begin();
    });
    for (const Person* const helper : friends) {
        if (server::comesToHelp(call, static_cast<ENROLL_TYPE>(type), *helper)) return;
    }
    server::promise(call, askingPause, Promise::comesToHelp, 0, type);
});

const Promised thanks(Promise::sendsThanks, [](Call& call, uint64_t who, int kind) {
    constexpr int wheat = 211001, crops = 3;  // not all grow the same
    sendMail(call, static_cast<MailKind>(kind), who, {{wheat + static_cast<int>(who % crops), 2}});
});

void ask(Call& call, const Beg_Request& request, Beg_Response& response) {
    BegAskToRsp& answer = response.stResponseParam.stBegAskToRsp;
    answer.bType = request.stRequestParam.stBegAskToReq.bType;
    const Kind kind(call, answer.bType);
    // Friends who were asked wait until there is something to do. Their number is limited, since other promises
    // need room in the same list.
    constexpr int mostWaiting = 20, enoughAreAsked = 13501;
    if (kind.nextAsk > call.now) {
        response.wResult = refused;
    } else if (server::promised(call, Promise::comesToHelp) >= mostWaiting) {
        response.wResult = enoughAreAsked;
    } else {
        response.wResult = pay(call, server::gold, askingCosts);
    }
    if (response.wResult) return;
    kind.nextAsk = call.now + askingPause;
    answer.dwRemTime = askingPause;
    server::promise(call, askingPause, Promise::comesToHelp, 0, answer.bType);
}

const Answer answers[] = {{BEG_ASK_FRIENDS, ask},
                          {BEG_FETCH, fetch},
                          {BEG_TAKE_AWARD, reward},
                          {BEG_REFRESH, refresh},
                          {BEG_FETCH_HELPERS, helpers}};

}  // namespace server::helpRequests

// Help that a friend has asked for is free a few times a day: for production with one building in each town, for
// parking with as many cars as there is room for.
bool server::isFreeHelp(Call& call, ENROLL_TYPE kind, const Person& person) {
    return helpRequests::asks(call, person, kind) &&
           (kind == ENROLL_PARKING || !helpRequests::isHelped(call, person, kind)) &&
           Today(call).times(helpRequests::Kind(call, kind).given) < helpRequests::freeHelps;
}

bool server::comesToHelp(Call& call, ENROLL_TYPE type, const Person& person, uint32_t workshop) {
    const helpRequests::Kind kind(call, type);
    const uint32_t what = kind.isParking ? friendParks(call, person) : friendHelps(call, person, workshop);
    if (!what) return false;
    std::shift_right(kind.helpers.begin(), kind.helpers.end(), 1);
    kind.helpers[0] = {.ullUid = person.uid, .iValue = static_cast<int>(what)};
    kind.count = static_cast<uint8_t>(std::min<size_t>(kind.count + 1u, kind.helpers.size()));
    return true;
}

std::vector<tagGeneralThing> server::helpRewardsLeft(const Today& day) {
    std::vector<tagGeneralThing> left;
    for (const auto& [given, awards, reward] : helpRequests::dayRewards) {
        if (day.times(given) >= helpRequests::helpsForReward && !day.times(awards))
            left.push_back({reward.iItemID, reward.iItemNumber});
    }
    return left;
}

void server::hasHelped(Call& call, ENROLL_TYPE type, const Person& person) {
    constexpr int thanksAfter = 20;
    const helpRequests::Kind kind(call, type);
    Today today(call);
    today.count(kind.given);
    HelpRequests& requests = helpRequests::stateOf(call);
    if (kind.isParking && !helpRequests::isHelped(call, person, type) &&
        requests.bParked < std::size(requests.aullParked))
        requests.aullParked[requests.bParked++] = person.uid;

    Beg_Notify notice{.bCommand = BEG_NOTIFY};
    notice.stNotifyParam.stBegFreeNtf = {.bType = static_cast<uint8_t>(type),
                                         .iCurNum = today.times(kind.given),
                                         .iFreeNum = helpRequests::freeHelps,
                                         .stBegFriend = {.ullUid = person.uid, .bState = 1}};
    call.tell(notice);

    using enum MailKind;  // each time other words
    constexpr MailKind forHelp[] = {thanksForHelp, thanksForSpeed, thanksForComing},
                       forCar[] = {thanksForCar, thanksForFineCar, thanksForPrettyCar};
    const size_t turn = static_cast<size_t>(today.times(kind.given)) % std::size(forHelp);
    const MailKind thanks = kind.isParking ? forCar[turn] : forHelp[turn];
    promise(call, thanksAfter, Promise::sendsThanks, person.uid, static_cast<int>(thanks));
}
