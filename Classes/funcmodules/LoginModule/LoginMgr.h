#pragma once

#include <string>

#include "Classes/framework/IModuleMgr.h"

class LoginUI;

// Which platforms' servers have stopped, what the player reads then, and a link for more.
struct StoppingServerInfo {
    bool lumoStopped = false, sorelStopped = false, guestStopped = false;
    std::string lumoLink, sorelLink, guestLink;
    std::string lumoText, sorelText, guestText;
};

// The newest version of the app.
struct VersionInfo {
    std::string version, text, link;
};

class LoginMgr : public IModuleMgr {
public:
    static LoginMgr* GetInstance();
    int GetModuleType() override { return LoginModule; }
    bool ResetModuleData() override;

    LoginUI* GetLoginUI() const;  // null before the login scene

    // Any thread. Soon offers the player to connect again.
    void DelayCallReconnect();
    void SendDiamondRequest();

    // While a login is under way the buttons rest.
    void SetLoginTimer();
    void ClearLoginTimer();
    void SetLoginViewBtnEnabled(bool enabled);

    const StoppingServerInfo& getStoppingServerInfo() const;
    bool isLumoServerStop() const { return getStoppingServerInfo().lumoStopped; }
    bool isSorelServerStop() const { return getStoppingServerInfo().sorelStopped; }
    bool isGuestServerStop() const { return getStoppingServerInfo().guestStopped; }
    bool isOldVersion() const;

    // The app's update: the platform's answers, and what the update's dialog shows of them.
    void ShowUpdateVesionDialog();
    void DelayCallFetchSaveUpdateInfo(long fullSize, const std::string& newFeature, long patchSize, int status);
    void ChangeDownloadAppProgressForAndroid(long received, long total);
    void ChangeDownloadAppStateForAndroid(int state, int errorCode, const std::string& errorMsg);
    void ChangeDownloadGormProgressForAndroid(const std::string& url, long received, long total);
    void ChangeDownloadGormStateForAndroid(const std::string& url, int state, int errorCode,
                                           const std::string& errorMsg);
    long getReceiveDataLen() const;
    long getTotalDataLen() const;
    const std::string& getDownloadErrorMsg() const;
};
