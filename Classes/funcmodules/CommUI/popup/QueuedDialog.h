#pragma once

#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"

// A dialog of the pop-up queue: the next one waits until it has closed.
class QueuedDialog : public AbstractDialog {
protected:
    void _onQuitAniEnd(engine::Node* node) override {
        AbstractDialog::_onQuitAniEnd(node);
        EventDispacher::getInstance()->dispatchEvent("closeCommDialog");
    }
};
