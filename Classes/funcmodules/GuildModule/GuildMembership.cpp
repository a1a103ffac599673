// Which guilds there are, who is in them and what their leaders decide.

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"

using namespace PelkoProtocol;

// --- Requests.

void GuildMgr::SendCreateGuildReq(std::string_view name, std::string_view notice, int city) {
    // The command and the part of the request that is filled in belong together: `GUILD_CREATE`
    // goes with `stCreateGuildCSReq`. Requests that carry nothing but their command use
    // `askAndWait` directly.
    askGuild(GUILD_CREATE, [&](auto& request) {
        put(request.stCreateGuildCSReq.szGuildName, name);
        put(request.stCreateGuildCSReq.szGuildNotice, notice);
        request.stCreateGuildCSReq.iCityCode = city;
    });
}
void GuildMgr::SendModifyGuildCSReq(std::string_view name, std::string_view notice, int city) {
    askGuild(GUILD_MODIFY, [&](auto& request) {
        put(request.stModifyGuildCSReq.szGuildName, name);
        put(request.stModifyGuildCSReq.szGuildNotice, notice);
        request.stModifyGuildCSReq.iCityCode = city;
    });
}
// Works for any guild. The answer doesn't say why it was asked for; `guildCame` compares its id
// with the player's guild and the one on screen.
void GuildMgr::SendGetGuildInfoCSReq(uint64_t guildId) {
    askGuild(GUILD_FETCH, [&](auto& request) { request.stGetGuildInfoCSReq.ullGuildUid = guildId; });
}
// First of two steps: `ownIdCame` stores the id and then requests the guild itself.
void GuildMgr::SendGuildInfoCSReq() {
    askAndWait<GuildCS_Request>(GUILD_FETCH_OWN_ID);
}
// Nothing changes here yet. The player's guild is forgotten in `leftForGood`, once the server has
// agreed.
void GuildMgr::SendQuitGuildCSReq() {
    askAndWait<GuildCS_Request>(GUILD_QUIT);
}
void GuildMgr::SendDismissGuildCSReq() {
    askAndWait<GuildCS_Request>(GUILD_DISMISS);
}
void GuildMgr::SendSetPwdGuildCSReq(int password) {
    askGuild(GUILD_SET_PASSWORD, [&](auto& request) { request.stSetPwdGuildCSReq.iPassword = password; });
}
void GuildMgr::SendAddGuildMemberLimit() {
    askAndWait<GuildCS_Request>(GUILD_ADD_MEMBERS);
}
void GuildMgr::SendTransferMasterReq(uint64_t uid) {
    askGuild(GUILD_TRANSFER, [&](auto& request) { request.stTransferGuildCSReq.ullMemberUid = uid; });
}
void GuildMgr::SendSetViceMasterReq(uint64_t uid) {
    askGuild(GUILD_SET_ASSISTANT, [&](auto& request) { request.stSetAssistantGuildCSReq.ullMemberUid = uid; });
}
void GuildMgr::SendUpdateTitleReq(const std::vector<std::string>& names) {
    askGuild(GUILD_UPDATE_TITLES, [&](auto& request) {
        GuildTitleInfo& titles = request.stUpdateTitleGuildCSReq.stGuildTitleInfo;
        for (const std::string& name : names) {
            // Tested before each write, so names beyond the room in the record are left out. The
            // count is also the index of the next free entry: the first name goes to entry 0 and
            // makes the count 1. This relies on the request starting with a count of 0.
            if (titles.bTitleCount == std::size(titles.astGuildTitleOneInfo)) break;
            put(titles.astGuildTitleOneInfo[titles.bTitleCount++].szTitleName, name);
        }
    });
}
void GuildMgr::SendSelectTitleReq(int titleId) {
    askGuild(GUILD_SELECT_TITLES, [&](auto& request) { request.stSelectTitleGuildCSReq.iTitleId = titleId; });
}

// `membersCame` takes the answer, for the player's own guild as well as for others.
void GuildMgr::SendGetMemberGuildListCSReq(uint64_t guildId) {
    askGuild(GUILD_FETCH_MEMBERS, [&](auto& request) { request.stGetMemberGuildListCSReq.ullGuildUid = guildId; });
}
void GuildMgr::SendKickGuildMemberCSReq(uint64_t uid) {
    askGuild(GUILD_KICK_MEMBER, [&](auto& request) { request.stKickGuildMemberCSReq.ullMemberUid = uid; });
}
void GuildMgr::SendApplyJoinGuildCSReq(uint64_t guildId) {
    askGuild(GUILD_APPLY, [&](auto& request) { request.stApplyJoinGuildCSReq.ullGuildUid = guildId; });
}
void GuildMgr::SendGetJoinGuildListCSReq() {
    askAndWait<GuildCS_Request>(GUILD_FETCH_APPLICANTS);
}
void GuildMgr::SendReplyJoinGuildCSReq(uint64_t uid, bool comesIn) {
    askGuild(GUILD_REPLY_APPLICANT, [&](auto& request) {
        request.stReplyJoinGuildCSReq.ullApplyUid = uid;
        // The server's reply repeats the decision, and `applicantAnswered` goes by that reply, not
        // by what was sent here.
        request.stReplyJoinGuildCSReq.bResult = comesIn;
    });
}

void GuildMgr::SendSearchGuildCSReq(int type, int value) {
    askGuild(GUILD_SEARCH, [&](auto& request) {
        // The type travels as a single byte, so it has to lie between 0 and 255.
        request.stSearchGuildCSReq.bSearchType = static_cast<uint8_t>(type);
        request.stSearchGuildCSReq.iSearchValue = value;
    });
}
void GuildMgr::SendGetGuildRankCSReq(GUILD_RANK_TYPE type) {
    askGuild(GUILD_FETCH_RANK,
             [&](auto& request) { request.stGetGuildRankCSReq.bRankType = static_cast<uint8_t>(type); });
}

void fetchMyGuild() {
    // Has to be a named local: a temporary would be gone before the request is made in the next
    // line. The id is sent as it is stored, so a caller who can't be sure of a guild tests for 0
    // first, as the start of a new day does.
    const Asked::Quietly quietly;
    guilds()->SendGetGuildInfoCSReq(guildData()->myGuildId());
}

// --- Answers.

namespace {

// The data is stored before any window is refreshed, since the windows read it from there. Search
// results fetched before the founding can't contain the new guild and are dropped.
void founded(const GuildCS_Response& answer) {
    guildData()->SetMyGuildDetailInfo(answer.stResponse.stCreateGuildCSRsp.stGuildDetailInfo);
    guilds()->ClearSearchData();
    guilds()->closeCreateDialog();
    guilds()->showGuildsAnew();
}

// The guild on screen and the player's own are stored apart and may be the same one, hence two
// tests and no `else`. With 7 on screen and 7 his own, both copies are replaced; with 9 on screen
// and 7 his own, guild 9 changes just the first. A guild that is neither isn't stored.
void guildCame(const GuildDetailInfo& guild) {
    const uint64_t id = guild.stGuildInfo.ullGuildUid;
    if (id == guildData()->shownGuildId()) guildData()->SetCurrentGuildDetailInfo(guild);
    if (id == guildData()->myGuildId()) guildData()->SetMyGuildDetailInfo(guild);
    guilds()->showGuildsAnew();
    guilds()->UpdateGuildMainUI();
}

// Results found earlier may still carry the old name or city, so they are dropped. The rest is as
// for any guild that comes in.
void changed(const GuildCS_Response& answer) {
    guilds()->ClearSearchData();
    guilds()->closeEditDialog();
    guildCame(answer.stResponse.stModifyGuildCSRsp.stGuildDetailInfo);
}

void fetched(const GuildCS_Response& answer) {
    guildCame(answer.stResponse.stGetGuildInfoCSRsp.stGuildDetailInfo);
}

// The player isn't a member any more and goes home. The message about it stays while the scene changes.
void leftForGood(int text) {
    // Id and name are copied before `forgetMyGuild`, since the message and the request to leave
    // need them after the guild has been forgotten.
    const uint64_t id = guildData()->myGuildId();
    const std::string name = guildData()->GetMyGuildDetailInfo().stGuildInfo.szGuildName;
    guilds()->forgetMyGuild();
    guilds()->ClearSearchData();
    MessageBoxMgr::GetInstance()->TellInAnyScene(gameText(text, {name}), {});
    guilds()->SendLeaveGuildCSReq(id, true);
}

void applied(const GuildCS_Response&, const Asked& asked) {
    constexpr int text = 195;
    // The id is taken from the request that is being answered; the answer itself isn't read.
    const uint64_t id = asked.request<GuildCS_Request>().stRequest.stApplyJoinGuildCSReq.ullGuildUid;
    // Notes the application and gives the guild's name. It comes before the lists are refreshed,
    // so that they can show the guild as applied to.
    const std::string name = guildData()->applied(id);
    guilds()->showSearchAnew();
    for (GUILD_RANK_TYPE type : {GUILD_RANK_ALL, GUILD_RANK_CITY}) guilds()->showRankAnew(type);
    const GuildMainUI* const hud = guilds()->getMainUI();
    // The message is for a player who still has one of the windows for choosing, or the guild's
    // HUD, in front of him. The HUD is null until he has been in a guild's scene. An empty name
    // also means no message.
    const bool isAskedHere = guilds()->isChoosingGuild() || (hud && hud->isShowing());
    if (isAskedHere && !name.empty()) tell(gameText(text, {name}));
}

void ownIdCame(const GuildCS_Response& answer) {
    const uint64_t id = answer.stResponse.stGuildInfoCSRsp.ullGuildUid;
    // Stored before the guild is requested, because `guildCame` recognises the player's own guild
    // by this id.
    guildData()->setMyGuildID(id);
    // 0 means that he has no guild: there is nothing to fetch, and the windows are refreshed at
    // once. Otherwise `guildCame` refreshes them when the details arrive.
    id ? guilds()->SendGetGuildInfoCSReq(id) : guilds()->showGuildsAnew();
}

void membersCame(const GuildCS_Response& answer) {
    const GetMemberGuildListCSRsp& list = answer.stResponse.stGetMemberGuildListCSRsp;
    // Made from the array and its count, so that the unused rest of the array isn't taken for
    // members.
    const GuildData::MemberSpan members(list.astMemberInfoList, list.bMemberCount);
    const GuildData::MemberSpan visitors(list.astVisitInfoList, list.bVisitCount);
    if (list.ullGuildUid == guildData()->myGuildId()) guildData()->setMyMemberList(members, visitors);
    // The current list is replaced whichever guild was asked for, while the player's own list
    // changes for his guild alone.
    guildData()->setCurrentGuildMemberList(members, visitors);
    // Titles are worn by the people in the scene, so a list of another guild, fetched for its page
    // for example, must not touch them.
    if (list.ullGuildUid == guildData()->shownGuildId()) {
        guildData()->setTitles(members);
        guildScene()->updatePeopleTitle();
    }
    guilds()->showMembersAnew();
    guilds()->showGuildsAnew();
    // Comes after the lists are stored, because `tellOfTask` may have been waiting for them and
    // goes on from here.
    guilds()->membersKnown();
}

void removed(const GuildCS_Response& answer) {
    // The member is taken out of the stored list, so the window is right at once; the guild's own
    // record follows with the fetch.
    guildData()->KickMember(answer.stResponse.stKickGuildMemberCSRsp.ullMemberUid);
    guilds()->showMembersAnew();
    fetchMyGuild();
}

// Only the guild itself tells how many members it has now.
void applicantAnswered(const GuildCS_Response& answer) {
    const ReplyJoinGuildCSRsp& reply = answer.stResponse.stReplyJoinGuildCSRsp;
    // An answered applicant leaves the list whether he was let in or turned down.
    guildData()->DelJoinGuildList(reply.ullApplyUid);
    guilds()->showApplicantsAnew();
    // Turning somebody down doesn't change the number of members, so there is nothing to fetch
    // then.
    if (reply.bResult) fetchMyGuild();
}

void applicantsCame(const GuildCS_Response& answer) {
    const GetJoinGuildListCSRsp& list = answer.stResponse.stGetJoinGuildListCSRsp;
    guildData()->SetJoinGuildList({list.joinUid, list.bJoinCount});
    guilds()->showApplicantsAnew();
}

void searched(const GuildCS_Response& answer) {
    const SearchGuildCSRsp& found = answer.stResponse.stSearchGuildCSRsp;
    guildData()->SetSearchGuildList({found.astGuildDetailInfoList, found.bGuildCount});
    guilds()->showSearchAnew();
}

void ranked(const GuildCS_Response& answer) {
    const GetGuildRankCSRsp& ranking = answer.stResponse.stGetGuildRankCSRsp;
    // The kind comes as a plain byte. Values above `GUILD_RANK_CITY` are dropped before the cast,
    // so they reach neither the stored rankings nor the windows.
    if (ranking.bRankType > GUILD_RANK_CITY) return;
    const auto type = static_cast<GUILD_RANK_TYPE>(ranking.bRankType);
    guildData()->SetGuildRankData(type, {ranking.astGuildDetailInfoList, ranking.bGuildCount});
    guilds()->showRankAnew(type);
}

// Members have got other rights, which changes their list, their titles and the HUD's buttons.
void rightsChanged() {
    // Shows the change that the caller has just stored, without waiting for the server. The list
    // requested below then brings the members as the server has them, and `membersCame` refreshes
    // the windows once more.
    guilds()->showMembersAnew();
    if (GuildMainUI* hud = guilds()->getMainUI(); hud && hud->isShowing()) hud->UpdateGuildMainUI();
    // Named, so that it lasts until the request below has been made.
    const Asked::Quietly quietly;
    guilds()->SendGetMemberGuildListCSReq(guildData()->myGuildId());
}

// The new titles must be stored already: both the list and the names in the scene are refreshed
// from that data.
void titlesChanged() {
    guilds()->showMembersAnew();
    guildScene()->updatePeopleTitle();
}

}  // namespace

// Ties each command to the function that takes it, with answers to the player's requests apart
// from notices that come unasked. Handlers store first and refresh afterwards. A new command needs
// its row here besides its request above.
GuildRows membershipRows() {
    constexpr int goneText = 199, disbandedText = 198;
    return {
        .answers = {{GUILD_CREATE, founded},
                    {GUILD_MODIFY, changed},
                    {GUILD_FETCH, fetched},
                    {GUILD_QUIT, [](auto&) { leftForGood(goneText); }},
                    {GUILD_DISMISS, [](auto&) { leftForGood(disbandedText); }},
                    {GUILD_KICK_MEMBER, removed},
                    {GUILD_SET_PASSWORD,
                     [](auto& answer) {
                         guildData()->SetPassword(answer.stResponse.stSetPwdGuildCSRsp.iPassword);
                         guilds()->showMembersAnew();
                     }},
                    {GUILD_APPLY, applied},
                    {GUILD_REPLY_APPLICANT, applicantAnswered},
                    {GUILD_FETCH_APPLICANTS, applicantsCame},
                    {GUILD_SEARCH, searched},
                    {GUILD_FETCH_RANK, ranked},
                    {GUILD_FETCH_MEMBERS, membersCame},
                    {GUILD_FETCH_OWN_ID, ownIdCame},
                    {GUILD_ADD_MEMBERS,
                     [](auto& answer) {
                         guildData()->SetAddMemberNumber(answer.stResponse.stAddMemberGuildCSRsp.bAddMemberCount);
                         guilds()->showMembersAnew();
                     }},
                    {GUILD_UPDATE_TITLES,
                     [](auto& answer) {
                         // Names are stored before the windows are refreshed. The window for
                         // editing closes, while the list of titles stays open and shows the new
                         // names.
                         guildData()->setTitleNames(answer.stResponse.stUpdateTitleGuildCSRsp.stGuildTitleInfo);
                         guilds()->closeTitleEditDialog();
                         guilds()->showTitlesAnew();
                         titlesChanged();
                     }},
                    {GUILD_SELECT_TITLES,
                     [](auto& answer) {
                         guildData()->SetSelectGuildTitle(answer.stResponse.stSelectTitleGuildCSRsp.iTitleId);
                         guilds()->closeTitleDialog();
                         titlesChanged();
                     }},
                    {GUILD_TRANSFER,
                     [](auto& answer) {
                         // Stored first, because `rightsChanged` refreshes the list and the HUD
                         // from it.
                         guildData()->SetGuildCreaterUid(answer.stResponse.stTransferGuildCSRsp.ullMemberUid);
                         rightsChanged();
                     }},
                    {GUILD_SET_ASSISTANT,
                     [](auto& answer) {
                         // May be 0, when nobody is assistant any more.
                         guildData()->SetCurViceMasterUid(answer.stResponse.stSetAssistantGuildCSRsp.ullMemberUid);
                         rightsChanged();
                     }}},
        .notices = {{GUILD_NOTIFY_BASE_INFO,
                     [](auto& answer) {
                         guildData()->setMyProgress(answer.stResponse.stNotifyBaseInfoGuildCSRsp);
                         guilds()->UpdateGuildMainUI();
                     }},
                    {GUILD_NOTIFY_STARS,
                     [](auto& answer) {
                         const NotifyGlamourGuildCSRsp& stars = answer.stResponse.stNotifyGlamourGuildCSRsp;
                         // Both uids are stored before the scene is told, which is given neither
                         // of them.
                         guildData()->setStars(stars.ullWomanGlamourUid, stars.ullManGlamourUid);
                         guildScene()->showBoyAndGirlStar();
                     }},
                    // Passed over: other messages tell the same.
                    {GUILD_NOTIFY_FIRST_ENTRY},
                    {GUILD_NOTIFY_APPLICANT_REPLIED}},
    };
}
