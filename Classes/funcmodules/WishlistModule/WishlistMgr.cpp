/*
 * Keeps the wish data that the pages draw, and turns what the player does there into requests. A
 * page asks through getWishInfo, getFriendWishInfo or FetchWishSendLog; the matching Update method
 * stores the answer and calls refresh, which redraws the pages that are showing. After a change,
 * the success methods either fetch the slots again or edit the kept data in place. The slots
 * belong to one player at a time and the log to logOwner_, so each is dropped when another
 * player's is wanted.
 */
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"

#include <span>

#include "Classes/framework/Requests.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/VipModule/VipMgr.h"
#include "Classes/funcmodules/WishlistModule/ui/WishLibDialog.h"
#include "Classes/funcmodules/WishlistModule/ui/WishRecordDialogs.h"
#include "Classes/funcmodules/WishlistModule/ui/WishlistDialogs.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"wishes", [](auto&) { pool()->showWishlistDialog(true); }},
                        {"visitedWishes", [](auto&) { pool()->showWishlistFriendMineDialog(true); }}};

uint64_t townShown() {
    return DataManager::getInstance()->getCurrentUid();
}

// Puts one arm into a Wish_Request and sends it. The type_identity_t keeps wish out of the
// deduction, so Arm comes from the member pointer alone and callers can pass a braced list such as
// {.ullUid = uid}.
template <class Arm>
void send(WISH_CMD command, Arm WishRequestParam::*arm, const std::type_identity_t<Arm>& wish) {
    askAndWait<Wish_Request>(command, [&](Wish_Request& request) { request.stRequestParam.*arm = wish; });
}

}  // namespace

WishlistMgr* WishlistMgr::GetInstance() {
    return singleton<WishlistMgr>();
}

WishlistMgr::WishlistMgr() = default;
WishlistMgr::~WishlistMgr() = default;

bool WishlistMgr::Init() {
    // After a lost connection the player is at home again, and the windows about a friend's wishes close.
    const auto leaveFriend = [this](engine::Object*) {
        showWishlistFriendMineDialog(false);
        showWishPoolRecordOfFriendDialog(false);
    };
    // Answers may have been lost with the connection, so everything is fetched again; so it is on a new day.
    const auto beginAnew = [this](engine::Object*) { clearAllCache(); };
    EventDispacher::getInstance()->addEvent(this, leaveFriend, "backHomeFromFriend");
    for (const char* const event : {"loginSuccess", "newDay"})
        EventDispacher::getInstance()->addEvent(this, beginAnew, event);
    return IModuleMgr::Init();
}

// The count is reset separately, since clearAllCache leaves it as it is.
bool WishlistMgr::ResetModuleData() {
    clearAllCache();
    leastWishCount_ = 0;
    return true;
}

// --- Data.

int WishlistMgr::getWishInfoCount() const {
    return static_cast<int>(
        std::ranges::count_if(slots_, [](const CSWishInfo& wish) { return wish.iCommodityID != 0; }));
}

// friendType_ counts from 1 and the array from 0: type 2 reads friendWishes_[1]. The type must be
// 1 or 2.
const std::vector<CSWishInfo>& WishlistMgr::getFriendsCache() const {
    return friendWishes_[static_cast<size_t>(friendType_ - 1)];
}

bool WishlistMgr::isFriendsCacheEmpty() const {
    return areFriendsKnown_[static_cast<size_t>(friendType_ - 1)] && getFriendsCache().empty();
}

// Doesn't redraw: a page that is open keeps its picture until the next refresh. The chosen
// friendType_ stays, too.
void WishlistMgr::clearAllCache() {
    slots_.clear();
    friendWishes_ = {};
    areFriendsKnown_ = {};
    forgetLog();
}

// logOwner_ stays, because FetchWishSendLog has already set it to the new owner when it calls
// this.
void WishlistMgr::forgetLog() {
    log_.clear();
    logTotal_ = 0;
    isLogKnown_ = false;
}

// --- Pages.

template <class Dialog>
void WishlistMgr::showPage(Page page, bool show) {
    // A page is made when it is first shown and then kept. Hiding one that was never made does
    // nothing, so leaveFriend can close windows without knowing whether they exist.
    engine::Ref<WishPage>& dialog = pages_[page];
    if (!dialog && !show) return;
    if (!dialog) dialog = new Dialog;
    dialog->show(show);
}

void WishlistMgr::showWishlistDialog(bool show) {
    showPage<WishlistMineDialog>(ownWishes, show);
}
void WishlistMgr::showWishlistMyFriendDialog(bool show) {
    showPage<WishlistMyFriendDialog>(friendsWishes, show);
}
void WishlistMgr::showWishlistFriendMineDialog(bool show) {
    showPage<WishlistFriendMineDialog>(visitedWishes, show);
}
void WishlistMgr::showWishPoolRecordOfMineDialog(bool show) {
    showPage<WishPoolRecordOfMineDialog>(ownLog, show);
}
void WishlistMgr::showWishPoolRecordOfFriendDialog(bool show) {
    showPage<WishPoolRecordOfFriendDialog>(visitedLog, show);
}

void WishlistMgr::showWishLibDialog() {
    // The library takes in the current slots first, because the dialog reads its entries as it is
    // shown.
    library_.open(slots_);
    madeOnce(libraryDialog_)->show(true);
}

void WishlistMgr::refresh() {
    for (WishPage* page : pages_) {
        if (page && page->isShowing()) page->refresh();
    }
}

// --- Wishes.

void WishlistMgr::getWishInfo(uint64_t uid) {
    // The slots share one owner, so the first tells whose they are. Those of somebody else are
    // cleared before the redraw, so that they don't stand under the wrong name until the answer
    // comes.
    if (!slots_.empty() && slots_.front().ullUid != uid) slots_.clear();
    refresh();
    if (slots_.empty()) fetchWishInfo(uid);
}

void WishlistMgr::fetchWishInfo(uint64_t uid) {
    send(WISH_FETCH, &WishRequestParam::stWishInfo_Request, {.ullUid = uid});
}

// An answer for a window that is closed by now is dropped, since the next window asks anew.
void WishlistMgr::UpdateWishData(const WishInfo_Response& answer) {
    if (std::ranges::none_of(pages_, [](const auto& page) { return whileOpen(page); })) return;
    // The answer may leave out slots, so each one first gets its owner and index and no item. With
    // wishes at bIndex 1 and 4, slots 0, 2 and 3 stay empty but can still be recognised by
    // getWishInfo and delWishSuccess.
    slots_.assign(WishLibrary::slotCount, {});
    for (size_t i = 0; i < slots_.size(); i++) {
        slots_[i].ullUid = townShown();
        slots_[i].bIndex = static_cast<uint8_t>(i);
    }
    for (const CSWishInfo& wish : std::span(answer.astWishInfoList, answer.wNumber)) {
        // An index beyond the slots is dropped; if one comes twice, the later wish wins.
        if (wish.bIndex < slots_.size()) slots_[wish.bIndex] = wish;
    }
    // This also redraws the pages, so it comes after the slots are filled.
    UpdateLeastWishCount(answer.iLeastWishCount);
}

void WishlistMgr::UpdateLeastWishCount(int count) {
    leastWishCount_ = count;
    refresh();
}

void WishlistMgr::addWish(const std::vector<CSWishInfo>& wishes) {
    if (wishes.empty()) return;
    AddWish_Request list;
    // The request has a fixed array: wishes beyond its size aren't sent.
    list.wNumber = static_cast<uint16_t>(std::min(wishes.size(), std::size(list.astWishInfoList)));
    std::copy_n(wishes.begin(), list.wNumber, list.astWishInfoList);
    send(WISH_ADD, &WishRequestParam::stAddWish_Request, list);
}

void WishlistMgr::addWishSuccess() {
    SoundManager::GetInstance()->PlayEffect("sound/WishSuccess.mp3", false);
    addFailed();
}

// Also the second half of addWishSuccess: either way the slots are read anew. In a friend's town
// nothing is fetched, since UpdateWishData would mark empty slots as that friend's.
void WishlistMgr::addFailed() {
    if (isAtHome()) fetchWishInfo(UserData::g_UserId);
}

void WishlistMgr::ShowDelWishBox(int slot) {
    constexpr int question = 158;
    askThen(gameText(question), [slot] {
        send(WISH_DELETE, &WishRequestParam::stDelWish_Request, {.bIndex = static_cast<uint8_t>(slot)});
    });
}

// Empties the slot in place, without a request. The owner is compared as well, because slots_ may
// hold a friend's wishes by now, with the same indices.
void WishlistMgr::delWishSuccess(int slot) {
    for (CSWishInfo& wish : slots_) {
        if (wish.bIndex != slot || wish.ullUid != UserData::g_UserId) continue;
        wish.iCommodityID = 0;
        wish.ullSendUid = 0;
    }
    refresh();
}

void WishlistMgr::awardWish(const CSWishInfo& wish) {
    send(WISH_AWARD, &WishRequestParam::stAwardWish_Request, {.bIndex = wish.bIndex});
}

void WishlistMgr::awardWishSuccess(int slot) {
    constexpr int feed = 14;
    const auto wish = std::ranges::find(slots_, slot, &CSWishInfo::bIndex);
    // The giver is read before the fetch, whose answer replaces the slots. He is 0 if the slot
    // isn't there or nobody has given anything, and then nothing is shared.
    const uint64_t giver = wish == slots_.end() ? 0 : wish->ullSendUid;
    fetchWishInfo(townShown());
    if (giver) ShareMgr::GetInstance()->ShareToOneFriend(feed, giver, nullptr, "");
}

void WishlistMgr::getAchieveCount() {
    ask<Wish_Request>(WISH_ACHIEVE_COUNT);
}

// --- Friends' wishes.

void WishlistMgr::getFriendWishInfo(int friendType) {
    // The type is set before the redraw, so that the pages show the kept list of the new type at
    // once. A list that is empty is asked for again, even if an answer has already said so.
    friendType_ = friendType;
    refresh();
    if (!getFriendsCache().empty()) return;
    send(WISH_FETCH_FRIENDS, &WishRequestParam::stWishFriend_Request,
         {.bFriendType = static_cast<uint8_t>(friendType)});
}

void WishlistMgr::UpdateWishFriendsList(int friendType, const WishFriend_Response& answer) {
    // The type becomes an array index, so others than 1 and 2 are dropped.
    if (friendType < 1 || friendType > 2) return;
    const auto list = static_cast<size_t>(friendType - 1);
    // Set even if no wish passes the filter below; this lets isFriendsCacheEmpty tell an empty
    // list from one still awaited.
    areFriendsKnown_[list] = true;
    friendWishes_[list].clear();
    for (const CSWishInfo& wish : std::span(answer.astWishInfoList, answer.wNumber)) {
        // Keeps what can still be given: slots that hold an item and have no giver yet.
        if (wish.iCommodityID && !wish.ullSendUid) friendWishes_[list].push_back(wish);
    }
    refresh();
}

// Looks up the lowest level that grants the privilege at all. If that is 2, a player of level 1
// gets 2 and one of level 2 gets 0.
int WishlistMgr::vipNeededToGrant() {
    constexpr int privilege = 13;
    const int level = VipMgr::GetInstance()->getFirstLvNotZeroVipByType(privilege);
    return player()->getCurVipLevel() < level ? level : 0;
}

// The first obstacle found is the one the player is told: his VIP level, no wishes left to fulfil,
// an item without a row in the config, then a price he can't pay. The request goes out from the
// question's callback.
void WishlistMgr::ShowGiftWishBox(const CSWishInfo& wish) {
    constexpr int vipNeeded = 145, question = 146, noneLeft = 147, notToBeGiven = 157;
    if (const int level = vipNeededToGrant()) return tell(gameText(vipNeeded, {level}));
    if (leastWishCount_ < 1) return tell(noneLeft);
    const tagWish_Client* const row = config<WishConfigData>().getById(wish.iCommodityID);
    if (!row) return tell(notToBeGiven);
    // A pay type other than gold or hearts is charged as diamonds.
    const bool isKnown = row->iPayType == BASEINFO_TYPE_GOLD || row->iPayType == BASEINFO_TYPE_HEART;
    const Price price{isKnown ? row->iPayType : BASEINFO_TYPE_DIAMOND, row->iPrice};
    const std::string currency = inSentence(PelkoUtil::payTypeStr(price.payType, price.amount));
    if (!price.isInReach()) return tell(gameText(texts::tooFewOf, {currency}));
    // The wish is copied, since the list it came from may be refilled while the question is open.
    // The copy is mutable so that the player can be entered as its giver.
    askThen(gameText(question, {price.amount, currency}), [gift = wish]() mutable {
        gift.ullSendUid = UserData::g_UserId;
        send(WISH_ACHIEVE, &WishRequestParam::stAchieveWish_Request, {.stWishInfo = gift});
    });
}

// Each friend gets one gift at a time: his other wishes leave the list, too.
void WishlistMgr::achieveWishSuccess(const CSWishInfo& wish) {
    constexpr int feed = 13;
    // For the town shown, the slots are fetched again and the gift is shared. Otherwise the gift
    // came from a friends' list, which is cut down here without a request.
    if (wish.ullUid == townShown()) {
        fetchWishInfo(wish.ullUid);
        return ShareMgr::GetInstance()->ShareToOneFriend(feed, wish.ullUid, nullptr, "");
    }
    for (auto& list : friendWishes_)
        std::erase_if(list, [&](const CSWishInfo& other) { return other.ullUid == wish.ullUid; });
    refresh();
}

// --- The log.

void WishlistMgr::FetchWishSendLog() {
    // Stores the new owner and compares the old one: lines of another town's log mustn't be
    // continued.
    if (std::exchange(logOwner_, townShown()) != townShown()) forgetLog();
    const int count = static_cast<int>(log_.size());
    // With 20 of 45 lines here, the next request starts at offset 20; with 45 nothing is sent. A
    // total of 0 may mean that it isn't known, so it doesn't stop the request.
    if (logTotal_ && count >= logTotal_) return;
    send(WISH_FETCH_LOG, &WishRequestParam::stFetchWishSend_Request,
         {.ullUid = townShown(), .wOffset = static_cast<uint16_t>(count)});
}

void WishlistMgr::UpdateWishRecordFetchList(const FetchWishSend_Response& answer) {
    isLogKnown_ = true;
    logTotal_ = answer.wTotalNumber;
    const size_t count = log_.size();
    const WishSendList& list = answer.stWishSendList;
    for (size_t i = 0; i < list.bNumber; i++) {
        // Lines already here are overwritten, so an answer that overlaps doubles nothing. With 20
        // lines, an offset of 15 and 10 new ones, places 15 to 19 are replaced and 20 to 24
        // appended.
        const size_t place = answer.wOffset + i;
        place < count ? log_[place] = list.astWishSend[i] : log_.emplace_back(list.astWishSend[i]);
    }
    refresh();
}
