/*
 * Drives the medal tab of the player's own window with hand-made server answers and checks which
 * medals are listed, how a complete one is claimed and what a new list does to the scroll
 * position. Each test builds a Medal_Response with medals(), hands it to the client through
 * answer(), gives the interface time with run() and then looks for texts and nodes on the screen.
 * The fixture opens the tab and takes away the requests this has caused, so that a test reads its
 * own.
 */
#include "Classes/funcmodules/MedalModule/MedalMgr.h"

#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/PersonInfoDialog.h"
#include "data/ConfigMgr.h"
#include "engine/ui/ScrollView.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

namespace {

// The bitmap of claimed medals is counted from baker, so baker must stay the lowest of the numbers
// that are passed as claimed.
constexpr uint32_t baker = 910001, gardener = 910002, neighbour = 910003, unknown = 912000;

Medal_Response medals(uint64_t uid, std::vector<Medal> running, std::vector<uint32_t> claimed = {}) {
    Medal_Response response;
    response.bCommand = MEDAL_FETCH;
    MedalFetchResponse& fetched = response.stParam.stFetch;
    fetched.construct();
    fetched.ullUid = uid;
    for (const Medal& medal : running) fetched.stMedals.astMedals[fetched.stMedals.dwNumber++] = medal;
    // Each claimed medal is one bit, counted from baker. For neighbour the distance is 2, so bit 2
    // of byte 0 is set, which makes the byte 4. A number below baker would wrap round as unsigned
    // and point far outside the bitmap.
    for (const uint32_t id : claimed) {
        auto& byte = fetched.stMedals.stCompletedMedals.szMedalCompleteBitmap[(id - baker) / 8];
        byte = static_cast<uint8_t>(byte | 1 << (id - baker) % 8);
    }
    return response;
}

Medal medal(uint32_t id, std::initializer_list<uint32_t> values) {
    Medal medal;
    medal.dwID = id;
    // The counter serves as the index and is raised in the same step, so it relies on a new Medal
    // starting with no progress values.
    for (const uint32_t value : values) medal.progressValues[medal.dwProgressNumber++] = value;
    return medal;
}

// The names are looked up in a fixed order, so the result tells which of the three are shown, not
// how they are arranged.
std::vector<std::string> titles() {
    std::vector<std::string> titles;
    for (const char* name : {"Baker", "Gardener", "Good neighbour"}) {
        if (engine::findText(name)) titles.emplace_back(name);
    }
    return titles;
}

}  // namespace

struct MedalsOfPlayer : PlayerFixture {
    MedalsOfPlayer() {
        ConfigMgr::GetInstance()->LoadConfig();
        PersonalMgr::getInstance()->ShowPersonalInfoDialog(true, PersonalMgr::medalTab);
        run(0.5f);
        allSent<Medal_Request>();
        layers.endWaiting();
    }

    SharedLayers layers{scene};
};

TEST_F(MedalsOfPlayer, PayOnceWhenTheyAreComplete) {
    // The three cases side by side: Baker can be claimed, Gardener is one short of 50, and the
    // neighbour medal has no entry in the list but just its bit among the claimed ones.
    answer(medals(ownUid, {medal(baker, {10}), medal(gardener, {49})}, {neighbour}));
    run(0.2f);
    EXPECT_EQ(titles(), (std::vector<std::string>{"Baker", "Gardener", "Good neighbour"}));
    tap(engine::findText("Gardener")->toWorld(engine::Point{5, 5}));
    run(0.5f);
    EXPECT_TRUE(engine::findText("49/50"));
    EXPECT_FALSE(engine::findNode("btnGetRewards"));
    press("pressClose");
    run(0.5f);

    tap(engine::findText("Baker")->toWorld(engine::Point{5, 5}));
    run(0.5f);
    tap("btnGetRewards");
    EXPECT_EQ(sent<Medal_Request>().stParam.stReward.dwMedalID, baker);
    Medal_Response reward;
    reward.bCommand = MEDAL_REWARD;
    reward.stParam.stReward.dwMedalID = baker;
    answer(reward);
    EXPECT_EQ(sent<Medal_Request>().stParam.stFetch.ullUid, ownUid) << "the list comes anew";
    run(0.5f);
    // The new list has been asked for but not answered here, so the button has to go because of
    // the reward's answer alone.
    EXPECT_FALSE(engine::findNode("btnGetRewards"));
    // The same once more, with nothing left to move.
    MedalMgr::GetInstance()->clearData();
    answer(reward);
}

TEST_F(MedalsOfPlayer, StayWhereTheyAreWhenTheyComeAnew) {
    std::vector<Medal> all;
    for (uint32_t i = 0; i < 30; ++i) all.push_back(medal(baker + i % 5, {1}));  // more than fit
    const auto come = [&] {
        answer(medals(ownUid, all));
        run(0.2f);
    };
    come();
    engine::ScrollView* const list = engine::findList(engine::findText("Baker")->toWorld(engine::Point{}));
    ASSERT_TRUE(list);
    // The top of the list isn't offset zero; zero is its end. That the two differ also proves that
    // the entries are more than the view can hold.
    ASSERT_NE(list->contentOffset(), engine::Point{});
    list->setContentOffset({});  // its end
    come();
    EXPECT_EQ(list->contentOffset(), engine::Point{});
    // At the end of the list this text isn't found, which makes it the sign for the top further
    // down.
    EXPECT_FALSE(engine::findText("Baker"));

    PersonalMgr::getInstance()->ShowPersonalInfoDialog(false, PersonalMgr::medalTab);
    run(0.5f);
    PersonalMgr::getInstance()->ShowPersonalInfoDialog(true, PersonalMgr::medalTab);
    run(0.5f);
    come();
    EXPECT_TRUE(engine::findText("Baker")) << "the next opening begins at the top";
}

TEST_F(MedalsOfPlayer, TakeOddAnswers) {
    answer(medals(ownUid, {medal(baker, {10, 100, 1000, 1, 1}), medal(unknown, {1}), medal(gardener, {1})}));
    run(0.2f);
    EXPECT_EQ(titles(), (std::vector<std::string>{"Baker", "Gardener"})) << "an unknown one between them";
    // Had this answer been taken, Gardener would stand alone; that Baker is still there shows that
    // the uid was compared.
    answer(medals(5, {medal(gardener, {50})}));
    run(0.2f);
    EXPECT_EQ(titles(), (std::vector<std::string>{"Baker", "Gardener"})) << "another player's";
}
