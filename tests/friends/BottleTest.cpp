/*
 * Plays through the fishing of bottles: the windows send requests, the test answers in the
 * server's place, and the windows and the manager's state are compared afterwards. The type in an
 * answer decides what opens: 0 brings the card of a single player, 1 the list with a whole net.
 * BottleMgr keeps the bottles and its state apart from the windows, so a closed window loses
 * nothing, while a reset forgets them. Windows need some time to open and close, hence the short
 * runs between the steps.
 */
#include "Classes/funcmodules/BottleModule/BottleMgr.h"

#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/BottleModule/Bottle.records.h"
#include "Classes/funcmodules/BottleModule/ui/BottleDialog.h"
#include "Classes/funcmodules/BottleModule/ui/BottleInfoDialog.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/FeedConfigData.h"
#include "engine/device/Native.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

namespace {

constexpr uint64_t ida = 31, oskar = 32, lena = 33;
constexpr int ownCity = 102, otherCity = 203;

}  // namespace

struct Bottles : PlayerFixture {
    Bottles() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        TimerManager::getInstance()->init(scene, true);
        // Both managers are singletons and would otherwise bring along bottles and friends from
        // the test before.
        bottles->ResetModuleData();
        FriendsMgr::GetInstance()->ResetModuleData();
        user->SetAreaID(ownCity);
        user->updateOneAttr(BASEINFO_TYPE_LEVEL, 20);
        user->updateOneAttr(BASEINFO_TYPE_GOLD, 10000);
    }
    // Answers as the server does after a successful catch, then waits until the card or the list
    // has had time to appear. The 3 comes back from getCurrentTimes().
    void fished(int type, std::initializer_list<std::pair<uint64_t, int>> writers) {
        Bottle_Response response{.bCommand = BOTTLE_FISH};
        GetBottleRsp& bottle = response.stResponse.stGetBottleRsp;
        bottle.bType = static_cast<uint8_t>(type);
        bottle.bBottleLeastCount = 3;
        // The count serves as the next free place and grows with each writer.
        for (const auto& [uid, city] : writers)
            bottle.astBottleFriend[bottle.bFriendCount++] = {.ullUid = uid, .iAreaId = city};
        answer(response);
        run(2.5f);
    }
    void fishedMany() { fished(1, {{ida, ownCity}, {oskar, otherCity}, {lena, otherCity}}); }
    // Opens the card of one player and throws him back from there. The first wait lets the card
    // open before the press, the second lets it close.
    void throwBack(uint64_t uid) {
        bottles->showBottleInfoDialog(true, uid);
        run(0.3f);
        press("pressThrow");
        run(0.3f);
    }
    // The dialog is asked for first because the manager may not have made it yet.
    bool cardShows() { return bottles->getBottleInfoDialog() && bottles->getBottleInfoDialog()->isShowing(); }
    bool listShows() { return bottles->getBottleDialog() && bottles->getBottleDialog()->isShowing(); }

    SharedLayers layers{scene};
    BottleMgr* bottles = BottleMgr::GetInstance();
};

TEST_F(Bottles, BringOnePlayerWhoIsAddedOrThrownBack) {
    bottles->showDialog(true);
    run(0.3f);
    press("pressGet");
    EXPECT_EQ(sent<Bottle_Request>().stRequest.stGetBottleReq.bType, 0);
    run(0.3f);
    // Two writers come with type 0, yet one card opens, and the request to add a friend below
    // names the first of them, ida.
    fished(0, {{ida, otherCity}, {oskar, otherCity}});
    ASSERT_TRUE(cardShows());
    EXPECT_FALSE(listShows());
    EXPECT_EQ(bottles->getCurrentTimes(), 3);

    press("pressAdd");
    EXPECT_EQ(sent<GameFriend_Request>().stRequestParam.stAddGameFriendReq.ullUid, ida);
    // Nobody answers the friend request here, so the waiting it caused is ended by hand.
    SharedLayers::endWaiting();
    run(0.3f);
    EXPECT_TRUE(!cardShows() && listShows());
    EXPECT_EQ(bottles->getCurrentState(), BottleState::none);

    press("pressGet");
    run(0.3f);
    fished(0, {{oskar, otherCity}});
    // A uid of 0 names nobody in particular and stands for the one player just fished.
    throwBack(0);
    EXPECT_TRUE(!cardShows() && listShows()) << "he may fish again";
    EXPECT_EQ(bottles->getCurrentState(), BottleState::none);
}

// A player who closes a bottle's card finds it there again when he comes back.
TEST_F(Bottles, WaitWhereTheyWereLeft) {
    fished(0, {{ida, ownCity}});
    bottles->showDialog(false);
    run(0.3f);
    bottles->showDialog(true);
    run(0.3f);
    EXPECT_TRUE(cardShows());

    bottles->ResetModuleData();
    EXPECT_EQ(bottles->GetBottleData(), nullptr) << "another account has fished nobody";
    EXPECT_EQ(bottles->getCurrentState(), BottleState::none);
}

TEST_F(Bottles, ComeInANetAndGoBackOneByOne) {
    fishedMany();
    ASSERT_TRUE(listShows());
    throwBack(ida);
    EXPECT_TRUE(listShows());
    // A player who is thrown back stays in the data and is marked, so the list closes when all
    // three are marked and not before.
    EXPECT_TRUE(bottles->GetBottleData()->front().thrown);
    throwBack(oskar);
    throwBack(lena);
    EXPECT_FALSE(listShows()) << "nobody is left";
    EXPECT_EQ(bottles->getCurrentState(), BottleState::none);

    fishedMany();
    press("pressThrowAll");
    run(0.3f);
    // A real tap at the button's place, so the window must be open and within reach again.
    tap("btnGet");
    EXPECT_EQ(sent<Bottle_Request>().bCommand, BOTTLE_FISH) << "the window fishes again";
}

// Under the finger that has added him appears the button that pays for a net.
TEST_F(Bottles, AreNotFishedByASecondTap) {
    fished(0, {{ida, otherCity}});
    // Read while the card is still open, because the tap comes after it has closed.
    const engine::Point hello = bottles->getBottleInfoDialog()->GetAddButtonPos();
    press("pressAdd");
    SharedLayers::endWaiting();
    run(0.3f);
    tap(hello);
    // The tap at the old place must send nothing, and the press after it proves that the button
    // itself does work.
    EXPECT_TRUE(allSent<Bottle_Request>().empty());
    press("pressGet");
    EXPECT_EQ(sent<Bottle_Request>().bCommand, BOTTLE_FISH);
}

// A bottle's text depends on who wrote it. The first one is for people of the player's own city.
TEST_F(Bottles, SpeakOfTheWriter) {
    const auto* texts = config<FeedConfigData>().getCfgByType(20);
    // Looks through the whole tree under the card for a label with exactly this text.
    const auto shows = [&](int text) {
        bool found = false;
        // A std::function, because the lambda has to call itself by name for the children.
        const std::function<void(engine::Node*)> look = [&](engine::Node* node) {
            const auto* label = dynamic_cast<engine::Label*>(node);
            found |= label && label->text() == texts->aszText[text];
            for (const auto& child : node->children()) look(child);
        };
        look(bottles->getBottleInfoDialog());
        return found;
    };
    fishedMany();
    bottles->showBottleInfoDialog(true, ida);
    EXPECT_TRUE(shows(0));
    // Oskar lives in another city and must not get the first text. Ten rounds would also catch a
    // choice that changes from call to call.
    for (int i = 0; i < 10; ++i) {
        bottles->getBottleInfoDialog()->setPlayer(oskar);
        EXPECT_FALSE(shows(0));
    }
}

TEST_F(Bottles, AreRefused) {
    hear({"EVENT_NO_BOTTLE"});
    fishedMany();
    // A result other than 0 is a refusal: it is told as an event, and the three bottles and the
    // count from before stay.
    answer(Bottle_Response{.iResult = 2, .bCommand = BOTTLE_FISH});
    EXPECT_EQ(events, std::vector<std::string>{"EVENT_NO_BOTTLE"});
    EXPECT_EQ(bottles->GetBottleData()->size(), 3u);
    EXPECT_EQ(bottles->getCurrentTimes(), 3);

    // The refused net has left its bottles open, so the state is cleared by hand to begin anew.
    bottles->setCurrentState(BottleState::none);
    bottles->showDialog(false);
    run(0.3f);
    // Called to empty the record, so that the check below sees new requests and no old ones.
    allSent<Bottle_Request>();
    engine::takeMessageBoxes();
    // One gold less than the price, the nearest case that must fail.
    user->updateOneAttr(BASEINFO_TYPE_GOLD, gameParameter(116) - 1);
    bottles->showDialog(true);
    run(0.3f);
    press("pressGetMore");
    EXPECT_TRUE(allSent<Bottle_Request>().empty()) << "a net costs gold";
}
