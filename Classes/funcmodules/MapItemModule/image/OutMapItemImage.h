#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

// What adorns the land outside the owned area: a picture, or an animation alone.
class OutMapItemImage : public MapItemImage {
public:
    static OutMapItemImage* create(int itemType) { return makeImage<OutMapItemImage>(itemType); }

    bool isInImage(engine::Point) override { return false; }
    void setImage() override;
    void setFlatImage() override {}
    void setMainAni(bool play) override;
    bool isAniPlay() override { return true; }

private:
    bool isPureAni();
    void makeFirstAni();
};
