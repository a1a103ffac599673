#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "engine/core/Touch.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A balloon over a window that tells more about a car, until the next touch anywhere. One on the balloon does
// nothing else: under it may be a car that would drive off. Its tail points at `place`, which is a place on the
// screen.
class CarTip : public engine::Sprite, public LayoutOwner, public engine::TouchReceiver {
public:
    bool init();
    void onEnter() override;
    void onExit() override;
    bool touchBegan(engine::Touch* touch) override;
    void touchEnded(engine::Touch*) override { close(); }
    void close() { removeFromParent(); }

protected:
    void openAt(engine::Node* parent, engine::Point place);

    engine::Weak<engine::Node> barBg;
    engine::Weak<engine::Sprite> barBlue, barYellow;
    engine::Weak<engine::Label> tfLevel;
    VehicleLevelBar bar_;
    engine::Weak<LayoutUI> layoutRoot_;

private:
    void touched(engine::Object*) { close(); }
};

// What a car of that level earns if it stays parked for its whole time.
class ParkingItemTip : public CarTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ParkingItemTip* getInstance();

    void show(int carId, int level, engine::Node* parent, engine::Point place);

private:
    engine::Weak<engine::Label> tfTipTime, tfTipMoneyGain, tfTipExpGain, tfTipHeartGain, tfPros;
    engine::Weak<engine::Node> TipMoneyGain, tipExpGain, tipHeartGain;
};

// The effects that a car's further levels bring, one after the other.
class CarLevelUpTip : public CarTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static CarLevelUpTip* getInstance();

    void show(int carId, int level, engine::Node* parent, engine::Point place);

private:
    void showEffect(int carId, int level);

    engine::Weak<engine::Node> tipThumbHolder;
    engine::Weak<VehicleImage> picture_;
};
