#pragma once

#include <random>

#include "protocol/Items.records.h"
#include "server/Answer.h"

namespace server {

// What customers ask for and traders offer: goods that the player's town can produce, mostly simple ones.
PelkoProtocol::Item someGoods(Call& call, std::mt19937& chance);

}  // namespace server
