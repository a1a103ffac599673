// The player's cars: what they learn, become and bring.
#include <algorithm>
#include <span>

#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "data/ParameterNumbers.h"
#include "rules/LevelLadder.h"
#include "server/Attributes.h"
#include "server/Lists.h"
#include "server/Parking.h"
#include "server/Parking.records.h"
#include "server/Tables.h"

using namespace PelkoProtocol;
using server::Call;
using server::Garage;

namespace server::garage {

const ParkingConfigData& table() {
    return server::tables().parking;
}
int parameter(int id) {
    return server::tables().parameters.getParaConfigByID(id);
}

// The starting cars get the indices 1 to 6. A model may occur more than once, so a car is known by
// its index and not by dwCarID.
void begin(GarageInfo& garage) {
    constexpr std::pair<uint32_t, uint16_t> cars[] = {{100001, 9}, {100001, 0}, {100004, 4},
                                                      {100004, 4}, {100006, 0}, {100006, 1}};
    for (const auto& [id, level] : cars) {
        garage.astCarInfo[garage.bNumber] = {.dwCarIdx = garage.bNumber + 1u, .dwCarID = id, .wCarLv = level};
        ++garage.bNumber;
    }
    constexpr std::pair<uint32_t, uint32_t> parts[] = {{101001, 12}, {101002, 6}, {101003, 2}};
    for (const auto& [id, count] : parts)
        garage.astAcceInfo[garage.bAcceNum++] = {.dwAcceID = id, .dwCount = count};
    for (const uint32_t model : {100001u, 100004u, 100008u}) garage.carDrawingID[garage.wCarDrawingNum++] = model;
}

void beginSkins(ParklotClotList& skins) {
    skins.wNumber = 1;
    skins.astParklotCloInfo[0].iParklotCloID = 590001;
}

// --- What the answers tell of cars.

// Tells where a car is parked, which is kept with the lots.
void tellPlace(Call& call, CarInfo& car) {
    const ParkedCars& cars = call.player.state<ParkedCars>();
    for (const TownLots& town : std::span(cars.astTown, cars.wTowns)) {
        for (size_t i = 0; i < std::size(town.astLot); ++i) {
            const Parkinglot& lot = town.astLot[i];
            // Both must match, since car indices are counted for each player and another owner's
            // car can bear the same one.
            if (lot.ullOwnerID != call.player.uid() || lot.dwCarIdx != car.dwCarIdx) continue;
            // A car found on no lot keeps the value it came with. findHome() relies on a uid of 0
            // to mean that the car stands in the garage.
            car.ullParkingUid = town.ullOwner;
            car.wParkinglotID = static_cast<uint16_t>(i);
        }
    }
}

CarInfo told(Call& call, const CarInfo& car) {
    // The place and the experience needed are written to a copy, so they do not get into the saved
    // garage, where they would soon be out of date.
    CarInfo told = car;
    const auto* row = table().getCarConfigByID(static_cast<int>(car.dwCarID));
    // Only a level below bMaxLevel may be used as a place in astExp.
    if (row && car.wCarLv < row->bMaxLevel)
        told.dwLvUpExp = static_cast<uint32_t>(row->astExp[car.wCarLv].dwNeedExp);
    tellPlace(call, told);
    return told;
}

void addDrawingOf(GarageInfo& garage, uint32_t carId) {
    if (const auto* row = table().getCarInfoByCarID(static_cast<int>(carId)))
        addOnce(garage.carDrawingID, garage.wCarDrawingNum, static_cast<uint32_t>(row->dwResID));
}

void fetch(Call& call, const Car_Request&, Car_Response& response) {
    GarageInfo& garage = Garage(call).info;
    // The cars that the player began with have drawings, too.
    for (const CarInfo& car : std::span(garage.astCarInfo, garage.bNumber)) addDrawingOf(garage, car.dwCarID);
    GarageInfo& answer = response.stResponseParam.stCarFetchGarageRsp.stGarageInfo;
    // The whole state is copied first, and then each car in the copy is replaced by its told form.
    // The saved cars stay untouched.
    answer = garage;
    for (CarInfo& car : std::span(answer.astCarInfo, answer.bNumber)) car = told(call, car);
    // tellParking() writes into a login answer, so an empty one is filled here just to take two
    // numbers from it.
    LoginResponse times;
    server::tellParking(call, times);
    answer.bParkingTimes = static_cast<uint8_t>(times.wParkingTimes);
    answer.bMaxTimes = static_cast<uint8_t>(times.wMaxParkingTimes);
}

// --- Room and sale.

void expand(Call& call, const Car_Request&, Car_Response& response) {
    GarageInfo& garage = Garage(call).info;
    // The price depends on how many places were added before. If a new garage holds 10 and this
    // one 12, then 12 - 10 + 1 asks for the third price. A price of 0 means that no more room is
    // for sale.
    const int price =
        table().getCostByGarageID(static_cast<int>(garage.dwMaxNum) - parameter(parameters::newGarageRoom) + 1);
    response.wResult = price ? pay(call, server::diamonds, price) : refused;
    if (response.wResult) return;
    response.stResponseParam.stCarExpandGarageRsp.dwMaxNum = ++garage.dwMaxNum;
}

void sell(Call& call, const Car_Request& request, Car_Response& response) {
    const uint32_t index = request.stRequestParam.stCarSellCarReq.dwCarIdx;
    Garage garage(call);
    // A parked car is not found here and so cannot be sold, which keeps its lot from naming a car
    // that is gone.
    const CarInfo* car = garage.findHome(index);
    const auto* level = car ? table().getCarInfoByCarLevel(static_cast<int>(car->dwCarID), car->wCarLv) : nullptr;
    if (!level) {
        response.wResult = refused;
        return;
    }
    give(call, server::gold, level->dwSellPrice);
    // After this, car may point to another car or behind the list. The price is still good,
    // because level points into the table.
    garage.remove(index);
    response.stResponseParam.stCarSellCarRsp = {.dwCarIdx = index,
                                                .dwGold = static_cast<uint32_t>(level->dwSellPrice)};
}

// --- Levels.

void payForLevel(Call& call, const Car_Request& request, Car_Response& response) {
    // The Garage object ends with this line, but the pointer stays good, since it leads into the
    // player's saved state.
    CarInfo* car = Garage(call).findHome(request.stRequestParam.stCarStarLevelUpReq.dwCarIdx);
    const auto* row = car ? table().getCarConfigByID(static_cast<int>(car->dwCarID)) : nullptr;
    // Levels are counted from 0. If goldLevels were 10, gold would raise a car up to level 9 and a
    // car at 9 would be refused here, as from there on learn() takes over. The next level must
    // also stay below bMaxLevel.
    if (!row || car->wCarLv >= parameter(parameters::goldLevels) - 1 || car->wCarLv + 1 >= row->bMaxLevel) {
        response.wResult = refused;
        return;
    }
    response.wResult = pay(call, server::gold, row->astLevel[car->wCarLv].dwUpgradeGold);
    if (response.wResult) return;
    response.stResponseParam.stCarStarLevelUpRsp = {.dwCarIdx = car->dwCarIdx,
                                                    .bCarLv = static_cast<uint8_t>(++car->wCarLv)};
}

bool learn(CarInfo& car, int64_t experience) {
    // The counterpart of payForLevel(): a car learns only once its gold levels are done. No
    // experience is refused as well, so feeding nothing fails.
    if (car.wCarLv < parameter(parameters::goldLevels) - 1 || experience <= 0) return false;
    const LevelLadder ladder = carLadder(table(), static_cast<int>(car.dwCarID));
    const auto reached = ladder.after({car.wCarLv, car.dwCurExp}, experience);
    // When the result is false, the car has not been changed, and callers can refuse without
    // undoing anything.
    if (!reached || car.wCarLv >= ladder.top()) return false;
    car.wCarLv = static_cast<uint16_t>(reached->level);
    car.dwCurExp = static_cast<uint32_t>(reached->experience);
    return true;
}

void feedCar(Call& call, const Car_Request& request, Car_Response& response) {
    const CarAddExpReq& wish = request.stRequestParam.stCarAddExpReq;
    Garage garage(call);
    CarInfo* car = garage.findHome(wish.dwCarIdx);
    const CarInfo* eaten = garage.findHome(wish.dwEatIdx);
    const auto* food = eaten ? table().getCarConfigByID(static_cast<int>(eaten->dwCarID)) : nullptr;
    // learn() must come last, because it changes the car as soon as it succeeds. Before it stand
    // the checks that both cars are at home and are not the same one. What the eaten car is worth
    // depends on its own level.
    if (!car || !food || car == eaten || !learn(*car, food->astExp[eaten->wCarLv].dwMaterialExp)) {
        response.wResult = refused;
        return;
    }
    // The answer is filled before the eaten car is removed. Removing moves later cars forward:
    // with cars 1, 2 and 3, a pointer to car 2 would lead to car 3 once car 1 is gone.
    response.stResponseParam.stCarAddExpRsp = {.stCarInfo = told(call, *car), .dwEatIdx = wish.dwEatIdx};
    garage.remove(wish.dwEatIdx);
}

void feedParts(Call& call, const Car_Request& request, Car_Response& response) {
    const CarEatAcceReq& wish = request.stRequestParam.stCarEatAcceReq;
    Garage garage(call);
    CarInfo* car = garage.findHome(wish.dwCarIdx);
    const AcceInfo* parts = garage.findParts(wish.dwEatID);
    const auto* row = table().getPartsConfigByID(static_cast<int>(wish.dwEatID));
    if (!car || !parts || !row || parts->dwCount < wish.dwEatNum ||
        !learn(*car, int64_t{row->dwExp} * wish.dwEatNum)) {
        response.wResult = refused;
        return;
    }
    // Worked out before the parts are taken, because addParts() may put another entry in the place
    // that parts points to.
    const uint32_t left = parts->dwCount - wish.dwEatNum;
    garage.addParts(wish.dwEatID, -static_cast<int>(wish.dwEatNum));
    response.stResponseParam.stCarEatAcceRsp = {.stCarInfo = told(call, *car),
                                                .stAcceInfo = {.dwAcceID = wish.dwEatID, .dwCount = left}};
}

// --- Turning a car into another one.

void stageUp(Call& call, const Car_Request& request, Car_Response& response) {
    const CarStargeUpReq& wish = request.stRequestParam.stCarStageUpReq;
    const std::span eaten(wish.eatCar, wish.bCarNum);
    Garage garage(call);
    CarInfo* car = garage.findHome(wish.dwCarIdx);
    const auto* row = car ? table().getCarQuality(static_cast<int>(car->dwCarID)) : nullptr;
    // Material must be at home, be another car, have the same grade and reach the level needed,
    // which the table counts from 1 and the car from 0. Its index may occur only once in the wish,
    // or one car could stand for several.
    const auto isFit = [&](uint32_t index) {
        const CarInfo* material = garage.findHome(index);
        const auto* its = material ? table().getCarInfoByCarID(static_cast<int>(material->dwCarID)) : nullptr;
        return its && material != car && its->dwGrade == row->dwGrade &&
               material->wCarLv + 1 >= row->dwMaterialLevel && std::ranges::count(eaten, index) == 1;
    };
    // The missing row is ruled out first, as isFit reads it without a check of its own. The number
    // of cars must match exactly, so none is used up needlessly.
    if (!row || car->wCarLv + 1 < row->dwNeedLevel || std::ssize(eaten) != row->dwMaterialNum ||
        !std::ranges::all_of(eaten, isFit)) {
        response.wResult = refused;
        return;
    }
    // Only the model changes. The car keeps its index, level and experience.
    car->dwCarID = static_cast<uint32_t>(row->dwNextID);
    CarStargeUpRsp& answer = response.stResponseParam.stCarStargeUpRsp;
    // The car is told before the material goes, since each removal can move it to another place in
    // the list.
    answer.stCarInfo = told(call, *car);
    for (const uint32_t index : eaten) {
        garage.remove(index);
        answer.eatCar[answer.bCarNum++] = index;
    }
}

void remake(Call& call, const Car_Request& request, Car_Response& response) {
    const CarRemakeReq& wish = request.stRequestParam.stCarRemakeReq;
    Garage garage(call);
    CarInfo* car = garage.findHome(static_cast<uint32_t>(wish.iCarIndex));
    const auto* from = car ? table().getCarInfoByCarID(static_cast<int>(car->dwCarID)) : nullptr;
    const auto* to = table().getCarInfoByCarID(wish.iTargetCarID);
    const std::span drawings(garage.info.carDrawingID, garage.info.wCarDrawingNum);
    // The car must change to another model of the same grade whose drawing the player has. Paying
    // stands last, so paint is used only when all else fits, and a failed payment is answered with
    // the plain refusal.
    if (!from || !to || from == to || from->dwGrade != to->dwGrade ||
        std::ranges::find(drawings, static_cast<uint32_t>(to->dwResID)) == drawings.end() ||
        pay(call, server::carPaint, from->dwPaint)) {
        response.wResult = refused;
        return;
    }
    car->dwCarID = static_cast<uint32_t>(wish.iTargetCarID);
    response.stResponseParam.stCarRemakeRsp = {.iCarIndex = wish.iCarIndex, .iTargetCarID = wish.iTargetCarID};
}

// --- Skins of the lots.

void skins(Call& call, const Car_Request&, Car_Response& response) {
    response.stResponseParam.stCarFetchParklotCloRsp.stParklotClotList = server::lotSkins(call);
}

void wear(Call& call, const Car_Request& request, Car_Response& response) {
    const int id = request.stRequestParam.stCarParklotClotDressReq.iID;
    ParklotClotList& owned = server::lotSkins(call);
    const std::span list(owned.astParklotCloInfo, owned.wNumber);
    // Only an id other than 0 has to be owned, so 0 can be chosen without having any skin.
    if (id && std::ranges::find(list, id, &ParklotCloInfo::iParklotCloID) == list.end()) {
        response.wResult = refused;
        return;
    }
    owned.iParklotCloID = response.stResponseParam.stCarParklotClotDressRsp.iParklotCloID = id;
}

const Answer answers[] = {{CAR_FETCH_GARAGE, fetch},      {CAR_EXPAND_GARAGE, expand},
                          {CAR_SELL_CAR, sell},           {CAR_STAR_LEVEL_UP, payForLevel},
                          {CAR_ADD_EXP, feedCar},         {CAR_EAT_ACCE, feedParts},
                          {CAR_STARGE_UP, stageUp},       {CAR_REMAKE, remake},
                          {CAR_FETCH_PARKLOT_CLO, skins}, {CAR_PARKLOT_CLOT_DRESS, wear}};

}  // namespace server::garage

// --- Functions for other features.

ParklotClotList& server::lotSkins(Call& call) {
    return call.player.state<ParklotClotList>(garage::beginSkins);
}

Garage::Garage(Call& call) : info(call.player.state<GarageInfo>(garage::begin)), call_(call) {
    // A size of 0 means that it was not set yet. expand() subtracts the same parameter to find its
    // price, so the size has to be filled in before anything uses it.
    if (!info.dwMaxNum) info.dwMaxNum = static_cast<uint32_t>(garage::parameter(parameters::newGarageRoom));
}

CarInfo* Garage::find(uint32_t index) {
    const std::span cars(info.astCarInfo, info.bNumber);
    const auto found = std::ranges::find(cars, index, &CarInfo::dwCarIdx);
    return found == cars.end() ? nullptr : &*found;
}

// Finds a car only if it stands in no lot. Selling, feeding, raising and remaking all go through
// here, so a parked car is not changed or used up while a lot refers to it.
CarInfo* Garage::findHome(uint32_t index) {
    CarInfo* car = find(index);
    return car && !garage::told(call_, *car).ullParkingUid ? car : nullptr;
}

// A new car brings its drawing with it.
void Garage::add(uint32_t carId) {
    // When the list is full, no car is added, no drawing is learned and no notice goes out.
    if (info.bNumber == std::size(info.astCarInfo)) return;
    uint32_t last = 0;
    // The new index is one above the highest present, not the number of cars, because sold cars
    // leave gaps: after 1, 2 and 5 comes 6.
    for (const CarInfo& car : std::span(info.astCarInfo, info.bNumber)) last = std::max(last, car.dwCarIdx);
    info.astCarInfo[info.bNumber++] = {.dwCarIdx = last + 1, .dwCarID = carId};
    garage::addDrawingOf(info, carId);
    Car_Notify notice{.bCommand = 12};
    notice.stNotifyParam.stNewCar.dwCarId = carId;
    call_.tell(notice);
}

void Garage::remove(uint32_t index) {
    CarInfo* const end = info.astCarInfo + info.bNumber;
    // The cars behind the removed one move forward and keep their indices, so pointers taken
    // earlier from find() must not be used any more.
    info.bNumber = static_cast<uint8_t>(
        std::remove_if(info.astCarInfo, end, [index](const CarInfo& car) { return car.dwCarIdx == index; }) -
        info.astCarInfo);
}

AcceInfo* Garage::findParts(uint32_t id) {
    const std::span parts(info.astAcceInfo, info.bAcceNum);
    const auto found = std::ranges::find(parts, id, &AcceInfo::dwAcceID);
    return found == parts.end() ? nullptr : &*found;
}

void Garage::addParts(uint32_t id, int count) {
    AcceInfo* parts = findParts(id);
    if (!parts && info.bAcceNum < std::size(info.astAcceInfo)) {
        parts = &info.astAcceInfo[info.bAcceNum++];
        *parts = {.dwAcceID = id, .dwCount = 0};
    }
    if (!parts) return;
    // The count stops at 0 and is worked out in 64 bits with a sign: 5 parts with -7 added give 0
    // instead of a huge number.
    parts->dwCount = static_cast<uint32_t>(std::max<int64_t>(0, int64_t{parts->dwCount} + count));
    // An entry without parts is overwritten by the last one, so the order of the list can change.
    // Taking away parts that the player does not have adds an empty entry above and removes it
    // here again.
    if (!parts->dwCount) *parts = info.astAcceInfo[--info.bAcceNum];
}

void server::tellGarage(Call& call) {
    Car_Response notice{.bCommand = CAR_FETCH_GARAGE};
    // fetch() does not read its request, so an empty one is enough to send the whole garage
    // without being asked.
    garage::fetch(call, {}, notice);
    call.tell(notice);
}
