// The part of `MallMainUIMgr` that keeps the window of the mall's important guests.
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/innergame/mall/BossModule/UI/MallBossDialog.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "engine/core/Singleton.h"

namespace {

// The window's only strong reference in this code lives here, outside the manager class, and the
// functions below share it.
engine::Ref<MallBossDialog>& kept() {
    return *singleton<engine::Ref<MallBossDialog>>();
}

}  // namespace

void MallMainUIMgr::showBossDialog() {
    // The window is made at the first call and reused later, so its members outlast a closing.
    madeOnce(kept())->show(true);
}
void MallMainUIMgr::closeBossDialog() {
    if (auto* window = whileOpen(kept())) window->show(false);
}
bool MallMainUIMgr::isHandlerBossChallenge() {
    // True while the window is open; the pointer is turned into a bool.
    return whileOpen(kept());
}
void MallMainUIMgr::changeMallInBossDialog(int mallId) {
    // A call that comes while the window is closed is dropped. That loses nothing, as opening it
    // picks the current mall anew.
    if (auto* window = whileOpen(kept())) window->changeMall(mallId);
}
void MallMainUIMgr::changeBossLevelInBossDialog(int star) {
    if (auto* window = whileOpen(kept())) window->changeStar(star);
}
void MallMainUIMgr::updateTimesInBossDialog() {
    // Opening the window also reads the times again, so a closed one needs no update.
    if (auto* window = whileOpen(kept())) window->updateTimes();
}
void MallMainUIMgr::resendChallengeReqInBossDialog() {
    if (auto* window = whileOpen(kept())) window->resendChallengeReq();
}
