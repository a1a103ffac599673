#pragma once

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/SailModule/SailData.h"

// How many of these parts a ship is fed; see `SailMgr::setMaterial`.
QuantityChoice shipPartsChoice(const DockUpgradeMaterial& parts);
