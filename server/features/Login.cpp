#include "protocol/login/Login.records.h"

#include <algorithm>
#include <utility>

#include "Classes/funcmodules/GuideModule/Guide.records.h"
#include "server/Airport.h"
#include "server/Answer.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Chat.h"
#include "server/Contest.h"
#include "server/Days.h"
#include "server/Guild.h"
#include "server/Lesson.h"
#include "server/Mail.h"
#include "server/Parking.h"
#include "server/Payments.h"
#include "server/Profile.h"
#include "server/Promises.h"
#include "server/Quests.h"
#include "server/Renown.h"
#include "server/Sea.h"
#include "server/Stage.h"
#include "server/Study.h"
#include "server/Town.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;

namespace server::login {

constexpr uint16_t tutorialIsOver = 999;

void beginAttributes(LoginResponse& login) {
    login.stBaseInfo.bM_ucExpandNumber = 31;
    int32_t* attributes = login.stBaseInfo.m_aiExpandValue;
    attributes[server::gold] = 5000;
    // Putting a plant into the bag takes away the green points that the plant has brought. With this many points
    // at the beginning, the player can put away every plant of his first town.
    attributes[server::greenPoints] = 150;
    attributes[server::hearts] = 50;
    attributes[server::diamonds] = 100;
    attributes[server::charmLevel] = 1;
    attributes[server::experience] = !server::newPlayersLearn;
    attributes[server::level] = 1;
    attributes[server::planePaint] = 30;
    attributes[server::prestige] = 60;
    attributes[server::prestigePoints] = 100;
    attributes[server::buildingCards] = 2;
    attributes[server::carPaint] = 30;
    login.wGuildStep = server::newPlayersLearn ? 1 : tutorialIsOver;
    login.bHasSetGender = !server::newPlayersLearn;
}

void login(Call& call, const Loginout_Request& request, Loginout_Response& response) {
    server::comesBack(call);
    if (!request.stLoginoutRequestParam.stLoginRequset.bReConn) server::endTalk(call);
    server::guildsOf(call).dwNextGuest = 0;
    server::guildsOf(call).ullShown = server::airport(call).ullVisited = 0;  // each login leads him home
    server::keepOneEffectOfAKind(call);
    const int prosperity = attribute(call.player, server::prosperity) = server::prosperityOf(call);
    int32_t& highest = attribute(call.player, server::highestProsperity);
    highest = std::max(highest, prosperity);
    LoginResponse& told = response.stLoginoutResponseParam.stLoginResponse;
    told = call.player.state<LoginResponse>(beginAttributes);
    told.bGender = server::profileOf(call.player).bGender;
    server::tellDays(call, told);
    server::tellParking(call, told);
    told.wLeftDanceTimes = static_cast<uint16_t>(server::dancesLeft(call));
    told.wLeftDanceBuyTimes = static_cast<uint16_t>(server::dancesBought(call));
    const auto places = server::knownPlaces(call);
    told.iNumber = static_cast<int32_t>(places.size());
    std::ranges::copy(places, told.pointIDList);
    // Adds nothing, but tells the game the present VIP level. The first level that it hears after a login
    // doesn't count as a rise. Both bring what is due since the levels take less than they did.
    call.later(1, [](Call& later) {
        addToAttribute(later, server::everPaid, 0);
        addToAttribute(later, server::charm, 0);
    });
    call.later(1, server::tellOwnGuild);  // a moment later, because the game must know the player's town first
    call.later(2, server::keepPromises);
    call.later(2, server::endContest);
    call.later(2, server::endResearch);
    call.later(2, server::keepGoals);
    server::bringQuestsAtMidnight(call);
}

// Notes how far the tutorial has come. When it is over, the player gets his own town, and everything in his bag
// is marked as new. He also gets the key that the last lesson has shown him; whoever skips it sends a higher step.
void tutorialGoesOn(Call& call, const Guild_Request& request) {
    constexpr int townKey = 210001, showsKey = 34;
    const bool wasLearning = server::isLearning(call.player);
    const int before =
        std::exchange(call.player.state<LoginResponse>(beginAttributes).wGuildStep, request.wGuildStep);
    if (!wasLearning || server::isLearning(call.player)) return;
    Bag(call).markAllAsNew();
    if (before < showsKey && request.wGuildStep != tutorialIsOver) return;
    Warehouse warehouse(call);
    warehouse.add(townKey, 1);
    warehouse.tellChanges();
}

void diamonds(Call& call, const Loginout_Request&, Loginout_Response& response) {
    GetDiamondResponse& balance = response.stLoginoutResponseParam.stGetDiamondResponse;
    balance.dwMonthCardEndTime = static_cast<uint32_t>(server::monthCardDays(call));
    balance.iDiamond = attribute(call.player, server::diamonds);
}

const Answer answers[] = {{LOGINOUT_LOGIN, login}, {LOGINOUT_DIAMOND, diamonds}, Answer(tutorialGoesOn)};

}  // namespace server::login

int32_t& server::attribute(Player& player, int id) {
    return player.state<LoginResponse>(login::beginAttributes).stBaseInfo.m_aiExpandValue[id];
}

bool server::isLearning(Player& player) {
    return player.state<LoginResponse>(login::beginAttributes).wGuildStep < login::tutorialIsOver;
}

void server::hasChosenGender(Player& player) {
    player.state<LoginResponse>(login::beginAttributes).bHasSetGender = 1;
}
