#pragma once

#include "engine/core/Node.h"

namespace engine {

// The oldest message box that nobody has closed: drawn over the scene, it takes every finger. Null when none is
// open.
Node* openMessageBox();
void closeMessageBox();

}  // namespace engine
