/*
 * Feeds small tables, written as text through TestTables, to the quest, dialogue, seven-day and
 * town configs and checks what they derive from the rows: chains, orders, replaced texts and
 * joined records. Most tests load a config of their own, but the guest test works on the shared
 * objects behind config<>() and on a flag of the DataManager. Where a test loads twice, the second
 * round shows that Load rebuilds its lists instead of adding to them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/DescriptionConfigData.h"
#include "data/tables/QuestConfigData.h"
#include "data/tables/QuestConversationConfigData.h"
#include "data/tables/SevenGoalConfigData.h"
#include "data/tables/TownCopyConfigData.h"
#include "tests/support/TestTables.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pointee;

TEST(QuestTables, FollowTheChains) {
    TestTables tables{{"Quest",
                       "iID,bType,iPreQuestID\n"
                       "50,1,0\n9,2,0\n7,2,0\n20,0,50\n10,0,50\n31,13,10\n30,13,0\n40,18,0\n"},
                      {"QuestNodeIcon", "wNodeType,szIcon\n4,shop\n"},
                      {"QuestGuideArrow", "iQuestID,iArrowID\n10,3\n"}};
    QuestConfigData quests;
    for (int i = 0; i < 2; ++i) {  // again after a resource update
        ASSERT_EQ(quests.Load(), 0);
        EXPECT_EQ(quests.getMainHeadID(), 50);  // the first record of the file
        EXPECT_THAT(quests.getBranchHeadIDs(), ElementsAre(9, 7));
        // The 1 must survive, as GetPostQuestID appends to the caller's list. Quest 50 adds 20 and
        // 10 as they stand in the file, and 51, which no quest follows, adds nothing.
        std::vector<int> followers = {1};
        quests.GetPostQuestID(50, followers);
        quests.GetPostQuestID(51, followers);
        EXPECT_THAT(followers, ElementsAre(1, 20, 10));
        EXPECT_THAT(quests.getTimeContinueQuestByType(13), Pointee(ElementsAre(30, 31)));
        EXPECT_EQ(quests.getTimeContinueQuestByType(14), nullptr);
    }
    EXPECT_EQ(quests.GetQuestNodeIconName(4), "questIcon/shop.png");
    EXPECT_EQ(quests.GetQuestNodeIconName(5), "");
    EXPECT_EQ(quests.getArrowIDByQuestID(10), 3);
    EXPECT_EQ(quests.getArrowIDByQuestID(20), 0);

    // Two quests of bType 1 with no predecessor leave no single head of the main chain, and Load
    // answers -2.
    tables.write({{"Quest", "iID,bType\n1,1\n2,1\n"}});
    EXPECT_EQ(quests.Load(), -2);
}

TEST(QuestTables, GuestsGetTheirOwnQuests) {
    const std::string text = std::string(254, 'x') + "é";  // one byte too long
    TestTables tables{{"Quest",
                       "iID,szDesc,iNpcID,astNode.0.wNodeType,astNode.1.wNodeType,astReward.0.dwItemID\n"
                       "1,Build,7,9,10,5\n2,Invite a friend,8,31,0,6\n3,Share it,8,9,32,7\n4,Wait,8,33,0,8\n"},
                      {"GuestQuest", "iNodeType,iRefID,iMode\n31,1,1\n32,500,2\n33,99,1\n"},
                      {"Description", "dwID,szText\n500," + text + "\n"}};
    ConfigMgr* configs = ConfigMgr::GetInstance();
    QuestConfigData& quests = config<QuestConfigData>();
    ASSERT_EQ(config<DescriptionConfigData>().Load(), 0);
    ASSERT_EQ(quests.Load(), 0);
    // Runs after both loads because the replacements draw on quest 1 and on text 500.
    configs->InitGuestModeConfigs();
    EXPECT_STREQ(quests.GetQuestCfgByID(2)->szDesc, "Invite a friend");

    DataManager::getInstance()->setGuestMode(true);
    // iMode 1 with iRefID 1: quest 2 takes text, NPC, nodes and reward from quest 1 but keeps its
    // own id.
    const tagQuest_Client built = *quests.GetQuestCfgByID(2);
    EXPECT_STREQ(built.szDesc, "Build");
    EXPECT_EQ(built.iID, 2);
    EXPECT_EQ(built.iNpcID, 7);
    EXPECT_EQ(built.bNodeNum, 2);
    EXPECT_EQ(built.astReward[0].dwItemID, 5);
    // iMode 2 replaces the text alone. The é is two bytes in UTF-8, so the text has 254 + 2 = 256;
    // the cut drops the whole letter rather than keep half of it.
    EXPECT_EQ(quests.GetQuestCfgByID(3)->szDesc, std::string(254, 'x'));
    EXPECT_EQ(quests.GetQuestCfgByID(3)->iNpcID, 8);
    // iRefID 99 names no quest, so quest 4 stays as it is.
    EXPECT_STREQ(quests.GetQuestCfgByID(4)->szDesc, "Wait");
    EXPECT_STREQ(quests.GetQuestCfgByID(1)->szDesc, "Build");
    EXPECT_EQ(quests.GetQuestCfgByID(5), nullptr);
    // The flag outlives the test in the DataManager's single instance, so it is put back for the
    // tests that follow.
    DataManager::getInstance()->setGuestMode(false);
}

TEST(QuestTables, TownspeopleSpeakInTurn) {
    TestTables tables{
        {"QuestDialog", "iID,iQuestID,iOrder,szText\n1,7,3,bye\n2,8,1,other\n3,7,1,hello\n4,7,2,so\n"}};
    QuestConversationConfigData lines;
    ASSERT_EQ(lines.Load(), 0);
    std::string spoken;
    // The lines come by iOrder 1, 2, 3, which is neither their order in the file nor that of their
    // ids.
    for (const auto& line : lines.getQuestConversationConfigByQuest(7)) spoken += line.szText + std::string(" ");
    EXPECT_EQ(spoken, "hello so bye ");
    EXPECT_TRUE(lines.getQuestConversationConfigByQuest(9).empty());
}

TEST(QuestTables, SevenDays) {
    TestTables tables{{"SevenGoal", "iDay,astAward.0.dwItemID,astAward.1.dwItemID\n3,1,4\n"},
                      {"SubGoal", "iID,szDesc\n305,Bake bread\n"}};
    SevenGoalConfigData goals;
    ASSERT_EQ(goals.Load(), 0);
    std::vector<tagGeneralThing> awards(3);
    goals.getAwardInfoByDay(3, awards);
    ASSERT_EQ(awards.size(), 2u);
    EXPECT_EQ(awards[1].dwItemID, 4);
    // A day without a row clears the awards left by the call before.
    goals.getAwardInfoByDay(4, awards);
    EXPECT_THAT(awards, IsEmpty());
    // Sub-goal 305 is day 3, index 4: the index counts from 0, the last digits of the id from 1.
    EXPECT_STREQ(goals.getSubGoalInfo(3, 4)->szDesc, "Bake bread");
    int day = 0, index = 0;
    SevenGoalConfigData::getSubTaskIndexBySubID(305, day, index);
    EXPECT_EQ(day, 3);
    EXPECT_EQ(index, 4);
}

TEST(QuestTables, TownLayouts) {
    TestTables tables{{"Drawings", "iID,bSizeX,bSizeY\n1,12,8\n2,5,5\n"},
                      {"DrawingsMap",
                       "iDrawingID,iBuildingID,bX,bY,bDirection\n1,540101,3,4,1\n9,540101,0,0,0\n"
                       "1,540001,5,6,0\n"}};
    TownCopyConfigData layouts;
    for (int i = 0; i < 2; ++i) {
        ASSERT_EQ(layouts.Load(), 0);
        const TownCopyData* layout = layouts.GetTownCopyMapCfgByID(1);
        ASSERT_NE(layout, nullptr);
        EXPECT_EQ(layout->length, 12);
        EXPECT_EQ(layout->width, 8);
        ASSERT_EQ(layout->buildings.size(), 2u);
        EXPECT_EQ(layout->buildings[0].dwID, 540101u);
        EXPECT_EQ(layout->buildings[0].stPosInfo.wYPos, 4);
        // A layout needs both halves: drawing 2 has no buildings, and the building of 9 has no
        // drawing.
        EXPECT_EQ(layouts.GetTownCopyMapCfgByID(2), nullptr);
        EXPECT_EQ(layouts.GetTownCopyMapCfgByID(9), nullptr);
    }
}
