/*
 * Starts the whole program in a shell and judges it by its exit code and by what it says. Each
 * test has a folder of its own, in which the game keeps its town under data and finds the journey,
 * a script of steps, that it is to play. Several runs in one test share that folder, so a later
 * run finds what an earlier one has kept. Some tests use the data folder's class directly, to hold
 * a town or to ask why it can't be used. Exit code 2 stands for a start that was refused, 1 for a
 * journey that failed.
 */
#include <gmock/gmock.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>

#include "platform/host/DataFolder.h"
#include "tests/support/Shell.h"

namespace fs = std::filesystem;
using testing::AllOf;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;

namespace {

struct CommandLine : testing::Test {
    CommandLine() { fs::create_directories(folder); }
    ~CommandLine() override { fs::remove_all(folder); }

    // What stands before the program's name can set its environment or be a command that starts
    // it, as in the tests of the proxy and the full disk.
    ShellRun play(const std::string& options, const std::string& before = "") const {
        return runInShell(folder, before + " play " + options);
    }
    // Writes the steps over those of the run before and gives back the options that play them.
    // Call it anew for each run.
    std::string journey(const std::string& steps) const {
        std::ofstream(folder / "test.journey") << steps;
        return "--headless --data data --journey test.journey";
    }

    // The process number keeps test programs that run at the same time out of each other's
    // folders.
    const fs::path folder = fs::temp_directory_path() / ("command-line" + std::to_string(getpid()));
};

TEST_F(CommandLine, SaysWhatIsWrongWithIt) {
    // The reasons are parts of the message, enough to tell one refusal from another. Sizes that
    // can't be read and sizes of zero get the same advice.
    const struct {
        const char *options, *reason;
    } cases[] = {
        {"--fullscreen", "no option --fullscreen"},
        {"--journey", "--journey needs a value"},
        {"--size 900", "as in --size 1136x640"},
        {"--size 0x0", "as in --size 1136x640"},
        {"--size 700x900", "needs a screen of 4:3"},
        {"--headless", "wait for nothing"},
        {"--data / --headless --journey x", "holds the game itself"},
        {"--data /proc/town --headless --journey x", "can't be made"},
        {"--data /proc --headless --journey x", "holds other things"},
    };
    for (const auto& test : cases) {
        const auto run = play(test.options);
        EXPECT_EQ(run.code, 2) << test.options;
        EXPECT_THAT(run.said, HasSubstr(test.reason)) << test.options;
    }
    const auto help = play("--help");
    EXPECT_EQ(help.code, 0);
    EXPECT_THAT(help.said, HasSubstr("Your town is kept in /"));
}

TEST_F(CommandLine, JourneysThatAreNoneEndWithTheReason) {
    EXPECT_THAT(play("--headless --data data --journey .").said, HasSubstr("is a folder"));
    // The journey's one step is to play its own file, which would go on forever if it weren't
    // noticed.
    const auto circle = play(journey("play test.journey"));
    EXPECT_EQ(circle.code, 1);
    EXPECT_THAT(circle.said, HasSubstr("it plays itself"));
}

TEST_F(CommandLine, OneGameAtATimeHasATown) {
    // This object holds the town for as long as it lives, so it must stay in scope until the
    // second game has been refused.
    const host::DataFolder other(folder / "data", {});
    EXPECT_EQ(other.problem(), "");
    const auto second = play(journey("sleep 1"));
    EXPECT_EQ(second.code, 2);
    EXPECT_THAT(second.said, HasSubstr("already running"));
}

TEST_F(CommandLine, SaysThatTheDiskIsFull) {
    // Within name spaces of its own, the command lays a file system of 64 kB over the test's
    // folder, then runs whatever follows it. It has to enter the folder again by its path, because
    // the shell still stands in the one beneath. The last sh only fills $0, so that "$@" begins
    // with the program.
    const std::string onSmallDisk =
        R"(unshare -rm sh -c 'mount -t tmpfs -o size=64k none . && cd "$PWD" && exec "$@"' sh)";
    // Not every system lets a plain user mount, so the command is tried first with a program that
    // does nothing.
    if (runInShell(folder, onSmallDisk + " true").code) GTEST_SKIP() << "no file system may be made here";
    const auto run = play("--headless --journey x --data data", onSmallDisk);
    EXPECT_EQ(run.code, 2);
    EXPECT_THAT(run.said, HasSubstr("There is no room left in " + folder.string()));
}

// As after a start with sudo.
TEST_F(CommandLine, BeginsNoOtherTownWhereItCannotReadOne) {
    // The apostrophe tests the advice: a path in single quotes must close them, add an escaped one
    // and open them again, so Ann's becomes Ann'\''s.
    const fs::path data = folder / "Ann's", players = data / "server/players";
    fs::create_directories(players);
    // The rights are given back before the answer is returned; otherwise the later checks, and the
    // removal of the folder at the end, would meet a locked path.
    const auto problemWithLocked = [&](const fs::path& locked) {
        fs::permissions(locked, fs::perms::none);
        std::string problem = host::DataFolder(data, {}).problem();
        fs::permissions(locked, fs::perms::owner_all);
        return problem;
    };
    const fs::path setAside = players / "10001.player.damaged1", town = players / "10002.player";
    for (const fs::path& file : {setAside, town}) std::ofstream(file).flush();
    const std::string problem = problemWithLocked(town);
    if (geteuid() == 0) GTEST_SKIP() << "root can read anything";
    EXPECT_THAT(problem, AllOf(HasSubstr("sudo chown"), EndsWith("/Ann'\\''s'")));
    EXPECT_THAT(problemWithLocked(players), HasSubstr("sudo chown"));
    // A file that was set aside as damaged is no town, so not being able to read it is no reason
    // to stop.
    EXPECT_EQ(problemWithLocked(setAside), "");
}

// He has fished a bottle and looked at the market, and comes again: a moment later, and when there is something
// new.
TEST_F(CommandLine, ASecondStartOnTheSameDayShowsWhatIsLeftOfIt) {
    // The raw string is broken off around SOURCE_DIR because a macro isn't replaced inside one.
    // The bottle takes the count from 5/5 to 4/5, and the second run must find it there; a day
    // away brings it back to 5/5.
    const auto first = play(journey(R"(
wait node btnLumo
press pressAgree
sleep 0.5
play ")" SOURCE_DIR R"(/tests/journeys/firstTown.journey"
do set level 9
do set diamonds 4321
wait node thingsLayer
sleep 0.5
press pressClose
sleep 0.5
do open bottle
sleep 1
wait text 5/5
press pressGet
sleep 3
press pressClose
sleep 1
do open market
sleep 1
press pressClose
sleep 1
do compare)"));
    EXPECT_EQ(first.code, 0) << first.said;
    const auto second = play(journey(R"(
wait event firstLoginSuccess
wait node btnShop
sleep 4
do compare
do open bottle
wait text 4/5
away 86400
wait text 5/5
do compare)"));
    EXPECT_EQ(second.code, 0) << second.said;
    // Here the game is left a moment after its start, without waiting for the login, and has to
    // find its way to the town after two hours.
    const auto third = play(journey(R"(
sleep 0.1
away 7200
wait node btnShop)"));
    EXPECT_EQ(third.code, 0) << third.said;

    // The power fails before the last file's bytes are on the disk.
    const fs::path file = folder / "data/server/players/10002.player";
    // If the player's file had another name, nothing would be lost and the rest would prove
    // nothing; hence the assertion. With the file empty, the 4321 diamonds of the first run must
    // still appear.
    ASSERT_TRUE(fs::remove(file));
    std::ofstream(file).flush();
    const auto fourth = play(journey(R"(
wait event firstLoginSuccess
wait text 4321
sleep 4
do compare)"));
    EXPECT_EQ(fourth.code, 0) << fourth.said;
}

// A field that comes to what the server keeps needs a `since`. Without one it all works, but in a town like this
// one, kept after a week's play, that part begins anew, or is read askew.
TEST_F(CommandLine, ATownOfAnOlderVersionIsWhole) {
    fs::create_directories(folder / "data/server/players");
    fs::copy(SOURCE_DIR "/tests/shell/aWeek.player", folder / "data/server/players/10002.player");
    const auto run = play(journey(R"(
wait node btnLumo
press pressAgree
sleep 0.5
press onPressLumo
wait event firstLoginSuccess
wait text 510
sleep 4
do compare)"));
    EXPECT_EQ(run.code, 0) << run.said;
    // The exit code isn't enough here: a game that dropped a part of the town could still finish
    // the journey.
    EXPECT_THAT(run.said, Not(HasSubstr("begins anew")));
    EXPECT_THAT(run.said, Not(HasSubstr("holds more than")));
}

// The proxy leads nowhere and HOME is unset, so the run succeeds only if the game needs neither.
// The shell fills in $SOURCE, and the picture lands in the folder the game was started from.
TEST_F(CommandLine, AnyEmptyFolderWillDoAlsoBesideAProxyAndWithoutAHome) {
    const auto run = play(R"(--headless --data . --journey "$SOURCE/tests/journeys/start.journey")",
                          "env -u HOME https_proxy=http://127.0.0.1:1 ALL_PROXY=http://127.0.0.1:1");
    EXPECT_EQ(run.code, 0) << run.said;
    EXPECT_TRUE(fs::exists(folder / "build/journey/town.png"));
}

}  // namespace
