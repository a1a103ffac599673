#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "tests/hud/HudFixture.h"

using namespace PelkoProtocol;

// Nine quests, of which three find room.
struct QuestColumn : HudFixture {
    QuestColumn() { fetched(0); }
    // All quests from `ready` on are done; 0: none. Those after `last` have been rewarded.
    void fetched(int ready, int last = 300009) {
        Quest_Response told{.bCommand = QUEST_FETCH};
        QuestInfo& info = told.stResponseParam.stFetchQuestInfo = {};
        QuestProgressList& running = info.stQuestProgressList;
        for (int id = 300001; id <= last; ++id) {
            QuestProgress& quest = running.astQuestProgress[running.bQuestNumber++];
            quest = {.iQuestID = id, .bNodeNumber = 2, .bClicked = 1};
            for (int node : {0, 1})
                quest.astNodeProgress[node].iBigProgressValue = ready && id >= ready ? 1000 : 0;
        }
        answer(told);
        run(1);
    }
    // A finger on a row's icon goes so far up.
    void dragIcon(int row, float up) {
        const engine::TableCell* const icon = column->cellAtRow(row);
        ASSERT_TRUE(icon) << row;
        const engine::Point from = icon->toWorld(engine::Point{50, 55});
        drag(from, from + engine::Point{0, up});
        run(1);
    }

    engine::TableView* const column = QuestMgr::GetInstance()->getQuestUI()->getTableView();
};

TEST_F(QuestColumn, IsDraggedByItsIconsToBothEnds) {
    const int last = column->countAtReload() - 1;
    ASSERT_GT(last, 6);
    while (column->lastVisibleRow() < last) {
        const int before = column->firstVisibleRow();
        dragIcon(before + 1, 150);
        ASSERT_GT(column->firstVisibleRow(), before);
    }
    while (column->firstVisibleRow()) {
        const int before = column->firstVisibleRow();
        dragIcon(before + 1, -150);
        ASSERT_LT(column->firstVisibleRow(), before);
    }
}

TEST_F(QuestColumn, GoesToARewardThatWaitsOutOfView) {
    fetched(300008);
    EXPECT_LE(column->firstVisibleRow(), 7);
    EXPECT_GE(column->lastVisibleRow(), 7);
    // Who looks elsewhere stays there until something else is done.
    while (column->firstVisibleRow()) dragIcon(column->firstVisibleRow() + 1, -150);
    fetched(300008);
    EXPECT_EQ(column->firstVisibleRow(), 0);
    fetched(300007);
    EXPECT_GE(column->lastVisibleRow(), 6);
}

// He takes the two rewards at its end one after the other.
TEST_F(QuestColumn, ReturnsToItsTopAfterTheRewards) {
    fetched(300008);
    ASSERT_GT(column->firstVisibleRow(), 0);
    fetched(300008, 300008);
    EXPECT_GT(column->firstVisibleRow(), 0) << "one reward still waits";
    fetched(0, 300007);
    EXPECT_EQ(column->firstVisibleRow(), 0);

    // Whoever has dragged it meanwhile stays.
    fetched(300008);
    const int shown = column->firstVisibleRow();
    dragIcon(shown + 1, -150);
    ASSERT_LT(column->firstVisibleRow(), shown);
    fetched(0, 300007);
    EXPECT_GT(column->firstVisibleRow(), 0);
}
