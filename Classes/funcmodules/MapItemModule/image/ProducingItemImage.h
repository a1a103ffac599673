#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

class ProducingItem;

// What the images of production buildings, fields and trees share: the countdown's clock, and the short animations
// of what the player does to them.
class ProducingItemImage : public MapItemImage {
public:
    void reset() override;
    bool isInImage(engine::Point point) override;  // also on its drop of water
    void setImage() override;
    void startTimer() override;
    void stopTimer() override;
    void showTopTips(bool show) override;
    void playOperateAni() override;
    void playOperateAniCallback() override;
    void playImmediatelyCompleteAni() override;
    void playImmediatelyCompleteAniCallback() override;
    void playFoisonAni() override;
    void playFoisonAniCallback() override;

protected:
    struct Operation {
        const char* animation = nullptr;  // none: the tap has no animation
        float y = -1;                     // its height; below 0: that of the last animation
    };
    virtual Operation operation(PelkoProtocol::ProduceState state) = 0;
    // The state that comes next when the player pays to finish this one; the same state if it can't be finished.
    virtual PelkoProtocol::ProduceState completed(PelkoProtocol::ProduceState state) { return state; }

    ProducingItem* producingItem();
    // A drop of water over a dry field or tree; in the player's own town only.
    void setWaterImage(bool show, float y);

    int timer_ = -1;
    engine::Ref<engine::Sprite> waterImage_;

private:
    using Ended = void (ProducingItemImage::*)();
    bool playOnce(engine::Sprite* sprite, const std::string& animation, Ended ended);
    static void endAnimation(engine::Sprite* sprite);
    void step(engine::Object*);
};
