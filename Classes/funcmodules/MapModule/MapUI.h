#pragma once

#include "engine/core/Layer.h"
#include "engine/draw/Sprite.h"

class MapMgr;

// The ground: its picture, the grid of the owned tiles, and the marks under an item that is being placed.
class MapUI : public engine::Layer {
public:
    static MapUI* create() { return engine::make<MapUI>(); }

    virtual void changeBackground(int id);
    int getCurBackgroundID() const { return backgroundId_; }
    void initGrid();  // one box for each owned tile, when it is shown
    void ShowMapGrid(bool show);
    void ShowItemBottom(bool valid, engine::Point anchor, int width, int length, bool onTop);
    void HideItemBottom();
    void ShowNpcBottom(engine::Point tile);

protected:
    virtual MapMgr* manager() const;
    // A mall's map replaces these: the corners of the tiles to draw, a tile's place in the world, the items'
    // layer.
    virtual std::vector<engine::Point> tileCorners() const;
    virtual engine::Point worldOf(engine::Point tile) const;
    virtual engine::Layer* itemLayer() const;
    virtual float tileScale() const { return 1; }
    // A ground picture is large and used only here, so the texture cache doesn't keep it. Without the file there
    // is no ground.
    void showBackground(std::string_view file, float scale, engine::Point position);
    // Shows a ground with its woods. `landLength` is how many tiles the land goes on before the sea begins, and
    // `bare` where nothing grows.
    void showGround(int id, engine::Point position, float landLength, engine::Rect bare = {});

private:
    void addMarker(std::string_view picture, engine::Point tile, bool onTop);

    engine::Ref<engine::Sprite> background_;
    engine::Ref<engine::Node> grid_, woods_;
    std::vector<engine::Ref<engine::Sprite>> markers_;
    int backgroundId_ = 0;
};

// The guild's ground has one picture, and shows its roads.
class GuildMapUI : public MapUI {
public:
    static GuildMapUI* create() { return engine::make<GuildMapUI>(); }
    bool init();
    void ShowRoadMapGrid(bool show);

protected:
    MapMgr* manager() const override;

private:
    engine::Ref<engine::Node> roads_;
};

// The display stand's ground is a picture alone.
class DisplayStandMap : public MapUI {
public:
    static DisplayStandMap* create() { return engine::make<DisplayStandMap>(); }
    bool init();
    void changeBackground(int id) override;  // 0 = the first one
};
