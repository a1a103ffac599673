/*
 * Tests the contest's windows: the main dialog, the voting, the player's own entry with its
 * countdown, the bids, the ranking and the title badge. Presses send Community_Requests, the test
 * answers them as the server would, and the windows are judged by the texts and nodes that can be
 * seen. CommunityMgr holds the contest, the open page and the running time apart from the windows,
 * so it is reset before a test.
 */
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"

#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/CommunityModule/CommunityRankIcon.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "engine/device/Clock.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

struct CommunityTest : PlayerFixture {
    CommunityTest() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        TimerManager::getInstance()->init(scene, true);
        community->ResetModuleData();
        user->updateOneAttr(BASEINFO_TYPE_GOLD, 10000);
        asked();  // by the test before
    }
    // Uids 1, 2, ... as candidates; bit n for each of them that has the player's vote.
    static Community contest(int stars, int questions, uint32_t joinTime = 0, int voted = 0) {
        // The 2 in bLike is the gender that the request for recommended players carries later.
        Community state{.dwJoinTime = joinTime, .bLike = 2};
        // Star i gets the uid 101 + i and bit i of voted as its status, so 0b0010 marks 102.
        for (int i = 0; i < stars; i++)
            state.astStars[state.bStarNumber++] = {.ullUid = 101u + static_cast<uint64_t>(i),
                                                   .bStatus = static_cast<uint8_t>(voted >> i & 1)};
        for (int i = 0; i < questions; i++)
            state.questions[state.bQuestionNumber++] = 1u + static_cast<uint32_t>(i);
        return state;
    }
    // Answers a fetch with this contest. A result other than 0 stands for a refusal.
    void fetched(const Community& state, uint32_t result = 0) {
        Community_Response response{.bCommand = COMMUNITY_FETCH, .dwResult = result};
        response.stParam.stFetchParam.stCommunity = state;
        answer(response);
        ProgressManager::GetInstance()->HideProgress();
    }
    // Answers with a ranking of one gender. The rows keep the order given here, so the callers
    // list the best first.
    void ranked(COMMUNITY_RANK_TYPE kind, std::initializer_list<std::pair<uint64_t, uint32_t>> rows) {
        Community_Response response{.bCommand = COMMUNITY_FETCH_RANK};
        response.stParam.stFetchRankParam.bLike = static_cast<uint8_t>(kind);
        auto& list = response.stParam.stFetchRankParam.stRank;
        for (const auto& [uid, votes] : rows) list.astRankInfo[list.wNumber++] = {.ullUid = uid, .dwVotes = votes};
        answer(response);
    }
    // Taking the requests also empties their record, so a call tells what was sent since the last
    // one.
    std::vector<int> asked() {
        std::vector<int> commands;
        for (const auto& request : allSent<Community_Request>()) commands.push_back(request.bCommand);
        return commands;
    }
    // True if a node with this text is found and neither it nor an ancestor is hidden. A text that
    // isn't there counts as not shown.
    static bool shows(std::string_view text) {
        const engine::Node* label = engine::findText(text);
        return label && label->visibleWithAncestors();
    }
    static bool isSeen(std::string_view name) {
        const engine::Node* node = engine::findNode(name);
        return node && node->visibleWithAncestors();
    }

    SharedLayers layers{scene};
    CommunityMgr* community = CommunityMgr::GetInstance();
};

TEST_F(CommunityTest, ShowsWhomThePlayerWantsToMeet) {
    community->ShowCommunityDialog(true);
    run(0.3f);
    EXPECT_EQ(asked(), std::vector<int>{COMMUNITY_FETCH});
    // The answer with result 1 must not lead to the request for recommended players, which the
    // good answer after it does.
    fetched(contest(0, 0), 1);
    EXPECT_TRUE(asked().empty()) << "nothing follows a refusal";
    fetched(contest(0, 0));
    EXPECT_EQ(sent<Community_Request>().stParam.stFetchRecommendParam.bGender, 2);

    Community_Response response{.bCommand = COMMUNITY_FETCH_RECOMMENDED};
    response.stParam.stFetchRecommendParam = {.bLike = 0, .bNumber = 1, .recommendList = {300}};
    answer(response);
    EXPECT_TRUE(isSeen("labelWoman") && !isSeen("labelAll"));
    EXPECT_TRUE(shows("Vote") && shows("My contest"));

    tap({568, 10});  // the first touch also brings the HUD
    // The same button opens the filter and closes it again.
    press("pressFilter");
    EXPECT_TRUE(isSeen("btnGirl"));
    press("pressFilter");
    EXPECT_FALSE(isSeen("btnGirl"));
}

// Each page shows a pair of players, and a question about them. The player has one vote a page.
TEST_F(CommunityTest, VotesForOneOfTwo) {
    // Five players make two pages, 101 with 102 and 103 with 104, and the fifth is left over. The
    // vote went to 102, the second on the first page: his button stays and the other one goes.
    fetched(contest(5, 1, 0, 0b0010));
    community->ShowCommunityStarsDialog(true);
    run(0.3f);
    EXPECT_TRUE(isSeen("iconSelectOk2") && isSeen("btnVote2") && !isSeen("btnVote1"));
    EXPECT_TRUE(!isSeen("btnPrev") && isSeen("btnNext"));
    press("pressNext");
    EXPECT_TRUE(isSeen("btnPrev") && !isSeen("btnNext")) << "the fifth has nobody beside him";
    // There is one question, and the first page has it, so the second page gets 0.
    EXPECT_EQ(community->GetCommunityStarQuestDataByPage(), 0);
    allSent<Community_Request>();
    press("pressVote1");
    // The first player on the second page is 101 + 2 = 103.
    EXPECT_EQ(sent<Community_Request>().stParam.stVoteParam.ullUid, 103u);
    EXPECT_FALSE(isSeen("iconSelectOk1")) << "the server says so";
    EXPECT_FALSE(SharedLayers::isWaiting()) << "he may look on meanwhile";
    press("pressVote1");
    EXPECT_TRUE(asked().empty()) << "but votes once";
    Community_Response response{.bCommand = COMMUNITY_VOTE};
    response.stParam.stVoteParam.ullUid = 103;
    answer(response);
    EXPECT_TRUE(isSeen("iconSelectOk1") && !isSeen("btnVote2"));

    // The new contest has one page, so the manager must leave the second page and show 101 again.
    fetched(contest(2, 1));
    EXPECT_EQ(community->GetCommunityStarDataByCurPage()[0].ullUid, 101u) << "the page that was open is gone";
    // A single player makes no pair, so on opening again the window invites to sign up instead of
    // offering a choice.
    fetched(contest(1, 1));
    community->ShowCommunityStarsDialog(false);
    run(0.3f);
    community->ShowCommunityStarsDialog(true);
    run(0.3f);
    EXPECT_TRUE(isSeen("signUpGroup") && !isSeen("selectGroup"));
}

// Only one countdown runs, and only while the list is open.
TEST_F(CommunityTest, CountsTheTimeInTheContest) {
    community->ShowCommunityDialog(true);
    fetched(contest(0, 0, 3661));
    // The second answer must not start another countdown beside the first. 3661 seconds are
    // 01:01:01, and 2.2 seconds later two have gone; with two countdowns it would be four.
    fetched(contest(0, 0, 3661));
    community->ShowCommunityMyInfoDialog(true);
    EXPECT_TRUE(shows("01:01:01") && isSeen("increaseGroup"));
    run(2.2f);
    EXPECT_TRUE(shows("01:00:59"));
    // The clock jumps by an hour without any frames. The next tick must take off the time that has
    // really passed, not just one second.
    engine::Clock::advance(3'600'000);
    run(0.3f);
    EXPECT_TRUE(shows("00:00:59")) << "also while he was away";
    Community_Response bid{.bCommand = COMMUNITY_BID};
    // A bid's answer brings a whole contest with it, and its 3661 seconds replace the 59 that were
    // left.
    bid.stParam.stBiddingParam.stCommunity = contest(0, 0, 3661);
    answer(bid);
    run(2.2f);
    EXPECT_TRUE(shows("01:00:59")) << "a bid's answer counts, too";
    press("pressOk");
    run(0.3f);
    // Two seconds are left, so after 2.2 the time is up and the window offers to join instead of
    // to extend.
    fetched(contest(0, 0, 2));
    run(2.2f);
    EXPECT_TRUE(isSeen("joinGroup") && !isSeen("increaseGroup"));
    fetched(contest(0, 0, 60));
    // Closing the main dialog stops the countdown: three seconds later the 60 is untouched.
    community->ShowCommunityDialog(false);
    run(3);
    EXPECT_EQ(community->GetCommunityData().dwJoinTime, 60u);
    community->ResetModuleData();
    EXPECT_EQ(community->GetCommunityData().dwJoinTime, 0u) << "another player hasn't joined";
}

TEST_F(CommunityTest, CostsGold) {
    const int price = gameParameter(195);
    // One gold too little brings a message instead of a request, while exactly the price is enough
    // further down.
    user->updateOneAttr(BASEINFO_TYPE_GOLD, price - 1);
    community->ShowCommunityMyInfoDialog(true);
    run(0.3f);
    press("pressJoin");
    run(0.3f);
    EXPECT_TRUE(asked().empty());
    EXPECT_TRUE(shows(gameText(81)));
    press("pressOk");
    run(0.3f);
    user->updateOneAttr(BASEINFO_TYPE_GOLD, price);
    press("pressJoin");
    press("pressJoin");
    EXPECT_EQ(asked(), std::vector<int>{COMMUNITY_JOIN}) << "once, until the answer has come";

    community->ShowCommunityBiddingDialog(true);
    run(0.3f);
    press("pressOk");
    EXPECT_TRUE(asked().empty()) << "no price is chosen";
    // Chooses a price by tapping the place where its text stands.
    tap(engine::findText("20000")->toWorld(engine::Point{}));
    user->updateOneAttr(BASEINFO_TYPE_GOLD, 20000);
    press("pressOk");
    // The request names the chosen offer by its id, 6, and not by its price.
    EXPECT_EQ(sent<Community_Request>().stParam.stBiddingParam.dwID, 6u);
}

// The men's list is asked for when it is first looked at; an answer shows only under its own tab.
TEST_F(CommunityTest, RanksWomenAndMen) {
    community->ShowCommunityRankDialog(true);
    run(0.3f);
    EXPECT_EQ(sent<Community_Request>().stParam.stFetchRankParam.bLike, COMMUNITY_RANK_FEMALE);
    ranked(COMMUNITY_RANK_FEMALE, {{301, 90}, {302, 80}, {303, 70}, {304, 60}});
    // No uid or number of votes in the answer is 4, so this text is the place of the last row.
    EXPECT_TRUE(shows("90") && shows("4") && isSeen("btnVisit"));
    tap("menuMale");
    EXPECT_EQ(sent<Community_Request>().stParam.stFetchRankParam.bLike, COMMUNITY_RANK_MALE);
    tap("menuFemale");
    // The men's answer arrives while the women's tab is open. It must be kept without replacing
    // the rows on view, and going back to the men's tab then asks for nothing.
    ranked(COMMUNITY_RANK_MALE, {{ownUid, 7}});
    EXPECT_TRUE(shows("90"));
    tap("menuMale");
    EXPECT_TRUE(asked().empty());
    EXPECT_TRUE(shows("7") && !isSeen("btnVisit")) << "nobody visits himself";
}

TEST_F(CommunityTest, HasTitlesForItsBest) {
    auto* badge = CommunityRankIcon::create();
    scene->addChild(badge);
    // The number in a picture's name is a class of title, not the rank: rank 3 has the second and
    // rank 10 the third.
    const struct {
        int gender, rank;
        std::string_view picture;
    } cases[] = {{PERSON_GENDER_MALE, 1, "iconCommintyBoy1"},
                 {PERSON_GENDER_FEMALE, 3, "iconCommintyGirl2"},
                 {PERSON_GENDER_MALE, 10, "iconCommintyBoy3"}};
    for (const auto& [gender, rank, picture] : cases) {
        badge->setCommunityValue(gender, rank);
        EXPECT_TRUE(isSeen(picture)) << rank;
    }
    // Rank 0 and a rank as low as 200 have no title, and the badge must hide the one it showed
    // before.
    for (const int rank : {0, 200}) {
        badge->setCommunityValue(PERSON_GENDER_MALE, rank);
        EXPECT_FALSE(isSeen("communityTitleGroup"));
    }
}
