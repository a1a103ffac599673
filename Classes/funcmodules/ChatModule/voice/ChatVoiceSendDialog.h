/*
 * Declares the window that records a voice, offers to publish it once it is recorded, and sends it
 * as a chat line after the upload.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/widgets/VoiceRecorder.h"

// Records a voice for the channel that the chat shows.
class ChatVoiceSendDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ChatVoiceSendDialog; }

protected:
    void _initUI() override;
    void _beforeClose() override;

private:
    void recorderChanged();
    void pressPublish();
    // Calls line with the info text when the recorder has sent the voice.
    void send(VoiceMgr::Stored line);

    engine::Weak<engine::Node> btnPublish;
    engine::Ref<VoiceRecorder> recorder_;
};
