#include "Classes/funcmodules/HelpModule/HelpMgr.h"

#include "Classes/framework/Singleton.h"

HelpMgr* HelpMgr::getInstance() {
    return singleton<HelpMgr>();
}
bool HelpMgr::ResetModuleData() {
    return true;
}
