#pragma once

#include "Classes/funcmodules/TipModule/DefaultTip.h"

// What the vehicles on the display stand add to the prosperity.
class DisplayStandProsperityTip : public DefaultTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static DisplayStandProsperityTip* getInstance();

    void show(engine::Node* anchor, bool ownTown);  // nothing is shown on a stranger's stand

protected:
    engine::Point distance(engine::Size anchor) const override { return {anchor.width / 2 - 30, 0}; }
    bool hasTail() const override { return false; }

private:
    engine::Weak<engine::Label> tfCar, tfShip, tfPlane;
};

// How many vehicles of a kind are on the display stand, by their grade.
class DisplayStandMachineTip : public DefaultTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static DisplayStandMachineTip* getInstance();

    void show(engine::Node* anchor, int kind);  // ITEM_CAR, ITEM_SHIP or ITEM_PLANE

protected:
    engine::Point distance(engine::Size anchor) const override { return {anchor.width / 2 + 10, 0}; }
    bool hasTail() const override { return false; }

private:
    engine::Weak<engine::Label> lowInfo, midIfon, highInfo, tfPlane;
};
