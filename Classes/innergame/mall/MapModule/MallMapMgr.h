#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/Mall.records.h"
#include "Classes/innergame/mall/MapModule/MallPathFindingMgr.h"

namespace engine {
class Node;
}

class MallMapBlockUI;
class MallMapExpandDialog;
class MallMapUI;

// The mall's floor: its tile grid, the customers' way, how it is drawn, and how it grows.
class MallMapMgr : public IModuleMgr {
public:
    static MallMapMgr* GetInstance();
    MallMapMgr();
    ~MallMapMgr() override;
    bool Init() override;
    int GetModuleType() override { return MallMapModule; }

    void Enter();  // puts the floor into the scene
    void initMapData(int mallId, int expandOrder);
    void expandMap(int mallId, int expandOrder);  // what stands there stays
    void changeBackground(int id);
    void changeFloor(int id);
    void changeWall(int id);

    // --- The grid, see `MallMapData`.

    const MallMapData& getMapData() const { return map_; }
    engine::Point ConvertTileToWorld(engine::Point tile) const { return map_.ConvertTileToWorld(tile); }
    engine::Point ConvertWorldToTile(engine::Point world) const { return map_.ConvertWorldToTile(world); }
    engine::Point ConvertWorldToScreen(engine::Point world) const;
    engine::Point ConvertScreenToWorld(engine::Point screen) const;
    engine::Point ConvertIndexToTile(int index) const { return MallMapData::ConvertIndexToTile(index); }
    int ConvertTileToIndex(engine::Point tile) const { return MallMapData::ConvertTileToIndex(tile); }

    bool IsGridEmpty(engine::Point tile, int width, int depth) const {
        return map_.IsGridEmpty(tile, width, depth);
    }
    bool IsGripValid(engine::Point tile, int width, int depth) const {
        return map_.IsGridValid(tile, width, depth);
    }
    bool IsGridFlag(MALL_TILE_FLAG flag, engine::Point tile, int width, int depth) const {
        return map_.IsGridFlag(flag, tile, width, depth);
    }
    MALL_TILE_FLAG getGridFlag(engine::Point tile) const { return map_.GetTileFlag(tile); }
    void SetGridFlag(MALL_TILE_FLAG flag, engine::Point tile, int width, int depth) {
        map_.SetGridFlag(flag, tile, width, depth);
    }
    bool IsGridWall(engine::Point tile, int width, int depth, bool ofRow) const {
        return map_.IsGridWall(tile, width, depth, ofRow);
    }
    bool setGridWallTaken(engine::Point tile, int width, int depth, bool ofRow) {
        return map_.setGridWallTaken(tile, width, depth, ofRow);
    }
    bool clearGridWallTaken(engine::Point tile, int width, int depth, bool ofRow) {
        return map_.clearGridWallTaken(tile, width, depth, ofRow);
    }

    engine::Size getMapSize() const { return MallMapData::getMapSize(); }
    engine::Size getMapBGSize() const { return {2600, 1860}; }
    engine::Point getMapBGPos() const { return {-100, 110}; }
    engine::Rect getValidScale() const { return map_.getValidScale(); }
    float getMinScale() const { return map_.getMinScale(); }
    float getMaxScale() const { return MallMapData::getMaxScale(); }

    // --- The customers' way from the entrance to the till.

    engine::Point getMallStart() const { return map_.entrance(); }
    engine::Point getMallEnd() const { return map_.exit(); }
    engine::Point getMallWait() const { return map_.wait(); }
    engine::Point getMallCheckout() const { return map_.checkout(); }  // the till's tile
    bool FindPath();
    const std::vector<engine::Point>& GetPath() const { return paths_.GetPath(); }  // all tiles
    std::vector<PelkoProtocol::XYPos> GetPathConner() const;                        // its corners
    void DrawPath(bool find, bool playEffect);

    // --- What is drawn.

    void ShowMapGrid(bool show);
    // Below a thing that is being placed: green, or red where it doesn't fit.
    void ShowItemBottom(bool fits, engine::Point tile, int width, int depth, bool onTop);
    void HideItemBottom();
    void switchDoor(bool open);
    void addChildUI(engine::Node* node, int z = 0);

    // --- Growing. It shows for the player's own malls alone.

    void showLock();
    void onPrestigeChanged();
    void onClickScene(engine::Point point);  // in the scene layer's space
    void sendMallExpandReq();
    void processMallExpandReq(int mallId, int expandOrder);  // called when the mall has grown
    void showExpandDialog();

private:
    int nextOrder() const;
    bool mayGrow() const;  // the mall's prestige is enough
    void showMap();
    void redraw();
    void setSceneScale();

    MallMapData map_;
    MallPathFindingMgr paths_;
    engine::Ref<MallMapUI> ui_;
    engine::Ref<MallMapBlockUI> blockUI_;
    engine::Ref<MallMapExpandDialog> dialog_;
};

inline MallMapMgr* mallMap() {
    return MallMapMgr::GetInstance();
}
