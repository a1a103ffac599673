/*
 * Checks the step in which a player names the friend who invited him. The fixture puts two friends
 * into the shared list, opens the window and drops its first requests. However the step ends, it
 * must fire its closing event once, since that is what the tests take as its end.
 */
#include "Classes/funcmodules/ActivityModule/Activity.records.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "data/ConfigMgr.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

struct Invitation : PlayerFixture {
    Invitation() {
        ConfigMgr::GetInstance()->LoadConfig();
        FriendsMgr::GetInstance()->getLumoFriendData() = {{.uid = 5, .isPlatformFriend = true},
                                                          {.uid = 6, .isPlatformFriend = true}};
        hear({"EVENT_CHOOSE_INVITE_FRIEND_END"});
        ActivityMgr::GetInstance()->showNewInviteDialog(true);
        run(0.5f);
        allSent<DrawReward_Request>();
    }
    // The list belongs to a manager that outlives the test, so the friends would turn up in later
    // ones.
    ~Invitation() override { FriendsMgr::GetInstance()->getLumoFriendData().clear(); }

    SharedLayers layers{scene};
};

TEST_F(Invitation, NamesTheFriendWhoWasTouchedAndConfirmed) {
    tap("defaultBg@2");
    run(0.5f);
    press("pressClose");
    run(0.5f);
    EXPECT_TRUE(allSent<DrawReward_Request>().empty()) << "not this one";
    tap("defaultBg@1");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    const auto invitations = allSent<DrawReward_Request>();
    ASSERT_EQ(invitations.size(), 1u);
    // The friend who was touched first and then declined must leave no trace in the request.
    EXPECT_EQ(invitations[0].stRequestParam.stDrawSetInviteUid_Request.ullInviteUid, 6u);
    EXPECT_EQ(events.size(), 1u) << "the step is over";
    EXPECT_FALSE(engine::findNode("btnClose"));

    DrawReward_Response named;
    named.bCommand = DRAW_REWARD_SET_INVITER;
    answer(named);
    EXPECT_TRUE(user->getHasPutInvite());
    // The server has accepted the friend, so this fires the event without opening the window.
    ActivityMgr::GetInstance()->processInvite();
    EXPECT_EQ(events.size(), 2u) << "and never asked again";
}

TEST_F(Invitation, CanBeLeftOut) {
    press("pressClose");
    run(0.5f);
    EXPECT_EQ(events.size(), 1u);
    EXPECT_TRUE(allSent<DrawReward_Request>().empty());
}
