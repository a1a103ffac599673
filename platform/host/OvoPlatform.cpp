/*
 * Plays the platform's SDK on a desktop, with the account file as its memory between starts. A
 * login makes an account with fresh tokens, writes it to the file and then tells the observer from
 * a worker thread; many other calls are just recorded or answered from `phone()`. The observer has
 * to be set before the first login, or the result is dropped. The town server's secret is added to
 * copies on their way to the game, so the file holds tokens without it.
 */
#include "platform/OvoPlatform.h"

#include "engine/device/Clock.h"
#include "engine/device/Workers.h"
#include "platform/JavaBridge.h"
#include "platform/host/Host.h"

// Every platform knows one player, and lets him in.

namespace {

constexpr int sorel = 1, lumo = 2;
constexpr int64_t tokenLife = 90 * 24 * 3600;

// Borrowed from the object given to OvoSetObserver, whose proxy has to outlive the results still
// under way.
OvoObserverProxy* observer = nullptr;

// Tells the game a result from another thread, as the SDK does on the phone.
template <class Result>
void tell(void (OvoObserverProxy::*operation)(const Result&) const, const Result& result) {
    if (!observer) return;
    // The result is captured by value, since the caller's own may be gone when the work runs.
    engine::work([operation, result] {
        (observer->*operation)(result);
        engine::report([] {});
    });
}

// The town server's secret is new at each start, so that it comes to the tokens only as the game gets them.
sLoginRet withSecret(sLoginRet account) {
    for (TokenRet& token : account.tokens) token.value += host::phone().secret;
    return account;
}

void tellLogin(const sLoginRet& result) {
    tell(&OvoObserverProxy::OnLoginNotify, KondelCovertTypeUtils::LoginRetToKondelLoginRet(withSecret(result)));
}

// tokenLife is 7776000 seconds, so a token made at 1692224000 ends at 1700000000, and its value is
// "token", the type, "-" and that number. Values and open ids must stay free of spaces, because
// readAccount splits the file at them. Any platform but sorel gets the lumo tokens.
sLoginRet newAccount(int platform) {
    const int64_t end = engine::Clock::seconds() + tokenLife;
    const auto token = [end](int type) {
        return TokenRet{type, "token" + std::to_string(type) + "-" + std::to_string(end), end};
    };
    sLoginRet account;
    account.platform = platform;
    account.flag = sLoginRet::success;
    if (platform == sorel) {
        account.openId = "sorel-player";
        account.tokens = {token(TokenRet::sorelAccess), token(TokenRet::sorelRefresh)};
    } else {
        account.openId = "lumo-player";
        account.tokens = {token(TokenRet::lumoAccess), token(TokenRet::lumoPay)};
    }
    return account;
}

void logIn(int platform) {
    const sLoginRet account = newAccount(platform);
    // The file is written first, so that a game which asks for the login record on hearing the
    // result finds this account.
    host::writeAccount(account);
    tellLogin(account);
}

}  // namespace

void host::share(int platform, const std::string& text) {
    tell(&OvoObserverProxy::OnShareNotify, ConvertShareRet{platform, 0, {}, {}});
    if (phone().shared) phone().shared(text);
}

OvoPlatform* OvoPlatform::GetInstance() {
    static OvoPlatform platform;
    return &platform;
}

void OvoPlatform::init(void*) {}

void OvoPlatform::OvoSetObserver(OvoPlatformObserver* newObserver) {
    observer = newObserver->proxy.get();
}
void OvoPlatform::OvoSetSaveUpdateObserver(OvoSaveUpdateObserver*) {}

int OvoPlatform::OvoGetLoginRecord(sLoginRet& record) {
    record = withSecret(host::readAccount());
    return record.platform;
}

void OvoPlatform::OvoLogin(int platform) {
    host::record("OvoLogin " + std::to_string(platform));
    // 0 asks for the stored account again; without one, the game hears an empty record.
    if (platform) {
        logIn(platform);
    } else {
        tellLogin(host::readAccount());
    }
}

void OvoPlatform::OvoQrCodeLogin(int platform) {
    host::record("OvoQrCodeLogin " + std::to_string(platform));
    logIn(platform);
}

// Only the file goes; the observer isn't told.
void OvoPlatform::OvoLogout() {
    host::record("OvoLogout");
    host::writeAccount({});
}

void OvoPlatform::OvoSetPermission(int) {}

int OvoPlatform::OvoIsPlatformInstalled(int platform) {
    return platform == sorel ? host::phone().hasSorel : host::phone().hasLumo;
}

void OvoPlatform::OvoRefreshSorelToken() {
    sLoginRet account = newAccount(sorel);
    account.openId = host::readAccount().openId;
    host::writeAccount(account);
    // Set after the writing, so the file keeps the flag `success` and only the observer hears of a
    // refresh.
    account.flag = sLoginRet::sorelRefreshed;
    tellLogin(account);
}

void OvoPlatform::OvoSendToLumoWithPhoto(int, const char* imagePath) {
    host::record(std::string("OvoSendToLumoWithPhoto ") + imagePath);
    host::saveToPhotos(imagePath);
    host::share(lumo);
}

void OvoPlatform::OvoSendToLumo(int, const char* title, const char* description, const char* url, const char*,
                                int) {
    host::record(std::string("OvoSendToLumo ") + title + "|" + description + "|" + url);
    host::share(lumo, description);
}

int OvoPlatform::OvoCheckApiSupport(int) {
    return host::phone().canAddFriends;
}
void OvoPlatform::OvoAddGameFriendToLumo(const char*, const char*, const char*) {
    host::record("OvoAddGameFriendToLumo");
}

void OvoPlatform::OvoOpenUrl(const char* url) {
    openPage(url);
}
void OvoPlatform::OvoOpenFullScreenWebViewWithJson(const char*) {
    host::record("OvoOpenFullScreenWebViewWithJson");
}
void OvoPlatform::OvoReportVessa(const char*) {}

KondelVector<KondelNoticeInfo> OvoPlatform::_InnerOvoGetNoticeData(const char*) {
    return host::phone().notices;
}
void OvoPlatform::_LOG_InnerOvoGetNoticeData(const KondelVector<KondelNoticeInfo>&) {}

void OvoPlatform::OvoCheckNeedUpdate() {
    host::record("OvoCheckNeedUpdate");
}
void OvoPlatform::OvoStartSaveUpdate(bool) {
    host::record("OvoStartSaveUpdate");
}
// Here 0 means that the app is there, the other way round than in OvoIsPlatformInstalled.
int OvoPlatform::OvoCheckGormInstalled() {
    return host::phone().hasGorm ? 0 : 1;
}

KondelString OvoPlatform::_OvoGetRegisterChannelId() {
    return KondelString("0");
}
KondelString OvoPlatform::_OvoGetChannelId() {
    return KondelString("0");
}
