#pragma once

#include "Classes/funcmodules/TipModule/DefaultTip.h"

// How prosperous the town on screen is, and by what.
class ProsperityTip : public DefaultTip {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static ProsperityTip* getInstance();

    void show(engine::Node* anchor, bool ownTown);  // nothing is shown in a stranger's town

protected:
    engine::Point distance(engine::Size anchor) const override { return {anchor.width / 2 + 50, 0}; }
    bool hasTail() const override { return false; }
    void _beforeShow() override;
    void _afterClose() override;

private:
    using Source = engine::Weak<engine::Label>;
    static Source ProsperityTip::*const sources[];  // by the kind of prosperity

    void showTotal();
    void showSources();

    Source tfBuilding, tfNPC, tfAvatar, tfCar, tfBg, tfShip, tfMall, tfPlane, tfGarageSkin, tfTour,
        tfMainBuildingSkin, tfAirFlightSkin, tfDisplayStand;
    bool ownTown_ = true;
};
