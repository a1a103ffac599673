#include "Classes/framework/UIComponent/NoteDialog.h"

#include "engine/core/Events.h"

void NoteDialog::_beforeShow() {
    AbstractDialog::_beforeShow();
    EventDispacher::getInstance()->addEvent(this, &NoteDialog::touched, "touchWindow");
}

void NoteDialog::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "touchWindow");
    AbstractDialog::_beforeClose();
}
