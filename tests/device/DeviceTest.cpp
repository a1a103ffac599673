/*
 * Drives the device layer without a device: the fixture supplies a scene, fingers, wheel, keys and
 * frames, and the tests check what reaches layers, settings, sounds and Java calls. Input is
 * handled in frames, so a step or run stands between an action and its check. Application,
 * Settings, Files and Sound are shared objects that outlast a single call, and handlers that refer
 * to local variables are removed before their test ends.
 */
#include "engine/device/Device.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/core/Notifications.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/device/Input.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "engine/device/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"
#include "tests/support/HeadlessGame.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Each callback of TestApplication adds its name, so the list proves the order and also that the
// launch happened once.
std::vector<std::string> steps;

struct TestApplication : Application {
    bool applicationDidFinishLaunching() override {
        steps.push_back("launched");
        return true;
    }
    void applicationDidEnterBackground() override {
        steps.push_back("background");
        Director::get().stopAnimation();
    }
    void applicationWillEnterForeground() override {
        steps.push_back("foreground");
        Director::get().startAnimation();
    }
};

struct Pressed : Layer {
    Pressed() { setTouchEnabled(true); }
    void touchesCancelled(const Touches& touches) override { cancelled += static_cast<int>(touches.size()); }
    void touchesMoved(const Touches& touches) override {
        // Only an event with both fingers gives a distance, and the order of the entries shows how
        // the gesture grows.
        if (touches.size() == 2) distances.push_back((touches[0]->location() - touches[1]->location()).length());
    }
    int cancelled = 0;
    std::vector<float> distances;
};

}  // namespace

struct Devices : HeadlessGame {};

TEST_F(Devices, StartTheGameOnceAndPauseItInTheBackground) {
    const auto start = [] { new TestApplication; };
    surfaceCreated({1136, 640}, start);
    Application* application = Application::get();
    EXPECT_TRUE(application->launch());
    // A new surface and another launch must leave the running application alone.
    surfaceCreated({1136, 640}, start);
    EXPECT_TRUE(application->launch());
    EXPECT_EQ(Application::get(), application);

    Pressed* layer = make<Pressed>();
    scene->addChild(layer);
    // A finger that is down when the game goes to the background has to be cancelled, or the layer
    // would go on waiting for its end.
    fingerDown(0, {10, 10});
    step();
    // The call comes from another thread, and its effect is looked for after the next step.
    std::thread([application] { application->enterBackground(); }).join();
    step();
    EXPECT_TRUE(application->inBackground());
    EXPECT_EQ(layer->cancelled, 1);
    bool ran = false;
    // Posted work waits through three steps in the background and runs in the step after the
    // return.
    post([&ran] { ran = true; });
    step(3);
    EXPECT_FALSE(ran);
    application->enterForeground();
    step();
    EXPECT_TRUE(ran);
    EXPECT_THAT(steps, ElementsAre("launched", "background", "foreground"));
}

TEST_F(Devices, LetTheClockFollowTheFrames) {
    const int64_t start = Clock::now();
    run(60);
    EXPECT_NEAR(Clock::now() - start, 60'000, 1);
}

TEST_F(Devices, KeepSettingsWithoutBeingAsked) {
    Settings::get().setInteger("playSoundEffect", 2);
    step();
    // Throws away what is in memory, so the value below can only come from what the step has
    // written.
    Settings::get().forget();
    EXPECT_EQ(Settings::get().getInteger("playSoundEffect"), 2);
}

TEST_F(Devices, TellOnceThatSettingsCannotBeWrittenAndKeepTrying) {
    // This folder doesn't exist yet, so writing fails, and three steps log a single message. Once
    // the folder is there, the next step stores the value without another setInteger.
    Files::get().setWritablePath(folder + "later");
    Settings::get().setInteger("playSoundEffect", 2);
    step(3);
    EXPECT_EQ(logs(), "Settings can't be written\n");
    Files::get().makeFolder(folder + "later");
    step();
    Settings::get().forget();
    EXPECT_EQ(Settings::get().getInteger("playSoundEffect"), 2);
}

TEST_F(Devices, PlayTheWheelAsTwoFingers) {
    Pressed* layer = make<Pressed>();
    scene->addChild(layer);
    turnWheel({500, 300}, 1);
    run(1);
    ASSERT_GT(layer->distances.size(), 2u);
    // One notch widens the distance between the fingers by about 15 percent, in more than two
    // moves.
    EXPECT_NEAR(layer->distances.back() / layer->distances.front(), 1.15f, 0.02f);

    // Over a button it does the same, and presses nothing.
    layer->distances.clear();
    Button* button = Button::create();
    button->setContentSize({400, 400});
    button->setPosition({500, 300});
    bool pressed = false;
    button->addHandler([&pressed](Node*, unsigned) { pressed = true; });
    scene->addChild(button);
    turnWheel({500, 300}, 1);
    run(1);
    EXPECT_FALSE(pressed);
    ASSERT_GT(layer->distances.size(), 2u);
    EXPECT_NEAR(layer->distances.back() / layer->distances.front(), 1.15f, 0.02f);
}

TEST_F(Devices, TurnTheWheelOnAListAndLeaveWithEscape) {
    Node* const content = Node::create();
    content->setContentSize({200, 1000});
    ScrollView* const list = ScrollView::create({200, 300}, content);
    list->setPosition({100, 100});
    list->setContentOffset(list->startOffset());
    scene->addChild(list);
    turnWheel({200, 200}, -2);
    run(0.1f);
    EXPECT_GT(list->contentOffset().y, list->startOffset().y);
    // However far the wheel turns back, the list stops at its start.
    turnWheel({200, 200}, 100);
    run(0.1f);
    EXPECT_EQ(list->contentOffset(), list->startOffset());
    turnWheel({600, 200}, -2);
    run(1);
    EXPECT_EQ(list->contentOffset(), list->startOffset()) << "it isn't there";
    turnWheel({200, 200}, 0, 2);
    run(0.1f);
    EXPECT_EQ(list->contentOffset(), list->startOffset()) << "it doesn't lie sideways";
    list->setDirection(Direction::horizontal);
    content->setContentSize({1000, 300});
    // Direction and content size have changed, so the list is put to its start again before the
    // next turn.
    list->setContentOffset(list->startOffset());
    turnWheel({200, 200}, 0, 2);
    run(0.1f);
    EXPECT_LT(list->contentOffset().x, list->startOffset().x);

    int windows = 2;
    // Each call counts down, also the one that answers false. The second key press takes windows
    // from 2 to 1 and the third to 0; the fourth finds no window and goes on to the listener.
    setEscape([&windows] { return windows-- > 0; });
    struct Listener : Layer {
        void keyBackClicked() override { ++asked; }
        int asked = 0;
    };
    const Ref<Listener> listener = make<Listener>();
    listener->setBackKeyEnabled(true);
    scene->addChild(listener);
    TextField* const field = TextField::create("", "Helvetica", 24, {300, 40});
    scene->addChild(field);
    field->openKeyboard();
    // Also within one frame the first closes the keyboard, and the second a window.
    pressEscape();
    pressEscape();
    run(0.1f);
    EXPECT_FALSE(field->keyboardOpen());
    EXPECT_EQ(windows, 1);
    for (const int asked : {0, 1}) {
        pressEscape();
        run(0.1f);
        EXPECT_EQ(listener->asked, asked);
    }
    // The handler refers to the local variable windows and must not outlive it.
    setEscape(nullptr);

    int confirmed = 0;
    setEnter([&confirmed] { ++confirmed; });
    showMessageBox("Enter closes this.");
    // The message box takes this Enter, so confirmed stays 0 until the next one.
    pressEnter();
    run(0.1f);
    EXPECT_EQ(confirmed, 0);
    pressEnter();
    run(0.1f);
    EXPECT_EQ(confirmed, 1);
    setEnter(nullptr);
}

TEST_F(Devices, RecordSoundsWithoutPlayingThem) {
    auto& sound = Sound::get();
    allowMissing("sound: sound/none.mp3");
    sound.playMusic("sound/Login.mp3");
    sound.playEffect("sound/none.mp3");
    sound.playEffect("sound/none.mp3");
    // Two plays of a missing file give one message, but both are in the record.
    EXPECT_EQ(logs(), "Missing sound: sound/none.mp3\n");
    sound.setMusicVolume(0.3f);
    EXPECT_EQ(sound.musicVolume(), 0.3f);
    EXPECT_TRUE(sound.musicPlaying());
    sound.pauseMusic();
    EXPECT_FALSE(sound.musicPlaying());
    EXPECT_THAT(sound.takeRecord(),
                ElementsAre("music sound/Login.mp3", "effect sound/none.mp3", "effect sound/none.mp3"));
    // Sound is shared, so the volume goes back to full for the tests that follow.
    sound.setMusicVolume(1);
}

TEST_F(Devices, HaveStandInsForJavaMethods) {
    constexpr auto activity = "com/morvath/Pelko/pelko";
    // An unknown method gives 0 and a line in the log instead of a failure.
    EXPECT_EQ(callJavaInt(activity, "getWinWidth", "()J"), 0);
    EXPECT_TRUE(logged("no such function getWinWidth"));
    setJavaMethod("add", "(II)I", [](const std::vector<JavaValue>& numbers) {
        return std::get<int>(numbers[0]) + std::get<int>(numbers[1]);
    });
    EXPECT_EQ(callJavaInt(activity, "add", "(II)I", {2, 3}), 5);
    // The method returns an int, so a caller who asks for a string gets an empty one.
    EXPECT_EQ(callJavaString(activity, "add", "(II)I", {2, 3}), "");
    removeJavaMethod("add", "(II)I");
    EXPECT_EQ(callJavaInt(activity, "add", "(II)I", {2, 3}), 0);
}
