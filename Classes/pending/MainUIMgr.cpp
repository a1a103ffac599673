/*
 * Hands out the shared MainUIMgr; entering and leaving do nothing, and floating tips passed to it
 * are neither kept nor shown.
 */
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
void MainUIMgr::addFloatDown(FloatTipDown*) {}
void MainUIMgr::addFloatUp(FloatTipUp*) {}
void MainUIMgr::removeFloatDown(FloatTipDown*) {}
void MainUIMgr::removeFloatUp(FloatTipUp*) {}
