/*
 * Checks how VoiceRecorder records while its button is held, plays what it has, and stops when its
 * window goes. The fixture plays the phone: its stubs of the Java methods keep a start time, a
 * length and a playing flag, and tell the recorder when it asks. The length comes from the
 * engine's clock, so run() is what makes a voice longer.
 */
#include "Classes/funcmodules/CommUI/widgets/VoiceRecorder.h"

#include <gmock/gmock.h>

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/device/Clock.h"
#include "engine/device/Native.h"
#include "engine/ui/Button.h"
#include "platform/host/Host.h"
#include "tests/player/PlayerFixture.h"

// A window that sends voices.
struct VoiceWindow : engine::Layer, LayoutOwner {
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init() {
        addChild(LayoutUiUtil::CreateLayoutSkin(layout, this));
        return Layer::init();
    }
    engine::Ref<VoiceRecorder> recorder = engine::make<VoiceRecorder>();
};
const LayoutBinding VoiceWindow::layout{
    "panelChatVoiceSendLayer",         "UI/Panel/panelChat/panelChatVoiceSend.ccbi", {}, {}, nullptr,
    {widget<&VoiceWindow::recorder>()}};

// A phone that records as long as time passes.
struct VoiceRecorders : PlayerFixture {
    VoiceRecorders() {
        using Arguments = std::vector<engine::JavaValue>;
        engine::setJavaMethod("startRecording", "(Ljava/lang/String;)V", [this](const Arguments&) {
            begin = engine::Clock::steady();
            length = 0;
            ++starts;
            return engine::JavaValue();
        });
        engine::setJavaMethod("finishRecording", "()V", [this](const Arguments&) {
            // time() reads begin, so the length must be taken before begin is cleared. The other
            // way round it would stay 0.
            length = time();
            begin = 0;
            return engine::JavaValue();
        });
        engine::setJavaMethod("stopRecording", "(I)V", [this](const Arguments&) {
            begin = 0;
            isPlaying = false;
            return engine::JavaValue();
        });
        engine::setJavaMethod("playRecording", "(Ljava/lang/String;)I", [this](const Arguments&) {
            isPlaying = true;
            return 5;
        });
        engine::setJavaMethod("isRecording", "()I", [this](const Arguments&) { return begin ? 1 : 0; });
        engine::setJavaMethod("isPlayingVoice", "()I", [this](const Arguments&) { return isPlaying ? 1 : 0; });
        engine::setJavaMethod("getRecordingTime", "()I", [this](const Arguments&) { return time(); });

        scene->addChild(window);
        recorder->begin(window, [this] { ++changes; });
        changes = 0;
        step();
    }
    ~VoiceRecorders() override {
        // The window goes first, while the stubs can still answer it. They hold this fixture's
        // address, so the host's methods take over before it ends.
        scene->removeAllChildren();
        host::addVoiceMethods();
    }
    // begin is 0 unless a recording runs. While one does, the time counts from there in whole
    // seconds; afterwards the kept length answers.
    int time() const { return begin ? static_cast<int>(engine::Clock::steady() - begin) : length; }
    void hold(float seconds) {
        button()->send(engine::touchDown);
        run(seconds);
        button()->send(engine::touchUpInside);
        step();
    }
    static engine::Control* button() { return dynamic_cast<engine::Control*>(engine::findNode("btnRecord")); }

    const engine::Ref<VoiceWindow> window = engine::make<VoiceWindow>();
    VoiceRecorder* const recorder = window->recorder;
    int64_t begin = 0;
    int length = -1, starts = 0, changes = 0;
    bool isPlaying = false;
};

TEST_F(VoiceRecorders, TakeOneToThirtySeconds) {
    hold(0.8f);
    EXPECT_EQ(recorder->view(), VoiceRecorder::recording);
    EXPECT_TRUE(engine::findNode("tfInfoAlert"));
    EXPECT_FALSE(recorder->send(VOICE_FILE_MESSAGE));

    hold(4.2f);
    EXPECT_EQ(recorder->view(), VoiceRecorder::recorded);
    EXPECT_EQ(text("tfReplayTime"), "4/30\"");

    press("pressRerecord");
    EXPECT_EQ(recorder->view(), VoiceRecorder::recording);
    // Kept, because at 30 seconds the view changes while the finger is still down, and the release
    // must reach this same button. It comes after the end and mustn't drop what was recorded.
    engine::Control* record = button();
    record->send(engine::touchDown);
    run(35);
    EXPECT_EQ(recorder->view(), VoiceRecorder::recorded);
    EXPECT_EQ(text("tfReplayTime"), "30/30\"");
    record->send(engine::touchUpOutside);
    EXPECT_EQ(text("tfReplayTime"), "30/30\"");
    // One for the first recording, one for the return to the button and one for the second
    // recording; the hold that was too short adds none.
    EXPECT_EQ(changes, 3);
}

TEST_F(VoiceRecorders, StartOnceForTwoQuickTouches) {
    hold(0.2f);
    hold(0.2f);
    EXPECT_EQ(starts, 1);
}

TEST_F(VoiceRecorders, PlayUntilTheEndOrAStop) {
    hold(3);
    press("pressReplay");
    EXPECT_TRUE(isPlaying);
    press("pressStop");
    EXPECT_FALSE(isPlaying);
    press("pressReplay");
    isPlaying = false;  // it has come to its end
    // Nothing calls the recorder when the voice ends, so it needs some frames to notice and swap
    // the buttons.
    run(0.5f);
    EXPECT_TRUE(engine::findNode("btnReplay"));
    EXPECT_FALSE(engine::findNode("btnStop"));
}

TEST_F(VoiceRecorders, FallSilentWhenTheirWindowGoes) {
    button()->send(engine::touchDown);
    run(2);
    window->removeFromParent();
    // Two seconds would be enough to keep, yet the phone is stopped and nothing is reported.
    EXPECT_EQ(begin, 0);
    EXPECT_EQ(changes, 0);
}
