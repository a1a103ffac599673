/*
 * Opens popups one after another from a queue sorted by priority. AddDialogQueue() inserts an
 * entry and _showDialogInQueue() opens the first one that still applies; busy_ then holds back the
 * rest until "closeCommDialog" arrives. Nothing opens during a scene change, so events at the end
 * of loading try again. Notices from NPCs and for guests bypass the queue and are shown at once.
 */
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"

#include <algorithm>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/CommUI/popup/HeartDialog.h"
#include "Classes/funcmodules/CommUI/popup/MessageNoticeDialog.h"
#include "Classes/funcmodules/CommUI/popup/NewItemDialog.h"
#include "Classes/funcmodules/CommUI/popup/NewMoreItemsDialog.h"
#include "Classes/funcmodules/CommUI/popup/NpcNoticeDialog.h"
#include "Classes/funcmodules/CommUI/popup/VipLevelUpDialog.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/player/UserData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

constexpr int parameterGuestNotice = 182;

// Passes null through, so that open() can report a dialog that doesn't exist.
AbstractDialog* shown(AbstractDialog* dialog) {
    if (dialog) dialog->show(true);
    return dialog;
}

}  // namespace

CommDialogMgr* CommDialogMgr::GetInstance() {
    return singleton<CommDialogMgr>();
}

CommDialogMgr::CommDialogMgr() = default;
CommDialogMgr::~CommDialogMgr() = default;

bool CommDialogMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, {this, &CommDialogMgr::_onCloseCommDialog}, "closeCommDialog");
    // These two events don't free the queue: if a dialog is still open, busy_ makes the call do
    // nothing.
    events->addEvent(this, {this, &CommDialogMgr::_showDialogInQueue}, "loadMapItemComplete");
    events->addEvent(this, {this, &CommDialogMgr::_showDialogInQueue}, "sceneHasBegun");
    return IModuleMgr::Init();
}

// A logout closes windows without "closeCommDialog", so the queue must not go on waiting for that event.
bool CommDialogMgr::ResetModuleData() {
    // Waiting entries stay in the queue; isOutdated() drops those of another account when their
    // turn comes.
    busy_ = false;
    return true;
}

void CommDialogMgr::AddDialogQueue(CommDialogType kind, int value, int count, std::string_view text,
                                   const tagGeneralThing* things, int priority, bool allowRepeat) {
    // A dialog of this kind may have been waiting since before the last logout, and then nothing else would open
    // it.
    if (!allowRepeat && isWaiting(kind)) return _showDialogInQueue();
    const bool isPage = kind == CommDialogType::webView || kind == CommDialogType::webViewFullScreen;
    // A web page is queued only behind something else. If no dialog is open or waiting, the call
    // ends here.
    if (isPage && !busy_ && queue_.empty()) return;

    const uint64_t town = DataManager::getInstance()->getCurrentUid();
    // The account and the town are noted now, for isOutdated() to compare when the entry's turn
    // comes. Text and things are copied, as the caller's data may be gone by then.
    DialogQueue entry{kind, value, count, priority, UserData::g_UserId, town, {}, std::string(text)};
    if (kind == CommDialogType::moreItems && things && count > 0) entry.things.assign(things, things + count);
    // Keeps higher priorities in front and equal ones in order of arrival. With 5, 1, 1 waiting, a
    // 3 goes in after the 5 and another 1 goes to the end.
    const auto place = std::ranges::upper_bound(queue_, priority, std::greater(), &DialogQueue::priority);
    queue_.insert(place, std::move(entry));
    _showDialogInQueue();
}

void CommDialogMgr::ShowRewards(std::span<const tagGeneralThing> things) {
    constexpr int priority = 1;
    constexpr int counted[] = {BASEINFO_TYPE_GOLD, BASEINFO_TYPE_GREEN, BASEINFO_TYPE_EXP, BASEINFO_TYPE_MEDAL};
    for (const tagGeneralThing& thing : things) {
        // Gold, green, experience and medals get no popup, nor do entries without a positive id
        // and number.
        if (thing.dwItemID <= 0 || thing.dwItemNum <= 0 || std::ranges::count(counted, thing.dwItemID)) continue;
        // Repeats must be allowed, or an item would be dropped while another newItem entry is
        // waiting.
        AddDialogQueue(CommDialogType::newItem, thing.dwItemID, thing.dwItemNum, "", nullptr, priority, true);
    }
}

bool CommDialogMgr::isWaiting(CommDialogType kind) const {
    return std::ranges::any_of(queue_, [kind](const DialogQueue& entry) {
        // Entries of another account don't count, so they can't keep the current player's dialog
        // out.
        return entry.kind == kind && entry.player == UserData::g_UserId;
    });
}

// An entry is dropped if it belongs to another account, or is a heart from a friend whose town the player has
// left.
bool CommDialogMgr::isOutdated(const DialogQueue& entry) {
    const bool hasLeft = entry.town != DataManager::getInstance()->getCurrentUid();
    return entry.player != UserData::g_UserId || (entry.kind == CommDialogType::heart && hasLeft);
}

void CommDialogMgr::_showDialogInQueue() {
    // The entries are kept, and "sceneHasBegun" starts the queue again.
    if (SceneMgr::GetInstance()->isChanging()) return;
    while (!busy_ && !queue_.empty()) {
        // The entry leaves the queue and busy_ is set before open(), so a dialog added while this
        // one opens waits its turn.
        const DialogQueue entry = std::move(queue_.front());
        queue_.erase(queue_.begin());
        if (isOutdated(entry)) continue;
        busy_ = true;
        // A dialog that didn't open will never tell that it has closed, so nothing waits for it.
        const AbstractDialog* dialog = open(entry);
        // A dialog without a parent isn't on the screen, so the loop goes on to the next entry.
        if (!dialog || !dialog->parent()) busy_ = false;
    }
}

AbstractDialog* CommDialogMgr::open(const DialogQueue& entry) {
    switch (entry.kind) {
        case CommDialogType::newItem:
            madeOnce(newItem_)->showDialog(entry.value, entry.count, entry.text);
            return newItem_;
        case CommDialogType::moreItems:
            madeOnce(moreItems_)->showDialog(entry.things);
            return moreItems_;
        case CommDialogType::heart:
            return shown(madeOnce(heart_));
        case CommDialogType::continLogin:
            return shown(activities()->GetContinLoginDialog());
        case CommDialogType::ads: {
            AbstractDialog* ads = ::ads()->getAdsDialog();
            // Ads that are already showing aren't opened twice, but are still returned, so the
            // queue waits for them too.
            if (ads && !ads->isShowing()) ::ads()->openAdsDialog();
            return ads;
        }
        case CommDialogType::vipLevelUp:
            madeOnce(vipLevelUp_)->showDialog(entry.value);
            return vipLevelUp_;
        case CommDialogType::dailySign:
            return shown(activities()->GetDailySignDialog());
        case CommDialogType::webView:
            return shown(WebViewMgr::GetInstance()->GetWebViewDialog());
        case CommDialogType::webViewFullScreen:
            return shown(WebViewMgr::GetInstance()->GetWebViewFullScreenDialog());
    }
    // A kind without a case counts as a dialog that didn't open.
    return nullptr;
}

void CommDialogMgr::_onCloseCommDialog() {
    busy_ = false;
    _showDialogInQueue();
}

NpcNoticeDialog* CommDialogMgr::npcNotice(NPC_NOTICE_TYPE kind, std::string_view text, int npcId,
                                          std::string_view extra) {
    // All NPC notices share one dialog, so a new one replaces the contents of the one before.
    madeOnce(npcNotice_)->setTypeData(kind, text, npcId, extra);
    return npcNotice_;
}

void CommDialogMgr::showNpcNoticeDialog(NPC_NOTICE_TYPE kind, std::string_view text, int npcId,
                                        std::string_view extra) {
    NpcNoticeDialog* dialog = npcNotice(kind, text, npcId, extra);
    // The holder is set each time, because the same dialog also serves the login scene.
    dialog->setHolder(layers()->getDialogLayer());
    dialog->show(true);
}

void CommDialogMgr::showNpcNoticeDialogInLoginView(NPC_NOTICE_TYPE kind, std::string_view text, int npcId,
                                                   std::string_view extra) {
    NpcNoticeDialog* dialog = npcNotice(kind, text, npcId, extra);
    dialog->setHolder(SceneMgr::GetInstance()->getScene(SCENE_LOGIN));
    dialog->show(true);
}

void CommDialogMgr::closeNpcCommonDialog() {
    // The dialog exists only after the first notice.
    if (npcNotice_) npcNotice_->show(false);
}

void CommDialogMgr::showMessageNoticeDialog() {
    // The parameter switches the notice off in the main scene only; the login view shows it
    // regardless.
    if (gameParameter(parameterGuestNotice) > 0) madeOnce(guestNotice_)->showNoticeDialogInMainScene();
}

void CommDialogMgr::showMessageNoticeDialogInLoginView() {
    madeOnce(guestNotice_)->showNoticeDialogInLoginView();
}
