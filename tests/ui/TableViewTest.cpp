/*
 * Scrolls, taps, refills and resizes tables of rows and grids, and compares where cells stand with
 * sums worked out by hand. List answers the table's questions from a vector of sizes and counts
 * what it is asked and told; Tables puts such lists on the stage. Most numbers rest on one list: a
 * view 400 high with 20 rows of 102, which makes 2040, so the offset that shows the top is 400 -
 * 2040 = -1640. Content is measured from its lower left corner, and adding the offset gives the
 * place in the view. A source changed by a test reaches the table with reloadData, which returns
 * to the start, or refreshInPlace, which stays.
 */
#include "engine/ui/TableView.h"

#include <numeric>

#include "Classes/framework/UIComponent/DialogsManager.h"
#include "tests/ui/Stage.h"

using namespace engine;

namespace {

// The owner of a table as the game writes it: a layer that is its source and its delegate.
struct List : Layer, TableViewDataSource, TableViewDelegate {
    // The source, direction and fill order have to be set before reloadData, which asks for the
    // rows and lays them out.
    bool init(TableView* made, Direction direction, FillOrder order) {
        table = made;
        table->setDataSource(this);
        table->setDelegate(this);
        table->setDirection(direction);
        table->setFillOrder(order);
        addChild(table);
        table->reloadData();
        return true;
    }
    Size tableCellSizeForIndex(TableView*, int index) override {
        // A table that asks for a row past the end fails here, before the vector is read out of
        // its bounds.
        EXPECT_LT(index, static_cast<int>(sizes.size()));
        return sizes[static_cast<size_t>(index)];
    }
    int numberOfCellsInTableView(TableView*) override { return static_cast<int>(sizes.size()); }
    // Takes a free cell where there is one and makes a new one otherwise. The tag is given once,
    // at creation, so it tells which cell object serves a row after reuse. furnish also runs just
    // for new cells, while indexOf is applied at each filling.
    TableCell* tableCellAtIndex(TableView*, int index) override {
        EXPECT_LT(index, static_cast<int>(sizes.size()));
        ++filled;
        TableCell* cell = table->dequeueCell();
        if (!cell) {
            cell = TableCell::create();
            cell->setTag(created++);
            if (furnish) furnish(cell);
        }
        if (indexOf) cell->setIndex(indexOf(index));
        return cell;
    }
    void tableCellTouched(TableView*, TableCell* cell) override {
        // Noted before onTouched runs, since that may refill the table and with it this cell.
        touched.push_back(cell->index());
        if (onTouched) onTouched(cell);
    }
    void scrollViewDidScroll(ScrollView*) override { ++scrolled; }
    void scrollViewDidStop(ScrollView*) override { ++stops; }

    Ref<TableView> table;
    std::vector<Size> sizes;
    std::function<void(TableCell*)> furnish, onTouched;
    std::function<int(int)> indexOf;
    std::vector<int> touched;
    int filled = 0, created = 0, scrolled = 0, stops = 0;
};

struct Tables : Stage {
    List* list(TableView* table, int rows, Size cell, Direction direction = Direction::vertical,
               FillOrder order = FillOrder::topDown) {
        // The pool takes over the new list's first reference; the scene then keeps the list alive
        // as its child.
        auto* made = new List;
        FramePool::add(made);
        made->sizes.assign(static_cast<size_t>(rows), cell);
        made->init(table, direction, order);
        scene->addChild(made);
        return made;
    }
    List* mail(int rows = 20) { return list(TableView::create(nullptr, {800, 400}), rows, {800, 102}); }
    // Where a row's cell stands in the view; far away when it is not loaded.
    static Point placeOf(TableView* table, int row) {
        const TableCell* cell = table->cellAtRow(row);
        return cell ? cell->position() + table->contentOffset() : Point{-9999, -9999};
    }
    static std::vector<int> tags(TableView* table) {
        std::vector<int> found;
        for (auto& cell : table->loadedCells()) found.push_back(cell->tag());
        return found;
    }
};

constexpr auto across = Direction::horizontal;
constexpr auto upright = Direction::vertical;
constexpr auto topDown = FillOrder::topDown;
constexpr auto bottomUp = FillOrder::bottomUp;

}  // namespace

TEST_F(Tables, StandWhereTheirOffsetPutsThem) {
    // Two cases worked through. In "top", row 0 has its lower edge at 2040 - 102 = 1938 in the
    // content, and 1938 - 1640 = 298 in the view. In "cards", row 5 begins at 5 * 304 = 1520, and
    // the offset of -1523 puts it at -3; its y is 440 - 400 = 40, as the cells hang from the top.
    struct Case {
        const char* what;
        Direction direction;
        FillOrder order;
        Size view, cell;
        int rows;
        Point start, set;  // the offset after a reload, and the one that is set then
        int first, last;   // rows in view
        int row;
        Point place;  // of that row's lower left corner in the view
    } cases[] = {
        {"top", upright, topDown, {800, 400}, {800, 102}, 20, {0, -1640}, {0, 400 - 2040}, 0, 3, 0, {0, 298}},
        {"end", upright, topDown, {800, 400}, {800, 102}, 20, {0, -1640}, {0, 0}, 16, 19, 19, {0, 0}},
        {"short", upright, topDown, {800, 400}, {800, 102}, 2, {0, 196}, {0, 196}, 0, 1, 0, {0, 298}},
        {"level list", upright, topDown, {310, 400}, {310, 80}, 105, {0, -8000}, {0, -7600}, 5, 9, 5, {0, 320}},
        {"from below", upright, bottomUp, {800, 400}, {800, 102}, 20, {0, 0}, {0, -102}, 1, 4, 1, {0, 0}},
        {"cards", across, topDown, {900, 440}, {304, 400}, 9, {0, 0}, {-304 * 5 - 3, 0}, 5, 7, 5, {-3, 40}},
        {"past the end", across, topDown, {900, 440}, {316, 420}, 4, {0, 0}, {-316 * 3, 0}, 3, 3, 3, {0, 20}},
        {"far past the end", across, topDown, {900, 440}, {316, 420}, 4, {0, 0}, {-5000, 0}, 3, 3, 3, {-4052, 20}},
        {"centred", across, bottomUp, {900, 300}, {301, 285}, 2, {0, 0}, {134, 0}, 0, 1, 0, {134, 0}},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.what);
        List* owner = list(TableView::create(nullptr, one.view), one.rows, one.cell, one.direction, one.order);
        TableView* table = owner->table;
        EXPECT_EQ(table->contentOffset(), one.start);
        table->setContentOffset(one.set);
        EXPECT_EQ(table->firstVisibleRow(), one.first);
        EXPECT_EQ(table->lastVisibleRow(), one.last);
        // No cell is kept loaded beyond the rows in view.
        EXPECT_EQ(table->loadedCells().size(), static_cast<size_t>(one.last - one.first + 1));
        EXPECT_EQ(placeOf(table, one.row), one.place);
        // A second passes, and an offset that was set stays as it is, even one far past the end.
        frames(30);
        EXPECT_EQ(table->contentOffset(), one.set);
    }
}

TEST_F(Tables, EmptyOnesStandAtTheViewsHeightSoThatRowsAddedShowTheTop) {
    List* owner = mail(0);
    EXPECT_EQ(owner->table->contentOffset(), (Point{0, 400}));
    EXPECT_EQ(owner->table->firstVisibleRow(), 0);
    // First 0 and last -1 make an empty range, so a loop from one to the other does nothing.
    EXPECT_EQ(owner->table->lastVisibleRow(), -1);
    int before = 0;
    for (int rows : {20, 50}) {
        const float y = owner->table->contentOffset().y;
        owner->sizes.assign(static_cast<size_t>(rows), {800, 102});
        owner->table->reloadData();
        // Content grows by 102 a row, and the offset sinks by as much to keep the top in place:
        // 400 - 20 * 102 = -1640, then for 30 more rows -1640 - 3060 = -4700.
        owner->table->setContentOffset({0, y - 102.f * static_cast<float>(rows - before)});
        before = rows;
        EXPECT_EQ(placeOf(owner->table, 0), (Point{0, 298}));
    }
}

TEST_F(Tables, GridsFillRowsFromTheLeftAndColumnsFromTheTop) {
    // Three cells of 160 fit into 500, so ten cells need four lines. Cell 4 is the second in the
    // second line, and the third line, cells 6 to 8, still shows its upper 26.
    TableView* medals = list(GridView::create(nullptr, {500, 400}), 10, {160, 187})->table;
    EXPECT_EQ(medals->tableSize(), (Size{500, 4 * 187}));
    EXPECT_EQ(placeOf(medals, 4), (Point{160, 400 - 2 * 187}));
    EXPECT_EQ(medals->lastVisibleRow(), 8);
    // Two cells of 162 fit into 330, so 21 cells need eleven columns; cell 3 is the lower one in
    // the second column.
    TableView* friends = list(GridView::create(nullptr, {900, 330}), 21, {140, 162}, across)->table;
    EXPECT_EQ(friends->tableSize(), (Size{11 * 140, 330}));
    EXPECT_EQ(placeOf(friends, 3), (Point{140, 330 - 2 * 162}));
    friends->setContentOffset({-1540 + 900, 0});
    EXPECT_EQ(friends->lastVisibleRow(), 20);
    // Too small for one cell, or a cell without a size: one a line.
    EXPECT_EQ(list(GridView::create(nullptr, {100, 400}), 3, {160, 187})->table->tableSize().height, 3 * 187);
    EXPECT_EQ(list(GridView::create(nullptr, {100, 400}), 3, {0, 10})->table->tableSize().height, 30);
}

TEST_F(Tables, RowsMayDifferInSize) {
    List* owner = list(TableView::create(nullptr, {493, 300}), 0, {});
    // Heights run from 30.5 to 150.5 in steps of 20. Floats hold such halves exactly, so the sums
    // below can be compared without a tolerance.
    for (int row = 0; row < 50; ++row) owner->sizes.push_back({493, 30.5f + static_cast<float>(row % 7) * 20});
    owner->table->reloadData();
    const auto sum = [](float total, Size size) { return total + size.height; };
    const float height = std::accumulate(owner->sizes.begin(), owner->sizes.end(), 0.f, sum);
    EXPECT_EQ(owner->table->tableSize().height, height);
    // The 50 rows are 4465 high together, so this runs from -4165 to exactly 0 in steps of 7.
    for (float y = 300 - height; y <= 0; y += 7) {
        owner->table->setContentOffset({0, y});
        float covered = 0;
        for (auto& cell : owner->table->loadedCells()) {
            const float low = cell->position().y + y, high = low + owner->sizes[cell->row()].height;
            EXPECT_TRUE(high > 0 && low < 300);
            // Counts the part of a cell that lies inside the view; a missing row would leave the
            // sum below 300.
            covered += std::min(high, 300.f) - std::max(low, 0.f);
        }
        EXPECT_EQ(covered, 300);
    }
}

TEST_F(Tables, ScrollThroughWithAHandfulOfCells) {
    List* owner = mail(1000);
    // Steps of 90 are shorter than a row, so no row is skipped. Up to five rows of 102 can touch a
    // view of 400, which is why five cells serve a thousand rows.
    for (float y = 400 - 102000; y <= 0; y += 90) owner->table->setContentOffset({0, y});
    EXPECT_EQ(owner->created, 5);
    EXPECT_LE(owner->filled, 1005);
    for (auto& cell : owner->table->freeCells()) EXPECT_EQ(cell->index(), noIndex);
}

TEST_F(Tables, ACellMayHaveAnIndexUnlikeItsRow) {
    List* owner = mail(10);
    owner->indexOf = [](int row) { return 9 - row; };
    owner->table->reloadData();
    EXPECT_EQ(owner->table->cellAtRow(1)->index(), 8);
    // At a height of 350 lies row 0, from 298 to 400, whose cell carries the index 9. The delegate
    // thus learns the cell's own index, while cellAtRow goes by the row.
    tap({400, 350});
    EXPECT_EQ(owner->touched, std::vector<int>{9});
}

TEST_F(Tables, ATapReachesTheCellFirstAndThenItsButton) {
    List* owner = mail(0);
    int priority = 1;
    owner->furnish = [&](TableCell* cell) { button(cell, "b", {0, 0, 100, 102})->setTouchPriority(priority); };
    owner->onTouched = [&](TableCell* cell) {
        heard += 'c';
        // As side menus do it: the current page's button is disabled, and still acts this time.
        static_cast<Button*>(cell->firstChild())->setEnabled(false);
    };
    // Rows are added after furnish is set, because a cell made earlier would have no button.
    owner->sizes.assign(20, {800, 102});
    owner->table->reloadData();
    tap({50, 350});
    EXPECT_EQ(takeHeard(), "bvcb^");
    tap({50, 350});
    EXPECT_EQ(takeHeard(), "c");
    // To the right of the button, which is 100 wide, so the cell alone answers.
    tap({500, 250});
    EXPECT_EQ(takeHeard(), "c");
    tap({500, 401});  // beside the list
    down({500, 350});
    // The finger goes on far enough to drag the list, and a drag is no tap for the cell it began
    // on.
    moveBy({9, -9});
    moveBy({-9, -60});
    up();
    // Two seconds let the motion after the drag run out before the next tap.
    frames(60);
    EXPECT_EQ(takeHeard(), "");
    // With priority -1 in place of 1 the button keeps the tap to itself, and the cell isn't told.
    for (auto& cell : owner->table->loadedCells()) {
        static_cast<Button*>(cell->firstChild())->setTouchPriority(-1);
        static_cast<Button*>(cell->firstChild())->setEnabled(true);
    }
    tap({50, 350});
    EXPECT_EQ(takeHeard(), "bvb^");

    // A finger that moves is the list's, wherever it began.
    const Point before = owner->table->contentOffset();
    down({50, 350});
    moveBy({0, 20});
    moveBy({0, 30});
    // The way counts from where the finger went down, 20 + 30. The button has moved along with the
    // list and hears an x all the same, because the list has taken the finger over.
    EXPECT_EQ(owner->table->contentOffset().y, before.y + 50);
    up();
    EXPECT_EQ(takeHeard(), "bvbx");
}

TEST_F(Tables, RefreshInPlaceKeepsCellsAndOffset) {
    List* owner = mail();
    owner->table->setContentOffset({0, -700});
    const auto before = tags(owner->table);
    // The refresh runs from inside the table's own report of a touch, so the table must bear being
    // refilled at that moment.
    owner->onTouched = [&](TableCell*) { owner->table->refreshInPlace(); };
    owner->filled = 0;
    tap({400, 200});
    // Each loaded cell is filled once and goes back to the row it served; none is left over among
    // the free ones.
    EXPECT_EQ(owner->filled, static_cast<int>(before.size()));
    EXPECT_EQ(tags(owner->table), before);
    EXPECT_EQ(owner->table->contentOffset(), (Point{0, -700}));
    EXPECT_TRUE(owner->table->freeCells().empty());
    owner->table->reloadData();
    EXPECT_EQ(owner->table->contentOffset(), owner->table->startOffset());
}

TEST_F(Tables, RefreshInPlaceFollowsAChangedNumberOfRows) {
    List* owner = mail();
    // Two rows are scrolled out above, 204 of 2040.
    owner->table->setContentOffset({0, -1640 + 204});
    const Point third = placeOf(owner->table, 3);
    owner->sizes.resize(30, {800, 102});
    owner->table->refreshInPlace();
    // Ten more rows lengthen the content by 1020 at its lower end, so the offset has to go from
    // -1436 to -2456 for row 3 to stay at 196.
    EXPECT_EQ(placeOf(owner->table, 3), third);
    EXPECT_EQ(owner->table->countAtReload(), 30);
    // Fewer than fill the view: the list doesn't stay scrolled past them.
    owner->sizes.resize(3);
    owner->table->refreshInPlace();
    EXPECT_EQ(placeOf(owner->table, 0), (Point{0, 298}));
    EXPECT_EQ(owner->table->loadedCells().size(), 3u);
}

TEST_F(Tables, TheSourceMayLoseItsRowsWhileTheyShow) {
    List* owner = mail();
    // The table isn't told. From here on it has to ask for the number of rows again before it asks
    // for a row, or the expectations in List fail.
    owner->sizes.clear();
    tap({400, 200});
    EXPECT_TRUE(owner->touched.empty());
    owner->table->setContentOffset({0, -500});
    // Row 11 would stand at 316 with this offset, so it would be in view if it still existed.
    owner->table->updateCellAtRow(11);
    EXPECT_TRUE(owner->table->loadedCells().empty());
    owner->table->setDataSource(nullptr);
    owner->table->reloadData();
    EXPECT_EQ(owner->table->contentOffset(), (Point{0, 400}));
}

TEST_F(Tables, ATableInACellLeavesTheDragToTheOuterOne) {
    List* offers = mail(0);
    std::vector<Ref<List>> costs;
    offers->furnish = [&](TableCell* cell) {
        auto* inner = new List;
        inner->sizes.assign(4, {147, 100});
        inner->furnish = [&](TableCell* cost) { button(cost, "m", {0, 0, 50, 50}); };
        inner->init(TableView::create(nullptr, {588, 100}), across, topDown);
        // The four costs of 147 fill the 588 exactly, and the lock leaves the inner table nothing
        // to scroll.
        inner->table->setScrollLocked(true);
        cell->addChild(inner);
        costs.push_back(inner);
    };
    offers->sizes.assign(20, {800, 102});
    offers->table->reloadData();
    tap({20, 310});
    EXPECT_EQ(takeHeard(), "mvm^");
    // One tap is told to both tables, the inner one and the one around it.
    EXPECT_EQ(costs[0]->touched, std::vector<int>{0});
    EXPECT_EQ(offers->touched, std::vector<int>{0});
    place = {20, 310};
    down(place);
    moveBy({0, 30});
    up();
    EXPECT_EQ(takeHeard(), "mvmx");
    // The outer list followed the finger by 30, and neither table counts a second touch.
    EXPECT_EQ(offers->table->contentOffset(), (Point{0, -1610}));
    EXPECT_EQ(costs[0]->touched.size(), 1u);
    EXPECT_EQ(offers->touched.size(), 1u);
}

TEST_F(Tables, AreSwitchedOffTogetherWithTheirFreeCells) {
    List* owner = mail(0);
    owner->furnish = [&](TableCell* cell) { button(cell, "b", {0, 0, 800, 102}); };
    owner->sizes.assign(20, {800, 102});
    owner->table->reloadData();
    owner->table->setContentOffset({0, 0});
    // Row 19 now stands at 250 and row 18 at 352; the cells of the rows below zero or above 400
    // are free.
    owner->table->setContentOffset({0, 250});  // only the last rows are left
    ASSERT_FALSE(owner->table->freeCells().empty());
    for (bool enable : {false, true}) {
        DialogsManager::GetInstanse()->SetBtnEnable(owner, enable);
        // Brings free cells back into use, so a button that was missed while its cell was free
        // would be heard. The four taps fall on four different rows.
        owner->table->setContentOffset({0, -500});
        for (float y : {50.f, 150.f, 250.f, 350.f}) tap({400, y});
        EXPECT_EQ(takeHeard(), enable ? "bvb^bvb^bvb^bvb^" : "");
        // Frees cells again for the next round, which switches the buttons on.
        owner->table->setContentOffset({0, 250});
    }
}

TEST_F(Tables, OneThatOutlivesItsLayoutWorksInTheNext) {
    const Ref<List> owner = mail();
    for (int round = 0; round < 2; ++round) {
        down({400, 100});
        moveBy({0, 30});
        moveBy({0, 30});
        up();
        // Lifting the finger doesn't end the scrolling, as the list still runs on. In the second
        // round this also shows that being removed while held told no stop.
        EXPECT_EQ(owner->stops, round);
        frames(60);
        EXPECT_EQ(owner->stops, round + 1);
        down({400, 100});
        moveBy({0, 30});
        owner->removeFromParent();  // held and cleaned up
        up();
        EXPECT_FALSE(owner->table->scrolling());
        Node* next = Node::create();
        scene->addChild(next);
        next->addChild(owner);
    }
}

TEST_F(Tables, FollowAnotherViewSize) {
    List* owner = mail();
    owner->table->setContentOffset({0, -1640 + 204});
    owner->table->setViewSize({800, 600});
    // Row 2 was at the top of the old view and stays at the top of the new one, 600 - 102 = 498.
    // Six rows, 2 to 7, then reach into it.
    EXPECT_EQ(placeOf(owner->table, 2), (Point{0, 498}));
    EXPECT_EQ(owner->table->lastVisibleRow(), 7);
}
