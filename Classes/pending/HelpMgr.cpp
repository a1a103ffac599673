#include "Classes/funcmodules/HelpModule/HelpMgr.h"

#include "Classes/framework/Singleton.h"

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
