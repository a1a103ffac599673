#include "tests/quests/Mayor.h"

using namespace PelkoProtocol;

struct MayorsWeek : testing::Test, Mayor {};

// One chain leads through the whole week, and no other one gets stuck.
TEST_F(MayorsWeek, EndsWithAllQuests) {
    for (int day = 1; day <= 7; ++day) {
        for (const uint32_t pause : {4 * hour, 4 * hour, 4 * hour, 11 * hour}) lookIn(pause);
    }
    EXPECT_GE(completed.size(), 40u);
    const QuestProgressList running = player.state<QuestInfo>().stQuestProgressList;
    // He writes no greetings, makes no friends, saves no building cards, and leaves guild and mall to others.
    constexpr int notHis[] = {18, 19, 21, 44, 65, 73, 78, 80, 94, 95};
    for (const QuestProgress& progress : std::span(running.astQuestProgress, running.bQuestNumber)) {
        const auto nodes = nodesOf(*server::tables().quests.GetQuestCfgByID(progress.iQuestID));
        EXPECT_TRUE(std::ranges::count(notHis, nodes[0].wNodeType)) << progress.iQuestID << " is still open";
    }
}
