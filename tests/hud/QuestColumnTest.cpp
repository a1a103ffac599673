/*
 * Fills the quest column through a server answer and drags it by its icons from the first row to
 * the last and back. The constructor delivers the quests, and dragIcon() does one drag at a time.
 */
#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "tests/hud/HudFixture.h"

using namespace PelkoProtocol;

// Nine quests, of which three find room.
struct QuestColumn : HudFixture {
    QuestColumn() {
        Quest_Response told{.bCommand = QUEST_FETCH};
        QuestInfo& info = told.stResponseParam.stFetchQuestInfo = {};
        QuestProgressList& running = info.stQuestProgressList;
        for (int id = 300001; id <= 300009; ++id)
            running.astQuestProgress[running.bQuestNumber++] = {.iQuestID = id, .bNodeNumber = 2, .bClicked = 1};
        answer(told);
        run(1);
    }
    // A finger on a row's icon goes so far up.
    void dragIcon(int row, float up) {
        // The assertion leaves only this method. The caller then sees that the column has not
        // moved, and stops the test.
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
        // Takes the second visible row, as the first may be partly cut off.
        dragIcon(before + 1, 150);
        // Every drag must make progress, or the loop would never end.
        ASSERT_GT(column->firstVisibleRow(), before);
    }
    while (column->firstVisibleRow()) {
        const int before = column->firstVisibleRow();
        dragIcon(before + 1, -150);
        ASSERT_LT(column->firstVisibleRow(), before);
    }
}
