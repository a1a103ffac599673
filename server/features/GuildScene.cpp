// Who is in a guild's scene, and what two of them play together.
#include <algorithm>
#include <span>
#include <utility>

#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "server/Attributes.h"
#include "server/Guild.h"
#include "server/Profile.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Call;
using server::Person;

namespace server::guildScene {

constexpr int noCode = -1, wrongCode = 24003, hasLeft = 24007;
constexpr int awards = 3;  // that a dance brings

int outfitOf(Call& call) {
    return Town(call).all().stBuildingAllInfo.stLeadingRoleInfo.iCurAvatarID;
}

void tellWhoIsThere(Call& call, const GuildHome& guild, GuildMemberInfo& people) {
    const auto add = [&](uint64_t uid) {
        // The count goes up in the next statement, so that title and uid share one index.
        people.szTitleIndexList[people.bMemberCount] = server::titleOf(guild, uid);
        people.memberIdList[people.bMemberCount++] = uid;
    };
    const uint64_t player = call.player.uid();
    for (const GuildMemberDetailInfo& member : std::span(guild.astMember, guild.bMembers)) {
        if (member.bIsOnline || member.ullMemberUid == player) add(member.ullMemberUid);
    }
    for (const uint64_t uid : server::visitorsOf(call, guild.stGuild.stGuildInfo.ullGuildUid))
        people.visitIdList[people.bVisitCount++] = uid;
}

// The guild's stars are the woman and the man with the most charm among the members who are there.
void tellStars(Call& call, const GuildHome& guild, EnterGuildCSRsp& told) {
    // Both start at 0 and a star must have more than that, so a member without charm can't become
    // one. Among equals the first in the list stays.
    uint32_t mostOfWomen = 0, mostOfMen = 0;
    for (const GuildMemberDetailInfo& member : std::span(guild.astMember, guild.bMembers)) {
        // A member for whom no Person is found is taken to be the player: his own snapshot is
        // used, and he needn't be marked as online.
        const Person* const person = server::personWithUid(member.ullMemberUid);
        if (person && !member.bIsOnline) continue;
        const PlayerSnapInfo one = person ? server::snapshotOf(call, *person) : server::snapshotOf(call);
        const bool isWoman = one.bGender == PERSON_GENDER_FEMALE;
        uint32_t& most = isWoman ? mostOfWomen : mostOfMen;
        if (one.dwGlamourLevel <= most) continue;
        most = one.dwGlamourLevel;
        (isWoman ? told.ullWomanGlamourUid : told.ullManGlamourUid) = one.ullUid;
    }
}

// Shared by enter() and lookAround(), which check beforehand whether the player may come in. It
// sets ullShown, by which personThere(), startDance() and liveInGuild() know the scene, and fills
// the answer.
void enterScene(Call& call, GuildHome& guild, EnterGuildCSRsp& told) {
    const uint64_t id = guild.stGuild.stGuildInfo.ullGuildUid;
    GuildsState& state = server::guildsOf(call);
    const bool isOwn = id == state.ullOwn;
    // Whoever comes in finds her there. At midnight the game enters anew, which nobody sees.
    if (std::exchange(state.ullShown, id) != id) state.bGuestsAway = 0;
    told.stGuildDetailInfo = guild.stGuild;
    // A stranger isn't told the guild's code. The -2 replaces it in the answer's copy, while an
    // open guild keeps its -1.
    if (!isOwn && told.stGuildDetailInfo.stGuildInfo.iPassword != noCode)
        told.stGuildDetailInfo.stGuildInfo.iPassword = -2;
    tellWhoIsThere(call, guild, told.stGuildMemberInfo);
    told.bAddMemberCount = guild.stGuild.bAddMemberCount;
    told.stGuildTitleInfo = guild.stTitles;
    told.ullAssistant = guild.ullAssistant;
    tellStars(call, guild, told);
    told.stGuildTreeInfo = {.iStateEndTime = 72000};
    told.stGuildSendGiftInfo = server::giftsLeft(call);
    if (isOwn) {
        const GuildLifeState& life = server::guildLife(call);
        told.stGuildTreeInfo = server::treeOnEntry(call);
        told.bHaveNewJoinMsg = server::leadsGuildOrHelps(call) && life.bApplicants;
        told.bHaveNewGiftMsg = life.stReceived.bGuildMsgCount > 0;
        told.bHaveNewGuildMsg = server::hasSailNews(call);
        told.iCommonNewMsg = server::guildNews(call);
    }
    server::liveInGuild(call);
}

void enter(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const EnterGuildCSReq& wish = request.stRequest.stEnterGuildCSReq;
    GuildHome* const guild = server::guildWithId(call, wish.ullGuildUid);
    if (!guild) {
        response.iResult = refused;
        return;
    }
    const int code = guild->stGuild.stGuildInfo.iPassword;
    // No code is asked for in the player's own guild or in an open one. With code 1234, a wish of
    // 1234 gets in and others are told wrongCode.
    if (wish.ullGuildUid != server::guildsOf(call).ullOwn && code != noCode && code != wish.iPassword) {
        response.iResult = wrongCode;
        return;
    }
    enterScene(call, *guild, response.stResponse.stEnterGuildCSRsp);
}

void leave(Call& call, const GuildCS_Request&, GuildCS_Response&) {
    // Has to be zero when the timer below fires, for markReturnedFleet() sends nothing while a
    // scene is shown.
    server::guildsOf(call).ullShown = 0;
    // Without a partner the dance is over: the timer of endLater() then finds nothing to end.
    server::guildLife(call).ullPartner = 0;
    call.later(1, server::markReturnedFleet);  // until he has left, the park's HUD takes the mark away again
}

// Lets the player into the scene of an open guild. This request has no answer of its own: the game gets the one to
// entering a guild.
void lookAround(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    GuildsState& state = server::guildsOf(call);
    for (uint32_t i = 0; i < state.bGuilds; ++i) {
        // The moment decides where the search begins, and it goes once around: at now = 100 with 3
        // guilds it tries 1, 2, 0. Without guilds the loop doesn't run, so there is no division by
        // zero.
        GuildHome& guild = state.astGuild[(call.now + i) % state.bGuilds];
        const GuildInfo& info = guild.stGuild.stGuildInfo;
        if (info.iPassword != noCode || info.ullGuildUid == state.ullOwn) continue;
        server::tellGuild(call, GUILD_ENTER, [&](auto& told) { enterScene(call, guild, told.stEnterGuildCSRsp); });
        call.isAnswered = false;
        return;
    }
    response.iResult = refused;
}

// --- Dancing and the like.

// Ends a dance. The game shows both dancers as the figure of the one who was asked, and has to know which one that
// was.
void endDance(Call& call, uint64_t asked) {
    GuildLifeState& life = server::guildLife(call);
    // Timers and the player can end the same dance; whoever comes after the first finds no partner
    // and does nothing.
    if (!life.ullPartner) return;
    const uint64_t partner = std::exchange(life.ullPartner, 0);
    life.bAwards = 0;
    const uint64_t player = call.player.uid();
    // Whoever asked is told as From and whoever was asked as To. With an asked uid other than the
    // player's, the partner counts as asked.
    const bool wasAsked = asked == player;
    server::tellGuild(call, GUILD_NOTIFY_ACTION_END, [&](auto& told) {
        told.stNotifyActionEndGuildCSRsp = {.ullMemberFromUid = wasAsked ? partner : player,
                                            .ullMemberToUid = wasAsked ? player : partner};
    });
}

void endLater(Call& call, int seconds, uint64_t asked) {
    // The end's time marks the dance. If another one has begun before the timer fires, dwDanceEnd
    // differs and the new dance goes on.
    call.later(seconds, [asked, end = server::guildLife(call).dwDanceEnd](Call& then) {
        if (server::guildLife(then).dwDanceEnd == end) endDance(then, asked);
    });
}

bool isPlaying(Call& call) {
    const GuildLifeState& life = server::guildLife(call);
    return life.ullPartner && call.now < life.dwDanceEnd;  // the dance may have ended meanwhile
}

void startDance(Call& call, uint64_t from, uint64_t to, int action) {
    constexpr int aDance = 30;
    GuildLifeState& life = server::guildLife(call);
    // A second start, or one after the player has left the scene, is dropped without a message.
    if (isPlaying(call) || !server::guildsOf(call).ullShown) return;
    const bool hasAsked = from == call.player.uid();
    life.ullPartner = hasAsked ? to : from;
    // Gold comes just from dances that the player has asked for; in others award() finds 0 and
    // gives nothing.
    life.bAwards = hasAsked ? awards : 0;
    server::tellGuild(call, GUILD_NOTIFY_ACTION_START, [&](auto& told) {
        told.stNotifyActionStartGuildCSRsp = {
            .ullMemberFromUid = from, .ullMemberToUid = to, .iActionId = action, .iAvartarId = outfitOf(call)};
    });
    // Must be set before endLater(), which remembers this value to know its dance again.
    life.dwDanceEnd = call.now + static_cast<uint32_t>(server::shortened(aDance));
    endLater(call, aDance, to);
}

// A person who is in the scene that the player is in; null when he isn't there.
const Person* personThere(Call& call, uint64_t uid) {
    GuildHome* const guild = server::guildWithId(call, server::guildsOf(call).ullShown);
    const GuildMemberDetailInfo* const member = guild ? server::memberOf(*guild, uid) : nullptr;
    // The guest needn't be a member. Whether she is away just now is tested when she answers, in
    // invite().
    const bool isThere = (member && member->bIsOnline) || (guild && uid == server::guest().uid);
    return isThere ? server::personWithUid(uid) : nullptr;
}

// The game shows a heart over those who wear the same as the player, women for men and men for women: they like to
// play along. All others are busy.
bool playsAlong(Call& call, const Person& person) {
    return server::tables().outfits.areSameClothes(person.outfit, outfitOf(call)) &&
           person.gender != server::profileOf(call.player).bGender;
}

void invite(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    constexpr int thinking = 2;
    const ActionApplyGuildCSReq& wish = request.stRequest.stActionApplyGuildCSReq;
    const Person* const asked = personThere(call, wish.ullToUid);
    if (!asked) {
        response.iResult = hasLeft;
    } else if (isPlaying(call)) {
        response.iResult = playsAlready;
    }
    if (response.iResult) return;
    response.stResponse.stActionApplyGuildCSRsp = {.ullToUid = wish.ullToUid, .iActionId = wish.iActionId};
    // The answer to the request goes out at once, and the other one's decision follows after
    // thinking. What is needed then is captured by value, as the request needn't last that long.
    call.later(thinking, [wish, asked](Call& then) {
        const uint64_t player = then.player.uid();
        const bool hasGone = asked->uid == server::guest().uid && server::guildsOf(then).bGuestsAway;
        if (!hasGone && playsAlong(then, *asked)) return startDance(then, player, wish.ullToUid, wish.iActionId);
        server::tellGuild(then, GUILD_NOTIFY_ACTION_REPLY, [&](auto& told) {
            told.stNotifyActionReplyGuildCSRsp = {
                .bResult = 0, .ullFromUid = player, .ullToUid = wish.ullToUid, .iActionId = wish.iActionId};
        });
    });
}

void reply(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const ActionReplyGuildCSReq& wish = request.stRequest.stActionReplyGuildCSReq;
    response.stResponse.stActionReplyGuildCSRsp = {
        .bResult = wish.bResult, .ullFromUid = wish.ullFromUid, .iActionId = wish.iActionId};
    // Here the player is the one who was asked, so startDance() gives this dance no gold.
    if (wish.bResult) startDance(call, wish.ullFromUid, call.player.uid(), wish.iActionId);
}

// Ends the dance. A while later the partner asks for another one.
void end(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    constexpr int untilNext = 20;
    // Read before endDance(), which sets it to 0.
    const uint64_t partner = server::guildLife(call).ullPartner;
    response.stResponse.stActionEndGuildCSRsp.ullMemberUid = request.stRequest.stActionEndGuildCSReq.ullMemberUid;
    endDance(call, request.stRequest.stActionEndGuildCSReq.ullMemberUid);
    call.later(untilNext, [partner](Call& then) {
        GuildHome* const guild = server::ownGuild(then);
        // The partner asks again if no dance runs and he is still in the player's own guild;
        // somebody met in another guild doesn't.
        if (isPlaying(then) || !guild || !server::memberOf(*guild, partner)) return;
        server::tellGuild(then, GUILD_NOTIFY_ACTION_APPLY, [&](auto& told) {
            told.stNotifyActionApplyGuildCSRsp = {
                .ullFromUid = partner, .ullToUid = then.player.uid(), .iActionId = 1};
        });
    });
}

void award(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    constexpr int apart = 10, gold = 50, dancesADay = 6, isForFun = 24047, lastGoldFalls = 2;
    uint8_t& left = server::guildLife(call).bAwards;
    if (!left) return;
    // All three are left, so this is the dance's first award, and the dance is counted here once.
    // After six a day left becomes 0, and later requests for this dance end at the test above.
    if (left == awards) {
        Today today(call);
        if (!today.left(Daily::guildDances, dancesADay)) {
            left = 0;
            response.iResult = isForFun;
            return;
        }
        today.count(Daily::guildDances);
    }
    // 3 becomes 2 and 2 becomes 1, each with a wait of 10, shortened, until the next. The last
    // makes 0, has no wait and ends the dance soon. A whole dance brings 3 * 50 = 150.
    left--;
    if (!left) endLater(call, lastGoldFalls, server::guildLife(call).ullPartner);  // whom the player has asked
    response.stResponse.stActionAwardGuildCSRsp = {
        .iLeastTime = left ? server::shortened(apart) : 0, .iAwardID = server::gold, .iAwardNum = gold};
    give(call, server::gold, gold);
}

void moveGuest(Call& call) {
    GuildsState& state = server::guildsOf(call);
    // The flag is turned first because the message carries its new value: 1 when she has gone, 0
    // when she has come.
    state.bGuestsAway = !state.bGuestsAway;
    server::tellGuild(call, GUILD_NOTIFY_PRESENCE, [&](auto& told) {
        told.stNotifyOnlineMemberGuildCSRsp.bMemberCount = 1;
        told.stNotifyOnlineMemberGuildCSRsp.astMemberInfoList[0] = {.bType = state.bGuestsAway,
                                                                    .ullMemberUid = server::guest().uid};
    });
}

const Answer answers[] = {
    {GUILD_ENTER, enter},         {GUILD_LEAVE, leave},        {GUILD_LOOK_AROUND, lookAround},
    {GUILD_ACTION_APPLY, invite}, {GUILD_ACTION_REPLY, reply}, {GUILD_ACTION_END, end},
    {GUILD_ACTION_AWARD, award}};

}  // namespace server::guildScene

// Every half minute the guest comes or goes, unless she dances with the player, and sometimes somebody says
// something.
void server::liveInGuild(Call& call) {
    constexpr int pause = 30;
    GuildsState& state = guildsOf(call);
    // A round is already waiting, so entering again doesn't start a second one.
    if (state.dwNextGuest > call.now) return;
    // The 2 on top leave the timer room to fire before this moment, after which a new round could
    // begin beside it. The value is also the mark by which the timer knows its round.
    const uint32_t next = state.dwNextGuest = call.now + static_cast<uint32_t>(shortened(pause)) + 2;
    call.later(pause, [next](Call& then) {
        GuildsState& state = guildsOf(then);
        if (state.dwNextGuest != next) return;  // he has logged in again
        // Otherwise liveInGuild() below could take this round for one still waiting and stop.
        state.dwNextGuest = 0;
        if (!state.ullShown) return;
        if (!guildScene::isPlaying(then) || guildLife(then).ullPartner != guest().uid) guildScene::moveGuest(then);
        const bool isAtHome = state.ullShown == state.ullOwn;
        // Tested after moveGuest(), so it is her new state that counts.
        if (isAtHome && state.bGuestsAway) breakSilence(then);
        liveInGuild(then);
    });
}
