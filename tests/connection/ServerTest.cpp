/*
 * Tests the town server's memory, its clock and its logins, and the small web server beside it.
 * The tests for saved towns change a player through one server::Players, do some harm to the
 * folder, and then open the folder with another Players to see what is really on the disk. The
 * clock tests show a town server chosen times and look at the time its calls get. The others
 * connect clients through Peer or by HTTP and check who gets an answer.
 */
#include <httplib.h>

#include <filesystem>
#include <map>
#include <span>

#include "Folders.h"
#include "engine/core/Log.h"
#include "engine/device/Clock.h"
#include "net/MessageManager.h"
#include "protocol/Notices.records.h"
#include "protocol/login/Login.records.h"
#include "protocol/login/Post.records.h"
#include "server/Attributes.h"
#include "server/KeyValueBody.h"
#include "server/Partner.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "tests/connection/Peer.h"

using namespace PelkoProtocol;
namespace fs = std::filesystem;

namespace {

// Deletes what an earlier run has left but doesn't create the folder, so a test that writes there
// first has to do that. Tests that use the same name must not run at the same time.
fs::path freshFolder(const char* name) {
    const fs::path folder = fs::path(BUILD_DIR) / "server-tests" / name;
    fs::remove_all(folder);
    return folder;
}

// What a game keeps of a harbour, and what a later one does: that has a field more for each ship.
struct Ship {
    uint32_t id, paint;
};
struct Ships {
    Ship ships[2];
    uint32_t gold;
};
// The table must match the struct by hand. `since` says that paint came with version 833, and
// `number` is the 7 that a ship gets when its file has no paint.
constexpr records::Field fieldsOfShip[] = {
    {.name = "[id]", .type = records::Type::u32, .offset = offsetof(Ship, id), .size = 4},
    {.name = "[paint]",
     .type = records::Type::u32,
     .since = 833,
     .offset = offsetof(Ship, paint),
     .size = 4,
     .number = 7},
};
// Only the id is described, though the struct has room for both. So this layout neither writes nor
// reads paint.
constexpr records::Layout ship{.name = "Ship", .size = sizeof(Ship), .fields = std::span(fieldsOfShip).first(1)};
constexpr records::Layout laterShip{
    .name = "Ship", .size = sizeof(Ship), .complete = 833, .hasDefaults = true, .fields = fieldsOfShip};

// Both kinds of harbour have the same name and the same memory and differ only in the layout of
// their ships. So the later one finds what the earlier one has saved.
template <const records::Layout& ofShip>
struct Harbour : Ships {
    static constexpr records::Field fields[] = {
        {.name = "[ships]", .type = records::Type::record, .isArray = true, .capacity = 2, .record = &ofShip},
        {.name = "[gold]", .type = records::Type::u32, .offset = offsetof(Ships, gold), .size = 4},
    };
    static constexpr records::Layout layout{
        .name = "Harbour", .size = sizeof(Ships), .complete = ofShip.complete, .fields = fields};
};

}  // namespace

TEST(TownServer, KeepsPlayersFromRunToRun) {
    const fs::path folder = freshFolder("players");
    uint64_t uid = 0;
    {
        server::Players players(folder);
        // Such a name must not lead out of the folder. Files are named after the player's number
        // instead.
        server::Player& player = players.withOpenId("../anna");
        server::attribute(player, server::gold) = 77;
        players.save(player);
        players.save(players.withOpenId("ben"));
        uid = player.uid();
    }
    // Four bytes that are no town. They must not keep the others from being loaded.
    std::ofstream(folder / "broken.player") << "\xff\xff\xff\xff";
    server::Players players(folder);
    server::Player& player = players.withOpenId("../anna");
    EXPECT_EQ(player.uid(), uid);
    EXPECT_EQ(server::attribute(player, server::gold), 77);
    EXPECT_EQ(server::attribute(player, server::level), 1);
    // A new player gets a number that isn't in use, also after a restart.
    EXPECT_NE(players.withOpenId("ben").uid(), players.withOpenId("new").uid());
}

// Else whoever has played before would lose his ships to a field more.
TEST(TownServer, KeepsWhatAnEarlierGameHasSaved) {
    const fs::path folder = freshFolder("players");
    {
        server::Players players(folder);
        server::Player& player = players.withOpenId("anna");
        // The cast gives the plain struct below the layout, which can be filled with one list. The
        // zeros for paint stay behind, as the earlier layout doesn't know them.
        static_cast<Ships&>(player.state<Harbour<ship>>()) = {{{1, 0}, {2, 0}}, 77};
        players.save(player);
    }
    for (const uint32_t paint : {7, 8, 9}) {  // the first time from the earlier game's file, then from its own
        server::Players players(folder);
        server::Player& player = players.withOpenId("anna");
        Ships& kept = player.state<Harbour<laterShip>>();
        EXPECT_EQ(kept.ships[0].id, 1);
        EXPECT_EQ(kept.ships[1].id, 2);
        // 7 is the default, as the first file has no paint. The 8 and the 9 are what the round
        // before has saved after adding one.
        EXPECT_EQ(kept.ships[1].paint, paint);
        EXPECT_EQ(kept.gold, 77);
        ++kept.ships[1].paint;
        players.save(player);
    }
}

// A town that can't be saved, as when the disk is full, is saved later.
TEST(TownServer, KeepsInMemoryWhatCannotBeWritten) {
    const fs::path folder = freshFolder("players");
    server::Players players(folder);
    server::Player& player = players.withOpenId("anna");
    fs::create_directory(folder / "written");  // no file can be written by that name
    server::attribute(player, server::gold) = 77;
    players.save(player);
    EXPECT_FALSE(players.areSaved());
    // Asking again must give the player in memory, not load an older one from the disk.
    EXPECT_EQ(server::attribute(players.withOpenId("anna"), server::gold), 77);
    fs::remove(folder / "written");
    // The obstacle is gone, so the town that was left over can be written now, without a new
    // change.
    players.saveWhatIsLeft();
    EXPECT_TRUE(players.areSaved());
    // Another Players knows only the files, so this shows that the gold has reached the disk.
    EXPECT_EQ(server::attribute(server::Players(folder).withOpenId("anna"), server::gold), 77);
}

// The power fails before the last file's bytes are on the disk.
TEST(TownServer, HasATownOfTheLastHourWhenThePowerHasFailed) {
    constexpr int64_t minute = 60'000, start = 1'800'000'000'000;
    const fs::path folder = freshFolder("players");
    uint64_t uid = 0;
    // Adds one gold and saves at the given time, so that each saved state can be told by its gold.
    const auto playAt = [&](server::Players& players, int64_t time) {
        players.time = time;
        server::Player& player = players.withOpenId("anna");
        uid = player.uid();
        ++server::attribute(player, server::gold);
        players.save(player);
        return server::attribute(player, server::gold);
    };
    // What has been on the disk stays as it was. So the empty file is another one.
    const auto failPower = [&] {
        const fs::path file = folder / (std::to_string(uid) + ".player");
        // Removed first, so that a new file is made. Emptying the old one would also empty any
        // other name that leads to the same bytes.
        fs::remove(file);
        std::ofstream(file).flush();
    };
    int hourly = 0;
    {
        server::Players players(folder);
        playAt(players, start);
        // More than an hour after the first save, while the two that follow come within an hour of
        // this one. So this is the state that must be found again after the failure.
        hourly = playAt(players, start + 61 * minute);
        playAt(players, start + 62 * minute);
        playAt(players, start + 120 * minute);
    }
    failPower();
    server::Players(folder).withOpenId("nobody");  // he looks at the login screen, and leaves
    {
        server::Players players(folder);
        // The last file is empty, and the town from minute 61 takes its place with the same
        // number.
        EXPECT_EQ(server::attribute(players.withOpenId("anna"), server::gold), hourly);
        EXPECT_EQ(players.withOpenId("anna").uid(), uid);
        playAt(players, start + 121 * minute);
    }
    // The unreadable file is set aside under another name and not overwritten.
    EXPECT_TRUE(fs::exists(folder / (std::to_string(uid) + ".player.damaged1")));
    failPower();  // at once again
    // The first save after the rescue must be covered as well: a second failure costs nothing of
    // the one gold earned since.
    EXPECT_EQ(server::attribute(server::Players(folder).withOpenId("anna"), server::gold), hourly + 1);
}

// A drive was away, and is back. On some drives each file has another number then. What was played elsewhere
// meanwhile is newer than what couldn't be saved here.
TEST(TownServer, SavesWhatADriveHasMissed) {
    // The amount of gold tells which of the three saves has won.
    constexpr int before = 1, missed = 2, elsewhere = 3;
    const auto save = [](server::Players& players, int gold) {
        server::Player& player = players.withOpenId("anna");
        server::attribute(player, server::gold) = gold;
        players.save(player);
    };
    for (const bool wasPlayed : {false, true}) {
        const fs::path folder = freshFolder("players"), away = freshFolder("away");
        server::Players players(folder);
        players.time = 1'800'000'000'000;
        save(players, before);
        fs::rename(folder, away);
        // A link to itself: whatever is opened below it fails, as on a drive that is away.
        fs::create_directory_symlink(folder, folder);
        save(players, missed);
        EXPECT_FALSE(players.areSaved());
        fs::remove(folder);
        // Copies are new files to the system, even with the same content. The next line gives the
        // town its old time back, so that only the file's number differs.
        fs::copy(away, folder);
        fs::last_write_time(folder / "10001.player", fs::last_write_time(away / "10001.player"));
        if (wasPlayed) {
            server::Players others(folder);
            // A second more, so that what is played elsewhere is the newer state.
            others.time += 1000;
            save(others, elsewhere);
        }
        players.saveWhatIsLeft();
        EXPECT_TRUE(players.areSaved());
        // What was missed is written late only if nobody has played on in the meantime.
        const int last = wasPlayed ? elsewhere : missed;
        // Memory and disk must agree, so the Players that was open all the time has to take over
        // the newer town too.
        EXPECT_EQ(server::attribute(players.withOpenId("anna"), server::gold), last);
        EXPECT_EQ(server::attribute(server::Players(folder).withOpenId("anna"), server::gold), last);
    }
}

// It was pulled out before the last bytes had reached it.
TEST(TownServer, SavesAgainWhatADriveHasLost) {
    const fs::path folder = freshFolder("players");
    server::Players players(folder);
    const int gold = ++server::attribute(players.withOpenId("anna"), server::gold);
    players.save(players.withOpenId("anna"));
    // Both the town and its earlier state are lost, and an empty file is all that is there.
    fs::remove(folder / "10001.player.before");
    fs::remove(folder / "10001.player");
    std::ofstream(folder / "10001.player").flush();
    // Nothing has changed since the last save, yet the town must be written, because the file is
    // no longer the one that was saved.
    players.save(players.withOpenId("anna"));
    EXPECT_EQ(server::attribute(server::Players(folder).withOpenId("anna"), server::gold), gold);
}

struct SharedTowns : testing::Test {
    // Made anew for each test. They stand for the folders of two computers.
    const fs::path folder = freshFolder("shared"), other = freshFolder("other");

    // Moves the time on by a second, so that each save is later than the one before, then adds
    // `more` and saves. With 0 it is a way to read the gold, but it still saves.
    static int goldOf(server::Players& players, const char* openId, int more) {
        players.time += 1000;
        server::Player& player = players.withOpenId(openId);
        server::attribute(player, server::gold) += more;
        players.save(player);
        return server::attribute(player, server::gold);
    }
    // After a start of its own.
    static int goldIn(const fs::path& folder, const char* openId, int more = 0) {
        server::Players players(folder);
        return goldOf(players, openId, more);
    }
};

// Two computers share a folder, and each has begun a town of its own there.
TEST_F(SharedTowns, BothStayWhenTheyHaveOneNumber) {
    // Each is the first player in a folder of its own, so both towns get the number 10001.
    const int anna = goldIn(folder, "anna", 1), ben = goldIn(other, "ben", 2);
    // What a program that syncs folders does with two files of one name: it keeps the second under
    // another.
    fs::copy(other / "10001.player", folder / "10001 (conflicted copy).player");
    // Twice, because the first start sorts the two towns out and the second must find them sorted.
    for (int i = 1; i <= 2; ++i) {
        EXPECT_EQ(goldIn(folder, "ben", 1), ben + i);
        EXPECT_EQ(goldIn(folder, "anna", 1), anna + i);
    }
    // An earlier state of hers beside her town doesn't count.
    fs::copy(folder / "10001.player.before", folder / "10001 (another copy).player");
    EXPECT_EQ(goldIn(folder, "anna"), anna + 2);
}

// What syncs the folder gives her town that file while he plays his own.
TEST_F(SharedTowns, BothStayWhenTheirFileIsExchanged) {
    const int anna = goldIn(other, "anna", 1);
    int ben = 0;
    {
        server::Players players(folder);
        goldOf(players, "ben", 2);
        // The server still holds his town as number 10001, while his file has moved away and hers
        // has come in its place.
        fs::rename(folder / "10001.player", folder / "10001 (conflicted copy).player");
        fs::copy(other / "10001.player", folder / "10001.player");
        // Saving his town now must not overwrite hers, which the next line finds with the gold she
        // brought along.
        goldOf(players, "ben", 1);
        EXPECT_EQ(goldOf(players, "anna", 1), anna + 1);
        ben = goldOf(players, "ben", 1);
    }
    // After a start from the files alone both are still there, each with its own gold.
    EXPECT_EQ(goldIn(folder, "anna"), anna + 1);
    EXPECT_EQ(goldIn(folder, "ben"), ben);
}

// She has begun to play before her town of yesterday has come.
TEST_F(SharedTowns, CountWhenTheyArriveLate) {
    // A thousand more, so that this town can't be taken for the new one.
    const int yesterdays = goldIn(other, "anna", 1000);
    for (const bool canBeSaved : {true, false}) {
        fs::remove_all(folder);
        {
            server::Players players(folder);
            if (!canBeSaved) fs::create_directory(folder / "written");  // no file can be written by that name
            goldOf(players, "anna", 1);
            // The older file lands on the town she has just begun, while that is open in the
            // server.
            fs::copy(other / "10001.player", folder / "10001.player", fs::copy_options::overwrite_existing);
            // Her town in memory gives way to the one that has come, even if the new one couldn't
            // be saved.
            EXPECT_EQ(goldOf(players, "anna", 0), yesterdays);
        }
        EXPECT_EQ(goldIn(folder, "anna"), yesterdays);
    }
}

// She has begun one on each computer, and plays on with the one of the last day.
TEST_F(SharedTowns, DoNotTakeTurns) {
    // He takes the first number here, so her town gets another. The copy below then brings a
    // second town of hers in under his number.
    goldIn(folder, "ben", 0);
    goldIn(folder, "anna", 1);
    const int later = goldIn(other, "anna", 5);
    fs::copy(other / "10001.player", folder / "10001.player", fs::copy_options::overwrite_existing);
    // Each start adds one to the same town, so the gold runs later + 1, + 2, + 3. If the two towns
    // took turns, it would jump.
    for (int i = 1; i <= 3; ++i) EXPECT_EQ(goldIn(folder, "anna", 1), later + i);
}

// "To begin anew" he has deleted the folder, while the game waited for a login.
TEST(TownServer, BearsThatItsFolderIsDeleted) {
    const fs::path folder = freshFolder("players");
    server::Players players(folder);
    fs::remove_all(folder);
    // The folder must be made again on the way, as the server created it only once at its start.
    players.save(players.withOpenId("anna"));
    EXPECT_TRUE(players.areSaved());
    EXPECT_TRUE(fs::exists(folder));
}

// The disk with it is gone: whatever is asked there fails.
TEST(TownServer, BearsThatItsFolderCannotBeReached) {
    const fs::path folder = freshFolder("players");
    server::Players players(folder);
    server::attribute(players.withOpenId("anna"), server::gold) = 77;
    players.save(players.withOpenId("anna"));
    fs::remove_all(folder);
    // The folder now leads to itself, so each access fails with an error instead of finding
    // nothing. The player must come from memory.
    fs::create_directory_symlink(folder, folder);
    EXPECT_EQ(server::attribute(players.withOpenId("anna"), server::gold), 77);
    fs::remove(folder);
}

// A clock was years ahead when the player last played, and has been set right.
TEST(TownServer, HasATimeThatNeverRunsBackwards) {
    // In milliseconds. The clock is 1000 days and half a second ahead, so that whole days and
    // small parts can be told apart.
    constexpr int64_t day = 86'400'000, start = 20'000 * day + 12'000, ahead = start + 1000 * day + 500;
    const fs::path folder = freshFolder("players");
    // Starts a server on the same folder, shows it the given times one after another and returns
    // the last time a call got. Calls count in seconds, so the result is always a whole second.
    const auto timeAfter = [&folder](std::initializer_list<int64_t> clock) {
        server::TownServer town({.players = folder});
        int64_t time = 0;
        for (const int64_t now : clock) {
            town.step(now);
            town.change("anna", [&](server::Call& call) {
                time = int64_t{call.now} * 1000;
                ++server::attribute(call.player, server::gold);  // so that there is something to save
            });
        }
        return time;
    };
    EXPECT_EQ(timeAfter({start, ahead, ahead - 100}), ahead / 1000 * 1000) << "a small correction is waited for";
    const int64_t later = timeAfter({start, start + 5000});
    // The new server sees a clock 1000 days back but has the folder, and it must not go behind
    // what was saved there.
    EXPECT_GE(later, ahead);
    EXPECT_LE(later, ahead + day + 5000);
    // Only whole days are added to the clock. Five seconds after the start it is therefore still
    // five seconds past that time of day, some days later.
    EXPECT_EQ((later - start) / 1000 % 86400, 5) << "the hour stays right";
}

// Else each time would be a new day, with its rewards.
TEST(TownServer, GainsNothingFromAClockThatIsSetOnAndBack) {
    // It is 23 o'clock, so that setting the clock on by two hours already passes midnight.
    constexpr int64_t hour = 3'600'000, day = 24 * hour, late = 20'000 * day + 23 * hour;
    for (const int64_t on : {2 * hour, day, day + hour / 10}) {
        server::TownServer town({.players = freshFolder("players")});
        std::set<uint32_t> days;
        // Five rounds, six minutes apart. Each shows the right time and then the one set on, ten
        // times in all.
        for (int64_t now = late; now < late + hour / 2; now += hour / 10) {
            for (const int64_t shown : {now, now + on}) {
                town.step(shown);
                town.change("anna", [&days](server::Call& call) { days.insert(server::dayOf(call)); });
            }
        }
        // Real time doesn't reach midnight here. A server that followed the clock or added up its
        // jumps could count a new day in each round.
        EXPECT_LE(days.size(), 3u) << "set on by " << on / hour << " hours";
    }
}

// A sleep is no clock that was set on, also not after one that was ahead has been set right.
TEST(TownServer, GoesOnWhileTheMachineSleeps) {
    constexpr int64_t hour = 3'600'000, week = 7 * 24 * hour, start = 20'000 * 24 * hour;
    server::TownServer town({.players = freshFolder("players")});
    // Shows the server the engine's clock and returns the time that a call then gets, in
    // milliseconds.
    const auto time = [&town] {
        int64_t now = 0;
        town.step(engine::Clock::now());
        town.change("anna", [&now](server::Call& call) { now = int64_t{call.now} * 1000; });
        return now;
    };
    engine::Clock::hold(start + week);
    // The server has to see the wrong clock once, else there would be nothing to set right.
    time();
    engine::Clock::hold(start);
    const int64_t before = time();
    // The clock went back a week, but the server's time stays at least where it was.
    EXPECT_GE(before, start + week);
    for (int sleeps = 1; sleeps <= 3; ++sleeps) {
        engine::Clock::advance(hour);
        // Each sleep must count in full. If the server took it for a clock set on, or waited for
        // the old time to be reached again, the hours would be missing.
        EXPECT_EQ(time(), before + sleeps * hour);
    }
    // The engine's clock belongs to the whole process and would stand still for the tests that
    // follow.
    engine::Clock::release();
}

// The experience bar begins anew on each level.
TEST(TownServer, LiftsAPlayerWithEnoughExperience) {
    server::Player player("anna", 1);
    std::map<int, int> told;
    // Keeps the last value told for each attribute and ignores other messages.
    const auto hear = [&](const CSMSG& notice) {
        if (notice.stHead.wMsgID != BaseInfo_Notify::messageId) return;
        const auto& changes = notice.body<BaseInfo_Notify>();
        for (const auto& [id, value] : std::span(changes.astOneBaseInfo, changes.bUcNumber)) told[id] = value;
    };
    // Stands in for both messages of the call, as only the player and the notices matter here.
    const auto unused = std::make_unique<CSMSG>();
    server::Call call{*unused, *unused, player, 0, hear};
    const auto& levels = server::tables().levels;
    const int first = levels.getConfigByLevel(1)->iExp, second = levels.getConfigByLevel(2)->iExp;
    server::attribute(player, server::experience) = 0;
    const int diamonds = server::attribute(player, server::diamonds);

    // One point short of the next level, so only the experience is told.
    addToAttribute(call, server::experience, first - 1);
    EXPECT_EQ(told, (std::map<int, int>{{server::experience, first - 1}}));
    // The 1 completes the first level, `second` the next, and 5 are left over. One call thus
    // climbs two levels and pays the bonus of levels 2 and 3, the ones reached.
    addToAttribute(call, server::experience, 1 + second + 5);
    const int bonus = levels.getConfigByLevel(2)->iBonus + levels.getConfigByLevel(3)->iBonus;
    EXPECT_EQ(told, (std::map<int, int>{
                        {server::experience, 5}, {server::level, 3}, {server::diamonds, diamonds + bonus}}));

    server::attribute(player, server::level) = 100;  // the highest
    addToAttribute(call, server::experience, 1000000);
    // Nothing lies above level 100, so the points add up without being used: 5 + 1000000.
    EXPECT_EQ(told[server::experience], 1000005);
}

TEST(TownServer, AnswersWhatNobodyTaughtIt) {
    Peer peer;
    Client client;
    prepareLumo(client);
    ASSERT_EQ(connectTo(peer, client), 0);
    // A command without a handler of its own still gets an answer, with result 0 and the same
    // command, so that the game doesn't wait in vain.
    const auto request = packed<Loginout_Request>([](Loginout_Request& body) { body.bCommand = LOGINOUT_NOTICE; });
    ASSERT_EQ(send(client, request), 0);
    char bytes[81920];
    int size = sizeof bytes;
    ASSERT_EQ(lyndapi_recv(client, bytes, &size, 10), 0);
    const auto answer = std::make_unique<CSMSG>();
    ASSERT_EQ(answer->unpack(bytes, size), 0);
    EXPECT_EQ(answer->body<Loginout_Response>().iResult, 0);
    EXPECT_EQ(answer->body<Loginout_Response>().bCommand, LOGINOUT_NOTICE);
    EXPECT_GT(answer->stHead.ullUid, 1u);

    ZeroMessage(*answer);
    answer->stHead.wMsgID = Heartbeat_Response::messageId;
    // Sent without a request: the server can speak to its clients on its own.
    peer.server.notify(*answer);
    EXPECT_EQ(receive(client), Heartbeat_Response::messageId);
}

TEST(TownServer, RunsOnItsOwnThread) {
    server::TownServer server;
    // There is no Peer here, so nobody steps the server while the client waits. It has to accept
    // and answer from its thread.
    server.run();
    Client client;
    prepareLumo(client);
    ASSERT_EQ(lyndapi_start_connection(client, server.address().c_str(), 10000), 0);
    ASSERT_EQ(send(client, packed<Heartbeat_Request>()), 0);
    int result = LYND_INCOMPLETE;
    // The answer comes from another thread at a time of its own, so the client asks up to 500
    // times before it gives up.
    for (int i = 0; i < 500 && result == LYND_INCOMPLETE; ++i) result = receive(client);
    EXPECT_EQ(result, Heartbeat_Response::messageId);
}

// Other users of the computer find its port, and all accounts have the same names.
TEST(TownServer, LetsNobodyInWithoutItsSecret) {
    Peer peer({.secret = "secret"});
    Client owner, stranger, nameless;
    prepareLumo(owner);
    // The secret travels at the end of the token. The stranger below has the same account and app
    // id but only the bare "token", and is refused.
    ASSERT_EQ(lyndapi_set_token(owner, "token-secret", 12), 0);
    const auto ownersName = owner.handle->stAccount;
    ASSERT_EQ(connectTo(peer, owner), 0);
    prepareLumo(stranger);
    EXPECT_NE(connectTo(peer, stranger), 0);

    // Without any token he is nobody, whatever he calls himself, and gets the notices before the login alone.
    const tagLYNDAccount account = textAccount(0, "player");
    ASSERT_EQ(lyndapi_create(&nameless.handle), 0);
    ASSERT_EQ(lyndapi_init(nameless, 0x60001, LYND_PLATFORM_PHONE, LYND_AUTH_NONE, LYND_ENCRYPT_AES,
                           LYND_KEY_MAKING_SERVER, 102400),
              0);
    ASSERT_EQ(lyndapi_set_account(nameless, &account), 0);
    ASSERT_EQ(connectTo(peer, nameless), 0);
    ASSERT_EQ(send(nameless, packed<Heartbeat_Request>()), 0);
    // The heartbeat was sent first, but the post is the first answer to arrive: without a login he
    // gets no reply to the other.
    ASSERT_EQ(send(nameless, packed<Post_Request>()), 0);
    EXPECT_EQ(receive(nameless), Post_Response::messageId);

    // Once he is in, he can't take the player's name by a second greeting.
    lyndapi_begin_frame(nameless, lynd::synCommand);
    // The frame is built by hand, since the usual calls greet only once, at the connect. It
    // carries the owner's account.
    nameless.handle->stSendHead.stExtend.stSyn.stAccount = ownersName;
    ASSERT_EQ(lyndapi_encrypt_and_send_pkg(nameless, 0, 10), 0);
    EXPECT_EQ(receive(nameless), LYND_PEER_CLOSED);
    // The owner's connection must have stayed open, which it wouldn't if the second greeting had
    // taken his place.
    ASSERT_EQ(send(owner, packed<Heartbeat_Request>()), 0);
    EXPECT_EQ(receive(owner), Heartbeat_Response::messageId) << "he was thrown out";
}

TEST(WebServer, ServesTheResourceCheckToThoseWhoTrustIt) {
    const fs::path folder = freshFolder("web");
    fs::create_directories(folder / "httpRes");
    // The stream ends with the statement, so the text is on its way to the file before the server
    // is asked.
    std::ofstream(folder / "httpRes/version.txt") << "12";
    const server::WebServer web(folder);
    httplib::Client stranger(web.resourceAddress());
    // The connection is encrypted with a certificate of the server's own, which no client accepts
    // unasked. The second client is given it and gets through.
    EXPECT_FALSE(stranger.Get("/httpRes/version.txt"));

    httplib::Client client(web.resourceAddress());
    const fs::path certificate = folder / "certificate.pem";
    std::ofstream(certificate) << web.certificate();
    client.set_ca_cert_path(certificate.string());
    const auto version = client.Get("/httpRes/version.txt");
    ASSERT_TRUE(version);
    EXPECT_EQ(version->body, "12");
    // This file doesn't exist in the folder, and the server still has a text for it.
    EXPECT_EQ(client.Get("/httpRes/versionControl.txt")->body, "none\n");
    // A path that climbs out of the folder finds nothing.
    EXPECT_EQ(client.Get("/httpRes/../../players/broken.player")->status, 404);
}

TEST(WebServer, StoresFilesAndHasTheTextsOfPages) {
    const fs::path folder = freshFolder("files");
    const server::WebServer web(folder);
    httplib::Client client(web.fileAddress());
    EXPECT_TRUE(client.Get("/pages/help")->body.starts_with("Help\n"));
    EXPECT_EQ(client.Get("/pages/gorm")->status, 404);
    // A request without a response gives an empty list, so the caller can look into it without a
    // check.
    const auto ask = [&](const server::KeyValues& request) {
        const auto response = client.Post("/files", server::encode(request), "application/octet-stream");
        return response ? server::decode(response->body) : server::KeyValues();
    };
    // A zero in the middle and a given length of 3, to see that file data isn't cut like a C
    // string.
    const std::string voice("a\0b", 3);
    auto stored = ask({{"filekey", "voice"}, {"totalsize", "3"}, {"filedata", voice}});
    auto fetched = ask({{"fileid", stored["fileid"]}});
    EXPECT_EQ(fetched["filedata"], voice);
    EXPECT_EQ(fetched["totalsize"], "3");
    // An id that is a path must not open a file. It counts as unknown, with a size of 0.
    EXPECT_EQ(ask({{"fileid", "../web/httpRes/version.txt"}})["totalsize"], "0");
    fs::remove_all(folder / "files");
    EXPECT_EQ(ask({{"filekey", "voice"}, {"totalsize", "3"}, {"filedata", voice}}), server::KeyValues())
        << "nothing can be written";
}

// A web page can send to any port, and other users of the computer can read from it.
TEST(WebServer, HasNothingForWhoDoesNotKnowItsSecret) {
    const server::WebServer web(freshFolder("closed"), "secret");
    const std::string address = web.fileAddress(), voice = server::encode({{"filedata", "voice"}});
    // The address ends with the secret. Cut off at the last slash, only the host and port remain,
    // and each request below adds the secret or leaves it out.
    httplib::Client client(address.substr(0, address.rfind('/')));
    // The right way comes first, because its POST stores the file that /files/1 then finds.
    // Without the secret the same requests get 404, though the file is there by then.
    for (const auto& [way, status] : {std::pair{"/secret", 200}, std::pair{"", 404}}) {
        EXPECT_EQ(client.Post(way + std::string("/files"), voice, "application/octet-stream")->status, status);
        for (const char* const file : {"/files/1", "/pages/help", "/httpRes/versionControl.txt"})
            EXPECT_EQ(client.Get(way + std::string(file))->status, status) << file;
    }
}
