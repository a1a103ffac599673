#pragma once

#include "data/player/PlayerAttributes.h"

namespace DataUtils {

// Whether an item id stands for an attribute of the player. Such an item doesn't go into the warehouse.
constexpr bool isSpecItemID(int id) {
    return (id >= BASEINFO_TYPE_GOLD && id <= BASEINFO_TYPE_EXP) || id == BASEINFO_TYPE_MEDAL;
}

}  // namespace DataUtils
