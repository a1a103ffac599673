#pragma once

#include <gtest/gtest.h>

#include <ctime>
#include <functional>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/core/Log.h"
#include "engine/device/Find.h"

// A row of a list, by words in it: press("pressSell", inRow("Wheat")).
struct ListRow {
    std::string words;
};
inline ListRow inRow(std::string_view words) {
    return {std::string(words)};
}

// A game without a window, stepped frame by frame. Each test starts with an empty scene on stage, a fresh writable
// folder, no settings, a window of 1136 x 640 and the clock at a fixed time. What it asks for by name has to be on
// the screen, and what the game asks for has to be in its resources: a test that means to go without something
// says so with `engine::allowMissing`.
//
//     struct Dialogs : HeadlessGame {};
//     TEST_F(Dialogs, Close) {
//         dialog->show(true);
//         run(0.5f);
//         tap("btnClose");
//         EXPECT_TRUE(logged("closed"));
//     }
class HeadlessGame : public testing::Test {
protected:
    using Line = std::source_location;  // of the test, for what fails

    HeadlessGame();
    ~HeadlessGame() override;

    void step(int frames = 1);
    void run(float seconds);
    // Plays frames until this has happened. Fails after that many seconds of game time.
    void until(const std::function<bool()>& happened, float seconds = 20, Line line = Line::current());

    // The wall clock from now on, in that time zone; it started as UTC.
    void setTime(std::time_t seconds, const char* zone = "UTC");

    // Whole taps, with the frames that they take. Lists are scrolled to what they don't show yet. If the target
    // doesn't hear the finger, the test fails and says what lies in front.
    void tap(std::string_view name, Line line = Line::current());
    void tapText(std::string_view text, Line line = Line::current());
    void press(std::string_view selector, Line line = Line::current());
    void press(std::string_view selector, const ListRow& row, Line line = Line::current());
    void tap(engine::Point point);  // whatever is there
    void tapInVain(std::string_view nameOrSelector,
                   Line line = Line::current());  // fails when it does hear the finger
    void drag(engine::Point from, engine::Point to, float seconds = 0.3f);

    // What is on the screen: a node, the words of a label; those of a question without the names of its buttons.
    static bool shows(std::string_view name) { return engine::findNode(name); }
    static bool reads(std::string_view words);
    static float heightOf(std::string_view words);    // where they stand; 0 when they don't
    static std::string text(std::string_view label);  // empty when it isn't there
    static std::string text(std::string_view label, const ListRow& row);

    // What was logged since the test began, or since the last `forgetLogs`.
    std::string logs() const;
    bool logged(std::string_view text) const { return logs().find(text) != std::string::npos; }
    void forgetLogs();

    engine::Ref<engine::Scene> scene;
    std::string folder;  // writable, ends with "/"

private:
    void tapNode(const std::string& name, const std::function<engine::Node*()>& find, Line line);
    std::string whyUnheard(engine::Node* node);  // after a tap on it
};
