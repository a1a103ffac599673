#pragma once

#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "protocol/Ships.records.h"

// A ship's figures beside the finger. The next touch closes it, on the tip or elsewhere, and still reaches what
// lies below.
class ShipInfoTipLayer : public DefaultTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ShipInfoTipLayer* getInstance();

    void showAt(engine::Point place, const PelkoProtocol::Ship& ship);
    bool touchBegan(engine::Touch*) override { return false; }

private:
    void updateWithShipID(const PelkoProtocol::Ship& ship);

    engine::Weak<engine::Label> tfLevel, tfStrength, tfPros, tfCrew, tfFight, tfCulture, tfLucky, tfAdv, tfLoadOr;
};
