// Customers who want more than one mall can sell: the whole guild serves them, each member once a day. They come
// at the same hours every day. One who has got everything wants more the next time.
#include <algorithm>
#include <atomic>

#include "data/ParameterNumbers.h"
#include "engine/device/Clock.h"
#include "engine/device/Journey.h"
#include "server/Guild.h"
#include "server/GuildGuests.records.h"
#include "server/Mall.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Call;

namespace server::guildBoss {

// --- The hours at which they come, by the clocks on the wall.

constexpr int guestHour = 3600, guestDay = 24 * guestHour;
std::atomic<int> guestsAreAhead = 0;  // seconds

// The guests' latest visit, which may have ended already.
struct GuestVisit {
    explicit GuestVisit(uint32_t now) {
        const auto& parameters = server::tables().parameters;
        const int begin = parameters.getParaConfigByID(parameters::bossComes) * guestHour;
        length = parameters.getParaConfigByID(parameters::bossGoes) * guestHour - begin;
        const int64_t time = onTheWall(now) + guestsAreAhead - begin;
        day = static_cast<uint32_t>(time / guestDay);
        passed = static_cast<int>(time % guestDay);
    }
    int left() const { return std::max(0, length - passed); }

    uint32_t day;
    int length, passed;
};

// The journeys' word "guests": makes it that hour of today for the guild's guests. `do guests 36` is tomorrow's
// noon.
bool guestsWord(const std::vector<std::string>& arguments, std::string& whyNot) {
    if (arguments.empty()) whyNot = "it takes an hour";
    if (arguments.empty()) return false;
    const int64_t time = onTheWall(static_cast<uint32_t>(engine::Clock::seconds())) % guestDay;
    guestsAreAhead = std::atoi(arguments[0].c_str()) * guestHour - static_cast<int>(time);
    return true;
}
[[maybe_unused]] const bool guestsWordIsKnown = (engine::Journey::addWord("guests", guestsWord), true);

// --- What they want, and who has sold it.

constexpr int partsOfAWish = 5;  // one is for each member; the player's companions bring four together

int levelOf(int mallId, int timesContent) {
    return std::min(1 + timesContent, server::tables().malls.getBossNumByMallID(mallId));
}
const tagMallGuildBossChapter_Client* wishOf(int mallId, const GuildGuest& guest) {
    return server::tables().malls.GetMallGuildBossInfo(mallId, levelOf(mallId, guest.wContent));
}

// The members who have sold their part by now, besides the player. They come one after the other in the course of
// the visit.
std::vector<GuildBossMember> sellersTo(Call& call, int mallId, const GuildGuest& guest, int passed, int length) {
    std::vector<GuildBossMember> sellers;
    const GuildHome* const guild = server::ownGuild(call);
    for (const GuildMemberDetailInfo& member : std::span(guild->astMember, guild->bMembers)) {
        if (member.ullMemberUid != call.player.uid()) sellers.push_back({.ullUid = member.ullMemberUid});
    }
    const int others = static_cast<int>(sellers.size());
    const int together = wishOf(mallId, guest)->dwNeedNum * (partsOfAWish - 1) / partsOfAWish;
    for (int i = 0; i < others; ++i)
        sellers[static_cast<size_t>(i)].iNumber = together * (i + 1) / others - together * i / others;
    const auto soFar = int64_t{std::min(passed, length)} * (others + 1) / length;
    sellers.resize(static_cast<size_t>(std::min<int64_t>(soFar, others)));
    if (guest.bIsServed) sellers.push_back({.ullUid = call.player.uid(), .iNumber = guest.iSold});
    return sellers;
}

int lacking(int mallId, const GuildGuest& guest, std::span<const GuildBossMember> sellers) {
    int left = wishOf(mallId, guest)->dwNeedNum;
    for (const GuildBossMember& seller : sellers) left -= seller.iNumber;
    return std::max(0, left);
}

// The guest in that mall; null when none comes there.
GuildGuest* guestOf(Call& call, int mallId, const GuestVisit& visit) {
    GuildGuestsState& state = call.player.state<GuildGuestsState>();
    const bool isAnyoneThere = server::tables().malls.GetMallGuildBossInfo(mallId, 1);
    if (!server::ownGuild(call) || !isAnyoneThere || mallId > static_cast<int>(std::size(state.astGuest)))
        return nullptr;
    const uint64_t guild = server::guildsOf(call).ullOwn;
    if (state.ullGuild != guild) state = {.ullGuild = guild};
    GuildGuest& guest = state.astGuest[mallId - 1];
    if (guest.dwDay != visit.day) {
        const auto sellers = sellersTo(call, mallId, guest, visit.length, visit.length);
        const bool wasContent = guest.bIsServed && !lacking(mallId, guest, sellers);
        guest = {.dwDay = visit.day, .wContent = static_cast<uint16_t>(guest.wContent + wasContent)};
    }
    return &guest;
}

void guildGuests(Call& call, const Mall_Request&, Mall_Response& response) {
    const GuestVisit visit(call.now);
    FetchGuildBossRsp& told = response.stParam.stFetchGuildBossRsp;
    told.iLeftChallengeTime = visit.left();
    told.iNextChallengeTime = visit.left() ? 0 : guestDay - visit.passed;
    for (int mall = 1; mall <= static_cast<int>(std::size(told.astGuildBoss)); ++mall) {
        const GuildGuest* const guest = guestOf(call, mall, visit);
        if (!guest) continue;
        const auto sellers = sellersTo(call, mall, *guest, visit.passed, visit.length);
        const int left = lacking(mall, *guest, sellers), timesContent = guest->wContent + !left;
        GuildBoss& boss = told.astGuildBoss[told.bNumber++];
        boss = {.bMallID = static_cast<uint8_t>(mall),
                .bChallenged = guest->bIsServed,
                .wCurrentLevel = static_cast<uint16_t>(levelOf(mall, timesContent)),
                .iLeftItemNumber = left,
                .bNumber = static_cast<uint8_t>(std::min(sellers.size(), std::size(boss.astGuildBossMember))),
                .wFinishTimes = static_cast<uint16_t>(timesContent),
                .bIsUpgrade = levelOf(mall, timesContent) > levelOf(mall, guest->wContent)};
        std::copy_n(sellers.begin(), boss.bNumber, boss.astGuildBossMember);
    }
}

const Answer answers[] = {{MALL_FETCH_GUILD_BOSSES, guildGuests}};

}  // namespace server::guildBoss

server::GuildGuestWish server::guildGuestWish(Call& call, int mallId) {
    constexpr int isAway = 13804, isServed = 13805;
    constexpr int customers = 676000;  // their ids follow this number: one for each mall and level
    const guildBoss::GuestVisit visit(call.now);
    const GuildGuest* const guest = guildBoss::guestOf(call, mallId, visit);
    if (!guest) return {.refusal = refused};
    if (!visit.left()) return {.refusal = isAway};
    if (guest->bIsServed) return {.refusal = isServed};
    const auto* const row = guildBoss::wishOf(mallId, *guest);
    return {.customer = customers + 10 * mallId + row->wLevel,
            .goodsType = row->dwGoodsType,
            .number = row->dwNeedNum / guildBoss::partsOfAWish};
}

// A player who had nothing to sell may try again.
void server::guildGuestBought(Call& call, int mallId, int number) {
    GuildGuest* const guest = guildBoss::guestOf(call, mallId, guildBoss::GuestVisit(call.now));
    if (guest && number > 0) {
        guest->bIsServed = 1;
        guest->iSold = number;
        guildGains(call, number, 0);
    }
}
