#pragma once

#include "server/People.h"

namespace server {

void endContest(Call& call);  // if its time is over
// In the mayors' contest, among all women or all men; 0 for none.
int contestPlaceOf(const Person& person);
int contestPlaceOf(Call& call);  // in the last one, for a week

}  // namespace server
