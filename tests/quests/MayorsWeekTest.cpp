#include "tests/quests/Mayor.h"

using namespace PelkoProtocol;

struct MayorsWeek : testing::Test, Mayor {
    void playDay() {
        for (const uint32_t pause : {4 * hour, 4 * hour, 4 * hour, 11 * hour}) lookIn(pause);
    }
    std::vector<int> running() {
        const QuestProgressList list = player.state<QuestInfo>().stQuestProgressList;
        std::vector<int> ids;
        for (const QuestProgress& quest : std::span(list.astQuestProgress, list.bQuestNumber))
            ids.push_back(quest.iQuestID);
        return ids;
    }
};

// One chain leads through the whole week, and no other one gets stuck.
TEST_F(MayorsWeek, EndsWithAllQuests) {
    for (int day = 1; day <= 6; ++day) playDay();
    const std::vector<int> before = running();
    playDay();
    EXPECT_GE(completed.size(), 40u);
    // He writes no greetings, makes no friends, saves no building cards, has no wishes, and leaves guild and mall
    // to others.
    constexpr int notHis[] = {18, 19, 21, 44, 65, 73, 78, 80, 94, 95, 110};
    for (const int id : running()) {
        const auto nodes = nodesOf(*server::tables().quests.GetQuestCfgByID(id));
        EXPECT_TRUE(std::ranges::count(notHis, nodes[0].wNodeType) || !std::ranges::count(before, id))
            << id << " is open since yesterday";
    }
}

// He keeps all that he harvests until he has seen what it is good for.
struct MayorsFirstDay : testing::Test, Mayor {
    void sellTheRest() override {}
};

TEST_F(MayorsFirstDay, FitsIntoTheWarehouse) {
    constexpr int welcomeBox = 260001;
    minutesALook = 10;
    for (const uint32_t pause : {11 * hour, 12 * hour}) lookIn(pause);
    const auto* row = server::tables().materials.getMaterialConfigByID(welcomeBox);
    const auto* inside = server::tables().drops.getGiftCfgDropBySchemeID(row->dwGiftDropID);
    server::Call call = calling();
    EXPECT_GT(own(welcomeBox), 0);
    EXPECT_GE(server::Warehouse(call).room(), own(welcomeBox) * static_cast<int>(inside->astRandom[0].dwItemNum))
        << "for what is in his boxes";
}
