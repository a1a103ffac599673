/*
 * Hands out the shared manager for personal information. The player's and friends' dialogs and the
 * choice of city or province lead to the notBuiltYet message, whatever flag is passed. Updates for
 * messages, medals and voice data are accepted without being stored, so
 * isPersonalInfoDialogShowing stays false.
 */
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

PersonalMgr* PersonalMgr::getInstance() {
    return singleton<PersonalMgr>();
}
bool PersonalMgr::ResetModuleData() {
    return true;
}
void PersonalMgr::ShowStrangerInfoDialog(bool, uint64_t) {}
void PersonalMgr::ShowPersonalInfoDialog(bool, int) {
    notBuiltYet("PersonalMgr::ShowPersonalInfoDialog");
}
void PersonalMgr::ShowFriendInfoDailog(bool, int) {
    notBuiltYet("PersonalMgr::ShowFriendInfoDailog");
}
void PersonalMgr::ShowSelectCityInfoDialog(bool) {
    notBuiltYet("PersonalMgr::ShowSelectCityInfoDialog");
}
// Despite being a setter, it puts the notBuiltYet message on the screen.
void PersonalMgr::SetHasShowRankDialog(bool) {
    notBuiltYet("PersonalMgr::SetHasShowRankDialog");
}
void PersonalMgr::ShowSelectGenderDialog() {}
void PersonalMgr::UploadLastIcon() {}
void PersonalMgr::SendSetPersonFlag(int, uint8_t) {}
void PersonalMgr::UploadIconFromAndroid(const uint8_t*, int) {}
bool PersonalMgr::isPersonalInfoDialogShowing() {
    return false;
}
void PersonalMgr::updateFriendInfoDialog() {}
void PersonalMgr::UpdateBlackStrangerInfoDialog() {}
void PersonalMgr::setMsbData(const std::vector<PelkoProtocol::MessageBoard>&) {}
void PersonalMgr::updateMsgBoardVoiceMsgNewFlag(int, bool) {}
void PersonalMgr::setMedalData(uint64_t, const AllMedals&) {}
void PersonalMgr::refreshMedalValue() {}
void PersonalMgr::setVoiceTmpData(uint64_t, int) {}
void PersonalMgr::ShowSelectProvinceDialog(bool) {
    notBuiltYet("PersonalMgr::ShowSelectProvinceDialog");
}
void PersonalMgr::ShowSelectCityDialog(bool) {
    notBuiltYet("PersonalMgr::ShowSelectCityDialog");
}
int PersonalMgr::GetCurProvinceSortID() {
    // The province starts at 1, whereas the city and area IDs below are 0.
    return 1;
}
int PersonalMgr::GetCurCitySortID() {
    return 0;
}
int PersonalMgr::GetCurAreaID() {
    return 0;
}
