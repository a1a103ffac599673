#pragma once

#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

// The player's own town on stage: its ground, its lawn of 50 x 50 tiles, and whatever a test puts there. The
// windows lie over it.
class TownGame : public PlayerFixture {
protected:
    TownGame();
    ~TownGame() override;

    // Tiles counted from the furthest one of the town; an item stands at its nearest one.
    template <class Item>
    Item* place(int building, engine::Point tile, int state = 1, int direction = 0, int level = 1) {
        Item* item = Item::create(kindOf(building));
        put(item, building, tile, state, direction, level);
        return item;
    }
    static engine::Point tile(int x, int y) {
        return {60.f + static_cast<float>(x), 60.f + static_cast<float>(y)};
    }
    MapItemLayer* layer() const;
    const std::vector<engine::Ref<MapItem>>& items() const { return items_; }

    SharedLayers shared{scene};

private:
    static int kindOf(int building);
    void put(MapItem* item, int building, engine::Point tile, int state, int direction, int level);

    std::vector<engine::Ref<MapItem>> items_;
};
