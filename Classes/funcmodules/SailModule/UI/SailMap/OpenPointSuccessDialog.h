#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"

// Tells the player that a new place on the sea map is open.
class OpenPointSuccessDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::OpenPointSuccessDialog; }

protected:
    void playOpenSound() override;
    int feed() const override { return 21; }
};
