#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/ui/Button.h"

// Asks a new player whether he is a man or a woman.
class SelectGenderDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::SelectGenderDialog; }

private:
    void choose(bool isBoy);
    void _onPressBoy() { choose(true); }
    void _onPressGirl() { choose(false); }
    void _onPressOK();
    void take(uint8_t gender);

    engine::Weak<engine::Button> btnBoy, btnGirl;  // what is chosen can't be pressed
};
