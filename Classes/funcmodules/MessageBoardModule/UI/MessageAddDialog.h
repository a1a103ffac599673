/*
 * Declares a window that is the delegate of its own text field and owns the recorder beside it.
 * The setters only store values, which sendText and sendVoice read at the moment of sending.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/widgets/VoiceRecorder.h"
#include "engine/ui/TextField.h"

// The window in which a message is written or spoken: for a board, or for all members of the guild.
class MessageAddDialog : public AbstractDialog, public engine::TextFieldDelegate {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MessageAddDialog; }

    // To be set before the window opens.
    void setWhisper(int kind) { kind_ = kind; }  // MessageBoardMgr::Kind
    // Used for board messages only; with isToGuild_ set, the receiver is ignored.
    void setToWhom(uint64_t uid) { toWhom_ = uid; }
    void setIsReply(bool isReply) { isReply_ = isReply; }
    void setIsToGuild(bool isToGuild) { isToGuild_ = isToGuild; }

    bool onTextFieldInsertText(engine::TextField* field, const char* text, int length) override;
    bool onTextFieldDeleteBackward(engine::TextField* field, const char* text, int length) override;

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    // Measures the untrimmed text.
    int count() const;
    void countSoon();
    void showCount();
    void showVoice(bool isVoice);
    void recorderChanged();
    void sendText();
    void sendVoice();

    void pressSend();
    void pressTextfield();
    void pressVoice();
    // Going back to text also resets the recorder.
    void pressInput() { showVoice(false); }

    // Weak, as the node tree holds these; they can become null before the window itself goes.
    engine::Weak<engine::Node> listRect, inputGroup, voiceGroup, btnVoice, btnSend;
    engine::Weak<engine::Label> number;
    engine::Weak<engine::TextField> field_;
    engine::Ref<VoiceRecorder> recorder_;

    int kind_ = 0;
    uint64_t toWhom_ = 0;
    // isVoice_ changes in showVoice alone, together with the visible group.
    bool isReply_ = false, isToGuild_ = false, isVoice_ = false;
};
