/*
 * Checks look-ups in the social, guild, mall and activity tables where they are easiest to get
 * wrong: the ends of ranges, gaps in numbered stages, duplicate keys and ids that no row has. Each
 * test writes its tables through TestTables, loads local config objects and then asks them. The
 * activities test also sets the platform in the shared DataManager. Where several configs are
 * loaded, their results are added up so that one assertion covers them, with 0 for success.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/ActivitiesConfigData.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/CommunityRewardsData.h"
#include "data/tables/DisplayStandConfigData.h"
#include "data/tables/ExchangeConfigData.h"
#include "data/tables/FriendRewardDiamondConfigData.h"
#include "data/tables/GuildActConfigData.h"
#include "data/tables/GuildConfigData.h"
#include "data/tables/GuildTaskAllAwardConfigData.h"
#include "data/tables/GuildTaskPersonAwardConfigData.h"
#include "data/tables/GuildTreeExpConfigData.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallMapConfigData.h"
#include "data/tables/NPCConfigData.h"
#include "data/tables/PushConfigData.h"
#include "data/tables/SciTechConfigData.h"
#include "data/tables/VersionIntoConfigData.h"
#include "tests/support/TestTables.h"

using testing::ElementsAre;

TEST(SocialTables, RanksAndRewards) {
    TestTables tables{{"CommunityAward", "dwID,bRankFrom,bRankTo\n2,2,10\n1,1,1\n"},
                      {"FriendRewardDiamond", "dwID,dwFriendNum\n1,5\n2,10\n3,20\n"},
                      {"DisplayPraise", "dwLevel,dwItemID\n10,1\n50,2\n100,3\n"},
                      {"DisplayExpand", "dwID,dwLibID,dwMapSize\n1,1,4\n2,2,0\n3,3,5\n4,4,0\n"},
                      {"Push", "iID,wType,bCanPush,bMsgType\n9,4,1,0\n3,4,0,1\n5,6,1,1\n"}};
    CommunityRewardsData community;
    FriendRewardDiamondConfigData friends;
    DisplayStandConfigData stand;
    PushConfigData pushes;
    ASSERT_EQ(community.Load() + friends.Load() + stand.Load() + pushes.Load(), 0);
    // Both ends of a rank range belong to it, so 10 is still in 2 to 10, and 11 is beyond the last
    // row.
    EXPECT_EQ(community.GetCommunityRewardsCfgByRank(10)->dwID, 2);
    EXPECT_EQ(community.GetCommunityRewardsCfgByRank(11), nullptr);
    EXPECT_EQ(friends.getFriendsRewardCfgAll()[0].dwID, 3);  // from the last record to the first
    EXPECT_EQ(friends.getFriendRewardCfgByID(1)->dwFriendNum, 5);

    EXPECT_EQ(stand.getLikeRewardByLevel(5), nullptr);
    // The highest dwLevel not above the argument counts: 60 has passed 50 but not 100.
    EXPECT_EQ(stand.getLikeRewardByLevel(60)->dwItemID, 2);
    // Looks past the given id for a row whose dwMapSize isn't 0: from 1 it skips 2 and finds 3,
    // while after 3 only row 4 with 0 is left.
    EXPECT_EQ(stand.getLastShowItemByMax(1)->dwID, 3);
    EXPECT_EQ(stand.getLastShowItemByMax(3), nullptr);
    EXPECT_EQ(stand.getLastShowItemByMax(9), nullptr);

    EXPECT_EQ(pushes.GetConfigByType(4)->iID, 3);
    EXPECT_EQ(pushes.GetCanPushData().size(), 2u);
    EXPECT_EQ(pushes.GetPushMsgTypeData().size(), 2u);
    EXPECT_EQ(pushes.GetPushMsgAllTypeData()[0].iID, 9);
}

TEST(SocialTables, ActivitiesOfThisServer) {
    TestTables tables{{"ActivitiesNew", "dwID,dwType,bServerID\n3,7,0\n1,7,1\n2,7,2\n4,8,0\n"}};
    ActivitiesConfigData activities;
    ASSERT_EQ(activities.Load(), 0);
    DataManager* data = DataManager::getInstance();
    // bServerID 0 holds for both platforms, 1 for just one of them and 2 for neither. Load ran
    // once, before the platform was set, so the choice has to be made at each look-up.
    for (const auto& [platform, ids] : std::map<PelkoProtocol::PLATFORM_ID, std::vector<int>>{
             {PelkoProtocol::PLATFORM_LUMO, {1, 3}}, {PelkoProtocol::PLATFORM_SOREL, {3}}}) {
        data->platform = platform;
        std::vector<int> found;
        for (const auto& activity : activities.getActCfgByType(7)) found.push_back(activity.dwID);
        EXPECT_EQ(found, ids);
    }
}

TEST(SocialTables, ExchangeOffers) {
    const std::string columns = "dwID,dwOpen,iVersion,szStartTime,szEndTime\n";
    TestTables tables{{"SailExchange", columns + "1,1,0,1970-01-02 00:00:00,\n2,0,0,,\n3,1,26,,\n"},
                      {"PlaneExchange", columns + "1,1,0,,\n4,1,0,,\n"},
                      {"DisplayExchange", columns + "5,1,0,,soon\n"}};
    ExchangeConfigData offers;
    ASSERT_EQ(offers.Load(), 0);
    // The month is left at 0, January, and tm_year counts from 1900. A tm_isdst of -1 lets mktime
    // work out daylight saving, in the same local time the table is read in. On the second of
    // January the result is above 0 in every time zone, so it can't be taken for the 0 of a
    // missing time.
    std::tm day{.tm_mday = 2, .tm_year = 70, .tm_isdst = -1};
    EXPECT_EQ(offers.GetExchangeConfigByID(1, ExchangeConfigData::port)->dwStartTime, std::mktime(&day));
    EXPECT_EQ(offers.GetExchangeConfigByID(1, ExchangeConfigData::port)->dwEndTime, 0);
    // Ids are unique only within a kind: 1 exists for the port and the airport, with different
    // times.
    EXPECT_EQ(offers.GetExchangeConfigByID(1, ExchangeConfigData::airport)->dwStartTime, 0);
    // Text that isn't a date gives 0, just as an empty field does.
    EXPECT_EQ(offers.GetExchangeConfigByID(5, ExchangeConfigData::displayStand)->dwEndTime, 0);
    EXPECT_EQ(offers.GetExchangeConfigByID(1, 7), nullptr);
    EXPECT_EQ(offers.GetExchangeConfigs(1).size(), 2u);
    // An unknown kind still gets a list with one offer here, unlike the single look-up, which
    // answers null.
    EXPECT_EQ(offers.GetExchangeConfigs(7).size(), 1u);
}

TEST(SocialTables, Guilds) {
    TestTables tables{{"GuildAddMember", "dwMemberNum\n20\n30\n40\n"},
                      {"GuildTaskAllAward", "dwTaskID,wStage,iLow,iHigh\n5,1,0,99\n5,2,100,199\n5,4,300,399\n"},
                      {"GuildTreeExp", "dwLevel,iMinExp,iMaxExp\n1,10,99\n2,100,199\n"}};
    GuildConfigData guilds;
    GuildTaskAllAwardConfigData awards;
    GuildTreeExpConfigData tree;
    EXPECT_EQ(tree.GetGuildTreeMinExp(), 0);
    ASSERT_EQ(guilds.Load() + awards.Load() + tree.Load(), 0);
    EXPECT_EQ(guilds.getNextGuildMemberLimitCfgByNum(30)->dwMemberNum, 40);
    EXPECT_EQ(guilds.getNextGuildMemberLimitCfgByNum(40), nullptr);
    // Stages are followed from 1 until a number is missing. With no stage 3, stage 4 is never
    // reached, so 500 stays at 2; -5 lies below the first range and gives 0.
    for (const auto& [progress, stage] : std::map<int, int>{{-5, 0}, {50, 1}, {100, 2}, {199, 2}, {500, 2}}) {
        EXPECT_EQ(awards.getCurrentAwardID(5, progress), stage) << progress;
    }
    EXPECT_EQ(awards.getCurrentAwardID(6, 50), 0);
    std::vector<int> stages;
    awards.getTaskAwardIdx(5, stages);
    EXPECT_THAT(stages, ElementsAre(1, 2));
    EXPECT_EQ(tree.GetGuildTreeMinExp(), 10);
    // iMinExp belongs to its level, so 100 is already level 2. Beyond the last iMaxExp there is no
    // row, whereas the task awards keep their last stage.
    EXPECT_EQ(tree.GetGuildTreeExpCfgByExpNum(100)->dwLevel, 2);
    EXPECT_EQ(tree.GetGuildTreeExpCfgByExpNum(200), nullptr);
}

TEST(SocialTables, Malls) {
    TestTables tables{{"MallBoss", "dwID,bMallID,bSort\n675001,1,3\n675002,1,1\n675003,2,1\n"},
                      {"MallBossLevel", "dwBossID,bStar\n675001,1\n675001,2\n675001,4\n"},
                      {"MallGuildBossChapter", "bMallID,wLevel\n1,1\n1,2\n"},
                      {"MallItemResource", "dwItemID,dwLevel,dwDir,dwIconID\n640001,2,0,11\n640001,0,2,12\n"},
                      {"MallMap", "bMallID,bX\n1,5\n2,7\n1,3\n"}};
    MallConfigData malls;
    MallMapConfigData plans;
    ASSERT_EQ(malls.Load() + plans.Load(), 0);
    // Stars are counted up from 1 and stop at the gap: 1, 2 and 4 give 2.
    EXPECT_EQ(malls.getMaxStarLevelByBossID(675001), 2);
    EXPECT_EQ(malls.getMaxStarLevelByBossID(675002), 0);
    EXPECT_EQ(malls.getBossNumByMallID(1), 2);  // the first record is a row here
    // Counted from the chapters, not the bosses: mall 2 has boss 675003 but no chapter.
    EXPECT_EQ(malls.getBossNumByMallID(2), 0);
    // The five blank entries must be gone afterwards, and the bosses come by bSort, 675002 with 1
    // before 675001 with 3.
    std::vector<tagMallBoss_Client> bosses(5);
    malls.getBossListByMallID(1, bosses);
    ASSERT_EQ(bosses.size(), 2u);
    EXPECT_EQ(bosses[0].dwID, 675002);
    EXPECT_TRUE(malls.hasBossDataByMallID(2));
    EXPECT_FALSE(malls.hasBossDataByMallID(3));
    // The arguments are item, dwDir, dwLevel. Direction 0 at level 2 is icon 11; the other way
    // round would be icon 12.
    EXPECT_EQ(malls.GetItemResConfigByKey(640001, 0, 2)->dwIconID, 11);
    EXPECT_TRUE(MallConfigData::isMallBoss(675999));
    EXPECT_FALSE(MallConfigData::isMallBoss(676000));
    EXPECT_FALSE(MallConfigData::isMallBoss(675000));
    ASSERT_EQ(plans.getMallMapDataById(1).size(), 2u);
    EXPECT_EQ(plans.getMallMapDataById(1)[1].bX, 3);
    EXPECT_TRUE(plans.getMallMapDataById(9).empty());
}

// What a look-up says about a key at the edge of its table, or beyond it.
TEST(SocialTables, EdgesOfTheTables) {
    TestTables tables{{"Background", "dwID\n921999\n922000\n923000\n923001\n924500\n"},
                      {"AvatarAttr", "dwID,szMaleName\n610001,Baker\n"},
                      {"NPC", "dwID,szName\n600001,Alder\n"},
                      {"SciTech", "iID\n9\n4\n"},
                      {"VersionInto", "iMajor,iMinor,aszPage.1\n3,12,New\n"},
                      {"GuildActivity", "dwType,dwID,dwValue\n2,1,10\n3,1,20\n2,1,30\n"},
                      {"GuildTaskPersonAward", "dwTaskID,wStage,iLow\n5,1,10\n5,2,20\n5,4,40\n"}};
    BackgroundConfigData backgrounds;
    AvatarConfigData avatars;
    NPCConfigData npcs;
    SciTechConfigData subjects;
    VersionIntoConfigData versions;
    GuildActConfigData activities;
    GuildTaskPersonAwardConfigData awards;
    ASSERT_EQ(backgrounds.Load() + avatars.Load() + npcs.Load() + subjects.Load() + versions.Load() +
                  activities.Load() + awards.Load(),
              0);
    std::vector<int> ofTheStand;
    for (const auto& background : backgrounds.getDisplayBgData()) ofTheStand.push_back(background.dwID);
    // The ids of the stand aren't one unbroken range: 923001 is left out between 923000 and
    // 924500.
    EXPECT_THAT(ofTheStand, ElementsAre(922000, 923000, 924500));

    EXPECT_STREQ(avatars.GetAvatarConfigByID(610001).szMaleName, "Baker");
    // An unknown avatar gives a blank row, and an unknown NPC an empty name, where other look-ups
    // here return null.
    EXPECT_EQ(avatars.GetAvatarConfigByID(7).dwID, 0);
    EXPECT_STREQ(npcs.getNameByNpcID(600001), "Alder");
    EXPECT_STREQ(npcs.getNameByNpcID(7), "");
    // The index is the place in the file, counted from 0, and not the iID.
    EXPECT_EQ(subjects.getSciTechCfgByIdx(1)->iID, 4);
    EXPECT_EQ(subjects.getSciTechCfgByIdx(2), nullptr);
    EXPECT_EQ(subjects.getSciTechCfgByIdx(-1), nullptr);
    // Only page 1 is filled, yet there are 2 pages: the count runs up to the last filled one and
    // includes the empty page 0.
    EXPECT_EQ(versions.GetVersionIntoConfigByVersion(3, 12)->iPageNum, 2);
    EXPECT_EQ(versions.GetVersionIntoConfigByVersion(12, 3), nullptr);

    EXPECT_EQ(activities.GetGuildActCfgByTypeID(2, 1)->dwValue, 10);  // the first record is a row here
    EXPECT_EQ(activities.GetGuildActCfgByTypeID(1, 2), nullptr);
    std::vector<int> progress;
    // Collects the iLow of each stage, again only up to the missing stage 3.
    awards.getPersonAwardStageVec(5, progress);
    EXPECT_THAT(progress, ElementsAre(10, 20));
}
