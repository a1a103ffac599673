/*
 * Records a voice, uploads it and then sends it as a chat line. The recorder reports its changes
 * to recorderChanged(), which offers the publish button only while a finished recording is there.
 * pressPublish() picks the way to send for the current channel, and send() runs it once the upload
 * has delivered the info text.
 */
#include "Classes/funcmodules/ChatModule/voice/ChatVoiceSendDialog.h"

#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/GuildModule/GuildBoard.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"

const LayoutBinding ChatVoiceSendDialog::layout{"panelChatVoiceSendLayer",
                                                "UI/Panel/panelChat/panelChatVoiceSend.ccbi",
                                                {member<&ChatVoiceSendDialog::btnPublish>("btnPublish")},
                                                {button<&ChatVoiceSendDialog::pressPublish>("pressPublish")},
                                                &AbstractDialog::layout,
                                                {widget<&ChatVoiceSendDialog::recorder_>()}};

void ChatVoiceSendDialog::_initUI() {
    // The recorder is made first because the layout names recorder_ as a widget. begin() has to
    // wait for the base, since it needs the layout's root.
    recorder_ = engine::make<VoiceRecorder>();
    AbstractDialog::_initUI();
    recorder_->begin(getLayoutRoot(), {this, &ChatVoiceSendDialog::recorderChanged});
}

void ChatVoiceSendDialog::_beforeClose() {
    recorder_->stop();
}

void ChatVoiceSendDialog::recorderChanged() {
    btnPublish->setVisible(recorder_->view() == VoiceRecorder::recorded);
}

// The voice goes to the channel that the chat shows now, even if it shows another one when the upload ends.
void ChatVoiceSendDialog::pressPublish() {
    // The local variable hides the function of the same name, hence the "::".
    auto* const chat = ::chat();
    const int channel = chat->getChatDialog()->getChanel();
    const uint64_t partner = chat->GetChatData()->GetCurPrivateUid();
    if (channel == ChatData::guildChat) {
        send([](const std::string& info) {
            guilds()->SendSceneChatGuildCSReq(PelkoProtocol::GUILD_LINE_VOICE, info);
        });
    } else if (channel == ChatData::worldChat) {
        send([chat](const std::string& info) { chat->sendWorldLine(info, true); });
    } else if (partner) {
        // Without a partner nothing is uploaded, and the player is asked to choose one.
        send([chat, partner](const std::string& info) { chat->sendPrivateLine(partner, info, true); });
    } else {
        chat->askForPartner();
    }
}

void ChatVoiceSendDialog::send(VoiceMgr::Stored line) {
    // The callback holds this reference, so the dialog outlives its closing until the upload is
    // done.
    const engine::Ref<ChatVoiceSendDialog> self = this;
    // By the end of the upload the player may be recording again, here or in a window that he has opened anew.
    const engine::Weak<VoiceRecorder> recorder = recorder_.get();
    recorder_->send(VOICE_FILE_MESSAGE, [self, recorder, line = std::move(line)](const std::string& info) {
        line(info);
        // The line is sent in any case, but the window closes only if its recorder still shows a
        // finished recording.
        if (recorder && recorder->view() == VoiceRecorder::recorded && self->isShowing()) self->show(false);
    });
}
