// The stage's windows, and what answers change.
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/StageItem.h"
#include "Classes/funcmodules/MapItemModule/dialog/BigStageDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/BigStageMayorDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/BigStageStrangersDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/ChangeAvatarSucessfulDialog.h"
#include "Classes/funcmodules/MapItemModule/image/StageMapitemImage.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "Classes/funcmodules/StageModule/UI/StagePasswordDialog.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/PushConfigData.h"
#include "engine/core/Singleton.h"
#include "platform/JavaBridge.h"
#include "protocol/town/Dancing.records.h"

using namespace PelkoProtocol;

namespace {

// Serves both as the id of the config row and as the push type, so the two have to stay equal.
constexpr int danceReminder = 8;

// The count decides, not the array: ProcessGetAwardResponse empties a stage by setting bNumber to
// 0 and leaves the old dancer in entry 0. An empty stage gives a default DancingInfo.
DancingInfo firstOf(const StageInfo& info) {
    return info.bNumber ? info.astDancingInfo[0] : DancingInfo{};
}

// Accepts null, since a window may not have been made yet.
template <class Dialog>
void hide(Dialog* dialog) {
    if (dialog && dialog->isShowing()) dialog->show(false);
}

const WindowWords words{{"visitedStage", [](auto&) { stage()->ShowStageStrangersDialog(); }}};

}  // namespace

// --- Windows.

BigStageDialog* StageItemMgr::GetBigStageDialog() {
    // The window is made when first asked for. Code that only closes or refreshes must therefore
    // read big_ directly and check it, or it would build a window for nothing.
    return madeOnce(big_);
}
BigStageMayorDialog* StageItemMgr::GetBigStageMayorDialog() {
    return madeOnce(mayor_);
}
BigStageStrangersDialog* StageItemMgr::GetBigStageStrangersDialog() {
    return madeOnce(strangers_);
}

void StageItemMgr::ShowStageDialog() {
    BigStageDialog* dialog = GetBigStageDialog();
    dialog->SetNeedAnimation(true);
    // The data goes in before the window is shown, so it opens with the current dancer.
    dialog->setPartnerData(GetCurStageInfo());
    dialog->showDialog(true);
}

void StageItemMgr::ShowStageStrangersDialog() {
    BigStageStrangersDialog* dialog = GetBigStageStrangersDialog();
    dialog->setStrangersData(GetCurStageInfo());
    dialog->showDialog(true);
}

void StageItemMgr::ShowStagePasswordDialog(bool setMode, int password, uint64_t owner) {
    madeOnce(password_)->showDialog(setMode, password, owner);
}

void StageItemMgr::ShowChangeAvatarSucessfulDialog(const FashionData& outfit, bool show) {
    madeOnce(outfit_)->showDialog(outfit, show);
}

// The outfit window isn't among these and stays as it is.
void StageItemMgr::CloseAllDialogs() {
    hide(big_.get());
    hide(mayor_.get());
    hide(strangers_.get());
    hide(password_.get());
}

// Fills the open windows with the stage's new data.
void StageItemMgr::refreshWindows() {
    // The big window belongs to the player's own stage and the strangers' window to other stages.
    // The owner is checked so that neither is filled with the wrong stage's data. The mayor's
    // window isn't refreshed here; it gets its data from the fetch answer.
    if (whileOpen(big_) && isOwnStage()) {
        big_->setPartnerData(GetCurStageInfo());
        big_->updateUI();
    }
    if (whileOpen(strangers_) && !isOwnStage()) {
        strangers_->setStrangersData(GetCurStageInfo());
        strangers_->updateUI();
    }
}

// --- Answers.

void StageItemMgr::apply(const StageInfo& info) {
    // Without a stage there is nothing to draw. The callers have already stored the data, and
    // CreateStageInMap reads it when the stage is made.
    if (!stage_) return;
    stage_->setPassword(info.nPassward);
    stage_->updateDancerData(firstOf(info));
}

// The answer may come while a friend's town is shown. The data is kept then, and drawn when the player is at home.
void StageItemMgr::applyToOwn(const StageInfo& info) {
    // The flag false selects the player's own town, true the visited one.
    DataManager::getInstance()->getCityData()->updateStageInfo(&info, false);
    if (isOwnStage()) apply(info);
}

void StageItemMgr::drop(const ItemList& award) {
    // The stage is tested before image(), which is null without one. The goods need the image's
    // place on the map to fall from.
    if (!award.wNumber || !stage_ || !image()->onStage()) return;
    // The end is exclusive: with wNumber 2, entries 0 and 1 drop.
    DropController::getInstance()->dropItems(image()->position(), {award.astItem, award.astItem + award.wNumber},
                                             true);
}

void StageItemMgr::ProcessFetchDancingResponse(const DancingResponseFetch& answer) {
    const DanceInfo& dance = answer.stDanceInfo;
    // Started before the window is checked, because addNotify needs the time left even when the
    // window is closed.
    ownDance_.start(static_cast<int>(dance.dwRemainTime));
    if (!whileOpen(mayor_)) return;
    // Both incomes use the same formula with different times: after 600 seconds of dancing with
    // 1200 left, incomeNow counts 600 and incomeFull 1800. Passing true leaves out the owner's
    // percentage.
    mayor_->setMayorData({
        .partnerUid = dance.ullUid,
        .incomeNow = GetStageReward(dance.dwDancingTime, dance.dwGlamourLv, true),
        .incomeFull = GetStageReward(dance.dwDancingTime + dance.dwRemainTime, dance.dwGlamourLv, true),
        .remainTime = static_cast<int>(dance.dwRemainTime),
    });
    mayor_->updateUI();
}

void StageItemMgr::ProcessDancingResponse(const DancingResponseDancing& answer, bool success, bool isHere) {
    const DancingInfo dancer = firstOf(answer.stStageInfo);
    // The player's own counts and clock are updated wherever he is now. What follows concerns the
    // town that was asked about, so it is skipped if he has left it.
    player()->setDanceTimes(answer.stDanceInfo.wLeftTimes);
    // A refused answer can name somebody else as the dancer, and his time must not start the
    // player's clock.
    if (dancer.ullDancerUid == UserData::g_UserId) ownDance_.start(static_cast<int>(dancer.dwRemainTime));
    if (!isHere) return;
    DataManager::getInstance()->getCityData()->updateStageInfo(&answer.stStageInfo, !isOwnStage());
    apply(answer.stStageInfo);
    // A refusal keeps the windows open and fills them with the stage as the server sees it, for
    // example with another dancer on it.
    if (success) {
        CloseAllDialogs();
        SoundManager::GetInstance()->PlayEffect("sound/TownDance.mp3");
    } else {
        refreshWindows();
    }
}

void StageItemMgr::ProcessKickOutResponse(const DancingResponseKickout& answer) {
    applyToOwn(answer.stStageInfo);
    // The drop starts from the stage now on the map, so it is left out in a friend's town.
    if (isOwnStage()) drop(answer.stAward);
    hide(big_.get());
}

void StageItemMgr::ProcessGetAwardResponse(const DancingResponseAward& answer) {
    CityData* city = DataManager::getInstance()->getCityData();
    // Only the award is read from this answer, so the empty stage is built here from a copy of the
    // stored one. Everything but the number of dancers is kept, the password included.
    StageInfo empty = city->getStageInfo(false);
    empty.bNumber = 0;
    city->updateStageInfo(&empty, false);
    if (isOwnStage()) {
        stage_->updateDancerData({});
        drop(answer.stAward);
    }
    hide(big_.get());
}

// The server also sends this by itself when somebody begins to dance.
void StageItemMgr::ProcessSetPasswordResponse(const DancingResponseSetPassword& answer) {
    applyToOwn(answer.stStageInfo);
    refreshWindows();
}

void StageItemMgr::ProcessLeaveResponse(const DancingResponseLeave& answer, bool isHere, bool hasStopped) {
    // If the player is still named as the dancer, he hasn't left and his clock runs on. An empty
    // stage or another dancer clears it.
    if (firstOf(answer.stStageInfo).ullDancerUid != UserData::g_UserId) ownDance_.clear();
    if (!isHere) return;
    DataManager::getInstance()->getCityData()->updateStageInfo(&answer.stStageInfo, !isOwnStage());
    apply(answer.stStageInfo);
    drop(answer.stAward);
    // hasStopped is set for an answer to the player's own request, and closes his window. A
    // message the server sends by itself only refreshes the windows.
    hasStopped ? hide(strangers_.get()) : refreshWindows();
}

void StageItemMgr::ProcessBuyTimesResponse(const TimesLimitBuyTimesRsp& answer, bool isHere) {
    UserData* user = player();
    user->setDanceTimes(answer.wRemainTimes);
    user->setDanceBuyTimes(answer.wBuyTimes);
    // The new counts are written to both windows, as far as they exist.
    if (mayor_) mayor_->updateUI();
    if (strangers_) strangers_->updateUI();
    // The dance begins only if that was asked for together with the purchase and the player is
    // still in the same town.
    if (answer.bBeginDance && isHere) beginDance(answer.iPassword);
}

// --- The game goes to the background.

void StageItemMgr::addNotify() {
    const tagPush_Client* push = config<PushConfigData>().GetConfigById(danceReminder);
    // A reminder needs a config row, a dance of the player's that still runs, and leave to push
    // this type. The time left is handed over as the delay, so it comes when the dance ends.
    if (push && ownDance_.left() > 0 && PushMgr::GetInstance()->CanPushByPushType(danceReminder)) {
        AddNotification(push->szDesc, ownDance_.left());
    }
}
