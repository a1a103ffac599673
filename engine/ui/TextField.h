#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Touch.h"
#include "engine/ui/WeakInterface.h"

namespace engine {

class TextField;
class TextLabel;

// Asked before the text changes; true refuses. A paste comes as one insertion.
class TextFieldDelegate {
public:
    virtual ~TextFieldDelegate() = default;
    virtual bool onTextFieldAttachWithIME(TextField*) { return false; }
    virtual bool onTextFieldDetachWithIME(TextField*) { return false; }
    virtual bool onTextFieldInsertText(TextField*, const char* /*text*/, int /*length*/) { return false; }
    virtual bool onTextFieldDeleteBackward(TextField*, const char* /*text*/, int /*length*/) { return false; }
    virtual bool onDraw(TextField*) { return false; }  // true: it has drawn the field itself
};

struct HeldKeys {
    bool shift = false;  // marks what the cursor goes over
    bool ctrl = false;   // goes farther: by words, or to an end of the whole text
};

// A line or box of text that the keyboard writes into. It may outlive the layout that it stood in. Text that does
// not fit moves on, so that the cursor can be seen.
class TextField : public Node, public TouchReceiver {
public:
    static TextField* create(std::string_view placeholder, std::string_view font, float fontSize, Size size);
    ~TextField() override;

    void setDelegate(TextFieldDelegate* delegate) { delegate_ = delegate; }
    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    void appendText(std::string_view text) { setText(text_ + std::string(text)); }
    int characterCount() const;
    void setTextColour(Colour colour);
    void setContentSize(Size size) override;
    // The Enter key does what the field's own button does. Without one it closes the keyboard.
    void setEnter(Callback<> press) { enter_ = std::move(press); }

    // Opening it closes the keyboard on any other field. Both return whether that has worked.
    bool openKeyboard();
    bool closeKeyboard();
    bool keyboardOpen() const { return openField() == this; }

    // From the device: whole characters, or a finished text of an input method.
    static void insertIntoOpenField(std::string_view text);
    enum class Key { left, right, up, down, home, end, backspace, remove, enter };
    static void pressInOpenField(Key key, HeldKeys held = {});
    static void markAllInOpenField();
    static std::string markedInOpenField();
    static TextField* openField();
    static Rect cursorInOpenField();  // in the scene's points

    // A finger puts the cursor somewhere, and marks what it is drawn over.
    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;

    void onExit() override;
    void visit(const Transform& parentModelView) override;
    void draw() override;

private:
    // Where the cursor can stand.
    struct Place {
        size_t byte;
        float begin, end;  // of the letter that follows; one from right to left ends left of its beginning
        float baseline;
    };
    std::vector<Place> places() const;
    std::pair<size_t, size_t> marked() const { return std::minmax(cursor_, anchor_); }
    size_t keyLeadsTo(Key key, bool isFar) const;
    size_t byteAt(Point point) const;
    void moveCursor(size_t byte, bool marks);
    void press(Key key, HeldKeys held);
    void insert(std::string added);
    bool erase(size_t from, size_t to);
    void leaveKeyboard();
    bool hasOneLine() const;
    void show();
    void showCursor();

    std::string text_, placeholder_;
    size_t cursor_ = 0, anchor_ = 0;  // bytes; between them the text is marked
    std::vector<Rect> marks_;
    Rect cursorLine_;
    Colour colour_;
    Ref<TextLabel> label_;
    Callback<> enter_;
    WeakInterface<TextFieldDelegate> delegate_;
};

}  // namespace engine
