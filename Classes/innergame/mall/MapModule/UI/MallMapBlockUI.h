#pragma once

#include "Classes/innergame/mall/MapModule/MallMapData.h"
#include "engine/core/Layer.h"
#include "engine/draw/Sprite.h"

// The mall itself: grass, walls, floor and doors, the padlock on the floor that comes next, and the arrows along
// the customers' way.
class MallMapBlockUI : public engine::Layer {
public:
    static MallMapBlockUI* create() { return engine::make<MallMapBlockUI>(); }
    bool init();

    // Chooses a set of pictures. True when it wasn't the chosen one already.
    bool setFloorId(int id) { return std::exchange(floorId_, id) != id; }
    bool setWallId(int id) { return std::exchange(wallId_, id) != id; }
    void initData(const MallMapData& map);  // draws everything anew
    void switchDoor(bool open);

    void addLock(bool enabled);
    bool isInLock(engine::Point point) const { return lock_ && lock_->boundingBox().contains(point); }
    engine::Point aboveLock() const;

    void setPathArrow(const std::vector<engine::Point>& path, engine::Point exit);
    void playPathEnterEffect();

private:
    engine::SpriteBatch* addBatch(const char* kind, int id);
    void drawWalls(const MallMapData& map, engine::SpriteBatch& walls);
    void drawFloor(const MallMapData& map, engine::SpriteBatch& floor);
    void drawGrass(const MallMapData& map, engine::SpriteBatch& grass);
    void addArrow(std::string_view frame, engine::Point tile);

    int floorId_ = 10001, wallId_ = 10001;
    engine::Ref<engine::Node> ground_, arrows_;
    engine::Weak<engine::SpriteBatch> doors_;
    engine::Weak<engine::Sprite> lock_;
    struct Door {
        engine::Point place;
        bool ofRow;
    };
    std::vector<Door> doorPlaces_;
    std::vector<engine::Point> locked_;  // the tiles that come next
};
