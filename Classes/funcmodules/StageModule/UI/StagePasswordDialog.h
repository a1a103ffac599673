#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"

// A keypad for a code of up to four digits: here for the dancing stage. Derived dialogs of other modules say what
// the code is for (`__updateView`) and what OK does (`_onPressOk`); all the rest stays.
class StagePasswordDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::StagePasswordDialog; }

    // With `setMode` the player chooses a code, otherwise he enters the one that the player `uid` has chosen.
    virtual void showDialog(bool setMode, int value, uint64_t uid);

protected:
    virtual void __updateView();
    virtual void _onPressOk(engine::Node* sender, unsigned event);
    bool hasNumber() const;  // or else the player is told to type one

    engine::Weak<engine::Label> tfInfo;
    int number = 0;
    bool setMode = false;
    uint64_t targetUid = 0;

private:
    template <int digit>
    void pressDigit() {
        _addOneNum(digit);
    }
    void _addOneNum(int digit);
    void _deleteOneNum();
    void _updateView();

    engine::Weak<engine::Label> tfNum1, tfNum2, tfNum3, tfNum4;
};
