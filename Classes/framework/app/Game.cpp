/*
 * Runs the game from its first scene to logout and ties the network to the frame loop. Init sets
 * up the scene, managers and resource check; after that update does the work of each frame. The
 * connection reports its end through a callback that only stores a kind and a flag, and the next
 * update turns these into a message and a logout. Login stores the account's data in DataManager,
 * which a later relogin or logout reads back, so logout resets that data as its last step.
 */
#include "Classes/framework/app/Game.h"

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/ResourceManager/ResourceVersionManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/Native.h"
#include "net/MessageManager.h"
#include "net/MessageManagerProcess.h"
#include "net/NetworkThread.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"

using GamePlay::MessageManager;

namespace {

constexpr int serverFullText = 121, loginExpiredText = 123;

}  // namespace

// Unlike other managers, this one isn't initialized by its first use: `Init` starts the game, after the logos.
Game* Game::getInstance() {
    // The holder is created on the first call and never deleted, so the game isn't destroyed while
    // the program's other statics are torn down at exit.
    static auto* const game = new engine::Ref<Game>(new Game);
    return *game;
}

bool Game::Init() {
    SceneMgr::GetInstance()->SwitchScene(SCENE_LOGIN);
    LoginMgr::GetInstance()->Enter();
    makeManagers();
    engine::Files::get().setSubDirectories({"ani", "building/ani", "Npc/ani", "Npc/aniFive", "cars/ani",
                                            "ship/ani", "planes/ani", "mall/role", "mall/ani"});
    // Loaded after the subdirectories are set and before the check starts, so the check already
    // finds both in place.
    ConfigMgr::GetInstance()->LoadErrorConfig();
    engine::log("start check version");
    ResourceVersionManager::GetInstance()->CheckVersion(true, true);
    return true;
}

void Game::update(float) {
    // The received message goes first: the alert below can log out and reset the very data that a
    // message handler works on.
    GamePlay::MessageManagerProcess::GetInstance()->Update();
    // Reading and clearing are one atomic step, so an alert raised while this one is shown stays
    // pending for the next frame. Two alerts raised before the same frame give one showing, with
    // the later kind.
    if (alertPending_.exchange(false)) showAlert();
    ProgressManager::GetInstance()->watchLine();
}

void Game::showAlert() {
    const GamePlay::NET_ERROR_TYPE kind = alertKind_;
    // Only NET_ERROR_OTHER can be silenced, and only while the parameter is exactly 1. A full
    // server or an expired login is told in any case.
    const bool isSilent = kind == GamePlay::NET_ERROR_OTHER && gameParameter(parameters::silentAlerts) == 1;
    if (kind == GamePlay::NET_ERROR_BUSY) engine::showMessageBox(gameText(serverFullText));
    if (kind == GamePlay::NET_ERROR_TOKEN) engine::showMessageBox(gameText(loginExpiredText));
    if (kind == GamePlay::NET_ERROR_OTHER && !isSilent) engine::showMessageBox(gameText(texts::townOutOfReach));
    // After an interruption without a message the login goes on trying until its time is over.
    if (!isSilent) LoginMgr::GetInstance()->ClearLoginTimer();
    // The platform has to log out as well, so that the next login brings new tokens.
    if (kind == GamePlay::NET_ERROR_TOKEN) return Ovo_Logout(false);
    // The silent case gets here too: it skips only the message and the clearing of the login
    // timer, not the logout.
    logoutKondel();
}

// --- The network.

void Game::InitNetWork() {
    LoginMgr* const login = LoginMgr::GetInstance();
    MessageManager& messages = *MessageManager::GetInstance();
    // Both callbacks are set before the thread starts, so the thread can't meet them unset or half
    // assigned.
    messages.tellOfEnd = [this](GamePlay::NET_ERROR_TYPE why) { SetNetworkInterruptAlert(true, why); };
    messages.offerReconnect = [login] { login->DelayCallReconnect(); };
    GamePlay::StartNetworkThread();
}

void Game::ConectNoticeServer() {
    InitNetWork();
    LoginMgr::GetInstance()->SendNoticeRequest();
}

bool Game::isInitNoticeInfo() {
    return LoginMgr::GetInstance()->isInitNoticeInfo();
}

// With `pending` false this withdraws an alert that update has not picked up yet.
void Game::SetNetworkInterruptAlert(bool pending, GamePlay::NET_ERROR_TYPE kind) {
    alertKind_ = kind;  // before the flag, which the main thread reads first
    alertPending_ = pending;
}

// --- Logging in and out.

void Game::loginKondel(PelkoProtocol::PLATFORM_ID platform, const std::string& openId,
                       const std::string& accessToken, const std::string& payToken,
                       const std::string& secondToken) {
    // Stored before the connection is opened, so that a relogin after an early break already finds
    // the account.
    resetKondelInfo(platform, openId, accessToken, payToken, secondToken);
    MessageManager::GetInstance()->OpenConnect(platform);
    SetFrellAccount(openId);
    LoginMgr::GetInstance()->SendLoginRequest(openId, accessToken, false);
}

void Game::resetKondelInfo(PelkoProtocol::PLATFORM_ID platform, const std::string& openId,
                           const std::string& accessToken, const std::string& payToken,
                           const std::string& secondToken) {
    DataManager* data = DataManager::getInstance();
    data->platform = platform;
    data->openId = openId;
    data->accessToken = accessToken;
    data->payToken = payToken;
    data->secondToken = secondToken;
}

void Game::reloginKondel() {
    const DataManager& data = *DataManager::getInstance();
    // An empty id or access token means that there is no account to return to, so no connection is
    // opened for it.
    if (MessageManager::GetInstance()->IsConnected() || data.openId.empty() || data.accessToken.empty()) return;
    if (Ovo_tokenExpired()) return;
    MessageManager::GetInstance()->OpenConnect(data.platform);
    // The last argument is the one difference from the request of a first login, which passes
    // false.
    LoginMgr::GetInstance()->SendLoginRequest(data.openId, data.accessToken, true);
}

void Game::logoutKondel() {
    // Has to come before DisConnect, while there is still a connection to send on, and before
    // ResetModuleData, while openId is still that of this account.
    LoginMgr::GetInstance()->SendLogoutRequest(DataManager::getInstance()->openId);
    MessageManager::GetInstance()->SendLastWords();
    MessageManager::GetInstance()->DisConnect(false);
    // The layers are kept for the next account. The windows on them must not be.
    DialogsManager::GetInstanse()->closeAllAtOnce();
    ProgressManager::GetInstance()->HideProgress();
    ProgressManager::GetInstance()->UnLockScreen();
    SceneMgr::GetInstance()->SwitchScene(SCENE_LOGIN);
    ResetModuleData();
}

bool Game::ResetModuleData() {
    // The modules go first, while the player's data is still there for their own resets to read.
    ModuleManager::GetInstance()->ResetModules();
    DataManager::getInstance()->resetData();
    HeadMgr::getInstance()->clearAllInfo();
    LoginMgr::GetInstance()->setInit(false);
    LoginMgr::GetInstance()->setTownShown(false);
    return true;
}
