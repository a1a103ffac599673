// The capsule machine: what is in it, who is lucky, and what a draw costs.
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"
#include "data/ParameterNumbers.h"

#include <algorithm>
#include <array>
#include <random>
#include <span>
#include <vector>

#include "server/Attributes.h"
#include "server/Lottery.h"
#include "server/Lottery.records.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Today;

namespace server::lottery {

// Hammers are both a prize and a price: the market and the daily capsules give them, while the
// builder and the treasure take them in pay().
constexpr int hammers = 12;
constexpr int usualDraws = 3, drawsOfSuperMayors = 6, pauseBetween = 60;
constexpr uint16_t mayNotFit = 5501;

// A row holds id, name, text, kind, currency, luckyAfter, then the schemes as {price, times,
// hammers} and the prizes as {id, count, chance}. The first prize must stay in front, because
// draw() hands it out when luck is due. Chances are weights and needn't add up to 100: those of
// the party make 102. The table is static, so the references and pointers to prizes that a draw
// keeps remain valid.
const std::vector<Lottery>& lotteries() {
    static const std::vector<Lottery> all{
        {1,
         "Farm",
         "Fresh from the fields, and now and then a whole harvest box.",
         0,
         server::gold,
         20,
         {{130, 1, 0}, {640, 5, 0}, {1270, 10, 0}},
         {{260002, 1, 3}, {213001, 3, 20}, {211002, 5, 30}, {211001, 8, 30}, {212001, 2, 17}}},
        {2,
         "Kitchen",
         "The town's cooks have filled these. Hearts open them.",
         0,
         server::hearts,
         15,
         {{10, 1, 0}, {90, 10, 0}},
         {{260001, 1, 5}, {214001, 2, 25}, {212001, 4, 30}, {213002, 3, 40}}},
        {3,
         "Builder",
         "Every town needs a house that its neighbours don't have.",
         0,
         server::diamonds,
         10,
         {{20, 1, 4}, {180, 10, 36}},
         {{540117, 1, 3},
          {540112, 1, 3},
          {540106, 1, 14},
          {101002, 2, 15},
          {server::carPaint, 2, 30},
          {server::gold, 800, 35}}},
        {4,
         "Market",
         "What the traders don't want to carry home again.",
         LOTTERY_FOR_A_TIME,
         server::gold,
         10,
         {{500, 1, 0}, {4500, 10, 0}},
         {{260003, 1, 3}, {260002, 1, 12}, {hammers, 2, 35}, {214001, 3, 50}}},
        {5,
         "Daily",
         "Something small for everybody who looks in each day.",
         LOTTERY_DAILY,
         server::gold,
         10,
         {{50, 1, 0}},
         {{server::diamonds, 5, 5}, {hammers, 2, 30}, {server::hearts, 5, 30}, {211001, 10, 35}}},
        {6,
         "Party",
         "Speech bubbles for your chats, and what every party needs.",
         0,
         server::hearts,
         12,
         {{10, 1, 0}},
         {{681001, 1, 10}, {100004, 1, 2}, {681002, 1, 10}, {214001, 2, 40}, {213002, 4, 40}}},
        {7,
         "Treasure",
         "Chests that have come a long way by sea.",
         0,
         server::diamonds,
         8,
         {{0, 1, 6}, {0, 10, 54}},
         {{260003, 1, 15},
          {server::diamonds, 8, 20},
          {111002, 2, 15},
          {121002, 2, 10},
          {server::shipPaint, 2, 20},
          {server::gold, 1500, 20}}}};
    return all;
}

// Finds the player's record for a lottery, or appends one on first use, even if he only looks at
// the offer. Only the first bNumber entries count as filled, so astState needs a place for each id
// in lotteries().
DrawState& stateOf(Call& call, int lottery) {
    DrawStates& states = call.player.state<DrawStates>();
    DrawState* const end = states.astState + states.bNumber;
    DrawState* const found = std::ranges::find(states.astState, end, lottery, &DrawState::iLottery);
    if (found == end) {
        // The end pointer was taken before the count rises, so it is now the new last entry, and
        // the line below fills it.
        ++states.bNumber;
        *found = {.iLottery = lottery};
    }
    return *found;
}

// Each lottery but the daily one counts under Daily::capsules plus its id, the builder under
// capsules + 3. A new id therefore needs a free value of Daily at that distance.
Daily countOf(const Lottery& lottery) {
    if (lottery.kind == LOTTERY_DAILY) return Daily::dailyCapsules;
    return static_cast<Daily>(static_cast<int>(Daily::capsules) + lottery.id);
}

bool isSuperMayor(Call& call) {
    // The cast widens the comparison: against an unsigned clock, a negative attribute would turn
    // into a huge number and count as a moment far ahead.
    return attribute(call.player, server::superMayorUntil) > static_cast<int64_t>(call.now);
}

// How many daily capsules the player can draw a day.
int drawsADay(Call& call) {
    return isSuperMayor(call) ? drawsOfSuperMayors : usualDraws;
}

// Tells how many daily capsules are left, in an offer or in the answer to a draw.
template <class Told>
void tellDrawsLeft(Call& call, Told& told) {
    told.wLeftTimes = static_cast<uint16_t>(Today(call).left(Daily::dailyCapsules, drawsADay(call)));
    told.wDrawCfgTimes = usualDraws;
    told.wSuperManDrawCfgTimes = drawsOfSuperMayors;
}

// Whether the player has drawn as often as he may today. Only the daily capsules are counted here: the phone
// counts all others, since their day ends at the player's own midnight, and the server merely sees that it stays
// within reason.
bool isOverForToday(Call& call, const Lottery& lottery) {
    constexpr int withinReason = 40;
    // This asks only whether anything is left, not whether the whole scheme fits: after 35
    // capsules of the farm, a draw of ten still goes through. The daily lottery has only a scheme
    // of one.
    return !Today(call).left(countOf(lottery), lottery.kind == LOTTERY_DAILY ? drawsADay(call) : withinReason);
}

int pauseOf(Call& call, const DrawState& state) {
    // The times are unsigned, so a moment that has passed would wrap around to a huge pause
    // without the comparison. With dwNextDraw at 1000, the pause is 30 at 970 and 0 from 1000 on.
    return state.dwNextDraw > call.now ? static_cast<int>(state.dwNextDraw - call.now) : 0;
}

// Offers all lotteries in the order of the table. What it tells as iEndTime and iCD are seconds
// from now, not moments.
void fetch(Call& call, const Lottery_Request&, Lottery_Response& response) {
    LotteryFetchNewRsp& offer = response.stLotteryRsp.stLotteryFetchNewRsp;
    for (const Lottery& lottery : lotteries()) {
        const DrawState& state = stateOf(call, lottery.id);
        ClientLotteryConfig& told = offer.astClientLotteryConfig[offer.iNumber];
        told.iID = lottery.id;
        put(told.szName, lottery.name);
        put(told.szDesc, lottery.about);
        for (const Prize& prize : lottery.prizes)
            told.stAward.astItem[told.stAward.wNumber++] = {.iItemID = prize.id, .iItemNumber = prize.count};
        told.bType = static_cast<uint8_t>(lottery.kind);
        // At midnight the next market begins, and open windows ask for it.
        if (lottery.kind == LOTTERY_FOR_A_TIME)
            told.iEndTime = static_cast<int>(secondsADay - call.now % secondsADay);
        told.iPriceID = lottery.payType;
        for (const Scheme& scheme : lottery.schemes)
            told.astScheme[told.iSchemeNumber++] = {
                .iPriceValue = scheme.price, .iTimes = scheme.times, .iHammerNumber = scheme.hammers};
        told.wCurrentLuckyValue = state.wLuck;
        told.wLuckyValue = lottery.luckyAfter;
        // The number is first the index of this entry and then, raised by one, its order, which
        // thus starts at 1. It must not rise before the entry has been taken by reference above.
        told.iOrder = ++offer.iNumber;
        told.iCD = pauseOf(call, state);
        tellDrawsLeft(call, told);
    }
}

const Prize& draw(const Lottery& lottery, DrawState& state, std::mt19937& chance) {
    // With luckyAfter at 10, the counter goes from 0 to 10 in ten ordinary draws, and the eleventh
    // makes it 11 and brings the first prize. Winning that prize by chance doesn't set the counter
    // back.
    if (++state.wLuck > lottery.luckyAfter) {
        state.wLuck = 0;
        return lottery.prizes.front();
    }
    std::vector<int> chances;
    for (const Prize& prize : lottery.prizes) chances.push_back(prize.chance);
    // The distribution yields an index into the prizes, each as likely as its share of the sum:
    // the first of the party comes in 10 of 102 draws.
    return lottery.prizes[std::discrete_distribution<size_t>(chances.begin(), chances.end())(chance)];
}

// Pays a draw. If hammers are missing, diamonds pay all of it. Returns 0, or the reason why not.
uint16_t pay(Belongings& belongings, const Lottery& lottery, const Scheme& scheme, ItemList& cost) {
    Item price{.iItemID = lottery.payType, .iItemNumber = scheme.price};
    // A scheme with hammers never takes its own price. Ten draws of the builder cost 36 hammers;
    // whoever has 35 keeps them all and pays 36 times the hammer price in diamonds.
    if (scheme.hammers) {
        price = {.iItemID = hammers, .iItemNumber = scheme.hammers};
        if (belongings.count(hammers) < scheme.hammers)
            price = {.iItemID = server::diamonds,
                     .iItemNumber =
                         scheme.hammers * server::tables().parameters.getParaConfigByID(parameters::hammerPrice)};
    }
    // Checked before anything changes, so a failed payment leaves the belongings and the cost list
    // as they were.
    if (belongings.count(price.iItemID) < price.iItemNumber) return tooLittle(price.iItemID);
    belongings.add(price.iItemID, -price.iItemNumber);
    cost.astItem[cost.wNumber++] = price;
    return 0;
}

void give(Belongings& belongings, const Prize& prize, ItemList& list) {
    belongings.add(prize.id, prize.count);
    Item* const end = list.astItem + list.wNumber;
    Item* const same = std::ranges::find(list.astItem, end, prize.id, &Item::iItemID);
    // Equal prizes share one entry. A new one starts with no number, and since "same" points at
    // that very place, the next line fills it: 5 and 5 again are told as one entry of 10.
    if (same == end) *end = {.iItemID = prize.id}, ++list.wNumber;
    same->iItemNumber += prize.count;
}

// How many goods they bring into the warehouse.
int goodsIn(std::span<const Prize* const> prizes) {
    int goods = 0;
    for (const Prize* const prize : prizes) {
        const auto* const row = server::tables().materials.getMaterialConfigByID(prize->id);
        // What the table of materials doesn't know, or marks with bNoSpace, takes no room. Pieces
        // are counted, not kinds.
        if (row && !row->bNoSpace) goods += prize->count;
    }
    return goods;
}

// How much room a draw can take: what it brings is told only once it is paid.
int mostGoodsIn(const Lottery& lottery) {
    int most = 0;
    for (const Prize& prize : lottery.prizes) most = std::max(most, goodsIn(std::array{&prize}));
    return most;
}

void drawNew(Call& call, const Lottery_Request& request, Lottery_Response& response) {
    const LotteryDrawReq& wish = request.stLotteryReq.stLotteryNewDrawReq;
    // Set first, so that the returns without a reason of their own answer with it; pay()
    // overwrites it later.
    response.wResult = refused;
    const auto lottery = std::ranges::find(lotteries(), wish.iID, &Lottery::id);
    if (lottery == lotteries().end()) return;
    // The number of draws must match a scheme exactly, and the price comes from the table, not
    // from the request.
    const auto scheme = std::ranges::find(lottery->schemes, wish.iTimes, &Scheme::times);
    if (scheme == lottery->schemes.end()) return;
    DrawState& state = stateOf(call, lottery->id);
    const bool isDaily = lottery->kind == LOTTERY_DAILY;
    // A super mayor may skip some pauses. The phone counts them.
    if (isDaily && pauseOf(call, state) && !isSuperMayor(call)) return;
    if (isOverForToday(call, *lottery)) {
        response.wResult = noMoreToday;
        return;
    }

    LotteryDrawRsp& answer = response.stLotteryRsp.stLotteryDrawNewRsp;
    Belongings belongings(call);
    // Prizes that need no room pass even when the warehouse is full.
    const auto fits = [&](int goods) { return !goods || goods <= belongings.room(); };
    // Else a full warehouse would choose among the prizes. A daily capsule that is refused costs one of the skips.
    if (!isDaily && !fits(mostGoodsIn(*lottery))) {
        response.wResult = mayNotFit;
        return;
    }
    // Luck is part of the seed, so that draws within the same second don't all start alike. A
    // refused draw leaves luck as it was.
    std::mt19937 chance(call.now + state.wLuck);
    // Draws on a copy, since the prizes must be known before their room can be checked, and a
    // refusal for room or money must not use up luck. Ten draws of the builder from luck 8 go to 9
    // and 10, bring the first prize with the third, and end at 7.
    DrawState after = state;
    std::vector<const Prize*> prizes;
    for (int i = 0; i < scheme->times; ++i) prizes.push_back(&draw(*lottery, after, chance));
    if (!fits(goodsIn(prizes))) {
        response.wResult = mayNotFit;
        return;
    }
    response.wResult = pay(belongings, *lottery, *scheme, answer.stCost);
    if (response.wResult) return;
    state = after;
    for (const Prize* const prize : prizes) give(belongings, *prize, answer.stAward);
    // Told once, after both the payment and the prizes.
    belongings.tellChanges();
    // Counts capsules, not requests: a draw of ten adds 10.
    Today(call).count(countOf(*lottery), scheme->times);
    // Must follow the copying back of "after", which still holds the old dwNextDraw and would wipe
    // out the new pause. The answer below reads it, as it reads the raised count of today.
    if (isDaily) state.dwNextDraw = call.now + pauseBetween;
    answer.iID = lottery->id;
    answer.iTimes = scheme->times;
    answer.iLuckyCurrentValue = state.wLuck;
    answer.iCD = pauseOf(call, state);
    tellDrawsLeft(call, answer);
}

const Answer answers[] = {{LOTTERY_FETCH, fetch}, {LOTTERY_DRAW, drawNew}};

}  // namespace server::lottery
