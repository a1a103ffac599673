/*
 * Checks how Files finds, reads and writes files by name, and with it property lists, settings,
 * the scaling of the view and the clock. The fixture gives each of its tests a fresh folder with
 * two search paths and points the shared Files object at it. Settings are stored there too, so
 * they have to forget what they hold after the writable path has changed. The tests for View and
 * Clock do without the folder.
 */
#include "engine/device/Files.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/core/Director.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"
#include "engine/device/View.h"

using namespace engine;

namespace {

// Two search paths in a fresh folder: "new/" before "old/".
class FilesByName : public testing::Test {
protected:
    FilesByName() {
        // mkdtemp writes the final name over the six X, so it needs an array of its own.
        char name[] = "/tmp/files-XXXXXX";
        folder = std::string(mkdtemp(name)) + "/";
        files.makeFolder(folder + "new");
        files.makeFolder(folder + "old");
        // makeFolder makes one level at a time, so cars has to come before cars/ani.
        for (const std::string name : {"UI", "cars", "cars/ani"}) files.makeFolder(folder + "old/" + name);
        // One path ends with a slash and one doesn't; both have to work.
        files.setSearchPaths({folder + "new", folder + "old/"});
        files.setSubDirectories({"ani", "cars/ani"});
        files.setWritablePath(folder);
        Settings::get().forget();
    }
    ~FilesByName() override { std::filesystem::remove_all(folder); }

    Files& files = Files::get();
    std::string folder;
};

}  // namespace

TEST_F(FilesByName, FindsNamesBySearchPathAndSubDirectory) {
    const std::string name = "x_AniConfig.plist", inCars = folder + "old/cars/ani/" + name;
    files.write(folder + "old/" + name, "plain");
    files.write(inCars, "in cars");
    files.write(folder + "old/UI/x.ccbi", "layout");
    // The sub directory wins over the plain file in the same search path, and a file in new/ wins
    // over both as soon as it is written.
    EXPECT_EQ(files.read(name), "in cars");
    EXPECT_EQ(files.read("cars/ani/" + name), "in cars");
    EXPECT_EQ(files.read("UI/x.ccbi"), "layout");
    EXPECT_EQ(files.read(folder + "old/" + name), "plain");

    files.write(folder + "new/" + name, "written a moment ago");
    EXPECT_EQ(files.read(name), "written a moment ago");
    files.remove(folder + "new/" + name);
    EXPECT_EQ(files.fullPath(name), inCars);
}

TEST_F(FilesByName, MissingFilesAndFoldersAreNothing) {
    EXPECT_FALSE(files.read("none"));
    EXPECT_FALSE(files.read("UI"));
    EXPECT_FALSE(files.exists(""));
    EXPECT_EQ(files.size("none"), -1);
    EXPECT_FALSE(files.write(folder + "no folder/file", "x"));
    EXPECT_FALSE(files.makeFolder(folder + "no folder/deeper"));
}

// The game remembers in which folder it has found a file, and also that it found none. A new file ends that.
TEST_F(FilesByName, FindsWhatComesLater) {
    const auto comesBy = [this](const std::string& name, auto bring) {
        EXPECT_FALSE(files.exists(name));
        // Asked twice, so that an answer from memory is tested too.
        EXPECT_FALSE(files.exists(name));
        bring(folder + "old/" + name);
        EXPECT_EQ(files.read(name), "x") << name;
    };
    comesBy("written", [this](const std::string& path) { files.write(path, "x"); });
    comesBy("appended", [this](const std::string& path) { files.append(path, "x"); });
    comesBy("downloaded", [this](const std::string& path) {
        std::ofstream(path) << "x";
        // The stream writes without Files knowing, so the remembered miss has to be dropped by
        // hand.
        files.forgetPaths();
    });
    comesBy("later/in a new folder", [this](const std::string& path) {
        files.makeFolder(folder + "old/later");
        files.write(path, "x");
    });
    std::filesystem::remove(folder + "old/written");
    EXPECT_FALSE(files.exists("written"));
}

TEST_F(FilesByName, KeepsEveryByte) {
    // The length is given because the zero would end the text after one byte. These 6 bytes and
    // the 3 appended ones make 9.
    const std::string bytes("a\0b\r\n\xff", 6);
    ASSERT_TRUE(files.write(folder + "x", bytes));
    ASSERT_TRUE(files.append(folder + "x", "end"));
    ASSERT_TRUE(files.copy(folder + "x", folder + "y"));
    EXPECT_EQ(files.read(folder + "y"), bytes + "end");
    EXPECT_EQ(files.size(folder + "y"), 9);
}

TEST_F(FilesByName, ReadsPropertyLists) {
    files.write(folder + "old/list.plist", R"(<?xml version="1.0"?><!DOCTYPE plist><plist version="1.0"><dict>
        <key>frames</key><dict><key>a &amp; b.png</key><dict><key>rotated</key><false/></dict></dict>
        <key>delay</key><real>0.033</real><key>loops</key><integer>-1</integer><key>restore</key><true/>
        <key>names</key><array><string>1</string><string/></array></dict></plist>)");
    const Property list = readPropertyList("list.plist");
    EXPECT_EQ(list["frames"].dictionary().begin()->first, "a & b.png");
    EXPECT_DOUBLE_EQ(list["delay"].number(), 0.033);
    EXPECT_EQ(list["loops"].text(), "-1");
    EXPECT_TRUE(list["restore"].truth());
    ASSERT_EQ(list["names"].list().size(), 2u);
    EXPECT_EQ(list["names"].list()[0].number(), 1);
    // Asking inside something missing gives nothing again, so a chain of keys needs no checks in
    // between.
    EXPECT_FALSE(list["frames"]["none"]["deeper"]);

    files.write(folder + "old/broken.plist", "<plist><dict><key>a</key>");
    // A list that breaks off gives nothing, not even the part before the break.
    EXPECT_FALSE(readPropertyList("broken.plist"));
}

TEST_F(FilesByName, SettingsLastUnderAnyKey) {
    auto& settings = Settings::get();
    // In the settings file a tab ends the key and a line break the entry, so a key that contains
    // them must not be stored as it is. A backslash followed by n also has to stay different from
    // a real line break.
    const std::string key = "EXP\tGIFT\\n-Auto=\n任务-1";
    settings.setInteger(key, -5);
    settings.setBool("1", true);
    settings.setString("current-version-code", "two\nlines");
    settings.flush();
    settings.forget();
    EXPECT_EQ(settings.getInteger(key), -5);
    EXPECT_TRUE(settings.getBool("1"));
    EXPECT_EQ(settings.getString("current-version-code"), "two\nlines");
    EXPECT_EQ(settings.getInteger("unknown", 7), 7);
    EXPECT_EQ(settings.getString("unknown"), "");
}

TEST_F(FilesByName, BrokenSettingsKeepWhatCanBeRead) {
    files.write(folder + "settings", "\x01\x02 no tab\nmusic\t2\nsound\tloud");
    // The line without a tab is skipped. The text loud is no number, so sound falls back to the
    // default 1.
    EXPECT_EQ(Settings::get().getInteger("music"), 2);
    EXPECT_EQ(Settings::get().getInteger("sound", 1), 1);
}

TEST(Views, FitsTheDesignAreaIntoTheFrame) {
    View view;
    view.setFrameSize({2000, 640});
    view.setDesignSize({1000, 640}, Fit::showAll);
    // The frame would allow a scale of 2 across and 1 upwards; the smaller one shows everything,
    // and the 1000 pixels left over make two bars of 500.
    EXPECT_EQ(view.viewport(), Rect(500, 0, 1000, 640));
    EXPECT_TRUE(view.onBars({499, 10}));
    // Pixels count from the top and points from the bottom, so y 0 becomes 640, and x loses the
    // bar of 500.
    EXPECT_EQ(view.toPoints({510, 0}), (Point{10, 640}));

    view.setDesignSize({1136, 640}, Fit::fixedHeight);
    // The height sets the scale to 1, so the width of 1136 gives way to the 2000 of the frame.
    EXPECT_EQ(view.designSize(), (Size{2000, 640}));
    EXPECT_EQ(Director::get().winSize(), (Size{2000, 640}));
    view.setFrameSize({1000, 320});
    // The scale is 0.5 now. The rectangle reaches up to 620, which is 20 points below the top and
    // makes 10 pixels.
    EXPECT_EQ(view.toPixels({20, 600, 40, 20}), Rect(10, 10, 20, 10));

    view.resizeFrame({3000, 640});
    EXPECT_EQ(view.designSize(), (Size{2000, 640})) << "a game that runs keeps its points";
    EXPECT_EQ(view.scale(), 1);
    EXPECT_TRUE(view.onBars({499, 300}));
}

TEST(Clocks, StandsWhileItIsHeld) {
    // The sign in TZ is reversed, so UTC-2 is two hours ahead of UTC: 22:13 on a Tuesday becomes
    // 0:13 on Wednesday, day 3.
    setenv("TZ", "UTC-2", 1);
    tzset();
    Clock::hold(1'700'000'000'000);
    const int64_t before = Clock::steady();
    Clock::advance(1500);
    // Of the 1500 milliseconds one full second counts, and the rest is cut.
    EXPECT_EQ(Clock::seconds(), 1'700'000'001);
    EXPECT_EQ(Clock::steady() - before, 1500);
    std::tm local;
    ASSERT_TRUE(Clock::local(1'700'000'000, local));
    EXPECT_EQ(local.tm_hour, 0);
    EXPECT_EQ(local.tm_wday, 3);
    // The year of such a time doesn't fit into a tm.
    EXPECT_FALSE(Clock::local(INT64_MAX, local));
    Clock::release();
}
