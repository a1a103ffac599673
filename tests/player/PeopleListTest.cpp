/*
 * Tests a list whose rows are filled as players become known and which keeps its place when rows
 * come and go. Chat supplies the uids, each Row shows its player through a PlayerFace, and
 * introduce() plays the server's answer. shown() turns the visible rows and their height into one
 * text, so a single comparison covers names, order and scroll position.
 */
#include "Classes/middle/headMgr/PeopleList.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"
#include "tests/player/PlayerFixture.h"

using namespace PelkoProtocol;

namespace {

struct Row : engine::TableCell {
    bool init() {
        addChild(name = engine::TextLabel::create("", "", 20));
        addChild(head = engine::Node::create());
        head->setContentSize({50, 50});
        return true;
    }
    engine::TextLabel* name;
    engine::Node* head;
    PlayerFace face;
};

struct Chat : PeopleList {
    bool init(engine::Size size) {
        return PeopleList::init(size,
                                {.cell = {200, 50}, .direction = engine::Direction::vertical, .grid = false});
    }
    int cellCount() override { return static_cast<int>(writers.size()); }
    engine::TableCell* createCell() override { return engine::make<Row>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        auto* line = static_cast<Row*>(cell);
        line->face.show(playerAt(row), {.head = line->head, .name = line->name}, true);
    }
    uint64_t playerAt(int row) override { return writers[static_cast<size_t>(row)]; }

    std::vector<uint64_t> writers;
};

void introduce(std::initializer_list<uint64_t> players) {
    for (uint64_t uid : players) {
        PlayerSnapInfo player;
        player.construct();
        player.ullUid = uid;
        std::snprintf(player.szRoleName, sizeof player.szRoleName, "P%d", static_cast<int>(uid));
        HeadMgr::getInstance()->onPlayerSnapInfoResponse(1, &player);
    }
}

}  // namespace

struct People : PlayerFixture {
    People() {
        // Players known from earlier tests would fill the rows before introduce() is called.
        data->getPlayerPlatformData()->ClearAllPlayerInfo();
        list = engine::make<Chat>(engine::Size{200, 200});
        scene->addChild(list);
    }
    // Names from the top of the view on, with the height of the first one's upper edge.
    std::string shown() const {
        const engine::TableView* table = list->getTableView();
        std::string names;
        for (int row = table->firstVisibleRow(); row <= table->lastVisibleRow(); ++row) {
            names += static_cast<Row*>(table->cellAtRow(row))->name->text() + " ";
        }
        const engine::TableCell* first = table->cellAtRow(table->firstVisibleRow());
        // Heights count from the lower edge of a view 200 high, so 200 means that the first row is
        // flush with the top and 230 that 30 of its 50 lie above it.
        return names + std::to_string(static_cast<int>(first->position().y + 50 + table->contentOffset().y));
    }
    Chat* list;
};

TEST_F(People, FillTheirRowsWhenTheyAreKnown) {
    list->writers = {11, 12, 0, 11};
    list->reload();
    // Four empty names leave just their four spaces.
    EXPECT_EQ(shown(), "    200");
    introduce({11});
    EXPECT_EQ(shown(), "P11   P11 200");
    introduce({12});
    EXPECT_EQ(shown(), "P11 P12  P11 200");
}

TEST_F(People, ShownInsteadOfOthersEndTheWaitForThem) {
    auto* name = engine::TextLabel::create("", "", 20);
    scene->addChild(name);
    PlayerFace face;
    face.show(11, {.name = name});
    face.show(12, {.name = name});
    // The answer for 11 comes last and must not overwrite 12.
    introduce({12, 11});
    EXPECT_EQ(name->text(), "P12");
    face.show(13, {.name = name});
    // The uid 0 means nobody: it clears the name and ends the wait for 13.
    face.show(0, {.name = name});
    introduce({13});
    EXPECT_EQ(name->text(), "") << "nobody is shown";
}

TEST_F(People, MayComeAndGoAboveAndBelowWhoeverIsRead) {
    introduce({1, 2, 3, 4, 5, 6, 7, 8, 9});
    list->writers = {3, 4, 5, 6, 7, 8};
    list->reload();
    list->getTableView()->setContentOffset({0, -70});  // half of the first row is gone
    EXPECT_EQ(shown(), "P3 P4 P5 P6 P7 230");
    list->writers = {1, 2, 3, 4, 5, 6, 7, 8, 9};
    // Two rows are new above and one below. Among nine rows P3 lies at 450 - 3 * 50 = 300, so the
    // offset must go from -70 to -120 to keep it at 230.
    list->refreshAndFollow(2);
    EXPECT_EQ(shown(), "P3 P4 P5 P6 P7 230");
    list->writers = {3, 4, 5, 6, 7, 8, 9, 1, 2};
    // Two rows fewer lie above. P3 is now at 400, which takes an offset of -220.
    list->refreshAndFollow(-2);
    EXPECT_EQ(shown(), "P3 P4 P5 P6 P7 230");

    // At -30 the newest row still shows 20 of its 50, which counts as reading it. The list then
    // moves to its end, and the last four rows fill the view.
    list->getTableView()->setContentOffset({0, -30});
    list->writers.push_back(5);
    list->refreshAndFollow();
    EXPECT_EQ(shown(), "P9 P1 P2 P5 200") << "who reads the newest line follows";
}
