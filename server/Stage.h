#pragma once

#include "protocol/Town.records.h"
#include "server/People.h"

namespace server {

// How often he may dance today, and how often he has bought one more.
int dancesLeft(Call& call);
int dancesBought(Call& call);

// Comes with every look at the player's own town.
void tellStage(Call& call);
// Comes with every visit. To others a number says only that there is one.
PelkoProtocol::StageInfo visitStage(Call& call, uint64_t owner);

// A friend comes to dance on the player's stage. False when somebody is there already.
bool friendDances(Call& call, const Person& person);

}  // namespace server
