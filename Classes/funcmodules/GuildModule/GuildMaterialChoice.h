#pragma once

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "protocol/Items.records.h"

// The question how much of a material the player hands in for a guild task, or for a reward task.
QuantityChoice guildMaterialChoice(const PelkoProtocol::AcceInfo& material);
QuantityChoice guildMaterialChoice(const PelkoProtocol::AcceInfo& material, int rewardTask);
