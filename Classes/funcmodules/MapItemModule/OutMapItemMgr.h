#pragma once

#include <vector>

#include "Classes/funcmodules/MapItemModule/BallonMapitem.h"
#include "Classes/funcmodules/MapItemModule/OutMapItem.h"
#include "engine/draw/Sprite.h"

class BallonMapitem;

// What stands outside the owned area: in the town of the NPCs its port and parking lot, and the balloon.
class OutMapItemMgr : public engine::Object {
public:
    void setOutMapData();  // for the town on screen
    void setBallonMapData();
    void removeBallonMapitem();
    BallonMapitem* getBallonMapitem() const { return balloon_; }
    void removeAll();

private:
    void addPort();
    void addParkingLot();
    void add(int buildingId, engine::Point tile);
    void addAnimation(int id, engine::Point tile);
    void removeOutMapitem();

    std::vector<engine::Ref<OutMapItem>> items_;
    engine::Ref<BallonMapitem> balloon_;
    engine::Ref<engine::Sprite> sea_;
};
