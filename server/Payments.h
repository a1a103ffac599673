#pragma once

#include "server/Answer.h"

namespace server {

// The player has chosen an offer, the smallest one with 0: its diamonds are his. False after the day's first one,
// and he reads why.
bool sellDiamonds(Call& call, int diamonds);

// How many days the player's month card is still good for, today included. Its diamonds of the day come along.
int monthCardDays(Call& call);

}  // namespace server
