#pragma once

#include "server/People.h"

namespace server {

// How many slots a person's display stand has; 0 for none.
int standCapacityOf(Call& call, const Person& person);
// What a car, ship or plane adds to the prosperity; 0 for anything else.
uint32_t prosperityOfMachine(uint32_t id, int level);
int likesLeft(Call& call);          // that the player may still give today
int prosperityOfStand(Call& call);  // what the places of the player's stand add to it
int prosperityOfStand(Call& call, const Person& person);

}  // namespace server
