#pragma once

#include "server/Answer.h"

namespace server {

// Gives the player the diamonds of the offer that he has chosen; 0 stands for the smallest offer. Only one offer a
// day can be bought: for any more this returns false, and the player reads why.
bool sellDiamonds(Call& call, int diamonds);

// How many days the player's month card is still good for, today included. The first call of a day also gives him
// the diamonds that the card brings daily.
int monthCardDays(Call& call);

}  // namespace server
