#pragma once

#include "Classes/framework/layer/LayerItem.h"

// A gain on its way to the HUD. It fires "dropMaterial" with itself where it arrives.
class DropItem : public LayerItem {
public:
    static DropItem* create(int itemId, int count) {
        auto* const item = engine::make<DropItem>();
        item->itemId_ = itemId;
        item->count_ = count;
        return item;
    }

    int getItemID() const { return itemId_; }
    int getItemNum() const { return count_; }

private:
    int itemId_ = 0, count_ = 0;
};
