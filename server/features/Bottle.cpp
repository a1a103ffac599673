#include "Classes/funcmodules/BottleModule/Bottle.records.h"
#include "data/ParameterNumbers.h"

#include <algorithm>
#include <random>
#include <vector>

#include "server/Attributes.h"
#include "server/Bottles.h"
#include "server/Friends.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;

namespace server::bottle {

constexpr int allFished = 10501, allAreKnown = 10502;

int parameter(int number) {
    return server::tables().parameters.getParaConfigByID(number);
}

// Those whom the player may meet, in another order each day.
std::vector<const Person*> strangers(Call& call) {
    std::vector<const Person*> strangers;
    for (const Person& person : server::people()) strangers.push_back(&person);
    std::ranges::shuffle(strangers, std::mt19937(dayOf(call)));
    std::erase_if(strangers, [&call](const Person* person) {
        return server::isFriend(call, *person) || server::isBlocked(call, *person);
    });
    return strangers;
}

void fish(Call& call, const Bottle_Request& request, Bottle_Response& response) {
    const bool wantsMany = request.stRequest.stGetBottleReq.bType;
    const int price = wantsMany ? parameter(parameters::manyBottlesPrice) : 0;
    auto writers = strangers(call);
    if (!server::bottlesLeft(call)) {
        response.iResult = allFished;
    } else if (writers.empty()) {
        response.iResult = allAreKnown;
    } else if (attribute(call.player, server::gold) < price) {
        response.iResult = tooLittleGold;
    } else if (wantsMany && attribute(call.player, server::level) < parameter(parameters::manyBottlesLevel)) {
        response.iResult = levelIsTooLow;
    }
    if (response.iResult) return;

    // Each bottle of the day is somebody else's, and each net brings others.
    constexpr int inANet = 4;
    Today today(call);
    std::ranges::rotate(writers, writers.begin() + today.times(Daily::peopleInBottles) % std::ssize(writers));
    writers.resize(std::min<size_t>(writers.size(), wantsMany ? inANet : 1));
    today.count(Daily::peopleInBottles, static_cast<int>(writers.size()));
    today.count(Daily::bottles);
    pay(call, server::gold, price);
    GetBottleRsp& bottle = response.stResponse.stGetBottleRsp;
    bottle.bType = wantsMany;
    bottle.bBottleLeastCount = static_cast<uint8_t>(server::bottlesLeft(call));
    for (const Person* writer : writers) {
        bottle.astBottleFriend[bottle.bFriendCount++] = {.ullUid = writer->uid, .iAreaId = writer->area};
        server::readBottle(call, *writer);
    }
}

const Answer answers[] = {{BOTTLE_FISH, fish}};

}  // namespace server::bottle

int server::bottlesLeft(Call& call) {
    return Today(call).left(Daily::bottles, bottle::parameter(parameters::bottlesADay));
}
