/*
 * Steers the login from the first notices to the logout. It owns the LoginHandler that talks to
 * the server, and keeps the login page and what the notices said about closed platforms and the
 * newest version. Requests go out through the handler, whose answers call back here to show an
 * error, log out or take back a question. Init() has to run before a login is sent, since it
 * creates the handler. After a lost connection, DelayCallReconnect() leads through a question to
 * onReconnectAnswer(), which logs in again or disconnects.
 */
#include "Classes/funcmodules/LoginModule/LoginMgr.h"

#include "Classes/framework/app/Game.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginHandler.h"
#include "Classes/funcmodules/LoginModule/view/AndroidVersionUpdateDialog.h"
#include "Classes/funcmodules/LoginModule/view/LoginUI.h"
#include "Classes/funcmodules/LoginModule/view/StartingPage.h"
#include "Classes/funcmodules/LoginModule/view/VersionIntoPage.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ErrnoConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/device/Files.h"
#include "engine/device/Native.h"
#include "net/MessageManager.h"
#include "net/MessageManagerProcess.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"
#include "protocol/Letters.h"

using namespace PelkoProtocol;
using GamePlay::MessageManager;

namespace {

constexpr int reconnectText = 309, loginAgainText = 102;

bool atLoginScene() {
    return SceneMgr::GetInstance()->getCurrentType() == SCENE_LOGIN;
}

}  // namespace

LoginMgr* LoginMgr::GetInstance() {
    return singleton<LoginMgr>();
}

LoginMgr::LoginMgr() = default;
LoginMgr::~LoginMgr() = default;

bool LoginMgr::Init() {
    stopping_ = {};
    newest_ = {};
    if (!handler_) handler_ = std::make_unique<LoginHandler>();
    // The network side gets a plain pointer, while handler_ keeps the ownership. A repeated Init()
    // hands over the same handler, not a second one.
    GamePlay::MessageManagerProcess::GetInstance()->InsertHander(handler_.get());
    // beginDay() in LoginAnswers.cpp fires this when the server's day has changed, after the
    // player's own counts have begun anew.
    EventDispacher::getInstance()->addEvent(
        this,
        [this](engine::Object*) {
            handler_->askForNews();
            SendDiamondRequest();  // a month card brings some each day
        },
        "newDay");
    return IModuleMgr::Init();
}

bool LoginMgr::Finalize() {
    ui_ = nullptr;
    return IModuleMgr::Finalize();
}

// These pages lie on a layer that stays after a logout, so they have to be closed.
bool LoginMgr::ResetModuleData() {
    StartingPage::getInstance()->close();
    VersionIntoPage::Show(false, 0);
    return true;
}

void LoginMgr::Enter() {
    engine::Scene* scene = SceneMgr::GetInstance()->getScene(SCENE_LOGIN);
    if (!scene) return;
    // A later Enter() uses the same page again, and attaches it only if it has no parent.
    if (!ui_) ui_ = LoginUI::create();
    if (!ui_->parent()) scene->addChild(ui_);
}

void LoginMgr::SetLoginViewBtnEnabled(bool enabled) {
    if (ui_) ui_->SetLoginViewBtnEnabled(enabled);
}

void LoginMgr::SetLoginTimer() {
    if (ui_ && atLoginScene()) ui_->SetLoginTimer();
}

void LoginMgr::ClearLoginTimer() {
    // The answer to a login also leads here when the player reconnects in the town, hence the
    // check of the scene.
    if (ui_ && atLoginScene()) ui_->ClearLoginTimer();
}

// --- The login.

void LoginMgr::SendLoginRequest(const std::string& openId, const std::string& accessToken, bool relogin) {
    // A login started here gets its full number of repeats. The repeats themselves don't pass
    // through this method.
    LoginHandler::m_gLoginRequestRetryCount = 0;
    handler_->SendLoginRequest(openId, accessToken, relogin);
}

void LoginMgr::DelaySendLoginRequest() {
    // Goes straight to the handler: SendLoginRequest() above would set the count back to 0, and
    // the repeats would have no end. The request goes out at once and as a relogin, even if the
    // first try wasn't one; OnLoginResponse() therefore also asks GetInit() whether a town has
    // come yet.
    handler_->SendLoginRequest(dataManager()->openId, dataManager()->accessToken, true);
}

void LoginMgr::SendLogoutRequest(const std::string&) {
    LoginHandler::ask(LOGINOUT_LOGOUT);
}

void LoginMgr::SendUserBuildingInfoRequest(bool relogin) {
    handler_->SendGetBuildingInfo(relogin);
    ProgressManager::GetInstance()->ShowProgress();  // it offers to connect again if no answer comes
}

void LoginMgr::SendDiamondRequest() {
    LoginHandler::ask(LOGINOUT_DIAMOND, [](auto& param) {
        put(param.stGetDiamondRequest.szPayToken, DataManager::getInstance()->payToken);
        put(param.stGetDiamondRequest.szPF, Ovo_GetPF());
    });
}

bool LoginMgr::isRelogin() const {
    return LoginHandler::g_isRelogin;
}

void LoginMgr::onLoginError(int code) {
    const tagErrnoConfig_Client* error = config<ErrnoConfigData>().getErrnoConfigByID(code);
    const std::string reason = error ? error->szMsg : "";
    if (SceneMgr::GetInstance()->getCurrentType() != SCENE_TOWN) return logOutBecause(reason);
    // In the town the player is logged out only after he has read the reason and closed the box.
    refusal_ = reason + " " + gameText(loginAgainText);
    MessageBoxMgr::GetInstance()->TellInAnyScene(refusal_, {this, &LoginMgr::onLogoutConfirmed});
}

void LoginMgr::logOutBecause(std::string_view reason) {
    // The platform shows the reason, since the logout closes the game's own boxes.
    if (!reason.empty()) engine::showMessageBox(reason);
    Ovo_Logout(false);
}

void LoginMgr::onLogoutConfirmed(int answer, engine::Object*) {
    if (answer == MESSAGE_BOX_OK) Ovo_Logout(false);
}

// --- Coming back after a lost connection.

void LoginMgr::DelayCallReconnect() {
    // The caller finishes first, and the question comes 0.03 seconds later.
    engine::post([this] { offerReconnect(); }, 0.03f);
}

void LoginMgr::offerReconnect() {
    // The spinner and the clouds would hide the question, and the answers they wait for won't come any more.
    ProgressManager::GetInstance()->HideProgress();
    MainUIMgr::getInstance()->ClearCloudEffect();
    MessageBoxMgr::GetInstance()->AskInAnyScene(gameText(reconnectText), {this, &LoginMgr::onReconnectAnswer});
}

void LoginMgr::takeBackReconnect() {
    // Questions are found by their text, so these must equal the texts they were asked with. A
    // successful login calls this, since it has settled both questions.
    MessageBoxMgr::GetInstance()->TakeBackQuestion(gameText(reconnectText));
    MessageBoxMgr::GetInstance()->TakeBackQuestion(refusal_);
}

bool LoginMgr::offersReconnect() {
    return MessageBoxMgr::GetInstance()->isAsking(gameText(reconnectText));
}

void LoginMgr::onReconnectAnswer(int answer, engine::Object*) {
    auto* const connection = MessageManager::GetInstance();
    if (connection->IsConnected()) return;  // a logout closed the box, and the player has logged in since
    // An answer other than OK gives the connection up instead of logging in again.
    if (answer != MESSAGE_BOX_OK) return connection->DisConnect(true);
    Game::getInstance()->reloginKondel();
    // offerReconnect() has hidden the spinner, so it is shown again. The answer to the login hides
    // it in takeAnswer().
    ProgressManager::GetInstance()->ShowProgress();
}

// --- Notices.

void LoginMgr::SendNoticeRequest() {
    // From here on, files that a resource update has downloaded go before those of the app.
    engine::Files& files = engine::Files::get();
    std::vector<std::string> paths = files.searchPaths();
    // The front of the list is searched first: {a, b} becomes {writable, a, b}.
    paths.insert(paths.begin(), files.writablePath());
    files.setSearchPaths(std::move(paths));
    ConfigMgr::GetInstance()->GenerateServerConfig();

    auto* const connection = MessageManager::GetInstance();
    // The connection is opened before the request goes out on it. The answer arrives in
    // LoginHandler::OnNoticeResponse(), which sorts the posts by platform itself.
    connection->OpenNoticeConnect();
    connection->Ask<Post_Request>([](Post_Request& request) { request.bPlatId = PLATFORM_LUMO; });
}

void LoginMgr::setStoppingInfo(const StoppingServerInfo& info) {
    stopping_ = info;
    // From now on CanQuickLogin() goes by the notices, even if they close nothing.
    hasNotices_ = true;
}

void LoginMgr::setVersionInfo(const std::string& version, const std::string& text, const std::string& link) {
    newest_ = {version, text, link};
}

bool LoginMgr::isOldVersion() const {
    // Compares for equality, not for order: with 1.9 posted, an app of 1.8 and one of 2.0 both
    // count as old. While no version is posted, neither does.
    return !newest_.version.empty() && newest_.version != GetBundleVersion();
}

bool LoginMgr::CanQuickLogin(int platform) const {
    // Before the notices have come, nothing is known to be closed, so every platform passes.
    // Afterwards one passes if it isn't closed and the app has the posted version; a platform
    // without a case is refused.
    if (!hasNotices_) return true;
    switch (platform) {
        case PLATFORM_SOREL:
            return !stopping_.sorelStopped && !isOldVersion();
        case PLATFORM_LUMO:
            return !stopping_.lumoStopped && !isOldVersion();
        case PLATFORM_GUEST:
            return !stopping_.guestStopped && !isOldVersion();
        default:
            return false;
    }
}

void LoginMgr::showLongTimeGameTip(const std::string& traceId, const std::string& text) {
    // The trace id is reported before anything is shown, as in the two methods below.
    Ovo_ReportVessa(traceId);
    tell(text);
}

void LoginMgr::showForbidGame(const std::string& traceId, const std::string& text) {
    Ovo_ReportVessa(traceId);
    // The logout waits for the player's OK, so that he can read the text first.
    MessageBoxMgr::GetInstance()->TellInAnyScene(text, {this, &LoginMgr::onLogoutConfirmed});
}

void LoginMgr::showForceAuthentication(const std::string& traceId, const std::string& json) {
    Ovo_ReportVessa(traceId);
    Ovo_OpenFullScreenWebViewWithJson(json);
}
