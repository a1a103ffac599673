#pragma once

#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"

// The mall has grown, and friends may hear of it.
class MallMapExpandDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallMapExpandDialog; }

protected:
    void playOpenSound() override;
    bool canShare() const override;
};
