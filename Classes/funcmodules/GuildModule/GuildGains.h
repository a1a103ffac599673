#pragma once

#include <span>

#include "data/tables/Guilds.records.h"

// What a gift or a watering brings of an attribute; 0 for nothing.
inline int gainOf(std::span<const tagAttrAward> gains, int attribute) {
    int value = 0;
    for (const tagAttrAward& gain : gains) {
        if (gain.bAttrID == attribute) value = gain.iValue;
    }
    return value;
}
