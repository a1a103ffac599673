#pragma once

#include "server/Answer.h"

namespace server {

// Both are told with the town's data.
bool hasNewMessages(Call& call);
int privateMessagesLeft(Call& call);

}  // namespace server
