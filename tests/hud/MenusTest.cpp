#include "Classes/funcmodules/MainUIModule/MenuEntry.h"
#include "tests/hud/HudFixture.h"

namespace {

constexpr int levelOfFeatures = 90;  // no other test gets there
int timesOpened = 0, timesFetched = 0, timesForgotten = 0;
bool featureHasNews = false;
// These tests count places, so the entries of the game's own features go first.
const bool isMenuBare = (hud::MenuEntry::all().clear(), true);
const hud::MenuEntry feature{.picture = "order",
                             .caption = 13,
                             .open = [] { ++timesOpened; },
                             .hasNews = [] { return featureHasNews; },
                             .fetch = [] { ++timesFetched; },
                             .forget = [] { ++timesForgotten; },
                             .level = levelOfFeatures};
const hud::MenuEntry lastFeature{.picture = "study", .caption = 13, .open = [] {}, .level = levelOfFeatures};

}  // namespace

struct HudMenus : HudFixture {
    engine::Point placeOf(std::string_view node) { return engine::findNode(node)->position(); }
    // As many entries of the other menu as that: the first ones of those that parameters switch.
    void keepEntries(int count) {
        const std::vector<std::string> switches{"38", "221", "258", "89", "50", "87", "241", "45", "317"};
        std::string rows = "166,0\n";
        for (size_t i = 0; i < switches.size(); ++i) {
            rows += switches[i] + (static_cast<int>(i) < count - 4 ? ",1\n" : ",0\n");  // 4 are always there
        }
        change(rows);
    }
};

TEST_F(HudMenus, OtherMenuHasRowsOfSeven) {
    keepEntries(7);
    press("pressOther");
    run(0.5f);
    EXPECT_FLOAT_EQ(engine::findNode("subMenuBg")->contentSize().width, 730);
    const float low = engine::findNode("subMenuBg")->contentSize().height;
    EXPECT_FLOAT_EQ(placeOf("activity").y, 20);
    EXPECT_FLOAT_EQ(placeOf("npc").x - placeOf("activity").x, 600);

    keepEntries(8);  // a new level may open one while the menu is open
    EXPECT_FLOAT_EQ(engine::findNode("subMenuBg")->contentSize().width, 730);
    EXPECT_FLOAT_EQ(engine::findNode("subMenuBg")->contentSize().height, low + 90);
    EXPECT_FLOAT_EQ(placeOf("activity").y, 110);
    EXPECT_EQ(placeOf("npc"), (engine::Point{placeOf("activity").x, 20}));
}

// Each menu stands in for the lower buttons until a finger touches something else. The second half of a double tap
// on its button neither closes it nor presses the entry that is there now.
TEST_F(HudMenus, CloseAtATouchBesideThem) {
    for (const char* menu : {"pressOther", "pressTraffic", "pressBusiness"}) {
        SCOPED_TRACE(menu);
        const engine::Node* const button = engine::findSelector(menu);
        const engine::Point finger = button->toWorld(engine::Rect({}, button->contentSize()).middle());
        tap(finger);
        run(0.2f);
        tap(finger);
        run(0.5f);
        EXPECT_FALSE(engine::findSelector("pressShop"));
        expectReached({});
        tap({560, 330});
        run(0.5f);
        EXPECT_TRUE(engine::findSelector("pressShop"));
        EXPECT_TRUE(engine::findSelector(menu));
        for (const char* entry : {"pressOption", "pressGarage", "pressContract"}) {
            EXPECT_FALSE(engine::findSelector(entry)) << entry;
        }
    }
}

TEST_F(HudMenus, CloseAtATouchBetweenTheirEntries) {
    press("pressOther");
    run(0.5f);
    const engine::Node* const tray = engine::findNode("subMenuBg");
    tap(tray->toWorld(engine::Point{8, tray->contentSize().height / 2}));
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressOption"));
}

TEST_F(HudMenus, CloseAfterAChoiceButNotForMoving) {
    hear({"EVENT_CANCLE_OTHER_STATE"});
    press("pressOther");
    run(0.5f);
    LayerManager::getInstance()->setOperationStatus(OPERATION_PLACE_FROM_SHOP);
    press("pressMove");
    run(0.5f);
    EXPECT_TRUE(engine::findSelector("pressMove"));
    EXPECT_FALSE(shows("btnPackage"));  // of the bar for moving
    press("pressPackage");
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressMove"));
    EXPECT_EQ(events.size(), 1u);
}

TEST_F(HudMenus, OtherMenuTakesWhatFeaturesAdd) {
    const auto open = [&](int given) {
        keepEntries(given);
        press("pressOther");
        run(0.5f);
    };
    open(7);
    EXPECT_FALSE(shows("order"));
    tap({560, 330});
    run(0.5f);

    set({{BASEINFO_TYPE_LEVEL, levelOfFeatures}});
    startAfresh();
    EXPECT_FALSE(shows("iconOtherNew"));
    featureHasNews = true;
    hud::showNews();
    EXPECT_TRUE(shows("iconOtherNew"));
    open(7);
    EXPECT_TRUE(shows("study"));
    EXPECT_TRUE(shows("iconNew"));
    tap("order");
    run(0.5f);
    EXPECT_EQ(timesOpened, 1);
    EXPECT_FALSE(shows("order"));  // the menu has closed

    open(13);
    EXPECT_TRUE(shows("order"));
    EXPECT_FALSE(shows("study"));  // the menu is full
}

TEST_F(HudMenus, FeaturesLearnOfLoginsAndLogouts) {
    timesFetched = timesForgotten = 0;
    fire("loginSuccess");
    EXPECT_EQ(timesFetched, 1);
    EXPECT_EQ(timesForgotten, 0);
    ModuleManager::GetInstance()->ResetModules();
    EXPECT_EQ(timesFetched, 1);
    EXPECT_EQ(timesForgotten, 1);
}

// A player sees what his level has opened, and nothing that is switched off.
TEST_F(HudMenus, EntriesOpenWithTheLevel) {
    const auto opensAt = [&](const char* entry, int level) {
        set({{BASEINFO_TYPE_LEVEL, level - 1}});
        const bool before = shows(entry);
        set({{BASEINFO_TYPE_LEVEL, level}});
        return !before && shows(entry);
    };
    change("124,10\n152,13\n129,1\n166,0\n");
    EXPECT_TRUE(opensAt("guild", 10));
    change("166,1\n124,10\n152,13\n129,1\n");
    EXPECT_TRUE(opensAt("guild", 13));
    change("129,0\n");
    set({{BASEINFO_TYPE_LEVEL, 99}});
    EXPECT_FALSE(shows("guild"));
    change("304,1\n301,9\n158,12\n");
    EXPECT_TRUE(opensAt("exchangeGroup", 9));
    change("304,1\n301,12\n158,8\n");
    EXPECT_TRUE(opensAt("exchangeGroup", 8));
}

// Gains refresh the HUD while a menu is open. That must not bring back the buttons that the menu has hidden, such
// as the one for the flat view.
TEST_F(HudMenus, StayAsTheyAreWhileGainsArrive) {
    for (const char* menu : {"pressOther", "pressTraffic", "pressBusiness"}) {
        SCOPED_TRACE(menu);
        press(menu);
        set({{BASEINFO_TYPE_GOLD, 2000}});
        run(0.5f);
        EXPECT_FALSE(engine::findSelector("pressFlat"));
        tap({560, 330});
        run(0.5f);
        EXPECT_TRUE(engine::findSelector("pressFlat"));
    }
}

TEST_F(HudMenus, BringBackNothingThatIsLocked) {
    set({{BASEINFO_TYPE_LEVEL, 2}});
    press("pressTraffic");
    tap({560, 330});
    run(0.5f);
    EXPECT_FALSE(engine::findSelector("pressFlat"));
    EXPECT_TRUE(engine::findSelector("pressShop"));
}
