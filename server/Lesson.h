#pragma once

#include <atomic>

#include "protocol/Town.records.h"
#include "server/Answer.h"

namespace server {

// Whether players who come for the first time begin with the tutorial.
inline std::atomic<bool> newPlayersLearn = false;
bool isLearning(Player& player);
void hasChosenGender(Player& player);

// The town as its steps need it: a mill and a bakery that wait for supplies, and empty fields.
void prepareLesson(PelkoProtocol::BuildingInfo& town);

}  // namespace server
