#pragma once

#include <string_view>

#include "server/Answer.h"
#include "server/People.h"

namespace server {

// What medals are for. Those of one kind share their picture in the medal table.
inline constexpr const char *bakes = "medal_bread", *harvests = "medal_tree", *helps = "medal_friend",
                            *builds = "medal_build", *sails = "medal_ship";

// The player has done this deed once more.
void countForMedals(Call& call, std::string_view deed);
// He has bought so many of a building. Medals count the houses among them, and no others.
void countHousesForMedals(Call& call, int buildingId, int count = 1);
bool medalRewardWaits(Call& call);  // a medal is complete, and he hasn't taken what it brings
int medalPointsOf(Call& call, const Person& person);

}  // namespace server
