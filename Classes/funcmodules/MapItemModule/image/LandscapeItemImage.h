#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

class LandscapeItemImage : public MapItemImage {
public:
    static LandscapeItemImage* create(int itemType) { return makeImage<LandscapeItemImage>(itemType); }

    int getLayerOrder() override;  // roads lie under everything else
    void showItemTip() override { showBuildingTip(false); }
    void showItemTipForVisitor() override { showBuildingTip(false); }
    void setFlat(bool flat) override;
    bool isAniPlay() override { return true; }

private:
    bool isRoad();
};
