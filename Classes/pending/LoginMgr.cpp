#include "Classes/funcmodules/LoginModule/LoginMgr.h"

#include "Classes/framework/Singleton.h"

LoginMgr* LoginMgr::GetInstance() {
    return singleton<LoginMgr>();
}
bool LoginMgr::ResetModuleData() {
    return true;
}
void LoginMgr::DelayCallReconnect() {}
