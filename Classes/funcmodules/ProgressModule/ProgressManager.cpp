/*
 * Runs the waiting overlay, and asks whether to connect again when the server stays silent. wait
 * starts a count in seconds; the awaited answer or HideProgress ends it, and otherwise tick
 * replaces the overlay with the question. watchLine judges by the line's silence instead, and
 * leaves the question to tick while an overlay is waiting. Both ways share offer_, which tells
 * decided and takeBackOffer which question is open.
 */
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressLayer.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Singleton.h"
#include "net/MessageManager.h"
#include "protocol/Notices.records.h"

namespace {

constexpr int longestWait = 15;  // seconds
constexpr int textReconnect = 75;

template <class Layer>
void makeOnce(engine::Ref<Layer>& layer) {
    // A layer is made at its first use and then stays in the loading layer; hiding it only
    // switches it off.
    if (layer) return;
    layer = Layer::create();
    layers()->getLoadingLayer()->addChild(layer);
}

}  // namespace

ProgressManager* ProgressManager::GetInstance() {
    return singleton<ProgressManager>();
}

void ProgressManager::ShowProgress() {
    wait({});
}

void ProgressManager::wait(Awaited answer) {
    makeOnce(overlay_);
    overlay_->show();
    awaited_ = answer;
    seconds_ = 0;
    timer_.every(1000, {this, &ProgressManager::tick});
}

void ProgressManager::HideProgress() {
    timer_.stop();
    awaited_ = {};
    // Hiding is allowed before anything was ever shown, when there is no overlay yet.
    if (overlay_) overlay_->hide();
    takeBackOffer();
}

// When several requests are under way, the overlay waits for the first one, which the player has sent by pressing
// something. The others are the game's own.
void ProgressManager::waitFor(int answerId, int command) {
    // If answer 7 is awaited and a request for answer 9 follows, 7 stays the awaited one, but the
    // count starts again from 0.
    wait(awaited_.id ? awaited_ : Awaited{answerId, command});
}

void ProgressManager::answered(int answerId, int command, bool endsAnyWait) {
    // The wait ends with exactly the awaited answer, or, when none in particular is awaited (id
    // 0), with one that may end any wait. Other answers leave the overlay up.
    if (awaited_ == Awaited{answerId, command} || (endsAnyWait && !awaited_.id)) HideProgress();
}

void ProgressManager::tick() {
    // The timer fires once a second, so the 15th call is the first to get past this line.
    if (++seconds_ < longestWait) return;
    timer_.stop();
    overlay_->hide();  // it would take the finger that answers
    // awaited_ is kept, so that decided can wait on for the same answer if the player declines.
    offerToConnect(Offer::forAnswer);
}

void ProgressManager::watchLine() {
    constexpr int64_t doubtful = 10'000, silent = longestWait * 1000;  // ms
    auto* const line = GamePlay::MessageManager::GetInstance();
    const int64_t silence = line->silence();
    if (silence < doubtful) {
        if (offer_ == Offer::forLine) takeBackOffer();
        // As soon as something has come in lately, the next silence starts from the beginning:
        // first a heartbeat, then the question at 15 seconds.
        nextOffer_ = silent;
        isLineTried_ = false;
        return;
    }
    if (!LoginMgr::GetInstance()->GetInit()) return;
    // One heartbeat for each silence, sent once 10 seconds have passed. Its answer would end the
    // silence before the question is due.
    if (!std::exchange(isLineTried_, true)) line->Ask<PelkoProtocol::Heartbeat_Request>();
    const bool isWaiting = timer_.isRunning();  // then the overlay makes the offer
    if (silence < nextOffer_ || isWaiting) return;
    // Counted from the present silence: after a question at 15 seconds that the player declines,
    // the next comes at 30 if still nothing has arrived.
    nextOffer_ = silence + silent;
    if (offer_ == Offer::none) offerToConnect(Offer::forLine);
}

void ProgressManager::offerToConnect(Offer offer) {
    MainUIMgr::getInstance()->ClearCloudEffect();  // the clouds would cover the question
    MessageBoxMgr::GetInstance()->AskInAnyScene(gameText(textReconnect),
                                                [this](int answer, engine::Object*) { decided(answer); });
    offer_ = offer;
}

// What was waited for has come, or nobody waits any more.
void ProgressManager::takeBackOffer() {
    // offer_ is cleared first, so if taking the question back leads to decided, that finds no
    // offer and returns.
    if (std::exchange(offer_, Offer::none) != Offer::none)
        MessageBoxMgr::GetInstance()->TakeBackQuestion(gameText(textReconnect));
}

void ProgressManager::decided(int answer) {
    const Offer offer = std::exchange(offer_, Offer::none);
    if (offer == Offer::none) return;  // it was taken back
    if (answer != MESSAGE_BOX_OK) {
        // Declining means waiting another 15 seconds for the same answer. An offer made for the
        // line needs nothing here, since watchLine has already set the time of the next one.
        if (offer == Offer::forAnswer) wait(awaited_);
        return;
    }
    const DataManager* player = DataManager::getInstance();
    // The connection is opened before the login is sent over it. ShowProgress then waits with id
    // 0, which gives up the answer awaited before.
    GamePlay::MessageManager::GetInstance()->OpenConnect(player->platform);
    LoginMgr::GetInstance()->SendLoginRequest(player->openId, player->accessToken, true);
    ShowProgress();
}

void ProgressManager::LockScreen() {
    // A layer apart from the overlay, so HideProgress doesn't lift this lock.
    makeOnce(lock_);
    lock_->show(true);
}

void ProgressManager::UnLockScreen() {
    if (lock_) lock_->show(false);
}
