/*
 * Replaces the base image's choice of picture, hit outline, moving parts and offset with the
 * mansion's own.
 */
#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

// The mansion, in the skin that the player has chosen.
class MainBuildItemImage : public MapItemImage {
public:
    static MainBuildItemImage* create(int itemType) { return makeImage<MainBuildItemImage>(itemType); }

    // True puts the level in the tip even at level 1, where the base class can leave it out.
    void showItemTipForVisitor() override { showBuildingTip(true); }
    std::string getFlatFileName() override { return "Map/box_mainbuilding.png"; }
    void setMainAni(bool play) override;
    bool isAniPlay() override { return true; }
    std::string _getBuildingImage() override;
    void setOffsetByDir(int direction) override;

protected:
    std::string hitRangeName() override;

private:
    void playSkinPart(engine::Ref<engine::Sprite>& sprite, const MovingPart& part, bool play);
};
