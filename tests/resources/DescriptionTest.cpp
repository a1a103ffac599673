/*
 * Writes small description files into a folder of its own, runs the command-line tools pictures
 * and sounds on them, and checks the exit code, the exact output and the files that come out. A
 * test first writes into the folder in, then runs a tool, and then reads what it said or looks
 * into the folder out. Several tests run the tool again after a change, so what an earlier run
 * left in the folder is part of what they check.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/device/Files.h"
#include "engine/draw/Image.h"
#include "tests/support/Shell.h"

namespace {

namespace fs = std::filesystem;

// Runs a tool on descriptions of the test's own. What it says is kept.
class Descriptions : public testing::Test {
protected:
    // Makes the folder itself and in at one go. The folder out isn't made here, so the tool has to
    // see to it.
    Descriptions() { fs::create_directories(folder / "in"); }
    ~Descriptions() override { fs::remove_all(folder); }

    // The stream is a temporary that closes at the end of the statement, so the text is on disk
    // before a tool runs. Writing the same name again replaces the whole file.
    void write(const std::string& name, const std::string& text) { std::ofstream(folder / "in" / name) << text; }
    // The tool gets relative paths, which is why the expected complaints begin with in/ and not
    // with the temporary folder. Each run replaces what was said, so a test has to look at it
    // before the next one.
    bool run(const std::string& tool) {
        const auto run = runInShell(folder, tool + " in out");
        said = run.said;
        return run.code == 0;
    }
    bool exists(const std::string& name) { return fs::exists(folder / "out" / name); }
    std::pair<int, int> pixelsOf(const std::string& name) {
        // A file that is missing or can't be decoded ends as a default Image, whose size is then
        // returned, so the test goes on to its comparison.
        const auto bytes = engine::Files::get().read((folder / "out" / name).string());
        const auto image = engine::Image::decode(bytes.value_or("")).value_or(engine::Image());
        return {image.width, image.height};
    }

    // The process id keeps test processes that run side by side out of each other's folders.
    const fs::path folder = fs::temp_directory_path() / ("pictures" + std::to_string(getpid()));
    std::string said;
};

}  // namespace

TEST_F(Descriptions, GiveFamiliesWithChoicesAndSums) {
    write("a.pic",
          "define dot r=2 colour=red\n"
          "    disc ($r*2+1) 5 $r $colour\n"
          "a/{1..3}_{x,y}.png flat (10+$1)x20 dot r=[1|2] colour=[red|#00ff00/50]  # a comment\n"
          "sheet all.plist\n"
          "    s_{01..02} tiles 1x1 dot\n"
          "animation go_AniConfig.plist\n"
          "    go frames=3 delay=0.5 loops=-1 flat 9x9 dot r=(1+$t)\n"
          "wood.png flat 60x60 at 30 50 tree 0 0 20\n"
          "ground.png flat 20x20 box 10 10 40 40 red\n"
          "shore.png flat 30x30 cut=left disc 0 15 9 red\n");
    ASSERT_TRUE(run("pictures")) << said;
    // The name with choices gives 3 times 2 pictures; the sheet, the animation, wood, ground and
    // shore give one each, 11 in all. The animation counts once though three of the files below
    // are its own.
    EXPECT_EQ(said, "11 of 11 made\n");
    for (const char* name : {"wood.png", "a/1_x.png", "a/1_y.png", "a/3_y.png", "all.png", "go_AniConfig.plist",
                             "go_AniConfig_frames.plist", "go_AniConfig_frames.png"}) {
        EXPECT_TRUE(exists(name)) << name;
    }
    // In this name $1 is 3, so the picture is 10+3=13 points wide and 20 high. The file has two
    // pixels to a point, hence 26 by 40.
    EXPECT_EQ(pixelsOf("a/3_x.png"), std::pair(26, 40));
}

TEST_F(Descriptions, AreMadeAnewOnlyWhenTheyOrWhatTheyUseChanged) {
    write("kit.pic",
          "define inner\n    disc 0 0 9 red\ndefine outer\n    inner\ndefine other\n    disc 0 0 9 blue\n");
    write("a.pic",
          "1.png icon outer\n2.png icon other\n3.png icon at 0 0 [outer|other]\n4.png icon disc 0 0 9 red\n");
    ASSERT_TRUE(run("pictures")) << said;
    ASSERT_TRUE(run("pictures"));
    // With nothing changed a run succeeds and says nothing at all.
    EXPECT_EQ(said, "");

    write("kit.pic",
          "define inner\n    disc 0 0 8 red\ndefine outer\n    inner\ndefine other\n    disc 0 0 9 blue\n");
    ASSERT_TRUE(run("pictures"));
    // The radius in inner went from 9 to 8. 1.png reaches inner through outer, and 3.png has outer
    // among its choices, so these two are drawn again; 2.png and 4.png use neither.
    EXPECT_EQ(said, "2 of 4 made\n");

    fs::remove(folder / "out/2.png");
    write("a.pic", "1.png icon outer\n2.png icon other\n3.png icon at 0 0 [outer|other]\n");
    ASSERT_TRUE(run("pictures"));
    // 2.png is due because its file is gone, though its line is the same. 4.png has lost its line,
    // so the total falls to 3 and its picture is removed.
    EXPECT_EQ(said, "1 of 3 made\n");
    EXPECT_TRUE(exists("2.png"));
    EXPECT_FALSE(exists("4.png"));

    // A slip keeps no other picture from being drawn. Whoever takes both changes back gets the old ones anew.
    write("a.pic", "1.png icon other\n2.png icon blob\n3.png icon at 0 0 [outer|other]\n");
    EXPECT_FALSE(run("pictures"));
    write("a.pic", "1.png icon outer\n2.png icon other\n3.png icon at 0 0 [outer|other]\n");
    ASSERT_TRUE(run("pictures"));
    // The failed run drew 1.png with other and couldn't draw 2.png, so both are due now. 3.png was
    // the same throughout.
    EXPECT_EQ(said, "2 of 3 made\n");
}

// A part whose name holds a variable is one of several.
TEST_F(Descriptions, AreMadeAnewWhenAPartNamedByAVariableChanged) {
    const std::string kit = "define hat-tall\n    disc 0 0 9 red\ndefine head hat=tall\n    hat-$hat\n";
    write("a.pic", "1.png icon head\n2.png icon disc 0 0 9 red\n");
    write("kit.pic", kit + "define hat-flat\n    disc 0 0 9 red\n");
    ASSERT_TRUE(run("pictures")) << said;
    write("kit.pic", kit + "define hat-flat\n    disc 0 0 8 red\n");
    ASSERT_TRUE(run("pictures"));
    // By default head uses hat-tall, yet a change to hat-flat has 1.png drawn again, because
    // hat-$hat could name either. 2.png names no part and stays.
    EXPECT_EQ(said, "1 of 2 made\n");
}

// A slip stops the build with its place, and the next run tries again.
TEST_F(Descriptions, NameMistakes) {
    struct Case {
        const char* text;
        const char* complaint;
    };
    // A sheet writes a picture of its own name too, so a.plist clashes with a.png just as two
    // lines for a.png do.
    for (const auto& [text, complaint] : {
             Case{"a.png icon\n    blob 1 2 3 red\n", "in/a.pic:2: there is no blob\n"},
             Case{"a.png icon disc 1 2 3 reddish\n", "in/a.pic:1: there is no colour reddish\n"},
             Case{"a.png icon disc 1 two 3 red\n", "in/a.pic:1: \"two\" should be a number\n"},
             Case{"a.png icon disc 1 2 3 red size=4\n", "in/a.pic:1: disc has no use for size=4\n"},
             Case{"define x\n    disc 1 2 3 red\na.png icon x colour=red\n", "in/a.pic:3: x knows no colour\n"},
             Case{"a.png icon disc 1 2 3 red\na.png icon\n", "in/a.pic:2: another line writes out/a.png too\n"},
             Case{"a.png icon disc 1 2 3 red\nsheet a.plist\n    x icon disc 1 2 3 red\n",
                  "in/a.pic:2: another line writes out/a.png too\n"},
             Case{"a.png icon\n    disc 1 2 0 red\n    disc 1 2 3 red\n",
                  "in/a.pic:2: disc can't be drawn, nor what follows it: invalid matrix (not invertible)\n"},
             Case{"a.png flat 30x30 cut=right disc 0 15 9 red\n",
                  "in/a.pic:1: the drawing leaves its picture: left\n"},
             Case{"a.png round 4x4\n", "in/a.pic:1: there is no kind of picture called round\n"},
             // The name would be "1x3".
             Case{"a{2}.png tiles $1x3 disc 1 2 3 red\n", "in/a.pic:1: \"$1x3\" should be a size such as 40x20\n"},
         }) {
        write("a.pic", text);
        EXPECT_FALSE(run("pictures")) << text;
        EXPECT_EQ(said, complaint);
        // The same text fails a second time. If a failed run were remembered as done, this one
        // would find nothing to do and succeed.
        EXPECT_FALSE(run("pictures")) << text;
    }
    // The a.pic of the last case still lies beside this file; the expected output has no word
    // about it.
    write("a.score", "a.mp3\n    bell C5 H5\n");
    EXPECT_FALSE(run("sounds"));
    EXPECT_EQ(said, "in/a.score:2: \"H5\" is no note\n");
}
