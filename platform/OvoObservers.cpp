/*
 * Carries the SDK's results from its thread to the main one and acts on them there. A login result
 * may renew the stored expiry, replace the tokens of the running account or log into the game,
 * depending on its flag, on its platform and on loginExpected. A wakeup is compared with the
 * stored account, and update results go to LoginMgr. loginExpected has no lock, so it must be
 * touched on the main thread only.
 */
#include "platform/OvoObservers.h"

#include "Classes/framework/TokenRefreshHelper.h"
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Director.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"

using PelkoProtocol::PLATFORM_LUMO;
using PelkoProtocol::PLATFORM_SOREL;

// Both have static storage, so the pointers given to the SDK outlive the registration.
kondelGlobalCallback g_kondelCallBack;
kondelSaveUpdateCallback g_kondelsaveUpdateCallback;

namespace {

// Set by expectPlatformLogin and cleared by loginToGame, so that one request leads to one login
// into the game.
bool loginExpected = false;

// Lumo's second token is for payments. Sorel's second one refreshes the first, which is for payments as well.
struct Tokens {
    // References into the record's own strings: a Tokens must not outlive the record it was made
    // from.
    const std::string &access, &pay, &second;
};
// Needs at least two tokens, so check hasTokens first. With tokens A and B, Lumo gives access A,
// pay B, second A; Sorel gives access A, pay A, second B.
Tokens tokensOf(const sLoginRet& record) {
    const std::string &first = record.tokens[0].value, &second = record.tokens[1].value;
    return record.platform == PLATFORM_LUMO ? Tokens{first, second, first} : Tokens{first, first, second};
}

void keepExpiry(const sLoginRet& record) {
    DataManager::getInstance()->tokenExpiry = static_cast<uint32_t>(record.tokens[0].expiration);
}

// Refreshed tokens may come after a logout. They must not bring that account back, nor get into the next one.
void keepRefreshedTokens(const sLoginRet& record) {
    if (record.openId != DataManager::getInstance()->openId) return;
    TokenRefreshHelper::getInstance()->processTokenRefresh(record.flag);
    const Tokens tokens = tokensOf(record);
    Game::getInstance()->resetKondelInfo(PLATFORM_SOREL, record.openId, tokens.access, tokens.pay, tokens.second);
}

// Decides what a login result means. For Sorel, a refresh and a login can both arrive with the
// success flag, and two marks tell them apart: s_bPaySorelExpire for a requested refresh,
// loginExpected for a requested login.
void handleLogin(const sLoginRet& result) {
    if (result.platform != PLATFORM_SOREL && result.platform != PLATFORM_LUMO) return;
    const bool success = result.flag == sLoginRet::success;
    if (result.platform == PLATFORM_SOREL && hasTokens(result)) {
        const bool refreshed = result.flag == sLoginRet::sorelRefreshed;
        if (success || refreshed) keepExpiry(result);
        // The exchange uses the mark up, so the next plain success isn't taken for a refresh too.
        // It runs only on success, so a failure leaves the mark set.
        if (refreshed || (success && std::exchange(Game::s_bPaySorelExpire, false))) keepRefreshedTokens(result);
    }
    // loginToGame sets this timer; a success leaves it running.
    if (!success) LoginMgr::GetInstance()->ClearLoginTimer();
    // A success that nobody waits for, such as the answer to the silent login in loginWith, must
    // not log in a second time.
    if (success && hasTokens(result) && loginExpected) loginToGame(result);
}

void handleWakeup(const std::string& openId) {
    sLoginRet record;
    const int platform = OvoPlatform::GetInstance()->OvoGetLoginRecord(record);
    // Without both ids there is nothing to compare, and the same id means the same account; either
    // way the player isn't asked.
    if (openId.empty() || record.openId.empty() || record.openId == openId) return;
    if (platform == PLATFORM_SOREL) showDiffRoleTips(107);
    if (platform == PLATFORM_LUMO) showDiffRoleTips(106);
}

}  // namespace

void registerPlatformObservers() {
    for (OvoBaseObserver* observer : {static_cast<OvoBaseObserver*>(&g_kondelCallBack),
                                      static_cast<OvoBaseObserver*>(&g_kondelsaveUpdateCallback)}) {
        // A repeated registration keeps the proxy it has. The proxies are made before the SDK is
        // given the observers.
        if (!observer->proxy) observer->proxy = std::make_unique<OvoObserverProxy>(observer);
    }
    OvoPlatform::GetInstance()->OvoSetObserver(&g_kondelCallBack);
    OvoPlatform::GetInstance()->OvoSetSaveUpdateObserver(&g_kondelsaveUpdateCallback);
}

void expectPlatformLogin() {
    loginExpected = true;
}

bool hasTokens(const sLoginRet& record) {
    return record.tokens.size() >= 2;
}

void loginToGame(const sLoginRet& record) {
    // Cleared before anything else, so a platform answer handled later finds no login to make.
    loginExpected = false;
    if (record.platform == PLATFORM_SOREL) keepExpiry(record);
    LoginMgr::GetInstance()->SetLoginTimer();
    const Tokens tokens = tokensOf(record);
    Game::getInstance()->loginKondel(static_cast<PelkoProtocol::PLATFORM_ID>(record.platform), record.openId,
                                     tokens.access, tokens.pay, tokens.second);
}

void kondelGlobalCallback::OnLoginNotify(sLoginRet& result) {
    // Captures a copy, as result refers to a local of the proxy that is gone by the time the task
    // runs.
    engine::post([result] { handleLogin(result); });
}

void kondelGlobalCallback::OnShareNotify(ShareRet_& result) {
    if (result.platform != PLATFORM_SOREL && result.platform != PLATFORM_LUMO) return;
    // Only the outcome crosses to the main thread: flag 0 is a success, any other a failure.
    engine::post([success = result.flag == 0] { ShareMgr::GetInstance()->setShareSuccess(success); });
}

void kondelGlobalCallback::OnWakeupNotify(wakeupRet_& result) {
    engine::post([openId = result.openId] { handleWakeup(openId); });
}

// The last two arguments, the download address and the update method, are dropped here.
void kondelSaveUpdateCallback::OnCheckNeedUpdateInfo(long newApkSize, std::string newFeature, long patchSize,
                                                     int status, std::string, int) {
    engine::post(
        [=] { LoginMgr::GetInstance()->DelayCallFetchSaveUpdateInfo(newApkSize, newFeature, patchSize, status); });
}

void kondelSaveUpdateCallback::OnDownloadAppProgressChanged(long received, long total) {
    engine::post([=] { LoginMgr::GetInstance()->ChangeDownloadAppProgressForAndroid(received, total); });
}

void kondelSaveUpdateCallback::OnDownloadAppStateChanged(int state, int errorCode, std::string errorMsg) {
    engine::post([=] { LoginMgr::GetInstance()->ChangeDownloadAppStateForAndroid(state, errorCode, errorMsg); });
}

void kondelSaveUpdateCallback::OnDownloadGormProgressChanged(std::string url, long received, long total) {
    engine::post([=] { LoginMgr::GetInstance()->ChangeDownloadGormProgressForAndroid(url, received, total); });
}

void kondelSaveUpdateCallback::OnDownloadGormStateChanged(std::string url, int state, int errorCode,
                                                          std::string errorMsg) {
    engine::post(
        [=] { LoginMgr::GetInstance()->ChangeDownloadGormStateForAndroid(url, state, errorCode, errorMsg); });
}
