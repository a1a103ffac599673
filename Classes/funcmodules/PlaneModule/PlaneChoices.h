#pragma once

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "protocol/Items.records.h"

// How many of these parts become a plane's experience.
QuantityChoice planePartsChoice(const PelkoProtocol::AcceInfo& parts);
// How much of the goods to load onto a tour flight, always a multiple of `step`. The window stays open.
QuantityChoice tourGoodsChoice(const PelkoProtocol::AcceInfo& goods, int flight, int step);
