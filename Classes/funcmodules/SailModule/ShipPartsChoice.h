#pragma once

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "protocol/Items.records.h"

// How many of these parts become a ship's experience.
QuantityChoice shipPartsChoice(const PelkoProtocol::AcceInfo& parts);
