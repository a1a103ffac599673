// Friends help with what is being produced: one building a day in each town.
#include "server/Help.h"

#include <algorithm>

#include "protocol/ProduceState.h"
#include "protocol/town/Help.records.h"
#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/HelpRequests.h"
#include "server/Medals.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Daily;
using server::Today;

namespace server::help {

constexpr int helping = 2;  // its row of the limits
constexpr uint8_t offered = 2;

int helpLeft(const Today& today) {
    const int free = server::tables().limits.getFreeTimesLimitByType(helping);
    return today.left(Daily::help, free + today.times(Daily::boughtHelp));
}

void give(Call& call, const Help_Request& request, Help_Response& response) {
    const GiveHelpReq& wish = request.stRequestParam.stGiveHelp;
    const Person* owner = server::personWithUid(wish.ullUid);
    VisitedTown* visit = server::todaysVisit(call, wish.ullUid);
    Today today(call);
    const bool isFree = owner && server::isFreeHelp(call, ENROLL_PRODUCE, *owner);
    if (!owner || !server::isFriend(call, *owner) || !visit || visit->iHelped || !(isFree || helpLeft(today))) {
        response.wResult = refused;
        return;
    }
    visit->iHelped = wish.iBuildingSeq;
    if (!isFree) today.count(Daily::help);
    server::hasHelped(call, ENROLL_PRODUCE, *owner);
    addToAttribute(call, server::hearts, 1);
    server::countForMedals(call, server::helps);
    didWork(call, QuestWork::helpFriends);
    response.stResponseParam.stGiveHelp = {.iBuildingSeq = wish.iBuildingSeq,
                                           .bBuildingState = STATE_PRODUCING,
                                           .bHelpState = offered,
                                           .ullUid = call.player.uid(),
                                           .iRemHelpTimes = helpLeft(today)};
}

void buy(Call& call, const Help_Request& request, Help_Response& response) {
    Today today(call);
    const int price = server::tables().limits.getCostByTypeAndTimes(helping, today.times(Daily::boughtHelp));
    if (!price || attribute(call.player, server::diamonds) < price) {
        response.wResult = refused;
        return;
    }
    addToAttribute(call, server::diamonds, -price);
    today.count(Daily::boughtHelp);
    CollectLoveRemainTimes times;
    server::tellHelp(call, times);
    response.stResponseParam.stBuyHelp = {.wHelpRemainTimes = times.wHelpRemainTimes,
                                          .wHelpBuyRemainTimes = times.wHelpBuyRemainTimes,
                                          .wHelpBuyTimes = times.wHelpBuyTimes,
                                          .wToltalHelpBuyTimes = times.wTotalHelpBuyTimes,
                                          .iSeq = request.stRequestParam.stBuyHelp.iSeq,
                                          .ullVisitorUid = request.stRequestParam.stBuyHelp.ullVisitorUid};
}

const Answer answers[] = {{HELP_GIVE, give}, {HELP_BUY, buy}};

}  // namespace server::help

void server::tellHelp(Call& call, CollectLoveRemainTimes& times) {
    const Today today(call);
    times.wHelpRemainTimes = static_cast<uint16_t>(help::helpLeft(today));
    times.wHelpBuyTimes = static_cast<uint16_t>(today.times(Daily::boughtHelp));
    times.wTotalHelpBuyTimes = static_cast<uint16_t>(tables().limits.getBuyTimesLimitByType(help::helping));
}
