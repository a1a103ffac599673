/*
 * Keeps roads out of the flat view; `setImage` reads from the config whether this is one before
 * the base class draws.
 */
#include "Classes/funcmodules/MapItemModule/image/LandscapeItemImage.h"

#include "data/tables/BuildingConfigData.h"

void LandscapeItemImage::setImage() {
    isRoad_ = config() && config()->bRoad == 1;
    MapItemImage::setImage();
}

void LandscapeItemImage::setFlat(bool flat) {
    if (config()) MapItemImage::setFlat(flat && !isRoad_);
}
