/*
 * Checks how the game's quest manager reacts to the server and to the player: which requests it
 * sends, which events it fires and what its dialogs show. The server's answers are put together by
 * the helpers at the top and fed in with answer, and the fixture's small tables decide which
 * quests exist. Tests then compare the requests taken out by asked or allSent, so those left over
 * from earlier steps have to be cleared before a new check.
 */
#include <gmock/gmock.h>

#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/QuestModule/QuestConversationMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/QuestModule/UI/QuestDialog.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/QuestConfigData.h"
#include "data/tables/QuestConversationConfigData.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;
using testing::ElementsAre;

namespace {
// Each value is the progress of the next part of the quest, in the order of the table's nodes. The
// time left is in seconds.
QuestProgress quest(int id, std::initializer_list<int> values, int leftTime = 0) {
    QuestProgress progress{.iQuestID = id, .bClicked = 1, .iLeftTime = leftTime};
    for (int value : values) progress.astNodeProgress[progress.bNodeNumber++].iBigProgressValue = value;
    return progress;
}

QuestProgressList listOf(std::initializer_list<QuestProgress> quests) {
    QuestProgressList list;
    for (const QuestProgress& each : quests) list.astQuestProgress[list.bQuestNumber++] = each;
    return list;
}

Quest_Response told(QUEST_CMD command, std::initializer_list<int> completed,
                    std::initializer_list<QuestProgress> running) {
    Quest_Response response{.bCommand = static_cast<uint8_t>(command)};
    QuestInfo& info = response.stResponseParam.stFetchQuestInfo;  // in the same place for all three
    // Cleared first, because the bits below are only ever added.
    info = {};
    for (int id : completed) {
        // One bit for each quest, counted from 300000: 300010 is bit 2 of byte 1, as 10 = 8 + 2.
        // Smaller numbers would fall outside the bitmap.
        info.stCompletedQuestList.szQuestCompleteBitmap[(id - 300000) / 8] |=
            static_cast<uint8_t>(1 << (id - 300000) % 8);
    }
    info.stQuestProgressList = listOf(running);
    return response;
}

// Whether there is wheat, and corn: 1 for yes, 2 for no.
Business_SciTech_Response owned(int8_t wheat, int8_t corn) {
    Business_SciTech_Response things{.bCommand = SCI_TECH_CHECK_LIST};
    CheckItemList& list = things.stResponseParam.stCheckList = {};
    // These two items are the ones that the table QuestAccCondition asks for, so the two arguments
    // decide whether quest 300010 can be accepted.
    list.astItemList[list.nNumber++] = {.dwId = 211001, .dwCount = 1, .chResult = wheat};
    list.astItemList[list.nNumber++] = {.dwId = 211002, .dwCount = 1, .chResult = corn};
    return things;
}

}  // namespace

struct Quests : PlayerFixture {
    Quests() {
        engine::allowMissing("property list: 60000");  // the game finds the moving faces once it has started
        // 300002 and 300003 follow 300001, and the latter also needs level 9. 300010 wants wheat
        // but no corn. 301164 and 300020 depend on nothing, yet the tests expect only the first of
        // them to be asked for. 300002 has two parts, needing 1 and 4, and the second can be
        // bought for 6 diamonds.
        tables.write(
            {{"Quest",
              "iID,bType,szDesc,iNeedLevel,iPreQuestID,iAccConditionID,astNode.0.wNodeType,astNode.0.iNeedNum,"
              "astNode.0.wQuickPrice,astNode.0.bShowGo,astNode.1.wNodeType,astNode.1.iNeedNum,"
              "astReward.0.dwItemID,astReward.0.dwItemNum,iNpcID,astNode.1.wQuickPrice\n"
              "300001,1,Dig,0,0,,7,3,5,1,,,4,2,600001\n"
              "300002,1,Show,0,300001,,14,1,0,0,8,4,1,100,600002,6\n"
              "300003,1,Grow,9,300001,,7,3,0,0,,,1,100,600002\n"
              "300010,2,Help,0,0,1,7,3,0,0,,,1,100,600002\n"
              "301164,2,Look,0,0,,12,1,0,0,,,1,100,600002\n"
              "300020,13,Hurry,0,0,,7,3,0,0,,,1,100,600002\n"},
             {"QuestAccCondition",
              "iID,astThing.0.iThingID,astThing.0.bHave,astThing.1.iThingID,astThing.1.bHave\n"
              "1,211001,1,211002,0\n"},
             {"QuestDialog",
              "iID,iQuestID,szText,iOrder,iFirstNpcID,iSecondNpcID,bSide\n"
              "1,300001,Hello,1,600001,0,1\n2,300001,Good day,2,600001,600002,0\n"}});
        // The order matters: the tables are written before they are loaded, and the player has
        // neither wheat nor corn when the first quests arrive. What that first answer triggers is
        // thrown away, so that each test begins with no quest requests.
        ConfigMgr::GetInstance()->LoadConfig();
        answer(owned(2, 2));
        TimerManager::getInstance()->init(scene, true);
        answer(told(QUEST_FETCH, {}, {}));
        allSent<Quest_Request>();
        hear({"completeQuest", "completeQuestAllProgress", "clickQuestListItem", "openQuestDialog"});
    }
    // Takes all quest requests out, also those with other commands, so a second call sees only
    // what was sent since. For commands that carry no quest, only the number of entries means
    // anything.
    static std::vector<int> asked(QUEST_CMD command) {
        std::vector<int> ids;
        for (const Quest_Request& request : allSent<Quest_Request>()) {
            if (request.bCommand == command) ids.push_back(request.stRequestParam.iAcceptQuestID);
        }
        return ids;
    }

    TestTables tables;
    SharedLayers layers{scene};
    QuestMgr* quests = QuestMgr::GetInstance();
};

TEST_F(Quests, AreAskedForAlongTheirChains) {
    answer(told(QUEST_FETCH, {300001}, {}));
    EXPECT_THAT(asked(QUEST_ACCEPT), ElementsAre(300002, 301164));  // 300003 needs a level, 300010 wheat

    // Wheat but no corn meets the condition of 300010, and level 9 that of 300003. 300002 is
    // already running in the answer below and is therefore not asked for again.
    answer(owned(1, 2));
    data->updateUserData(BASEINFO_TYPE_LEVEL, 9);
    allSent<Quest_Request>();
    answer(told(QUEST_FETCH, {300001}, {quest(300002, {0, 0})}));
    EXPECT_THAT(asked(QUEST_ACCEPT), ElementsAre(300003, 301164, 300010));

    Quest_Response full = told(QUEST_FETCH, {300001}, {});
    QuestProgressList& running = full.stResponseParam.stFetchQuestInfo.stQuestProgressList;
    // With 18 running there is room for two, though four could be accepted by now: 300002, 300003,
    // 301164 and 300010.
    for (int i = 0; i < 18; ++i) running.astQuestProgress[running.bQuestNumber++] = quest(300900 + i, {0});
    answer(full);
    EXPECT_EQ(asked(QUEST_ACCEPT).size(), 2u);  // 20 at most
}

// Which quests the player can accept depends on what he has. So the game asks for that first.
TEST_F(Quests, AreFetchedAfterTheThingsThatBringThem) {
    quests->SendFetchMsg(nullptr);
    // No answer is given between the two requests, so the fetch must not wait for one.
    sent<Business_SciTech_Request>();
    EXPECT_EQ(asked(QUEST_FETCH).size(), 1u);
}

// The line may break before the first answer.
TEST_F(Quests, AreFetchedAnewAfterEachLoginToATown) {
    fire("firstLoginSuccess");
    // Drops what the first login has sent, so that only the later ones are counted.
    asked(QUEST_FETCH);
    for (const bool hasTown : {false, true}) {
        LoginMgr::GetInstance()->setInit(hasTown);
        fire("loginSuccess");
        // The flag serves as the number expected: no request without a town, one with it.
        EXPECT_EQ(asked(QUEST_FETCH).size(), hasTown) << hasTown;
    }
    // The manager is shared by all tests, so the flag must not stay set.
    LoginMgr::GetInstance()->setInit(false);
}

TEST_F(Quests, HearOfWhatOnlyTheGameSees) {
    answer(told(QUEST_ACCEPT, {}, {quest(300002, {0, 1}), quest(301164, {0})}));
    // No running quest has a part of type 99, so nothing may be sent. Type 14 is the first part of
    // 300002, which is still open.
    quests->SendFinishCondRequest(99);
    quests->SendFinishCondRequest(14);
    const auto requests = allSent<Quest_Request>();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].stRequestParam.stFinishCondReq.nFinishType, 14);

    quests->SetQuestNodeComplete(12);
    EXPECT_TRUE(quests->IsNodesAllCompleted(301164));
    // Both quests are complete in this message, but only 300002 fires an event, because 301164 was
    // already marked complete above.
    answer(Quest_Notify{.stQuestProgressList = listOf({quest(300002, {1, 4}), quest(301164, {1})})});
    EXPECT_EQ(events, std::vector<std::string>{"completeQuestAllProgress 300002"});
}

// When a quest's time is over, the quests are fetched once, also if it ended while the game was in the background.
TEST_F(Quests, RunOutOfTimeOnce) {
    answer(told(QUEST_ACCEPT, {}, {quest(300020, {0}, 40)}));
    run(5.1f);
    // Time spent in the background, in milliseconds. Of the 40 seconds, about 5 and 30 and 1 are
    // gone after the next run, which leaves 4.
    engine::Clock::advance(30'000);
    run(1.1f);
    QuestProgress progress;
    quests->GetQuestProgress(300020, progress);
    EXPECT_NEAR(progress.iLeftTime, 4, 1);
    EXPECT_TRUE(asked(QUEST_FETCH).empty());
    engine::Clock::advance(60'000);
    // Long past the end and over several seconds, so that a fetch repeated with every tick would
    // show.
    run(3.5f);
    EXPECT_EQ(asked(QUEST_FETCH).size(), 1u);
}

TEST_F(Quests, PayAndBringTheNextOne) {
    // The quest needs 3 and has them, so its reward can be taken right away.
    answer(told(QUEST_ACCEPT, {}, {quest(300001, {3})}));
    quests->ClickQuestItem({.questId = 300001, .clicked = true});
    run(0.5f);
    press("pressGetRewards");
    run(0.5f);
    EXPECT_FALSE(quests->getQuestDialog()->isShowing());
    press("pressOk");
    EXPECT_THAT(asked(QUEST_COMPLETE), ElementsAre(300001));
    // Only this answer marks 300001 as completed, which frees 300002, the next in its chain.
    answer(told(QUEST_COMPLETE, {300001}, {}));
    EXPECT_THAT(asked(QUEST_ACCEPT), ElementsAre(300002, 301164));
    EXPECT_EQ(events.back(), "completeQuest 300001");
    run(0.5f);
    EXPECT_TRUE(engine::findText("diamonds"));  // the reward pops up
    press("pressClose");
    run(0.5f);
}

TEST_F(Quests, TakeDiamondsForThePartThatWasPressed) {
    // Exactly the price of the second part.
    data->updateUserData(BASEINFO_TYPE_DIAMOND, 6);
    answer(told(QUEST_ACCEPT, {}, {quest(300002, {0, 0})}));
    quests->ClickQuestItem({.questId = 300002, .clicked = true});
    run(0.5f);
    press("pressGet1");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    // Parts are counted from 0, so the second one is 1.
    EXPECT_EQ(sent<Quest_Request>().stRequestParam.stPayCondReq.bCondIndex, 1);
}

TEST_F(Quests, BeginWithATalk) {
    answer(told(QUEST_ACCEPT, {}, {quest(300001, {0})}));
    // Not clicked before, so the quest begins with its talk and the server is told of the click.
    // The tests that set clicked go straight to the dialog.
    quests->ClickQuestItem({.questId = 300001});
    EXPECT_THAT(asked(QUEST_CLICK), ElementsAre(300001));
    tap({500, 500});
    run(1.2f);
    EXPECT_TRUE(engine::findText("Hello"));  // a tap in the first second counts for nothing
    tap({500, 500});
    run(1);
    EXPECT_TRUE(engine::findText("Good day"));
    press("pressSkip");
    run(1.5f);
    EXPECT_TRUE(quests->getQuestDialog()->isShowing());
    EXPECT_EQ(quests->getQuestDialog()->getQuestID(), 300001);
    // Closes the dialog so that the same quest can be opened once more below.
    quests->popQuestDialog(false);
    run(0.5f);

    // Somebody who logs out in the middle of it leaves nothing behind.
    events.clear();
    quests->ClickQuestItem({.questId = 300001});
    run(1);
    DialogsManager::GetInstanse()->closeAllAtOnce();
    run(1);
    // The fixture also listens for openQuestDialog, so this shows that the interrupted talk does
    // not open the dialog later on.
    EXPECT_EQ(events, std::vector<std::string>{"clickQuestListItem 300001"});
}

// The second press comes before the first answer.
TEST_F(Quests, TwoRewardsForSpendingAreTakenAtOnce) {
    quests->collectDiscount(1);
    quests->collectDiscount(2);
    // The answers do not say which reward they are for, so both wishes have to be remembered until
    // they arrive.
    for (int i = 0; i < 2; ++i) answer(Quest_Response{.bCommand = QUEST_REWARD_DISCOUNT});
    run(0.5f);
    EXPECT_FALSE(engine::findText(gameText(533))) << "each is there";
    EXPECT_TRUE(engine::findSelector("pressClose"));
}

TEST_F(Quests, ThatAskForSpendingCanBeginAnew) {
    hear({"showRechargeDialog"});
    const auto listed = [this](int secondsLeft) {
        // Replaces the whole list by a single task, whose time left decides whether its button
        // works.
        quests->setDiscountTaskList({.bNumber = 1, .astTaskList = {{.iTaskID = 1, .iRestSecs = secondsLeft}}});
    };
    listed(-1);
    quests->popRewardDialog(true);
    run(0.5f);
    tapInVain("btnRecharge");
    EXPECT_TRUE(events.empty()) << "its time is over";
    // The dialog stays open meanwhile, so the new list has to reach the button that is already
    // shown.
    listed(60);
    tap("btnRecharge");
    EXPECT_EQ(events.size(), 1u);
}
