// The part of `MallMainUIMgr` that keeps the window of the mall's bosses.
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/pending/NotBuiltYet.h"

void MallMainUIMgr::showBossDialog() {
    notBuiltYet("MallMainUIMgr::showBossDialog");
}
void MallMainUIMgr::closeBossDialog() {}
bool MallMainUIMgr::isHandlerBossChallenge() {
    return false;
}
void MallMainUIMgr::changeMallInBossDialog(int) {}
void MallMainUIMgr::changeBossLevelInBossDialog(int) {}
void MallMainUIMgr::updateTimesInBossDialog() {}
void MallMainUIMgr::resendChallengeReqInBossDialog() {}
