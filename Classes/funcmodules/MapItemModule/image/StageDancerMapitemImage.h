#pragma once

#include "Classes/funcmodules/MapItemModule/image/BaseDancerMapitemImage.h"

// Moves by itself.
class StageDancerMapitemImage : public BaseDancerMapitemImage {
public:
    static StageDancerMapitemImage* create(int itemType) { return makeImage<StageDancerMapitemImage>(itemType); }

    void startWalk() { schedule("walk", {this, &StageDancerMapitemImage::step}, 0.1f); }
    void stopWalk() { unschedule("walk"); }
    void reset() override;

private:
    void step(float);
};
