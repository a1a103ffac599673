#pragma once

#include <vector>

#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "data/tables/Common.records.h"
#include "server/People.h"
#include "server/Today.h"

namespace server {

// Whether this help costs the player none of his daily times, since that friend has asked for it.
bool isFreeHelp(Call& call, PelkoProtocol::ENROLL_TYPE kind, const Person& person);
// He has helped: it counts for his reward, and who had asked says thank you.
void hasHelped(Call& call, PelkoProtocol::ENROLL_TYPE kind, const Person& person);
// What that day's help has earned him and he hasn't collected.
std::vector<tagGeneralThing> helpRewardsLeft(const Today& day);

}  // namespace server
