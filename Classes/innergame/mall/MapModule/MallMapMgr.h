#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/Mall.records.h"
#include "engine/core/Geometry.h"

// The mall's floor and its tile grid. Of a thing that covers several tiles, the one with the largest numbers
// counts.
class MallMapMgr : public IModuleMgr {
public:
    static MallMapMgr* GetInstance();
    int GetModuleType() override { return MallMapModule; }
    bool ResetModuleData() override;

    void Enter();  // puts the floor into the scene
    void initMapData(int mallId, int expandOrder);
    void sendMallExpandReq();

    engine::Point ConvertTileToWorld(engine::Point tile);
    engine::Point ConvertWorldToTile(engine::Point world);
    engine::Point ConvertScreenToWorld(engine::Point screen);
    engine::Point ConvertIndexToTile(int index);
    int ConvertTileToIndex(engine::Point tile);

    bool IsGridEmpty(engine::Point tile, int width, int depth);
    bool IsGridFlag(int flag, engine::Point tile, int width, int depth);
    void SetGridFlag(int flag, engine::Point tile, int width, int depth);
    // Walls stand along the rows and the columns. What hangs there takes them.
    bool IsGridWall(engine::Point tile, int width, int depth, bool ofRow);
    void setGridWallTaken(engine::Point tile, int width, int depth, bool ofRow);
    void clearGridWallTaken(engine::Point tile, int width, int depth, bool ofRow);

    engine::Size getMapBGSize();
    engine::Point getMapBGPos();
    engine::Rect getValidScale();
    float getMinScale();
    float getMaxScale();

    // The customers' way from the entrance to the till.
    bool FindPath();
    const std::vector<engine::Point>& GetPath() const { return path_; }  // all tiles
    std::vector<PelkoProtocol::XYPos> GetPathConner();                   // its corners
    void DrawPath(bool find, bool playEffect);
    engine::Point getMallCheckout();  // the till's tile

    // Below a thing that is being placed: green, or red where it doesn't fit.
    void ShowItemBottom(bool fits, engine::Point tile, int width, int depth, bool onTop);
    void HideItemBottom();
    void switchDoor(bool open);

private:
    std::vector<engine::Point> path_;
};
