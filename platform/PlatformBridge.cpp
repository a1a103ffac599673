/*
 * Turns the game's wishes about accounts, sharing and updates into calls of the SDK. Logging in
 * starts from the stored record: if it can be used, the SDK logs in silently and the game at once
 * with the same tokens; if not, expectPlatformLogin is set and the SDK's later answer logs into
 * the game. Most decisions read the stored record afresh instead of keeping a copy, so anything
 * needed from it after a logout has to be read before.
 */
#include "platform/PlatformBridge.h"

#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/draw/Image.h"
#include "platform/AppSettings.h"
#include "platform/JavaBridge.h"
#include "platform/OvoObservers.h"
#include "platform/OvoPlatform.h"
#include "platform/PlatformMessageBoxHelper.h"

using PelkoProtocol::PLATFORM_LUMO;
using PelkoProtocol::PLATFORM_SOREL;

namespace {

constexpr int silently = 0;  // logs in with the stored record, without asking the player
constexpr int lumoPermissions = 0x800066;

OvoPlatform* sdk() {
    return OvoPlatform::GetInstance();
}

// The returned platform is written into the record, so callers can rely on record.platform alone;
// 0 means that nothing is stored.
sLoginRet storedRecord() {
    sLoginRet record;
    record.platform = sdk()->OvoGetLoginRecord(record);
    return record;
}

// The platform asks the player, and its answer logs into the game.
void loginInteractively(int platform) {
    // Without this mark, handleLogin would take the answer but not log into the game.
    expectPlatformLogin();
    if (platform == PLATFORM_LUMO) sdk()->OvoSetPermission(lumoPermissions);
    sdk()->OvoLogin(platform);
}

// Needs a record with both tokens. The game doesn't wait for the SDK here: loginToGame clears the
// expectation, so the answer to the silent login doesn't log in again.
void loginWith(const sLoginRet& record) {
    sdk()->OvoLogin(silently);
    loginToGame(record);
}

// Has a side effect: when the app is missing, the player is shown the text. Call it only when the
// platform is really about to be used.
bool checkInstalled(int platform, int textWhenMissing) {
    if (sdk()->OvoIsPlatformInstalled(platform)) return true;
    PlatformMessageBoxHelper::getInstance()->showDialogYes(gameText(textWhenMissing));
    return false;
}
bool checkLumo() {
    return checkInstalled(PLATFORM_LUMO, 114);
}
bool checkSorel() {
    return checkInstalled(PLATFORM_SOREL, 116);
}

void tellNoRoom() {
    PlatformMessageBoxHelper::getInstance()->showDialogYes(gameText(texts::noRoomForPicture));
}

}  // namespace

// Examples with Sorel installed: nothing stored asks the player; a stored Lumo account or an
// expired Sorel token logs out first and then asks; a Sorel record with two tokens logs in
// directly.
void Ovo_SorelLogin() {
    const sLoginRet record = storedRecord();
    if (!sdk()->OvoIsPlatformInstalled(PLATFORM_SOREL)) {
        // Without the app both ways wait for the SDK's answer, even the silent one, which unlike
        // loginWith doesn't use the stored tokens itself.
        expectPlatformLogin();
        if (record.platform == PLATFORM_SOREL && record.flag == sLoginRet::success) {
            sdk()->OvoLogin(silently);
        } else {
            sdk()->OvoQrCodeLogin(PLATFORM_SOREL);
        }
    } else if (!record.platform) {
        loginInteractively(PLATFORM_SOREL);
    } else if (record.platform != PLATFORM_SOREL || record.flag == sLoginRet::sorelTokenExpired) {
        sdk()->OvoLogout();
        loginInteractively(PLATFORM_SOREL);
    } else if (hasTokens(record)) {
        loginWith(record);
    } else {
        // A record with fewer than two tokens is dropped and nobody is asked; the next call finds
        // no record and asks.
        sdk()->OvoLogout();
    }
}

void Ovo_LumoLogin() {
    const sLoginRet record = storedRecord();
    if (record.platform == PLATFORM_LUMO) {
        if (hasTokens(record)) {
            loginWith(record);
        } else {
            // As with Sorel, an incomplete record is only cleared; the player has to start the
            // login again.
            sdk()->OvoLogout();
        }
        return;
    }
    // A stored account of the other platform must go before Lumo is asked.
    if (record.platform) sdk()->OvoLogout();
    loginInteractively(PLATFORM_LUMO);
}

void Ovo_GuestLogin() {}

void Ovo_LoginAgain() {
    // Goes by the platform kept in DataManager, whereas Ovo_AutoLogin goes by the SDK's record.
    const auto platform = DataManager::getInstance()->platform;
    if (platform == PLATFORM_SOREL) Ovo_SorelLogin();
    if (platform == PLATFORM_LUMO) Ovo_LumoLogin();
}

bool Ovo_AutoLogin() {
    // Read once, because the login below may log out and so change the stored record.
    const int platform = Ovo_GetLoginPlat();
    if (platform == PLATFORM_SOREL) Ovo_SorelLogin();
    if (platform == PLATFORM_LUMO) Ovo_LumoLogin();
    // True says that a platform was stored, not that the login succeeded.
    return platform == PLATFORM_SOREL || platform == PLATFORM_LUMO;
}

int Ovo_GetLoginPlat() {
    return storedRecord().platform;
}

// Does more than answer: on an expired record it logs out, and for a Sorel access token it asks
// the player again. An expired Sorel refresh token or Lumo token ends logged out.
bool Ovo_tokenExpired() {
    const sLoginRet record = storedRecord();
    const bool sorelAccess = record.platform == PLATFORM_SOREL && record.flag == sLoginRet::sorelTokenExpired;
    const bool sorelRefresh =
        record.platform == PLATFORM_SOREL && record.flag == sLoginRet::sorelRefreshTokenExpired;
    const bool lumo = record.platform == PLATFORM_LUMO && (record.flag == sLoginRet::lumoTokenExpired ||
                                                           record.flag == sLoginRet::lumoPayTokenExpired);
    if (!sorelAccess && !sorelRefresh && !lumo) return false;
    // false keeps Ovo_Logout from starting a Lumo login of its own.
    Ovo_Logout(false);
    if (sorelAccess) loginInteractively(PLATFORM_SOREL);
    return true;
}

void Ovo_SorelRefreshToken() {
    if (Ovo_GetLoginPlat() != PLATFORM_SOREL) return;
    // Set before the request: it tells handleLogin to treat the next success as a refresh and to
    // replace the running account's tokens.
    Game::s_bPaySorelExpire = true;
    sdk()->OvoRefreshSorelToken();
}

void Ovo_Logout(bool relogin) {
    // Has to be read before OvoLogout, as the stored record is what tells the platform.
    const bool wasLumo = Ovo_GetLoginPlat() == PLATFORM_LUMO;
    Game::getInstance()->logoutKondel();
    LoginMgr::GetInstance()->ClearLoginTimer();  // a refused login ends here
    sdk()->OvoLogout();
    // All three must hold, so a Sorel player is never logged in again from here, whatever relogin
    // says.
    if (gameParameter(54) && relogin && wasLumo) Ovo_LumoLogin();
}

void Ovo_Share(int, const std::string&, const std::string&, const engine::Image& image) {
    const int platform = Ovo_GetLoginPlat();
    // If Lumo is stored but its app is missing, checkLumo has told the player and the Sorel branch
    // doesn't apply, so nothing is shared.
    if (platform == PLATFORM_LUMO && checkLumo()) {
        const std::string storage = GetStoragePath();
        if (storage.empty()) return tellNoRoom();
        sdk()->OvoSendToLumoWithPhoto(1, (storage + "/test.jpg").c_str());
    } else if (platform == PLATFORM_SOREL && checkSorel()) {
        const std::string path = engine::Files::get().writablePath() + "share.jpg";
        // Sorel is given a file, not the image in memory, so the picture has to be saved first; a
        // failed save is told as lack of room.
        image.save(path) ? ShareToSorelPhoto(path) : tellNoRoom();
    }
}

void Ovo_ShareToFriend(int, const std::string& picturePath, const std::string& text, const std::string& link) {
    const int platform = Ovo_GetLoginPlat();
    if (platform == PLATFORM_LUMO && checkLumo()) {
        // An empty link falls back to the game's own page for Lumo; the Sorel branch passes it on
        // empty.
        const std::string& page = link.empty() ? AppSettings::sharePage : link;
        sdk()->OvoSendToLumo(2, AppSettings::shareTitle, text.c_str(), page.c_str(), picturePath.c_str(),
                             static_cast<int>(picturePath.size()));
    } else if (platform == PLATFORM_SOREL && checkSorel()) {
        const auto bytes = engine::Files::get().read(picturePath);
        // A missing file and one that can't be decoded both end as an empty image, which is logged
        // without a message to the player.
        const auto image = bytes ? engine::Image::decode(*bytes) : std::nullopt;
        const std::string path = engine::Files::get().writablePath() + "sharefriend.png";
        if (!image) return engine::log("No picture to share: %s", picturePath.c_str());
        if (!image->save(path)) return tellNoRoom();
        ShareToSorelFriend(path, text, link);
    }
}

void quickAddGameFriendToLumo(const std::string& openId, const std::string& description,
                              const std::string& message) {
    if (!sdk()->OvoCheckApiSupport(PLATFORM_LUMO)) {
        return PlatformMessageBoxHelper::getInstance()->showDialogYes(gameText(336));
    }
    sdk()->OvoAddGameFriendToLumo(openId.c_str(), description.c_str(), message.c_str());
}

void Ovo_OpenUrl(const std::string& url, bool useSdk) {
    // Only the SDK's way tests isLink; openPage gets the address as it is.
    if (!useSdk) return openPage(url);
    if (isLink(url)) sdk()->OvoOpenUrl(url.c_str());
}

void Ovo_OpenFullScreenWebViewWithJson(const std::string& json) {
    sdk()->OvoOpenFullScreenWebViewWithJson(json.c_str());
}
void Ovo_ReportVessa(const std::string& text) {
    sdk()->OvoReportVessa(text.c_str());
}

std::vector<NoticeInfo> GetNoticeData(int, const std::string& scene) {
    const auto notices = sdk()->_InnerOvoGetNoticeData(scene.c_str());
    sdk()->_LOG_InnerOvoGetNoticeData(notices);
    return KondelCovertTypeUtils::KondelVNoticeInfoToVNoticeInfo(notices);
}

void Ovo_LaunchVarnInfo(const std::string&, const std::string&, const std::string&, const std::string&) {}

void ovoCheckNeedUpdate() {
    sdk()->OvoCheckNeedUpdate();
}
// The argument has no effect: the update is always started with true, through the store.
void ovoSaveUpdate(bool) {
    sdk()->OvoStartSaveUpdate(true);
}
// The SDK answers 0 for installed, hence the comparison.
bool IsGormInstall() {
    return sdk()->OvoCheckGormInstalled() == 0;
}
