/*
 * Declares the sender of the request to enlarge the town's land.
 */
#pragma once

#include "protocol/town/Land.records.h"

struct MapBlockHandler {
    static void SendExpandRequest(int marketId);
};
