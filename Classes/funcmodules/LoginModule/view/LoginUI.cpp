/*
 * Fills the login scene and repeats a login that gets no answer. Entering creates either the login
 * layer or, when both platforms are down, the view that says so; leaving removes it. The calls for
 * the layer are passed on only while it exists, so callers needn't know which view is up.
 * SetLoginTimer() and ClearLoginTimer() enclose one attempt, and loginTimedOut() starts the next.
 */
#include "Classes/funcmodules/LoginModule/view/LoginUI.h"

#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LoginModule/view/LoginLayer.h"
#include "Classes/funcmodules/LoginModule/view/StoppingServerView.h"
#include "Classes/funcmodules/MainUIModule/setting/ServiceDialog.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Director.h"
#include "engine/device/Native.h"
#include "engine/draw/Texture.h"
#include "net/MessageManager.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"

namespace {

constexpr const char* timerKey = "login timer";
constexpr float loginSeconds = 15, progressSeconds = 0.5f;

}  // namespace

LoginUI::LoginUI() = default;
LoginUI::~LoginUI() = default;

void LoginUI::onEnter() {
    const LoginMgr* logins = LoginMgr::GetInstance();
    // One stopped platform isn't enough: the other can still be used, and LoginLayer tells the
    // player when he presses the stopped one. The guest server doesn't count here.
    if (logins->isLumoServerStop() && logins->isSorelServerStop()) {
        stopped_ = StoppingServerView::create();
        addChild(stopped_);
    } else {
        login_ = LoginLayer::create();
        addChild(login_);
    }
    Layer::onEnter();
    if (login_) ServiceDialog::ShowService(this);
}

void LoginUI::onExit() {
    Layer::onExit();
    // onEnter() builds a new view each time, so the old one has to go. The cleared pointers turn
    // the forwarding functions into no-ops.
    removeAllChildren();
    login_ = nullptr;
    stopped_ = nullptr;
    engine::TextureCache::get().removeByPrefix("UI/MainSence/");
}

void LoginUI::setPercent(int percent) {
    if (login_) login_->setPercent(percent);
}
void LoginUI::setVersion(std::string_view steps) {
    if (login_) login_->setVersion(steps);
}
void LoginUI::RunUpdatingTimeLine() {
    if (login_) login_->RunUpdateTimeLine();
}
void LoginUI::VersionUpdateComplete() {
    if (login_) login_->RunLoginTimeLine();
}
void LoginUI::onEnterGuest() {
    if (login_) login_->onEnterGuest();
}
void LoginUI::SetLoginViewBtnEnabled(bool enabled) {
    if (login_) login_->setButtonStatus(enabled);
}

void LoginUI::SetLoginTimer() {
    // The buttons stay disabled while the attempt runs; ClearLoginTimer() enables them.
    schedule(timerKey, {this, &LoginUI::loginTimedOut}, loginSeconds);
    SetLoginViewBtnEnabled(false);
}

void LoginUI::ClearLoginTimer() {
    unschedule(timerKey);
    if (!login_) return;
    login_->setButtonStatus(true);
    // Posted, not scheduled on this layer: it has to happen even when the town has replaced the layer by then.
    engine::post([] { ShowSysProgress(false); }, progressSeconds);
}

// Ends the old attempt first. Unless the parameter is 1, the player then gets a message and
// nothing is retried.
void LoginUI::loginTimedOut() {
    ClearLoginTimer();
    if (gameParameter(parameters::silentAlerts) != 1)
        return engine::showMessageBox(gameText(texts::townOutOfReach));

    const DataManager* data = DataManager::getInstance();
    // Without an id the player has been logged out meanwhile, but his platform can still log him in again.
    if (data->openId.empty()) return Ovo_LoginAgain();

    // Gives the new attempt its own 15 seconds, so retries go on until something clears the timer.
    SetLoginTimer();
    auto* const messages = GamePlay::MessageManager::GetInstance();
    if (!messages->IsConnected()) messages->OpenConnect(data->platform);
    // A login is sent only with a token that is present and not expired.
    if (!data->accessToken.empty() && !Ovo_tokenExpired()) {
        LoginMgr::GetInstance()->SendLoginRequest(data->openId, data->accessToken, true);
    }
    ProgressManager::GetInstance()->ShowProgress();
}
