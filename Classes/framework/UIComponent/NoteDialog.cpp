/*
 * Puts the dialog's own controls ahead of the layer that fires "touchWindow", and listens to that
 * event only from showing to closing.
 */
#include "Classes/framework/UIComponent/NoteDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "engine/core/Events.h"

void NoteDialog::_beforeShow() {
    UIUtil::setPriority(*this, UIUtil::beforeTouchWindow);
    EventDispacher::getInstance()->addEvent(this, &NoteDialog::touched, "touchWindow");
}

void NoteDialog::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "touchWindow");
}
