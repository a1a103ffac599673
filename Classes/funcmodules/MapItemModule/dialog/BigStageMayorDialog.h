#pragma once

#include "Classes/funcmodules/MapItemModule/dialog/StageDialog.h"

// Tells on whose stage the player himself dances, what that earns, and how often he may still dance today.
class BigStageMayorDialog : public StageDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BigStageMayorDialog; }
    BigStageMayorDialog() { useOtherAnimation(); }

    void setMayorData(const bigStage& dance) { setDance(dance); }

protected:
    void _updateView() override;
    void _aniInOther() override;
    void _aniOutOther() override;

private:
    void pressLabel1();
    void pressAddTimes();
    void pressUpgrade();

    engine::Weak<engine::Node> noDance_Group, dacingGroup, dancerAvatarHolder, dancerVipShellHolder;
    engine::Weak<engine::Label> tfTimes, tfAddTimesMoney, tfMayorName;
    engine::Weak<engine::Button> btnAddTimes;
    engine::Weak<engine::Sprite> infoTimesMax;
    engine::Weak<CharmLevelIcon> charm_;
};
