// Customers who want more than one mall can sell: the whole guild serves them.
#include <algorithm>

#include "server/Guild.h"
#include "server/Mall.h"
#include "server/Tables.h"

using namespace PelkoProtocol;

namespace {

// The others have served a quarter of each already.
int servedByOthers(const tagMallGuildBossChapter_Client& wish) {
    return wish.dwNeedNum / 4;
}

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
                .iLeftItemNumber = server::guildGuestLacks(call, mall)};
        boss.astGuildBossMember[boss.bNumber++] = {.ullUid = server::dancer(call).uid,
                                                   .iNumber = servedByOthers(*wish)};
        if (const int own = server::Malls(call).state().aiGuildGuest[mall - 1])
            boss.astGuildBossMember[boss.bNumber++] = {.ullUid = call.player.uid(), .iNumber = own};
    }
}

const server::Answer answers[] = {{MALL_FETCH_GUILD_BOSSES, bosses}};

}  // namespace

int server::guildGuestLacks(Call& call, int mallId) {
    const MallState& state = Malls(call).state();
    const auto* wish = tables().malls.GetMallGuildBossInfo(mallId, 1);
    if (!wish || mallId < 1 || mallId > static_cast<int>(std::size(state.aiGuildGuest))) return 0;
    return std::max(0, wish->dwNeedNum - servedByOthers(*wish) - state.aiGuildGuest[mallId - 1]);
}
