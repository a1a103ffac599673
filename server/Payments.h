#pragma once

#include "server/Answer.h"

namespace server {

// Gives the player the diamonds of the offer that he has chosen, as far as the day still has so many; 0 stands for
// the smallest offer. Once the day has none left, this returns false, and the player reads why.
bool sellDiamonds(Call& call, int diamonds);

// How many days the player's month card is still good for, today included. The first call of a day also gives him
// the diamonds that the card brings daily.
int monthCardDays(Call& call);

}  // namespace server
