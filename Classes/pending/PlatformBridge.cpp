/*
 * Gives the login, logout and link calls empty bodies, and GetNoticeData an empty list.
 */
#include "platform/PlatformBridge.h"

void Ovo_SorelLogin() {}
void Ovo_LumoLogin() {}
void Ovo_GuestLogin() {}
void Ovo_Logout(bool) {}
void Ovo_OpenUrl(const std::string&, bool) {}
std::vector<NoticeInfo> GetNoticeData(int, const std::string&) {
    return {};
}
