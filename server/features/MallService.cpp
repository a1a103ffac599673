// A mall's customers: where they come from, what they buy, and the important ones among them. All is decided here.
// The game shows the same customers by the same rules (rules/MallRules.h).
#include <algorithm>
#include <random>
#include <utility>

#include "Classes/innergame/mall/MapModule/MallPathFindingMgr.h"
#include "data/DailyLimits.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Guild.h"
#include "server/Mall.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Malls;
using server::Today;

namespace server::mallService {

// The limit of 20 holds for customers who arrive with time. Those that are bought or called by
// letter are added on top and may exceed it.
constexpr int mostCustomers = 20, customersAService = 7;
constexpr int noCustomers = 13801, noGoods = 13809;  // numbers of refusals
constexpr int wantsPath = 34045;  // a refusal; the game then asks again and adds the customers' path
// When a service begins at most this many seconds after the end of the last one, the shelves are filled first.
constexpr uint32_t goesOn = 10;

// How many goods ordinary customers want on average. In a popular mall it is more, so that better shelves pay. But
// they come less often then: who greets them for hours earns no more by it, only who looks in now and then.
int usualWish(Call& call, int mallId) {
    // Prestige levels 1 to 4 give 2 goods, levels 5 to 8 give 3, because the division drops the
    // remainder. An unknown mall counts as an unpopular one.
    constexpr int levelsForMore = 4, atFirst = 2;
    const Mall* const mall = Malls(call).find(mallId);
    return atFirst + (mall ? (mall->stMallOneBaseInfo.bPrestigeLevel - 1) / levelsForMore : 0);
}

// The interval grows in step with the wish: 60 seconds at 2 goods, 90 at 3. So the demand that
// arrives is one good in 30 seconds at any level.
uint32_t secondsACustomer(Call& call, int mallId) {
    constexpr int secondsAWish = 30;
    return static_cast<uint32_t>(secondsAWish * usualWish(call, mallId));
}

// --- The number of customers who wait.

MallCustomerInfo customersOf(Call& call, int mallId) {
    // This call has to come first. It moves dwCounted forward to less than one interval before
    // now, so the unsigned subtraction on the next line gives 1 up to a whole interval. With an
    // older dwCounted it could wrap round to a huge number.
    const int now = server::customersWaiting(call, mallId);
    const uint32_t untilNext = server::nextCustomerAt(call, mallId) - call.now;
    // The two times answer different questions: when the number grows again, which is 0 once the
    // mall is full, and when somebody can be greeted at all, which is 0 as soon as one customer
    // waits.
    return {.bMallID = static_cast<uint8_t>(mallId),
            .iMaxCustomerCount = mostCustomers,
            .iNowCustomerCount = now,
            .dwLeastUpdateTime = now >= mostCustomers ? 0 : untilNext,
            .dwLeastWelCustomerTime = now ? 0 : untilNext};
}

// Sends the number without being asked. Whatever changes it apart from the passing of time has to
// call this afterwards, as purchases, letters and services do.
void tellCustomers(Call& call, int mallId) {
    server::tellMall(call, MALL_NOTIFY_CUSTOMERS,
                     [&](auto& param) { param.stNotifyCustomerInfoRsp = customersOf(call, mallId); });
}

// The game asks for them each time the player comes into a mall.
void customers(Call& call, const Mall_Request& request, Mall_Response& response) {
    const uint8_t mallId = request.stParam.bCustomerInfoReq;
    // Remembers where the player is, because "buy what is missing" counts the room on the shelves
    // of this mall. An unknown id leaves the remembered mall as it was.
    if (Malls(call).find(mallId)) call.player.state<EnteredMall>().bMallID = mallId;
    response.stParam.stCustomerInfoRsp = customersOf(call, mallId);
}

// --- More customers, for diamonds.

constexpr int purchasesADay = 5, wishesAPurchase = 20;

// The price rises with the day's purchases: the third one, with 2 bought before, has id 3 and
// costs 15 diamonds. It brings 20 goods' worth of customers, rounded down: 10 customers who want 2
// goods, or 6 who want 3.
BuyCustomerItem offerOf(Call& call, const Today& today, int mallId) {
    const int bought = today.times(Daily::boughtMallCustomers);
    return {.iID = bought + 1,
            .iCustomerCount = wishesAPurchase / usualWish(call, mallId),
            .iDiamond = 5 * (bought + 1)};
}

void offer(Call& call, const Mall_Request& request, Mall_Response& response) {
    const int mallId = request.stParam.bBuyCustomerInfoReq;
    const Today today(call);
    response.stParam.stBuyCustomerInfoRsp = {
        .dwLeastBuyCustomerNum = static_cast<uint32_t>(today.left(Daily::boughtMallCustomers, purchasesADay)),
        .stBuyCustomerItem = offerOf(call, today, mallId)};
}

void buyCustomers(Call& call, const Mall_Request& request, Mall_Response& response) {
    Today today(call);
    // The offer is worked out again from the server's own count, not taken from the request. It
    // must be read before the purchase is counted, or the player would pay the price of the next
    // one.
    const BuyCustomerItem item = offerOf(call, today, request.stParam.stBuyCustomerReq.bMallID);
    const int left = today.left(Daily::boughtMallCustomers, purchasesADay);
    response.iResult = left ? pay(call, server::diamonds, item.iDiamond) : noMoreToday;
    if (response.iResult) return;
    today.count(Daily::boughtMallCustomers);
    // customersWaiting first adds those who have come by now and then returns a reference into the
    // player's state, so the sum is stored at once.
    server::customersWaiting(call, request.stParam.stBuyCustomerReq.bMallID) += item.iCustomerCount;
    tellCustomers(call, request.stParam.stBuyCustomerReq.bMallID);
}

// --- More customers, for love letters.

constexpr int letters = 4, lettersADay = 5, freeRefreshes = 2, lettersLast = 3600;
constexpr int finest = 4, dealsUntilFinest = 5;  // a letter of that star comes at the latest with the fifth deal
constexpr int stamps = 18;                       // the id of an attribute; one of them pays for new letters

// Deals a new hand and starts its hour. The letters are the first rows of a shuffled table; if the
// finest star isn't among them too often in a row, one is swapped in. Deals by refresh and deals
// by time count alike.
void newLetters(Call& call, MallState& state) {
    // The old deadline is part of the seed, so this has to run before dwNewLetters is overwritten
    // below. The player's id lets players who are dealt letters in the same second get different
    // ones.
    std::mt19937 chance(call.now + state.dwNewLetters + static_cast<uint32_t>(call.player.uid()));
    std::vector<int> rows;
    // Finds the rows by counting up from 1 until an id is missing, so the ids in the table have to
    // be without gaps. A row behind a gap would not be dealt.
    while (server::tables().malls.GetLoveExchangeByID(static_cast<int>(rows.size()) + 1))
        rows.push_back(static_cast<int>(rows.size()) + 1);
    std::ranges::shuffle(rows, chance);
    const auto found = std::ranges::find_if(
        rows, [](int id) { return server::tables().malls.GetLoveExchangeByID(id)->bStar == finest; });
    // The counter grows only when the shuffle itself put no finest letter among the first four,
    // because || skips its right side otherwise. After 4 plain deals the fifth raises it to 5, and
    // the swap is forced.
    const bool isDealt = found - rows.begin() < letters || ++state.bPlainDeals >= dealsUntilFinest;
    if (isDealt && found != rows.end()) {
        // The remainder picks the slot: a letter found at index 9 goes to slot 1. One that already
        // lies in the first four is swapped with itself and stays.
        std::iter_swap(rows.begin() + (found - rows.begin()) % letters, found);
        state.bPlainDeals = 0;
    }
    // A table with fewer than four rows gives a shorter hand, and bLetters then bounds what is
    // listed and what can be written.
    state.bLetters = static_cast<uint8_t>(std::min<size_t>(letters, rows.size()));
    // Whole entries are replaced, so the mark that a letter has been used doesn't pass to its
    // successor.
    for (int i = 0; i < state.bLetters; ++i) state.astLetter[i] = {.iLoveImpelID = rows[static_cast<size_t>(i)]};
    state.dwNewLetters = call.now + lettersLast;
}

// A template because the first look and a refresh answer with different types that share these
// fields.
template <class Told>
void listLetters(Call& call, Told& told) {
    MallState& state = Malls(call).state();
    // Letters expire without a timer: the first listing after the deadline deals the new ones. It
    // has to happen before the fields below are filled.
    if (state.dwNewLetters <= call.now) newLetters(call, state);
    const Today today(call);
    // Counts down to the certain finest letter: 5 right after one was dealt, 1 after four plain
    // deals, which means that the next deal brings it.
    told.bMissTimesSpeStarLevel = static_cast<uint8_t>(dealsUntilFinest - state.bPlainDeals);
    told.wRemainTimes = static_cast<uint16_t>(today.left(Daily::mallLetterRefreshes, freeRefreshes));
    told.wBuyTimes = static_cast<uint16_t>(today.times(Daily::boughtMallLetterRefreshes));
    told.dwRemainRefreshSeconds = server::secondsUntil(state.dwNewLetters, call.now);
    told.bNumber = state.bLetters;
    std::copy_n(state.astLetter, state.bLetters, told.astLoveImpelBaseInfo);
}

void showLetters(Call& call, const Mall_Request&, Mall_Response& response) {
    FetchLoveImpelInfoRsp& told = response.stParam.stFetchLoveImpelInfoRsp;
    listLetters(call, told);
    told.iLoveBuyConsumerRemTimes = Today(call).left(Daily::mallLetters, lettersADay);
}

void refreshLetters(Call& call, const Mall_Request& request, Mall_Response& response) {
    Today today(call);
    Malls malls(call);
    const auto& limits = server::tables().limits;
    switch (request.stParam.stRefreshLoveImpelReq.bRefreshType) {
        case MALL_LOVE_FREE:
            // A refusal in iResult also keeps the refresh from being counted. The same pattern
            // serves the purchase with diamonds below.
            if (!today.left(Daily::mallLetterRefreshes, freeRefreshes)) response.iResult = noMoreToday;
            if (!response.iResult) today.count(Daily::mallLetterRefreshes);
            break;
        case MALL_LOVE_BY_PROP:
            response.iResult = pay(call, stamps, 1);
            break;
        case MALL_LOVE_BY_DIAMONDS: {
            const int bought = today.times(Daily::boughtMallLetterRefreshes);
            // The price depends on how many refreshes were bought today before this one, so it is
            // looked up before the count goes up.
            const int price = limits.getCostByTypeAndTimes(dailyLimits::letterRefreshes, bought);
            const bool isOver = bought >= limits.getBuyTimesLimitByType(dailyLimits::letterRefreshes);
            // The limit is tested before paying, so a player who has reached it loses no diamonds.
            response.iResult = isOver ? noMoreToday : pay(call, server::diamonds, price);
            if (!response.iResult) today.count(Daily::boughtMallLetterRefreshes);
            break;
        }
        default:
            response.iResult = refused;
    }
    if (response.iResult) return;
    // This moves the deadline an hour ahead, so listLetters finds it in the future and doesn't
    // deal a second time.
    newLetters(call, malls.state());
    listLetters(call, response.stParam.stRefreshLoveImpelRsp);
}

void writeLetter(Call& call, const Mall_Request& request, Mall_Response& response) {
    const LoveBuyCustomerReq& wish = request.stParam.stLoveBuyCustomerReq;
    Today today(call);
    Malls malls(call);
    MallState& state = malls.state();
    const int index = wish.iLoveImpelIndex;
    // The index comes from the request and is checked against the hand before it is used on the
    // array. The order of the conditions matters for that. A letter can be written once.
    const bool isOpen = index >= 0 && index < state.bLetters && !state.astLetter[index].bIsBuyed;
    const auto* row =
        isOpen ? server::tables().malls.GetLoveExchangeByID(state.astLetter[index].iLoveImpelID) : nullptr;
    // Stays the answer unless something below replaces it. Too few hearts therefore also end in
    // this refusal, as the result of pay is only tested, not passed on.
    response.iResult = refused;
    if (!row) return;
    if (!today.left(Daily::mallLetters, lettersADay)) {
        response.iResult = noMoreToday;
    } else if (!pay(call, server::hearts, row->dwHeart)) {
        // Reached only after the hearts are paid. The letter is marked as used in the same step,
        // so that it can't bring its customers again.
        today.count(Daily::mallLetters);
        state.astLetter[index].bIsBuyed = 1;
        server::customersWaiting(call, wish.bMallID) += row->dwCustomerNum;
        tellCustomers(call, wish.bMallID);
        response.iResult = 0;
        response.stParam.stLoveBuyCustomerRsp = {
            .iLoveImpelIndex = index, .iLoveBuyConsumerRemTimes = today.left(Daily::mallLetters, lettersADay)};
    }
}

// --- The service.

struct Guest {
    // An ordinary customer's id or that of an important guest. Both are looked up in the same
    // table of customers for their picture.
    int id;
    // The types of goods he accepts, compared with the class of a shelf.
    std::vector<int32_t> wanted;
    // How many goods he wants before the service. It isn't lowered while he shops, so the answer
    // can still name the full wish.
    int demand;
};

// The ordinary customers of a service. Nobody comes both as one of them and as an important guest.
std::vector<Guest> usualGuests(Call& call, const Mall& mall, const std::vector<Guest>& special) {
    const MallOneBaseInfo& values = mall.stMallOneBaseInfo;
    // The mall and its prestige level decide who may come. Without a row for them there are no
    // ordinary guests, and nobody is taken from those who wait.
    const auto* chapter = server::tables().malls.GetMallChapterCfg(values.bMallID, values.bPrestigeLevel);
    std::vector<Guest> guests;
    if (!chapter) return guests;
    // Compares pictures rather than ids, since several customers may look the same. Equal ids give
    // equal pictures, even if the table doesn't know them, so an important guest's own id is
    // removed as well.
    const auto faceOf = [](int id) {
        const auto* customer = server::tables().mallCustomers.GetCustomerCfgByID(id);
        return customer ? customer->dwPicID : 0;
    };
    std::vector<tagMallGuest> people(chapter->astCustomer, chapter->astCustomer + chapter->bCustomerNum);
    for (const Guest& guest : special)
        std::erase_if(people, [&](auto& person) { return faceOf(person.dwCustomerID) == faceOf(guest.id); });
    // The loop below takes remainders by the number of people, which must not be 0.
    if (people.empty()) return guests;
    std::mt19937 chance(call.now);
    std::ranges::shuffle(people, chance);
    // At most 7 come at once, and no more than wait. For an important guest this may be 0; he then
    // comes alone.
    const int count = std::min<int>(server::customersWaiting(call, values.bMallID), customersAService);
    const int wish = usualWish(call, values.bMallID);
    for (int i = 0; i < count; ++i) {
        // When more customers come than there are different people, the shuffled list starts
        // again: of 5 people, the first two come twice in a group of 7.
        const int id = people[i % people.size()].dwCustomerID;
        const auto* customer = server::tables().mallCustomers.GetCustomerCfgByID(id);
        if (!customer) continue;
        // The wish varies by one around the average: 1 to 3 goods for an average of 2. As the
        // average is at least 2, nobody comes wanting nothing.
        guests.push_back({id,
                          {customer->aiGoodsType, customer->aiGoodsType + customer->bGoodsTypeNum},
                          wish + static_cast<int>(chance() % 3) - 1});
    }
    // Uses up the customers, so this function may run only once it is certain that the service
    // takes place. Service::play calls it after its last refusal.
    server::customersWaiting(call, values.bMallID) -= count;
    return guests;
}

// What a service did for the mall.
struct Outcome {
    // The gold is the plain value of the goods sold; the bonus for luxury is added in reward. A
    // customer counts as served only if he got his whole wish.
    int gold = 0, served = 0, bought = 0;
    std::vector<int> unhappy;  // the ids of the customers
    int specialLacks = 0;      // how many goods the important guest didn't get
};

// Copies shelves and guests into the types of the shared rules, lets those play the service, and
// reads the result from what has changed in the copies. The sales are then written back to the
// mall.
Outcome serve(Mall& mall, const MallMapData& map, const std::vector<engine::Point>& path,
              const std::vector<Guest>& guests, int specialId) {
    std::vector<mall::Shelf> shelves;
    for (const MallShelf& shelf : Malls::shelves(mall)) {
        const auto* item = server::tables().malls.GetItemConfigByID(shelf.iID);
        const MallItemPosInfo& at = shelf.stPosition;
        const engine::Point tile{static_cast<float>(at.bXPos), static_cast<float>(at.bYPos)};
        shelves.push_back({.place = mall::placed(*item, tile, at.bDirect),
                           .type = item->bSubType,
                           .goods = shelf.wGoodsNumber,
                           .supply = Malls::limits(shelf).supply});
    }
    std::vector<mall::Customer> customers;
    // The rules lower the demand in this copy, so afterwards it holds what a customer still lacks.
    for (const Guest& guest : guests) customers.push_back({guest.wanted, guest.demand});
    mall::serve(path, map.exit(), shelves, customers);

    Outcome outcome;
    for (size_t i = 0; i < shelves.size(); ++i) {
        // Relies on Malls::shelves giving the shelves in the order of astMallShelf, because index
        // i joins a shelf to its copy.
        MallShelf& shelf = mall.astMallShelf[i];
        // What is gone from the copy has been sold: 12 goods before and 5 after make 7.
        const int sold = shelf.wGoodsNumber - shelves[i].goods;
        const auto* goods = server::tables().malls.GetGoodsConfigByID(shelf.iGoodsID);
        if (goods) outcome.gold += sold * goods->dwValue;
        outcome.bought += sold;
        // The kind of goods stays noted even on a shelf that is now empty. Malls::restock looks
        // for that kind first.
        shelf.wGoodsNumber = static_cast<uint16_t>(shelves[i].goods);
    }
    for (size_t i = 0; i < guests.size(); ++i) {
        // The id is enough to find the important guest, because usualGuests has removed everybody
        // with his picture.
        if (guests[i].id == specialId) outcome.specialLacks = customers[i].demand;
        if (customers[i].demand) {
            outcome.unhappy.push_back(guests[i].id);
        } else {
            ++outcome.served;
        }
    }
    return outcome;
}

// Leaves out amounts of 0 and drops what no longer fits into the list. Equal ids aren't merged, so
// gold from the service and gold from a guest may stand as two entries.
void add(ItemList& list, int id, int count) {
    if (count && list.wNumber < std::size(list.astItem))
        list.astItem[list.wNumber++] = {.iItemID = id, .iItemNumber = count};
}

// The more luxury the mall has, the more gold and experience a service brings. The first levels add less than a
// point of experience, so it is rounded up.
void reward(const Mall& mall, const Outcome& outcome, ServiceMallRsp& told) {
    const auto* luxury =
        server::tables().malls.GetLuxuryConfigByLevel(mall.stMallOneBaseInfo.iHistoryMaxLuxuryLevel);
    // Both are percentages. With a gold bonus of 15, sales of 200 bring 230 gold. Without a row
    // for the luxury level there is no bonus.
    const int goldBonus = luxury ? luxury->wLuxuryBonus : 0, experienceBonus = luxury ? luxury->wExpBonus : 0;
    add(told.stServiceReward, server::gold, outcome.gold * (100 + goldBonus) / 100);
    // One heart for four served customers: 7 bring 1, and 3 bring none.
    add(told.stServiceReward, server::hearts, outcome.served / 4);
    told.iRewardPrestige = outcome.served;
    // Adding 99 before the division rounds up. 10 goods and 4 customers with a bonus of 3 make
    // 1442 hundredths, which become 15 points instead of 14.
    told.iRewardMallEXP = ((outcome.bought + outcome.served) * (100 + experienceBonus) + 99) / 100;
}

// What all services have in common. When no service can take place, `play` returns false, and the answer holds the
// reason.
struct Service {
    // Has to stand before malls, which is built from it: members are initialized in the order of
    // their declaration.
    Call& call;
    const MallServicePath& corners;  // the turns of the customers' path; without them the game has to ask again
    Malls malls{call};
    // Null until play has found the mall. It points into the player's state, so the sales made
    // through it last.
    Mall* mall = nullptr;
    Outcome outcome;

    bool play(int mallId, std::vector<Guest> special, Mall_Response& response) {
        // The game waits for the answer to a service, whichever request has begun it.
        response.bCommand = MALL_SERVE;
        // Also sets the reward fields to 0. keepEarnings adds those of an important guest in any
        // case, and an ordinary service doesn't fill them.
        response.stParam = {};
        // Pays out the last service before keepEarnings replaces its record. This happens even if
        // the new service is then refused.
        malls.collectEarnings();
        mall = malls.find(mallId);
        // Asks for the path before customers or goods are touched, so the game can simply send the
        // request again.
        response.iResult = !mall ? refused : !corners.wNumber ? wantsPath : 0;
        if (response.iResult) return false;
        const MallMapData map = server::mallMap(*mall);
        // The server finds the way itself, from the entrance to the place where customers wait. Of
        // the corners in the request only their presence counts; the sales follow this path.
        MallPathFindingMgr paths;
        if (!paths.FindPath(map, map.entrance(), map.wait())) {
            response.iResult = noWay;
            return false;
        }
        // An important guest doesn't need others to be waiting.
        if (special.empty() && server::customersWaiting(call, mallId) <= 0) {
            response.iResult = noCustomers;
            return false;
        }
        // dwServed is set when the game reports the end of a service. After an end at 1000, a
        // service at 1010 still fills the shelves and one at 1011 doesn't. It has to happen before
        // the test for goods, as the last service may have emptied them.
        if (call.now - malls.state().dwServed <= goesOn) {
            malls.restock(*mall);
            malls.tellGoods();
            malls.tellShelves(*mall);
        }
        // The number itself serves as the condition, so a single good on one shelf is enough. This
        // is the last refusal: from here on customers are used up and goods sold.
        if (std::ranges::none_of(Malls::shelves(*mall), &MallShelf::wGoodsNumber)) {
            response.iResult = noGoods;
            return false;
        }
        std::vector<Guest> guests = usualGuests(call, *mall, special);
        // The important guest walks in the middle: with 7 others he is the fourth, behind three of
        // them.
        guests.insert(guests.begin() + static_cast<ptrdiff_t>(guests.size() / 2), special.begin(), special.end());
        outcome = serve(*mall, map, paths.GetPath(), guests, special.empty() ? 0 : special.front().id);

        ServiceMallRsp& told = response.stParam.stService;
        told.bMallID = static_cast<uint8_t>(mallId);
        // The guests are listed in the order in which they were served, with their full wishes.
        // Those who went without something are named again in a list of their own.
        for (const Guest& guest : guests) {
            told.astServiceCustomer[told.bServiceNumber++] = {.iID = guest.id,
                                                              .wNumber = static_cast<uint16_t>(guest.demand)};
        }
        for (const int id : outcome.unhappy) told.failServiceCustomer[told.bFailServiceNumber++] = id;
        reward(*mall, outcome, told);
        tellCustomers(call, mallId);
        return true;
    }

    // Keeps what a service has earned. The player gets it when he has watched the service to its end, or with the
    // next one, or when he looks at his malls again.
    void keepEarnings(const ServiceMallRsp& told) {
        // Overwrites the record, which play has emptied by paying it out. Call this after all
        // rewards have been written into the answer, since later changes to it wouldn't be kept.
        MallEarnings& earned = malls.state().stEarned;
        earned = {.bMallID = told.bMallID,
                  .iMallExp = told.iRewardMallEXP + told.iBossRewardMallEXP,
                  .iPrestige = told.iRewardPrestige + told.iBossRewardPrestige,
                  .stThings = told.stServiceReward};
        for (const Item& item : std::span(told.stBossReward.astItem, told.stBossReward.wNumber))
            add(earned.stThings, item.iItemID, item.iItemNumber);
    }
};

void service(Call& call, const Mall_Request& request, Mall_Response& response) {
    const ServiceMallReq& wish = request.stParam.stService;
    Service service{call, wish.stServicePath};
    // Without an important guest, so customers have to be waiting.
    if (service.play(wish.bMallID, {}, response)) service.keepEarnings(response.stParam.stService);
}

void served(Call& call, const Mall_Request& request, Mall_Response& response) {
    Malls malls(call);
    malls.collectEarnings();
    // Starts the few seconds in which the next service counts as a continuation and fills the
    // shelves by itself.
    malls.state().dwServed = call.now;
    response.stParam.stServiceEnd.bMallID = request.stParam.stServiceEnd.bMallID;
}

// --- Important guests.

OneMallBoss& bossOf(MallState& state, int bossId) {
    // A guest that isn't known yet gets an entry, and so does one that is merely asked about. When
    // the array is full, its first entry is replaced and that guest's progress is lost.
    const std::span known(state.astBoss, state.bBosses);
    const auto found = std::ranges::find(known, bossId, &OneMallBoss::iID);
    if (found != known.end()) return *found;
    OneMallBoss& boss = state.astBoss[state.bBosses < std::size(state.astBoss) ? state.bBosses++ : 0];
    // A new entry has no level won, which leaves the guest's first level open to the player.
    return boss = {.iID = bossId};
}

int challengesLeft(const Today& today) {
    // Bought challenges raise the day's limit instead of lowering the count of those used: 3 free
    // ones and 2 bought ones allow 5.
    return today.left(Daily::mallBosses, server::tables().limits.getFreeTimesLimitByType(dailyLimits::mallBosses) +
                                             today.times(Daily::boughtMallBosses));
}
int purchasesLeft(const Today& today) {
    return today.left(Daily::boughtMallBosses,
                      server::tables().limits.getBuyTimesLimitByType(dailyLimits::mallBosses));
}
// The game offers to buy another challenge unless this number is below 0, so -1 stands for none.
int toldPurchasesLeft(const Today& today) {
    return purchasesLeft(today) ? purchasesLeft(today) : -1;
}

void bosses(Call& call, const Mall_Request&, Mall_Response& response) {
    Malls malls(call);
    const Today today(call);
    FetchBossChallengeRsp& told = response.stParam.stFetchBossChallenge;
    told.iLeftTimes = challengesLeft(today);
    told.iLeftBuyTimes = toldPurchasesLeft(today);
    // Groups the known guests by mall: each is put into the list of his mall, which is started
    // when its first guest turns up. Guests without a row in the tables are left out, as are those
    // for whom there is no room.
    for (const OneMallBoss& boss : std::span(malls.state().astBoss, malls.state().bBosses)) {
        const auto* row = server::tables().malls.GetMallBossCfg(boss.iID);
        if (!row) continue;
        const std::span listed(told.astMallBoss, told.bNumber);
        auto mall = std::ranges::find(listed, row->bMallID, &MallBoss::bMallID);
        if (mall == listed.end()) {
            if (told.bNumber == std::size(told.astMallBoss)) continue;
            told.astMallBoss[told.bNumber++].bMallID = row->bMallID;
        }
        // The span was made before a mall was added, so its end still means "not found". In that
        // case the new list is the last one.
        MallBoss& list = mall == listed.end() ? told.astMallBoss[told.bNumber - 1] : *mall;
        if (list.bNumber < std::size(list.astMallBoss)) list.astMallBoss[list.bNumber++] = boss;
    }
}

void buyChallenge(Call& call, const Mall_Request&, Mall_Response& response) {
    Today today(call);
    // Read before the purchase is counted, since the price depends on the number bought so far.
    const int price = server::tables().limits.getCostByTypeAndTimes(dailyLimits::mallBosses,
                                                                    today.times(Daily::boughtMallBosses));
    response.iResult = purchasesLeft(today) ? pay(call, server::diamonds, price) : noMoreToday;
    if (response.iResult) return;
    today.count(Daily::boughtMallBosses);
    // Worked out after the count, so it already includes the new challenge.
    response.stParam.stBuyBossChallengeTimesRsp = {.iLeftTimes = challengesLeft(today),
                                                   .iLeftBuyTimes = toldPurchasesLeft(today)};
}

// At each of an important guest's levels, the first victory brings other things than later ones.
void rewardBoss(const tagMallBossLevel_Client& level, bool isFirst, ServiceMallRsp& told) {
    ItemList& things = told.stBossReward;
    if (isFirst) {
        // The first victory gives the fixed contents of a prop. Later ones give everything in the
        // level's drop row, or nothing from it if there is no such row; gold and experience come
        // either way.
        const tagProp_Client prop = server::tables().props.GetPropById(level.dwFirstPropID);
        for (const auto& thing : std::span(prop.astItem, prop.bNum)) add(things, thing.dwItemID, thing.dwItemNum);
    } else if (const auto* drop = server::tables().drops.getDropCfgBySchemeID(level.dwDropID)) {
        for (const auto& thing : std::span(drop->astItem, drop->dwItemNum))
            add(things, thing.dwItemID, thing.dwItemNum);
    }
    add(things, server::gold, level.dwGold);
    add(things, server::experience, level.dwExp);
    // Kept apart from what the service itself earned; keepEarnings adds the two together.
    told.iBossRewardMallEXP = level.dwMallExp;
    told.iBossRewardPrestige = level.dwPrestige;
}

void challenge(Call& call, const Mall_Request& request, Mall_Response& response) {
    const BossChallengeReq wish = request.stParam.stBossChallenge;
    Service service{call, wish.stServicePath};
    Today today(call);
    const auto* boss = server::tables().malls.GetMallBossCfg(wish.iBossID);
    const auto* level = server::tables().malls.GetMallBossLevelCfg(wish.iBossID, wish.bCheckPoints);
    const MallState& state = service.malls.state();
    const bool isHere = boss && level && boss->bMallID == wish.bMallID;
    // A player may repeat any level he has won or try the next one: after level 3 that is 4, but
    // not 5. isHere comes first because it guards the pointers, and bossOf would make an entry for
    // an id that doesn't exist.
    if (!isHere || boss->bNeedMallLevel > state.stShared.bMallLevel ||
        wish.bCheckPoints > bossOf(service.malls.state(), wish.iBossID).bMaxCheckPoint + 1) {
        response.iResult = refused;
        return;
    }
    if (!challengesLeft(today)) {
        response.iResult = noMoreToday;
        return;
    }
    // play turns the answer into one for MALL_SERVE, so the game hears of the challenge itself by
    // this message. Without a path the request will come again, and the message waits until then.
    if (wish.stServicePath.wNumber) {
        server::tellMall(call, MALL_CHALLENGE_BOSS, [&](auto& param) {
            param.stBossChallenge = {
                .bMallID = wish.bMallID, .iBossID = wish.iBossID, .bCheckPoints = wish.bCheckPoints};
        });
    }
    // The wish grows by two goods a level: 4 at level 1, 8 at level 3.
    const Guest guest{
        wish.iBossID, {level->aiGoodsType, level->aiGoodsType + level->bGoodsTypeNum}, 2 + 2 * wish.bCheckPoints};
    // A challenge is counted only below this line, so one that can't take place costs the player
    // none of the day's attempts.
    if (!service.play(wish.bMallID, {guest}, response)) return;
    today.count(Daily::mallBosses);
    ServiceMallRsp& told = response.stParam.stService;
    told.bIsBossChallenge = MALL_SERVICE_BOSS;
    // The guest is won only if nobody left unhappy, and that includes the ordinary customers who
    // came with him.
    if (service.outcome.unhappy.empty()) {
        OneMallBoss& known = bossOf(service.malls.state(), wish.iBossID);
        // Whether it is the first victory shows in the old record, so the reward has to be settled
        // before the next line raises it. Repeating a lower level doesn't reduce the record.
        rewardBoss(*level, wish.bCheckPoints > known.bMaxCheckPoint, told);
        known.bMaxCheckPoint = std::max(known.bMaxCheckPoint, wish.bCheckPoints);
    }
    // A lost challenge still earns what the customers paid.
    service.keepEarnings(told);
}

// --- The guild's guests: GuildBoss.cpp tells what they want.

void challengeGuildBoss(Call& call, const Mall_Request& request, Mall_Response& response) {
    const GuildBossChallengeReq wish = request.stParam.stGuildBossChallengeReq;
    const GuildGuestWish wanted = server::guildGuestWish(call, wish.bMallID);
    // The guild's rules decide first. A refusal ends here, before old earnings are collected or
    // customers used.
    response.iResult = wanted.refusal;
    if (wanted.refusal) return;
    Service service{call, wish.stServicePath};
    const Guest guest{wanted.customer, {wanted.goodsType}, wanted.number};
    if (!service.play(wish.bMallID, {guest}, response)) {
        constexpr int guestFoundNothing = 13810;  // he has to be fetched again
        // Empty shelves have a refusal of their own for this guest. The other reasons are passed
        // on unchanged.
        if (response.iResult == noGoods) response.iResult = guestFoundNothing;
        return;
    }
    ServiceMallRsp& told = response.stParam.stService;
    told.bIsBossChallenge = MALL_SERVICE_GUILD_BOSS;
    // Partial success counts here, unlike with the other important guests: if he wanted 10 goods
    // and still lacks 3, the guild is credited with 7.
    told.iGuildBossNumber = wanted.number - service.outcome.specialLacks;
    server::guildGuestBought(call, wish.bMallID, told.iGuildBossNumber);
    service.keepEarnings(told);
}

const Answer answers[] = {{MALL_FETCH_CUSTOMERS, customers},
                          {MALL_FETCH_CUSTOMER_OFFER, offer},
                          {MALL_BUY_CUSTOMERS, buyCustomers},
                          {MALL_FETCH_LOVE_OFFERS, showLetters},
                          {MALL_REFRESH_LOVE_OFFERS, refreshLetters},
                          {MALL_BUY_CUSTOMER_FOR_LOVE, writeLetter},
                          {MALL_SERVE, service},
                          {MALL_SERVED, served},
                          {MALL_FETCH_BOSSES, bosses},
                          {MALL_BUY_BOSS_TIMES, buyChallenge},
                          {MALL_CHALLENGE_BOSS, challenge},
                          {MALL_CHALLENGE_GUILD_BOSS, challengeGuildBoss}};

}  // namespace server::mallService

void Malls::collectEarnings() {
    // Takes the record out of the state before anything is paid, so a second call finds nothing
    // and pays nothing. A mall id of 0 means that there are no earnings.
    MallEarnings earned = std::exchange(state_.stEarned, {});
    Mall* mall = earned.bMallID ? find(earned.bMallID) : nullptr;
    if (!mall) return;
    Belongings belongings(call_);
    for (const Item& item : std::span(earned.stThings.astItem, earned.stThings.wNumber))
        belongings.add(item.iItemID, item.iItemNumber);
    belongings.tellChanges();
    addExperience(earned.iMallExp);
    addPrestige(*mall, earned.iPrestige);
    // The goods left the shelves when the service was calculated. The game is told now, along with
    // the payment.
    tellShelves(*mall);
    // The quest counts a service when its earnings are collected, not when it is played.
    server::didWork(call_, server::QuestWork::greetCustomers);
}

namespace {

// The customers who wait at a mall. Some wait at a new mall from the beginning.
MallQueue& queueOf(server::Call& call, int mallId) {
    constexpr int curious = 12;
    MallQueues& all = call.player.state<MallQueues>();
    // Requests hand in mall ids unchecked, so the number is forced into the array. Places up to it
    // are created in one go: asking for mall 3 first also starts malls 1 and 2.
    const int place = std::clamp<int>(mallId, 1, std::size(all.astQueue));
    while (all.bNumber < place) all.astQueue[all.bNumber++] = {.iCustomers = curious, .dwCounted = call.now};
    MallQueue& queue = all.astQueue[place - 1];
    // If the clock has gone back, the last count would lie in the future, and the unsigned
    // difference in customersWaiting would wrap round and fill the mall at once.
    queue.dwCounted = std::min(queue.dwCounted, call.now);
    return queue;
}

}  // namespace

int& server::customersWaiting(Call& call, int mallId) {
    using namespace mallService;
    MallQueue& queue = queueOf(call, mallId);
    // Nobody is added by a timer: the arrivals are worked out when somebody asks. Counted at 1000
    // with 60 seconds a customer, at 1130 two have come.
    const uint32_t each = secondsACustomer(call, mallId), come = (call.now - queue.dwCounted) / each;
    // Moves on by whole intervals only, here to 1120, so that the 10 seconds left over count
    // towards the next customer however often this is called.
    queue.dwCounted += come * each;
    // With 18 waiting, 5 arrivals make 20. A mall with 26 after a purchase keeps them but gets no
    // more, and the time spent above the limit isn't saved up.
    if (queue.iCustomers < mostCustomers)
        queue.iCustomers = static_cast<int>(std::min<uint32_t>(mostCustomers, queue.iCustomers + come));
    return queue.iCustomers;
}

uint32_t server::nextCustomerAt(Call& call, int mallId) {
    // Lies in the future only if customersWaiting has brought the count up to date first.
    return queueOf(call, mallId).dwCounted + mallService::secondsACustomer(call, mallId);
}
