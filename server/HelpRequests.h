#pragma once

#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "server/People.h"

namespace server {

// Whether this help costs the player none of his daily times, since that friend has asked for it.
bool isFreeHelp(Call& call, PelkoProtocol::ENROLL_TYPE kind, const Person& person);
// He has helped: it counts for his reward, and who had asked says thank you.
void hasHelped(Call& call, PelkoProtocol::ENROLL_TYPE kind, const Person& person);

}  // namespace server
