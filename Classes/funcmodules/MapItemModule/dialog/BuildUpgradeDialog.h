#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// "The mansion has grown."
class BuildUpgradeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BuildUpgradeDialog; }

protected:
    void playOpenSound() override;
};
