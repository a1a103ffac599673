#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"

// The mall's map and its tile grid.
class MallMapMgr : public IModuleMgr {
public:
    static MallMapMgr* GetInstance();
    int GetModuleType() override { return MallMapModule; }
    bool ResetModuleData() override;

    engine::Point ConvertTileToWorld(engine::Point tile);
    engine::Point ConvertIndexToTile(int index);
    int ConvertTileToIndex(engine::Point tile);
    bool IsGridEmpty(engine::Point tile, int width, int depth);
    engine::Size getMapBGSize();
    engine::Point getMapBGPos();
    engine::Rect getValidScale();
    float getMinScale();
    float getMaxScale();
};
