// Friends help each other with what is being produced. A player can help with one building a day in a friend's
// town, and with all of them in Alder's. At home, friends help him.
#include "server/Help.h"
#include "data/DailyLimits.h"

#include <algorithm>

#include "protocol/ProduceState.h"
#include "protocol/town/Help.records.h"
#include "protocol/town/Produce.records.h"
#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/Help.records.h"
#include "server/HelpRequests.h"
#include "server/Medals.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Call;
using server::Daily;
using server::Person;
using server::Today;
using server::Town;

namespace server::help {

// Bought helps raise the day's limit instead of lowering the count: with 5 free, 2 bought and 4
// used, 3 are left.
int helpLeft(const Today& today) {
    const int free = server::tables().limits.getFreeTimesLimitByType(dailyLimits::help);
    return today.left(Daily::help, free + today.times(Daily::boughtHelp));
}

// On a new day only the number is set back, which empties the list. Readers go through here so
// that they don't see yesterday's entries.
std::span<HelpedWorkshop> helpedToday(Call& call) {
    auto& helped = call.player.state<HelpedWorkshops>();
    if (isNewDay(call, helped.dwDay)) helped.bNumber = 0;
    return {helped.astWorkshop, helped.bNumber};
}

bool hasHelpedWith(Call& call, const GiveHelpReq& wish) {
    return std::ranges::any_of(helpedToday(call), [&wish](const HelpedWorkshop& one) {
        return one.ullTown == wish.ullUid && one.iBuilding == wish.iBuildingSeq;
    });
}

void remember(Call& call, const GiveHelpReq& wish) {
    auto& helped = call.player.state<HelpedWorkshops>();
    // Calling helpedToday before writing matters, since it may first empty the list for a new day.
    // If the list is full the help still goes through but isn't noted here.
    if (helpedToday(call).size() < std::size(helped.astWorkshop))
        helped.astWorkshop[helped.bNumber++] = {.ullTown = wish.ullUid, .iBuilding = wish.iBuildingSeq};
}

void give(Call& call, const Help_Request& request, Help_Response& response) {
    const GiveHelpReq& wish = request.stRequestParam.stGiveHelp;
    const Person* owner = server::personWithUid(wish.ullUid);
    VisitedTown* visit = server::todaysVisit(call, wish.ullUid);
    Today today(call);
    // A help that is free doesn't need one of the day's helps and isn't counted among them below.
    const bool isFree = owner && server::isFreeHelp(call, ENROLL_PRODUCE, *owner);
    // Helping Alder is counted for each workshop, because he isn't in the friend list, which tells whether a
    // friend has been helped.
    const bool hasHelped =
        visit && (wish.ullUid == server::alderUid ? hasHelpedWith(call, wish) : visit->iHelped != 0);
    // The owner must be known and a friend, and there must be a visit for today. Only then does
    // the limit matter, so a stranger gets a refusal and not the message about tomorrow.
    if (!owner || !server::isFriend(call, *owner) || !visit) {
        response.wResult = refused;
    } else if (hasHelped || !(isFree || helpLeft(today))) {
        response.wResult = noMoreToday;
    }
    if (response.wResult) return;
    // The building's number doubles as the mark that this friend has been helped: a value other
    // than 0 stops a second help.
    visit->iHelped = wish.iBuildingSeq;
    remember(call, wish);
    if (!isFree) today.count(Daily::help);
    server::hasHelped(call, ENROLL_PRODUCE, *owner);
    // The reward and the counts come after the checks above, so a refused help brings neither
    // hearts nor progress.
    server::give(call, server::hearts, 1);
    server::countForMedals(call, server::helps);
    didWork(call, QuestWork::helpFriends);
    response.stResponseParam.stGiveHelp = {.iBuildingSeq = wish.iBuildingSeq,
                                           .bBuildingState = STATE_PRODUCING,
                                           .bHelpState = HELP_OFFERED,
                                           .ullUid = call.player.uid(),
                                           .iRemHelpTimes = helpLeft(today)};
}

void buy(Call& call, const Help_Request& request, Help_Response& response) {
    response.wResult = server::sellOneMore(call, dailyLimits::help, Daily::boughtHelp);
    if (response.wResult) return;
    CollectLoveRemainTimes times;
    // The same reckoning as in tellHelp is used for the answer, so the numbers after a purchase
    // agree with those told elsewhere.
    server::tellHelp(call, times);
    response.stResponseParam.stBuyHelp = {.wHelpRemainTimes = times.wHelpRemainTimes,
                                          .wHelpBuyRemainTimes = times.wHelpBuyRemainTimes,
                                          .wHelpBuyTimes = times.wHelpBuyTimes,
                                          .wToltalHelpBuyTimes = times.wTotalHelpBuyTimes,
                                          .iSeq = request.stRequestParam.stBuyHelp.iSeq,
                                          .ullVisitorUid = request.stRequestParam.stBuyHelp.ullVisitorUid};
}

// --- At home. Who has helped is shown over the workshop until its goods are taken.

std::span<Help> helpersOf(Call& call) {
    // The span lies over the list in the player's own town, so changes made through it stay in the
    // town.
    HelpList& list = Town(call).all().stBuildingAllInfo.stHelpList;
    return {list.astHelp, list.wNumber};
}

void fetch(Call& call, const Help_Request& request, Help_Response& response) {
    FetchHelpRsp& told = response.stResponseParam.stFetchHelp;
    told.ullUid = request.stRequestParam.stFetchHelp.ullUid;
    // The list is filled in only for the player's own town. For another one the answer carries
    // just the uid.
    if (told.ullUid == call.player.uid()) told.stHelpList = Town(call).all().stBuildingAllInfo.stHelpList;
}

void accept(Call& call, const Help_Request& request, Help_Response& response) {
    const AcceptHelpReq& wish = request.stRequestParam.stAcceptHelp;
    const std::span helpers = helpersOf(call);
    const auto help = std::ranges::find(helpers, wish.iBuildingSeq, &Help::iBuildingSeq);
    // This is filled in before the check, so a refusal also names the building and the operation.
    response.stResponseParam.stAcceptHelp = {.iBuildingSeq = wish.iBuildingSeq, .bOperate = wish.bOperate};
    // Only an offer can be answered, so accepting the same help twice is refused the second time.
    if (help == helpers.end() || help->bHelpState != HELP_OFFERED) {
        response.wResult = refused;
    } else if (wish.bOperate == ACCEPT_HELP) {
        help->bHelpState = HELP_ACCEPTED;
    } else {
        // Whatever isn't ACCEPT_HELP counts as declining. The entry is removed, and help must not
        // be used after this because the later entries move up.
        server::forgetHelp(call, wish.iBuildingSeq);
    }
}

void acceptAll(Call& call, const BatchBuildingOp_Request&, BatchBuildingOp_Response&) {
    // Entries that were accepted before simply keep their state.
    for (Help& help : helpersOf(call)) help.bHelpState = HELP_ACCEPTED;
}

// One of the wanted kind, if any is at work. Among equals the one whose goods take longest, since help is worth
// most there.
OneBuildingInfo* workshopToHelp(Call& call, Town& town, uint32_t wanted) {
    const auto worth = [wanted](const OneBuildingInfo& building) {
        // Pairs compare their first part first, so a building of the wanted kind with little time
        // left still beats another with much. dwLeftTime holds the moment when the goods are done,
        // so the later one is worth more.
        return std::pair(building.dwID == wanted, building.dwLeftTime);
    };
    OneBuildingInfo* best = nullptr;
    const std::span helpers = helpersOf(call);
    for (OneBuildingInfo& building : town.buildings()) {
        const bool isHelped = std::ranges::count(helpers, static_cast<int>(building.dwSeq), &Help::iBuildingSeq);
        // One help for each workshop: as long as its entry is in the list, it isn't chosen again.
        if (building.bState != STATE_PRODUCING || isHelped || !server::buildingRow(building.dwID)->bCanHelp)
            continue;
        // The strict comparison keeps the first of several equal buildings. If none fits, the
        // result is null.
        if (!best || worth(building) > worth(*best)) best = &building;
    }
    return best;
}

const Answer answers[] = {{HELP_FETCH, fetch},
                          {HELP_ACCEPT, accept},
                          {HELP_GIVE, give},
                          {HELP_BUY, buy},
                          {BATCH_ACCEPT_HELP, acceptAll}};

}  // namespace server::help

void server::tellHelp(Call& call, CollectLoveRemainTimes& times) {
    const Today today(call);
    times.wHelpRemainTimes = static_cast<uint16_t>(help::helpLeft(today));
    const int forSale = tables().limits.getBuyTimesLimitByType(dailyLimits::help);
    // With 3 for sale and 1 bought, 2 remain to buy, 1 is shown as bought and 3 as the total.
    times.wHelpBuyRemainTimes = static_cast<uint16_t>(today.left(Daily::boughtHelp, forSale));
    times.wHelpBuyTimes = static_cast<uint16_t>(today.times(Daily::boughtHelp));
    times.wTotalHelpBuyTimes = static_cast<uint16_t>(forSale);
}

void server::tellHelped(Call& call, uint64_t town, HelpList& helps) {
    // Adds the player's own helps of today in the visited town to the list given, so that they
    // show over its workshops as offers from him.
    for (const HelpedWorkshop& one : help::helpedToday(call)) {
        if (one.ullTown != town) continue;
        helps.astHelp[helps.wNumber++] = {
            .iBuildingSeq = one.iBuilding, .ullUid = call.player.uid(), .bHelpState = HELP_OFFERED};
    }
}

// Returns the kind of the building that was helped, or 0 if there was none to help or no room in
// the list.
uint32_t server::friendHelps(Call& call, const Person& helper, uint32_t wanted) {
    constexpr uint32_t saves = 600;
    Town town(call);
    HelpList& list = town.all().stBuildingAllInfo.stHelpList;
    OneBuildingInfo* const workshop = help::workshopToHelp(call, town, wanted);
    // Both checks come before the time is shortened, so goods aren't hurried without an entry that
    // shows who helped.
    if (!workshop || list.wNumber == std::size(list.astHelp)) return 0;
    // Ten minutes are saved, but the end stays at least a second ahead. At now 10000, an end at
    // 12000 becomes 11400 and an end at 10300 becomes 10001.
    workshop->dwLeftTime = std::max(call.now + 1, workshop->dwLeftTime - saves);
    const Help given{
        .iBuildingSeq = static_cast<int32_t>(workshop->dwSeq), .ullUid = helper.uid, .bHelpState = HELP_OFFERED};
    list.astHelp[list.wNumber++] = given;

    Produce_Response sooner{.bCommand = PRODUCE_SUPPLY};
    sooner.stResponseCmd.stSupplyRsp = {.dwBuildingSeq = workshop->dwSeq,
                                        .dwLeftTime = static_cast<uint32_t>(town.secondsLeft(*workshop))};
    call.tell(sooner);
    Help_Response told{.bCommand = HELP_GIVE};
    // The player is told twice, first of the new time and then of the helper, whose uid stands
    // here where give puts the player's own.
    told.stResponseParam.stGiveHelp = {.iBuildingSeq = given.iBuildingSeq,
                                       .bBuildingState = STATE_PRODUCING,
                                       .bHelpState = HELP_OFFERED,
                                       .ullUid = helper.uid,
                                       .iRemHelpTimes = help::helpLeft(Today(call))};
    call.tell(told);
    return workshop->dwID;
}

void server::forgetHelp(Call& call, int building) {
    HelpList& list = Town(call).all().stBuildingAllInfo.stHelpList;
    Help* const end = list.astHelp + list.wNumber;
    const auto isOver = [building](const Help& help) { return help.iBuildingSeq == building; };
    // remove_if moves the entries to keep to the front in their order and returns their end, and
    // the distance to the start is the new number. If nothing matches, the number stays the same.
    list.wNumber = static_cast<uint16_t>(std::remove_if(list.astHelp, end, isOver) - list.astHelp);
}
