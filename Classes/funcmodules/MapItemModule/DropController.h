#pragma once

#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "protocol/Items.records.h"

class BaseItem;
class MapItem;

// An icon of a gain. It starts and lands on the map, and flies to a place on the screen.
struct DropItemData {
    engine::Point start, middle, destination;
    int itemId = 0;
    int count = 0;
};

// Shows what the player gains on the map: icons jump out of the place where it was earned, bounce, and fly to the
// HUD's button that stands for them. They change no data.
class DropController : public engine::Object {
public:
    static DropController* getInstance();

    engine::Point getDestPos(int itemId);  // where on the screen such a gain flies to

    void dropItems(MapItem* item, int multiplier);  // what the item yields
    // An amount of one attribute of the player, such as gold, at a building or at any item.
    void dropItems(MapItem* item, int attribute, int value);
    void dropBaseItems(BaseItem* item, int attribute, int value);
    // The first of these shows one icon for each kind of item, side by side. The second shows several icons for
    // hearts and things, and scatters them.
    void dropItems(engine::Point point, const std::vector<PelkoProtocol::Item>& items);
    void dropItems(engine::Point point, const std::vector<PelkoProtocol::Item>& items, bool flag);
    // With `flag`, icons of hearts and things bounce only twice.
    void dropItems(const std::vector<DropItemData>& drops, bool flag);

    void clearDropItems();  // called when the player leaves the place
};
