// The wish pools: friends fulfil what the player wishes for, and have wishes of their own every day.
#include <algorithm>
#include <span>

#include "Classes/funcmodules/WishlistModule/Wishlist.records.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Chat.h"
#include "server/Friends.h"
#include "server/Promises.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Warehouse.h"
#include "server/Wishes.h"
#include "server/Wishes.records.h"

using namespace PelkoProtocol;
using server::Today;

namespace server::wishes {

// Results of a request, where 0 means success: noRoom when the warehouse can't take a gift, isOver
// when the wish to be granted is no longer open as it was asked for.
constexpr int noRoom = 4, isOver = 9101;

// Each slot carries its own index, because a wish is sent to the client without its place in the
// array. Whoever empties a slot must keep bIndex, as takeGift and remove do.
void beginWishes(WishState& state) {
    for (uint8_t slot = 0; slot < std::size(state.astWish); slot++) state.astWish[slot].bIndex = slot;
}

WishState& wishesOf(Call& call) {
    auto& state = call.player.state<WishState>(beginWishes);
    // A new day forgets the grants of the day before by setting the count alone: entries of
    // astGranted from bGranted on are never read. The player's own wishes and the log stay as they
    // are.
    if (isNewDay(call, state.dwDay)) state.bGranted = 0;
    return state;
}

// How many wishes of others the player may still fulfil today. VIPs have more, the higher their level.
int grantsLeft(Call& call) {
    constexpr int privilege = 13;
    const VIPConfigData& vip = server::tables().vip;
    const int level = vip.getVipLevelByRechargeValue(server::attribute(call.player, server::everPaid));
    const auto row = vip.getVIPPrivilegeByType(privilege);
    // This also guards the index below. Level 1 reads astLevel[0], so level 0 or a level beyond
    // the row must not get there; both grant nothing.
    if (level < 1 || level > row.bLevelNum) return 0;
    return Today(call).left(Daily::grantedWishes, row.astLevel[level - 1].iValue);
}

// Picks by remainder, so the same chance gives the same commodity as long as the library doesn't
// change. With 7 entries, a chance of 23 takes the entry at 2. An empty library gives 0, which
// stands for no wish.
int somethingToWishFor(uint64_t chance) {
    const auto& library = server::tables().wishes.getWishLibInfos();
    return library.empty() ? 0 : library[chance % library.size()].iCommodityID;
}

// Each person has two open wishes a day, and one that somebody else has fulfilled.
std::vector<CSWishInfo> wishesOf(Call& call, const Person& person) {
    const WishState& state = wishesOf(call);
    std::vector<CSWishInfo> wishes;
    for (uint8_t slot = 0; slot < 3; slot++) {
        // Nothing of a person's wishes is stored: they are worked out from uid, day and slot, so
        // each call on the same day gives the same ones. For uid 100 on day 10 the three chances
        // are 510, 512 and 514. Slot 2 takes its giver from the indices 4 to 23, so there must be
        // at least 24 people.
        CSWishInfo wish{.ullUid = person.uid,
                        .bIndex = slot,
                        .iCommodityID = somethingToWishFor(person.uid * 5 + state.dwDay + slot * 2u),
                        .ullSendUid = slot == 2 ? server::people()[person.uid % 20 + 4].uid : 0};
        // Lays today's grants over the computed wishes. Uid and slot together identify a wish; one
        // that matches gets the player as its giver and so counts as fulfilled.
        for (const CSWishInfo& granted : std::span(state.astGranted, state.bGranted)) {
            if (granted.ullUid == wish.ullUid && granted.bIndex == wish.bIndex)
                wish.ullSendUid = call.player.uid();
        }
        wishes.push_back(wish);
    }
    return wishes;
}

void fetch(Call& call, const Wish_Request& request, Wish_Response& response) {
    const uint64_t uid = request.stRequestParam.stWishInfo_Request.ullUid;
    WishInfo_Response& answer = response.stResponseParam.stWishInfo_Response;
    answer.iLeastWishCount = grantsLeft(call);
    // The player's own slots are stored without a uid, so the one that was asked for is written
    // into the copy. Empty slots are left out, which is why the client has to go by bIndex and not
    // by the position in the list.
    const auto add = [&](CSWishInfo wish) {
        wish.ullUid = uid;
        if (wish.iCommodityID) answer.astWishInfoList[answer.wNumber++] = wish;
    };
    // A uid that is neither the player nor a known person gets an empty list, but still the count
    // of grants left.
    if (uid == call.player.uid()) {
        for (const CSWishInfo& wish : wishesOf(call).astWish) add(wish);
    } else if (const Person* const person = server::personWithUid(uid)) {
        for (const CSWishInfo& wish : wishesOf(call, *person)) add(wish);
    }
}

void fetchFriends(Call& call, const Wish_Request& request, Wish_Response& response) {
    const bool ofPlatform = request.stRequestParam.stWishFriend_Request.bFriendType == 1;
    WishFriend_Response& answer = response.stResponseParam.stWishFriend_Response;
    answer.iLeastWishCount = grantsLeft(call);
    for (const Person& person : server::people()) {
        // The first test drops whoever is of the other kind than the one asked for: platform
        // friends for type 1, all other friends for any other type.
        if ((person.tie == Tie::platformFriend) != ofPlatform || !server::isFriend(call, person)) continue;
        for (const CSWishInfo& wish : wishesOf(call, person)) {
            // Fulfilled wishes are left out here, unlike in fetch. Once the list is full, the
            // remaining wishes are dropped without an error.
            if (!wish.ullSendUid && answer.wNumber < std::size(answer.astWishInfoList))
                answer.astWishInfoList[answer.wNumber++] = wish;
        }
    }
}

// Soon a friend fulfils the player's first open wish. When enough have been fulfilled today, it happens tomorrow.
void beGenerousLater(Call& call) {
    constexpr int thinking = 15, enough = 2;
    // One promise at a time is enough, however many wishes are added, because the promise's
    // handler calls this again after each gift.
    if (server::promised(call, Promise::grantsWish)) return;
    // The seconds until the day ends. With a day of 86400 seconds and 80000 of them gone, that is
    // 6400, so the next gift comes after 6415 seconds, shortly after the day's count has begun
    // anew.
    const auto untilTomorrow = static_cast<int>(server::secondsADay - call.now % server::secondsADay);
    const bool isLeft = Today(call).left(Daily::fulfilledWishes, enough);
    server::promise(call, thinking + (isLeft ? 0 : untilTomorrow), Promise::grantsWish);
}

// Shows the player his wishes anew without being asked, unless he is in another town.
void tellWishes(Call& call) {
    if (server::airport(call).ullVisited) return;
    // Goes through fetch with the player's own uid, so the notice has the same content as an
    // answer to a request.
    Wish_Request request{.bCommand = WISH_FETCH};
    request.stRequestParam.stWishInfo_Request.ullUid = call.player.uid();
    Wish_Response notice{.bCommand = WISH_FETCH};
    fetch(call, request, notice);
    call.tell(notice);
}

// The request is ignored, so tellGifts can call this with an empty one. A slot counts from the
// moment it has a giver until its gift is taken.
void countGifts(Call& call, const Wish_Request&, Wish_Response& response) {
    const auto waiting =
        std::ranges::count_if(wishesOf(call).astWish, [](const CSWishInfo& wish) { return wish.ullSendUid != 0; });
    response.stResponseParam.stWishAchieveCount_Response.bWishAchieveCount = static_cast<uint8_t>(waiting);
}

// The mark on the way to the wishes follows the gifts that wait, wherever the player is.
void tellGifts(Call& call) {
    Wish_Response notice{.bCommand = WISH_ACHIEVE_COUNT};
    countGifts(call, {}, notice);
    call.tell(notice);
}

// Runs when the promise falls due: fulfils the first open wish, logs it, tells the client and
// promises the next. Without an open wish it ends early and promises nothing; add starts the chain
// again.
const Promised wishes(Promise::grantsWish, [](Call& call, uint64_t, int) {
    WishState& state = wishesOf(call);
    const auto open = std::ranges::find_if(
        state.astWish, [](const CSWishInfo& wish) { return wish.iCommodityID && !wish.ullSendUid; });
    if (open == std::end(state.astWish)) return;
    // Must come before beGenerousLater at the end, which reads this count. After the second gift
    // of a day it finds none left and waits for tomorrow.
    Today(call).count(Daily::fulfilledWishes);
    constexpr const char* news[] = {"One of your wishes has come true. Have a look at them!",
                                    "What you wished for was in my cupboard. It is waiting among your wishes!",
                                    "A gull has told me one of your wishes. It has come true!",
                                    "I had two of what you wished for. Now we have one each!{1}"};
    const Person& giver = server::nextFriend(call);
    open->ullSendUid = giver.uid;
    WishSendList& log = state.stLog;
    // The newest gift stands first. The number grows before the shift, so that the last entry has
    // somewhere to go: from A, B it becomes 3, the shift moves both up by one and the new gift
    // takes index 0. When the log is full the number stays and the oldest entry falls out.
    log.bNumber = static_cast<uint8_t>(std::min<size_t>(log.bNumber + 1u, std::size(log.astWishSend)));
    std::shift_right(log.astWishSend, log.astWishSend + log.bNumber, 1);
    log.astWishSend[0] = {.dwIndex = call.now,
                          .ullSender = giver.uid,
                          .iCommodityID = open->iCommodityID,
                          .iTimeStamp = static_cast<int32_t>(call.now)};
    // Both notices read the state, so they have to follow the change to the slot.
    tellWishes(call);
    tellGifts(call);
    server::writeToPlayer(call, giver, news[(giver.uid + dayOf(call)) % std::size(news)]);
    beGenerousLater(call);
});

void add(Call& call, const Wish_Request& request, Wish_Response& response) {
    const AddWish_Request& list = request.stRequestParam.stAddWish_Request;
    WishState& state = wishesOf(call);
    // Checks the whole list before anything is written, so one bad entry leaves all the slots as
    // they were.
    for (const CSWishInfo& wish : std::span(list.astWishInfoList, list.wNumber)) {
        // The range is tested first, as the index comes from the client. A slot whose gift still
        // waits is not free: it keeps its commodity until the gift is taken.
        const bool isFree = wish.bIndex < std::size(state.astWish) && !state.astWish[wish.bIndex].iCommodityID;
        const auto& library = server::tables().wishes.getWishLibInfos();
        if (!isFree || !std::ranges::count(library, wish.iCommodityID, &WishlibInfo::iCommodityID)) {
            response.iResult = refused;
            return;
        }
    }
    for (const CSWishInfo& wish : std::span(list.astWishInfoList, list.wNumber))
        state.astWish[wish.bIndex].iCommodityID = wish.iCommodityID;
    // Counts as one piece of work for the quests, however many wishes the request holds. An empty
    // list counts for nothing.
    if (list.wNumber) didWork(call, QuestWork::makeWish);
    beGenerousLater(call);
}

// Returns null for an index out of range and for an empty slot. Otherwise the pointer leads into
// the player's state, so callers change the wish itself.
CSWishInfo* slotOf(Call& call, uint8_t index) {
    WishState& state = wishesOf(call);
    return index < std::size(state.astWish) && state.astWish[index].iCommodityID ? &state.astWish[index] : nullptr;
}

// Puts what a friend has given into the warehouse. Returns 0, or the reason why not.
int takeGift(Call& call, CSWishInfo& wish) {
    Warehouse warehouse(call);
    // Room is checked before anything changes. If there is none, the wish keeps its giver and the
    // gift can be taken later.
    if (warehouse.room() < 1) return noRoom;
    warehouse.add(wish.iCommodityID, 1);
    warehouse.tellChanges();
    // Commodity and giver become 0, which frees the slot for a new wish; only the index is kept.
    wish = {.bIndex = wish.bIndex};
    return 0;
}

// A wish that he gives up may have been fulfilled already.
void remove(Call& call, const Wish_Request& request, Wish_Response& response) {
    const uint8_t index = request.stRequestParam.stDelWish_Request.bIndex;
    response.stResponseParam.stDelWish_Response.bIndex = index;
    CSWishInfo* const wish = slotOf(call, index);
    if (!wish) {
        response.iResult = refused;
    } else if (wish->ullSendUid) {
        // A fulfilled wish is not thrown away: its gift goes to the warehouse first. If that has
        // no room, the wish stays and the client gets noRoom.
        response.iResult = takeGift(call, *wish);
        tellGifts(call);
    } else {
        *wish = {.bIndex = index};
    }
}

void collect(Call& call, const Wish_Request& request, Wish_Response& response) {
    CSWishInfo* const wish = slotOf(call, request.stRequestParam.stAwardWish_Request.bIndex);
    // An empty slot and a wish without a giver are both refused.
    response.iResult = wish && wish->ullSendUid ? takeGift(call, *wish) : refused;
}

// Whoever grants a wish is thanked, and becomes more charming.
void thank(Call& call, const Person& person, uint8_t index) {
    constexpr int charm = 3;
    constexpr const char* thanks[] = {"You have granted my wish! How charming of you.{1}",
                                      "A parcel from you! I have been wishing for that all week.",
                                      "Everybody here says how charming you are. I say it loudest!",
                                      "It came true! And I had told only you and my cat.",
                                      "Thank you! Now I need something new to wish for.{1}"};
    give(call, server::charm, charm);
    // The slot is part of the sum so that two wishes of one person, granted on the same day, bring
    // different thanks.
    server::writeToPlayer(call, person, thanks[(person.uid + index + dayOf(call)) % std::size(thanks)]);
}

void grant(Call& call, const Wish_Request& request, Wish_Response& response) {
    const CSWishInfo& asked = request.stRequestParam.stAchieveWish_Request.stWishInfo;
    const Person* const person = server::personWithUid(asked.ullUid);
    const auto* const row = server::tables().wishes.getById(asked.iCommodityID);
    WishState& state = wishesOf(call);
    // Dereferences person, so it may run only after the null check below. The wishes are worked
    // out anew instead of believing the request: a commodity from yesterday's list no longer
    // matches and gives isOver.
    const auto isOpen = [&] {
        const std::vector<CSWishInfo> wishes = wishesOf(call, *person);
        const auto wish = std::ranges::find(wishes, asked.bIndex, &CSWishInfo::bIndex);
        return wish != wishes.end() && wish->iCommodityID == asked.iCommodityID && !wish->ullSendUid;
    };
    if (!person || !row) {
        response.iResult = refused;
    } else if (!isOpen()) {
        response.iResult = isOver;
    } else if (!grantsLeft(call) || state.bGranted == std::size(state.astGranted)) {
        response.iResult = noMoreToday;
    } else {
        // Paying comes last, so that nothing is taken for a grant that another check turns down.
        // The check before it also keeps the write to astGranted within its bounds.
        response.iResult = pay(call, row->iPayType, row->iPrice);
    }
    if (response.iResult) return;
    state.astGranted[state.bGranted++] = asked;
    Today(call).count(Daily::grantedWishes);
    // Read after the grant has been counted, so the client gets the number that is left now.
    response.stResponseParam.stAchieveWish_Response.iLeastWishCount = grantsLeft(call);
    thank(call, *person, asked.bIndex);
}

void log(Call& call, const Wish_Request& request, Wish_Response& response) {
    const FetchWishSend_Request& wish = request.stRequestParam.stFetchWishSend_Request;
    FetchWishSend_Response& answer = response.stResponseParam.stFetchWishSend_Response;
    std::vector<WishSend> gifts;
    // A known person has no stored log: it is made up of the wishes fulfilled today, with the slot
    // as index and the start of the day as time. Any other uid gets the player's own log.
    if (const Person* const person = server::personWithUid(wish.ullUid)) {
        for (const CSWishInfo& granted : wishesOf(call, *person)) {
            if (granted.ullSendUid)
                gifts.push_back({.dwIndex = granted.bIndex,
                                 .ullSender = granted.ullSendUid,
                                 .iCommodityID = granted.iCommodityID,
                                 .iTimeStamp = static_cast<int32_t>(dayOf(call) * secondsADay)});
        }
    } else {
        const WishSendList& own = wishesOf(call).stLog;
        gifts.assign(own.astWishSend, own.astWishSend + own.bNumber);
    }
    // The total is that of the whole log, while the entries start at the offset. Of 5 gifts with
    // offset 3, the answer says 5 and holds the last two. An offset past the end gives no entries.
    answer.wTotalNumber = static_cast<uint16_t>(gifts.size());
    answer.wOffset = wish.wOffset;
    for (size_t i = wish.wOffset; i < gifts.size(); i++)
        answer.stWishSendList.astWishSend[answer.stWishSendList.bNumber++] = gifts[i];
}

// Ties each command to its handler; all handlers share one signature. WISH_LEAST_COUNT has no
// entry, as the function below sends it unasked.
const Answer answers[] = {{WISH_FETCH, fetch},   {WISH_FETCH_FRIENDS, fetchFriends},
                          {WISH_ADD, add},       {WISH_DELETE, remove},
                          {WISH_AWARD, collect}, {WISH_ACHIEVE, grant},
                          {WISH_FETCH_LOG, log}, {WISH_ACHIEVE_COUNT, countGifts}};

}  // namespace server::wishes

// Sends the number of grants without any wishes. It is worked out at each call, so it follows what
// the player has paid and granted so far.
void server::tellGrantsLeft(Call& call) {
    Wish_Response notice{.bCommand = WISH_LEAST_COUNT};
    notice.stResponseParam.stLeastWishCount_Response.iLeastWishCount = wishes::grantsLeft(call);
    call.tell(notice);
}
