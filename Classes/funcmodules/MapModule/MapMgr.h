#pragma once

#include <memory>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/MapModule/MapData.h"

namespace engine {
class Node;
}

class MapUI;
class GuildMapUI;
class DisplayStandMap;

// The town's map: its tile grid, its ground, and how the scene lies in the window.
class MapMgr : public IModuleMgr {
public:
    static MapMgr* GetInstance();
    MapMgr();
    ~MapMgr() override;
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return MapModule; }

    // Called when a town arrives.
    virtual void initMapData(engine::Point start, int width, int length, int expansionCount);
    // After an expansion: what stands there stays.
    void resetMapData(engine::Point start, int width, int length, int expansionCount);

    virtual engine::Size getMapBGSize() { return {3900, 2790}; }
    virtual engine::Point getMapBGPos() { return {-750, -763}; }
    virtual engine::Rect getValidScale();
    virtual void SetGridFlag(TILE_FLAG flag, engine::Point anchor, int width, int length);
    virtual void SetGridFlag(int index, TILE_FLAG flag);
    virtual void ShowRoadGrid(bool) {}
    virtual std::vector<engine::Point> GetAllPos();
    virtual std::vector<engine::Point> GetAllRoadPos();

    // The grid; null before `Init`. Without one, the functions that follow return 0 or false.
    MapData* getMapData() const { return data_.get(); }
    bool IsGridEmpty(engine::Point anchor, int width, int length);
    bool IsGripValid(engine::Point anchor, int width, int length);
    bool IsGridSpaceEnough(engine::Point anchor, int width, int length, int newWidth, int newLength, int needed,
                           engine::Point& newAnchor);
    TILE_FLAG getGridFlag(engine::Point tile);
    engine::Size getMapSize();
    float getMaxScale();
    virtual float getMinScale();
    int getMapExpandMapMaxIndex();

    // The owned area's corners.
    engine::Point getScaleStartTile();
    engine::Point getScaleStart();  // in the world
    engine::Size getScaleSize();
    engine::Point getScaleLeftTile();
    engine::Point getScaleRightTile();
    engine::Point getScaleBottomTile();
    engine::Point getStartPoint();

    void Enter();  // puts the ground into the scene
    void Leave() {}
    void ShowMapGrid(bool show);
    void ShowItemBottom(bool valid, engine::Point anchor, int width, int length, bool onTop);
    void HideItemBottom();
    void ShowNpcBottom(engine::Point tile);
    void addChildUI(engine::Node* node, int depth = 0);
    void changeBackground(int id);
    int getCurBackgroundID();
    void initBgAndEdge();
    void setSceneScale();

protected:
    MapUI* mapUI() const { return mapUI_; }
    void setUp(int worldWidth, int worldHeight, MapUI* ui);

private:
    void areaChanged();

    std::unique_ptr<MapData> data_;
    engine::Ref<MapUI> mapUI_;
};

// The guild scene's map: a smaller grid with fixed roads.
class GuildMapMgr : public MapMgr {
public:
    static GuildMapMgr* GetInstance();
    bool Init() override;

    using MapMgr::initMapData;
    void initMapData(engine::Point start, int width, int length);
    engine::Point GetRandomRoadTile();
    engine::Size getMapBGSize() override { return {1300, 930}; }
    engine::Rect getValidScale() override { return {0, 0, 1300, 930}; }
    float getMinScale() override;
    void ShowRoadGrid(bool show) override;

private:
    std::vector<int> roads_;  // tile indexes
};

// How much of the display stand's ground is in view, by the size of the stand.
struct stDisplayMapData {
    float scale;
    int width, height;
};

// The display-stand scene's ground.
class DisplayStandMapMgr {
public:
    static DisplayStandMapMgr* getInstance();
    bool Init();
    void InitMapData();  // puts the ground into the scene
    void changeDisplayStandBg(int id);
    void setCurrShowMapSize(int size) { showSize_ = size; }
    const stDisplayMapData* getMapShowSize() const;  // null outside sizes 4 to 10
    float getMinScale() const;
    engine::Size getMapBGSize() const { return {3900, 2790}; }
    engine::Point getMapBGPos() const { return {-750, -763}; }
    engine::Rect getValidScale() const { return {0, 0, 2400, 1700}; }

private:
    engine::Ref<DisplayStandMap> map_;
    int showSize_ = 0;
};
