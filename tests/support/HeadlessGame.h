#pragma once

#include <gtest/gtest.h>

#include <ctime>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/core/Log.h"
#include "engine/device/Journey.h"

// A game without a window, stepped frame by frame. Each test starts with an empty scene on stage, a fresh writable
// folder, no settings, a window of 1136 x 640 and the clock at a fixed time. What it asks for by name has to be on
// the screen, and what the game asks for has to be in its resources: a test that means to go without something says so
// with `engine::allowMissing`.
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
    HeadlessGame();
    ~HeadlessGame() override;

    void step(int frames = 1);
    void run(float seconds);
    // Steps until it is so; fails after so many seconds of the game.
    void until(const std::function<bool()>& happened, float seconds = 20);

    // The wall clock from now on, in that time zone; it started as UTC.
    void setTime(std::time_t seconds, const char* zone = "UTC");

    // Whole taps, with the frames they take.
    void tap(std::string_view name);
    void tap(engine::Point point);
    void press(std::string_view selector);
    void drag(engine::Point from, engine::Point to, float seconds = 0.3f);

    // What was logged since the test began, or since the last `forgetLogs`.
    std::string logs() const;
    bool logged(std::string_view text) const { return logs().find(text) != std::string::npos; }
    void forgetLogs();

    engine::Ref<engine::Scene> scene;
    std::string folder;  // writable, ends with "/"
};
