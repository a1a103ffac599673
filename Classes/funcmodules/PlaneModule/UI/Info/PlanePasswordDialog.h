#pragma once

#include "Classes/funcmodules/StageModule/UI/StagePasswordDialog.h"

// The code of an apron: its owner chooses it, and a friend who wants to board the plane there enters it.
class PlanePasswordDialog : public StagePasswordDialog {
public:
    DialogType GetDialogType() override { return DialogType::PlanePasswordDialog; }
    void setData(uint16_t apron) { apron_ = apron; }

protected:
    void __updateView() override;
    void _onPressOk(engine::Node* sender, unsigned event) override;

private:
    uint16_t apron_ = 0;
};
