#pragma once

#include <string>
#include <string_view>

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

// Types that windows derive; nothing calls them.
class EditBoxDelegate {
public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBoxEditingDidBegin(Node*) {}
    virtual void editBoxEditingDidEnd(Node*) {}
    virtual void editBoxTextChanged(Node*, const std::string&) {}
    virtual void editBoxReturn(Node*) {}
};
class KeyboardDelegate {
public:
    virtual ~KeyboardDelegate() = default;
    virtual void keyboardWillShow() {}
    virtual void keyboardWillHide() {}
};

// A line or box of text that the keyboard writes into. It may outlive the layout that it stood in. Text that does
// not fit moves on, so that its end can be seen.
class TextField : public Node {
public:
    static TextField* create(std::string_view placeholder, std::string_view font, float fontSize, Size size);

    void setDelegate(TextFieldDelegate* delegate) { delegate_ = delegate; }
    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    void appendText(std::string_view text) { setText(text_ + std::string(text)); }
    int characterCount() const;
    void setTextColour(Colour colour);
    void setContentSize(Size size) override;

    // Opening it closes the keyboard on any other field. Both answer whether it is so afterwards.
    bool openKeyboard();
    bool closeKeyboard();
    bool keyboardOpen() const { return openField() == this; }

    // From the device: whole characters, or a finished text of an input method.
    static void insertIntoOpenField(std::string_view text);
    static void deleteBackwardInOpenField();
    static TextField* openField();

    void onExit() override;
    void visit(const Transform& parentModelView) override;

private:
    bool hasOneLine() const;
    void show();

    std::string text_, placeholder_;
    Colour colour_;
    Ref<TextLabel> label_;
    WeakInterface<TextFieldDelegate> delegate_;
};

}  // namespace engine
