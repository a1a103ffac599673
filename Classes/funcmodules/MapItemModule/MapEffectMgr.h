#pragma once

#include "engine/core/Object.h"

// What drifts over the town: clouds, rain, a rainbow.
class MapEffectMgr : public engine::Object {
public:
    static MapEffectMgr* getInstance();
    void AddEffectById(int id);
    void RemoveEffectById(int id);
    void removeAllEffects();
    void placeAgain();  // the owned area has grown
};
