#include "Classes/funcmodules/PersonalModule/UI/RecordDialog.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/Texts.h"

const LayoutBinding RecordDialog::layout{
    "panelPlayInfo_voiceRecord_layer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfo_voiceRecord.ccbi",
    {member<&RecordDialog::btnDel>("btnDel"), member<&RecordDialog::btnPublish>("btnPublish")},
    {button<&RecordDialog::_onPressDone>("pressPublish"), button<&RecordDialog::_onPressDelete>("pressDel")},
    &AbstractDialog::layout,
    {widget<&RecordDialog::recorder_>()}};

void RecordDialog::_initUI() {
    recorder_ = engine::make<VoiceRecorder>();
    AbstractDialog::_initUI();
    recorder_->begin(getLayoutRoot(), {this, &RecordDialog::viewChanged}, "%d\"");
}

void RecordDialog::showRecordDialog(const std::string& published) {
    if (!isShowing()) show(true);
    recorder_->showPublished(published, VOICE_FILE_INTRODUCTION);
}

// The server confirms a published voice only after a while. If the player is recording a new one by then, or has
// one to publish, that stays on the screen.
void RecordDialog::hasChanged(const std::string& published) {
    const bool speaks =
        recorder_->view() == VoiceRecorder::recording && VoiceMgr::getInstance()->isDoingRecording();
    if (!speaks && recorder_->view() != VoiceRecorder::recorded) showRecordDialog(published);
}

void RecordDialog::viewChanged() {
    btnPublish->setVisible(recorder_->view() == VoiceRecorder::recorded);
    btnDel->setVisible(recorder_->view() == VoiceRecorder::published);
}

void RecordDialog::_beforeClose() {
    recorder_->stop();
}

void RecordDialog::_onPressDone() {
    if (recorder_->send(VOICE_FILE_INTRODUCTION)) show(false);
}

void RecordDialog::_onPressDelete() {
    constexpr int question = 346;
    askThen(gameText(question), [this] {
        profiles()->SendSetPersonVoiceInfo("");
        show(false);
    });
}
