/*
 * Maps a building's main class to its resting state: production, farmland and fruit trees have one
 * of their own, and any other class gets STATE_STANDING.
 */
#pragma once

#include "data/tables/BuildingConfigData.h"
#include "protocol/ProduceState.h"

// A building's state when it has nothing to do.
inline PelkoProtocol::ProduceState idleState(const tagBuilding_Client& building) {
    switch (building.bMainClass) {
        case BUILDING_PRODUCTION:
            return PelkoProtocol::STATE_WANTS_SUPPLY;
        case BUILDING_FARMLAND:
            return PelkoProtocol::STATE_FIELD_EMPTY;
        case BUILDING_FRUIT_TREE:
            return PelkoProtocol::STATE_TREE_DRY;
        default:
            return PelkoProtocol::STATE_STANDING;
    }
}
