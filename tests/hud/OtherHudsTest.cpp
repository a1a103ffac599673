/*
 * Puts the HUD of a guild or of a display stand on the scene in place of the usual one, then
 * presses its buttons, feeds it data and events, and checks which nodes show, what labels read and
 * which requests go out. Data mostly goes into a manager such as GuildMgr, DisplayStandMgr or
 * FriendsMgr first, and an update method of the HUD then carries it to the screen. Some tests
 * leave that call out on purpose, to see that the HUD hears of the change itself. The managers are
 * singletons that outlive a test, so the destructors and the ends of several tests empty them
 * again.
 */
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/EventGuildMessageData.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/funcmodules/MainUIModule/DisPlayStandFriendMainUI.h"
#include "Classes/funcmodules/MainUIModule/DisPlayStandMainUI.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/FriendInfoDialog.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "engine/core/Events.h"
#include "protocol/Notices.records.h"
#include "protocol/login/Login.records.h"
#include "tests/hud/HudFixture.h"

namespace {

// A missing node and a node that is no label both give "(none)", since dynamic_cast passes null
// on. An empty label gives "", so tests can tell the two apart.
std::string textOf(std::string_view name) {
    auto* const label = dynamic_cast<engine::Label*>(engine::findNode(name));
    return label ? label->text() : "(none)";
}

}  // namespace

// The guild's HUD alone on screen, in a guild of level 3 whose master is player 5.
struct GuildHud : HudFixture {
    // Only the guild being looked at is set here, not the player's own, so a test starts as an
    // outsider until it calls join().
    GuildHud() {
        hud->leave();
        shown.stGuildInfo.ullGuildUid = 9;
        shown.stGuildInfo.ullCreateUid = 5;
        shown.stGuildInfo.bGuildLevel = 3;
        shown.bMemberCount = 21;
        guild->SetCurrentGuildDetailInfo(shown);
        scene->addChild(guildHud, 1);
        guildHud->addListener();
        refresh();
    }
    // GuildData belongs to a singleton, so the membership that join() sets up would otherwise leak
    // into the next test.
    ~GuildHud() override {
        guild->SetMyGuildDetailInfo({});
        guild->InitOnlineMemberData({}, {});
        guildHud->removeFromParent();
    }
    void refresh() { guildHud->UpdateGuildMainUI(); }
    // Membership takes two steps: the shown guild becomes the player's own, and his uid enters the
    // member list. The refresh then brings the HUD in line.
    void join() {
        guild->SetMyGuildDetailInfo(shown);
        guild->AddOnlineMember({.isMember = 1, .uid = ownUid});
        refresh();
    }

    GuildData* guild = GuildMgr::GetInstance()->GetGuildData();
    PelkoProtocol::GuildDetailInfo shown;
    // The reference keeps the HUD alive while a test has it off the scene.
    engine::Ref<GuildMainUI> guildHud = GuildMainUI::create();
};

TEST_F(GuildHud, ShowsEachWhatConcernsHim) {
    EXPECT_EQ(textOf("tfLevel"), "3");
    // The node called prosperity shows the member count, the 21 set in the constructor.
    EXPECT_EQ(textOf("prosperity"), "21");
    EXPECT_TRUE(shows("btnApp"));
    for (const char* group : {"messageGroup", "questGroup", "bossGroup", "guildSailGroup", "applicationGroup"}) {
        EXPECT_FALSE(shows(group)) << group;
    }
    // Without a visible sail group there is no place to report, and the answer is the zero point.
    EXPECT_EQ(guildHud->getGuildSailPos(), engine::Point{});

    join();
    EXPECT_FALSE(shows("btnApp"));
    for (const char* group : {"messageGroup", "questGroup", "bossGroup", "guildSailGroup"}) {
        EXPECT_TRUE(shows(group)) << group;
    }
    EXPECT_FALSE(shows("applicationGroup"));
    // Being a member is not enough for the applications; the vice master sees them.
    guild->SetCurViceMasterUid(ownUid);
    refresh();
    EXPECT_TRUE(shows("applicationGroup"));
    // The destructor does not reset the vice master, so each test that sets one takes him back.
    guild->SetCurViceMasterUid(0);

    // The guild has level 3, below the 4 in row 294, and row 166 is 0. With this table both groups
    // must go, though the player is still a member.
    change("294,4\n205,1\n206,31\n207,30\n166,0\n");
    refresh();
    EXPECT_FALSE(shows("bossGroup"));
    EXPECT_FALSE(shows("guildSailGroup"));
    // Row 166 is now 1, and the sail group must return.
    change("205,1\n206,31\n207,30\n166,1\n");
    refresh();
    EXPECT_TRUE(shows("guildSailGroup"));
}

TEST_F(GuildHud, ButtonsReachTheirModules) {
    using namespace PelkoProtocol;
    using enum DialogType;
    startAfresh();
    // This has to come before join(), which hides the button for applying.
    press("pressApp");
    EXPECT_EQ(sent<GuildCS_Request>().bCommand, GUILD_APPLY);
    join();
    // Otherwise the button for applications would not be there to press.
    guild->SetCurViceMasterUid(ownUid);
    refresh();
    // An entry names either the dialog that must open or, as its sign, a check for a request or
    // for the open chat.
    pressEach({{"pressHome", {.sign = asks<GuildCS_Request>(GUILD_LEAVE)}},
               {"pressMessage", {GuildNoticeDialog}},
               {"pressFlower", {GuildFlowerDialog}},
               {"pressApplication", {GuildApplyDialog}},
               {"pressAvatar", {GuildInfoDialog}},
               {"pressBoard", {.sign = isChatOpen}},
               {"pressGuildQuest", {.sign = asks<GuildCS_Request>(GUILD_TASK_FETCH)}},
               {"pressGuildSail", {.sign = asks<Sail_Request>(SAIL_GUILD_STATE)}},
               {"pressRewardsQuest", {.sign = asks<GuildCS_Request>(GUILD_OFFER_FETCH)}},
               {"pressGuildBoss", {.sign = asks<Mall_Request>(MALL_FETCH_GUILD_BOSSES)}},
               {"pressCloth", {ShopDialog}}});
    guild->SetCurViceMasterUid(0);
}

// The guild module may fill the HUD before the scene takes it.
TEST_F(GuildHud, KnowsMembersBeforeItShows) {
    // The HUD is filled while it has no parent. Entering the scene afterwards must keep that
    // state, and must not log that a node already had a parent.
    guildHud->removeFromParent();
    join();
    scene->addChild(guildHud, 1);
    EXPECT_FALSE(shows("btnApp"));
    EXPECT_FALSE(logged("had a parent"));
}

TEST_F(GuildHud, FitsIntoNarrowWindows) {
    // The buttons may have different parents, so their rectangles are compared in the scene's
    // coordinates.
    const auto place = [this](const char* selector) {
        const engine::Node* button = engine::findSelector(selector);
        return button->rectTo(*scene, {{}, button->contentSize()});
    };
    guildHud->removeFromParent();
    engine::Director::get().setWinSize({960, 640});
    // Only create() sees the width of 960. The window is back at 1136 before the HUD joins the
    // scene, so this tests the layout made at creation.
    guildHud = GuildMainUI::create();
    engine::Director::get().setWinSize({1136, 640});
    scene->addChild(guildHud, 1);
    refresh();
    EXPECT_FALSE(place("pressCharmTip").intersects(place("pressGold")));
    EXPECT_FALSE(place("pressAvatar").intersects(place("pressGold")));
}

TEST_F(GuildHud, NewsComeAndGo) {
    join();
    const auto tell = [](bool isNew) { fire("eventguildnotice", isNew); };
    tell(true);
    EXPECT_TRUE(shows("iconNew_message"));
    press("pressMessage");
    // Opening the messages is what takes the mark away.
    EXPECT_FALSE(shows("iconNew_message"));

    startAfresh();
    auto* const line = EventTypes::EventGuildMessageData::create();
    fire("guildmessagesend", line);
    // A new event has a kind that is not for the chat, so nothing may be sent. The same event goes
    // out as a chat line below.
    EXPECT_FALSE(hasSent());
    line->kind = EventTypes::EventGuildMessageData::chatLine;
    fire("guildmessagesend", line);
    EXPECT_TRUE(hasSent());
}

// The HUDs of display stands alone on screen.
struct StandHud : HudFixture {
    static constexpr uint32_t now = 1'700'000'000;

    StandHud() {
        hud->leave();
        // The tests rely on both values: a reward is ready 60 seconds after dwAwardTime, and 3
        // likes are enough for the bottle to call.
        change("356,60\n358,3\n");
        data->setServerTime(now);
    }
    ~StandHud() override { stands->setDisplayLibrary({}); }

    // Adds the HUD, fills it and gives it half a second to settle. The result is a plain pointer,
    // and the scene holds the HUD, so don't use it after removeFromParent() unless a Ref was
    // taken.
    template <class Hud>
    Hud* show(Hud* ui) {
        scene->addChild(ui, 1);
        ui->updataMainUIData();
        run(0.5f);
        return ui;
    }

    DisplayStandMgr* stands = DisplayStandMgr::GetInstance();
    PelkoProtocol::DisplayLibrary stand;
};

TEST_F(StandHud, ButtonsReachTheirModules) {
    using namespace PelkoProtocol;
    using enum DialogType;
    auto* const own = show(DisPlayStandMainUI::create());
    press("pressFlat");
    EXPECT_EQ(stands->getCurrShowStatus(), 1);
    // The press changed the status in the manager. This call brings the HUD in line with it, so
    // that pressNormal can be pressed next.
    own->updataShowStatus();
    press("pressNormal");
    EXPECT_EQ(stands->getCurrShowStatus(), 0);
    pressEach({{"pressSysMsg", {MailDialog}},
               {"pressPhoto", {ShareToFriendCircleDialog}},
               {"pressVisitSet", {DisplayStandPasswordSettingDlg}},
               {"pressBottle", {DisplayStandBottleDlg}},
               {"pressRewardRecord", {DisplayStandRewardRecordDlg}},
               {"pressChat", {.sign = isChatOpen}},
               {"pressFriend", {DisplayStandFriendDlg}},
               {"pressLib", {DisplayStandShop}},
               {"pressPlayerInfo", {PersonInfoDialog}},
               {"pressBackHome", {.sign = asks<Loginout_Request>(LOGINOUT_TOWN)}}});
    // Both HUDs have buttons such as pressBottle and pressChat. With the two on the scene, a
    // search by selector could find the wrong one.
    own->removeFromParent();

    data->setCurrentUid(5);
    auto* const friends = show(DisPlayStandFriendMainUI::create());
    pressEach({{"pressBottle", {DisplayStandBottleFriendDlg}},
               {"pressChat", {.sign = isChatOpen}},
               {"pressFriend", {DisplayStandFriendDlg}},
               {"pressHome", {.sign = asks<Loginout_Request>(LOGINOUT_TOWN)}}});
    friends->removeFromParent();
}

// The player's own profile would show the owner's messages and delete his own.
TEST_F(StandHud, OpensTheProfileOfItsOwnerForFriends) {
    data->setCurrentUid(5);
    auto* const visited = show(DisPlayStandFriendMainUI::create());
    const auto befriend = [](std::initializer_list<PelkoProtocol::AppFriendGameInfo> rows) {
        FriendsMgr::GetInstance()->UpdataFriendGameInfo(static_cast<int>(rows.size()), rows.begin());
    };
    befriend({});
    for (const char* button : {"pressMessage", "pressPlayerInfo"}) {
        startAfresh();
        press(button);
        run(0.3f);
        EXPECT_TRUE(engine::findText(gameText(73))) << button;  // he is no friend
    }
    befriend({{.ullUid = 5}});
    for (const char* button : {"pressMessage", "pressPlayerInfo"}) {
        startAfresh();
        press(button);
        run(0.3f);
        // Both dialogs come from the same module, so it is not enough that the friend's is open;
        // the player's own must be closed.
        EXPECT_FALSE(profiles()->isPersonalInfoDialogShowing()) << button;
        FriendInfoDialog* const profile = profiles()->getFriendInfoDialog();
        ASSERT_TRUE(profile && profile->isShowing()) << button;
        EXPECT_EQ(profile->getUid(), 5u);
    }
    startAfresh();
    befriend({});
    visited->removeFromParent();
}

// Follows one reward through its states. The award time is 50 seconds ago and the wait is 60, so
// 10 seconds are left, and after 2.1 seconds the label reads 8. The countdown then runs out and
// asks for the server's time. The answer, now + 12, is past the due time of now + 10, so the
// reward is ready and a press takes it.
TEST_F(StandHud, GoldHandRewardIsNoneThenWaitsThenIsReady) {
    auto* const own = show(DisPlayStandMainUI::create());
    own->updataRewardBtnStata();
    EXPECT_EQ(textOf("tfCountDown"), "Tomorrow");

    stand.wAwardCount = 1;
    stand.dwAwardTime = now - 50;
    stands->setDisplayLibrary(stand);
    own->updataRewardBtnStata();
    run(2.1f);
    EXPECT_EQ(textOf("tfCountDown"), "00:00:08");
    press("pressReward");
    run(0.5f);
    EXPECT_TRUE(engine::findText("The next reward is not ready yet."));
    startAfresh();
    run(10);

    sent<PelkoProtocol::TimeSync_Request>();
    PelkoProtocol::TimeSync_Response time;
    time.dwTimestamp = now + 12;
    answer(time);
    EXPECT_EQ(textOf("tfCountDown"), "Ready!");
    EXPECT_TRUE(shows("animReward"));
    press("pressReward");
    EXPECT_EQ(sent<PelkoProtocol::DisplayLibrary_Request>().bCommand, PelkoProtocol::DISPLAY_TAKE_AWARD);
    own->removeFromParent();
}

TEST_F(StandHud, RewardsCallWhenTheyAreReady) {
    auto* const own = show(DisPlayStandMainUI::create());
    stand.wAwardCount = 1;
    stand.dwAwardTime = now;
    // Sets the clock before the update, which judges the reward by it. Text and animation must
    // agree for the reward to count as ready.
    const auto isReady = [&](uint32_t time) {
        stands->setDisplayLibrary(stand);
        data->setServerTime(time);
        own->updataRewardBtnStata();
        return textOf("tfCountDown") == "Ready!" && shows("animReward");
    };
    EXPECT_FALSE(isReady(0));  // the server's time is not known yet
    EXPECT_FALSE(isReady(now + 59));
    EXPECT_TRUE(isReady(now + 60));
    // A clock that is behind the award time also counts as ready, rather than starting a long
    // wait.
    EXPECT_TRUE(isReady(now - 1));

    const auto callsFor = [&](uint16_t likes) {
        stand.wPraisedTotal = likes;
        stands->setDisplayLibrary(stand);
        own->updataLikeRewardBtnStatus();
        return shows("animBottle");
    };
    EXPECT_TRUE(callsFor(3));
    // Falling from 3 likes to 2 must also stop the animation that the line above started.
    EXPECT_FALSE(callsFor(2));
    own->removeFromParent();
}

// An outfit's, for one, which he may put on there.
TEST_F(StandHud, ShowsNewProsperityAtOnce) {
    auto* const own = show(DisPlayStandMainUI::create());
    set({{BASEINFO_TYPE_PROSPERITY, 4321}});
    // No update method was called after the change, so the HUD has to take the new value by
    // itself. The search is limited to this HUD.
    EXPECT_TRUE(engine::findText("4321", own));
    own->removeFromParent();
}

// The countdown asks for the server's time at its end. Off the screen nobody would use the answer, so it stops
// there.
TEST_F(StandHud, CountdownEndsWithTheScene) {
    stand.wAwardCount = 1;
    stand.dwAwardTime = now - 50;
    stands->setDisplayLibrary(stand);
    // The reference is needed here, because the HUD leaves the scene and comes back later.
    const engine::Ref own = show(DisPlayStandMainUI::create());
    own->updataRewardBtnStata();
    run(1.1f);
    const std::string left = textOf("tfCountDown");
    own->removeFromParent();
    run(5);
    scene->addChild(own, 1);
    // Five seconds passed off the scene, fewer than the nearly nine still left, yet the label must
    // not have moved.
    EXPECT_EQ(textOf("tfCountDown"), left);
    own->removeFromParent();
}

TEST_F(StandHud, ClearsTheStandOnlyWhenAsked) {
    auto* const own = show(DisPlayStandMainUI::create());
    press("pressRecycle");
    run(0.5f);
    EXPECT_TRUE(engine::findText("There is nothing on show."));
    // The notice has to be gone before the next press, so that btnYes below belongs to the
    // question.
    MessageBoxMgr::GetInstance()->CloseAllMesBoxDialogs();
    run(1);

    stand.wNum = 1;
    stands->setDisplayLibrary(stand);
    press("pressRecycle");
    run(0.5f);
    // With something on show, the press only asks. The request may leave after the answer yes.
    EXPECT_TRUE(allSent<PelkoProtocol::DisplayLibrary_Request>().empty());
    tap("btnYes");
    run(1);
    EXPECT_EQ(sent<PelkoProtocol::DisplayLibrary_Request>().bCommand, PelkoProtocol::DISPLAY_HIDE_ALL);
    own->removeFromParent();
}

// Two arrows lead to the previous and the next friend with a stand. From the stand of somebody else, they lead to
// the first friend.
TEST_F(StandHud, LeadsToTheNextFriend) {
    FriendsMgr::GetInstance()->UpdataFriendGameInfo(0, nullptr);
    FriendsMgr::GetInstance()->GetDisplayPlatformFriend() = {{11, 1}, {12, 1}, {13, 1}};
    auto* const friends = DisPlayStandFriendMainUI::create();
    // Gives the visibility of the left and the right arrow. The owner must be set before the
    // update, which looks for him among the friends.
    const auto arrows = [&](uint64_t owner) {
        data->setCurrentUid(owner);
        friends->updataMainUIData();
        run(0.3f);
        return std::pair{shows("LeftIconBg"), shows("RightIconBg")};
    };
    scene->addChild(friends, 1);
    EXPECT_EQ(arrows(11), std::pair(false, true));
    EXPECT_EQ(arrows(12), std::pair(true, true));
    EXPECT_EQ(arrows(13), std::pair(true, false));
    // Player 99 is not in the list, so there is no previous friend, and the right arrow leads to
    // 11.
    EXPECT_EQ(arrows(99), std::pair(false, true));
    press("pressAvatarRight");
    EXPECT_EQ(sent<PelkoProtocol::DisplayLibrary_Request>().bCommand, PelkoProtocol::DISPLAY_VISIT);
    FriendsMgr::GetInstance()->GetDisplayPlatformFriend().clear();
    friends->removeFromParent();
}

TEST_F(StandHud, FillsInTheOwnerWhenHeIsKnown) {
    const auto learn = [](uint64_t uid, const char* name, int vipLevel) {
        PelkoProtocol::PlayerSnapInfo player;
        player.ullUid = uid;
        player.wLevel = 41;
        player.bVIPLevel = static_cast<uint8_t>(vipLevel);
        // copy() writes no terminating zero, so the last byte of the name is left for it.
        std::string_view(name).copy(player.szRoleName, sizeof player.szRoleName - 1);
        HeadMgr::getInstance()->onPlayerSnapInfoResponse(1, &player);
    };
    learn(21, "Mila", 3);
    data->setCurrentUid(21);
    auto* const friends = show(DisPlayStandFriendMainUI::create());
    EXPECT_EQ(textOf("name") + textOf("roleLevel"), "Mila41");
    EXPECT_TRUE(shows("vipShell_silver"));

    data->setCurrentUid(22);
    friends->updataMainUIData();
    run(0.5f);
    // Nothing is known of player 22 yet. The labels must be emptied, or he would appear under
    // Mila's name and level.
    EXPECT_EQ(textOf("name") + textOf("roleLevel"), "");
    EXPECT_FALSE(shows("vipShell_silver"));
    // The HUD is not updated by hand here; the arriving answer has to fill in the name.
    learn(22, "Theo", 0);
    EXPECT_EQ(textOf("name"), "Theo");
    friends->removeFromParent();
}

// New private lines are marked wherever the chat can be opened. One's own are no news.
TEST_F(StandHud, MarksNewLinesAtAFriends) {
    auto* const chats = ChatMgr::getInstance();
    GuildMgr::GetInstance();  // hears the lines
    data->setCurrentUid(21);
    stands->ShowFriendMainUI();
    engine::Node* const layer = LayerManager::getInstance()->getDisplayStandMainUILayer();
    // The layer may already be on the scene, and a node can have only one parent.
    if (!layer->parent()) scene->addChild(layer);
    run(0.5f);
    const auto line = [](uint64_t from, uint64_t to) {
        PelkoProtocol::GuildCS_Response response;
        response.bCommand = PelkoProtocol::GUILD_CHAT_LINE;
        auto& said = response.stResponse.stChatSysGuildCSRsp;
        // This assignment replaces the whole record, so the receiver has to be set after it.
        said = {.ullFromUid = from, .bChatSysType = PelkoProtocol::CHAT_PRIVATE};
        said.stData.stFriendChat.ullToUid = to;
        answer(response);
    };
    line(ownUid, 22);
    EXPECT_FALSE(shows("iconChatNew"));
    line(22, ownUid);
    EXPECT_TRUE(shows("iconChatNew"));
    // Clears the unread line, which would otherwise mark the chat in later tests.
    chats->ResetModuleData();
}
