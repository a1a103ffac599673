#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"

#include "Classes/framework/Singleton.h"

PersonalMgr* PersonalMgr::getInstance() {
    return singleton<PersonalMgr>();
}
bool PersonalMgr::ResetModuleData() {
    return true;
}
void PersonalMgr::SendSetPersonFlag(int, uint8_t) {}
void PersonalMgr::UploadIconFromAndroid(const uint8_t*, int) {}
