#pragma once

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "protocol/Items.records.h"

// How many of these parts become a car's experience.
QuantityChoice carPartsChoice(const PelkoProtocol::AcceInfo& parts);
