#pragma once

#include "server/People.h"

namespace server {

void writeToPlayer(Call& call, const Person& person, std::string_view text);  // in private

}  // namespace server
