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

    // Draws the lawn anew, without its edge. Called when a town arrives, and whenever it has grown.
    using IModuleMgr::Init;
    void Init(engine::Point start, int width, int length);
    void Enter();  // puts the lawn onto the ground
    void Leave() {}

    void expandBlock(int marketId);  // asks the server for the next block; `marketId` is the shop's entry
    void resetData(int length, int width, int lastBlock);
    void changeGround(int backgroundId);
    void changeEdge(int edgeId);

    engine::Size getBlockSize() const { return size_; }     // in tiles, x and y
    engine::Point getStartPoint() const { return start_; }  // the land's tile that is furthest back
    void showExpandDialog();

private:
    engine::Ref<MapBlockUI> ui_;
    engine::Ref<MapExpandDialog> dialog_;
    engine::Point start_;
    engine::Size size_;
};
