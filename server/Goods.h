#pragma once

#include <random>

#include "protocol/Items.records.h"
#include "server/Answer.h"

namespace server {

// What customers ask for and traders offer: goods that a town of the player's level can know, the simple ones
// first.
PelkoProtocol::Item someGoods(Call& call, std::minstd_rand& chance);

}  // namespace server
