#pragma once

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "protocol/Items.records.h"

// How much of a material goes to a guild task, or to a reward task.
QuantityChoice guildMaterialChoice(const PelkoProtocol::AcceInfo& material);
QuantityChoice guildMaterialChoice(const PelkoProtocol::AcceInfo& material, int rewardTask);
