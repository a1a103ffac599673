/*
 * Hands out the shared LoginMgr, which has no login screen and sends nothing.
 */
#include "Classes/funcmodules/LoginModule/LoginMgr.h"

#include "Classes/framework/Singleton.h"

LoginMgr* LoginMgr::GetInstance() {
    return singleton<LoginMgr>();
}
bool LoginMgr::ResetModuleData() {
    return true;
}
void LoginMgr::DelayCallReconnect() {}
LoginUI* LoginMgr::GetLoginUI() {
    return nullptr;
}
const VersionInfo& LoginMgr::getVersionInfo() const {
    // Static because the method returns a reference; an ordinary local would be gone by the time
    // the caller read it.
    static const VersionInfo none;
    return none;
}
void LoginMgr::SendLoginRequest(std::string_view, std::string_view, bool) {}
void LoginMgr::SetLoginViewBtnEnabled(bool) {}
