/*
 * Declares a window for typing that knows nothing of its caller: it is told the limit, the first
 * text and a kind, and gives the kind back with the typed text, so that listeners can tell their
 * own answers from others.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/CountedText.h"

// Where everything about guilds is typed. Whoever opened it gets the text with "guildmessagesend".
class GuildMessageDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildMessageDialog; }

    // Before it opens.
    void setInputCount(int mostLetters) { text_.setMost(mostLetters); }
    // Keeps its own copy, so the caller's string need not live until the window opens.
    void setCurrentContent(std::string_view content) { content_ = content; }
    void setMessageType(int type) { type_ = type; }  // EventGuildMessageData::Kind

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    static constexpr int mostTyped = 60;
    void _pressSend();
    void _pressTextfield() { text_.openKeyboard(); }

    engine::Weak<engine::Node> listRect, btnVoice;
    engine::Weak<engine::Button> btnSend;
    engine::Weak<engine::Label> number;
    // Starts with the widest limit; setInputCount narrows it for a single use, and the narrower
    // limit stays until the next call.
    CountedText text_{mostTyped, mostTyped};
    std::string content_;
    int type_ = 1;
};
