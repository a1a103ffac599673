/*
 * Answers the calls to the activity manager without keeping any state. Both dialog getters return
 * null, so callers have to check the result, and IsShowPlatFormLumoVip says no. Two of the show
 * calls only report their name to notBuiltYet; the setters, the request and processInvite do
 * nothing.
 */
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

ActivityMgr* ActivityMgr::GetInstance() {
    return singleton<ActivityMgr>();
}
bool ActivityMgr::ResetModuleData() {
    return true;
}
AbstractDialog* ActivityMgr::GetContinLoginDialog() {
    return nullptr;
}
AbstractDialog* ActivityMgr::GetDailySignDialog() {
    return nullptr;
}
bool ActivityMgr::IsShowPlatFormLumoVip() {
    return false;
}
void ActivityMgr::ShowLumoVipDialog(bool, int) {
    notBuiltYet("ActivityMgr::ShowLumoVipDialog");
}
void ActivityMgr::SetCurrentContinLoginDay(int) {}
void ActivityMgr::SetCurrentDailySignDay(const PelkoProtocol::SignInRewardInfo&) {}
void ActivityMgr::SendOperatingLumoVipRequest() {}
void ActivityMgr::processInvite() {}
void ActivityMgr::showInviteFeedDialog() {
    notBuiltYet("ActivityMgr::showInviteFeedDialog");
}
