#pragma once

#include <string_view>

#include "connection/Frames.records.h"

namespace server {

// Whether the login has the form that belongs to its account: the right app id, and a token that ends with
// `secret`. Who names no platform needs none.
bool mayLogIn(uint16_t accountType, const lynd::LYNDAuthReqBody& login, std::string_view secret);

}  // namespace server
