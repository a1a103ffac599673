// Customers who want more than one mall can sell: the whole guild serves them.
#include <span>

#include "Classes/innergame/mall/MallMessages.records.h"
#include "server/Guild.h"
#include "server/Tables.h"

using namespace PelkoProtocol;

namespace {

// The others have served a quarter of each already.
void bosses(server::Call& call, const Mall_Request&, Mall_Response& response) {
    constexpr int open = 3600, malls = 20;
    FetchGuildBossRsp& told = response.stParam.stFetchGuildBossRsp;
    told.iLeftChallengeTime = open;
    const GuildHome* const guild = server::ownGuild(call);
    for (int mall = 1; guild && mall <= malls; mall++) {
        const auto* wish = server::tables().malls.GetMallGuildBossInfo(mall, 1);
        if (!wish) continue;
        GuildBoss& boss = told.astGuildBoss[told.bNumber++];
        boss = {.bMallID = static_cast<uint8_t>(mall),
                .wCurrentLevel = 1,
                .iLeftItemNumber = wish->dwNeedNum - wish->dwNeedNum / 4};
        boss.astGuildBossMember[boss.bNumber++] = {.ullUid = server::dancer(call).uid,
                                                   .iNumber = wish->dwNeedNum / 4};
    }
}

const server::Answer answers[] = {{MALL_FETCH_GUILD_BOSSES, bosses}};

}  // namespace
