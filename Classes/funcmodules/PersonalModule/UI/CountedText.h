#pragma once

#include <functional>
#include <string>

#include "engine/draw/Label.h"
#include "engine/ui/TextField.h"

// Whether a typed text can be sent. A blank one can't; if it is too long, or nobody could read it, the player is
// told so.
bool canBeSent(std::string_view text, bool isTooLong);

// A text field of one line, and a counter of the letters that are left: red when there are too many. Some more can
// be typed, so that a text needn't be perfect at once; by default twice as many.
class CountedText : public engine::TextFieldDelegate {
public:
    explicit CountedText(int most, int mostTyped = 0)
        : most_(most), mostTyped_(mostTyped ? mostTyped : 2 * most) {}
    void setMost(int most) { most_ = most; }  // before it is shown
    // The Enter key does what the window's own button does.
    void putInto(engine::Node* holder, engine::Label* counter, engine::Callback<> enter);
    // Called with every letter that is typed.
    void whenTyped(std::function<void()> typed) { typed_ = std::move(typed); }

    // In one line, also where a high field has more.
    std::string text() const;
    void setText(std::string_view text);
    bool isTooLong() const { return left() < 0; }
    bool canBeSent() const { return ::canBeSent(text(), isTooLong()); }
    void openKeyboard() { field_->openKeyboard(); }
    void closeKeyboard();
    engine::TextField* field() const { return field_; }

private:
    int left() const;
    void count();
    bool onTextFieldInsertText(engine::TextField* field, const char* text, int length) override;

    int most_;
    const int mostTyped_;
    std::function<void()> typed_;
    engine::Weak<engine::TextField> field_;
    engine::Weak<engine::Label> counter_;
};
