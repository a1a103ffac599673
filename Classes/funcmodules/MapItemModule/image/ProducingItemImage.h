#pragma once

#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

class ProducingItem;

// What the images of production buildings, fields and trees share: the countdown's clock, and the short animations
// of what the player does to them.
class ProducingItemImage : public MapItemImage {
public:
    void reset() override;
    bool isInImage(engine::Point point) override;
    void setImage() override;
    void setTopTipScale(float scale) override;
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
        float y = -1;                     // where; below 0: where the last one was
    };
    virtual Operation operation(PelkoProtocol::ProduceState state) = 0;
    // The state that comes next when the player pays to finish this one; the same state if it can't be finished.
    virtual PelkoProtocol::ProduceState completed(PelkoProtocol::ProduceState state) { return state; }

    ProducingItem* producingItem();
    // A drop of water over a dry field or tree; in the player's own town only.
    void setWaterImage(bool show, float y);

    int timer_ = -1;

private:
    using Ended = void (ProducingItemImage::*)();
    bool playOnce(engine::Sprite* sprite, const std::string& animation, Ended ended);
    static void endAnimation(engine::Sprite* sprite);
    void step(engine::Object*);

    engine::Ref<engine::Sprite> waterImage_;
};
