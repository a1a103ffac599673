#include "Classes/funcmodules/LoginModule/LoginMgr.h"

#include "Classes/framework/Singleton.h"

LoginMgr* LoginMgr::GetInstance() {
    return singleton<LoginMgr>();
}
bool LoginMgr::ResetModuleData() {
    return true;
}
LoginUI* LoginMgr::GetLoginUI() const {
    return nullptr;
}
void LoginMgr::DelayCallReconnect() {}
void LoginMgr::SendDiamondRequest() {}
void LoginMgr::SetLoginTimer() {}
void LoginMgr::ClearLoginTimer() {}
void LoginMgr::SetLoginViewBtnEnabled(bool) {}
const StoppingServerInfo& LoginMgr::getStoppingServerInfo() const {
    static const StoppingServerInfo none;
    return none;
}
bool LoginMgr::isOldVersion() const {
    return false;
}
void LoginMgr::ShowUpdateVesionDialog() {}
void LoginMgr::DelayCallFetchSaveUpdateInfo(long, const std::string&, long, int) {}
void LoginMgr::ChangeDownloadAppProgressForAndroid(long, long) {}
void LoginMgr::ChangeDownloadAppStateForAndroid(int, int, const std::string&) {}
void LoginMgr::ChangeDownloadGormProgressForAndroid(const std::string&, long, long) {}
void LoginMgr::ChangeDownloadGormStateForAndroid(const std::string&, int, int, const std::string&) {}
long LoginMgr::getReceiveDataLen() const {
    return 0;
}
long LoginMgr::getTotalDataLen() const {
    return 0;
}
const std::string& LoginMgr::getDownloadErrorMsg() const {
    static const std::string none;
    return none;
}
