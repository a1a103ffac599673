/*
 * Opens, taps and closes message boxes on a stage without a screen and compares the events, sounds
 * and answers that follow, in their order. The boxes belong to shared managers, so whatever a test
 * leaves open has to be closed before the next one. A box passes through stages: it opens, takes
 * taps after a moment, announces its closing at once, and gives its answer only when it has gone.
 * The run() and step() calls between the checks choose the stage in which something happens.
 */
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/UIComponent/HelpArrow.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "engine/core/Events.h"
#include "engine/device/Find.h"
#include "engine/device/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "tests/support/HeadlessGame.h"
#include "tests/support/SharedLayers.h"

namespace {

constexpr int confirm = static_cast<int>(DialogType::MessageBoxDialog);
constexpr int alert = static_cast<int>(DialogType::MessageBoxYesDialog);

}  // namespace

// The message boxes over a stage that has the dialog layer; every event, sound and answer is written down in turn.
struct Dialogs : HeadlessGame {
    // Turns each event into a word with the number of the dialog's type, so that events and
    // answers can stand in one list and their order be compared.
    struct Ear : engine::Object {
        std::vector<std::string> heard;
        void opened(engine::Object* type) { add("open", type); }
        void closed(engine::Object* type) { add("close", type); }
        void add(const std::string& what, engine::Object* payload) {
            heard.push_back(what + std::to_string(dynamic_cast<EventTypes::EventNormalData*>(payload)->value));
        }
    };

    Dialogs() {
        step();
        EventDispacher::getInstance()->addEvent(ear.get(), &Ear::opened, "openDialog");
        EventDispacher::getInstance()->addEvent(ear.get(), &Ear::closed, "closeDialog");
    }
    ~Dialogs() override {
        // The manager outlives the fixture. The second that follows lets late answers arrive while
        // the ear they write to still exists.
        DialogsManager::GetInstanse()->CloseAllDialog();
        run(1);
    }

    // Writes the name with the result: 1 for yes, 2 for no or for closing without a choice. It
    // holds the fixture's address, so it must not be called after the fixture's end.
    MessageBoxDialog::Answer note(const std::string& name) {
        return [this, name](int result, engine::Object*) { ear->heard.push_back(name + std::to_string(result)); };
    }
    // Empties the list as it hands it over, so each check sees only what came since the last; a
    // bare call throws away what doesn't matter.
    std::vector<std::string> heard() { return std::exchange(ear->heard, {}); }
    static std::string name(const char* what, int type) { return what + std::to_string(type); }

    engine::Ref<Ear> ear = new Ear;
    SharedLayers layers{scene};
    MessageBoxMgr* boxes = MessageBoxMgr::GetInstance();
    using Heard = std::vector<std::string>;
};

TEST_F(Dialogs, SayOnTheirButtonsWhatThoseDo) {
    // Only the brackets at the end, with a bar between two names, label the buttons. The [1]
    // inside the sentence stays text, and so does the one that ends "Sell [1]", which gets OK and
    // Cancel.
    boxes->ShowMessageBoxDialog("Sell [1] bakery? [Sell|Keep]");
    run(0.5f);
    EXPECT_TRUE(engine::findText("Sell [1] bakery?"));
    for (const char* name : {"Sell", "Keep"}) EXPECT_TRUE(engine::findText(name)) << name;
    EXPECT_FALSE(engine::findText("Keep]"));
    tap("btnNo");
    run(0.5f);
    boxes->ShowMessageBoxDialog("Sell [1]");
    run(0.5f);
    for (const char* name : {"Sell [1]", "OK", "Cancel"}) EXPECT_TRUE(engine::findText(name)) << name;
}

TEST_F(Dialogs, AnswerOnceAfterTheyHaveClosed) {
    engine::Sound::get().takeRecord();
    boxes->ShowMessageBoxDialog("Sell the bakery?", note("answer"));
    EXPECT_EQ(engine::Sound::get().takeRecord(), Heard{"effect sound/MakeSure.mp3"});
    run(0.5f);
    EXPECT_EQ(heard(), Heard{name("open", confirm)});
    // Holds the box, so that it can still be asked about after it has closed.
    engine::Ref<MessageBoxDialog> box = boxes->getMessageBoxDialog();
    tap("btnYes");
    tapInVain("btnYes");  // it is closing
    EXPECT_EQ(heard(), Heard{name("close", confirm)});
    EXPECT_FALSE(box->isShowing());
    // It counts as closed from the tap on, but stays in the tree until its closing has run; only
    // then comes the answer.
    EXPECT_TRUE(box->parent());
    run(1);
    EXPECT_EQ(heard(), Heard{"answer1"});
    EXPECT_FALSE(box->parent());
    EXPECT_FALSE(box->getLayoutRoot());
    EXPECT_TRUE(DialogsManager::GetInstanse()->getDialogs().empty());
}

// The question opens under the finger.
TEST_F(Dialogs, AreNotAnsweredByTheSecondHalfOfADoubleTap) {
    boxes->ShowMessageBoxDialog("Sell the bakery?");
    run(0.5f);
    const engine::Node* const button = engine::findNode("btnYes");
    // Worked out while a box shows, since the place is needed later when there is none.
    const engine::Point yes = button->toWorld(engine::Rect({}, button->contentSize()).middle());
    tap("btnNo");
    run(1);
    heard();

    tap(yes);
    boxes->ShowMessageBoxDialog("Sell the bakery?", note("answer"));
    run(0.3f);
    // Falls on the button 0.3 seconds after the box was shown and must be ignored; the same tap
    // half a second later answers.
    tap(yes);
    run(0.5f);
    EXPECT_EQ(heard(), Heard{name("open", confirm)});
    tap(yes);
    run(1);
    EXPECT_EQ(heard(), (Heard{name("close", confirm), "answer1"}));
}

TEST_F(Dialogs, OnlyTheTopOnesButtonsReact) {
    // The 4 is the width step, which makes this box the wider one.
    boxes->ShowMessageBoxDialog("Below", note("below"), nullptr, 4);
    boxes->ShowMessageBoxYesDialog("Above", note("above"));
    run(0.5f);
    heard();
    // The lower box is wider, so its close button can be seen beside the upper one.
    const engine::Node* closeBelow = engine::findNode("btnNo");
    ASSERT_TRUE(closeBelow);
    tap(closeBelow->toWorld({closeBelow->contentSize().width / 2, closeBelow->contentSize().height / 2}));
    run(0.5f);
    EXPECT_EQ(heard(), Heard{});
    tap("btnYes");
    run(1);
    EXPECT_EQ(heard(), (Heard{name("close", alert), "above1"}));
    // The same button that was dead under the alert works once the alert has gone.
    tap("btnNo");
    run(1);
    EXPECT_EQ(heard(), (Heard{name("close", confirm), "below2"}));
}

// While another window lies over it, a window explains nothing, and its text field gets no letters.
TEST_F(Dialogs, BehindAnotherOneAreLeftAlone) {
    boxes->ShowMessageBoxDialog("Below");
    engine::Node* const below = boxes->getMessageBoxDialog()->getLayoutRoot();
    engine::TextField* const line = engine::TextField::create("", "Helvetica", 20, {200, 40});
    below->addChild(line);
    line->openKeyboard();
    int explained = 0;
    // In the first round the window is on top, so help is explained and the keyboard is open. Then
    // the alert covers it: the second button explains nothing, the count stays 1, and the keyboard
    // is closed.
    for (const int expected : {1, 1}) {
        engine::Button* const help = engine::Button::create();
        below->addChild(help);
        pointAtHelp(help, "DialogsGuide", [&explained] { ++explained; });
        run(4);
        EXPECT_EQ(explained, expected);
        EXPECT_EQ(line->keyboardOpen(), !boxes->getMessageBoxYesDialog()->isShowing());
        boxes->ShowMessageBoxYesDialog("Above");
    }
}

// The chat's line is in no window.
TEST_F(Dialogs, LetHimGoOnTypingWhenTheyHaveClosed) {
    engine::TextField* const line = engine::TextField::create("", "Helvetica", 20, {200, 40});
    scene->addChild(line);
    line->openKeyboard();
    boxes->ShowMessageBoxDialog("Below");
    boxes->ShowMessageBoxYesDialog("Above");
    // Closing the upper window is not enough: the second round still finds the keyboard closed. It
    // returns by itself after the last one.
    for (int window = 2; window > 0; --window) {
        run(0.5f);
        EXPECT_FALSE(line->keyboardOpen());
        DialogsManager::GetInstanse()->getDialogs().back()->show(false);
    }
    run(0.5f);
    EXPECT_TRUE(line->keyboardOpen());
}

// A window behind another one takes no touches. What it keeps after its end, such as a currency bar, takes them
// again.
TEST_F(Dialogs, LeaveWhatTheyKeepAbleToReact) {
    // The Ref keeps the bar alive when the window's layout goes.
    const engine::Ref bar = engine::Button::create();
    boxes->ShowMessageBoxDialog("Below");
    boxes->getMessageBoxDialog()->getLayoutRoot()->addChild(bar);
    boxes->ShowMessageBoxYesDialog("Above");
    EXPECT_FALSE(bar->touchAllowed());
    boxes->getMessageBoxDialog()->show(false);
    run(1);
    EXPECT_FALSE(bar->parent());
    EXPECT_TRUE(bar->touchAllowed());
}

TEST_F(Dialogs, ShownAgainWhileClosingOneStaysOpen) {
    MessageBoxDialog* box = boxes->getMessageBoxDialog();
    boxes->ShowMessageBoxDialog("First", note("first"));
    run(0.5f);
    box->show(false);
    // Too short for the closing to end, so the next call meets a box that is half closed.
    step(2);
    boxes->ShowMessageBoxDialog("Second", note("second"));
    run(1);
    EXPECT_TRUE(box->isShowing());
    heard();
    box->show(true);  // showing already
    EXPECT_EQ(heard(), Heard{});
    boxes->CloseAllMesBoxDialogs();
    run(1);
    EXPECT_EQ(heard(), (Heard{name("close", confirm), "second2"}));  // nobody pressed OK
}

// An alert that comes while another one shows takes its place without a sound, unless a window hides it.
TEST_F(Dialogs, ThatAlertChangeTheirTextInFrontOfAll) {
    // A reference, so it follows the changes made below.
    const auto& windows = DialogsManager::GetInstanse()->getDialogs();
    boxes->ShowMessageBoxYesDialog("Short of goods. [Stock up|Not now]");
    run(0.5f);
    heard();
    boxes->ShowMessageBoxYesDialog("Your warehouse is full.");
    run(0.5f);
    // Neither closed nor opened: the alert that shows already just gets the new text, and the
    // button names of the old one go too.
    EXPECT_EQ(heard(), Heard{});
    EXPECT_TRUE(engine::findText("Your warehouse is full."));
    EXPECT_FALSE(engine::findText("Stock up"));
    boxes->ShowMessageBoxDialog("Above");
    boxes->ShowMessageBoxYesDialog("That is done already.");
    // The alert was showing under another window, where nobody would read it, so it has to come to
    // the front.
    EXPECT_EQ(windows.back(), boxes->getMessageBoxYesDialog());
}

TEST_F(Dialogs, AskAgainWhatAnotherQuestionHasInterrupted) {
    boxes->AskInAnyScene("Connect again?", note("connect"));
    run(0.5f);
    boxes->ShowMessageBoxDialog("Leave the game?", note("leave"));
    run(0.5f);
    press("pressClose");
    run(1);
    boxes->CloseAllMesBoxDialogs();  // his town has come meanwhile
    run(1);
    // The question was pushed aside by the other one without being answered, so it returns even
    // after all boxes were told to close.
    EXPECT_TRUE(engine::findText("Connect again?"));
    press("pressOk");
    run(1);
    EXPECT_FALSE(boxes->getMessageBoxDialog()->isShowing());
    const Heard all = heard();
    // Counts instead of comparing the whole list, because opening and closing events lie in
    // between.
    EXPECT_EQ(std::ranges::count(all, "leave2"), 1);
    EXPECT_EQ(std::ranges::count(all, "connect1"), 1);
}

TEST_F(Dialogs, ClosedAtOnceAnswerNobody) {
    boxes->ShowMessageBoxDialog("Sell it?", note("sell"));
    boxes->ShowMessageBoxYesDialog("Sold.", note("sold"));
    run(0.5f);
    press("pressOk");  // the answer is still on its way
    step();
    heard();
    // Unlike CloseAllDialog, this also drops an answer already on its way, and the layouts are
    // gone without another frame.
    DialogsManager::GetInstanse()->closeAllAtOnce();
    EXPECT_TRUE(DialogsManager::GetInstanse()->getDialogs().empty());
    EXPECT_FALSE(engine::findNode("info"));
    run(1);
    EXPECT_EQ(heard(), Heard{});
}

TEST_F(Dialogs, CloseAllTogetherTopmostFirst) {
    boxes->ShowMessageBoxDialog("One");
    boxes->ShowMessageBoxYesDialog("Two");
    boxes->ShowMessageBoxCheckDialog("Three", "Never ask again", true);
    run(0.5f);
    heard();
    DialogsManager::GetInstanse()->CloseAllDialog();
    EXPECT_TRUE(DialogsManager::GetInstanse()->getDialogs().empty());
    // The list is empty and the events have come before any frame passes, in the reverse order of
    // opening.
    EXPECT_EQ(heard(), (Heard{name("close", static_cast<int>(DialogType::MessageBoxCheckDialog)),
                              name("close", alert), name("close", confirm)}));
}

TEST_F(Dialogs, TellWhetherTheirBoxWasChecked) {
    std::string answer;
    boxes->ShowMessageBoxCheckDialog("Water all fields?", "Never ask again", false,
                                     {[&](int result, bool checked, engine::Object*) {
                                         answer = std::to_string(result) + (checked ? " checked" : "");
                                     }});
    run(0.5f);
    // The box starts unchecked, so one press ticks it, and the answer carries that beside the
    // result.
    press("pressCheck");
    tap("btnYes");
    run(1);
    EXPECT_EQ(answer, "1 checked");
}

TEST_F(Dialogs, TakeTheSizeOfTheirWidthStep) {
    boxes->ShowMessageBoxDialog("A long question that needs some room to be asked politely", {}, nullptr, 2);
    run(0.5f);
    EXPECT_EQ(engine::findNode("lyBg")->contentSize(), (engine::Size{608, 183}));
    EXPECT_EQ(dynamic_cast<engine::TextLabel*>(engine::findNode("info"))->dimensions().width, 520);
}

// A player who taps once too often on a window's button must not press what lies under the closed window. What
// only tells him something is no question, so he may tap it away.
TEST_F(Dialogs, HideWhatLiesBelowFromAFingerThatTapsOn) {
    int bought = 0;
    const engine::Ref below = engine::Button::create();
    // Covers the whole stage, so any tap that gets past the windows is counted as bought.
    below->setContentSize({1136, 640});
    below->setPosition({568, 320});
    below->addHandler([&bought](auto...) { ++bought; });
    scene->addChild(below);
    // Opens the alert from within the answer, just as the question has gone from under the finger.
    const auto sold = [this](int, engine::Object*) { boxes->ShowMessageBoxYesDialog("Sold.", note("told")); };
    boxes->ShowMessageBoxDialog("Sell the bakery?", {sold});
    run(0.5f);
    heard();
    const engine::Node* yes = engine::findNode("btnYes");
    const engine::Point finger = yes->toWorld({yes->contentSize().width / 4, yes->contentSize().height / 2});
    for (int i = 0; i < 6; ++i) {
        tap(finger);
        run(0.5f);
    }
    // Of six taps, one sells and one puts the alert away; the others reach neither a window nor
    // the button below.
    EXPECT_EQ(heard(), (Heard{name("close", confirm), name("open", alert), name("close", alert), "told1"}));
    EXPECT_EQ(bought, 0);
    tap(finger + engine::Point{0, 200});
    EXPECT_EQ(bought, 1) << "another place hears him at once";
    run(1);
    // After a pause the same place reacts again, so only a finger that keeps tapping is held off.
    tap(finger);
    EXPECT_EQ(bought, 2);
}
