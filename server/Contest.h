#pragma once

#include "server/People.h"

namespace server {

void endContest(Call& call);  // if its time is over
// The place in the mayors' contest that ended last, among all women or all men; 0 for none.
int contestPlaceOf(Call& call, const Person& person);
int contestPlaceOf(Call& call);  // the player's

}  // namespace server
