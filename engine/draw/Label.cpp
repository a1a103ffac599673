/*
 * Keeps the text and its layout settings, and has the subclass lay out anew only when a value
 * really changes.
 */
#include "engine/draw/Label.h"

namespace engine {

Label::Label() {
    setAnchor({0.5f, 0.5f});
}

void Label::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    layOut();
}

void Label::setAlign(Align align) {
    if (align == align_) return;
    align_ = align;
    layOut();
}

void Label::setRoom(float width) {
    if (width == room_) return;
    room_ = width;
    layOut();
}

// A line of 60 in a width of 100 starts at 0, 20 or 40.
float Label::startOf(float lineWidth, float width) const {
    const float room = width - lineWidth;
    return align_ == Align::left ? 0 : align_ == Align::centre ? room / 2 : room;
}

}  // namespace engine
