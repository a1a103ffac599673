#pragma once

#include "Classes/funcmodules/CommUI/vehicles/VehicleUpgradeDialog.h"
#include "protocol/Ships.records.h"

// A ship's next level and the material for it. `SailMgr` keeps the material that the player has chosen.
class DockUpgradeDialog : public VehicleUpgradeDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DockUpgradeDialog; }

    void updateWithShipData(const PelkoProtocol::Ship& ship);
    // A ship has been fed. If it is this one the bar fills, and at its end a new level is celebrated.
    void updateWithUpgradeExp(const PelkoProtocol::Ship& ship);

    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getChooseMaterialBtnPos();
    engine::Point getUpgradeBtnPos();

protected:
    void _afterClose() override;

private:
    struct Figure;
    static const Figure figures[];

    VehicleFood food() const override;
    void chooseFood() override;
    void feed() override;
    void rise() override;
    void showFigures(int level, bool isNext) override;
    void hasGrown() override;

    engine::Weak<engine::Label> tfPropOr, tfStrengthOr, tfFightOr, tfCultureOr, tfLuckyOr, tfExplorOr, tfCrewOr,
        tfLoadOr;
    engine::Weak<engine::Label> tfPropNext, tfStrengthNext, tfFightNext, tfCultureNext, tfLuckyNext, tfExplorNext,
        tfCrewNext, tfLoadNext;
    engine::Weak<engine::Node> tipSelectPart;

    PelkoProtocol::Ship ship_{};
    bool hasNewLevel_ = false;
};
