// Strangers meet, and women and men compete to be mayor.
#include "Classes/funcmodules/CommunityModule/Community.records.h"

#include <algorithm>
#include <vector>

#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "data/ParameterNumbers.h"
#include "data/tables/CommunityPriceConfigData.h"
#include "server/Attributes.h"
#include "server/Contest.h"
#include "server/Contest.records.h"
#include "server/Friends.h"
#include "server/Mail.h"
#include "server/Profile.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Person;

namespace server::community {

// Stands beside the two genders as a third choice, and is what a new player starts with.
constexpr int everybody = 2;

// Each contest ends on Sunday at 20:00. Whoever joins in its last two days has too little time to get
// votes, so he stays for the next.
uint32_t endAfter(uint32_t joined) {
    constexpr int64_t tooLate = 2 * server::secondsADay;
    constexpr int64_t firstEnd = firstMonday + 6 * server::secondsADay + 20 * 3600;
    // Sunday at 20:00 of the calendar week in which he joined. For somebody who joins later that
    // evening it is already past, and the next line moves him on.
    const int64_t end = weekOf(joined) * secondsAWeek + firstEnd;
    // Whoever joins on Thursday ends on this Sunday. From Friday at 20:00 on it is the Sunday
    // after.
    return static_cast<uint32_t>(joined < end - tooLate ? end : end + secondsAWeek);
}

void award(Call& call, ContestState& state);

ContestState& contestOf(Call& call) {
    auto& state = call.player.state<ContestState>([](ContestState& begin) { begin.bLike = everybody; });
    if (isNewDay(call, state.dwDay)) state.bVoted = 0;
    // No timer ends a contest. The first look after its end gives the prize, and award sets
    // dwJoined to 0, so it is given once.
    if (state.dwJoined && call.now >= endAfter(state.dwJoined)) award(call, state);
    return state;
}

uint32_t timeLeft(Call& call) {
    const uint32_t joined = contestOf(call).dwJoined;
    // contestOf has already closed a contest that is over, so the end lies ahead and the
    // difference can't fall below zero. 0 means that he takes no part.
    return joined ? endAfter(joined) - call.now : 0;
}

// --- Votes and places.

constexpr uint32_t untilMonday = 4 * 3600;  // from the contest's end to the calendar's next week

// A person's votes, which grow from day to day.
uint32_t votesOf(const Person& person, uint32_t now) {
    // Four hours are added so that the week changes on Sunday at 20:00, together with the contest.
    const uint32_t day = server::dayOfWeek(now + untilMonday);
    // Uid 10 has 370 % 61 = 4, so 40 + 4 * 9 = 76 votes at first. On day 4 the factor is 4 / 2 + 1
    // = 3, which makes 228. The factor is the same for everybody, so the order doesn't change
    // within a week.
    return static_cast<uint32_t>(40 + person.uid * 37 % 61 * 9) * (day / 2 + 1);
}

// The player's votes: ten for each hour of a week, and more for what he has bid, as the window for it tells him.
uint32_t votesAt(const ContestState& state, uint32_t now) {
    constexpr uint32_t goldOfVote = 25, aWeek = secondsAWeek;
    // Two hours are 7200 / 360 = 20 votes, and a bid of 500 brings 20 more. The larger of now and
    // dwJoined keeps the difference from falling below zero.
    return std::min(std::max(now, state.dwJoined) - state.dwJoined, aWeek) / 360 + state.dwBidding / goldOfVote;
}
uint32_t votesOf(Call& call) {
    return timeLeft(call) ? votesAt(contestOf(call), call.now) : 0;
}

// Each week everybody gets as many votes as somebody else did the week before, so that others win.
std::vector<CommunityRankInfo> ranking(int gender, uint32_t now) {
    std::vector<const Person*> rivals;
    for (const Person& person : server::people()) {
        if (person.gender == gender) rivals.push_back(&person);
    }
    // The names move on by this many places against the votes. With three rivals in week 4, the
    // first one's votes go to the second.
    const size_t week = weekOf(now + untilMonday);
    std::vector<CommunityRankInfo> rows;
    for (size_t i = 0; i < rivals.size(); ++i)
        rows.push_back({.ullUid = rivals[(i + week) % rivals.size()]->uid, .dwVotes = votesOf(*rivals[i], now)});
    // Stable, so people with equal votes keep their order from one call to the next.
    std::ranges::stable_sort(rows, std::greater(), &CommunityRankInfo::dwVotes);
    return rows;
}

std::vector<CommunityRankInfo> rankingWith(Call& call, int gender) {
    std::vector<CommunityRankInfo> rows = ranking(gender, call.now);
    if (!timeLeft(call) || server::snapshotOf(call).bGender != gender) return rows;
    const CommunityRankInfo own{.ullUid = call.player.uid(), .dwVotes = votesOf(call)};
    // Goes behind everybody with the same number: with 50 votes among 80, 50, 50 and 20 the player
    // is fourth. award counts his place by the same rule.
    rows.insert(std::ranges::upper_bound(rows, own.dwVotes, std::greater(), &CommunityRankInfo::dwVotes), own);
    return rows;
}

int placeIn(const std::vector<CommunityRankInfo>& rows, uint64_t uid) {
    const auto row = std::ranges::find(rows, uid, &CommunityRankInfo::ullUid);
    // Places start at 1, so 0 is free to mean that the uid isn't in the list.
    return row == rows.end() ? 0 : static_cast<int>(row - rows.begin()) + 1;
}

void makeSuperMayor(Call& call, uint32_t until) {
    const int32_t before = attribute(call.player, server::superMayorUntil);
    // The attribute can be changed by a difference alone, so the old value is taken off to arrive
    // at exactly until.
    addToAttribute(call, server::superMayorUntil, static_cast<int32_t>(until) - before);
}

// The prize comes by letter, and the title stays for a week.
void award(Call& call, ContestState& state) {
    // The last second of the contest, however late the player comes back. At the end itself the
    // ranking would already be that of the next week.
    const uint32_t end = endAfter(state.dwJoined), votes = votesAt(state, end - 1);
    const auto others = ranking(server::profileOf(call.player).bGender, end - 1);
    const auto place = 1 + static_cast<int>(std::ranges::count_if(
                               others, [votes](const CommunityRankInfo& row) { return row.dwVotes >= votes; }));
    // Comes after the votes are counted, which need both values, and before the return below, so
    // that a contest without a prize is closed, too.
    state.dwJoined = state.dwBidding = 0;
    const auto* const row = server::tables().contestPrizes.GetCommunityRewardsCfgByRank(place);
    if (!row) return;
    // Counted from the contest's end and not from now, so whoever comes back late has the title
    // for less time.
    const uint32_t until = end + 7 * server::secondsADay;
    call.player.state<ContestTitle>() = {.bPlace = static_cast<uint8_t>(place), .dwUntil = until};
    if (place == 1) makeSuperMayor(call, until);
    UpdateSnapInfo_Notify changed{.wNumber = 1};
    changed.uid[0] = call.player.uid();
    call.tell(changed);  // others see the title beside his name
    std::vector<tagGeneralThing> things(std::begin(row->astItem), std::end(row->astItem));
    // Places in the row that hold no items would otherwise go into the letter as empty gifts.
    std::erase_if(things, [](const tagGeneralThing& thing) { return !thing.dwItemNum; });
    server::sendMail(call, MailKind::contestPrize, 0, things);
}

// --- What the player sees.

Community stateFor(Call& call) {
    constexpr uint32_t otherBidders = 20, bidBetweenThem = 1500;
    const ContestState& state = contestOf(call);
    Community told{.dwJoinTime = timeLeft(call), .bLike = state.bLike, .dwBidding = state.dwBidding};
    const std::span voted(state.aullVoted, state.bVoted);
    // Each day shows other people: pairs of women and of men in turn, as they stand in their list.
    const auto people = server::people();
    for (size_t i = 0; told.bStarNumber < std::size(told.astStars); ++i) {
        // On day 1 the places are 11 and 13, then 14 and 16, then 17 and 19. Two neighbours in
        // astStars make a pair, and vote relies on that.
        const Person& person = people[(state.dwDay * 11 + i / 2 * 3 + i % 2 * 2) % people.size()];
        told.astStars[told.bStarNumber++] = {.ullUid = person.uid,
                                             .bStatus = std::ranges::count(voted, person.uid) > 0};
    }
    constexpr uint32_t questions = 36;  // all that the table has
    for (uint32_t& question : told.questions)
        question = 1 + (state.dwDay * 5 + told.bQuestionNumber++) % questions;
    // Without a bid the player is in place 20, with 3000 in place 18, and from 28500 on he is
    // first.
    told.dwBiddingRank = otherBidders - std::min(state.dwBidding / bidBetweenThem, otherBidders - 1);
    told.dwVotes = votesOf(call);
    told.dwVotesRank =
        static_cast<uint32_t>(placeIn(rankingWith(call, server::snapshotOf(call).bGender), call.player.uid()));
    return told;
}

void fetch(Call& call, const Community_Request&, Community_Response& response) {
    response.stParam.stFetchParam.stCommunity = stateFor(call);
}

void recommend(Call& call, const Community_Request& request, Community_Response& response) {
    const int gender = request.stParam.stFetchRecommendParam.bGender;
    auto& answer = response.stParam.stFetchRecommendParam;
    answer.bLike = contestOf(call).bLike = static_cast<uint8_t>(gender);
    for (const Person& person : server::people()) {
        if (person.tie == Tie::stranger && !server::isFriend(call, person) && !server::isBlocked(call, person) &&
            (gender == everybody || gender == person.gender))
            answer.recommendList[answer.bNumber++] = person.uid;
    }
}

// --- Taking part.

void join(Call& call, const Community_Request&, Community_Response& response) {
    const int price = server::tables().parameters.getParaConfigByID(parameters::competitionPrice);
    if (timeLeft(call)) response.dwResult = refused;
    // Too little gold replaces the refusal above if both are true. Nothing is paid until both
    // checks are done.
    if (attribute(call.player, server::gold) < price) response.dwResult = tooLittleGold;
    if (response.dwResult) return;
    pay(call, server::gold, price);
    contestOf(call).dwJoined = call.now;
    contestOf(call).dwBidding = 0;
    response.stParam.stJoinParam.stCommunity = stateFor(call);
}

void bid(Call& call, const Community_Request& request, Community_Response& response) {
    const uint32_t id = request.stParam.stBiddingParam.dwID;
    const auto* const price = server::tables().bids.GetCommunityPriceCfgByID(static_cast<int>(id));
    // pay is called for a known bid in a running contest, so a refused one costs nothing.
    response.dwResult = price && timeLeft(call) ? pay(call, server::gold, price->dwPrice) : refused;
    if (response.dwResult) return;
    contestOf(call).dwBidding += static_cast<uint32_t>(price->dwPrice);
    response.stParam.stBiddingParam = {.dwID = id, .stCommunity = stateFor(call)};
}

// The player can vote once for each pair.
void vote(Call& call, const Community_Request& request, Community_Response& response) {
    const uint64_t uid = request.stParam.stVoteParam.ullUid;
    // Clears the votes of an earlier day first, so that stateFor offers today's people with none
    // of them marked.
    ContestState& state = contestOf(call);
    const Community offered = stateFor(call);
    const std::span stars(offered.astStars, offered.bStarNumber);
    const auto star = std::ranges::find(stars, uid, &CommunityStar::ullUid);
    const auto place = static_cast<size_t>(star - stars.begin());
    // place ^ 1 is the other one of the pair: 0 and 1 belong together, then 2 and 3. A uid that
    // isn't offered today ends the check before its place is used.
    if (star == stars.end() || star->bStatus || stars[place ^ 1].bStatus) {
        response.dwResult = refused;
        return;
    }
    state.aullVoted[state.bVoted++] = uid;
    response.stParam.stVoteParam.ullUid = uid;
}

void rank(Call& call, const Community_Request& request, Community_Response& response) {
    const uint8_t kind = request.stParam.stFetchRankParam.bLike;
    auto& answer = response.stParam.stFetchRankParam;
    answer.bLike = kind;
    // Each kind other than the men's is answered with the women's ranking.
    const auto rows = rankingWith(call, kind == COMMUNITY_RANK_MALE ? PERSON_GENDER_MALE : PERSON_GENDER_FEMALE);
    answer.stRank.wNumber = static_cast<uint16_t>(std::min(rows.size(), std::size(answer.stRank.astRankInfo)));
    std::copy_n(rows.begin(), answer.stRank.wNumber, answer.stRank.astRankInfo);
}

const Answer answers[] = {{COMMUNITY_FETCH, fetch}, {COMMUNITY_FETCH_RECOMMENDED, recommend},
                          {COMMUNITY_JOIN, join},   {COMMUNITY_BID, bid},
                          {COMMUNITY_VOTE, vote},   {COMMUNITY_FETCH_RANK, rank}};

}  // namespace server::community

void server::endContest(Call& call) {
    // Called for what it does on the way: a contest that is over gets its prize now.
    community::contestOf(call);
}

int server::contestPlaceOf(Call& call, const Person& person) {
    // The same moment one week ago gives the last contest's result, since the order stays the same
    // through a week.
    const int place = community::placeIn(community::ranking(person.gender, call.now - secondsAWeek), person.uid);
    const int players = profileOf(call.player).bGender == person.gender ? contestPlaceOf(call) : 0;
    // The player isn't in that ranking, so those at or behind his place move down by one. If he
    // was second, the second there is now third.
    return players && players <= place ? place + 1 : place;
}

int server::contestPlaceOf(Call& call) {
    const ContestTitle& title = call.player.state<ContestTitle>();
    // A title that has run out stays stored but counts as no place.
    return call.now < title.dwUntil ? title.bPlace : 0;
}
