#pragma once

#include "Classes/funcmodules/StageModule/UI/StagePasswordDialog.h"

// The code with which friends may sail along: its owner sets it, a friend enters it.
class ShipPasswordDialog : public StagePasswordDialog {
public:
    DialogType GetDialogType() override { return DialogType::ShipPasswordDialog; }
    void setShip(uint32_t ship) { ship_ = ship; }

protected:
    void __updateView() override;
    void _onPressOk(engine::Node* sender, unsigned event) override;

private:
    uint32_t ship_ = 0;
};
