/*
 * Checks the windows for a guild's work by handing them server answers and reading back their
 * texts, visible groups and requests. Small tables written by the fixture fix the stages, limits
 * and end time, so the expected numbers can be worked out from them. Answers go in through two
 * helpers, one for guild commands and one for voyages, while the buttons are pressed by name.
 * Several windows count down by themselves, so a test often lets a few seconds pass to cross a
 * limit.
 */
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"
#include "Classes/funcmodules/GuildModule/UI/inside/guildBoss/GuildBossDialog.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "engine/device/Find.h"
#include "tests/hud/HudFixture.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

// What a member does for the guild: its tasks, reward tasks, guests and voyages.
struct GuildWork : HudFixture {
    static constexpr int other = 9;

    // The tables have to be in place before load(). They give task 1 personal stages from 100, 300
    // and 600, and a reward task that needs 50 goods with at most 20 from one member. The managers
    // are reset afterwards, and requests made so far are dropped.
    GuildWork() {
        tables.change({{"GuildTask", "dwID,szEndTime\n1,2030-01-01 00:00:00\n"},
                       {"GuildTaskPersonAward",
                        "dwTaskID,wStage,iLow,iHigh,astItem.0.dwItemID,astItem.0.dwItemNum\n"
                        "1,1,100,299,1,200\n1,2,300,599,1,500\n1,3,600,999999,4,5\n"},
                       {"GuildTaskOffer", "dwID,dwNeedNum,dwPersonLimit\n1,50,20\n"}});
        tables.write(
            {{"Mall", "bID,szName,bNeedLevel,dwNeedMapSize,szPic\n1,Corner mall,16,30,1_goodsType.png\n"}});
        load();
        guilds->ResetModuleData();
        StorageMgr::GetInstance()->ResetModuleData();
        allSent<GuildCS_Request>();
    }
    ~GuildWork() override { guilds->ResetModuleData(); }

    // The response starts out as zeros, so fill sets only the fields that matter to the test.
    static void comes(GUILD_CMD command, const std::function<void(GuildCSResponseParam&)>& fill) {
        GuildCS_Response response{};
        response.bCommand = static_cast<uint8_t>(command);
        fill(response.stResponse);
        answer(response);
    }
    // The type of arm picks the member of the response that is written. It has to be the one that
    // belongs to the command, as nothing here compares the two.
    template <class Arm>
    static void sails(GUILD_SAIL_CMD command, const Arm& arm) {
        Sail_Response response{};
        response.bCommand = static_cast<uint8_t>(command);
        response.stResponseParam.arm<Arm>() = arm;
        answer(response);
    }
    static void have(int count) {
        const Item item{.iItemID = wheat, .iItemNumber = count};
        StorageMgr::GetInstance()->updateStorage(1, &item);
    }
    // Each bit of claimed stands for a stage: 1 means that the first has been claimed, 3 the first
    // and the second. The time in now is the server's, from which the window works out how long
    // the task still runs.
    static void tasksCome(std::time_t now, int guildsShare, uint32_t own, uint32_t claimed) {
        comes(GUILD_TASK_FETCH, [&](auto& answer) {
            answer.stTaskInfoGuildCSRsp = {.iNowTime = static_cast<int32_t>(now)};
            GuildTaskInfo& tasks = answer.stTaskInfoGuildCSRsp.stGuildTaskInfo;
            tasks.bTaskCount = 1;
            tasks.astGuildTaskOneInfo[0] = {.iTaskId = 1,
                                            .iTaskTargetItemId = wheat,
                                            .iGuildTaskData = guildsShare,
                                            .dwTaskAwardFlag = claimed,
                                            .dwTaskData = own};
        });
    }

    GuildMgr* guilds = GuildMgr::GetInstance();
};

TEST_F(GuildWork, StagesAreClaimedOneByOne) {
    // 1893456000 is the start of 2030 in UTC, the task's end in the table. Two days less leave it
    // running throughout the test.
    constexpr std::time_t aDayBefore = 1'893'456'000 - 2 * 86400;
    // The player's 350 lie in the second stage, 300 to 599, so the bar runs towards 600. Stage 1
    // is claimed already, which leaves stage 2 for the button.
    tasksCome(aDayBefore, 320, 350, 1);
    run(0.5f);
    EXPECT_TRUE(shows("tfPersonalCurrentRewards"));
    EXPECT_EQ(text("tfPersonalBar"), "350/600");
    press("pressPeronalGetRewards");
    EXPECT_EQ(sent<GuildCS_Request>().stRequest.stTaskAwardGuildCSReq.iTargetAwardId, 2);
    // With 3 both stages that he has reached are claimed. The third begins at 600, so the button
    // has to go dead.
    comes(GUILD_TASK_TAKE_AWARD,
          [](auto& answer) { answer.stTaskAwardGuildCSRsp = {.iTaskId = 1, .dwTaskAwardFlag = 3}; });
    EXPECT_TRUE(shows("tfPersonalNextRewards"));
    EXPECT_FALSE(dynamic_cast<engine::Button&>(*engine::findNode("btnPeronalGetRewards")).enabled())
        << "nothing to be claimed";
    // This page counts the guild's 320, not the player's 350.
    press("pressMenuGuild");
    EXPECT_EQ(text("tfGuildBar"), "LV3");
    EXPECT_EQ(text("tfGuildBarProgress"), "20/top");
}

// After a login the open window asks for them by itself. He closes it, and presses its button again before that
// answer has come.
TEST_F(GuildWork, TasksOpenAgainOnASlowLine) {
    tasksCome(0, 320, 350, 1);
    run(0.5f);
    AbstractPanel::fetchAllAnew();
    press("pressClose");
    run(0.5f);
    guilds->SendFetchTaskData();
    // Two requests are under way now, one from the window before it was closed and one from the
    // button.
    EXPECT_EQ(allSent<GuildCS_Request>().size(), 2u);
    // This answers the closed window's request and must not open anything. Only the second answer,
    // to the button, brings the window back, though both have the same content.
    tasksCome(0, 320, 350, 1);
    run(0.5f);
    EXPECT_FALSE(shows("tfPersonalBar"));
    tasksCome(0, 320, 350, 1);
    run(0.5f);
    EXPECT_TRUE(shows("tfPersonalBar"));
}

TEST_F(GuildWork, ATaskIsOverInTime) {
    constexpr std::time_t end = 1'893'456'000;
    // Three seconds are left. After 2 the task still stands; after 6 in all it has to be gone
    // without a further answer from the server.
    tasksCome(end - 3, 0, 0, 0);
    run(2);
    EXPECT_TRUE(shows("personalGroup"));
    run(4);
    EXPECT_FALSE(shows("personalGroup"));
}

TEST_F(GuildWork, GoodsAreHandedIn) {
    tasksCome(0, 0, 0, 0);
    run(0.5f);
    // With an empty warehouse the button gives a message. Only once there is wheat does it lead to
    // the window whose pressSell sends the request.
    press("pressSubmit");
    run(0.5f);
    EXPECT_TRUE(engine::findText("You have none of it in your warehouse."));
    press("pressOk");
    run(0.5f);
    have(7);
    press("pressSubmit");
    run(0.5f);
    press("pressSell");
    const TaskSubmitGuildCSReq wish = sent<GuildCS_Request>().stRequest.stTaskSubmitGuildCSReq;
    EXPECT_EQ(wish.iTargetItemId, wheat);
    // Which amount the window proposes is left open here; it just must not be 0.
    EXPECT_GT(wish.dwTargetItemCount, 0u);
}

// A task from its first goods to its red packets, as the member who pays sees it, and as the others do.
TEST_F(GuildWork, ARewardTaskGoesThroughItsStates) {
    // The guild has 45 of 50 and the player has brought 18 of his 20. He may bring 2 more,
    // although 5 are missing and he has 7.
    GuildOfferTaskOneInfo task{.ullPubUid = ownUid,
                               .iTaskId = 1,
                               .iTaskTargetItemId = wheat,
                               .iGuildTaskData = 45,
                               .dwTaskData = 18,
                               .iLeftTime = 3};
    // Sends the task as it stands at that moment, so the test changes a field and calls this again
    // to reach the next state.
    const auto show = [&] {
        comes(GUILD_OFFER_FETCH,
              [&](auto& answer) { answer.stOfferTaskInfoGuildCSRsp.stGuildOfferTaskOneInfo = task; });
        run(0.2f);
    };
    constexpr uint64_t earlierPublisher = 77;
    comes(GUILD_OFFER_FETCH_HISTORY, [](auto& answer) {
        answer.stOfferTaskHBHistoryGuildCSRsp.nNumber = 1;
        answer.stOfferTaskHBHistoryGuildCSRsp.astInfoList[0] = {.ullPostUid = earlierPublisher, .iLeastCount = 3};
    });
    have(7);
    show();
    EXPECT_EQ(text("tfCommitTimes"), "2") << "as many as one member may still bring";
    // Drops earlier requests, so that the first one found after the press is the one it caused.
    allSent<GuildCS_Request>();
    press("pressHistory");
    EXPECT_EQ(allSent<GuildCS_Request>().at(0).stRequest.stCommonRecvHongbaoGuildCSReq.ullPosterUid,
              earlierPublisher)
        << "a packet of an earlier task can be opened while this one runs";
    // The request for the packet gets no answer in this test, so the waiting is ended by hand.
    SharedLayers::endWaiting();
    // His 20 are full but the guild has only 47 of 50, so he has to wait for the others.
    comes(GUILD_OFFER_SUBMIT, [](auto& answer) {
        answer.stOfferTaskSubmitGuildCSRsp = {
            .iTaskId = 1, .iGuildTaskData = 47, .dwTaskData = 20, .iLeftTime = 3};
    });
    EXPECT_TRUE(shows("waitingOtherGroup"));
    // All 50 are there. As he has published the task himself, it is now up to him to send the
    // packets.
    task.iGuildTaskData = 50;
    show();
    EXPECT_TRUE(shows("deliveryGroup"));
    comes(GUILD_OFFER_SEND_PACKET,
          [](auto& answer) { answer.stCommonSendHongbaoGuildCSRsp.bType = GUILD_HONGBAO_TASK; });
    EXPECT_TRUE(shows("getGroup") && shows("btnLog"));
    // The same finished task seen by somebody else: until the publisher has sent the packets,
    // there is nothing to take.
    task.ullPubUid = other;
    show();
    EXPECT_TRUE(shows("waitToGetGroup"));
    EXPECT_FALSE(shows("btnCallBack")) << "no friend";
    task.bHaveSendHongbao = task.bHaveRecvHongbao = 1;
    show();
    EXPECT_TRUE(shows("gottenGroup"));

    // Back to an unfinished task, again with 3 seconds. After 4 the button must give a message
    // instead of taking goods.
    task.iGuildTaskData = 0;
    show();
    run(4);
    press("pressCommit");
    run(0.5f);
    EXPECT_TRUE(engine::findText("The time for this is up."));
}

TEST_F(GuildWork, ABossIsServedUntilHeLeaves) {
    // The reference keeps the dialog alive after it has closed itself, so that it can be asked and
    // shown again.
    const engine::Ref<GuildBossDialog> dialog = GuildBossDialog::create();
    std::map<int, GuildBoss> bosses;
    // The dialog is given the map's address, so later changes to the map reach it without another
    // setData().
    dialog->setData(&bosses);
    dialog->show(true);
    run(0.5f);
    EXPECT_TRUE(engine::findText("No important guest visits this mall yet.") && !dialog->isShowing());
    press("pressOk");
    run(0.5f);

    // He wants 100.
    bosses[1] = {.bMallID = 1, .wCurrentLevel = 1, .iLeftItemNumber = 15};
    // The 3 seconds run out during the run(4) below, and only then is the result shown.
    dialog->setChallengeInfo(true, 3);
    dialog->show(true);
    run(0.5f);
    EXPECT_TRUE(shows("timeLeft") && shows("iconNoOpen"));
    EXPECT_EQ(text("tfNeedsNumber"), "85/100");
    run(4);
    EXPECT_TRUE(shows("beginTime") && shows("iconChallengeSuccess")) << "85 of 100 are more than 80";
    EXPECT_FALSE(shows("iconNoOpen"));
    // 75 of 100 are fewer than the 80 needed, so the same boss now counts as not won. Setting the
    // same mall again makes the dialog read the map anew.
    bosses[1].iLeftItemNumber = 25;
    dialog->changeMallID(1);
    EXPECT_TRUE(shows("iconChallengeEnd"));
    // With the boss gone from the map there is nothing left to show, and the dialog closes by
    // itself.
    bosses.clear();
    dialog->changeMallID(1);
    run(0.5f);
    EXPECT_FALSE(dialog->isShowing());
    // The map is destroyed before the dialog, as it was declared later, so the dialog is closed
    // while its data still exist.
    dialog->closeAtOnce();
}

// The button of the guild's fleet opens another window for each state of the voyage.
TEST_F(GuildWork, TheFleetOpensItsWindow) {
    hear({"EVENT_GUILD_SAIL_CLICK"});
    // A reward to fetch opens the map even without enrolment. Otherwise enrolment and the time
    // left decide together: a player who isn't enrolled may sign up at 0, while 30 and -1 lead him
    // to two other windows.
    const struct {
        SailGuildStateRsp state;
        const char* shown;
    } cases[] = {{{.bCanReward = 1}, "mapHolder"},
                 {{}, "btnSignUp"},
                 {{.iSailLeftTime = 30}, "alreadyDoneGroup"},
                 {{.iSailLeftTime = -1}, "tfOver"},
                 {{.bIsEnrolled = 1, .iSailLeftTime = -5}, "holder"},
                 {{.bIsEnrolled = 1, .iSailLeftTime = 30}, "mapHolder"}};
    for (const auto& [state, shown] : cases) {
        GuildSailMgr::getInstance()->sendFetchSailStateReq();
        sails(SAIL_GUILD_STATE, state);
        run(0.3f);
        EXPECT_TRUE(shows(shown)) << shown;
        // mapHolder is expected twice, so a window left over from an earlier case could pass for
        // the right one.
        startAfresh();
    }
    // One click event for each case, whichever window it opened.
    EXPECT_EQ(events.size(), std::size(cases));
}

// A refused answer leaves a map that can be closed. Isles that the ships have passed are marked.
TEST_F(GuildWork, TheFleetSails) {
    GuildSailMgr::getInstance()->showGuildSailMapDialog(true);
    run(0.5f);
    EXPECT_TRUE(shows("btnClose"));
    // Sixty seconds are left to Pearl reef, and the map moves along with the ships in that time.
    sails(SAIL_GUILD_POINT, SailGuildPointRsp{.iPointID = 1005, .iSailLeftTime = 60, .wShipNumber = 4});
    EXPECT_EQ(text("tfPointName"), "Pearl reef");
    EXPECT_TRUE(shows("sailingGroup"));
    const auto place = [] { return engine::findNode("mapHolder")->position().x; };
    const float before = place();
    run(11);
    EXPECT_LT(place(), before) << "the map goes along";
    allSent<Sail_Request>();
    // 11 and 50 seconds are more than the 60, so the window has to ask by itself where the fleet
    // is now.
    run(50);
    EXPECT_EQ(sent<Sail_Request>().bCommand, SAIL_GUILD_POINT) << "they may be home";
    const float there = place();
    // The same point, now with no time left: the voyage is complete, and the map must stay exactly
    // where it is.
    sails(SAIL_GUILD_POINT, SailGuildPointRsp{.iPointID = 1005, .wShipNumber = 4});
    EXPECT_TRUE(shows("completeGroup"));
    EXPECT_EQ(place(), there) << "they don't sail the last leg again";
    startAfresh();
}

TEST_F(GuildWork, AHeroIsToldOnce) {
    GuildSailMgr* const fleet = GuildSailMgr::getInstance();
    fleet->showGuildSailLogDialog(true);
    // The player is the second of the two heroes, so looking at the first alone wouldn't find him.
    SailGuildLogRsp log{.iMaxPointID = 1005, .bHeroUidCount = 2, .heroUid = {other, ownUid}};
    log.stTotalEventAwardItemList.wNumber = 1;
    log.stTotalEventAwardItemList.astItem[0] = {.iItemID = BASEINFO_TYPE_GOLD, .iItemNumber = 300};
    sails(SAIL_GUILD_LOG, log);
    run(0.5f);
    EXPECT_EQ(text("tfMoney"), "300");
    press("pressPeronalGetRewards");
    guilds->GetGuildData()->SetHasGuildSailNew(true);
    // The same answer comes twice, and the message may appear only the first time.
    for (const bool isFirst : {true, false}) {
        sails(SAIL_GUILD_REWARD, SailGuildRewardRsp{.iPointID = 1005});
        run(0.5f);
        EXPECT_EQ(engine::findText("You are a hero of the fleet! It got as far as Pearl reef.") != nullptr,
                  isFirst);
        // Takes the first message off the screen; otherwise the second round would find it there
        // and fail.
        startAfresh();
    }
    EXPECT_FALSE(guilds->GetGuildData()->GetHasGuildSailNew()) << "the mark comes back with the HUD's next update";
}
