// What the display stands do with the server's answers.
#include <algorithm>
#include <map>

#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandEntryItemMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandHall.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandWindows.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/DisPlayStandMainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/DisplayStandConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "rules/StandAwards.h"

using namespace PelkoProtocol;

namespace {

// Takes the array by reference, so only one of fixed size fits. Of its room just the first count
// entries are used, and count must not exceed it. The braces hold two pointers, which can't be
// elements of a vector of int, so they are taken as a range.
template <size_t room>
std::vector<int> idsOf(const uint32_t (&list)[room], int count) {
    return {list, list + count};
}

// Accepts null, so the result of whileOpen() can be passed on untested.
void close(AbstractDialog* dialog) {
    if (dialog) dialog->show(false);
}

}  // namespace

// --- The player's own stand.

void DisplayStandMgr::ReceiveSelfDisplayStandInfo(const DisplayLibrary& stand, bool isHere) {
    // Comes first, because all that follows reads the stored stand.
    keepOwnStand(stand);
    // The exchange runs before isHere is tested, so the wish to go in is used up by this answer in
    // either case and a later one can't move the player by surprise.
    if (std::exchange(wantsIn_, false) && isHere) {
        EnterDisplayStandScene();
        parking()->getHandler()->SendFetchGarageRequest();
    } else {
        showInTown();
    }
}

void DisplayStandMgr::standOpened(const DisplayLibrary& stand, bool isHere) {
    keepOwnStand(stand);
    showInTown();
    if (isHere) madeOnce(windows_->opened)->showDialog();
}

// Copies the whole answer and derives the two like counters from it. The button is only refreshed
// while the stand's own interface is on stage.
void DisplayStandMgr::keepOwnStand(const DisplayLibrary& stand) {
    stand_ = stand;
    // Left alone while the stand has no slots. With 20 likes a day allowed and 5 received, 15
    // remain.
    if (stand.wCapacity) likesToReceive_ = gameParameter(parameters::likesADay) - stand.wPraisedDaily;
    likesToGive_ = stand.wPraiseCount;
    if (ui_ && ui_->onStage()) ui_->updataRewardBtnStata();
}

void DisplayStandMgr::showLikesLeft() {
    if (MainUI* hud = MainUIMgr::getUI())
        hud->updataDisplayStandInfo(stand_.wPraiseCount,
                                    gameParameter(parameters::likesADay) - stand_.wPraisedDaily);
    if (!isAtHome()) FriendsMgr::GetInstance()->GetFriendUI()->updataDisplayInfo();
}

// The likes are shown wherever the player is, but the kiosk is only touched in his own town;
// elsewhere the one on screen belongs to a friend.
void DisplayStandMgr::showInTown() {
    showLikesLeft();
    if (MainUI* hud = MainUIMgr::getUI()) hud->updataDisplayEntery();
    if (!isAtHome()) return;
    auto* const kiosk = DisplayStandEntryItemMgr::getInstance();
    // The zeros have no effect: for the own town the kiosk manager reads the capacity from the
    // stored stand, which must be up to date by now.
    kiosk->updataDisplayStandEntryItem(true, 0, 0);
    kiosk->setRewardStatas(hasReward());
}

// The capacity is the new total and also the key of the table row for the slot just opened. It is
// stored even if the player is elsewhere; only the display needs him here. Without a row the
// window gets a prosperity of 0.
void DisplayStandMgr::openOneDisplayStandItem(int capacity, bool isHere) {
    stand_.wCapacity = static_cast<uint16_t>(capacity);
    if (!isHere) return;
    hall_->slotOpened(capacity);
    const auto* row = config<DisplayStandConfigData>().getDisplayStandDataByKey(capacity);
    madeOnce(windows_->slotOpened)->openSuccDlg(capacity, row ? row->dwProsperity : 0);
}

// --- Vehicles come and go.

void DisplayStandMgr::prosperityChanged() {
    fire("EVENT_DISPLAY_PROSPERITY_CHANGE");
}

void DisplayStandMgr::onReceiveAddItem(const DisplayLibraryAddShow& added, bool isHere) {
    const int level = getMachineLevelByIndex(added.dwIdx, added.dwID);
    // The array has a fixed size, so the entry is only appended while there is room. wNum is both
    // the count and the next free place.
    if (stand_.wNum < std::size(stand_.astDisplayItems)) {
        stand_.astDisplayItems[stand_.wNum++] = {.dwID = added.dwID,
                                                 .wItemIdx = static_cast<uint16_t>(added.dwPosition),
                                                 .wLevel = static_cast<uint16_t>(level),
                                                 .dwIdx = added.dwIdx};
    }
    if (!isHere) return;
    hall_->show(static_cast<int>(added.dwPosition), {SLOT_TAKEN, added.dwID, level, added.dwIdx});
    prosperityChanged();
    close(whileOpen(windows_->library));
}

// Looks for the entry by id and index together, since either alone may not tell two machines
// apart.
void DisplayStandMgr::onReceiveDecItem(const DisplayLibraryDecShow& removed, bool isHere) {
    const std::span shown(stand_.astDisplayItems, stand_.wNum);
    const auto machine = std::ranges::find_if(
        shown, [&](const DisplayItem& one) { return one.dwID == removed.dwID && one.dwIdx == removed.dwIdx; });
    // The last entry fills the gap, so the array stays dense but not in order: removing the second
    // of four puts the fourth in its place and leaves three. If nothing matches, as in an empty
    // array, the count stays.
    if (machine != shown.end()) {
        *machine = shown.back();
        --stand_.wNum;
    }
    if (!isHere) return;
    hall_->show(static_cast<int>(removed.dwPosition), {SLOT_EMPTY});
    prosperityChanged();
    close(whileOpen(windows_->machine));
}

void DisplayStandMgr::onReceiveOneKeyRecycle(bool isHere) {
    // A length of 0 skips the loop when the player is elsewhere and there is no hall to clear. The
    // loop has to run before wNum becomes 0, as it finds the slots through the entries.
    for (const DisplayItem& machine : std::span(stand_.astDisplayItems, isHere ? stand_.wNum : 0)) {
        hall_->show(machine.wItemIdx, {SLOT_EMPTY});
    }
    stand_.wNum = 0;
    if (isHere) prosperityChanged();
}

// --- Likes.

void DisplayStandMgr::onReceiveSendLike(int left) {
    constexpr int thanks = 689;
    likesToGive_ = left;
    stand_.wPraiseCount = static_cast<uint16_t>(left);
    const int level = player()->getCurLevel();
    const auto* reward = config<DisplayStandConfigData>().getLikeRewardByLevel(static_cast<uint32_t>(level));
    // Without a reward for this level there is no message, but the likes left are already stored.
    if (!reward) return;
    tell(gameText(thanks, {PelkoUtil::getNameInSentence(reward->dwItemID, reward->dwItemNum), reward->dwItemNum}));
}

void DisplayStandMgr::onFriendLikeNotify(int count) {
    stand_.wPraisedTotal = static_cast<uint16_t>(count);
    fire("EVENT_DISPLAY_FRIEND_LIKE_NOTIFY");
    // The kiosk is only on screen in the player's own town, so both the scene and the town are
    // tested.
    if (SceneMgr::GetInstance()->getCurrentType() == SCENE_TOWN && isAtHome())
        DisplayStandEntryItemMgr::getInstance()->setRewardStatas(hasReward());
    if (ui_ && ui_->onStage()) ui_->updataLikeRewardBtnStatus();
}

// Passes on the senders' ids alone, in the order in which they came, and only if the bottle window
// is open.
void DisplayStandMgr::onReceiveLikeRecord(const DisplayPraiseList& likes) {
    std::vector<uint64_t> friends;
    for (const DisplayPraise& like : std::span(likes.astDisplayPraise, likes.wPraiseNum))
        friends.push_back(like.ullID);
    if (auto* bottle = whileOpen(windows_->bottle)) bottle->updataLikeRecord(std::move(friends));
}

// --- Visits.

void DisplayStandMgr::onReceivePasswordChange(int password) {
    stand_.nPassword = static_cast<int16_t>(password);
    if (auto* setting = whileOpen(windows_->passwordSetting)) setting->updataDlgShow(password);
}

void DisplayStandMgr::onReceiveFriendDisplayStandInfo(const FirendDisplayLibrary& stand, uint64_t owner) {
    // Nothing is stored before the password is right, so the player stays where he is and the
    // stand last visited is kept.
    if (!stand.dwVerifyPwdOk) return enterPassword(false, 0, owner);
    // The owner and his stand are set before the scene is entered, so that they are in place when
    // it starts.
    DataManager::getInstance()->setCurrentUid(stand.ullUid);
    visited_ = stand;
    EnterDisplayStandScene();
}

// --- Rewards.

void DisplayStandMgr::showReward(const DisplayAward& award, int animation) {
    const std::vector<Item> things = thingsOf(award);
    // An award without things opens no window.
    if (!things.empty()) madeOnce(windows_->reward)->showReward(animation, things);
}

void DisplayStandMgr::onReceiveReward(const DisplayAward& award) {
    // Stops at 0 instead of counting below it. Count and time are both stored before the button is
    // refreshed.
    if (stand_.wAwardCount) --stand_.wAwardCount;
    stand_.dwAwardTime = award.dwAwardTime;
    if (ui_) {
        ads()->SendTimeSyncReq();
        ui_->updataRewardBtnStata();
    }
    showReward(award, REWARD_BOX);
}

void DisplayStandMgr::onReceiveLikeReward(const DisplayAward& award) {
    // One reward uses up all the likes collected, so the total goes to 0 and not down by one.
    stand_.wPraisedTotal = 0;
    showReward(award, REWARD_BOTTLE);
    if (ui_) ui_->updataLikeRewardBtnStatus();
}

void DisplayStandMgr::onReceiveRewardRecord(const DisplayAward& record) {
    if (auto* list = whileOpen(windows_->record)) list->updataRecordData(record);
}

// --- Backgrounds and effects.

void DisplayStandMgr::onReveiveBgAndEffList(const DisplayEffectAndBG& owned) {
    // Uses the two handlers for purchases, as the owned lists come in the same record. The shop is
    // redrawn last, when lists and current choice are both in place.
    onReceiveBuyBg(owned);
    onReceiveBuyEffect(owned);
    stand_.dwBGid = owned.dwCurBG;
    stand_.dwEffid = owned.dwCurEff;
    stand_.iAlphaID = owned.iAlphaID;
    if (auto* shop = whileOpen(windows_->shop)) shop->updateShopData();
}

void DisplayStandMgr::onReceiveBuyBg(const DisplayEffectAndBG& owned) {
    // Replaces the list instead of adding to it, so the answer to a purchase has to carry
    // everything owned.
    backgrounds_ = idsOf(owned.bgList, owned.wBgNum);
}
void DisplayStandMgr::onReceiveBuyEffect(const DisplayEffectAndBG& owned) {
    effects_ = idsOf(owned.effList, owned.wEffNum);
}

// The kind of the item decides which choice is stored; an id of any other kind changes neither.
void DisplayStandMgr::onReceiveSelectBgOrEff(int id, bool isHere) {
    const auto kind = PelkoUtil::GetItemTypeByID(id);
    if (kind == ITEM_STAND_BACKGROUND) stand_.dwBGid = static_cast<uint32_t>(id);
    if (kind == ITEM_STAND_EFFECT) stand_.dwEffid = static_cast<uint32_t>(id);
    if (isHere) changeCurrShowBgOrEff(id);
}

void DisplayStandMgr::onReceiveSelectOpacity(int id, bool isHere) {
    stand_.iAlphaID = id;
    if (isHere) setMapItemOpacity(id);
}
