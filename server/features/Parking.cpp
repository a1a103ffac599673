// Cars in lots: neighbours park with the player and he with them, each earns, and thieves take their part.
#include "server/Parking.h"
#include "data/DailyLimits.h"
#include "data/ParameterNumbers.h"

#include <algorithm>
#include <span>
#include <tuple>
#include <vector>

#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "rules/CarIncome.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Friends.h"
#include "server/HelpRequests.h"
#include "server/Mail.h"
#include "server/Parking.records.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Call;
using server::Daily;
using server::Person;
using server::Today;

namespace server::parking {

constexpr uint16_t lotIsTaken = 5201, carHasGone = 13119, nothingLeft = 13121, hasStolenEnough = 60007;
constexpr int guestsADay = 30;
// In seconds. A car in a friend's lot goes home at the moment its protection ends, 30 seconds
// after its stay.
constexpr uint32_t protection = 30, ownersCollectAfter = 30, neighboursLookEvery = 5, neighboursParkAfter = 20;
// Thieves' parts are counted in ten-thousandths: 2500 is a quarter.
constexpr uint32_t tenThousand = 10000;

const ParkingConfigData& table() {
    return server::tables().parking;
}
const Person& person(std::string_view openId) {
    return *server::personWithOpenId(openId);
}

// --- One parking lot. It stores the times at which things end, but the game gets the seconds until then.

const tagCarLevel& levelOf(const Parkinglot& lot) {
    // Stands in for a car or level that the table lacks, so callers get a stay of 0 instead of a
    // null pointer. It is static because a reference to it is returned.
    static const tagCarLevel none{};
    const auto* level = table().getCarInfoByCarLevel(static_cast<int>(lot.dwCarID), lot.wCarLv);
    return level ? *level : none;
}
uint32_t stayOf(const Parkinglot& lot) {
    return static_cast<uint32_t>(levelOf(lot).dwParkTime);
}

void put(Parkinglot& lot, uint64_t owner, uint32_t index, uint32_t carId, uint16_t level, uint32_t came) {
    // Replaces the whole lot, so the last car's thefts are gone too. Car and level must be set
    // before the next line, since stayOf reads them.
    lot = {.dwCarIdx = index, .dwCarID = carId, .wCarLv = level, .ullOwnerID = owner};
    // A car that came at 1000 and stays 600 seconds is done at 1600 and open to thieves from 1630.
    // `came` may lie in the past, for cars that should look as if they had stood there for a
    // while.
    lot.dwLeftTime = came + stayOf(lot);
    lot.dwProtectTime = lot.dwLeftTime + protection;
}

// Makes the copy for the game; the stored lot keeps its times. For a car that came at 1000 for 600
// seconds, the game gets at 1400: 200 left, 400 parked, 30 of protection. At 1610 it gets 0 left,
// 600 parked and 20 of protection.
Parkinglot told(const Parkinglot& lot, uint32_t now) {
    Parkinglot told = lot;
    if (!lot.ullOwnerID) return told;
    told.dwLeftTime = server::secondsUntil(lot.dwLeftTime, now);
    // The minimum keeps the unsigned difference from wrapping when more time is left than the stay
    // in the table.
    told.dwParkingTime = stayOf(lot) - std::min(told.dwLeftTime, stayOf(lot));
    // The protection only counts down once the car has stayed its time.
    told.dwProtectTime = told.dwLeftTime ? protection : server::secondsUntil(lot.dwProtectTime, now);
    return told;
}

// Needs a stored lot. In a copy from told() the times are seconds still to go, and comparing those
// with now would make no sense.
bool isOpen(const Parkinglot& lot, uint32_t now) {
    return lot.ullOwnerID && now >= lot.dwProtectTime;
}
bool hasStolen(const Parkinglot& lot, uint64_t uid) {
    return std::ranges::any_of(lot.astStealInfo, lot.astStealInfo + lot.wStealNum,
                               [uid](const StealInfo& thief) { return thief.ullUid == uid; });
}

// Notes a theft, and returns how much gold the thief gets. The first thief takes the largest part.
int64_t steal(Parkinglot& lot, size_t number, uint64_t thief, uint32_t now) {
    constexpr uint32_t parts[] = {2500, 1500, 1000};
    StealInfo& theft = lot.astStealInfo[lot.wStealNum];
    theft.ullUid = thief;
    theft.dwPercent = parts[std::min<size_t>(lot.wStealNum, std::size(parts) - 1)];
    theft.bSeg = lot.wStealNum ? 1 : 2;
    // Raised after the part is chosen, because the old number says which thief this is.
    ++lot.wStealNum;
    // Lots are counted from 0 here, but from 1 in the table.
    const auto* row = table().getParkingLotByID(static_cast<int>(number) + 1);
    return CarIncome(levelOf(lot), told(lot, now).dwParkingTime).shareOf(row).gold * theft.dwPercent / tenThousand;
}

// `when` is the moment of earning, which may be long past when a car came home while nobody
// looked.
void earn(Call& call, const CarIncome& income, uint32_t when) {
    const std::pair<int, int64_t> gains[] = {
        {server::gold, income.gold}, {server::experience, income.experience}, {server::hearts, income.hearts}};
    for (const auto& [id, value] : gains) server::giveEarned(call, when, id, static_cast<int>(value));
}

// --- Towns.

void begin(ParkedCars& cars) {
    // With no towns stored, lotsOf fills each one when it is first asked for.
    cars.wTowns = 0;
}
ParkedCars& stateOf(Call& call) {
    return call.player.state<ParkedCars>(begin);
}

void fillOwn(Call& call, TownLots& town) {
    put(town.astLot[0], person("ana").uid, 1, 100001, 3, call.now);
    put(town.astLot[1], person("ben").uid, 1, 100006, 1, call.now - 2000);
    // Must follow put, which would wipe the theft. So the player finds one car that has just come
    // and one that has already lost a part to tom.
    steal(town.astLot[1], 1, person("tom").uid, call.now);
}

// --- The player can rob each car only once a day.

RobbedCars& robbedToday(Call& call) {
    RobbedCars& cars = call.player.state<RobbedCars>();
    // The list is emptied at the first use on a new day, so read and change it through this
    // function.
    if (server::isNewDay(call, cars.dwDay)) cars.bNumber = 0;
    return cars;
}

void rememberTheft(Call& call, const Parkinglot& lot) {
    RobbedCars& cars = robbedToday(call);
    // When the list is full, further thefts aren't noted.
    if (cars.bNumber == std::size(cars.astCar)) return;
    cars.astCar[cars.bNumber++] = {.ullOwner = lot.ullOwnerID, .dwCarID = lot.dwCarID};
}

bool wasRobbedToday(Call& call, const Parkinglot& lot) {
    const RobbedCars& cars = robbedToday(call);
    return std::ranges::any_of(std::span(cars.astCar, cars.bNumber), [&lot](const RobbedCar& car) {
        // The lot's number isn't compared, because the same car may stand in another lot after a
        // refill.
        return car.ullOwner == lot.ullOwnerID && car.dwCarID == lot.dwCarID;
    });
}

// --- The cars that stand in friends' lots at first.

// Parks people's cars in most of a friend's lots, each day others, and no car in two towns. The last car has
// always stayed its time, so that there is somebody to rob.
void fillFriends(Call& call, TownLots& town) {
    // Three of a friend's five lots are filled. The other two stay free for the player.
    constexpr uint32_t secondsAgo[] = {100, 60, 0};
    constexpr uint64_t nextGuest = 5;
    constexpr uint32_t firstCar = 100001, kinds = 12;
    const auto people = server::people();
    const uint64_t turn = town.ullOwner + dayOf(call);
    town.dwFilled = call.now;
    for (uint32_t i = 0; i < std::size(secondsAgo); ++i) {
        const Person* guest = &people[(turn + i * nextGuest) % people.size()];
        // A guest can't be the owner of the town. The one who steps in stands two places after the
        // first guest, between the first and the second: with turn 7 the guests are 7, 12 and 17,
        // and number 9 replaces the owner.
        if (guest->uid == town.ullOwner) guest = &people[(turn + nextGuest / 2) % people.size()];
        Parkinglot& lot = town.astLot[i];
        // The player's own car stays where it is, with its times, when the town is filled again.
        if (lot.ullOwnerID == call.player.uid()) continue;
        put(lot, guest->uid, i + 1, firstCar + static_cast<uint32_t>(turn + i) % kinds,
            static_cast<uint16_t>(1 + server::levelOf(call, *guest) / 10), call.now - secondsAgo[i]);
        // The last car gets new times: its stay ended 30 seconds ago and its protection ends now,
        // so isOpen is true at once, however long its kind stays.
        if (!secondsAgo[i]) {
            lot.dwProtectTime = call.now;
            lot.dwLeftTime = call.now - protection;
        }
        // Puts back a theft of today that the refill has wiped, so that hasStolen stops a second
        // one. No gold is given for it. It comes after the times are set, as the income depends on
        // them.
        if (wasRobbedToday(call, lot)) steal(lot, i, call.player.uid(), call.now);
    }
}

TownLots& lotsOf(Call& call, uint64_t owner) {
    ParkedCars& cars = stateOf(call);
    TownLots* const end = cars.astTown + cars.wTowns;
    TownLots* const found = std::ranges::find(cars.astTown, end, owner, &TownLots::ullOwner);
    if (found != end) return *found;
    TownLots& town = cars.wTowns < std::size(cars.astTown) ? cars.astTown[cars.wTowns++] : cars.astTown[1];
    // The owner must be set before filling, because fillFriends reads it from the town.
    town = {.ullOwner = owner};
    owner == call.player.uid() ? fillOwn(call, town) : fillFriends(call, town);
    return town;
}

size_t lotCount(Call& call, uint64_t owner) {
    constexpr size_t friendsLots = 5;
    return owner == call.player.uid() ? server::besideTown(call).stLots.wNumber : friendsLots;
}

bool isBuilt(Call& call, uint64_t owner, size_t lot) {
    // The number is checked first, as it may come from a request and is then used as an index. An
    // own lot that is still being built is counted in lotCount but isn't built yet. Loops that run
    // while isBuilt holds stop at the first such lot.
    return lot < lotCount(call, owner) &&
           (owner != call.player.uid() || server::besideTown(call).stLots.ready[lot] <= call.now);
}

ParkinglotInfo describe(Call& call, uint64_t owner) {
    const TownLots& town = lotsOf(call, owner);
    ParkinglotInfo info;
    info.dwNumber = static_cast<uint32_t>(lotCount(call, owner));
    for (size_t i = 0; i < info.dwNumber; ++i) {
        // Unfinished lots are described as well, with the seconds until they are ready, so the
        // game can show the work.
        info.astParkinglot[i] = told(town.astLot[i], call.now);
        if (owner == call.player.uid())
            info.astParkinglot[i].dwBldLeftTime =
                server::secondsUntil(server::besideTown(call).stLots.ready[i], call.now);
    }
    if (owner == call.player.uid()) info.stParklotClotList = server::lotSkins(call);
    return info;
}

// --- What the neighbours do by themselves.

// A lot in a friend's town after the player's car has left it. It is empty, but tells what the car has earned.
CarBackhomeRsp leftLot(size_t number, const Parkinglot& lot, uint32_t now) {
    // Call it while the car is still in the lot: the parked time and the thefts are read from
    // there.
    CarBackhomeRsp left{.wLotID = static_cast<uint16_t>(number), .stLotInfo = told(lot, now)};
    left.stLotInfo.ullOwnerID = 0;
    left.stLotInfo.dwLeftTime = left.stLotInfo.dwProtectTime = 0;
    return left;
}

// Friends clear their lots after a while. The player's cars there come home with what they have earned.
void bringCarsHome(Call& call) {
    ParkedCars& cars = stateOf(call);
    bool hasCome = false;
    for (TownLots& town : std::span(cars.astTown, cars.wTowns)) {
        if (town.ullOwner == call.player.uid()) continue;
        for (size_t i = 0; i < std::size(town.astLot); ++i) {
            Parkinglot& lot = town.astLot[i];
            // A stay that ended at 1600 means home at 1630. The income is dated so, even if this
            // runs hours later.
            const uint32_t home = lot.dwLeftTime + ownersCollectAfter;
            if (lot.ullOwnerID != call.player.uid() || call.now < home) continue;
            // Counts the whole stay, since the car is brought home after its end.
            CarIncome income(levelOf(lot), stayOf(lot));
            income.gold -= stolenOf(income.gold, lot);
            Car_Response notice{.bCommand = CAR_BACKHOME};
            notice.stResponseParam.stCarBackhomeRsp = leftLot(i, lot, call.now);
            // The notice and the income are taken from the lot above, so it can be emptied only
            // now.
            lot = {};
            earn(call, income, home);
            // Only a player who is standing in that town sees the lot change.
            if (server::airport(call).ullVisited == town.ullOwner) call.tell(notice);
            hasCome = true;
        }
    }
    if (hasCome) server::tellGarage(call);
}

std::vector<uint64_t> ownersOf(const TownLots& town) {
    std::vector<uint64_t> owners;
    // Free lots give a 0 in the list, which stands for nobody.
    for (const Parkinglot& lot : town.astLot) owners.push_back(lot.ullOwnerID);
    return owners;
}

// Each friend has small cars, which soon have stayed their time. Whose car is there already parks another one only
// when all friends' are: there may be more lots than friends. Returns which car he has parked, or 0.
uint32_t parkGuest(Call& call, TownLots& town, uint64_t guest) {
    constexpr uint32_t car = 100001;
    // From 3 to 5, and the same for a guest each time: uid 10 gives 4.
    const auto level = static_cast<uint16_t>(3 + guest % 3);
    const auto there = ownersOf(town);
    // A guest with a car here is turned away as long as nextGuest still finds a friend without
    // one.
    if (std::ranges::count(there, guest) && server::nextGuest(call, GuestPlace::lot, there)) return 0;
    for (size_t i = 0; isBuilt(call, town.ullOwner, i); ++i) {
        if (town.astLot[i].ullOwnerID) continue;
        put(town.astLot[i], guest, 1, car, level, call.now);
        return car;
    }
    return 0;
}

// A friend who has no car there parks by himself. The last free lot is for those whom the player calls.
bool neighbourParks(Call& call, TownLots& town) {
    int free = 0;
    for (size_t i = 0; isBuilt(call, town.ullOwner, i); ++i) free += !town.astLot[i].ullOwnerID;
    const Person* const guest = server::nextGuest(call, GuestPlace::lot, ownersOf(town));
    // Two free lots are needed, so that one is left for friendParks. The guest is checked before
    // his uid is read, and parkGuest runs last because it changes the town.
    return guest && free > 1 && parkGuest(call, town, guest->uid);
}

// A friend robs a car that nobody has robbed yet.
bool robGuests(Call& call, TownLots& town) {
    constexpr uint32_t thiefWaits = 10;
    for (size_t i = 0; i < std::size(town.astLot); ++i) {
        Parkinglot& lot = town.astLot[i];
        // Asking with a time ten seconds back delays the thief. A stay that ended at 1600 is open
        // from 1630 and robbed from 1640, so the player has 40 seconds to collect in full. Lots
        // with any theft are left alone.
        if (lot.wStealNum || !isOpen(lot, call.now - thiefWaits)) continue;
        // The car's owner is ruled out, so nobody robs himself.
        steal(lot, i, server::nextGuest(call, GuestPlace::lot, {&lot.ullOwnerID, 1})->uid, call.now);
        return true;
    }
    return false;
}

void tellLots(Call& call) {
    // While the player is in another town he isn't told. He gets the whole picture from lots()
    // when he comes back.
    if (stateOf(call).bIsAway) return;
    Car_Response notice{.bCommand = CAR_FETCH_PARKINGLOT};
    notice.stResponseParam.stCarFetchParkinglotRsp.stParkinglotInfo = describe(call, call.player.uid());
    call.tell(notice);
}

// One look of a chain that schedules itself again. `since` is the time at which the player opened
// his lots, and stays the same through the chain.
void neighboursLook(Call& call, uint32_t watch, uint32_t since) {
    ParkedCars& cars = stateOf(call);
    // lots() raises the number each time, so the chain of an earlier request ends here. Without
    // this, each opening of the lots would add one more chain of looks.
    if (cars.dwWatch != watch) return;
    bringCarsHome(call);
    TownLots& own = lotsOf(call, call.player.uid());
    Today today(call);
    // The first car comes at the earliest 20 seconds after the lots were opened, and there are at
    // most 30 a day.
    const bool comesOne = call.now >= since + neighboursParkAfter && today.left(Daily::guestsCars, guestsADay);
    const bool hasParked = comesOne && neighbourParks(call, own);
    if (hasParked) today.count(Daily::guestsCars);
    // robGuests stands first so that it runs in any case. The other way round, a newly parked car
    // would keep the thief away in this look.
    if (robGuests(call, own) || hasParked) tellLots(call);
    call.later(neighboursLookEvery, [=](Call& later) { neighboursLook(later, watch, since); });
}

// --- The player's own lots.

void lots(Call& call, const Car_Request&, Car_Response& response) {
    // Comes first so that cars which are due are home before the lots are described.
    bringCarsHome(call);
    ParkedCars& cars = stateOf(call);
    cars.bIsAway = false;
    response.stResponseParam.stCarFetchParkinglotRsp.stParkinglotInfo = describe(call, call.player.uid());
    const uint32_t watch = ++cars.dwWatch;
    call.later(neighboursLookEvery,
               [watch, since = call.now](Call& later) { neighboursLook(later, watch, since); });
}

// Clears a lot: its owner gets his part, and the guest drives home. Returns the lot as it was before.
CarFetchProfitRsp clear(Call& call, size_t number) {
    Parkinglot& lot = lotsOf(call, call.player.uid()).astLot[number];
    // Taken before the lot is emptied, as the answer shows the car and its thefts. An expelled car
    // that hasn't stayed its time earns for the seconds parked so far.
    CarFetchProfitRsp was{.wLotID = static_cast<uint16_t>(number), .stLotInfo = told(lot, call.now)};
    CarIncome income = CarIncome(levelOf(lot), was.stLotInfo.dwParkingTime)
                           .shareOf(table().getParkingLotByID(static_cast<int>(number) + 1));
    // The bonus is worked out before the thieves' part is taken off and added after it, so they
    // get nothing of it. A share of 400 with 100 stolen and a bonus of 40 gives 340.
    const CarIncome bonus = income.bonusOf(table().getGarageSkin(server::lotSkins(call).iParklotCloID));
    income.gold -= stolenOf(income.gold, lot);
    income += bonus;
    earn(call, income, call.now);
    lot = {};
    return was;
}

bool hasGuest(Call& call, size_t number, bool isOver) {
    // The number comes from a request and must be checked before it is used as an index.
    if (number >= lotCount(call, call.player.uid())) return false;
    const Parkinglot& lot = lotsOf(call, call.player.uid()).astLot[number];
    return lot.ullOwnerID && (!isOver || call.now >= lot.dwLeftTime);
}

void expel(Call& call, const Car_Request& request, Car_Response& response) {
    const size_t number = request.stRequestParam.stCarExpelReq.wLotID;
    // Sending a guest away doesn't need his stay to be over, unlike collecting.
    if (!hasGuest(call, number, false)) {
        response.wResult = carHasGone;
        response.stResponseParam.stCarExpelRsp.wLotID = static_cast<uint16_t>(number);
        return;
    }
    const CarFetchProfitRsp was = clear(call, number);
    response.stResponseParam.stCarExpelRsp = {.wLotID = was.wLotID, .stLotInfo = was.stLotInfo};
}

void collect(Call& call, const Car_Request& request, Car_Response& response) {
    const size_t number = request.stRequestParam.stCarFetchProfitReq.wLotID;
    if (hasGuest(call, number, true)) {
        response.stResponseParam.stCarFetchProfitRsp = clear(call, number);
    } else {
        response.wResult = refused;
    }
}

void collectAll(Call& call, const Car_Request&, Car_Response& response) {
    BatchCarFetchProfitRsp& answer = response.stResponseParam.stBatchCarFetchProfitRsp;
    for (size_t i = 0; i < std::size(answer.astFetchProfits); ++i) {
        // Numbers beyond the player's lots are turned down by hasGuest, so the loop may run over
        // the whole answer.
        if (hasGuest(call, i, true)) answer.astFetchProfits[answer.bNumber++] = clear(call, i);
    }
}

// --- In a friend's town: the player parks his cars there and robs those of others.

int timesToday(const Today& today) {
    // The day's free times and those bought today together are the limit.
    return server::tables().limits.getFreeTimesLimitByType(dailyLimits::parking) +
           today.times(Daily::boughtParking);
}

void park(Call& call, const Car_Request& request, Car_Response& response) {
    const CarParkReq& wish = request.stRequestParam.stCarParkReq;
    const Person* owner = server::personWithUid(wish.ullLotUid);
    const CarInfo* car = Garage(call).findHome(wish.dwCarIdx);
    Today today(call);
    const int timesLeft = today.left(Daily::parking, timesToday(today));
    // Helping a friend who has asked for cars takes none of the day's times.
    const bool isFree = owner && server::isFreeHelp(call, ENROLL_PARKING, *owner);
    if (!owner || !car || !server::isFriend(call, *owner) || !isBuilt(call, wish.ullLotUid, wish.wLotID)) {
        response.wResult = refused;
    } else if (!isFree && !timesLeft) {
        response.wResult = noMoreToday;
    }
    if (response.wResult) return;
    Parkinglot& lot = lotsOf(call, wish.ullLotUid).astLot[wish.wLotID];
    // Checked before anything is counted, so a taken lot costs no time.
    if (lot.ullOwnerID) {
        response.wResult = lotIsTaken;
        return;
    }
    put(lot, call.player.uid(), car->dwCarIdx, car->dwCarID, car->wCarLv, call.now);
    if (!isFree) today.count(Daily::parking);
    server::hasHelped(call, ENROLL_PARKING, *owner);
    response.stResponseParam.stCarParkRsp = {.ullLotUid = wish.ullLotUid,
                                             .wLotID = wish.wLotID,
                                             .stLotInfo = told(lot, call.now),
                                             .iRemParkTimes = timesLeft - !isFree};
}

void buyParking(Call& call, const Car_Request& request, Car_Response& response) {
    const CarAddParkingTimesReq& wish = request.stRequestParam.stCarAddParkingTimesReq;
    response.wResult = server::sellOneMore(call, dailyLimits::parking, Daily::boughtParking);
    if (response.wResult) return;
    // Made after the sale, so that the new limit includes the time just bought.
    const Today today(call);
    response.stResponseParam.stCarAddParkingTimesRsp = {
        .bParkingTimes = static_cast<uint8_t>(today.times(Daily::parking)),
        .bMaxTimes = static_cast<uint8_t>(timesToday(today)),
        .iCarIndex = wish.iCarIndex,
        .iLotIndex = wish.iLotIndex};
}

void callHome(Call& call, const Car_Request& request, Car_Response& response) {
    const uint32_t index = request.stRequestParam.stCarBackhomeReq.dwCarIdx;
    ParkedCars& cars = stateOf(call);
    for (TownLots& town : std::span(cars.astTown, cars.wTowns)) {
        for (size_t i = 0; i < std::size(town.astLot); ++i) {
            Parkinglot& lot = town.astLot[i];
            // A car can be called until its stay is over. After that it waits for bringCarsHome,
            // which pays for the whole stay.
            if (lot.ullOwnerID != call.player.uid() || lot.dwCarIdx != index || call.now >= lot.dwLeftTime)
                continue;
            CarBackhomeRsp& answer = response.stResponseParam.stCarBackhomeRsp;
            answer = leftLot(i, lot, call.now);
            // Nothing is taken off for thieves: a lot opens to them only after the stay. The lot
            // must still hold the car here, for levelOf.
            earn(call, CarIncome(levelOf(lot), answer.stLotInfo.dwParkingTime), call.now);
            lot = {};
            return;
        }
    }
    response.wResult = refused;
}

void rob(Call& call, const Car_Request& request, Car_Response& response) {
    const CarStealFeeReq& wish = request.stRequestParam.stCarStealFeeReq;
    CarStealFeeRsp& answer = response.stResponseParam.stCarStealFeeRsp;
    const Person* owner = server::personWithUid(wish.ullLotUid);
    Today today(call);
    if (!owner || !isBuilt(call, wish.ullLotUid, wish.wLotID)) {
        response.wResult = refused;
    } else if (!today.left(Daily::thefts, dailyLimits::thefts)) {
        response.wResult = hasStolenEnough;
    }
    if (response.wResult) return;
    Parkinglot& lot = lotsOf(call, wish.ullLotUid).astLot[wish.wLotID];
    answer.wLotID = wish.wLotID;
    const int thieves = server::tables().parameters.getParaConfigByID(parameters::thievesPerLot);
    // Three reasons for nothing to take: the lot is empty or protected, enough thieves have been
    // here, or the player is one of them.
    if (!isOpen(lot, call.now) || lot.wStealNum >= thieves || hasStolen(lot, call.player.uid())) {
        response.wResult = nothingLeft;
    } else {
        const int64_t fee = steal(lot, wish.wLotID, call.player.uid(), call.now);
        today.count(Daily::thefts);
        // Needed because a refill of the town wipes the thefts in the lots.
        rememberTheft(call, lot);
        answer.dwStealFee = static_cast<uint32_t>(fee);
        earn(call, {fee, 0, 0}, call.now);
    }
    // Filled in both cases, so that after a failed theft, too, the game can show the lot as it is
    // now.
    answer.stParkinglot = told(lot, call.now);
}

const Answer answers[] = {{CAR_PARK, park},
                          {CAR_BACKHOME, callHome},
                          {CAR_EXPEL, expel},
                          {CAR_FETCH_PROFIT, collect},
                          {CAR_FETCH_PARKINGLOT, lots},
                          {CAR_ADD_PARKING_TIMES, buyParking},
                          {CAR_STEAL_FEE, rob},
                          {CAR_BATCH_CAR_FETCH_PROFIT, collectAll}};

}  // namespace server::parking

ParkinglotInfo server::visitLots(Call& call, const Person& owner) {
    constexpr uint32_t newGuestsEvery = 1200;
    parking::stateOf(call).bIsAway = true;
    parking::bringCarsHome(call);
    TownLots& town = parking::lotsOf(call, owner.uid);
    // After more than 20 minutes the town gets other guests. A town that lotsOf has just made was
    // filled this second and isn't filled twice. Cars that were due have been brought home above;
    // the player's others stay.
    if (call.now > town.dwFilled + newGuestsEvery) parking::fillFriends(call, town);
    return parking::describe(call, owner.uid);
}

void server::tellParking(Call& call, LoginResponse& login) {
    const Today today(call);
    // The login gets the times used and the limit, whereas tellThefts gives what is left.
    login.wParkingTimes = static_cast<uint16_t>(today.times(Daily::parking));
    login.wMaxParkingTimes = static_cast<uint16_t>(parking::timesToday(today));
}

void server::tellThefts(Call& call, CollectLoveRemainTimes& times) {
    times.wCarStealLeftTimes = static_cast<uint16_t>(Today(call).left(Daily::thefts, dailyLimits::thefts));
}

uint32_t server::friendParks(Call& call, const Person& guest) {
    // May take the last free lot, which neighbourParks leaves for this. The result is 0 when no
    // lot is free, or when the guest has a car here and another friend has none.
    const uint32_t car = parking::parkGuest(call, parking::lotsOf(call, call.player.uid()), guest.uid);
    if (car) parking::tellLots(call);
    return car;
}

bool server::hasCarFrom(Call& call, const Person& guest) {
    return std::ranges::count(parking::ownersOf(parking::lotsOf(call, call.player.uid())), guest.uid) > 0;
}
