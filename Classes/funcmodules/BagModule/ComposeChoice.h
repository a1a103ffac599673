#pragma once

#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"

// How many buildings of one entry of the bag, up to a count, make another one grow.
QuantityChoice composeChoice(const bagInfo& entry, int count);
