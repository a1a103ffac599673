#pragma once

#include "Classes/framework/UIComponent/NoteDialog.h"
#include "engine/draw/Label.h"

// Beside the berth button of a visit: how often the player's ships may still moor today, and one more time for
// diamonds.
class MoorNoteDialog : public NoteDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MoorNoteDialog; }

    void updateDialog();

protected:
    void _beforeShow() override;

private:
    void press();

    engine::Weak<engine::Label> parkingNumber, buyNumber;
    engine::Weak<engine::Node> btn, words;
};
