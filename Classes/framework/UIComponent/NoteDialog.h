#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// A note beside a button. The next touch anywhere closes it; one beside it also does what it would have done
// without it.
class NoteDialog : public AbstractDialog {
public:
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch* touch) override;
    void touchEnded(engine::Touch*) override;

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void touched(engine::Object*) { show(false); }
};
