#pragma once

#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"

// The question how many buildings of a bag's entry, at most `count`, the player feeds to the one in the compose
// window.
QuantityChoice composeChoice(const bagInfo& entry, int count);
