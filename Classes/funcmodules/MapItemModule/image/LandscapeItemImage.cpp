#include "Classes/funcmodules/MapItemModule/image/LandscapeItemImage.h"

#include "data/tables/BuildingConfigData.h"

bool LandscapeItemImage::isRoad() {
    return config() && config()->bRoad == 1;
}

int LandscapeItemImage::getLayerOrder() {
    return isRoad() ? -1 : 0;
}

void LandscapeItemImage::setFlat(bool flat) {
    if (config()) MapItemImage::setFlat(flat && !isRoad());
}
