#pragma once

#include "server/People.h"

namespace server {

void endContest(Call& call);  // if its time is over
// The person's place in the mayors' contest, among all women or all men; 0 for none.
int contestPlaceOf(const Person& person);
int contestPlaceOf(Call& call);  // the player's place in the last contest, for a week after it

}  // namespace server
