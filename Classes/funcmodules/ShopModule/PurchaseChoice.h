#pragma once

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "protocol/Items.records.h"

// How many of a commodity to buy. What isn't on offer can be looked at only.
QuantityChoice purchaseChoice(const PelkoProtocol::AcceInfo& commodity);
