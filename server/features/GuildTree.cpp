// The guild's money tree: members water it until it is ripe, and then it bears gold and red packets.
#include <algorithm>
#include <random>
#include <span>

#include "data/ParameterNumbers.h"
#include "server/Attributes.h"
#include "server/Guild.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;
using server::Call;

namespace server::guildTree {

// Twenty hours of growing and four of ripeness together make one day.
constexpr uint32_t growing = 72000, ripe = 14400;  // seconds
// takePacket answers with this whenever it can give nothing, also to a player who is in no guild
// or has already had his packet.
constexpr int packetsAreGone = 24044;

// After a ripe time all begins anew, but for what the tree has grown.
void growAgain(GuildTreeState& tree, uint32_t now) {
    // dwGoldUntil keeps its old value, which counts for nothing while bIsRipe is 0, since it is
    // only used for a ripe tree.
    tree.bIsRipe = tree.bIsWatered = tree.bPacketsHang = tree.bPacketTaken = 0;
    // Whatever the initializer doesn't name becomes zero: the gold, the list of waterings, the
    // packets and the list of who took them.
    tree.stDetail = {.iTreeExp = tree.stDetail.iTreeExp};
    tree.dwPhaseEnd = now + growing;
}

// The tree is full-grown once it has reached its last level. Older towns: it once grew on, and what had fallen of
// its gold was paid, though nothing tells until when.
GuildTreeState& treeOf(Call& call) {
    // Requests and the player's entry both get the tree through here, so that a phase which has
    // ended meanwhile is settled before they look at it.
    GuildTreeState& tree = server::guildLife(call).stTree;
    // This comes first because growAgain clears bIsRipe, and the gold line below then has nothing
    // left to do.
    if (tree.bIsRipe && tree.dwPhaseEnd <= call.now) growAgain(tree, call.now);
    if (tree.bIsRipe && tree.dwGoldUntil <= call.now) tree.stDetail.iTreeAwardGold = 0;
    const auto levels = server::tables().treeLevels.GetGuildTreeExpCfg();
    // Waterings add their points without looking at a limit, and the next call cuts the sum here.
    // If the last level ends at 5000, then 5040 becomes 5000.
    if (!levels.empty()) tree.stDetail.iTreeExp = std::min(tree.stDetail.iTreeExp, levels.back().iMaxExp);
    // Zero stands for a time that was never set. Left so in a ripe tree, takeGold would count from
    // time 0 and pay the whole gold at once.
    if (!tree.dwGoldTaken) tree.dwGoldTaken = call.now;
    return tree;
}
// The level is looked up anew from the points each time, so it isn't kept in the state. It can be
// null, which hangPackets checks before packets hang.
const tagGuildTreeExp_Client* levelOf(const GuildTreeState& tree) {
    return server::tables().treeLevels.GetGuildTreeExpCfgByExpNum(tree.stDetail.iTreeExp);
}
// The comparison comes before the subtraction because the times are unsigned: with time 100 and
// now 130 the difference would wrap to a huge number instead of giving 0.
int secondsUntil(uint32_t time, uint32_t now) {
    return time > now ? static_cast<int>(time - now) : 0;
}

void fetch(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    const auto& guilds = server::guildsOf(call);
    // ullShown being 0 counts as the player's own guild. For another guild the answer keeps its
    // details as they were.
    if (guilds.ullShown && guilds.ullShown != guilds.ullOwn) return;  // the trees of others aren't kept
    server::ownGuild(call);  // brings the tree up to date, which members may have watered since midnight
    response.stResponse.stTreeInfoGuildCSRsp.stGuildTreeDetailInfo = treeOf(call).stDetail;
}

// All conditions are checked before pay is called, so a refused watering costs nothing. A result
// of pay other than 0 also ends the call before the tree changes.
void water(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    constexpr int wateringActivity = 2;
    GuildTreeState& tree = treeOf(call);
    GuildHome* const guild = server::ownGuild(call);
    const int id = request.stRequest.stTreeWaterGuildCSReq.iWaterId;
    const auto* way = server::tables().waterings.GetGuildTreeWaterCfgByWaterID(id);
    const bool isPossible = guild && way && !tree.bIsRipe && !tree.bIsWatered;
    response.iResult = isPossible ? pay(call, way->bMoneyType, way->dwPrice) : refused;
    if (response.iResult) return;
    tree.bIsWatered = 1;
    tree.stDetail.iTreeExp += way->dwTreeExp;
    // The gold is found by the points that the way of watering brings, not by its id. Without a
    // row the tree gains points but no gold.
    if (const auto* gold = server::tables().waterGold.GetGuildWaterGoldCfgByExp(way->dwTreeExp))
        tree.stDetail.iTreeAwardGold += gold->dwGold;
    // When the list is full the watering still counts, but it is no longer shown.
    if (tree.stDetail.bWaterFlowCount < std::size(tree.stDetail.astWaterFlowInfo))
        tree.stDetail.astWaterFlowInfo[tree.stDetail.bWaterFlowCount++] = {.ullMemberUid = call.player.uid(),
                                                                           .iWaterId = id};
    GuildMemberDetailInfo& member = *server::memberOf(*guild, call.player.uid());
    member.dwTreeWaterTime = call.now;
    member.iWaterID = id;
    for (const tagAttrAward& award : std::span(way->astAward, way->bAwardNum))
        give(call, award.bAttrID, award.iValue);
    // A way without an activity row still brings the guild its points, with 0 activity.
    const auto* activity = server::tables().guildActivity.GetGuildActCfgByTypeID(wateringActivity, id);
    server::guildGains(call, activity ? activity->dwValue : 0, way->dwTreeExp);
}

// The parameter is in minutes. At least one minute is assumed, because takeGold divides by the
// result.
int secondsOfGold() {
    return 60 * std::max(server::tables().parameters.getParaConfigByID(parameters::moneyTreeMinutes), 1);
}

// Gives the player the gold that has fallen since the last time. The game asks each minute; in all of them
// together the tree gives what it shows.
void takeGold(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    GuildTreeState& tree = treeOf(call);
    const int left = secondsUntil(tree.dwGoldUntil, call.now);
    if (!server::ownGuild(call) || !tree.bIsRipe || !left) return;
    // The clock moves on to now in the same step that reads the old time, so no second is paid
    // twice.
    const uint32_t taken = std::exchange(tree.dwGoldTaken, call.now);
    // The cap keeps one call from paying more than the whole gold: after 620 seconds of a
    // ten-minute span, 600 count.
    const int seconds = std::min(secondsUntil(call.now, taken), secondsOfGold());
    // Multiplying first keeps the fraction until the end. 1000 gold over 600 seconds gives 1000 *
    // 60 / 600 = 100 for one minute, rounded down where it doesn't divide evenly.
    const int gold = tree.stDetail.iTreeAwardGold * seconds / secondsOfGold();
    give(call, server::gold, gold);
    response.stResponse.stTreeRecvExpGuildCSRsp = {.iRecvGold = gold, .iLeastTime = left};
}

// --- Red packets.

HongbaoFlowInfo takeOne(GuildTreeState& tree, uint64_t uid, uint32_t now) {
    // Callers must have made sure that at least one packet is left, since the count goes down
    // without a check.
    const auto* level = levelOf(tree);
    GuildTreeDetailInfo& detail = tree.stDetail;
    // The kind is drawn before the count goes down, because the chance is reckoned with this
    // packet still among those left.
    const bool isGold = !server::packetHoldsDiamonds({detail.astHongbaoFlowInfo, detail.bHongbaoFlowCount},
                                                     level->bPacketNum1, detail.bLeastHongbaoCount, now);
    const HongbaoFlowInfo packet{.ullMemberUid = uid,
                                 .iItemType = isGold ? server::gold : server::diamonds,
                                 .iItemValue = isGold ? level->dwPacketValue2 : level->dwPacketValue1};
    detail.bLeastHongbaoCount--;
    // This list is more than a display: packetHoldsDiamonds counts in it how many diamond packets
    // are gone.
    if (detail.bHongbaoFlowCount < std::size(detail.astHongbaoFlowInfo))
        detail.astHongbaoFlowInfo[detail.bHongbaoFlowCount++] = packet;
    return packet;
}

// Returns false and changes nothing if the packets can't be hung now. A second call in the same
// ripe time is refused too, so a leader's request and the delayed call of treeOnEntry don't hang
// them twice.
bool hangPackets(Call& call) {
    GuildTreeState& tree = treeOf(call);
    const auto* level = levelOf(tree);
    if (!tree.bIsRipe || tree.bPacketsHang || !level) return false;
    tree.bPacketsHang = 1;
    tree.bPacketTaken = 0;
    // The list must be empty before the first draw, or diamonds of an earlier round would count as
    // already taken.
    tree.stDetail.bHongbaoFlowCount = 0;
    // bPacketNum1 packets hold diamonds and bPacketNum2 hold gold, so 3 and 5 make 8 to take.
    tree.stDetail.bLeastHongbaoCount = level->bPacketNum1 + level->bPacketNum2;
    server::tellGuild(call, GUILD_NOTIFY_TREE_PACKET, [&](auto& told) {
        told.stNotifySendHongbaoGuildCSRsp.bHongbaoCount = tree.stDetail.bLeastHongbaoCount;
    });
    constexpr int untilOthersCome = 4;
    call.later(untilOthersCome, [](Call& then) {
        constexpr int asManyAsCome = 3;
        // The tree is fetched again, not captured. If it has begun anew by then, no packets are
        // left and the loop below takes none.
        GuildTreeState& tree = treeOf(then);
        const GuildHome* const guild = server::ownGuild(then);
        if (!guild) return;
        int came = 0;
        for (const GuildMemberDetailInfo& member : std::span(guild->astMember, guild->bMembers)) {
            if (member.ullMemberUid == then.player.uid() || !member.bIsOnline) continue;
            // The last packet is left for the player. Of three packets, two members take one each
            // and the third member finds only one left and gets nothing.
            if (came++ < asManyAsCome && tree.stDetail.bLeastHongbaoCount > 1)
                takeOne(tree, member.ullMemberUid, then.now);
        }
    });
    return true;
}

void sendPackets(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    // The rank is checked first, so hangPackets doesn't run for a member who may not send.
    if (!server::leadsGuildOrHelps(call) || !hangPackets(call)) response.iResult = refused;
}

void takePacket(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    GuildTreeState& tree = treeOf(call);
    if (!server::ownGuild(call) || !tree.bPacketsHang || tree.bPacketTaken || !tree.stDetail.bLeastHongbaoCount) {
        response.iResult = packetsAreGone;
        return;
    }
    // One packet for each ripe time: the mark stays until growAgain or the next hanging clears it.
    tree.bPacketTaken = 1;
    const HongbaoFlowInfo packet = takeOne(tree, call.player.uid(), call.now);
    give(call, packet.iItemType, packet.iItemValue);
    response.stResponse.stRecvHongbaoGuildCSRsp = {.iHongbaoType = packet.iItemType,
                                                   .iHongbaoValue = packet.iItemValue};
}

const Answer answers[] = {{GUILD_TREE_FETCH, fetch},
                          {GUILD_TREE_WATER, water},
                          {GUILD_TREE_TAKE_GOLD, takeGold},
                          {GUILD_TREE_SEND_PACKET, sendPackets},
                          {GUILD_TREE_TAKE_PACKET, takePacket}};

}  // namespace server::guildTree

// Draws a number from 1 to left and compares it with the diamond packets still to come. With 2 of
// 5 the first chance is 2 in 5; once both are gone it is 0, and if only diamond packets remain it
// is certain, so the total comes out right. The same seed and count give the same draw.
bool server::packetHoldsDiamonds(std::span<const HongbaoFlowInfo> taken, int withDiamonds, int left,
                                 uint32_t seed) {
    const auto gone = std::ranges::count(taken, int{diamonds}, &HongbaoFlowInfo::iItemType);
    std::mt19937 chance(seed + static_cast<uint32_t>(left));
    return std::uniform_int_distribution(1, std::max(left, 1))(chance) <= withDiamonds - gone;
}

// The tree is ripe when the player comes back after watering it, however soon, so that nobody has to wait for a
// day.
GuildTreeInfo server::treeOnEntry(Call& call) {
    // treeOf may have just ended an old ripe time and cleared bIsWatered, so a watering from
    // before that can't ripen the tree again.
    GuildTreeState& tree = guildTree::treeOf(call);
    if (!tree.bIsRipe && tree.bIsWatered) {
        constexpr int toAsk = 30;  // for the last minute's gold, after its end
        tree.bIsRipe = 1;
        tree.dwPhaseEnd = call.now + guildTree::ripe;
        tree.dwGoldTaken = call.now;
        // With ten minutes of gold this is 630 seconds from now, far less than the four hours for
        // which the tree stays ripe.
        tree.dwGoldUntil = call.now + static_cast<uint32_t>(guildTree::secondsOfGold() + toAsk);
    } else if (!tree.bIsRipe && tree.dwPhaseEnd <= call.now) {
        // A tree that nobody has watered starts another growing time, so the countdown shown
        // doesn't stay at 0. The points and the gold remain.
        tree.dwPhaseEnd = call.now + guildTree::growing;
    }
    // Only leaders can hang up the red packets. For other members a leader does it after a moment.
    constexpr int untilMasterComes = 8;
    // hangPackets checks the state again when its time comes, since the packets may hang by then.
    if (tree.bIsRipe && !tree.bPacketsHang && !leadsGuildOrHelps(call))
        call.later(untilMasterComes, [](Call& then) { guildTree::hangPackets(then); });
    return {.bState = tree.bIsRipe,
            .iStateEndTime = guildTree::secondsUntil(tree.dwPhaseEnd, call.now),
            .iTreeWaterCount = tree.stDetail.bWaterFlowCount,
            .bCanWater = !tree.bIsWatered,
            .iAwardGold = tree.stDetail.iTreeAwardGold,
            .bHaveSendHongbao = tree.bPacketsHang,
            .bHaveRecvHongbao = tree.bPacketTaken,
            .bLeastHongbaoCount = tree.stDetail.bLeastHongbaoCount,
            .iLeastTreeExpTime = tree.bIsRipe ? guildTree::secondsUntil(tree.dwGoldUntil, call.now) : 0};
}

// They don't add to what they gave before, so that a tree which the player neglects saves up no gold for him.
void server::membersWater(Call& call, const GuildHome& guild) {
    constexpr int way = 1;
    GuildTreeState& state = guildTree::treeOf(call);
    GuildTreeDetailInfo& tree = state.stDetail;
    // Once a day at most, and only for a tree without a watering in this round, be it the player's
    // or the members'.
    if (state.bIsWatered || tree.bWaterFlowCount || !Today(call).left(Daily::guildWaterings, 1)) return;
    const auto* const row = tables().waterings.GetGuildTreeWaterCfgByWaterID(way);
    const auto* const gold = row ? tables().waterGold.GetGuildWaterGoldCfgByExp(row->dwTreeExp) : nullptr;
    // A missing row ends the call before the day's count is used up. gold can only be found if row
    // was, so this check covers both.
    if (!gold) return;
    Today(call).count(Daily::guildWaterings);
    for (const GuildMemberDetailInfo& member : std::span(guild.astMember, guild.bMembers)) {
        // Each member who is online, except the player, adds the full points and gold: four of
        // them add four times as much. bIsWatered stays 0, so the player can still water the tree
        // himself.
        if (!member.bIsOnline || member.ullMemberUid == call.player.uid()) continue;
        tree.iTreeExp += row->dwTreeExp;
        tree.iTreeAwardGold += gold->dwGold;
        if (tree.bWaterFlowCount < std::size(tree.astWaterFlowInfo))
            tree.astWaterFlowInfo[tree.bWaterFlowCount++] = {.ullMemberUid = member.ullMemberUid, .iWaterId = way};
    }
}
