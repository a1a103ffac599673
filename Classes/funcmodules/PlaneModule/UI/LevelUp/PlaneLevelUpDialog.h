#pragma once

#include "Classes/funcmodules/CommUI/vehicles/VehicleResultDialog.h"
#include "Classes/funcmodules/CommUI/vehicles/VehicleUpgradeDialog.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"

// Feeds a plane with parts and other planes, from which it learns.
class PlaneLevelUpDialog : public VehicleUpgradeDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlaneLevelUpDialog; }

    void SetPlaneData(const PelkoProtocol::Plane& plane);
    int GetCurPlaneIndexID() const { return static_cast<int>(plane_.dwIdx); }
    int64_t CountMaxExp() const { return ladder().toTop(reached()); }  // that it can still gather
    // A plane has learned something. If it is the one in this window, the bar fills.
    void updateWithUpgradeExp(const PelkoProtocol::Plane& plane);

protected:
    void _afterClose() override;

private:
    VehicleFood food() const override;
    void chooseFood() override;
    void feed() override;
    void rise() override;
    void showFigures(int level, bool isNext) override;

    engine::Weak<engine::Label> tfPropOr, tfStrengthOr, tfFightOr, tfCultureOr, tfLuckyOr;
    engine::Weak<engine::Label> tfPropNext, tfStrengthNext, tfFightNext, tfCultureNext, tfLuckyNext;
    PelkoProtocol::Plane plane_;
};

class PlaneLevelUpEffectDialog : public VehicleResultDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlaneLevelUpEffectDialog; }
};
