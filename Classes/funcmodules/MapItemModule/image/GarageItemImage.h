#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

// The garage beside the parking lots. Nobody taps it.
class GarageItemImage : public MapItemImage {
public:
    static GarageItemImage* create(int itemType) { return makeImage<GarageItemImage>(itemType); }

    bool isInImage(engine::Point) override { return false; }
    void setMainAni(bool) override {}
    bool isAniPlay() override { return true; }
};
