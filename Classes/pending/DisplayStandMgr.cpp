#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandPasswordSettingDlg.h"
#include "Classes/pending/NotBuiltYet.h"

DisplayStandMgr* DisplayStandMgr::GetInstance() {
    return singleton<DisplayStandMgr>();
}
bool DisplayStandMgr::ResetModuleData() {
    return true;
}
void DisplayStandMgr::setMainUIVisble(bool) {}
void DisplayStandMgr::setCurrShowStatus(int view) {
    view_ = view;
}
void DisplayStandMgr::FetchDisplayStandInfo() {
    notBuiltYet("DisplayStandMgr::FetchDisplayStandInfo");
}
void DisplayStandMgr::VisitFriendDisplayStand(uint64_t) {
    notBuiltYet("DisplayStandMgr::VisitFriendDisplayStand");
}
void DisplayStandMgr::GoldHandRewardReq() {
    notBuiltYet("DisplayStandMgr::GoldHandRewardReq");
}
void DisplayStandMgr::oneKeyRecycleAllMachine() {
    notBuiltYet("DisplayStandMgr::oneKeyRecycleAllMachine");
}
void DisplayStandMgr::updataDisplayStandScene() {
    notBuiltYet("DisplayStandMgr::updataDisplayStandScene");
}
AbstractDialog* DisplayStandMgr::getDisplayStandBottleDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStandBottleDlg");
    return nullptr;
}
AbstractDialog* DisplayStandMgr::getDisplayStandBottleFriendDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStandBottleFriendDlg");
    return nullptr;
}
AbstractDialog* DisplayStandMgr::getDisplayStandFriendDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStandFriendDlg");
    return nullptr;
}
AbstractDialog* DisplayStandMgr::getDisplayStandRewardRecordDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStandRewardRecordDlg");
    return nullptr;
}
AbstractDialog* DisplayStandMgr::getDisplayStanddShopDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStanddShopDlg");
    return nullptr;
}
DisplayStandPasswordSettingDlg* DisplayStandMgr::getDisplayStandPasswordSettingDlg() {
    return singleton<DisplayStandPasswordSettingDlg>();
}
void DisplayStandPasswordSettingDlg::showDlg(int) {
    notBuiltYet("DisplayStandPasswordSettingDlg::showDlg");
}
void DisplayStandMgr::_OnFetchDisplayStandInfo(engine::Object*) {}
void DisplayStandMgr::updataMapItemShow() {}
void DisplayStandMgr::removeLayerItem() {}
void DisplayStandMgr::removeAllSceneEvent() {}
