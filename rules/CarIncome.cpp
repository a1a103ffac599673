/*
 * Turns the rates of a car's level and its seconds into gold, experience and hearts. A row found
 * through the limited index of carRow feeds the constructor; shareOf and bonusOf then derive new
 * incomes by per cent, leaving the first unchanged.
 */
#include "rules/CarIncome.h"

#include <algorithm>

#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"

namespace {

constexpr int tenThousand = 10000;

// Adding divisor - 1 lifts a remainder to the next whole: 10001 by 10000 gives 2.
int64_t roundedUp(int64_t product, int divisor) {
    return product > 0 ? (product + divisor - 1) / divisor : 0;
}

}  // namespace

int carRow(const tagCar_Client& car, int level) {
    return std::min(level, car.bMaxLevel - 1);
}

const tagCarLevel* carLevel(int carId, int level) {
    const auto& table = config<ParkingConfigData>();
    const auto* car = table.getCarConfigByID(carId);
    return car ? table.getCarInfoByCarLevel(carId, carRow(*car, level)) : nullptr;
}

int carAsFood(int carId, int level) {
    const auto* car = config<ParkingConfigData>().getCarConfigByID(carId);
    // The row can be -1, which must not index the array.
    return car && carRow(*car, level) >= 0 ? car->astExp[carRow(*car, level)].dwMaterialExp : 0;
}

CarIncome::CarIncome(const tagCarLevel& level, int64_t seconds) {
    const int64_t minutes = seconds / 60, quarters = seconds / 900;
    gold = roundedUp(level.dwGoldRate * minutes, tenThousand);
    experience = roundedUp(level.dwExpRate * minutes, tenThousand);
    hearts = roundedUp(level.dwHeartRate * quarters, tenThousand);
}

CarIncome& CarIncome::operator+=(const CarIncome& more) {
    gold += more.gold;
    experience += more.experience;
    hearts += more.hearts;
    return *this;
}

CarIncome CarIncome::shareOf(const tagParkingLot_Client* lot) const {
    if (!lot) return {};
    return {roundedUp(gold * lot->dwGoldPercent, 100), roundedUp(experience * lot->dwExpPercent, 100),
            roundedUp(hearts * lot->dwHeartPercent, 100)};
}

CarIncome CarIncome::bonusOf(const tagParkingLotClothes_Client* skin) const {
    enum Attribute { moreGold = 16, moreExperience = 17, moreHearts = 18 };
    const auto bonus = [skin](int attribute, int64_t value) -> int64_t {
        // A null skin ends the loop at once. The first entry with the attribute decides; a
        // repeated one adds nothing.
        for (int i = 0; skin && i < skin->dwAttrNum; ++i) {
            if (skin->astAttr[i].dwAttrID == attribute) return roundedUp(value * skin->astAttr[i].iValue, 100);
        }
        return 0;
    };
    return {bonus(moreGold, gold), bonus(moreExperience, experience), bonus(moreHearts, hearts)};
}

int64_t stolenOf(int64_t gold, const PelkoProtocol::Parkinglot& lot) {
    int64_t stolen = 0;
    // Each thief's part is rounded down by itself: of 99 gold, two thieves with 500 each take 4 +
    // 4 = 8, not 9.
    for (int i = 0; i < lot.wStealNum; ++i) stolen += gold * lot.astStealInfo[i].dwPercent / tenThousand;
    return stolen;
}
