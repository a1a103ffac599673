#pragma once

#include "protocol/Town.records.h"
#include "server/People.h"

namespace server {

// How often the player may still dance today, and how often he has bought another dance today.
int dancesLeft(Call& call);
int dancesBought(Call& call);

// Tells the player his own stage. Called each time that he looks at his town.
void tellStage(Call& call);
// The stage of the town that the player visits. It tells whether there is a code, but not which.
PelkoProtocol::StageInfo visitStage(Call& call, uint64_t owner);

// A friend comes to dance on the player's stage, unless he is there already. False when somebody else is.
bool friendDances(Call& call, const Person& person);

}  // namespace server
