#pragma once

#include "Classes/funcmodules/MapItemModule/image/BaseDancerMapitemImage.h"

// A dancer on a stage. He has a timer of his own, since nobody else makes him take his steps.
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
