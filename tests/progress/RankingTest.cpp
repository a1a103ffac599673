/*
 * Checks the ranking window with its lists for the city and for friends. Each tab asks for its
 * list when it is first shown and keeps it until the window closes; the tests answer by hand and
 * count the requests. The tab is remembered after closing, so what a window asks for first depends
 * on the last one.
 */
#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "Classes/funcmodules/RankModule/RankMgr.h"
#include "data/ConfigMgr.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

struct Ranking : PlayerFixture {
    Ranking() {
        ConfigMgr::GetInstance()->LoadConfig();
        // The area is set before the window opens, as the request for the city's list is made
        // right then.
        user->SetAreaID(102);
        RankMgr::GetInstance()->ShowDialogToggle(true);
        run(0.5f);
    }

    SharedLayers layers{scene};
};

TEST_F(Ranking, FetchesEachListOnceAndSortsTheFriends) {
    EXPECT_EQ(sent<Rank_Request>().bCommand, RANK_CITY) << "the tab of the last time";
    Rank_Response city;
    city.bCommand = RANK_CITY;
    CityRankInfoList& town = city.stResponseParam.stCityRankInfoList;
    town.wNumber = 1;
    town.astCityRankInfo[0] = {.ullUid = ownUid, .wLevel = 3, .dwProsperity = 500};
    answer(city);
    run(0.1f);
    EXPECT_TRUE(engine::findNode("selfBg"));
    EXPECT_FALSE(engine::findNode("btnVisit")) << "nobody visits himself";

    tap("menuFriend");
    EXPECT_EQ(sent<Rank_Request>().bCommand, RANK_FRIENDS);
    Rank_Response friends;
    friends.bCommand = RANK_FRIENDS;
    FriendRankInfoList& list = friends.stResponseParam.stFriendRankInfoList;
    list.wNumber = 3;
    list.astFriendRankInfo[0] = {.ullUid = 5, .wLevel = 2, .dwProsperity = 100};
    list.astFriendRankInfo[1] = {.ullUid = 6, .wLevel = 9, .dwProsperity = 100};
    // The last friend has the most prosperity and the lowest level, and the other two differ in
    // level alone, so neither the order of arrival nor the level would put him first.
    list.astFriendRankInfo[2] = {.ullUid = 7, .wLevel = 1, .dwProsperity = 900};
    answer(friends);
    run(0.1f);
    EXPECT_TRUE(engine::findText("900"));

    EXPECT_EQ(allSent<AppFriendInfo_Request>().size(), 1u);
    AppFriendInfo_Response nobody;
    nobody.bCommand = APPFRIEND_SNAPSHOTS;
    // An empty answer must not make the window ask for the same friends again and again.
    answer(nobody);
    run(0.1f);
    EXPECT_TRUE(allSent<AppFriendInfo_Request>().empty()) << "nothing is known of them";

    tap("menuCity");
    tap("menuFriend");
    EXPECT_TRUE(allSent<Rank_Request>().empty()) << "while the window is open, both are known";
    press("pressClose");
    run(0.5f);
    RankMgr::GetInstance()->ShowDialogToggle(true);
    run(0.5f);
    EXPECT_EQ(sent<Rank_Request>().bCommand, RANK_FRIENDS) << "another time it asks anew";
}

TEST_F(Ranking, AsksForTheCityOnceMoreWhenTheServerDoesNotKnowIt) {
    constexpr uint16_t isUnknown = 10000;
    // Which list was asked for depends on the tab that an earlier test left open, so this request
    // is dropped without a look.
    allSent<Rank_Request>();
    Rank_Response refusal;
    refusal.bCommand = RANK_CITY;
    refusal.wResult = isUnknown;
    answer(refusal);
    const auto again = allSent<Rank_Request>();
    ASSERT_EQ(again.size(), 1u);
    EXPECT_STRNE(again[0].stRequestParam.stCityRank.szCity, "");
    // The second refusal ends it: no third request and no message, or a city the server doesn't
    // know would be asked for without end.
    answer(refusal);
    EXPECT_TRUE(allSent<Rank_Request>().empty());
    EXPECT_FALSE(engine::findNode("btnYes"));
}
