#pragma once

#include <vector>

#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "data/tables/Common.records.h"
#include "server/People.h"
#include "server/Today.h"

namespace server {

// Whether this help costs the player none of his daily times, since that friend has asked for it.
bool isFreeHelp(Call& call, PelkoProtocol::ENROLL_TYPE kind, const Person& person);
// The player has helped a friend: it counts for his reward, and if the friend had asked for it, he says thank you.
void hasHelped(Call& call, PelkoProtocol::ENROLL_TYPE kind, const Person& person);
// A friend helps in the player's town, or parks there, and is then listed among those who did. Returns whether
// there was anything for him to do. `workshop` is the kind that he was asked to help in, if any.
bool comesToHelp(Call& call, PelkoProtocol::ENROLL_TYPE kind, const Person& person, uint32_t workshop = 0);
// The rewards that the player has earned with that day's help and hasn't collected.
std::vector<tagGeneralThing> helpRewardsLeft(const Today& day);

}  // namespace server
