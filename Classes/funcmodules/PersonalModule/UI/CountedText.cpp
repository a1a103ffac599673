/*
 * Puts a text field and its counter into a window, and checks a text before it is sent. putInto()
 * must run before setText(), which needs the field. From then on a scheduled count() compares the
 * length of the text with most_ and colours the counter. Typing itself is held back separately, at
 * mostTyped_.
 */
#include "Classes/funcmodules/PersonalModule/UI/CountedText.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "engine/draw/Fonts.h"

namespace {

constexpr engine::Colour ink{107, 49, 15}, quiet{183, 163, 129}, red{255, 0, 0};

int lengthOf(std::string_view text) {
    return PelkoUtil::getStrlen(std::string(text), 1);
}

}  // namespace

bool canBeSent(std::string_view text, bool isTooLong) {
    constexpr int unreadable = 910;
    if (PelkoUtil::Trim(std::string(text)).empty()) return false;
    // Being too long is reported before being unreadable, so the player gets one message at a
    // time; a blank text is refused above without any.
    const int problem = isTooLong ? texts::tooLong : engine::isReadable(text) ? 0 : unreadable;
    if (problem) tell(problem);
    return !problem;
}

void CountedText::putInto(engine::Node* holder, engine::Label* counter, engine::Callback<> enter) {
    field_ = engine::TextField::create("", "Helvetica", 24, holder->contentSize());
    field_->setTextColour(ink);
    field_->setAnchor({0, 0});
    field_->setDelegate(this);
    field_->setEnter(std::move(enter));
    holder->addChild(field_);
    counter_ = counter;
    counter_->schedule(
        "count", [this](float) { count(); }, 0);
    count();
}

std::string CountedText::text() const {
    std::string text = field_ ? field_->text() : "";
    std::ranges::replace(text, '\n', ' ');
    return text;
}

void CountedText::setText(std::string_view text) {
    field_->setText(text);
    count();
}

void CountedText::closeKeyboard() {
    if (field_) field_->closeKeyboard();
}

int CountedText::left() const {
    return most_ - lengthOf(text());
}

void CountedText::count() {
    counter_->setText(std::to_string(left()));
    counter_->setColour(isTooLong() ? red : quiet);
}

bool CountedText::onTextFieldInsertText(engine::TextField*, const char* text, int length) {
    // Returning true refuses the insertion. With mostTyped_ at 96, a text of 90 letters takes 6
    // more but not 7. setMost() doesn't move this limit.
    const bool isRefused = lengthOf(this->text()) + lengthOf({text, static_cast<size_t>(length)}) > mostTyped_;
    if (typed_) typed_();
    return isRefused;
}
