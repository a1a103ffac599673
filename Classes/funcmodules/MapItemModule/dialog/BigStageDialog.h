#pragma once

#include "Classes/funcmodules/MapItemModule/dialog/StagePartnerDialog.h"

// The player's own stage: who dances there, what that brings, and the number that keeps others away.
class BigStageDialog : public StagePartnerDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BigStageDialog; }
    BigStageDialog() { useOtherAnimation(); }

    void setPartnerData(const bigStage& dance) { setDance(dance); }
    void SetNeedAnimation(bool fromStage) { fromStage_ = fromStage; }  // false if it is opened from the other tab

protected:
    void _updateView() override;
    void _aniInOther() override;
    void _aniOutOther() override;

private:
    void showPassword();
    void pressLabel2();
    void pressInvite();
    void pressGet();
    void pressKickOff();
    void pressPassword();
    void pressCancelPassword();

    engine::Weak<engine::Node> passwordGroup;
    engine::Weak<engine::Label> tfPassword, tfMayorName;
    engine::Weak<engine::Button> btnSetPassword, btnCancelPassword;
    bool fromStage_ = false;
};
