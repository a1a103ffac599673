#pragma once

#include "Classes/funcmodules/MapItemModule/DropItem.h"

// A gain that flies over the mall's map.
class MallDropItem : public DropItem {
public:
    engine::Point _convertDest(engine::Point screen) override;
};

// A satisfied customer's heart. It fires "EVENT_MALL_HEART_DROP_COMPLETE" where it arrives.
class MallHeartDropItem : public MallDropItem {
public:
    static MallHeartDropItem* create() { return engine::make<MallHeartDropItem>(); }
    void setImage() override;
    void remove() override;
};

class MallDropItemController {
public:
    static MallDropItemController* getInstance();
    void dropMallHeart(engine::Point from, engine::Point to);  // `from` is on the map, `to` on the screen
};
