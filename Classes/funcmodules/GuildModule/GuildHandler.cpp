/*
 * Gathers the rows of the guild's request files into two tables, one for answers and one for
 * notices, and judges refused answers. Where a refusal shows that the client's picture is out of
 * date, `judge` corrects or refetches it before saying whether the player is told.
 */
#include "Classes/funcmodules/GuildModule/GuildHandler.h"

#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "protocol/ProduceState.h"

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
            // Holds for any command with this code, while the dialog and the tree's change belong
            // to taking a packet.
            return Refusal::keepQuiet;
        case hasGuild:
            // The server knows of a guild that the client doesn't, so it is fetched.
            if (!guilds()->IsInGuild()) guilds()->SendGuildInfoCSReq();
            break;
        case isNoMember:
            if (answer.bCommand == GUILD_KICK_MEMBER)
                guilds()->SendGetMemberGuildListCSReq(guilds()->GetGuildData()->myGuildId());
            break;
    }
    return Refusal::tell;
}

struct GuildHandler {
    Answers<GuildCS_Response> answers{.refused = judge};
    Answers<GuildCS_Response> notices{.liftsItself = true};

    GuildHandler() {
        for (const GuildRows& rows : {membershipRows(), visitRows(), boardRows(), taskRows(), actionRows()}) {
            answers.rows.insert(answers.rows.end(), rows.answers.begin(), rows.answers.end());
            notices.rows.insert(notices.rows.end(), rows.notices.begin(), rows.notices.end());
        }
    }
};

// Built during static initialisation, so the row functions must not rely on globals of other
// files, whose order isn't fixed.
const GuildHandler handler;

}  // namespace
