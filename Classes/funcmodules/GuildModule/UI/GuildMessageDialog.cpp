/*
 * Lets the player type one text with a limited number of letters and fires it as an event. The
 * caller sets limit, content and kind first; _beforeShow then puts the content into the field, and
 * _pressSend sends the result and closes the window.
 */
#include "Classes/funcmodules/GuildModule/UI/GuildMessageDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuildModule/EventGuildMessageData.h"
#include "engine/core/Events.h"

const LayoutBinding GuildMessageDialog::layout{
    "panelPlayerInfoSendLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfoSend.ccbi",
    {member<&GuildMessageDialog::listRect>("listRect"), member<&GuildMessageDialog::number>("number"),
     member<&GuildMessageDialog::btnVoice>("btnVoice"), member<&GuildMessageDialog::btnSend>("btnSend"),
     unusedNode("inputBar"), unusedNode("voiceGroup")},
    {button<&GuildMessageDialog::_pressSend>("pressSend"),
     button<&GuildMessageDialog::_pressTextfield>("pressTextfield")},
    &AbstractDialog::layout};

void GuildMessageDialog::_initUI() {
    constexpr int textDone = 1315;  // nothing is posted yet
    AbstractDialog::_initUI();
    btnVoice->setVisible(false);  // it belongs to players' messages, whose window has the same layout
    UIUtil::nameDeed(btnSend, textDone);
    text_.putInto(listRect, number, {this, &GuildMessageDialog::_pressSend});
}

// The content is copied into the field at each opening, so whatever was typed and not sent last
// time is replaced.
void GuildMessageDialog::_beforeShow() {
    text_.setText(content_);
    text_.openKeyboard();
}

void GuildMessageDialog::_beforeClose() {
    text_.closeKeyboard();
}

// Blanks alone are not sent, and the window stays open. Trimming serves this test only: the
// message carries the text as typed, with its outer blanks.
void GuildMessageDialog::_pressSend() {
    if (PelkoUtil::Trim(text_.text()).empty()) return;
    SoundManager::GetInstance()->PlayEffect("sound/SendMessage.mp3", false);
    if (!text_.canBeSent()) return;
    auto* const message = EventTypes::EventGuildMessageData::create();
    message->kind = type_;
    message->text = text_.text();
    fire("guildmessagesend", message);
    show(false);
}
