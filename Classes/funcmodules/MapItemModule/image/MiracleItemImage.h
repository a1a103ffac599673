/*
 * Gives miracles their own choice of picture, parts that play, and a tip that tells the level even
 * at level 1.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

class MiracleItemImage : public MapItemImage {
public:
    static MiracleItemImage* create(int itemType) { return makeImage<MiracleItemImage>(itemType); }

    void showItemTip() override { showBuildingTip(true); }
    void showItemTipForVisitor() override { showBuildingTip(true); }
    bool isAniPlay() override { return true; }
    std::string _getBuildingImage() override;
};
