#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// Tells the player that his town has grown.
class MapExpandDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MapExpandDialog; }

protected:
    void playOpenSound() override;
};
