#include "Classes/funcmodules/GuildModule/GuildHandler.h"

#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

constexpr int isNoMember = 24007, hasGuild = 24023, packetsAreGone = 24044;

Refusal judge(const GuildCS_Response& answer, const Asked&) {
    switch (answer.iResult) {
        case packetsAreGone:
            if (answer.bCommand == GUILD_TREE_TAKE_PACKET) {
                guilds()->ShowGuildGetHongbaoLostDialog();
                guildScene()->SetGuildTreeItemStautus(TREE_PACKET_TAKEN, 1);
                // Hides the tree's balloon, as there is nothing left to take.
                guildScene()->RefreshMoneyTreeStatus(STATE_TREE_RIPE);
            }
            return Refusal::keepQuiet;
        case hasGuild:
            if (!guilds()->IsInGuild()) guilds()->SendGuildInfoCSReq();
            break;
        case isNoMember:
            if (answer.bCommand == GUILD_KICK_MEMBER)
                guilds()->SendGetMemberGuildListCSReq(guilds()->GetGuildData()->myGuildId());
            break;
    }
    return Refusal::tell;
}

// Chat lines come at any time, but only the player's own line ends his waiting: it is the answer to what he sent.
void chatLineCame(const GuildCS_Response& answer) {
    const ChatSysGuildCSRsp& line = answer.stResponse.stChatSysGuildCSRsp;
    if (line.ullFromUid == UserData::g_UserId) AnswerSteps::answered(GuildCS_Response::messageId, answer.bCommand);
    chat()->processChatSysGuildCSRsp(line);
}

GuildRows chatRows() {
    return {.notices = {{GUILD_CHAT_LINE, chatLineCame}, {GUILD_NOTIFY_WORLD_CHAT, [](auto& answer) {
                                                              chat()->processWorldChatPackRsp(
                                                                  answer.stResponse.stWorldChatPackRsp);
                                                          }}}};
}

// The chat's lines travel in the guild's messages, too.
struct GuildHandler {
    Answers<GuildCS_Response> answers{.refused = judge};
    Answers<GuildCS_Response> notices{.refused =
                                          [](const GuildCS_Response& answer, const Asked&) {
                                              AnswerSteps::answered(GuildCS_Response::messageId, answer.bCommand);
                                              return Refusal::tell;
                                          },
                                      .liftsItself = true};

    GuildHandler() {
        for (const GuildRows& rows :
             {membershipRows(), visitRows(), boardRows(), taskRows(), actionRows(), chatRows()}) {
            answers.rows.insert(answers.rows.end(), rows.answers.begin(), rows.answers.end());
            notices.rows.insert(notices.rows.end(), rows.notices.begin(), rows.notices.end());
        }
    }
};

const GuildHandler handler;

}  // namespace
