#pragma once

#include "server/Answer.h"

namespace server {

// The payment service has got the money: the diamonds are the player's, with what the offer adds to them. 0 stands
// for the smallest offer.
void sellDiamonds(Call& call, int diamonds);

// How many days the player's month card is still good for, today included. Its diamonds of the day come along.
int monthCardDays(Call& call);

}  // namespace server
