#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"

MainUIMgr* MainUIMgr::getInstance() {
    return singleton<MainUIMgr>();
}
bool MainUIMgr::ResetModuleData() {
    return true;
}
void MainUIMgr::enter() {}
void MainUIMgr::leave() {}
void MainUIMgr::enterSpeForSwitchScene() {}
void MainUIMgr::leaveForSceneSwitch() {}
void MainUIMgr::removeFloatTip() {}
void MainUIMgr::PlayFirstHomeCloudEffect() {}
void MainUIMgr::PlayStartEnterFriendCloudEffect(bool) {}
MainUI* MainUIMgr::getUI() {
    return singleton<MainUI>();
}
void MainUIMgr::setNewVisible(MAINUI_BUTTON_TYPE, bool) {}
void MainUI::GoHome() {}
MoneyUI* MainUI::getMoneyUI() {
    return singleton<MoneyUI>();
}
void MoneyUI::update() {}
