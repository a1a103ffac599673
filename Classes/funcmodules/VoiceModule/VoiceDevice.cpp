// What the voice module does with the phone's microphone and speaker.

#include <algorithm>

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "platform/JavaBridge.h"

namespace {

constexpr int millisecondsInSecond = 1000, bytesInSecond = 1000;

std::string recordingPath() {
    return engine::Files::get().writablePath() + "voice/tmpVoiceName";
}

}  // namespace

void VoiceMgr::startRecording() {
    SoundManager::GetInstance()->PauseBackground();
    Ovo_startRecording(recordingPath());
}

void VoiceMgr::finishRecording() {
    SoundManager::GetInstance()->ResumeBackground();
    Ovo_finishRecording();
}

void VoiceMgr::stopRecording() {
    if (isDoingRecording()) {
        engine::log("stopRecording: %d", playHandle_);
        Ovo_stopRecording(playHandle_);
        playHandle_ = 0;
    }
    SoundManager::GetInstance()->ResumeBackground();
}

bool VoiceMgr::isDoingRecording() {
    return Ovo_isPlayingVoice() > 0 || Ovo_isRecording() > 0;
}

int VoiceMgr::getRecordingTime() {
    return Ovo_getRecordingTime() / millisecondsInSecond;
}

int VoiceMgr::getPlayingTime() {
    return Ovo_getPlayingTime() / millisecondsInSecond;
}

int VoiceMgr::getTempRecordingTime() {
    return static_cast<int>(std::max(engine::Files::get().size(recordingPath()), 0LL) / bytesInSecond);
}

void VoiceMgr::playTempRecording() {
    SoundManager::GetInstance()->PauseBackground();
    Ovo_playRecording(recordingPath(), playHandle_);
}
