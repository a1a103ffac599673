#pragma once

#include "Classes/funcmodules/MapItemModule/image/BaseDancerMapitemImage.h"

// Moves by itself.
class StageDancerMapitemImage : public BaseDancerMapitemImage {
public:
    static StageDancerMapitemImage* create(int itemType) { return makeImage<StageDancerMapitemImage>(itemType); }

    void startWalk();
    void stopWalk();
    void reset() override;
    void onEnter() override;

private:
    void step(float);

    bool walks_ = false;
};
