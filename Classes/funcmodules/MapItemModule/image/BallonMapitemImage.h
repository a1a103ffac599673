#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

// The balloon that takes an order's goods away.
class BallonMapitemImage : public MapItemImage {
public:
    static BallonMapitemImage* create(int itemType) { return makeImage<BallonMapitemImage>(itemType); }

    void reset() override;
    void setImage() override;
    void playAni();  // off with the goods and back, in 15 seconds
    void playNormalState();

private:
    void onActionBack();

    engine::Point restingPlace_;
};
