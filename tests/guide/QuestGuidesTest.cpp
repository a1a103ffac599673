/*
 * Fires the game's events at the quest guide and asks after each one whether it still guides. The
 * fixture writes a small arrow table, loads it and sets up the main UI. After that, opened and
 * closed dialogs, pressed buttons and finished quests all reach the guide as plain events. The
 * guide manager is a singleton, so the destructor resets it for the next test.
 */
#include "Classes/framework/UIComponent/DialogType.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "data/ConfigMgr.h"
#include "engine/core/Events.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

// An arrow through a quest: what leads on, and what ends it.
struct QuestGuides : PlayerFixture {
    QuestGuides() {
        tables.write({{"QuestGuideArrow", "iQuestID,iArrowID\n300001,10\n300002,11\n300003,8\n300004,13\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        MainUIMgr::getInstance();
    }
    ~QuestGuides() override { guide->ResetModuleData(); }

    static void tell(std::string_view event, int number = 0) { fire(event, number); }
    static void open(int quest) { tell("openQuestDialog", quest); }
    static void close(DialogType dialog) { tell("closeDialog", static_cast<int>(dialog)); }
    bool isGuiding() const { return guide->isInQuestGuideAction(); }

    TestTables tables;
    SharedLayers layers{scene};
    GuideMgr* const guide = GuideMgr::GetInstance();
};

TEST_F(QuestGuides, LeadOnUntilTheWorkIsDone) {
    open(300001);
    close(DialogType::ShopDialog);  // not the quest's window
    // While the quest's window is open, presses don't count. Otherwise this one and the next would
    // already end the guide, as the same two do below.
    tell("EVENT_CLICK_BTN_TRAFFIC ");
    tell("EVENT_CLICK_BTN_GARAGE");
    EXPECT_TRUE(isGuiding());
    close(DialogType::QuestDialog);
    tell("EVENT_CLICK_BTN_TRAFFIC ");
    EXPECT_TRUE(isGuiding());
    tell("EVENT_CLICK_BTN_GARAGE");
    EXPECT_FALSE(isGuiding());

    // Pressed twice, the menu is closed again.
    open(300001);
    close(DialogType::QuestDialog);
    tell("EVENT_CLICK_BTN_TRAFFIC ");
    tell("EVENT_CLICK_BTN_TRAFFIC ");
    EXPECT_FALSE(isGuiding());
}

TEST_F(QuestGuides, GiveWayToEachOther) {
    hear({"stopQuestGuide"});
    open(300002);
    open(300002);  // it goes on
    // 300003 has a row and 300009 has none, yet neither stops the guide for 300002. Only 300001
    // takes over, with one stop event.
    open(300003);  // has none
    open(300009);
    EXPECT_TRUE(events.empty());
    open(300001);
    EXPECT_EQ(events.size(), 1u);
    // The guide belongs to 300001 by now, so the end of 300002 leaves it alone.
    tell("completeQuest", 300002);
    EXPECT_TRUE(isGuiding());
    tell("completeQuest", 300001);
    EXPECT_FALSE(isGuiding());

    open(300001);
    guide->ResetModuleData();  // another player logs in
    EXPECT_FALSE(isGuiding());
    data->setGuestMode(true);
    open(300001);
    EXPECT_FALSE(isGuiding());
    data->setGuestMode(false);
}

TEST_F(QuestGuides, EndWhereThereIsNothingToPointAt) {
    open(300004);
    close(DialogType::QuestDialog);
    MainUIMgr::getUI()->setTrafficGroupButtonVisible(true);
    // This press leaves the guide running, so the end below comes from the sail button.
    tell("EVENT_CLICK_BTN_TRAFFIC ");
    EXPECT_TRUE(isGuiding());
    tell("EVENT_CLICK_BTN_SAIL");  // without the port's window
    EXPECT_FALSE(isGuiding());
}
