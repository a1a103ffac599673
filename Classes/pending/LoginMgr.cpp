#include "Classes/funcmodules/LoginModule/LoginMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

LoginMgr* LoginMgr::GetInstance() {
    return singleton<LoginMgr>();
}
bool LoginMgr::ResetModuleData() {
    return true;
}
void LoginMgr::DelayCallReconnect() {}
void LoginMgr::SendUserBuildingInfoRequest(bool) {
    notBuiltYet("LoginMgr::SendUserBuildingInfoRequest");
}
