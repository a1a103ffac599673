#pragma once

#include "server/Answer.h"

namespace server {

// The prosperity of the player's town. It comes from all that stands in it, what it wears, who lives there, his
// vehicles, his malls, and the places that his planes and machines have.
int prosperityOf(Call& call);
bool hasTown(Player& player);  // true once his prosperity has been counted
// Counts the prosperity anew and tells the player. Called after each request, since any may change it.
void countProsperity(Call& call);
// Lets those residents move in whose conditions the player has fulfilled by now.
void residentsMoveIn(Call& call);

}  // namespace server
