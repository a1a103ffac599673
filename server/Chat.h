#pragma once

#include "server/People.h"

namespace server {

void writeToPlayer(Call& call, const Person& person, std::string_view text);  // a private message from that person

}  // namespace server
