#pragma once

#include <optional>

#include "server/Answer.h"

namespace server {

// What quests ask for and the server can see, as their tables number it.
enum class QuestWork {
    build = 1,  // how many stand
    produce = 5,
    harvest = 6,
    sow = 7,
    sell = 8,
    visit = 9,
    heartsAtHome = 10,
    heartsOfFriends = 15,
    enlargeTown = 16,  // how often
    writeMood = 18,
    mansionLevel = 19,  // how high it is
    addFriend = 21,
    deliverOrder = 22,
    putUpForSale = 27,
    upgradeBuilding = 44,
    setSail = 52,
    upgradeShip = 53,
    exchangeAtPort = 61,
    joinFleet = 65,
    buy = 73,  // counts goods, but no buildings
    buyMallGoods = 78,
    buyShelf = 80,
    fillShelves = 94,
    greetCustomers = 95,
    helpFriends = 100,
    makeWish = 110,
};
// The player has done some work: counts it for every quest that waits for such work, and tells him. `thing` is an
// item's or a building's id, 0 for none.
void didWork(Call& call, QuestWork work, int thing = 0, int count = 1);
// Harvesting three times means three fields, however much each of them yields.
constexpr int timesOf(QuestWork work, int count) {
    return work == QuestWork::harvest || work == QuestWork::produce ? 1 : count;
}
// Some work isn't counted, because it can be seen in the town, such as how many of a building stand. For such work
// this returns the number seen, for any other nothing.
std::optional<int> standing(Call& call, QuestWork work, int thing);

// Called at a login: brings the day's quest at each midnight, also while the player goes on playing.
void bringQuestsAtMidnight(Call& call);

// Diamonds that the player has bought or spent count for the tasks that reward it.
enum class DiamondsWay { bought = 1, spent = 2 };
void movedDiamonds(Call& call, DiamondsWay way, int count);

}  // namespace server
