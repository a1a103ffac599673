#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// A note beside a button. The next touch that isn't for its own buttons closes it, and does nothing else.
class NoteDialog : public AbstractDialog {
protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void touched(engine::Object*) { show(false); }
};
