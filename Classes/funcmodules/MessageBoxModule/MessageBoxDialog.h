#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

enum MessageBoxResult { MESSAGE_BOX_OK = 1, MESSAGE_BOX_CLOSED = 2 };

// A question with an OK and a close button. The answer comes after the box has closed and left the dialog stack.
class MessageBoxDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MessageBoxDialog; }

    using Answer = engine::Callback<int, engine::Object*>;  // MessageBoxResult, user object
    // To be called right after `show(true)`. Each width step makes the box 100 points wider. A text may end with
    // what the buttons say: "Sell it? [Sell|Keep]".
    void initMessage(std::string_view text, Answer answer, engine::Object* userObject, int widthStep);

    // If a button was pressed and only the closing animation still runs, this ends it and gives the answer now.
    void finishClosing();

protected:
    void _beforeShow() override;
    void forgetAnswer() override { answer_ = {}; }
    void playOpenSound() override;
    void onBtnClose(engine::Node* sender) override;
    void _afterClose() override;
    virtual int presetResult() { return MESSAGE_BOX_CLOSED; }
    virtual float height() { return 183; }
    void pressOk();

    engine::Weak<engine::TextLabel> info;
    engine::Weak<engine::Label> tfYes, tfNo;
    engine::Weak<engine::MenuItem> btnYes, btnNo;
    engine::Weak<engine::Node> lyBg;
    engine::Weak<engine::NineSlice> spBg, spFrame;
    engine::Weak<engine::Menu> mnYesNo;

private:
    std::string_view nameButtons(std::string_view text);  // returns the text without the buttons' words
    bool takePress();                                     // only the first press of a showing counts

    std::string usualYes_;  // what the layout calls that button
    Answer answer_;
    engine::Ref<engine::Object> userObject_;
    int result_ = MESSAGE_BOX_CLOSED;
    bool pressed_ = false;
};

// A message with one button.
class MessageBoxYesDialog : public MessageBoxDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MessageBoxYesDialog; }

protected:
    void playOpenSound() override;
    int presetResult() override { return MESSAGE_BOX_OK; }
};

// A question with a check box below it.
class MessageBoxCheckDialog : public MessageBoxDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MessageBoxCheckDialog; }

    using CheckAnswer = engine::Callback<int, bool, engine::Object*>;
    void initMessage(std::string_view text, std::string_view checkText, bool checked, CheckAnswer answer,
                     engine::Object* userObject, int widthStep);

protected:
    void _afterClose() override;
    float height() override { return 220; }
    void pressCheck();

    engine::Weak<engine::Label> tfCheck;
    engine::Weak<engine::Button> btnCheck0, btnCheck1;  // unchecked and checked; one of them shows

private:
    bool checked_ = false;
};
