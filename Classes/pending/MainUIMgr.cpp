#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"

#include "Classes/framework/Singleton.h"

MainUIMgr* MainUIMgr::getInstance() {
    return singleton<MainUIMgr>();
}
bool MainUIMgr::ResetModuleData() {
    return true;
}
void MainUIMgr::enter() {}
void MainUIMgr::leave() {}
