/*
 * Plays a player's recorded introduction and keeps its buttons and time label in step. `show()`
 * has to come first: it takes the nodes and the length, on which `exists()` and `play()` depend.
 * While playing, a timer on the group updates the time and calls `stop()` at the end.
 */
#include "Classes/funcmodules/PersonalModule/UI/VoiceIntroduction.h"

#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"

namespace {

constexpr const char* timer = "introduction";

}  // namespace

void VoiceIntroduction::show(const Places& places, const std::string& info) {
    // Before the members change, so that the timer is taken off the old group.
    stop();
    group_ = places.group;
    play_ = places.play;
    stop_ = places.stop;
    time_ = places.time;
    info_ = info;
    std::string key, fileId;
    unsigned long size = 0;
    if (!VoiceMgr::getInstance()->getVoiceFileData(info.c_str(), seconds_, key, size, fileId) || fileId.empty()) {
        // A length of 0 makes `exists()` false.
        seconds_ = 0;
    }
    group_->setVisible(gameParameter(parameters::voices) > 0);
    showRest();
}

void VoiceIntroduction::showRest() {
    if (!group_) return;
    play_->setVisible(exists());
    stop_->setVisible(false);
    exists() ? showSeconds(seconds_) : time_->setText("");
}

void VoiceIntroduction::showSeconds(int seconds) {
    time_->setText(engine::formatText("%d\"", {seconds}));
}

void VoiceIntroduction::play() {
    constexpr float tick = 0.3f;
    if (!group_ || !exists()) return;
    VoiceMgr::getInstance()->playRecording(info_, VOICE_FILE_INTRODUCTION);
    isPlaying_ = true;
    play_->setVisible(false);
    stop_->setVisible(true);
    group_->schedule(
        timer,
        [this](float) {
            VoiceMgr* const voice = VoiceMgr::getInstance();
            const int seconds = voice->getPlayingTime();
            // With a recording of 12 seconds, 12 is still shown and 13 stops it.
            if (seconds > seconds_ || !voice->isDoingRecording()) return stop();
            showSeconds(seconds);
        },
        tick);
}

void VoiceIntroduction::stop() {
    // Clearing the flag at once makes a second call do nothing.
    if (!std::exchange(isPlaying_, false)) return;
    VoiceMgr::getInstance()->stopRecording();
    if (group_) group_->unschedule(timer);
    showRest();
}
