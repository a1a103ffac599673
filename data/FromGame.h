#pragma once

#include <cstdint>

// What tables and the player's data want of the game's features, which lie above them: the game fills it in before
// it starts.
struct FromGame {
    void (*attributeChanges)(int id, int32_t before, int32_t value);  // shows it; called before it is stored
    bool (*isCrewOfPort)(int npcId);
    bool (*isCrewOfMooredShip)(int npcId);
    bool (*isCrewOfTour)(int npcId);
    bool (*isMapPointOpen)(int pointId);
};
inline FromGame fromGame;
