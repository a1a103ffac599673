#pragma once

#include <string>

#include "server/Answer.h"

namespace server {

// Where the game shows the player something else than the server keeps for him: a line each. To be asked while his
// own town is shown, and nothing is under way.
std::string differences(Call& call, bool withWork);

}  // namespace server
