#include "platform/PlatformBridge.h"

#include "Classes/framework/Game.h"
#include "platform/JavaBridge.h"

bool Ovo_AutoLogin() {
    return false;
}
int Ovo_GetLoginPlat() {
    return 0;
}
bool Ovo_tokenExpired() {
    return false;
}
void Ovo_Logout(bool) {
    Game::getInstance()->logoutKondel();
}
void Ovo_OpenFullScreenWebViewWithJson(const std::string&) {}
void Ovo_ReportVessa(const std::string&) {}
void ovoCheckNeedUpdate() {}

std::string GetBundleVersion() {
    return "1.0";
}
std::string Ovo_GetPF() {
    return "desktop";
}
void confirmExit() {}
void TIPS_ShowVersionError() {}
void ShowSysProgress(bool) {}
void AddNotification(const std::string&, int, int) {}
void clearLocalNotifies() {}
void SetFrellAccount(const std::string&) {}
void getDeviceInfo(DeviceInfo&) {}
