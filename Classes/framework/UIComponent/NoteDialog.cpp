#include "Classes/framework/UIComponent/NoteDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/layer/LayerItem.h"
#include "engine/core/Events.h"

void NoteDialog::registerWithTouchDispatcher() {
    engine::TouchDispatcher::get().add(this, this, UIUtil::beforeTouchWindow, true);
}

// Who taps the note away doesn't mean what lies under it. Over the note may be the question whether to pay.
bool NoteDialog::touchBegan(engine::Touch* touch) {
    return isOnPicture(*this, touch->locationIn(*parent())) && !engine::TouchDispatcher::get().isCovered(*this);
}

void NoteDialog::touchEnded(engine::Touch*) {
    show(false);
}

void NoteDialog::_beforeShow() {
    AbstractDialog::_beforeShow();
    UIUtil::setPriority(*this, UIUtil::beforeTouchWindow);
    EventDispacher::getInstance()->addEvent(this, &NoteDialog::touched, "touchWindow");
}

void NoteDialog::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "touchWindow");
    AbstractDialog::_beforeClose();
}
