/*
 * Hands out the shared manager of the mall's main screen and, through it, the one MallMainUI it
 * keeps in ui_. The setters keep nothing, so the getters give the same answer whatever was set
 * before. Position queries on MallMainUI return default points.
 */
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MallMainUIMgr* MallMainUIMgr::GetInstance() {
    return singleton<MallMainUIMgr>();
}
bool MallMainUIMgr::ResetModuleData() {
    return true;
}
MallMainUI* MallMainUIMgr::GetMallMainUI() {
    // Created on the first call and reused afterwards, so callers share one screen. While ui_ is
    // still null, a later call tries again.
    if (!ui_) ui_ = MallMainUI::create();
    return ui_;
}
void MallMainUIMgr::entry() {}
void MallMainUIMgr::leave() {}
void MallMainUIMgr::ShowUI(bool) {}
void MallMainUIMgr::SetMallMainUIMailNew(bool) {}
void MallMainUIMgr::SetMallMainUIGuildMsgNew(bool) {}
void MallMainUIMgr::setActivityNewFlag(bool) {}
void MallMainUIMgr::updateCutomerUI() {}
void MallMainUIMgr::startGreetCount() {}
bool MallMainUIMgr::getIsGreeting() {
    return false;
}
void MallMainUIMgr::setIsGreeting(bool) {}
bool MallMainUIMgr::getContinueGreet() {
    return false;
}
void MallMainUIMgr::setContinueGreet(bool) {}
void MallMainUIMgr::setAcceGreet(MALL_ANI_SPEED) {}
MALL_ANI_SPEED MallMainUIMgr::getAcceGreet() {
    // Normal speed is reported whatever was passed to setAcceGreet.
    return MALL_SPEED_NORMAL;
}
void MallMainUIMgr::showBranchDialog() {
    notBuiltYet("MallMainUIMgr::showBranchDialog");
}
void MallMainUIMgr::closeBranchDialog() {}
engine::Point MallMainUI::getMeetGuestBtnPos() {
    return {};
}
engine::Point MallMainUI::getRestockBtnPos() {
    return {};
}
engine::Point MallMainUI::getShopBtnPos() {
    return {};
}
void MallMainUI::showGuildBoardEffect(bool) {}
engine::Node* MallMainUI::getStarHolder() {
    return nullptr;
}
