/*
 * Connects a test to a running town server and takes the game through its start, a login and a
 * second login. The constructor points the game at the server with a config file in the test's
 * folder and notes each request as it arrives; the destructor logs out and puts the search paths
 * back. enterTown chains start and logIn, and the waits end on states of the game's singletons,
 * which outlive one test.
 */
#include "tests/support/ServedGame.h"

#include "Classes/framework/ResourceManager/ResourceVersionManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/app/StartGame.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LoginModule/view/VersionScrollLayer.h"
#include "data/player/DataManager.h"
#include "engine/device/Application.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/device/Settings.h"
#include "platform/PlatformBridge.h"
#include "platform/host/Host.h"

namespace {

// One server for all tests of the process, because the game reads its address only once.
server::Partner& partner(const std::string& folder) {
    // Built on the first call with that caller's folder; the argument of later calls is ignored.
    static server::Partner partner(folder, true);
    return partner;
}

std::string nameOf(const PelkoProtocol::CSMSG& request) {
    return std::to_string(request.stHead.wMsgID) + "." + std::to_string(request.stBody.room[0]);
}

void writeAccount(const std::string& name) {
    host::writeAccount({.flag = sLoginRet::success,
                        .platform = PelkoProtocol::PLATFORM_LUMO,
                        .openId = name,
                        .tokens = {{TokenRet::lumoAccess, name + "-access"}, {TokenRet::lumoPay, name + "-pay"}}});
}

}  // namespace

ServedGame::ServedGame()
    : town(partner(folder).town),
      webFolder([this] {
          // Static like the server, so it stays the web folder of the first test, whatever folder
          // a later one has.
          static const std::string first = folder + "server/web/";
          // Copied before the body adds the test's folder, so that the destructor restores exactly
          // these.
          return first;
      }()),
      searchPaths_(engine::Files::get().searchPaths()) {
    town.forgetTime();
    server::writeServerConfig(folder, town.port());
    std::vector<std::string> paths = searchPaths_;
    paths.insert(paths.begin(), folder);
    engine::Files::get().setSearchPaths(std::move(paths));
    engine::Settings::get().setInteger("paytokenTime", static_cast<int>(engine::Clock::seconds()));
    town.listen([this](const PelkoProtocol::CSMSG& request) { requests.push_back(nameOf(request)); });
}

ServedGame::~ServedGame() {
    // The server outlives this object and its listener holds this, so it goes first, before the
    // logout can cause more requests.
    town.listen(nullptr);
    town.provoke(server::Fault::none);
    if (engine::Application::get()) Ovo_Logout(false);
    step(2);
    engine::Files::get().setSearchPaths(searchPaths_);
}

void ServedGame::start() {
    if (!engine::Application::get()) {
        startGame();
        ASSERT_TRUE(engine::Application::get()->launch());
    } else {
        // Launching twice is avoided: the running game's current scene is handed to the director
        // again.
        engine::Director::get().replaceScene(SceneMgr::GetInstance()->getCurrentScene());
    }
    until([] {
        return SceneMgr::GetInstance()->getCurrentType() == SCENE_LOGIN &&
               !ResourceVersionManager::GetInstance()->isUpdating();
    });
    step(2);
}

void ServedGame::logIn() {
    storeAccount();
    Ovo_LumoLogin();
}

void ServedGame::storeAccount() {
    // Counts on through all tests of the process, so the shared server never gets the same name
    // twice from here.
    static int players = 0;
    const std::string name = "player" + std::to_string(++players);
    // Skips the comic and the news, which would cover the first town.
    engine::Settings::get().setBool(name + "_hasPlayStartPage", true);
    engine::Settings::get().setInteger("versioninto_1", VersionScrollLayer::major);
    writeAccount(name);
}

void ServedGame::logInAgain(const std::function<void()>& meanwhile) {
    // Read before the logout, because the same name is needed for the account written afterwards.
    const std::string name = DataManager::getInstance()->openId;
    Game::getInstance()->logoutKondel();
    run(1);
    meanwhile();
    writeAccount(name);
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
}

void ServedGame::enterTown() {
    start();
    logIn();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
}
