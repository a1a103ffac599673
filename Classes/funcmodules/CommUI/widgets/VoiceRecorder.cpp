/*
 * Leads a voice message through three views: waiting or recording, newly recorded, and published
 * earlier. Pressing the button starts `VoiceMgr` and two timers; the release or the longest time
 * ends in `finish`, which moves on to the recorded view if there is at least a full second.
 * `change` alone sets the view, arranges the parts for it and tells the window, while `stop` ends
 * whatever runs and is called before the view is switched from outside. `begin` must come before
 * the other steps, as it sets the callback and makes the volume bar.
 */
#include "Classes/funcmodules/CommUI/widgets/VoiceRecorder.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/device/Clock.h"
#include "platform/JavaBridge.h"

namespace {

constexpr int longest = 30;             // seconds
constexpr int64_t betweenStarts = 500;  // ms
constexpr float tick = 0.2f;
constexpr const char* recordingTimer = "time";
constexpr const char* volumeTimer = "volume";

}  // namespace

// The parts that both layouts share. The two tables below refer to it and add only the button that
// plays, which fills the same member under either name.
const LayoutBinding VoiceRecorder::common{
    "",
    "",
    {member<&VoiceRecorder::recordGroup>("recordGroup"), member<&VoiceRecorder::replayGroup>("replayGroup"),
     member<&VoiceRecorder::volumeHolder>("volumeHolder"), member<&VoiceRecorder::volumeIcon>("volumeIcon"),
     member<&VoiceRecorder::tfInfoAlert>("tfInfoAlert"), member<&VoiceRecorder::tfTime>("tfTime"),
     member<&VoiceRecorder::tfReplayTime>("tfReplayTime"), member<&VoiceRecorder::btnStop>("btnStop")},
    {button<&VoiceRecorder::pressRecord>("pressRecord"), button<&VoiceRecorder::pressReplay>("pressReplay"),
     button<&VoiceRecorder::pressStop>("pressStop"), button<&VoiceRecorder::pressRerecord>("pressRerecord")}};
const LayoutBinding VoiceRecorder::layout{
    "", "", {member<&VoiceRecorder::btnReplay>("btnReplay")}, {}, &VoiceRecorder::common};
const LayoutBinding VoiceRecorder::boardLayout{
    "", "", {member<&VoiceRecorder::btnReplay>("btnPlay")}, {}, &VoiceRecorder::common};

bool VoiceRecorder::isAllowed() {
    return Ovo_isAudioPermissionGranted();
}

void VoiceRecorder::begin(engine::Node* window, engine::Callback<> changed, const char* length) {
    window->addChild(this);
    changed_ = std::move(changed);
    length_ = length;
    volume_ = engine::ProgressBar::replace(volumeIcon, volumeHolder);
    if (volume_) volume_->setChangeRate({0, 1});
    endTimers();
    // Calls `changed` at once, so the window's own parts must be ready when it calls `begin`.
    change(recording, 0);
}

// A recording that isn't finished is dropped, because the window that would send it is gone.
void VoiceRecorder::onExit() {
    // Cleared before `stop`, which would otherwise finish the recording, switch to the recorded
    // view and call back into a window that is leaving. `stop` still ends the recording itself.
    isRecording_ = false;
    stop();
    Layer::onExit();
}

// If a recording runs, `stop` may complete it first; the window then hears of two changes,
// recorded and recording.
void VoiceRecorder::reset() {
    stop();
    change(recording, 0);
}

void VoiceRecorder::showPublished(const std::string& info, VOICE_FILE_TYPE type) {
    stop();
    int seconds = 0;
    std::string key, fileId;
    unsigned long size = 0;
    if (!VoiceMgr::getInstance()->getVoiceFileData(info.c_str(), seconds, key, size, fileId)) {
        return change(recording, 0);
    }
    // Kept for `pressReplay`, which plays a published voice by its text and type.
    info_ = info;
    type_ = type;
    change(published, seconds);
}

bool VoiceRecorder::send(VOICE_FILE_TYPE type, VoiceMgr::Stored stored) {
    // Must come before the view is checked: a recording still under way is finished here and can
    // be sent at once.
    stop();
    if (view_ != recorded) return false;
    VoiceMgr::getInstance()->saveRecording(type, std::move(stored));
    return true;
}

void VoiceRecorder::stop() {
    if (isRecording_) finish();
    endTimers();
    VoiceMgr* const voice = VoiceMgr::getInstance();
    // Also true while a voice is played, as `showPlayingTime` relies on it too.
    if (voice->isDoingRecording()) voice->stopRecording();
    // `pressReplay` swaps the two buttons, and this swaps them back.
    btnReplay->setVisible(view_ != recording);
    btnStop->setVisible(false);
}

void VoiceRecorder::change(View view, int seconds) {
    view_ = view;
    seconds_ = seconds;
    recordGroup->setVisible(view == recording);
    for (engine::Node* const part : std::initializer_list<engine::Node*>{replayGroup, btnReplay, tfReplayTime})
        part->setVisible(view != recording);
    btnStop->setVisible(false);
    tfInfoAlert->setVisible(false);
    tfTime->setText("");
    tfTime->setVisible(true);
    showLength();
    // Last, so that the window finds the new view and the parts already set.
    changed_();
}

void VoiceRecorder::showLength() {
    // A new recording of 12 seconds reads 12/30" by default. The plain pattern uses only the first
    // number, so a published one reads 12".
    tfReplayTime->setText(engine::formatText(view_ == recorded ? length_ : "%d\"", {seconds_, longest}));
}

// --- Recording.

void VoiceRecorder::pressRecord(engine::Node*, unsigned event) {
    if (event == engine::touchDown) {
        start();
    } else if (isRecording_) {
        finish();
    }
}

void VoiceRecorder::start() {
    const int64_t now = engine::Clock::steady();
    // Counted from the last start, not from its end: after a start at 1000 ms a press at 1400 is
    // ignored and one at 1500 records. A `lastStart_` of 0 means that there was none yet.
    if (isRecording_ || (lastStart_ && now - lastStart_ < betweenStarts)) return;
    lastStart_ = now;
    isRecording_ = true;
    level_ = 0;
    VoiceMgr::getInstance()->startRecording();
    schedule(
        recordingTimer, [this](float) { showRecordingTime(); }, tick);
    schedule(volumeTimer, [this](float) { moveVolume(); });
}

void VoiceRecorder::showRecordingTime() {
    const int seconds = VoiceMgr::getInstance()->getRecordingTime();
    // The player may hold the button on, so the timer ends the recording itself.
    if (seconds >= longest) return finish();
    tfTime->setText(engine::formatText("%d/%d\"", {seconds, longest}));
    tfTime->setVisible(true);
    tfInfoAlert->setVisible(false);
}

void VoiceRecorder::finish() {
    VoiceMgr* const voice = VoiceMgr::getInstance();
    // Cleared first, because `change` calls the window, and a `stop` from there must not finish a
    // second time.
    isRecording_ = false;
    endTimers();
    voice->finishRecording();
    // The timer looks only every 0.2 seconds, so the time may have run past the limit a little.
    const int seconds = std::min(voice->getRecordingTime(), longest);
    if (seconds > 0) return change(recorded, seconds);
    // Less than a second: the view stays, the window isn't told, and a hint takes the place of the
    // time.
    tfInfoAlert->setVisible(true);
    tfTime->setVisible(false);
}

// The bar doesn't measure the voice: it fills again and again, to show that something is being recorded.
void VoiceRecorder::moveVolume() {
    constexpr float step = 5, end = 110;
    if (volume_) volume_->setPercentage(level_);
    // The level climbs by 5 to 110 and then starts at 0, so it spends a few steps at or above 100
    // before the bar empties.
    level_ = level_ + step > end ? 0 : level_ + step;
}

void VoiceRecorder::endTimers() {
    // Recording and playing use the same timer name, so this ends either. At rest the bar is full.
    unschedule(recordingTimer);
    unschedule(volumeTimer);
    if (volume_) volume_->setPercentage(100);
}

// --- Listening.

void VoiceRecorder::pressReplay() {
    VoiceMgr* const voice = VoiceMgr::getInstance();
    if (view_ == published) {
        voice->playRecording(info_, type_);
    } else {
        voice->playTempRecording();
    }
    btnReplay->setVisible(false);
    btnStop->setVisible(true);
    schedule(
        recordingTimer, [this](float) { showPlayingTime(); }, tick);
}

void VoiceRecorder::showPlayingTime() {
    VoiceMgr* const voice = VoiceMgr::getInstance();
    const int seconds = voice->getPlayingTime();
    // The comparison lets the last second be seen: a voice of 12 seconds still shows 12 and stops
    // at 13, or earlier when the playing has ended by itself.
    if (seconds > seconds_ || !voice->isDoingRecording()) return pressStop();
    tfReplayTime->setText(engine::formatText("%d\"", {seconds}));
}

void VoiceRecorder::pressStop() {
    stop();
    // `stop` leaves the view as it is, so the playing time has to be replaced by the full length
    // here.
    showLength();
}
