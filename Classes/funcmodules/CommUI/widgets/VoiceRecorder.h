#pragma once

#include <string>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "engine/core/Layer.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

// Records a voice while a button is held, for 1 to 30 seconds, and lets the player hear it before it is sent. It
// is a widget of the window that sends it, whose layout has its parts in the style "voiceRecorder".
//     {widget<&RecordDialog::recorder_>()}          at the end of the window's table
//     recorder_ = engine::make<VoiceRecorder>();    in _initUI, before the layout is read, and after it:
//     recorder_->begin(getLayoutRoot(), {this, &RecordDialog::viewChanged});
//     ...
//     btnPublish->setVisible(recorder_->view() == VoiceRecorder::recorded);
//     recorder_->send(VOICE_FILE_INTRODUCTION);
// What records or plays ends when it leaves the screen.
class VoiceRecorder : public engine::Layer {
public:
    enum View {
        recording,  // or about to
        recorded,   // there is a new one, to hear and send
        published,  // an earlier one, only to hear
    };
    static const LayoutBinding layout;
    static const LayoutBinding boardLayout;  // where the button that plays has another name
    // Whether the player lets the game use the microphone.
    static bool isAllowed();
    // `changed` is called at each change of the view, also now. `length` tells how long a new recording is, and
    // how long it might have been.
    void begin(engine::Node* window, engine::Callback<> changed, const char* length = "%d/%d\"");
    void onExit() override;

    View view() const { return view_; }
    void reset();  // to record anew
    // The voice of an info text; one that can't be read leads to `reset`.
    void showPublished(const std::string& info, VOICE_FILE_TYPE type);
    void stop();  // whatever records or plays
    // Uploads what was recorded; `stored` and "uploadFileComplete" follow. False when there is nothing.
    bool send(VOICE_FILE_TYPE type, VoiceMgr::Stored stored = {});

private:
    static const LayoutBinding common;
    void pressRecord(engine::Node* sender, unsigned event);
    void pressReplay();
    void pressStop();
    void pressRerecord() {
        if (isAllowed()) reset();
    }
    void change(View view, int seconds);
    void showLength();
    void start();
    void finish();
    void showRecordingTime();
    void showPlayingTime();
    void moveVolume();
    void endTimers();

    engine::Weak<engine::Node> recordGroup, replayGroup, volumeHolder, tfInfoAlert;
    engine::Weak<engine::Sprite> volumeIcon;
    engine::Weak<engine::Label> tfTime, tfReplayTime;
    engine::Weak<engine::Button> btnReplay, btnStop;
    engine::Weak<engine::ProgressBar> volume_;
    engine::Callback<> changed_;
    const char* length_ = "";
    View view_ = recording;
    bool isRecording_ = false;
    int seconds_ = 0;        // the length of the recording
    int64_t lastStart_ = 0;  // by the steady clock
    float level_ = 0;
    std::string info_;
    VOICE_FILE_TYPE type_ = VOICE_FILE_MESSAGE;
};
