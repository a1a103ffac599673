#pragma once

#include "connection/Frames.records.h"

namespace server {

// Whether the login has the form that belongs to its account: the right app id, and a token. Any token will do.
bool mayLogIn(uint16_t accountType, const lynd::LYNDAuthReqBody& login);

}  // namespace server
