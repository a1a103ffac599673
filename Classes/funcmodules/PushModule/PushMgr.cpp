/*
 * Keeps the player's push settings, the friends ticked for a push and the pause between sends, and
 * refreshes the windows that show them. Ticks gather in ticked_; sending stores them in lastTime_
 * under the push id, from where ProcessPushDataByPushID brings them back for the next time.
 * Answers from the server replace the settings and the counters. New counters also restart the
 * pause, which a timer follows while the main push window is open.
 */
#include "Classes/funcmodules/PushModule/PushMgr.h"

#include <algorithm>

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PushModule/UI/PushDialog.h"
#include "Classes/funcmodules/PushModule/UI/PushSendDialog.h"
#include "Classes/funcmodules/PushModule/UI/PushSetDialog.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/PushConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

static const WindowWords words{{"push", [](auto&) { PushMgr::GetInstance()->ShowPushDialog(true); }}};

PushMgr* PushMgr::GetInstance() {
    return singleton<PushMgr>();
}

PushMgr::PushMgr() = default;
PushMgr::~PushMgr() = default;

bool PushMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &PushMgr::_initPushData, "firstLoginSuccess");
    return IModuleMgr::Init();
}

bool PushMgr::ResetModuleData() {
    ClearCdTimer();
    // With no bit set, no kind counts as switched off until the server's answer arrives.
    closed_ = 0;
    sendsLeft_ = 0;
    ticked_.clear();
    lastTime_.clear();
    return true;
}

// --- The kinds of pushes that the player wants.

bool PushMgr::CanPushByPushID(int pushId) const {
    const tagPush_Client* kind = config<PushConfigData>().GetConfigById(pushId);
    if (kind && !kind->bCanPush) return false;
    // closed_ has one bit for each id from 1 to 32, set when the player has switched that kind
    // off. Id 3 is bit 2, so closed_ = 4 refuses it alone. Ids outside the range have no bit and
    // are let through before the shift, which would be undefined for them.
    return pushId < 1 || pushId > 32 || !(closed_ >> (pushId - 1) & 1);
}

bool PushMgr::CanPushByPushType(int type) const {
    const tagPush_Client* kind = config<PushConfigData>().GetConfigByType(type);
    // A type that isn't in the table is refused, whereas CanPushByPushID lets an id without a row
    // through.
    return kind && CanPushByPushID(kind->iID);
}

void PushMgr::ProcessPushSetRsp(const PushSetRsp& answer) {
    // The answer carries the whole set of bits, so it replaces the old one rather than changing a
    // single kind.
    closed_ = answer.dwValue;
    if (setDialog_) setDialog_->RefreshDialog();
}

void PushMgr::ProcessPushFetchRsp(const PushFetchRsp& answer) {
    closed_ = answer.dwValue;
    if (setDialog_) setDialog_->RefreshDialog();
    countersCame(answer.wLeftSendTimes, answer.dwLeftTime);
}

// --- Sending.

void PushMgr::SendPushMsgReq(int pushId) {
    // Without ticks nothing is sent, and the picks remembered for this push stay.
    if (ticked_.empty()) return;
    // Remembered on sending, without waiting for the server's answer.
    lastTime_[pushId] = ticked_;
    SendPushMsgReq(pushId, ticked_);
}

void PushMgr::ProcessPushMsgRsp(const PushListRsp& answer) {
    tell(texts::hasBeenSent);
    countersCame(answer.wLeftSendTimes, answer.dwLeftTime);
}

void PushMgr::countersCame(int sendsLeft, uint32_t pause) {
    sendsLeft_ = sendsLeft;
    // Capped before the cast, because a larger value wouldn't fit into an int.
    pause_.start(static_cast<int>(std::min<uint32_t>(pause, INT32_MAX)));
    // The pause runs even when the window is closed; the timer only serves to redraw it.
    if (!whileOpen(dialog_)) return;
    dialog_->RefreshDialog();
    _registerTimer();
}

void PushMgr::ClearCdTimer() {
    _removeTimer();
    pause_.clear();
}

void PushMgr::_registerTimer() {
    constexpr int tickTime = 200;  // ms: so short that no second is shown late
    // Removed first, so that a new pause doesn't add to an old timer. Without a pause none is
    // started.
    _removeTimer();
    if (pause_.left()) timer_.every(tickTime, {this, &PushMgr::_onPerTime});
}

void PushMgr::_removeTimer() {
    timer_.stop();
}

void PushMgr::_onPerTime() {
    // The timer is stopped before the refresh, which then draws the window once more with the
    // pause over.
    if (!pause_.left()) ClearCdTimer();
    if (auto* dialog = whileOpen(dialog_)) dialog->RefreshDialog();
}

// --- The friends who are ticked.

bool PushMgr::IsSelected(uint64_t uid) const {
    return std::ranges::find(ticked_, uid) != ticked_.end();
}

void PushMgr::UpdateCurPushData(const friendInfo& row) {
    constexpr int noMore = 380;
    // A press toggles. Taking a tick away is tried first, so it works at the limit as well. With
    // mostFriends ticked, a further friend only brings the message, and nothing is refreshed since
    // nothing has changed.
    if (IsSelected(row.uid)) {
        std::erase(ticked_, row.uid);
    } else if (GetHaveSelectNumber() < mostFriends) {
        ticked_.push_back(row.uid);
    } else {
        return tell(gameText(noMore, {mostFriends}));
    }
    refreshTicks();
}

// Somebody who is no longer a friend isn't on the list, so the player couldn't take his tick away.
void PushMgr::ProcessPushDataByPushID(int pushId) {
    const auto picks = lastTime_.find(pushId);
    // If this push has never been sent, the list starts empty, so ticks made for another push
    // don't carry over.
    ticked_ = picks == lastTime_.end() ? std::vector<uint64_t>() : picks->second;
    std::erase_if(ticked_, [](uint64_t uid) { return !friends()->IsBothWayFriend(uid); });
    refreshTicks();
}

void PushMgr::OnRepickByPushID(int pushId) {
    ticked_.clear();
    // The remembered picks go as well, or else ProcessPushDataByPushID would bring them back.
    lastTime_.erase(pushId);
    refreshTicks();
}

void PushMgr::refreshTicks() {
    // Ticks can change before the window has been made; it is then skipped.
    if (sendDialog_) sendDialog_->RefreshDialog();
}

// --- Windows.

void PushMgr::ShowPushDialog(bool show) {
    madeOnce(dialog_)->show(show);
}

void PushMgr::ShowPushSetDialog(bool show) {
    madeOnce(setDialog_)->show(show);
}

void PushMgr::ShowPushSendDialogByPushID(bool show, int pushId) {
    // The id is set before the window is shown, so it opens for the right push. madeOnce also
    // guarantees that sendDialog_ can be used on the next line.
    madeOnce(sendDialog_)->SetPushID(pushId);
    sendDialog_->show(show);
}
