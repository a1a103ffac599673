#pragma once

#include "Classes/funcmodules/MapItemModule/dialog/StageDialog.h"

// The player's own dance, on whose stage it may be, and how often he may dance today.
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
