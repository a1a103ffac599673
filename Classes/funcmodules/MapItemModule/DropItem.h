#pragma once

#include "Classes/framework/layer/LayerItem.h"

// A gain on its way to the HUD. It fires "dropMaterial" with itself where it arrives.
class DropItem : public LayerItem {
public:
    static DropItem* create(int itemId, int count);

    virtual void setImage();
    // Jumps from `start` to `middle`, bounces on from there, and flies to `destination`, a place on the screen.
    // With `flag` it bounces twice, otherwise `index` + 1 times, so that the icons of one gain leave one after the
    // other.
    virtual void drop(int index, engine::Point start, engine::Point middle, engine::Point destination, bool flag);
    virtual void remove();
    virtual engine::Point _convertDest(engine::Point screen);  // where that place of the screen is on the map now

    int getItemID() const { return itemId_; }
    int getItemNum() const { return count_; }
    void playArrival() const;  // the sound that fits this gain

private:
    void afterDrop();

    int itemId_ = 0, count_ = 0;
    engine::Weak<engine::Sprite> icon_;
    engine::Point destination_;
};
