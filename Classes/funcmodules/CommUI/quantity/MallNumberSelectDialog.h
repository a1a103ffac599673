#pragma once

#include "Classes/funcmodules/CommUI/quantity/QuantityDialog.h"

// The base of the mall's two sale dialogs.
class MallNumberSelectDialog : public QuantityDialog {
public:
    DialogType GetDialogType() override { return DialogType::MallNumberSelectDialog; }
};
