/*
 * Checks messages pushed to friends: who gets them, how long the player must wait for the next,
 * and which kinds are switched off. The answers of the server set how many are left and the pause;
 * ticks go to the manager directly through toggle(), and the dialogs are worked by their buttons.
 * Chosen friends are remembered for each kind, so the tests depend on which kind was opened last.
 */
#include "Classes/funcmodules/PushModule/PushMgr.h"

#include <gmock/gmock.h>

#include "Classes/framework/Requests.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "engine/device/Clock.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;
using testing::ElementsAre;

// Messages to friends' phones, with 25 friends to choose from.
struct Pushes : PlayerFixture {
    Pushes() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        TimerManager::getInstance()->init(scene, true);
        pushes->ResetModuleData();
        forgetRequests();
        user->updateOneAttr(BASEINFO_TYPE_LEVEL, 2);
        std::vector<AppFriendGameInfo> friends(25);
        // The uids run from 101 to 125. That is more than the 20 that one push can hold.
        for (size_t i = 0; i < friends.size(); i++) friends[i].ullUid = 101 + i;
        FriendsMgr::GetInstance()->UpdataFriendGameInfo(static_cast<int>(friends.size()), friends.data());
    }
    // The list of friends belongs to another singleton and would otherwise stay for the tests that
    // follow.
    ~Pushes() override { FriendsMgr::GetInstance()->ResetModuleData(); }

    // Both commands bring the same two numbers, but in different parts of the response. The pause
    // is in seconds: 3 is shown as 00:00:03.
    void counters(uint8_t command, uint16_t left, uint32_t pause) {
        Push_Response response;
        response.bCommand = command;
        if (command == PUSH_SEND) {
            response.stResponseParam.stPushListRsp = {.wLeftSendTimes = left, .dwLeftTime = pause};
        } else {
            response.stResponseParam.stPushFetchRsp = {.wLeftSendTimes = left, .dwLeftTime = pause};
        }
        answer(response);
        run(0.1f);
    }
    void closed(uint32_t mask) { pushes->ProcessPushSetRsp({.dwValue = mask}); }
    // A second call with the same uid takes the tick away again.
    void toggle(uint64_t uid) { pushes->UpdateCurPushData({.uid = uid}); }
    void openKind(int kind) {
        pushes->ShowPushSendDialogByPushID(true, kind);
        run(0.5f);
    }

    SharedLayers layers{scene};
    PushMgr* pushes = PushMgr::GetInstance();
};

TEST_F(Pushes, GoToTheTickedFriendsAndThenRest) {
    pushes->ShowPushDialog(true);
    run(0.5f);
    counters(PUSH_FETCH, 5, 0);
    EXPECT_FALSE(engine::findText("Come and park")) << "it takes level 3";
    press("pressSend");
    run(0.5f);
    press("pressSend");
    run(0.1f);
    EXPECT_TRUE(engine::findNode("tip")) << "nobody is ticked";
    // The ticks end as 103, 102: 101 was set and then removed. The request must keep the order in
    // which they were set.
    toggle(103);
    toggle(101);
    toggle(102);
    toggle(101);
    EXPECT_FALSE(engine::findNode("tip"));
    EXPECT_TRUE(engine::findText("2/20"));
    press("pressSend");
    run(0.5f);
    const auto requests = allSent<Push_Request>();
    ASSERT_FALSE(requests.empty());
    // Opening the dialog may have sent requests of its own, so the last one is the push.
    const PushListReq& push = requests.back().stRequestParam.stPushListReq;
    EXPECT_THAT(std::vector(push.uid, push.uid + push.bNumber), ElementsAre(103, 102));
    counters(PUSH_SEND, 4, 3);
    EXPECT_TRUE(engine::findText(gameText(122)));
    press("pressOk");
    run(0.5f);

    pushes->ShowPushDialog(true);
    run(0.5f);
    counters(PUSH_FETCH, 4, 3);
    EXPECT_TRUE(engine::findText("00:00:03"));
    EXPECT_FALSE(engine::findNode("btnSend"));
    run(1.1f);
    EXPECT_TRUE(engine::findText("00:00:02"));
    // Together 3.3 seconds have passed, more than the pause of 3, so the button is back.
    run(2.2f);
    EXPECT_TRUE(engine::findNode("btnSend"));
    counters(PUSH_FETCH, 4, 60);
    // The clock jumps by 60,000 milliseconds, the whole pause, while the game itself runs for half
    // a second. A countdown made of frames would still show almost a minute.
    engine::Clock::advance(60'000);
    run(0.5f);
    EXPECT_TRUE(engine::findNode("btnSend")) << "it also runs while the player is away";
    counters(PUSH_FETCH, 0, 0);
    press("pressSend");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(379)));
}

TEST_F(Pushes, RememberTheirFriends) {
    openKind(1);
    // These are 21 ticks; the last one is turned down and the player is told the limit.
    for (uint64_t uid = 101; uid <= 121; uid++) toggle(uid);
    run(0.5f);
    EXPECT_EQ(pushes->GetHaveSelectNumber(), 20);
    EXPECT_TRUE(engine::findText(gameText(380, {20})));
    press("pressOk");
    run(0.5f);
    press("pressSend");
    run(0.5f);
    counters(PUSH_SEND, 4, 0);
    press("pressOk");
    run(0.5f);
    openKind(2);
    EXPECT_EQ(pushes->GetHaveSelectNumber(), 0);
    // The new list has one friend. Of the twenty remembered for kind 1, only 105 is on it.
    AppFriendGameInfo only{.ullUid = 105};
    FriendsMgr::GetInstance()->UpdataFriendGameInfo(1, &only);
    openKind(1);
    pushes->ProcessPushDataByPushID(1);
    EXPECT_EQ(pushes->GetHaveSelectNumber(), 1) << "the others are no friends any more";
    press("pressRepick");
    pushes->ProcessPushDataByPushID(1);
    EXPECT_EQ(pushes->GetHaveSelectNumber(), 0);

    // More than the request has room for.
    allSent<Push_Request>();
    // The array in the request has a fixed size, so the fifty uids must be cut to 20 before they
    // are copied.
    pushes->SendPushMsgReq(9, std::vector<uint64_t>(50, 101));
    EXPECT_EQ(sent<Push_Request>().stRequestParam.stPushListReq.bNumber, 20);
}

TEST_F(Pushes, AreSwitchedOffByKind) {
    constexpr int cars = 5;
    // Kind n has bit n - 1, and a set bit means closed. For kinds 5 and 1 that gives 16 | 1 = 17.
    closed(1u << (cars - 1) | 1u);
    EXPECT_FALSE(pushes->CanPushByPushType(cars));
    EXPECT_TRUE(pushes->CanPushByPushType(6));
    EXPECT_FALSE(pushes->CanPushByPushType(99)) << "no such kind";
    EXPECT_FALSE(pushes->CanPushByPushID(1));
    // Neither 0 nor 33 has a bit among the 32. Shifting by -1 or 32 is undefined in C++, so such
    // IDs must be sorted out before the shift; they count as open.
    EXPECT_TRUE(pushes->CanPushByPushID(0) && pushes->CanPushByPushID(33));
    pushes->ShowPushSetDialog(true);
    run(0.5f);
    tap("btnMusicOff");
    const auto& request = sent<Push_Request>().stRequestParam.stPushSetReq;
    EXPECT_EQ(request.bMsgType, 1);
    // The mask above has closed kind 1, so a tap on its button asks to open it.
    EXPECT_EQ(request.bRightValue, PUSHRIGHT_ON);
}
