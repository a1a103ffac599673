/*
 * Feeds the resource updater from a web folder that the test fills, and checks which version it
 * stores, which files arrive and when it reports a network error. A typical test writes the served
 * files, sets the stored version, calls CheckVersion and steps the game until isUpdating turns
 * false. The updater and the tables outlive a test, so the fixture clears the served files and
 * reloads the tables at its end. The last test swaps the web folder for a socket that takes
 * connections and stays silent.
 */
#include <netinet/in.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

#include <gmock/gmock.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <random>

#include "Classes/framework/ResourceManager/ResourceVersionManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/device/Find.h"
#include "engine/device/MessageBox.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "net/MessageManager.h"
#include "platform/host/Host.h"
#include "tests/support/ServedGame.h"
#include "tests/support/TestTables.h"
#include "tests/support/Zip.h"

namespace fs = std::filesystem;
using testing::ElementsAre;

namespace {

struct Resources : ServedGame {
    Resources() {
        start();
        serve("versionControl.txt", std::string("0.9 ") + host::versionName);
    }
    // Served files left behind would lead a later test on to versions that it didn't offer.
    // LoadConfig reads the tables again after a test that downloaded its own.
    ~Resources() override {
        fs::remove_all(webFolder + "httpRes");
        ConfigMgr::GetInstance()->LoadConfig();
    }

    // Serving a name again replaces its content, since opening the stream truncates the file. The
    // temporary stream closes at the end of the statement, so the bytes are complete before a
    // check starts.
    void serve(const std::string& name, const std::string& bytes) const {
        fs::create_directories(webFolder + "httpRes");
        std::ofstream(webFolder + "httpRes/" + name, std::ios::binary) << bytes;
    }
    void check(const std::string& storedVersion) {
        engine::Settings::get().setString("current-version-code", storedVersion);
        resources->CheckVersion(false, true);
        // Straight after the call the updater must be busy. Otherwise the wait below would end at
        // once and the test would judge the state from before the check.
        EXPECT_TRUE(resources->isUpdating());
        until([this] { return !resources->isUpdating(); }, 600);
    }
    static std::string version() { return engine::Settings::get().getString("current-version-code"); }

    ResourceVersionManager* resources = ResourceVersionManager::GetInstance();
};

TEST_F(Resources, ComeStepByStepAndCountAtOnce) {
    std::string texts;
    {
        TestTables tables{{"Description", "dwID,szText\n1,fresh from the server\n"}};
        texts = tables.bytes("Description");
    }
    // Stored is 12 and newest is 14, so packages 13 and 14 come in turn. version_15.txt names 14
    // again, no higher version, and the chain ends there. The line break after 14 must not become
    // part of the version.
    serve("version.txt", "14\n");
    serve("version_13.txt", "13");
    serve("package_13.zip", zipOf({{"new/13.txt", "13"}}));
    serve("version_14.txt", "14");
    serve("package_14.zip", zipOf({{"Table/Description.bin", texts}}));
    serve("version_15.txt", "14");
    check("12");
    EXPECT_EQ(version(), "14");
    EXPECT_EQ(resources->GetNewestVersion(), "14");
    EXPECT_EQ(engine::Files::get().read("new/13.txt"), "13");
    EXPECT_STREQ(gameText(1), "fresh from the server");
    EXPECT_FALSE(resources->IsNetWorkError());
}

TEST_F(Resources, ComeInOnePackageWhenTheyAreFarBehind) {
    serve("version.txt", "30");
    // No single packages are served, so 30 can be reached from 3 or 10 through the full package
    // alone.
    serve("allpackage_30_20191007.zip", zipOf({{"all.txt", "30"}}));
    serve("version_31.txt", "30");
    for (const char* stored : {"3", "10"}) {
        // Without this the file from the first round would satisfy the second.
        fs::remove(folder + "all.txt");
        check(stored);
        EXPECT_EQ(version(), "30");
        EXPECT_TRUE(fs::exists(folder + "all.txt")) << stored;
    }
}

TEST_F(Resources, StayAsTheyAreForAnAppThatIsNotListed) {
    serve("versionControl.txt", "0.9 0.8");
    serve("version.txt", "14");
    check("12");
    EXPECT_EQ(version(), "12");
    EXPECT_FALSE(resources->IsNetWorkError());

    // Without the file that puts them first, earlier downloads count only where the game has nothing.
    fs::remove(folder + "priorityFile.txt");
    check("12");
    EXPECT_EQ(engine::Files::get().searchPaths().back(), folder);
}

TEST_F(Resources, AreSafeFromAServerThatFailsOrLies) {
    // A page instead of a number, nothing, a path, a number too large for 64 bits and a negative
    // one: none may change the stored 12 or count as a network error.
    for (const char* newest : {"<html>Not found</html>", "", "../../14", "99999999999999999999", "-3"}) {
        serve("version.txt", newest);
        check("12");
        EXPECT_FALSE(resources->IsNetWorkError()) << newest << " keeps nobody out";
        EXPECT_EQ(version(), "12");
    }
    serve("version.txt", "13");
    check("12");
    EXPECT_TRUE(resources->IsNetWorkError()) << "there is no version 13";
    EXPECT_THAT(engine::takeMessageBoxes(), ElementsAre(gameText(905)))
        << "the player learns why no button logs him in";
    // Nothing on the server has changed since the last check. The different result rests on what
    // the updater remembers of its failure, so the order of the two checks matters.
    check("12");
    EXPECT_FALSE(resources->IsNetWorkError()) << "asked again in vain, the player may go on";
}

TEST_F(Resources, EndAlthoughTheServerHasEverMorePackages) {
    serve("version.txt", "14");
    // Offers 47 packages, 13 to 59, though version.txt names 14. Ending below 40 shows that the
    // updater stops by its own limit and not because the packages run out.
    for (int i = 13; i < 60; ++i) {
        serve("version_" + std::to_string(i) + ".txt", std::to_string(i));
        serve("package_" + std::to_string(i) + ".zip", zipOf({{"a.txt", "a"}}));
    }
    check("12");
    EXPECT_LT(std::stoi(version()), 40);
}

// A downloaded table is damaged, as after a power cut. The next package doesn't contain it, so the game has to
// fetch everything again.
TEST_F(Resources, ThatAreDamagedAreFetchedAnew) {
    engine::allowMissing("row: Table/Description.bin 1");
    const char* const fresh = "fresh from the server";
    const std::string texts =
        TestTables{{"Description", "dwID,szText\n1,fresh from the server\n"}}.bytes("Description");
    serve("version.txt", "13");
    serve("version_13.txt", "13");
    serve("package_13.zip", zipOf({{"new/13.txt", "13"}}));
    serve("version_14.txt", "13");
    // Puts an empty file where a downloaded table would be, then checks from version 12. Package
    // 13 arrives but doesn't contain that file.
    const auto checkDamaged = [this](const char* name) {
        fs::create_directories(folder + "Table");
        std::ofstream(folder + "Table/" + name) << "";
        check("12");
    };

    checkDamaged("Green.bin");
    EXPECT_TRUE(resources->IsNetWorkError()) << "the server has no full package";
    EXPECT_EQ(version(), "");
    EXPECT_STRNE(gameText(1), fresh);
    EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0) << "the game's own tables are still there";

    serve("allpackage_13_20191007.zip", zipOf({{"Table/Description.bin", texts}}));
    for (const char* name : {"Green.bin", "HitRanges.plist"}) {
        checkDamaged(name);
        EXPECT_FALSE(resources->IsNetWorkError()) << name;
        EXPECT_EQ(version(), "13") << name;
        EXPECT_STREQ(gameText(1), fresh) << name;
    }
}

// No file can become larger than this while it lives.
struct FullDisk {
    explicit FullDisk(rlim_t bytes) {
        getrlimit(RLIMIT_FSIZE, &before);
        // The hard limit stays as it was, because a process without privileges could not raise it
        // again in the destructor.
        const rlimit limit{.rlim_cur = bytes, .rlim_max = before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &before);
        std::signal(SIGXFSZ, oldHandler);
    }
    rlimit before{};
    // By default SIGXFSZ ends the process; ignored, it lets the write fail with an error that the
    // game can handle. As a member initializer this runs before the constructor body lowers the
    // limit, and the old handler comes back after the limit is lifted.
    void (*oldHandler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};

TEST_F(Resources, ThatFindNoRoomSaySoOnce) {
    ConfigMgr::GetInstance()->LoadConfig();  // with the texts that an earlier test replaced
    // Random bytes hardly compress, so the 4 MiB stay well above the 2 MiB limit even inside the
    // zip. The default seed makes them the same in each run.
    std::string noise(4 << 20, ' ');
    std::ranges::generate(noise,
                          [random = std::minstd_rand()]() mutable { return static_cast<char>(random() >> 8); });
    serve("version.txt", "13");
    serve("version_13.txt", "13");
    serve("package_13.zip", zipOf({{"noise", noise}}));
    serve("version_14.txt", "13");
    storeAccount();
    engine::Settings::get().setString("current-version-code", "12");
    {
        // The limit holds for the whole process, so the block ends it before the second attempt
        // below, which must succeed.
        const FullDisk disk(2 << 20);
        resources->CheckVersion(true, true);
        until([this] { return !resources->isUpdating(); });
        run(1);
    }
    EXPECT_TRUE(engine::findText("There is no room for the new version on this phone. Make some and try again."));
    engine::closeMessageBox();
    EXPECT_FALSE(engine::openMessageBox()) << "it was tried again";
    EXPECT_TRUE(resources->IsNetWorkError());
    EXPECT_EQ(version(), "12");
    EXPECT_FALSE(GamePlay::MessageManager::GetInstance()->IsConnected()) << "he goes on without the new version";

    check("12");
    EXPECT_EQ(version(), "13");
    EXPECT_FALSE(resources->IsNetWorkError());
}

// He returns to the app on a bad line. A package has come since the start, but what he sees is of the tables that
// were loaded with it.
TEST_F(Resources, StayAsTheyAreWhileHePlays) {
    serve("version.txt", "13");
    serve("version_13.txt", "13");
    serve("package_13.zip", zipOf({{"new/13.txt", "13"}}));
    check("12");
    enterTown();
    run(1);
    PushMgr::GetInstance()->ShowPushDialog(true);
    run(1);
    fs::remove_all(webFolder + "httpRes");
    // The web folder is gone, so this check finds none of its files. The tables in use must
    // survive that, or the rows built below would lack their entries.
    resources->CheckVersion(false, true);
    until([this] { return !resources->isUpdating(); }, 600);
    run(0.5f);
    PushMgr::GetInstance()->SendPushFetchReq();  // its answer shows the rows anew
    run(1);
    EXPECT_TRUE(engine::findNode("btnSend"));
}

TEST_F(Resources, CheckedAKnownPlayerIsLetInForSixDays) {
    serve("versionControl.txt", "0.9");
    constexpr int minute = 60, day = 1440 * minute;
    const int now = static_cast<int>(engine::Clock::seconds());
    const auto checkAfter = [&](int seconds, bool mayLogIn) {
        storeAccount();
        engine::Settings::get().setInteger("paytokenTime", now - seconds);
        resources->CheckVersion(mayLogIn, true);
        until([this] { return !resources->isUpdating(); });
    };
    // 6 * day is 518400 seconds. A token exactly that old has expired, while one of 518340 seconds
    // still holds.
    checkAfter(6 * day, true);
    EXPECT_EQ(host::readAccount().platform, 0) << "he has to log in anew";
    EXPECT_EQ(engine::Settings::get().getInteger("paytokenTime"), now);
    checkAfter(6 * day - minute, false);
    EXPECT_NE(host::readAccount().platform, 0);
    EXPECT_FALSE(GamePlay::MessageManager::GetInstance()->IsConnected());
    checkAfter(6 * day - minute, true);
    until([] { return SceneMgr::GetInstance()->getCurrentType() == SCENE_TOWN; });
}

// A server that takes connections and says nothing.
struct SilentResourceServer : HeadlessGame {
    SilentResourceServer() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        // The port is still 0 here, so the system picks a free one. getsockname reads it back for
        // the address in the environment.
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        // Nobody calls accept. The kernel completes the connections into the backlog, so the
        // client is connected and then waits for an answer.
        listen(listener, 16);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        setenv("PELKO_RESOURCE_ADDRESS", ("https://127.0.0.1:" + std::to_string(ntohs(address.sin_port))).c_str(),
               true);
    }
    ~SilentResourceServer() override { close(listener); }

    const int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
};

TEST_F(SilentResourceServer, CostsItsTimeButNotTheGame) {
    auto* const resources = ResourceVersionManager::GetInstance();
    resources->patience = 1;
    SceneMgr::GetInstance()->SwitchScene(SCENE_LOGIN);
    resources->CheckVersion(true, true);
    // Real time is measured, since the wait is for a real socket. After 60 seconds the loop gives
    // up, and the expectation below fails instead of the test hanging.
    const auto begin = std::chrono::steady_clock::now();
    while (resources->isUpdating() && std::chrono::steady_clock::now() - begin < std::chrono::seconds(60)) step();
    EXPECT_FALSE(resources->isUpdating());
    EXPECT_TRUE(resources->IsNetWorkError());
    EXPECT_TRUE(ConfigMgr::GetInstance()->HasInit()) << "the game goes on with what it has";
}

}  // namespace
