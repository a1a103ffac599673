#pragma once

#include <span>

#include "data/tables/Common.records.h"
#include "server/Answer.h"

namespace server {

// Ids of the player's attributes that the server itself works with.
enum AttributeId {
    gold = 1,
    greenPoints = 2,
    hearts = 3,
    diamonds = 4,
    experience = 5,
    level = 6,
    prosperity = 7,
    highestProsperity = 8,
    everPaid = 9,  // lifts the VIP level
    charm = 13,
    charmLevel = 14,
    medalPoints = 16,
    superMayorUntil = 19,
    silver = 20,
    planePaint = 21,
    prestige = 22,        // the mansion's prestige level follows from it
    prestigePoints = 23,  // what the player can spend
    buildingCards = 24,
    carPaint = 25,
    shipPaint = 26,
    showroomCards = 27,
};

// Goods have higher ids.
constexpr bool isAttribute(int id) {
    return id >= 0 && id < 200;
}
int32_t& attribute(Player& player, int id);
// The refusal for a player who has too little of what he pays with.
constexpr uint16_t tooLittle(int payType) {
    switch (payType) {
        case gold:
            return PelkoProtocol::tooLittleGold;
        case hearts:
            return PelkoProtocol::tooFewHearts;
        case diamonds:
            return PelkoProtocol::tooFewDiamonds;
        case prestigePoints:
            return PelkoProtocol::tooFewPrestigePoints;
        default:
            return PelkoProtocol::refused;
    }
}
// Changes an attribute by that much and tells the player. Enough experience lifts the player's level, which uses
// that experience up and brings diamonds. Enough charm lifts his charm level.
void addToAttribute(Call& call, int id, int by);
// Takes a price out of an attribute. Returns 0, or why the player can't pay: then nothing is taken.
uint16_t pay(Call& call, int id, int64_t price);
// What the player gets, be it an attribute, goods or anything else that he can own.
void give(Call& call, int id, int count);
void give(Call& call, std::span<const tagGeneralThing> things);  // tells him about all together

}  // namespace server
