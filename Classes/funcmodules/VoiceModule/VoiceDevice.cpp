// What the voice module does with the phone's microphone and speaker.

#include <algorithm>

#include "Classes/framework/ResourceManager/ResourceManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "platform/JavaBridge.h"

namespace {

constexpr int millisecondsInSecond = 1000, bytesInSecond = 1000;

}  // namespace

std::string VoiceMgr::recordingPath() {
    return engine::Files::get().writablePath() + folder + "tmpVoiceName";
}

// Stops any voice that plays or is being fetched, because the microphone would record it.
void VoiceMgr::startRecording() {
    stopRecording();
    playing_ = {};
    ResourceManager::getInstance()->createDirectory(folder);
    SoundManager::GetInstance()->PauseBackground();
    engine::Files::get().remove(recordingPath());  // else it would be sent if there is no room for the new one
    Ovo_startRecording(recordingPath());
}

void VoiceMgr::finishRecording() {
    SoundManager::GetInstance()->ResumeBackground();
    Ovo_finishRecording();
}

void VoiceMgr::stopRecording() {
    if (isDoingRecording()) {
        engine::log("stopRecording: %d", playing_.handle);
        Ovo_stopRecording(playing_.handle);
        playing_ = {};
    }
    SoundManager::GetInstance()->ResumeBackground();
}

bool VoiceMgr::isDoingRecording() {
    return playing_.isFetched || Ovo_isPlayingVoice() > 0 || Ovo_isRecording() > 0;
}

int VoiceMgr::getRecordingTime() {
    return Ovo_getRecordingTime() / millisecondsInSecond;
}

int VoiceMgr::getPlayingTime() {
    return Ovo_getPlayingTime() / millisecondsInSecond;
}

// After a restart the device doesn't know how long the last recording is: then the length comes from the file's
// size.
int VoiceMgr::getTempRecordingTime() {
    if (const int seconds = getRecordingTime(); seconds > 0) return seconds;
    return static_cast<int>(std::max(engine::Files::get().size(recordingPath()), 0LL) / bytesInSecond);
}

void VoiceMgr::playTempRecording() {
    playDevice(recordingPath());
}

void VoiceMgr::playFile(const std::string& path) {
    playDevice(engine::Files::get().writablePath() + path);
}

// A timer watches for the voice's end, so that the music goes on even when no window waits for it.
void VoiceMgr::playDevice(const std::string& file) {
    constexpr int interval = 300;
    SoundManager::GetInstance()->PauseBackground();
    Ovo_playRecording(file, playing_.handle);
    if (!endTimer_.isRunning()) endTimer_.every(interval, {this, &VoiceMgr::checkEnd});
}

void VoiceMgr::checkEnd() {
    if (isDoingRecording()) return;
    endTimer_.stop();
    playing_ = {};
    SoundManager::GetInstance()->ResumeBackground();
}
