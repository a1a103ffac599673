// Guilds: founding, finding, leading and leaving them. Others lead theirs by themselves.
#include "server/Guild.h"
#include "data/ParameterNumbers.h"

#include <algorithm>
#include <ranges>

#include "server/Attributes.h"
#include "server/Mail.h"
#include "server/Profile.h"
#include "server/Promises.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Call;
using server::Person;

namespace server::guild {

constexpr int isNoMember = 24007, hasGuild = 24023, hasRoomLeft = 24045;
// iPassword holds the code itself if it is positive. -1 says that there is none, and -2 tells
// outsiders that there is one without giving it away.
constexpr int hasNoCode = -1, hasCode = -2;
// New guilds count on from the last one's id, so the vault's, the highest, has to stay behind the
// other two. The first guild founded after it gets 9003.
constexpr uint64_t orchardId = 9000, harbourId = 9001, vaultId = 9002;
constexpr int sunnyBay = 102, gullHarbour = 103, applewood = 204;

// The name must be among the people: the result of the search is used without a check.
const Person& called(std::string_view name) {
    return *std::ranges::find(server::people(), name, &Person::name);
}

// Expects the guild's id and number to be set already, and fills in the rest around them. The list
// of members must not be empty, and its order matters: the first becomes master, and titles follow
// the order of joining.
void beginGuild(GuildHome& guild, std::string_view name, std::string_view notice, int city,
                std::initializer_list<const char*> members) {
    GuildInfo& info = guild.stGuild.stGuildInfo;
    info.bGuildLevel = 3;
    info.iPassword = hasNoCode;
    info.iCityCode = city;
    put(info.szGuildName, name);
    put(info.szGuildNotice, notice);
    guild.stGuild.iGuildLevelExp = 300;
    guild.stGuild.iDayExp = 60;
    guild.stTitles.iTitleId = 1;
    // The time 0 marks members who were there from the start. addMember then spreads who is
    // online, and a last login is worked out when somebody asks.
    for (const char* member : members) server::addMember(guild, called(member).uid, 0);
    info.ullCreateUid = guild.astMember[0].ullMemberUid;
}

void begin(GuildsState& state) {
    constexpr int vaultCode = 2468;
    state.bGuilds = 2;
    GuildHome &harbour = state.astGuild[0], &vault = state.astGuild[1];
    // This replaces the whole info, so it has to come before beginGuild, whose values it would
    // wipe out.
    harbour.stGuild.stGuildInfo = {.ullGuildUid = harbourId, .iGuildNum = 1001};
    beginGuild(harbour, "Harbour", "Everybody is welcome here. Water the tree!", gullHarbour,
               {"Nora", "Emil", "Clara", "Hugo", "Greta", "Ana"});
    vault.stGuild.stGuildInfo = {.ullGuildUid = vaultId, .iGuildNum = 1002};
    beginGuild(vault, "Vault", "We like it quiet.", sunnyBay, {"Marta", "Felix", "Ella", "Ben"});
    // Set only now because beginGuild gives each guild no code.
    vault.stGuild.stGuildInfo.iPassword = vaultCode;
}

// Adds the guild Orchard, so that members of Harbour can visit another guild, too. It stands before the last one,
// because a new guild gets its number from the last.
void openOrchard(GuildsState& state) {
    GuildHome* const end = state.astGuild + state.bGuilds;
    const auto isIt = [](const GuildHome& guild) { return guild.stGuild.stGuildInfo.ullGuildUid == orchardId; };
    // Orchard is added once, and only if a place is free: the shift below needs one more place
    // behind the last guild.
    if (std::any_of(state.astGuild, end, isIt) || state.bGuilds == std::size(state.astGuild)) return;
    GuildHome* const orchard = end - 1;
    // Moves the last guild one place up, so Harbour, Vault becomes Harbour, Orchard, Vault. The
    // old place still holds the moved guild's data and is cleared before Orchard goes in.
    std::shift_right(orchard, end + 1, 1);
    *orchard = {};
    orchard->stGuild.stGuildInfo = {.ullGuildUid = orchardId, .iGuildNum = 1000};
    beginGuild(*orchard, "Orchard", "Apples for everybody who looks in.", applewood, {"Ruth", "Anton", "Jonas"});
    ++state.bGuilds;
}

// Between 1 and 20 hours ago, fixed for each person: uid 10 gives 370 % 20 + 1 = 11 hours. So
// members differ, but one member's answer doesn't jump about from call to call.
uint32_t lastLoginOf(uint64_t uid, uint32_t now) {
    return now - static_cast<uint32_t>(uid * 37 % 20 + 1) * 3600;
}

// --- Who wants to join the player's guild.

void apply(Call& call, uint64_t uid) {
    GuildLifeState& life = server::guildLife(call);
    // Nobody applies unless the player leads the guild, no one else is waiting and the person has
    // no guild. So there is one applicant at most, and an application that comes at the wrong time
    // is simply dropped.
    if (!server::leadsGuild(call) || life.bApplicants || server::guildOf(call, uid)) return;
    life.applicants[life.bApplicants++] = uid;
    server::tellGuild(call, GUILD_NOTIFY_NEWS, [](auto&) {});
}

// A person without a guild applies for the player's: each time another one.
void somebodyApplies(Call& call) {
    constexpr uint32_t turn = 600, nextDay = 7;  // who looks in at the same hour each day meets others, too
    const auto people = server::people();
    for (size_t i = 0; i < people.size(); ++i) {
        // The search starts one person further every ten minutes and goes once round all people.
        // With 12 of them, the 144 turns of a day would lead back to the same start; the extra 7
        // prevents that.
        const uint64_t uid = people[(call.now / turn + dayOf(call) * nextDay + i) % people.size()].uid;
        // The guest is passed over because she comes as a visitor. If nobody is left, nobody
        // applies.
        if (!server::guildOf(call, uid) && uid != server::guest().uid) return apply(call, uid);
    }
}

// A promise that names a person lets that one apply; with 0 somebody is picked when the time
// comes. apply checks its conditions then, not when the promise is made.
const Promised application(Promise::appliesToGuild,
                           [](Call& call, uint64_t who, int) { who ? apply(call, who) : somebodyApplies(call); });

// How active the guild has been this week. Its members are so each day, some of them more than others.
void countActivity(Call& call, GuildHome& guild) {
    constexpr int eachDay = 15;
    // Today counts as a full day, so the numbers aren't 0 on the first day of the week.
    const auto days = static_cast<int>(server::dayOfWeek(call.now)) + 1;
    // The sum is built anew from the members, so calling this often doesn't count anything twice.
    int& all = guild.stGuild.stGuildInfo.iWeekActivity = 0;
    for (GuildMemberDetailInfo& member : std::span(guild.astMember, guild.bMembers)) {
        const auto diligence = static_cast<int>(member.ullMemberUid % 4);
        // On the third day a member with uid % 4 = 2 has 15 * 2 * 3 = 90, and one with 0 has
        // nothing all week. The player's own number is left alone, since guildGains collects it.
        if (member.ullMemberUid != call.player.uid()) member.iWeekActivity = eachDay * diligence * days;
        all += member.iWeekActivity;
    }
}

// On a new day the guild's counts of the day begin anew, and of the week on a new week. Others are there than the
// day before, unless the player is in a guild's park: there nobody comes or goes unseen.
void turnPage(Call& call, GuildHome& guild) {
    GuildCalendar& calendar = call.player.state<GuildCalendar>();
    // somebodyApplies, at the end, leads back here through leadsGuild and guildWithId. The day
    // must be noted in dwDay by then, or the calls would go round without end.
    if (!isNewDay(call, calendar.dwDay)) return;
    guild.stGuild.iDayExp = 0;
    // Stores the present week and keeps the one before for the comparison. A 0 means that no week
    // was noted yet, and then the player's activity isn't cleared.
    const uint32_t before = std::exchange(calendar.dwWeek, weekOf(call.now));
    // The player has to be a member here, as the pointer isn't checked. guildWithId sees to that
    // by calling this for his own guild only.
    GuildMemberDetailInfo& player = *server::memberOf(guild, call.player.uid());
    if (before && before != calendar.dwWeek) player.iWeekActivity = 0;
    for (GuildMemberDetailInfo& member : std::span(guild.astMember, guild.bMembers)) {
        if (&member == &player) continue;
        member.dwLastLoginTime = lastLoginOf(member.ullMemberUid, call.now);
        const auto place = static_cast<uint32_t>(&member - guild.astMember);
        // The first two in the list are there whenever the person is online at all, the others on
        // two days of three: place 4 is away on day 100, as 104 % 3 is 2, and back on day 101. The
        // player's dancer keeps her or his state.
        if (!server::guildsOf(call).ullShown && member.ullMemberUid != server::dancer(call).uid)
            member.bIsOnline = server::personWithUid(member.ullMemberUid)->isOnline &&
                               (place < 2 || (place + dayOf(call)) % 3 < 2);
    }
    // addMember put the time of joining into the player's entry, and the loop above skips it. So
    // on the day on which he joined or founded the guild, the new day brings no applicant.
    const bool isNew = player.dwLastLoginTime / server::secondsADay == dayOf(call);
    if (!isNew) somebodyApplies(call);
}

// What others than members see of a guild: not its code, only whether there is one.
GuildDetailInfo fromOutside(const GuildHome& guild) {
    // A copy, so that hiding the code doesn't change the guild's own.
    GuildDetailInfo told = guild.stGuild;
    if (told.stGuildInfo.iPassword != hasNoCode) told.stGuildInfo.iPassword = hasCode;
    return told;
}

// The player gets the real code only for the guild that he is in.
GuildDetailInfo seenBy(Call& call, const GuildHome& guild) {
    return guild.stGuild.stGuildInfo.ullGuildUid == server::guildsOf(call).ullOwn ? guild.stGuild
                                                                                  : fromOutside(guild);
}

// Covers the places in use. A view from before a founding or a removal has the old length, so
// callers fetch a new one.
std::span<GuildHome> guilds(Call& call) {
    GuildsState& state = server::guildsOf(call);
    return {state.astGuild, state.bGuilds};
}

void removeGuild(Call& call, uint64_t id) {
    // The guilds behind the gap move forward and keep their order, so the last one still has the
    // highest id. Pointers to guilds must not be used after this, as they may show another guild.
    const auto gone = std::ranges::remove_if(
        guilds(call), [id](const GuildHome& guild) { return guild.stGuild.stGuildInfo.ullGuildUid == id; });
    server::guildsOf(call).bGuilds -= static_cast<uint8_t>(gone.size());
}

bool removeMember(GuildHome& guild, uint64_t uid) {
    const std::span members(guild.astMember, guild.bMembers);
    // The others keep their order. Titles and the choice of a new master depend on it.
    const auto gone = std::ranges::remove(members, uid, &GuildMemberDetailInfo::ullMemberUid);
    guild.bMembers -= static_cast<uint8_t>(gone.size());
    guild.stGuild.bMemberCount = guild.bMembers;
    // A vice who is gone must not keep the rights that leadsGuildOrHelps gives.
    if (guild.ullAssistant == uid) guild.ullAssistant = 0;
    return !gone.empty();
}

// The player leaves, and whoever joined only to dance with him: that is Ida, Oskar, or both when he has changed
// his gender.
void removePlayer(Call& call, GuildHome& guild) {
    // Removing somebody who isn't in the list changes nothing there, so both dancers can be named
    // without asking who came.
    for (const uint64_t uid : {call.player.uid(), called("Ida").uid, called("Oskar").uid})
        removeMember(guild, uid);
}

// --- Founding and changing.

std::string_view withoutBlanksAround(std::string_view name) {
    const size_t first = name.find_first_not_of(' ');
    // For "  Oak " the first letter is at 2 and the last at 4, which makes 3 characters. A name of
    // blanks alone becomes empty. The result looks into the name given and lives no longer than
    // that.
    return first == name.npos ? "" : name.substr(first, name.find_last_not_of(' ') - first + 1);
}

// Blanks around a name don't make it a different one, but capitals do. `except` is the guild being
// renamed, which may keep its name; null compares with all of them.
bool isNameFree(Call& call, std::string_view name, const GuildHome* except) {
    return std::ranges::none_of(guilds(call), [&](const GuildHome& guild) {
        return &guild != except &&
               withoutBlanksAround(guild.stGuild.stGuildInfo.szGuildName) == withoutBlanksAround(name);
    });
}

// Neither checks the name nor takes money; create does both beforehand, and putIntoGuild needs
// neither. Gives null if there is no place for another guild.
GuildHome* found(Call& call, std::string_view name, std::string_view notice, int city) {
    GuildsState& state = server::guildsOf(call);
    if (state.bGuilds == std::size(state.astGuild)) return nullptr;
    GuildHome& guild = state.astGuild[state.bGuilds];
    // A guild that was removed may have left its data in this place.
    guild = {};
    // There must be a guild already to count on from: after 9002 with number 1002 come 9003 and
    // 1003.
    const auto& last = state.astGuild[state.bGuilds - 1].stGuild.stGuildInfo;
    guild.stGuild.stGuildInfo = {.ullGuildUid = last.ullGuildUid + 1,
                                 .ullCreateUid = call.player.uid(),
                                 .iGuildNum = last.iGuildNum + 1,
                                 .bGuildLevel = 1,
                                 .iCityCode = city,
                                 .iPassword = hasNoCode};
    put(guild.stGuild.stGuildInfo.szGuildName, name);
    put(guild.stGuild.stGuildInfo.szGuildNotice, notice);
    guild.stTitles.iTitleId = 1;
    // The count has to rise before joinGuild, which looks for the guild among those in use.
    state.bGuilds++;
    server::joinGuild(call, guild.stGuild.stGuildInfo.ullGuildUid);
    return &guild;
}

void create(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const CreateGuildCSReq& wish = request.stRequest.stCreateGuildCSReq;
    constexpr int enoughGuilds = 24046;
    const GuildsState& state = server::guildsOf(call);
    if (server::ownGuild(call)) {
        response.iResult = hasGuild;
    } else if (state.bGuilds == std::size(state.astGuild)) {
        response.iResult = enoughGuilds;
    } else if (!*wish.szGuildName) {
        response.iResult = refused;
    } else if (!isNameFree(call, wish.szGuildName, nullptr)) {
        response.iResult = nameIsTaken;
    } else {
        // Paying comes last, so gold is asked for only when nothing else stands in the way. A
        // nonzero result means that it failed and ends the founding below.
        response.iResult =
            pay(call, server::gold, server::tables().parameters.getParaConfigByID(parameters::guildPrice));
    }
    if (response.iResult) return;
    // found can't give null here, since a full list was turned away above.
    response.stResponse.stCreateGuildCSRsp.stGuildDetailInfo =
        found(call, wish.szGuildName, wish.szGuildNotice, wish.iCityCode)->stGuild;
    constexpr int untilSomebodyApplies = 10;
    server::promise(call, untilSomebodyApplies, Promise::appliesToGuild, server::applicant().uid);
}

void modify(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const ModifyGuildCSReq& wish = request.stRequest.stModifyGuildCSReq;
    GuildHome* const guild = server::ownGuild(call);
    // If the player leads a guild, there is one, so the pointer can be used below without a check
    // of its own.
    if (!server::leadsGuild(call) || !*wish.szGuildName) {
        response.iResult = refused;
    } else if (!isNameFree(call, wish.szGuildName, guild)) {
        response.iResult = nameIsTaken;
    }
    if (response.iResult) return;
    GuildInfo& info = guild->stGuild.stGuildInfo;
    put(info.szGuildName, wish.szGuildName);
    put(info.szGuildNotice, wish.szGuildNotice);
    info.iCityCode = wish.iCityCode;
    response.stResponse.stModifyGuildCSRsp.stGuildDetailInfo = guild->stGuild;
}

void setCode(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    constexpr int largest = 9999;
    const int code = request.stRequest.stSetPwdGuildCSReq.iPassword;
    // Allowed are 1 to 9999, and -1 to take the code away. -2 is refused because it is only the
    // sign shown to outsiders.
    if (!server::leadsGuild(call) || code == 0 || code < hasNoCode || code > largest) {
        response.iResult = refused;
        return;
    }
    server::ownGuild(call)->stGuild.stGuildInfo.iPassword = code;
    response.stResponse.stSetPwdGuildCSRsp.iPassword = code;
}

// --- Leaving.

// When the master leaves, whoever has been a member longest becomes the new one.
void quit(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    GuildHome* const guild = server::ownGuild(call);
    if (!guild) {
        response.iResult = refused;
        return;
    }
    server::endGuildVoyage(call);
    GuildInfo& info = guild->stGuild.stGuildInfo;
    const uint64_t id = info.ullGuildUid;
    removePlayer(call, *guild);
    // An empty guild is removed. If others are left, a new master is needed only if the one who
    // left was the master; the list is in order of joining, so its first entry is the oldest
    // member.
    if (!guild->bMembers)
        removeGuild(call, id);
    else if (!server::memberOf(*guild, info.ullCreateUid))
        info.ullCreateUid = guild->astMember[0].ullMemberUid;
    // Since removePlayer the id has named a guild without the player in it. ownGuild must not be
    // called in between, because turnPage relies on finding him.
    server::guildsOf(call).ullOwn = 0;
}

void dismiss(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    const GuildHome* const guild = server::ownGuild(call);
    // The master can close the guild only when alone in it. Whoever came along to dance counts as
    // a member, too, and has to be gone first. Without a guild the first test already refuses.
    if (!server::leadsGuild(call) || guild->bMembers > 1) {
        response.iResult = refused;
        return;
    }
    server::endGuildVoyage(call);
    // The id is read before the removal moves other guilds into this place.
    removeGuild(call, guild->stGuild.stGuildInfo.ullGuildUid);
    server::guildsOf(call).ullOwn = 0;
}

void kick(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const uint64_t uid = request.stRequest.stKickGuildMemberCSReq.ullMemberUid;
    GuildHome* const guild = server::ownGuild(call);
    // Nobody can send himself away, and the vice can't send away the master. The first test also
    // covers the player without a guild, before the pointer is used.
    if (!server::leadsGuildOrHelps(call) || uid == call.player.uid() ||
        uid == guild->stGuild.stGuildInfo.ullCreateUid) {
        response.iResult = refused;
        return;
    }
    // The guest stands in no list of members, so she can't be removed like one. If she has become
    // a member, she is treated as such.
    const bool isGuest = uid == server::guest().uid && !server::memberOf(*guild, uid);
    // The removal happens within the test; it fails if there is no such member.
    if (!isGuest && !removeMember(*guild, uid)) {
        response.iResult = isNoMember;
        return;
    }
    if (isGuest) {
        // From now on visitorsOf leaves her out.
        server::guildsOf(call).bGuestsAway = 1;
        server::guildsOf(call).dwNextGuest = 0;  // she stays away for a while
        server::liveInGuild(call);
    }
    response.stResponse.stKickGuildMemberCSRsp.ullMemberUid = uid;
    server::tellGuild(call, GUILD_NOTIFY_KICKED, [&](auto& notice) {
        notice.stNotifyKickGuildMemberCSRsp = {
            .ullGuildUid = guild->stGuild.stGuildInfo.ullGuildUid, .ullMemberUid = uid, .bMemberType = !isGuest};
    });
}

// --- Joining.

void applyFor(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    constexpr int thinking = 3, isTooNew = 24049;
    const uint64_t id = request.stRequest.stApplyJoinGuildCSReq.ullGuildUid;
    const int fromLevel = server::tables().parameters.getParaConfigByID(parameters::guildLevel);
    // guildWithId also turns the page of the player's own guild, but here he has none, so it only
    // looks the guild up and counts its activity.
    if (server::ownGuild(call))
        response.iResult = hasGuild;
    else if (!server::guildWithId(call, id))
        response.iResult = refused;
    else if (attribute(call.player, server::level) < fromLevel)
        response.iResult = isTooNew;  // the town's button of the guild opens at that level
    if (response.iResult) return;
    // The player isn't taken in at once: welcome does it when the promise falls due.
    server::promise(call, thinking, Promise::takesIntoGuild, id);
}

const Promised welcome(Promise::takesIntoGuild, [](Call& call, uint64_t guild, int) {
    // Asked again, because he may have founded or joined a guild in the meantime and would be
    // pulled out of it.
    if (!server::ownGuild(call)) server::joinGuild(call, guild);
});

void applicants(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    const GuildLifeState& life = server::guildLife(call);
    GetJoinGuildListCSRsp& list = response.stResponse.stGetJoinGuildListCSRsp;
    // Whoever neither leads nor helps gets an empty list rather than a refusal.
    list.bJoinCount = server::leadsGuildOrHelps(call) ? life.bApplicants : 0;
    std::copy_n(life.applicants, list.bJoinCount, list.joinUid);
}

int membersAllowed(const GuildHome& guild) {
    const auto* level = server::tables().guilds.getGuildLevelCfgByID(guild.stGuild.stGuildInfo.bGuildLevel);
    // A level that isn't in the table allows only the places bought.
    return (level ? level->bMemberNum : 0) + guild.stGuild.bAddMemberCount;
}

void answerApplicant(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const ReplyJoinGuildCSReq& wish = request.stRequest.stReplyJoinGuildCSReq;
    GuildLifeState& life = server::guildLife(call);
    const std::span waiting(life.applicants, life.bApplicants);
    GuildHome* const guild = server::ownGuild(call);
    const bool isThere = std::ranges::count(waiting, wish.ullApplyUid);
    // Room matters only if the applicant is accepted; a full guild can still say no.
    const bool isFull = wish.bResult && guild && guild->bMembers >= membersAllowed(*guild);
    // A uid of 0 speaks of all applicants at once, and they can only be turned down together. Any
    // other uid has to be waiting.
    if (!server::leadsGuildOrHelps(call) || (wish.ullApplyUid && !isThere) ||
        (!wish.ullApplyUid && wish.bResult)) {
        response.iResult = refused;
    } else if (isFull) {
        response.iResult = guildIsFull;
    }
    if (response.iResult) return;
    response.stResponse.stReplyJoinGuildCSRsp = {.ullApplyUid = wish.ullApplyUid, .bResult = wish.bResult};
    // Turning down all when nobody waits is answered as a success, but doesn't bring another
    // applicant.
    if (waiting.empty()) return;
    constexpr int untilTheNext = 600;
    // Each answer, yes or no, brings the next applicant later. The list is empty by then, as apply
    // demands.
    server::promise(call, untilTheNext, Promise::appliesToGuild);
    if (!wish.ullApplyUid) {
        life.bApplicants = 0;
        return;
    }
    // remove closes the gap and gives the places left over at the end, whose number is taken off
    // the count.
    life.bApplicants -= static_cast<uint8_t>(std::ranges::remove(waiting, wish.ullApplyUid).size());
    if (!wish.bResult) return;
    // The present time, unlike 0, puts the new member online at once.
    server::addMember(*guild, wish.ullApplyUid, call.now);
    server::tellGuild(call, GUILD_NOTIFY_PRESENCE, [&](auto& notice) {
        notice.stNotifyOnlineMemberGuildCSRsp.bMemberCount = 1;
        notice.stNotifyOnlineMemberGuildCSRsp.astMemberInfoList[0] = {
            .bMemberType = 1,
            .ullMemberUid = wish.ullApplyUid,
            .bTitleIndex = server::titleOf(*guild, wish.ullApplyUid)};
    });
}

// --- Finding.

void fetch(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const GuildHome* const guild = server::guildWithId(call, request.stRequest.stGetGuildInfoCSReq.ullGuildUid);
    if (guild)
        response.stResponse.stGetGuildInfoCSRsp.stGuildDetailInfo = seenBy(call, *guild);
    else
        response.iResult = refused;
}

void ownId(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    // 0 if the player is in no guild.
    response.stResponse.stGuildInfoCSRsp.ullGuildUid = server::guildsOf(call).ullOwn;
}

int provinceOf(int city) {
    const auto* row = server::tables().cities.GetCityConfigDataByAreaID(city);
    return row ? row->dwProvinceSortID : 0;
}

void search(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    enum { byNumber = 0 };
    const SearchGuildCSReq& wish = request.stRequest.stSearchGuildCSReq;
    SearchGuildCSRsp& list = response.stResponse.stSearchGuildCSRsp;
    for (GuildHome& guild : guilds(call)) {
        countActivity(call, guild);
        const GuildInfo& info = guild.stGuild.stGuildInfo;
        // The number must match exactly. In the other search 0 fits every guild, and other values
        // are compared with the province of the guild's city. 0 is tested first, or it would find
        // only cities without a row.
        const bool fits = wish.bSearchType == byNumber
                              ? info.iGuildNum == wish.iSearchValue
                              : !wish.iSearchValue || provinceOf(info.iCityCode) == wish.iSearchValue;
        if (fits) list.astGuildDetailInfoList[list.bGuildCount++] = fromOutside(guild);
    }
}

void rank(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    GetGuildRankCSRsp& list = response.stResponse.stGetGuildRankCSRsp;
    list.bRankType = request.stRequest.stGetGuildRankCSReq.bRankType;
    const auto city = static_cast<int>(Town(call).all().stBuildingAllInfo.dwAreaID);
    server::ownGuild(call);  // brings the player's own guild up to date
    for (GuildHome& guild : guilds(call)) {
        // The order depends on the activity, so it has to be brought up to date for each guild
        // first, not just for the player's.
        countActivity(call, guild);
        if (list.bRankType == GUILD_RANK_CITY && !server::isWithin(guild.stGuild.stGuildInfo.iCityCode, city))
            continue;
        list.astGuildDetailInfoList[list.bGuildCount++] = fromOutside(guild);
    }
    // The most active guild comes first. Only the filled part is sorted, or empty entries would be
    // mixed in.
    std::ranges::sort(std::span(list.astGuildDetailInfoList, list.bGuildCount), std::greater(),
                      [](const GuildDetailInfo& guild) { return guild.stGuildInfo.iWeekActivity; });
}

void members(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const uint64_t id = request.stRequest.stGetMemberGuildListCSReq.ullGuildUid;
    const GuildHome* const guild = server::guildWithId(call, id);
    if (!guild) {
        response.iResult = refused;
        return;
    }
    GetMemberGuildListCSRsp& list = response.stResponse.stGetMemberGuildListCSRsp;
    list.ullGuildUid = id;
    list.bMemberCount = guild->bMembers;
    // The times and titles below are filled into this copy; the guild's own entries stay as they
    // are.
    std::copy_n(guild->astMember, guild->bMembers, list.astMemberInfoList);
    for (GuildMemberDetailInfo& member : std::span(list.astMemberInfoList, list.bMemberCount)) {
        member.bTitleIndex = server::titleOf(*guild, member.ullMemberUid);
        // Members from the start have no login of their own, so one is worked out. The next line
        // comes after it, because whoever is online was seen just now.
        if (!member.dwLastLoginTime) member.dwLastLoginTime = lastLoginOf(member.ullMemberUid, call.now);
        if (member.bIsOnline || member.ullMemberUid == call.player.uid()) member.dwLastLoginTime = call.now;
    }
    for (const uint64_t uid : server::visitorsOf(call, id))
        list.astVisitInfoList[list.bVisitCount++] = {
            .ullMemberUid = uid, .bIsOnline = 1, .iWeekActivity = 5, .dwLastLoginTime = call.now};
}

// --- Leading.

void buyPlaces(Call& call, const GuildCS_Request&, GuildCS_Response& response) {
    GuildHome* const guild = server::ownGuild(call);
    // The places bought so far lead to the next step in the table. There is none without a guild
    // or after the last step, and both are refused.
    const auto* next =
        guild ? server::tables().guilds.getNextGuildMemberLimitCfgByNum(guild->stGuild.bAddMemberCount) : nullptr;
    if (!next || next->bNeedGuildLevel > guild->stGuild.stGuildInfo.bGuildLevel)
        response.iResult = refused;
    else if (guild->bMembers < membersAllowed(*guild))
        response.iResult = hasRoomLeft;
    else
        response.iResult = pay(call, server::diamonds, next->dwDiamond);
    if (response.iResult) return;
    // The row holds the total of places bought, not an addition, so it replaces the old number.
    guild->stGuild.bAddMemberCount = static_cast<uint8_t>(next->dwMemberNum);
    response.stResponse.stAddMemberGuildCSRsp.bAddMemberCount = guild->stGuild.bAddMemberCount;
}

void nameTitles(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    if (!server::leadsGuild(call)) {
        response.iResult = refused;
        return;
    }
    GuildTitleInfo& titles = server::ownGuild(call)->stTitles;
    // The request overwrites everything, including which set is in use. That is put back, since
    // choosing a set is the business of chooseTitles.
    const int set = titles.iTitleId;
    titles = request.stRequest.stUpdateTitleGuildCSReq.stGuildTitleInfo;
    titles.iTitleId = set;
    response.stResponse.stUpdateTitleGuildCSRsp.stGuildTitleInfo = titles;
}

void chooseTitles(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const int set = request.stRequest.stSelectTitleGuildCSReq.iTitleId;
    // 0 passes without a row in the table.
    if (!server::leadsGuild(call) || (set && !server::tables().guilds.getGuildTitleByID(set))) {
        response.iResult = refused;
        return;
    }
    server::ownGuild(call)->stTitles.iTitleId = set;
    response.stResponse.stSelectTitleGuildCSRsp.iTitleId = set;
}

void handOver(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const uint64_t uid = request.stRequest.stTransferGuildCSReq.ullMemberUid;
    GuildHome* const guild = server::ownGuild(call);
    if (!server::leadsGuild(call) || !server::memberOf(*guild, uid)) {
        response.iResult = refused;
        return;
    }
    guild->stGuild.stGuildInfo.ullCreateUid = uid;
    // A vice who becomes master leaves the other post empty. The old master stays an ordinary
    // member.
    if (guild->ullAssistant == uid) guild->ullAssistant = 0;
    response.stResponse.stTransferGuildCSRsp.ullMemberUid = uid;
}

void nameVice(Call& call, const GuildCS_Request& request, GuildCS_Response& response) {
    const uint64_t uid = request.stRequest.stSetAssistantGuildCSReq.ullMemberUid;
    GuildHome* const guild = server::ownGuild(call);
    // A uid of 0 takes the post away. The master can't hold it himself, and strangers can't hold
    // it at all.
    if (!server::leadsGuild(call) || uid == call.player.uid() || (uid && !server::memberOf(*guild, uid))) {
        response.iResult = refused;
        return;
    }
    guild->ullAssistant = uid;
    response.stResponse.stSetAssistantGuildCSRsp.ullMemberUid = uid;
}

const Answer answers[] = {{GUILD_CREATE, create},
                          {GUILD_MODIFY, modify},
                          {GUILD_SET_PASSWORD, setCode},
                          {GUILD_QUIT, quit},
                          {GUILD_DISMISS, dismiss},
                          {GUILD_KICK_MEMBER, kick},
                          {GUILD_APPLY, applyFor},
                          {GUILD_FETCH_APPLICANTS, applicants},
                          {GUILD_REPLY_APPLICANT, answerApplicant},
                          {GUILD_FETCH, fetch},
                          {GUILD_FETCH_OWN_ID, ownId},
                          {GUILD_SEARCH, search},
                          {GUILD_FETCH_RANK, rank},
                          {GUILD_FETCH_MEMBERS, members},
                          {GUILD_ADD_MEMBERS, buyPlaces},
                          {GUILD_UPDATE_TITLES, nameTitles},
                          {GUILD_SELECT_TITLES, chooseTitles},
                          {GUILD_TRANSFER, handOver},
                          {GUILD_SET_ASSISTANT, nameVice}};

}  // namespace server::guild

// --- Functions for other features.

GuildsState& server::guildsOf(Call& call) {
    // The guilds are reached through here, so Orchard is there before anybody looks: begin makes
    // two guilds, and the first use leaves three.
    auto& state = call.player.state<GuildsState>(guild::begin);
    guild::openOrchard(state);
    return state;
}

// More than a search: for the player's own guild it also starts the new day, and it brings the
// activity up to date for whichever guild is found. No guild has the id 0, so a player without one
// gets null.
GuildHome* server::guildWithId(Call& call, uint64_t id) {
    const auto isIt = [id](const GuildHome& guild) { return guild.stGuild.stGuildInfo.ullGuildUid == id; };
    const auto guild = std::ranges::find_if(guild::guilds(call), isIt);
    if (guild == guild::guilds(call).end()) return nullptr;
    if (id == guildsOf(call).ullOwn) {
        guild::turnPage(call, *guild);
        membersWater(call, *guild);
    }
    // Comes after turnPage, which may have set the player's activity back to 0; the sum would
    // still contain the old one otherwise.
    guild::countActivity(call, *guild);
    return &*guild;
}

// Looks through the lists without starting a new day, so turnPage can use it on its way to an
// applicant.
const GuildHome* server::guildOf(Call& call, uint64_t person) {
    const auto all = guild::guilds(call);
    const auto his = std::ranges::find_if(all, [person](GuildHome& guild) { return memberOf(guild, person); });
    return his == all.end() ? nullptr : &*his;
}

GuildHome* server::ownGuild(Call& call) {
    return guildWithId(call, guildsOf(call).ullOwn);
}

// True only if there is a guild, so callers may use ownGuild without a check after it.
bool server::leadsGuild(Call& call) {
    const GuildHome* guild = ownGuild(call);
    return guild && guild->stGuild.stGuildInfo.ullCreateUid == call.player.uid();
}
bool server::leadsGuildOrHelps(Call& call) {
    return leadsGuild(call) || (ownGuild(call) && ownGuild(call)->ullAssistant == call.player.uid());
}

// Belongs to the player and not to one guild, which is why joinGuild clears most of it.
GuildLifeState& server::guildLife(Call& call) {
    return call.player.state<GuildLifeState>();
}

// The pointer leads into the guild's list. After removeMember it may show somebody else.
GuildMemberDetailInfo* server::memberOf(GuildHome& guild, uint64_t uid) {
    const std::span members(guild.astMember, guild.bMembers);
    const auto member = std::ranges::find(members, uid, &GuildMemberDetailInfo::ullMemberUid);
    return member == members.end() ? nullptr : &*member;
}

// The other members share the lower four titles in the order in which they joined.
uint8_t server::titleOf(const GuildHome& guild, uint64_t uid) {
    constexpr int master = 0, vice = 1, newest = 5, shared = 4;
    if (guild.stGuild.stGuildInfo.ullCreateUid == uid) return master;
    if (guild.ullAssistant == uid) return vice;
    const auto joined = std::span(guild.astMember, guild.bMembers) | std::views::reverse;
    const auto member = std::ranges::find(joined, uid, &GuildMemberDetailInfo::ullMemberUid);
    // The newest has place 0. Of 8 members, places 0 and 1 get title 5, and the oldest gets 5 - 28
    // / 8 = 2. The uid must be a member's: the place of anybody else would be 8 and give 1, the
    // vice's title.
    return static_cast<uint8_t>(newest - shared * (member - joined.begin()) / guild.bMembers);
}

// Does nothing if the person is a member already or the list is full, and callers aren't told.
// With the time 0 every third one starts offline; with a real time the new member is online.
void server::addMember(GuildHome& guild, uint64_t uid, uint32_t now) {
    if (memberOf(guild, uid) || guild.bMembers == std::size(guild.astMember)) return;
    constexpr int rarelyThere = 3;
    const int index = guild.bMembers;
    guild.astMember[guild.bMembers++] = {
        .ullMemberUid = uid, .bIsOnline = now || index % rarelyThere < rarelyThere - 1, .dwLastLoginTime = now};
    guild.stGuild.bMemberCount = guild.bMembers;
}

void server::joinGuild(Call& call, uint64_t id) {
    GuildsState& state = guildsOf(call);
    endGuildVoyage(call);
    if (GuildHome* old = ownGuild(call)) guild::removePlayer(call, *old);
    // The old guild is left even if the new one isn't found below; the player then has none.
    state.ullOwn = 0;
    GuildLifeState& life = guildLife(call);
    // The tree comes along into the new guild, but without its details, which are cleared here.
    GuildTreeState tree = life.stTree;
    tree.stDetail = {};
    // Whatever isn't named here starts anew, such as the lines on the board and the applicants.
    // Gifts, tree and tasks are kept.
    life = {.dwGiftDay = life.dwGiftDay,
            .stGiftsLeft = life.stGiftsLeft,
            .stReceived = life.stReceived,
            .stTree = tree,
            .stTasks = life.stTasks};
    // The guild is fetched before it becomes the player's own. The other way round, turnPage would
    // look for him in a list that he isn't in yet.
    if (GuildHome* guild = guildWithId(call, id)) {
        state.ullOwn = id;
        addMember(*guild, call.player.uid(), call.now);
        addMember(*guild, dancer(call).uid, call.now);
        joinTasks(call);
        tellOwnGuild(call);  // comes first, or the greeting would count as read already
        return sayOnBoard(call, dancer(call), "Hello everybody! What a nice place.");
    }
    tellOwnGuild(call);
}

// Joins the guild with exactly this name, or founds it without a price if there is none.
void server::putIntoGuild(Call& call, std::string_view name) {
    for (const GuildHome& guild : guild::guilds(call)) {
        if (guild.stGuild.stGuildInfo.szGuildName == name)
            return joinGuild(call, guild.stGuild.stGuildInfo.ullGuildUid);
    }
    guild::found(call, name, "Together we build more.", guild::gullHarbour);
}

RoleSnapInfoGuild_Response server::guildOfPerson(Call& call, uint64_t uid) {
    const GuildHome* const guild = guildOf(call, uid);
    if (!guild) return {.ullRoleUid = uid, .iPassword = guild::hasNoCode};
    // The code stays hidden here, even if the person is in the player's own guild.
    const GuildInfo info = guild::fromOutside(*guild).stGuildInfo;
    return {.ullRoleUid = uid, .ullGuildUid = info.ullGuildUid, .iPassword = info.iPassword};
}

const Person& server::dancer(Call& call) {
    // The answer changes with the player's gender, so a member who came as dancer before needn't
    // be the one named now.
    return guild::called(profileOf(call.player).bGender == PERSON_GENDER_FEMALE ? "Oskar" : "Ida");
}
const Person& server::applicant() {
    return guild::called("Paul");
}
const Person& server::guest() {
    return guild::called("Lena");
}
std::vector<uint64_t> server::visitorsOf(Call& call, uint64_t guild) {
    const GuildsState& state = guildsOf(call);
    std::vector<uint64_t> uids;
    if (!state.bGuestsAway) uids.push_back(guest().uid);
    // The player himself is a visitor only in the park that he is shown, and not if that guild is
    // his own.
    if (state.ullShown == guild && state.ullOwn != guild) uids.push_back(call.player.uid());
    return uids;
}

void server::tellOwnGuild(Call& call) {
    const GuildHome* const guild = ownGuild(call);
    if (!guild) joinTasks(call);  // what he has earned in a guild that he left comes to him all the same
    const GuildLifeState& life = guildLife(call);
    tellGuild(call, GUILD_NOTIFY_OWN_GUILD, [&](auto& notice) {
        NotifyGuildInfoCSRsp& told = notice.stNotifyGuildInfoCSRsp;
        // The notice goes out without a guild as well, just with nothing filled in.
        if (!guild) return;
        told.ullGuildUid = guild->stGuild.stGuildInfo.ullGuildUid;
        told.bGuildLevel = guild->stGuild.stGuildInfo.bGuildLevel;
        told.bHaveNewMsg =
            (leadsGuildOrHelps(call) && life.bApplicants) || life.stReceived.bGuildMsgCount || hasSailNews(call);
        told.iLastSceneChatTime = life.wLines ? static_cast<int32_t>(life.astLine[0].dwTimeStamp) : 0;
        told.iCommonNewMsg = guildNews(call);
    });
}

void server::guildGains(Call& call, int activity, int experience) {
    GuildHome* const guild = ownGuild(call);
    if (!guild) return;
    GuildDetailInfo& detail = guild->stGuild;
    detail.stGuildInfo.iWeekActivity += activity;
    detail.iDayExp += experience;
    detail.iGuildLevelExp += experience;
    // countActivity adds up the members again at the next look, so without this the guild's gain
    // would be lost.
    if (auto* member = memberOf(*guild, call.player.uid())) member->iWeekActivity += activity;
    const auto* level = tables().guilds.getGuildLevelCfgByID(detail.stGuildInfo.bGuildLevel);
    // With 480 of 500 needed, a gain of 50 raises the level and leaves 30. One call raises one
    // level at most; at the last level the experience goes on growing.
    if (level && detail.iGuildLevelExp >= level->dwNeedExp &&
        tables().guilds.getGuildLevelCfgByID(level->dwLevel + 1)) {
        detail.iGuildLevelExp -= level->dwNeedExp;
        detail.stGuildInfo.bGuildLevel++;
        constexpr int harvestBox = 260002;
        sendMail(call, MailKind::guildLevel, 0, {{harvestBox, 1}});
    }
    // Comes after the rise, so that the new level and the experience left over are told together.
    tellGuild(call, GUILD_NOTIFY_BASE_INFO, [&](auto& notice) {
        notice.stNotifyBaseInfoGuildCSRsp = {.iWeekActivity = detail.stGuildInfo.iWeekActivity,
                                             .bGuildLevel = detail.stGuildInfo.bGuildLevel,
                                             .iGuildLevelExp = detail.iGuildLevelExp,
                                             .iDayExp = detail.iDayExp};
    });
}
