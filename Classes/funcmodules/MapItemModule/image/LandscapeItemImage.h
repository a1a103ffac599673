#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

class LandscapeItemImage : public MapItemImage {
public:
    static LandscapeItemImage* create(int itemType) { return makeImage<LandscapeItemImage>(itemType); }

    void setImage() override;
    int getLayerOrder() override { return isRoad_ ? -1 : 0; }  // roads lie under everything else
    void showItemTip() override { showBuildingTip(false); }
    void showItemTipForVisitor() override { showBuildingTip(false); }
    void setFlat(bool flat) override;
    bool isAniPlay() override { return true; }

private:
    bool isRoad_ = false;  // kept, since sorting the items asks for it very often
};
