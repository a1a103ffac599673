#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Sprite.h"

// Tells the player that his mansion has reached a new level.
class BuildUpgradeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BuildUpgradeDialog; }

protected:
    void _beforeShow() override;
    void playOpenSound() override;

private:
    engine::Weak<engine::Sprite> mansion;
};
