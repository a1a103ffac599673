#pragma once

#include "server/Answer.h"

namespace server {

int bottlesLeft(Call& call);  // that the player may still fish today

}  // namespace server
