#include "Classes/funcmodules/ProgressModule/ProgressManager.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Singleton.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressLayer.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "net/MessageManager.h"

namespace {

constexpr int longestWait = 15;  // seconds
constexpr int textReconnect = 75;

template <class Layer>
void makeOnce(engine::Ref<Layer>& layer) {
    if (layer) return;
    layer = Layer::create();
    layers()->getLoadingLayer()->addChild(layer);
}

}  // namespace

ProgressManager* ProgressManager::GetInstance() {
    return singleton<ProgressManager>();
}

void ProgressManager::ShowProgress() {
    makeOnce(overlay_);
    overlay_->show();
    stopTimer();
    awaited_ = {};
    seconds_ = 0;
    timer_ = TimerManager::getInstance()->registerTimer(1000, this, {this, &ProgressManager::tick}, nullptr, 0);
}

void ProgressManager::HideProgress() {
    stopTimer();
    awaited_ = {};
    if (overlay_) overlay_->hide();
}

// When several requests are under way, the overlay waits for the first one, which the player has sent by pressing
// something. The others are the game's own.
void ProgressManager::waitFor(int answerId, int command) {
    const Awaited first = awaited_.id ? awaited_ : Awaited{answerId, command};
    ShowProgress();
    awaited_ = first;
}

void ProgressManager::answered(int answerId, int command) {
    if (!awaited_.id || awaited_ == Awaited{answerId, command}) HideProgress();
}

void ProgressManager::stopTimer() {
    TimerManager::getInstance()->removeTimer(timer_);
    timer_ = -1;
}

void ProgressManager::tick() {
    if (++seconds_ < longestWait) return;
    MainUIMgr::getInstance()->ClearCloudEffect();  // the clouds would cover the question
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(gameText(textReconnect),
                                                       [this](int answer, engine::Object*) { reconnect(answer); });
    HideProgress();
}

void ProgressManager::reconnect(int answer) {
    if (answer != MESSAGE_BOX_OK) return;
    const DataManager* player = DataManager::getInstance();
    GamePlay::MessageManager::GetInstance()->OpenConnect(player->platform);
    LoginMgr::GetInstance()->SendLoginRequest(player->openId, player->accessToken, true);
    ShowProgress();
}

void ProgressManager::LockScreen() {
    makeOnce(lock_);
    lock_->show(true);
}

void ProgressManager::UnLockScreen() {
    if (lock_) lock_->show(false);
}
