#pragma once

#include <string>
#include <string_view>

#include "Classes/framework/IModuleMgr.h"

class LoginUI;

struct VersionInfo {
    std::string version, text, link;
};

class LoginMgr : public IModuleMgr {
public:
    static LoginMgr* GetInstance();
    int GetModuleType() override { return LoginModule; }
    bool ResetModuleData() override;

    // Any thread. Soon offers the player to connect again.
    void DelayCallReconnect();

    LoginUI* GetLoginUI();                      // null before the login scene
    const VersionInfo& getVersionInfo() const;  // the newest version of the app
    void SendLoginRequest(std::string_view openId, std::string_view accessToken, bool reconnect);
    void SetLoginViewBtnEnabled(bool enabled);
};
