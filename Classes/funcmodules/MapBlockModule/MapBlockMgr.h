#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"

class MapBlockUI;
class MapExpandDialog;

// The owned area of the town: its size, its lawn with the edge around it, and its growth block by block.
class MapBlockMgr : public IModuleMgr {
public:
    static MapBlockMgr* GetInstance();
    MapBlockMgr();
    ~MapBlockMgr() override;
    int GetModuleType() override { return MapBlockModule; }
    bool Finalize() override;

    // When a town arrives, and whenever it has grown. Draws the lawn anew, without its edge.
    using IModuleMgr::Init;
    void Init(engine::Point start, int width, int length);
    void Enter();  // puts it onto the ground
    void Leave() {}

    void expandBlock(int marketId);  // asks the server for it; the shop's entry
    void resetData(int length, int width, int lastBlock);
    void changeEdge(int edgeId);

    engine::Size getBlockSize() const { return size_; }     // in tiles, x and y
    engine::Point getStartPoint() const { return start_; }  // the furthest tile
    void showExpandDialog();

private:
    engine::Ref<MapBlockUI> ui_;
    engine::Ref<MapExpandDialog> dialog_;
    engine::Point start_;
    engine::Size size_;
};
