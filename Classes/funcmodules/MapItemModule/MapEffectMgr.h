#pragma once

#include <vector>

#include "engine/core/Object.h"

class BaseMapEffect;

// What moves over a map: clouds, a rainbow, rain. Each belongs to a row of the backgrounds' table.
class MapEffectMgr : public engine::Object {
public:
    static MapEffectMgr* getInstance();  // the town's; a display stand has one of its own
    MapEffectMgr();
    ~MapEffectMgr() override;

    void AddEffectById(int id);  // does nothing if the effect is there already
    void RemoveEffectById(int id);
    void RemoveAllEffect();
    void RefreshEffectPostion();  // called when the owned area has grown

private:
    std::vector<engine::Ref<BaseMapEffect>> effects_;
};
