#pragma once

#include "server/Answer.h"

namespace server {

// Gives the player the diamonds of the offer that he has chosen; 0 stands for the smallest offer. False after the
// day's first one, and he reads why.
bool sellDiamonds(Call& call, int diamonds);

// How many days the player's month card is still good for, today included. Its diamonds of the day come along.
int monthCardDays(Call& call);

}  // namespace server
