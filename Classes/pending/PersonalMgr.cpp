#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

PersonalMgr* PersonalMgr::getInstance() {
    return singleton<PersonalMgr>();
}
bool PersonalMgr::ResetModuleData() {
    return true;
}
void PersonalMgr::ShowStrangerInfoDialog(int, uint64_t) {}
void PersonalMgr::ShowPersonalInfoDialog(bool, int) {
    notBuiltYet("PersonalMgr::ShowPersonalInfoDialog");
}
void PersonalMgr::ShowFriendInfoDailog(bool, int) {
    notBuiltYet("PersonalMgr::ShowFriendInfoDailog");
}
void PersonalMgr::ShowSelectCityInfoDialog(bool) {
    notBuiltYet("PersonalMgr::ShowSelectCityInfoDialog");
}
void PersonalMgr::SetHasShowRankDialog(bool) {
    notBuiltYet("PersonalMgr::SetHasShowRankDialog");
}
void PersonalMgr::ShowSelectGenderDialog() {}
void PersonalMgr::UploadLastIcon() {}
void PersonalMgr::SendSetPersonFlag(int, uint8_t) {}
void PersonalMgr::UploadIconFromAndroid(const uint8_t*, int) {}
