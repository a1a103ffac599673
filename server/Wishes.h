#pragma once

#include "server/Answer.h"

namespace server {

// How many wishes of friends the player may still grant today, when that has changed without his asking.
void tellGrantsLeft(Call& call);

}  // namespace server
