/*
 * Fills the queue of pop-ups while it is held back, lets it go, and closes one pop-up after the
 * other to read their order from the screen. The queue rests while the manager's flag says that a
 * dialog is showing; the closeCommDialog event or the closing of a pop-up brings the next entry.
 * The manager is shared by all tests, so the fixture closes whatever is still showing at the end.
 */
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "tests/popups/PopupFixture.h"
#include "tests/support/Things.h"

struct PopupQueue : PopupFixture {
    PopupQueue() { hold(); }
    ~PopupQueue() override {
        while (onScreen() != "") next();
    }

    // As while another module's dialog is open.
    void hold() { popups->setIsHasDialogShowing(true); }
    // Stands for the closing of the other dialog, upon which the queue shows its first entry.
    void letGo() {
        fire("closeCommDialog");
        run(0.5f);
    }
    void queue(int item, int priority, bool allowRepeat = true) {
        popups->AddDialogQueue(CommDialogType::newItem, item, 1, "", nullptr, priority, allowRepeat);
    }
    void next() {
        press("pressClose");
        run(1);
    }
    // The name of the item that is shown.
    static std::string onScreen() { return engine::findNode("contentHolder") ? text("name") : ""; }
    static std::string nameOf(int item) { return PelkoUtil::getNameByItemID(item); }

    CommDialogMgr* popups = CommDialogMgr::GetInstance();
};

TEST_F(PopupQueue, ShowsOneAfterTheOtherByPriority) {
    queue(wheat, 1);
    queue(bread, 3);
    queue(corn, 2);
    run(0.5f);
    EXPECT_EQ(onScreen(), "");
    letGo();
    for (int item : {bread, corn, wheat}) {
        EXPECT_EQ(onScreen(), nameOf(item));
        EXPECT_TRUE(popups->getIsHasDialogShowing());
        next();
    }
    EXPECT_EQ(onScreen(), "");
    EXPECT_FALSE(popups->getIsHasDialogShowing());
}

TEST_F(PopupQueue, KeepsTheOrderOfEqualOnesHoweverManyWait) {
    const int items[] = {wheat, corn, bread};
    // A sort that isn't stable may keep a short list in order by luck and mix up a longer one,
    // hence 21 entries of the same priority.
    for (int i = 0; i < 21; ++i) queue(items[i % 3], 1);
    letGo();
    for (int i = 0; i < 21; ++i) {
        ASSERT_EQ(onScreen(), nameOf(items[i % 3])) << i;
        next();
    }
}

TEST_F(PopupQueue, HoldsRewardsThatNothingElseShows) {
    // Two of the six get a pop-up, the wheat and the diamonds. Gold and experience are left out,
    // and so are the empty entry and the corn with a count of 0.
    const tagGeneralThing rewards[] = {{BASEINFO_TYPE_GOLD, 100}, {wheat, 2}, {0, 0},
                                       {BASEINFO_TYPE_EXP, 5},    {corn, 0},  {BASEINFO_TYPE_DIAMOND, 3}};
    popups->ShowRewards(rewards);
    letGo();
    for (const std::string& reward : {nameOf(wheat), std::string("3 diamonds")}) {
        EXPECT_EQ(onScreen(), reward);
        next();
    }
    EXPECT_EQ(onScreen(), "");
}

TEST_F(PopupQueue, KeepsToTheAccountThatItWasFilledFor) {
    // The wheat is queued for player 5 and the corn for player 6. Only the corn is shown to player
    // 6, and closing it doesn't bring up the wheat.
    const uint64_t player = std::exchange(UserData::g_UserId, 5);
    queue(wheat, 1);
    UserData::g_UserId = 6;
    queue(corn, 1, false);  // the other player's isn't in its way
    letGo();
    EXPECT_EQ(onScreen(), nameOf(corn));
    next();
    EXPECT_EQ(onScreen(), "");

    // Whoever comes back sees what waited, even if it is all that there is to see.
    hold();
    queue(wheat, 1);
    // After the reset no letGo() is needed: the next call to the queue brings up the wheat. It
    // comes once, not twice, as the second call allows no repeat.
    popups->ResetModuleData();
    queue(wheat, 1, false);
    EXPECT_EQ(onScreen(), nameOf(wheat));
    next();
    EXPECT_EQ(onScreen(), "");
    UserData::g_UserId = player;
}

TEST_F(PopupQueue, TellsOfAHeartInItsTownOnly) {
    auto* const data = DataManager::getInstance();
    const uint64_t home = data->getCurrentUid();
    data->setCurrentUid(1001);
    // The entry belongs to town 1001, the current one when it is queued. By the time the queue
    // goes on the player is in another town, so it is dropped and the flag is free again.
    popups->AddDialogQueue(CommDialogType::heart, 0, 0, "", nullptr, 1, true);
    data->setCurrentUid(home);  // the connection was lost, say
    letGo();
    EXPECT_FALSE(popups->getIsHasDialogShowing());
}

TEST_F(PopupQueue, DropsRepeatsAndPagesThatNobodyWaitsFor) {
    queue(wheat, 1);
    // What counts is the kind of pop-up and not the item, so the waiting wheat keeps the bread
    // out.
    queue(bread, 1, false);  // one of its kind waits
    letGo();
    EXPECT_EQ(onScreen(), nameOf(wheat));
    next();
    EXPECT_EQ(onScreen(), "");
    popups->AddDialogQueue(CommDialogType::webView, 0, 0, "", nullptr, 3, false);
    EXPECT_FALSE(popups->getIsHasDialogShowing());
}

TEST_F(PopupQueue, GoesOnWhenAnEntryHasNothingToShow) {
    // Its priority brings it up first, but it has no list. It must make way for the wheat and not
    // block the queue.
    popups->AddDialogQueue(CommDialogType::moreItems, 0, 0, "", nullptr, 3, true);
    queue(wheat, 1);
    letGo();
    EXPECT_EQ(onScreen(), nameOf(wheat));
}

TEST_F(PopupQueue, CopiesTheListOfItems) {
    tagGeneralThing things[] = {{wheat, 1}, {corn, 2}, {bread, 3}};
    // The count is 2, so the bread in third place isn't taken. The change to the first entry comes
    // after the call and must not show either, so bread may appear from neither source.
    popups->AddDialogQueue(CommDialogType::moreItems, 0, 2, "", things, 1, true);
    things[0].dwItemID = bread;
    letGo();
    EXPECT_TRUE(engine::findText(nameOf(wheat)));
    EXPECT_TRUE(engine::findText(nameOf(corn)));
    EXPECT_FALSE(engine::findText(nameOf(bread)));
}
