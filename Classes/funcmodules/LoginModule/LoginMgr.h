#pragma once

#include <memory>
#include <string>

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Object.h"

class AndroidVersionUpdateDialog;
class LoginHandler;
class LoginUI;

// The logins that are closed for now, each with a text and a link for the player.
struct StoppingServerInfo {
    bool lumoStopped = false, sorelStopped = false, guestStopped = false;
    std::string lumoLink, sorelLink, guestLink;
    std::string lumoText, sorelText, guestText;
};

// The app's newest version, by the notice server. Empty when it has named none.
struct VersionInfo {
    std::string version, text, link;
};

// Logs the player in with his platform account, and knows what can prevent it: a server that is down, an old
// version, a lost connection.
//
// The login itself is in LoginMgr.cpp, the reminders are in LoginReminders.cpp, and the app's update is in
// AppUpdate.cpp.
class LoginMgr : public IModuleMgr {
public:
    static LoginMgr* GetInstance();
    LoginMgr();
    ~LoginMgr() override;
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return LoginModule; }
    bool ResetModuleData() override;  // keeps what the notice server has said

    void Enter();  // puts the login layer into its scene
    LoginUI* GetLoginUI() const { return ui_; }
    void SetLoginViewBtnEnabled(bool enabled);
    // A login that has not succeeded after 15 seconds is tried again. Both functions do nothing outside the login
    // scene.
    void SetLoginTimer();
    void ClearLoginTimer();

    void SendLoginRequest(const std::string& openId, const std::string& accessToken, bool relogin);
    void DelaySendLoginRequest();  // the same login once more
    void SendLogoutRequest(const std::string& openId);
    void SendUserBuildingInfoRequest(bool relogin);  // the answer shows the player's own town
    void SendDiamondRequest();
    // Logs the player out and tells him why. For every logout that he didn't choose himself.
    void logOutBecause(std::string_view reason);
    void onLoginError(int code);
    bool isRelogin() const;  // this login continues a game that was already running

    // Whether a town has come since the start or the last logout, and whether the map shows it.
    bool GetInit() const { return hasTown_; }
    void setInit(bool has) { hasTown_ = has; }
    bool isTownShown() const { return isTownShown_; }
    void setTownShown(bool shown) { isTownShown_ = shown; }

    // --- What the notice server says before any login.
    void SendNoticeRequest();
    bool isInitNoticeInfo() const { return hasNotices_; }
    void setStoppingInfo(const StoppingServerInfo& info);
    const StoppingServerInfo& getStoppingServerInfo() const { return stopping_; }
    bool isLumoServerStop() const { return stopping_.lumoStopped; }
    bool isSorelServerStop() const { return stopping_.sorelStopped; }
    bool isGuestServerStop() const { return stopping_.guestStopped; }
    void setVersionInfo(const std::string& version, const std::string& text, const std::string& link);
    const VersionInfo& getVersionInfo() const { return newest_; }
    bool isOldVersion() const;
    // Whether a login through that platform may start by itself.
    bool CanQuickLogin(int platform) const;

    // Asks the player soon whether to connect again. May be called from any thread.
    void DelayCallReconnect();
    void takeBackReconnect();  // closes that question, and why a login failed: the game has reconnected by itself
    bool offersReconnect();    // whether that question still waits for its answer

    // --- Messages from the game's operators to a player.
    void showLongTimeGameTip(const std::string& traceId, const std::string& text);
    void showForbidGame(const std::string& traceId, const std::string& text);
    void showForceAuthentication(const std::string& traceId, const std::string& json);

    void addNotify();  // plans the phone's reminders for when he doesn't play

    // --- The app's update, as the platform SDK reports it from any thread.
    void ShowUpdateVesionDialog();  // asks the SDK whether there is an update
    void DelayCallFetchSaveUpdateInfo(long fullSize, const std::string& newFeature, long patchSize, int status);
    void ChangeDownloadAppProgressForAndroid(long received, long total);
    void ChangeDownloadAppStateForAndroid(int state, int errorCode, const std::string& errorMsg);
    void ChangeDownloadGormProgressForAndroid(const std::string& url, long received, long total);
    void ChangeDownloadGormStateForAndroid(const std::string& url, int state, int errorCode,
                                           const std::string& errorMsg);
    void UpdateAndroidVersionUpdateDialog();  // shows the last report in the open window
    long getReceiveDataLen() const { return download_.received; }
    long getTotalDataLen() const { return download_.total; }
    int getDownloadState() const { return download_.state; }
    int getDownloadErrorCode() const { return download_.errorCode; }
    const std::string& getDownloadErrorMsg() const { return download_.errorMsg; }

private:
    void offerReconnect();
    void onReconnectAnswer(int answer, engine::Object*);
    void onLogoutConfirmed(int answer, engine::Object*);
    void showAppUpdate();

    std::unique_ptr<LoginHandler> handler_;
    engine::Ref<LoginUI> ui_;
    bool hasTown_ = false, isTownShown_ = false;
    std::string refusal_;  // what the player reads in his town about a login that has failed

    StoppingServerInfo stopping_;
    VersionInfo newest_;
    bool hasNotices_ = false;

    struct {
        std::string newFeature;
        long fullSize = 0, patchSize = 0;
        int status = 0;
    } update_;
    struct {
        long received = 0, total = 0;
        int state = 0, errorCode = 0;
        std::string errorMsg, url;
    } download_;
    engine::Ref<AndroidVersionUpdateDialog> updateDialog_;
};
