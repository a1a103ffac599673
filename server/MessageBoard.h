#pragma once

#include "server/Answer.h"

namespace server {

// For the town's data.
bool hasNewMessages(Call& call);
int privateMessagesLeft(Call& call);

}  // namespace server
