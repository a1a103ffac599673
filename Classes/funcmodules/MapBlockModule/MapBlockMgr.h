#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"

// The blocks by which the owned area grows, with their frames and the map's edge.
class MapBlockMgr : public IModuleMgr {
public:
    static MapBlockMgr* GetInstance();
    int GetModuleType() override { return MapBlockModule; }
    bool ResetModuleData() override;

    using IModuleMgr::Init;
    void Init(engine::Point start, int width, int length);
    engine::Size getBlockSize();  // the owned area in tiles
    engine::Point getStartPoint();
    void changeEdge(int edgeId);

    void Enter();
};
