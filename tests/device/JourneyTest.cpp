/*
 * Plays journeys, scripts with one deed a line, in a headless game and checks what they set off.
 * The listening layer and both buttons write into one list, so its order shows who got each touch
 * or key. A journey that fails returns false and logs its name, line and reason, which the tests
 * look for as well. Some tests call the find functions or the fixture's own taps directly instead.
 */
#include "engine/device/Find.h"
#include "engine/device/Journey.h"

#include <gmock/gmock.h>

#include "engine/core/Notifications.h"
#include "engine/device/Files.h"
#include "engine/device/Input.h"
#include "engine/device/Native.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "tests/support/HeadlessGame.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A layer that writes down what reaches it, two buttons of one name above it, and a text field.
class Journeys : public HeadlessGame {
protected:
    // heard points to the fixture's list and must be set before the first touch ends or the back
    // key comes.
    struct Listener : Layer {
        std::vector<std::string>* heard = nullptr;
        size_t mostFingers = 0;
        Point last;
        void touchesBegan(const Touches& touches) override { last = touches[0]->location(); }
        // Keeps the largest number of fingers that moved in one event, which tells a pinch from
        // two drags in turn.
        void touchesMoved(const Touches& touches) override { mostFingers = std::max(mostFingers, touches.size()); }
        void touchesEnded(const Touches& touches) override {
            const Point way = touches[0]->location() - touches[0]->start();
            heard->push_back("moved " + std::to_string(std::lround(way.x)) + " " +
                             std::to_string(std::lround(way.y)));
        }
        void keyBackClicked() override { heard->push_back("back"); }
    };

    Journeys() {
        listener = make<Listener>();
        listener->heard = &heard;
        listener->setTouchEnabled(true);
        listener->setBackKeyEnabled(true);
        scene->addChild(listener);
        addButton("behind", {100, 100});
        addButton("front", {300, 100});
        step();
    }
    // Both buttons share a name but differ in selector, so a journey can reach either by order or
    // by selector. The handler also posts an event for the journeys that wait for one.
    void addButton(const std::string& says, Point place) {
        Button* button = Button::create();
        button->setContentSize({100, 50});
        button->setPosition(place);
        button->setName("btn");
        button->setSelector("press" + says);
        button->addHandler([this, says](Node*, unsigned) {
            heard.push_back(says);
            Notifications::get().post("pressed " + says);
        });
        scene->addChild(button);
    }

    Listener* listener;
    std::vector<std::string> heard;
};

}  // namespace

TEST_F(Journeys, PlayWhatAPlayerDoes) {
    EXPECT_TRUE(Journey::play(R"(
        # Of equal names the frontmost counts.
        tap btn
        tap btn@2
        press pressbehind     # by its selector
        tap 500 300
        drag 500 300 540 320 0.1
        pinch 500 300 100 300
        back
    )"));
    // The point 500 300 lies beside both buttons, so the layer hears the last deeds. The pinch
    // widens from 100 to 300 around that point, and so each finger moves (300 - 100) / 2 = 100,
    // one to the left and one to the right.
    EXPECT_THAT(heard, ElementsAre("front", "behind", "behind", "moved 0 0", "moved 40 20", "moved -100 0",
                                   "moved 100 0", "back"));
    EXPECT_EQ(listener->mostFingers, 2u);
}

TEST_F(Journeys, WaitForNodesEventsAndTexts) {
    scene->schedule(
        "later", [this](float) { scene->addChild(TextLabel::create("Level 5 reached", "Helvetica", 20)); }, 1, 0);
    EXPECT_TRUE(Journey::play(R"(
        tap btn
        sleep 0.1
        sleep 0.1
        wait event "pressed front"   # fired since the player's last deed
        wait text Level 5 reached 2
    )"));
    EXPECT_FALSE(Journey::play("wait event none 1"));
    // The second tap is a new deed, so the event fired by the first no longer counts. Sleeping, as
    // above, is no deed and keeps it.
    EXPECT_FALSE(Journey::play("tap btn\ntap 500 300\nwait event \"pressed front\" 0.1"));
}

TEST_F(Journeys, TellWhatWentWrong) {
    EXPECT_FALSE(Journey::play("tap btn\n\nwait node btnNone 0.5\ntap btn", "some.journey"));
    EXPECT_THAT(heard, ElementsAre("front"));
    EXPECT_THAT(logs(), HasSubstr("some.journey:3: wait node btnNone 0.5: "));
    EXPECT_THAT(logs(), HasSubstr("On the screen: btn btn"));

    // A button that is grey is on the screen, but can't be pressed.
    dynamic_cast<Button*>(findSelector("pressbehind"))->setEnabled(false);
    // Among these are a disabled button, an unknown word, missing arguments, a duration that is no
    // number, a third button where there are two, and typing with no field open.
    for (const std::string bad : {"press pressbehind", "jump", "tap", "sleep long", "press none", "do nothing",
                                  "tap btn@3", "wait for it", "type unheard", "away soon"}) {
        // Without this the log of an earlier script would still be there for the next check.
        forgetLogs();
        EXPECT_FALSE(Journey::play(bad)) << bad;
        EXPECT_THAT(logs(), HasSubstr("journey:1: " + bad + ": "));
    }
}

TEST_F(Journeys, ShareTheirBeginnings) {
    const std::string path = folder + "begin.journey";
    ASSERT_TRUE(Files::get().write(path, "tap btn"));
    // The tap inside the played file counts as the last deed of the outer journey, so its event
    // can be awaited there.
    EXPECT_TRUE(Journey::play("play \"" + path + "\"\nwait event \"pressed front\" 0.1"));
    ASSERT_TRUE(Files::get().write(path, "jump"));
    EXPECT_FALSE(Journey::play("play \"" + path + "\""));
    // The failure is logged under the inner file and its line, not where that file was called.
    EXPECT_THAT(logs(), HasSubstr("begin.journey:1: jump: "));
    EXPECT_FALSE(Journey::play("play none.journey"));
}

// What the game asks for and lacks is logged once. The journey then fails, unless it has named that as missing.
TEST_F(Journeys, FailByWhatTheGameLacks) {
    Journey::addWord("show", [](const std::vector<std::string>& arguments, std::string&) {
        for (const std::string& picture : arguments) Sprite::create(picture);
        return true;
    });
    const std::string path = folder + "pictures.journey";
    ASSERT_TRUE(Files::get().write(path, "do show none/1.png none/1.png"));
    EXPECT_FALSE(Journey::playFile(path));
    // The word returns true and the picture is asked for twice, yet there is one line for it and
    // one for the journey, which fails by the lack alone.
    EXPECT_EQ(logs(), "Missing picture: none/1.png\n" + path + ": the game lacks a picture: none/1.png\n");

    // The name is a beginning: none/ covers both pictures.
    ASSERT_TRUE(Files::get().write(path, "missing picture: none/\ndo show none/1.png none/2.png"));
    EXPECT_TRUE(Journey::playFile(path));
    EXPECT_FALSE(Journey::playFile(path + "2"));
}

TEST_F(Journeys, KnowTheWordsOfFeatures) {
    Journey::addWord("place", [this](const std::vector<std::string>& arguments, std::string& whyNot) {
        whyNot = "the tile is taken";
        heard.push_back("place " + arguments.at(0));
        // True for the first call only, when the list holds one entry. The reason is set both
        // times but matters just for the second.
        return heard.size() == 1;
    });
    EXPECT_FALSE(Journey::play("do place 520001\ndo place 520002"));
    EXPECT_THAT(heard, ElementsAre("place 520001", "place 520002"));
    EXPECT_TRUE(logged("the tile is taken"));
}

TEST_F(Journeys, TypeIntoTheOpenField) {
    TextField* field = TextField::create("", "Helvetica", 24, {300, 40});
    scene->addChild(field);
    field->openKeyboard();
    // The rest of the line is typed as it stands, with its space and its characters of several
    // bytes.
    EXPECT_TRUE(Journey::play("type Größe 你好\nback"));
    EXPECT_EQ(field->text(), "Größe 你好");
    EXPECT_FALSE(field->keyboardOpen());
    EXPECT_TRUE(heard.empty());  // the back key went to the keyboard
}

TEST_F(Journeys, SeeOnlyWhatIsOnTheScreen) {
    Node* node = Node::create();
    node->setName("node");
    scene->addChild(node);
    EXPECT_EQ(findNode("node"), node);
    // Beyond the right edge, as the screen is 1136 wide.
    node->setPosition({2000, 0});
    EXPECT_FALSE(findNode("node"));
    node->setPosition({10, 10});
    // The node itself stays visible; a hidden parent is enough to hide it from the search.
    scene->setVisible(false);
    EXPECT_FALSE(findNode("node"));
    scene->setVisible(true);
}

TEST_F(Journeys, TakeAPictureOfTheScreen) {
    EXPECT_TRUE(Journey::play("shot \"" + folder + "shots/a.png\""));
    // A file that can't be read becomes empty data, which then fails at the assertion instead of
    // at the access.
    const auto image = Image::decode(Files::get().read(folder + "shots/a.png").value_or(""));
    ASSERT_TRUE(image);
    EXPECT_EQ(image->width, 1136);
    EXPECT_EQ(image->height, 640);
}

TEST_F(Journeys, CloseAMessageBoxByATap) {
    tap({500, 300});
    showMessageBox("The server is busy", "Sorry");
    showMessageBox("Once more");
    run(0.3f);
    tap({500, 300});  // a double tap's second half; a third one closes the box, however soon it comes
    turnWheel({500, 300}, 1);
    run(0.2f);
    EXPECT_TRUE(findText("server is busy"));
    // This tap closes the first box and never reaches the button under it, so the list below holds
    // a single "front". The back key then closes the second box, and the layer hears no "back".
    tapInVain("btn");
    EXPECT_FALSE(findText("server is busy"));
    EXPECT_TRUE(findText("Once more"));
    EXPECT_TRUE(Journey::play("back\ntap btn"));
    EXPECT_THAT(heard, ElementsAre("moved 0 0", "front"));
    EXPECT_THAT(takeMessageBoxes(), ElementsAre("The server is busy", "Once more"));
}
