#pragma once

#include <string_view>

#include "server/Answer.h"

namespace server {

// A friend gets this text of the feed table through the login platform. He comes by in a while and does what it
// asks for.
void friendReads(Call& call, std::string_view text);

}  // namespace server
