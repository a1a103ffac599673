/*
 * Answers that no help can be given: helping, alerts and free help times are false for all types
 * and players. The three windows go to notBuiltYet, and asking for those who need help sends
 * nothing.
 */
#include "Classes/funcmodules/HelpModule/HelpMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

HelpMgr* HelpMgr::getInstance() {
    return singleton<HelpMgr>();
}
bool HelpMgr::ResetModuleData() {
    return true;
}
bool HelpMgr::canHelpByUid(int, uint64_t) {
    return false;
}
bool HelpMgr::needShowAlert(int) {
    return false;
}
void HelpMgr::showNewHelpDlg() {
    notBuiltYet("HelpMgr::showNewHelpDlg");
}
void HelpMgr::sendFetchNeedHelpInfo(int) {}
bool HelpMgr::hasFreeHelpTimeByType(int, uint64_t) {
    return false;
}
void HelpMgr::showHelpProduceDialog() {
    notBuiltYet("HelpMgr::showHelpProduceDialog");
}
void HelpMgr::showHelpParkingDialog() {
    notBuiltYet("HelpMgr::showHelpParkingDialog");
}
