/*
 * Lets a player fish for bottles, which bring people who are neither friends nor blocked. People
 * stand in an order that holds for the day, and a counter in Today remembers how far the player
 * has come in it. A request is first tested against the day's bottles, the strangers left, gold
 * and level; then it is counted, paid for and filled from that order.
 */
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

bool isStranger(Call& call, const Person& person) {
    return !server::isFriend(call, person) && !server::isBlocked(call, person);
}

// In another order each day, beginning with whoever is next.
std::vector<const Person*> peopleInTurn(Call& call) {
    std::vector<const Person*> people;
    for (const Person& person : server::people()) people.push_back(&person);
    // The day is the seed, so every call that day gives the same order and the counter below keeps
    // its meaning.
    std::ranges::shuffle(people, std::mt19937(dayOf(call)));
    const int hadTheirTurn = Today(call).times(Daily::peopleInBottles);
    // With 5 people and 7 turns taken, it begins with the third; after the last the first comes
    // again.
    std::ranges::rotate(people, people.begin() + hadTheirTurn % std::ssize(people));
    return people;
}

void fish(Call& call, const Bottle_Request& request, Bottle_Response& response) {
    const bool wantsMany = request.stRequest.stGetBottleReq.bType;
    const int price = wantsMany ? parameter(parameters::manyBottlesPrice) : 0;
    const auto people = peopleInTurn(call);
    if (!server::bottlesLeft(call)) {
        response.iResult = allFished;
    } else if (std::ranges::none_of(people, [&](auto* person) { return isStranger(call, *person); })) {
        response.iResult = allAreKnown;
    } else if (attribute(call.player, server::gold) < price) {
        response.iResult = tooLittleGold;
    } else if (wantsMany && attribute(call.player, server::level) < parameter(parameters::manyBottlesLevel)) {
        response.iResult = levelIsTooLow;
    }
    if (response.iResult) return;

    // Each bottle of the day is somebody else's, and each net brings others.
    const int wanted = wantsMany ? 4 : 1;
    Today today(call);
    // A net of many counts as one bottle of the day.
    today.count(Daily::bottles);
    pay(call, server::gold, price);
    GetBottleRsp& bottle = response.stResponse.stGetBottleRsp;
    bottle.bType = wantsMany;
    bottle.bBottleLeastCount = static_cast<uint8_t>(server::bottlesLeft(call));
    for (const Person* writer : people) {
        // Stops before the next person is counted, so that one begins the next bottle.
        if (bottle.bFriendCount == wanted) break;
        // Friends passed over count too, as the counter marks a place in the order.
        today.count(Daily::peopleInBottles);
        if (!isStranger(call, *writer)) continue;
        bottle.astBottleFriend[bottle.bFriendCount++] = {.ullUid = writer->uid, .iAreaId = writer->area};
        server::readBottle(call, *writer);
    }
}

const Answer answers[] = {{BOTTLE_FISH, fish}};

}  // namespace server::bottle

int server::bottlesLeft(Call& call) {
    return Today(call).left(Daily::bottles, bottle::parameter(parameters::bottlesADay));
}
