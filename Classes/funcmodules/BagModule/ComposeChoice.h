#pragma once

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "protocol/Items.records.h"

// How many buildings of a kind from the bag to compose another one of.
QuantityChoice composeChoice(const PelkoProtocol::AcceInfo& buildings);
