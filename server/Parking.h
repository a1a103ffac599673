#pragma once

#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "protocol/login/Login.records.h"
#include "server/Answer.h"
#include "server/People.h"

namespace server {

// The lots of a town that the player visits.
PelkoProtocol::ParkinglotInfo visitLots(Call& call, const Person& owner);

// A friend parks in one of the player's free lots. Returns the kind of his car; 0 when there is no room for it.
uint32_t friendParks(Call& call, const Person& guest);
bool hasCarFrom(Call& call, const Person& guest);  // in one of the player's lots

// The skins for lots that the player owns, and the one in use.
PelkoProtocol::ParklotClotList& lotSkins(Call& call);

// Tell how often the player has parked today, and how often he may; and how often he may still steal.
void tellParking(Call& call, PelkoProtocol::LoginResponse& login);
void tellThefts(Call& call, PelkoProtocol::CollectLoveRemainTimes& times);

// Tells the garage without being asked, because a car has come home by itself.
void tellGarage(Call& call);

// The player's cars. One that is out can't be changed or sold.
struct Garage {
    explicit Garage(Call& call);
    PelkoProtocol::CarInfo* find(uint32_t index);      // null for none
    PelkoProtocol::CarInfo* findHome(uint32_t index);  // the same; null when it is out, too
    void add(uint32_t carId);                          // the player hears of it
    void remove(uint32_t index);
    PelkoProtocol::AcceInfo* findParts(uint32_t id);  // null for none
    void addParts(uint32_t id, int count);

    PelkoProtocol::GarageInfo& info;

private:
    Call& call_;
};

}  // namespace server
