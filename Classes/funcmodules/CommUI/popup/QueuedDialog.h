#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/core/Events.h"

// A dialog of the pop-up queue: the next one waits until it has closed.
template <class Dialog>
class Queued : public Dialog {
protected:
    void _onQuitAniEnd(engine::Node* node) override {
        Dialog::_onQuitAniEnd(node);
        fire("closeCommDialog");
    }
};
using QueuedDialog = Queued<AbstractDialog>;
