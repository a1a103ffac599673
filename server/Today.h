#pragma once

#include <algorithm>
#include <utility>

#include "data/DailyLimits.h"
#include "server/Answer.h"
#include "server/Today.records.h"
#include "server/Weeks.h"

namespace server {

// What can be done only a limited number of times a day. The numbers are kept in players' files.
enum class Daily : uint8_t {
    help = 1,
    hearts = 2,
    heartsOfFriends = 3,
    dances = 4,
    parking = 5,
    boughtDances = 6,
    boughtHelp = 7,
    boughtParking = 8,
    thefts = 9,
    sailing = 13,
    fleets = 16,
    moorings = 14,
    boughtMoorings = 15,
    deliveries = 20,
    boughtDeliveries = 21,
    newOrders = 22,
    boughtNewOrders = 23,
    marketRefreshes = 24,
    landings = 30,
    boughtLandings = 31,
    boardings = 32,
    flights = 33,
    boughtFlights = 34,
    loads = 35,
    boughtLoads = 36,
    bottles = 37,
    privateMessages = 38,
    grantedWishes = 39,
    newTourGoods = 40,
    dailyCapsules = 60,
    helpWithProduction = 61,
    helpWithParking = 62,
    helpAwards = 63,
    parkingAwards = 64,
    monthCard = 65,
    diamondShares = 66,
    pushes = 67,
    boughtMallCustomers = 70,
    mallLetters = 71,
    mallLetterRefreshes = 72,
    boughtMallLetterRefreshes = 73,
    mallBosses = 74,
    boughtMallBosses = 75,
    standRewards = 76,
    likesGiven = 77,
    likesReceived = 78,
    linesFromFriends = 80,  // 79 had another meaning, and may still be in players' files
    diamondOffers = 90,
    fulfilledWishes = 91,
    guildDances = 92,
    guestsPlanes = 93,
    guestsCars = 94,
    midnightQuests = 95,
    friendsByMessage = 96,
    guildWaterings = 97,
    peopleInBottles = 98,
    capsules = 100  // a machine's number is this one plus the machine's id
};

// Days change in UTC: what can be done so often a day, quests and offers go by them.
inline constexpr uint32_t secondsADay = 86400;
inline uint32_t dayOf(const Call& call) {
    return call.now / secondsADay;
}
// The seconds until `now` by the clock on the player's wall, for what goes by his own day.
int64_t onTheWall(uint32_t now);

// A feature keeps something for one day, and `day` tells which. True when that was another day than today; `day`
// is today from then on.
inline bool isNewDay(const Call& call, uint32_t& day) {
    return std::exchange(day, dayOf(call)) != dayOf(call);
}

inline uint32_t dayOfWeek(uint32_t time) {  // 0 is Monday
    return (time / secondsADay + 3) % 7;
}

// What the player has done today. It begins anew each day.
class Today {
public:
    explicit Today(Call& call);
    int times(Daily kind) const;
    int left(Daily kind, int allowed) const { return std::max(0, allowed - times(kind)); }
    int left(Daily kind, dailyLimits::Free limit) const;  // of as many as the table TimesLimit allows
    void count(Daily kind, int times = 1);

private:
    PelkoProtocol::DailyCounts& counts_;
};

// Called at a login. From then on `happens` is called at each midnight that the player plays through: once,
// however often he has logged in.
void atMidnight(Call& call, Daily once, void (*happens)(Call&));

// Sells the player one more time of what the row `limit` of the table TimesLimit limits. Returns 0, or the reason
// why not.
uint16_t sellOneMore(Call& call, int limit, Daily bought);

}  // namespace server
