#pragma once

#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "server/Answer.h"

namespace server {

// What the player has chosen to show of himself. What others count for him is filled in when somebody asks.
PelkoProtocol::FetchPersonRsp& profileOf(Player& player);

}  // namespace server
