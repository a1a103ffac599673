/*
 * Opens with a sound of its own and leaves everything else to the base dialog.
 */
#pragma once

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"

// Celebrates that the player has reached a new charm level.
class CharmLevelEffectDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CharmLevelEffectDialog; }

protected:
    void _initUI() override {
        AbstractDialog::_initUI();
        // Comes after the base's setup, so that this value is the one that stays. The layout has
        // no buttons of its own that would need touches.
        setTouchEnabled(false);
    }
    void playOpenSound() override { SoundManager::GetInstance()->PlayEffect("sound/CharmLevelUp.mp3"); }
};
