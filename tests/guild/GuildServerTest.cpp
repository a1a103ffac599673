/*
 * Tests the town server's guild rules by sending it whole messages and checking what it answers,
 * tells and stores. GuildServer holds the player, the clock, one request and one response; ask
 * fills the request, passes it to server::answer and returns the response's body, which the next
 * request overwrites. What the server puts off is kept in events, and wait moves the clock and
 * then runs them, so a test that adds to now directly leaves them pending. GuildsGuest works
 * through AskedServer instead, for what happens in the scene at its own time. The choice of red
 * packets is tested directly, without any messages.
 */
#include <map>
#include <set>

#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "server/Attributes.h"
#include "server/Dock.h"
#include "server/Guild.h"
#include "server/Mail.h"
#include "server/Mail.records.h"
#include "server/Tables.h"
#include "server/Town.h"
#include "server/Warehouse.h"
#include "tests/support/AskedServer.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

constexpr int carrots = 211003;  // what the first tasks ask for in this week

// A player among the town server's guilds, who may join them.
struct GuildServer : testing::Test {
    // The carrots go into the same warehouse that later calls look into, so tasks and offers can
    // be served at once. A test that needs more than these adds its own.
    GuildServer() {
        server::attribute(player, server::level) = 9;
        server::Call call = calling();
        server::Warehouse(call).add(carrots, 20);
    }
    // Wraps the shared messages, the player and the clock for the server. The hooks hold this, so
    // a call mustn't outlive the fixture. Several tests keep such a call to look into the stored
    // guild while their requests go through others.
    server::Call calling() {
        return {.request = *request,
                .answer = *response,
                .player = player,
                .now = now,
                .notify =
                    [this](const CSMSG& notice) {
                        // Other modules' notices are dropped before the body is read: their bytes
                        // would otherwise be taken for a guild's answer.
                        if (notice.stHead.wMsgID != GuildCS_Response::messageId) return;
                        const auto& told = notice.body<GuildCS_Response>();
                        notices.push_back(told.bCommand);
                        // Of this one notice the content is kept as well. Unlike notices, danceEnd
                        // isn't cleared by a new request, so it holds the last end that was told.
                        if (told.bCommand == GUILD_NOTIFY_ACTION_END)
                            danceEnd = told.stResponse.stNotifyActionEndGuildCSRsp;
                    },
                .later = [this](int, std::function<void(server::Call&)> event) { events.push_back(event); }};
    }
    // Sends one request of whichever module and returns the response's body. The reference points
    // into the fixture's single response, so a value needed after another request has to be copied
    // first. An empty fill is allowed; then the body carries nothing but its command.
    template <class Request, class Response>
    const Response& call(int command, const std::function<void(Request&)>& fill) {
        // Nothing of the last exchange may show through in this one. With notices cleared too, a
        // test finds there just what this request and the waiting after it have caused.
        ZeroMessage(*request);
        ZeroMessage(*response);
        notices.clear();
        request->stHead.wMsgID = Request::messageId;
        auto& body = request->body<Request>();
        body.bCommand = static_cast<uint8_t>(command);
        if (fill) fill(body);
        server::Call call = calling();
        server::answer(call);
        return response->body<Response>();
    }
    const GuildCS_Response& ask(int command, const std::function<void(GuildCSRequestParam&)>& fill = {}) {
        return call<GuildCS_Request, GuildCS_Response>(command, [&](GuildCS_Request& request) {
            if (fill) fill(request.stRequest);
        });
    }
    int result(int command, const std::function<void(GuildCSRequestParam&)>& fill = {}) {
        return ask(command, fill).iResult;
    }
    // All that others do meanwhile.
    void wait(uint32_t seconds) {
        // The clock moves first, so an event sees the time at the end of the wait and not the one
        // it was due at. The delay that the server asked for isn't kept: wait(2) also runs what
        // was meant for a minute later.
        now += seconds;
        // An event may put off another. Taking the list out first keeps that push_back from
        // disturbing this loop, and the new event is left for the next wait.
        for (auto& event : std::exchange(events, {})) {
            server::Call call = calling();
            event(call);
        }
    }
    // Gives the result code, 0 for success. Founding is paid in gold, so tests that go on to spend
    // fill the purse after it, and those that found a second guild fill it before that.
    int found(const char* name) {
        return result(GUILD_CREATE, [&](auto& wish) {
            std::strcpy(wish.stCreateGuildCSReq.szGuildName, name);
            wish.stCreateGuildCSReq.iCityCode = 103;
        });
    }
    // Only the body comes back; whether he was let in stands in the response's iResult. Tests send
    // -1 as the code when they visit an open guild as a guest.
    const EnterGuildCSRsp& enter(uint64_t id, int code = 0) {
        return ask(GUILD_ENTER,
                   [&](auto& wish) { wish.stEnterGuildCSReq = {.ullGuildUid = id, .iPassword = code}; })
            .stResponse.stEnterGuildCSRsp;
    }
    // Reads the stored state and sends nothing, so it can be used while a request is being filled
    // and leaves the last response and the notices as they are. It is 0 when the player has no
    // guild.
    uint64_t ownId() {
        server::Call call = calling();
        return server::guildsOf(call).ullOwn;
    }
    int& gold() { return server::attribute(player, server::gold); }
    // Founds a guild whose money tree is ripe. Returns the gold that it shows.
    int ripenTree() {
        // The order matters: founding takes the gold, so the 500 come after it, and the watering
        // then costs 100 of them. The tree is read by entering again, because the first answer
        // shows it as it was before the watering.
        found("Sunhill");
        gold() = 500;
        enter(ownId());
        EXPECT_EQ(result(GUILD_TREE_WATER, [](auto& wish) { wish.stTreeWaterGuildCSReq.iWaterId = 1; }), 0);
        return enter(ownId()).stGuildTreeInfo.iAwardGold;
    }

    server::Player player{"tester", 1};
    std::unique_ptr<CSMSG> request = std::make_unique<CSMSG>(), response = std::make_unique<CSMSG>();
    // It lies 22400 seconds into a day of 86400, which is 6:13:20. Tests that need an evening or a
    // midnight work that out from now, so this start can change without breaking them.
    uint32_t now = 1'772'000'000;
    std::vector<int> notices;
    NotifyActionEndGuildCSRsp danceEnd;
    std::vector<std::function<void(server::Call&)>> events;
};

TEST_F(GuildServer, APlayerFoundsOneAndLeadsIt) {
    // A space before or after the name doesn't make it a new one.
    for (const char* name : {"Harbour", "Harbour ", " Harbour"}) EXPECT_EQ(found(name), 60004) << "it is taken";
    EXPECT_EQ(found("Sunhill"), 0);
    // Founding leaves nothing, so gold that later checks find was set by the test or earned since.
    EXPECT_EQ(gold(), 0);
    EXPECT_EQ(found("Moonhill"), 24023);
    // The wait runs the event that brings the applicant; the request after it reads his uid from
    // the list.
    wait(10);
    const uint64_t paul = server::applicant().uid;
    EXPECT_EQ(ask(GUILD_FETCH_APPLICANTS).stResponse.stGetJoinGuildListCSRsp.joinUid[0], paul);
    EXPECT_TRUE(enter(ownId()).bHaveNewJoinMsg);
    const auto letIn = [&](auto& wish) { wish.stReplyJoinGuildCSReq = {.ullApplyUid = paul, .bResult = 1}; };
    EXPECT_EQ(result(GUILD_REPLY_APPLICANT, letIn), 0);
    EXPECT_EQ(notices, std::vector<int>{GUILD_NOTIFY_PRESENCE});
    EXPECT_EQ(result(GUILD_REPLY_APPLICANT, letIn), refused) << "he is in already";

    EXPECT_EQ(result(GUILD_DISMISS), refused) << "others are there";
    EXPECT_EQ(result(GUILD_TRANSFER, [&](auto& wish) { wish.stTransferGuildCSReq.ullMemberUid = paul; }), 0);
    // Having handed over the lead, the player is a plain member. The bodies are left empty because
    // the refusal has to come from his rank, before anything in them matters.
    const auto leaderOnly = {GUILD_SET_PASSWORD, GUILD_UPDATE_TITLES,   GUILD_SELECT_TITLES,
                             GUILD_TRANSFER,     GUILD_SET_ASSISTANT,   GUILD_KICK_MEMBER,
                             GUILD_DISMISS,      GUILD_TREE_SEND_PACKET};
    for (int command : leaderOnly) EXPECT_EQ(result(command), refused) << command;
    EXPECT_EQ(result(GUILD_QUIT), 0);
    EXPECT_EQ(ownId(), 0u);
}

TEST_F(GuildServer, EachCityRanksItsOwn) {
    constexpr uint32_t gullHarbour = 103, millValley = 202;
    const auto guildsIn = [this](uint32_t city) {
        server::Call call = calling();
        // The city is changed in the stored town and no guild is founded here, so the one that is
        // counted was there from the start.
        server::Town(call).all().stBuildingAllInfo.dwAreaID = city;
        const auto ofCity = [](auto& wish) { wish.stGetGuildRankCSReq.bRankType = GUILD_RANK_CITY; };
        return ask(GUILD_FETCH_RANK, ofCity).stResponse.stGetGuildRankCSRsp.bGuildCount;
    };
    EXPECT_EQ(guildsIn(gullHarbour), 1);
    EXPECT_EQ(guildsIn(millValley), 0);
}

// New members apply as long as there are players without a guild. More room is sold only to a full guild.
TEST_F(GuildServer, AFoundedOneGrows) {
    constexpr int isFull = 60008, hasRoomLeft = 24045;
    found("Sunhill");
    EXPECT_EQ(result(GUILD_ADD_MEMBERS), hasRoomLeft);
    GetJoinGuildListCSRsp waiting;
    // It holds waiting by reference and so answers for whoever was fetched last. When the guild
    // turns out to be full, waiting still names the one who was turned away, and he is let in once
    // the room is bought.
    const auto letIn = [&](auto& wish) {
        wish.stReplyJoinGuildCSReq = {.ullApplyUid = waiting.joinUid[0], .bResult = 1};
    };
    int answer = 0;
    // One applicant a day is let in until a reply gives something other than 0. The assertion
    // inside ends the test if nobody applies, where the loop would otherwise go on replying to an
    // empty place in the list.
    while (!answer) {
        wait(86400);
        waiting = ask(GUILD_FETCH_APPLICANTS).stResponse.stGetJoinGuildListCSRsp;
        ASSERT_EQ(waiting.bJoinCount, 1);
        answer = result(GUILD_REPLY_APPLICANT, letIn);
    }
    EXPECT_EQ(answer, isFull);
    EXPECT_EQ(result(GUILD_ADD_MEMBERS), 0);
    EXPECT_EQ(result(GUILD_REPLY_APPLICANT, letIn), 0);
    const auto list = ask(GUILD_FETCH_MEMBERS, [this](auto& wish) {
                          wish.stGetMemberGuildListCSReq.ullGuildUid = ownId();
                      }).stResponse.stGetMemberGuildListCSRsp;
    // Ten have room before more is bought, and the one let in afterwards is the eleventh. So index
    // 0 is the player and index 10 the newcomer.
    EXPECT_EQ(list.bMemberCount, 11);
    EXPECT_EQ(list.astMemberInfoList[0].dwLastLoginTime, now) << "the player is here";
    EXPECT_EQ(list.astMemberInfoList[10].bTitleIndex, 5) << "the last title";
    const auto first = [](auto& wish) { wish.stTaskMemberInfoGuildCSReq.iTaskId = 1; };
    const auto& helpers = ask(GUILD_TASK_FETCH_MEMBERS, first).stResponse.stTaskMemberInfoGuildCSRsp;
    EXPECT_EQ(helpers.stGuildTaskMemberInfo.bTaskMemberCount, 11);
}

TEST_F(GuildServer, OthersAskForACodeAndHideIt) {
    constexpr uint64_t harbour = 9001, vault = 9002;
    // This is a copy, since each enter below overwrites the response.
    const SearchGuildCSRsp found = ask(GUILD_SEARCH, [](auto& wish) {
                                       wish.stSearchGuildCSReq.bSearchType = 1;
                                   }).stResponse.stSearchGuildCSRsp;
    ASSERT_EQ(found.bGuildCount, 3);
    // -1 marks an open guild and -2 one that asks for a code. The code itself isn't given away,
    // not even to someone who has just entered with the right one, as the last entry into the
    // vault shows.
    for (const auto& guild : std::span(found.astGuildDetailInfoList, found.bGuildCount))
        EXPECT_EQ(guild.stGuildInfo.iPassword, guild.stGuildInfo.ullGuildUid == vault ? -2 : -1);
    EXPECT_EQ(enter(harbour, -1).stGuildMemberInfo.bVisitCount, 2) << "the player is a guest";
    enter(vault, 1111);
    EXPECT_NE(response->body<GuildCS_Response>().iResult, 0);
    EXPECT_EQ(enter(vault, 2468).stGuildDetailInfo.stGuildInfo.iPassword, -2);

    EXPECT_EQ(result(GUILD_APPLY, [](auto& wish) { wish.stApplyJoinGuildCSReq.ullGuildUid = harbour; }), 0);
    wait(3);
    EXPECT_EQ(ownId(), harbour);
    // The application was accepted by an event during the wait. As a member he no longer counts as
    // a visitor, so the 2 from before becomes 1.
    EXPECT_EQ(enter(harbour).stGuildMemberInfo.bVisitCount, 1);
}

TEST_F(GuildServer, TheTreeIsWateredAndBearsPackets) {
    found("Sunhill");
    gold() = 500;
    EXPECT_EQ(enter(ownId()).stGuildTreeInfo.bCanWater, 1);
    const auto water = [](auto& wish) { wish.stTreeWaterGuildCSReq.iWaterId = 1; };
    EXPECT_EQ(result(GUILD_TREE_WATER, water), 0);
    EXPECT_EQ(gold(), 400);
    EXPECT_EQ(result(GUILD_TREE_WATER, water), refused) << "once";
    // Fetches the tree anew at each use. The answer depends on the scene that the player is in:
    // after he enters 9001 the count is 0, though nobody has touched his own guild's tree.
    const auto waterings = [&] {
        return ask(GUILD_TREE_FETCH).stResponse.stTreeInfoGuildCSRsp.stGuildTreeDetailInfo.bWaterFlowCount;
    };
    EXPECT_GT(waterings(), 0);
    enter(9001, -1);
    EXPECT_EQ(waterings(), 0) << "a guest sees nothing of his own guild's tree";
    EXPECT_EQ(result(GUILD_TREE_SEND_PACKET), refused) << "not yet ripe";
    EXPECT_EQ(enter(ownId()).stGuildTreeInfo.bState, 1);
    // The same code answers when no packet hangs yet and, further down, when the player has
    // already had his.
    EXPECT_EQ(result(GUILD_TREE_TAKE_PACKET), 24044);
    EXPECT_EQ(result(GUILD_TREE_SEND_PACKET), 0);
    const RecvHongbaoGuildCSRsp packet = ask(GUILD_TREE_TAKE_PACKET).stResponse.stRecvHongbaoGuildCSRsp;
    // The packet may turn out either way, so both are covered: 400 gold were left after the
    // watering, which makes 688 with 288 more, while 2 diamonds leave the 400 as they were.
    EXPECT_EQ(packet.iHongbaoValue, packet.iHongbaoType == server::gold ? 288 : 2);
    EXPECT_EQ(gold(), packet.iHongbaoType == server::gold ? 688 : 400);
    EXPECT_EQ(result(GUILD_TREE_TAKE_PACKET), 24044);
}

// However late he plays, and whoever stays away finds no more.
TEST_F(GuildServer, MembersWaterTheTreeEachDay) {
    constexpr uint64_t harbour = 9001;
    constexpr uint32_t anHour = 3600;
    ask(GUILD_APPLY, [](auto& wish) { wish.stApplyJoinGuildCSReq.ullGuildUid = harbour; });
    wait(3);
    // Waters the tree and returns what it promises an hour later. The purse is refilled each time,
    // so that a watering can't fail for want of gold.
    const auto bears = [&] {
        gold() = 500;
        enter(harbour);
        EXPECT_EQ(result(GUILD_TREE_WATER, [](auto& wish) { wish.stTreeWaterGuildCSReq.iWaterId = 1; }), 0);
        now += anHour;
        return enter(harbour).stGuildTreeInfo.iAwardGold;
    };
    // Sets the clock to 22:00 of the same day. Here now is 22403 seconds into it, so 79200 - 22403
    // = 56797 are added. The hour in bears then ends at 23:00, and the pause of two hours after it
    // crosses midnight.
    now += 22 * anHour - now % (24 * anHour);
    const int first = bears();
    EXPECT_GT(first, 400);
    for (const int days : {1, 1, 4}) {
        for (int day = 0; day < days; ++day) {
            // One pass takes 23 hours: from 23:00 to 1:00, where the tree is looked at, and on to
            // 22:00. Four passes without watering make 92 hours and end at 19:00 four days later;
            // the days missed mustn't change what the tree bears.
            for (const uint32_t pause : {2, 21}) {  // it is still ripe after midnight
                now += pause * anHour;
                ask(GUILD_TREE_FETCH);
            }
        }
        EXPECT_EQ(bears(), first);
    }
}

TEST_F(GuildServer, ANewLevelBringsABox) {
    found("Sunhill");
    gold() = 500;
    enter(ownId());
    server::Call call = calling();
    // A reference into the stored guild, so the server works with the value set here and the new
    // level can be read from the same place. It needs the guild founded above, as the pointer is
    // used without a check.
    GuildDetailInfo& guild = server::ownGuild(call)->stGuild;
    // Close enough below the next level that a single watering passes it.
    guild.iGuildLevelExp = 195;
    EXPECT_EQ(result(GUILD_TREE_WATER, [](auto& wish) { wish.stTreeWaterGuildCSReq.iWaterId = 1; }), 0);
    EXPECT_EQ(guild.stGuildInfo.bGuildLevel, 2);
    EXPECT_EQ(player.state<Mailbox>().astMail[0].wType, static_cast<int>(server::MailKind::guildLevel));
}

// Whoever asks more often gets no more.
TEST_F(GuildServer, TheTreesGoldFallsByTheClock) {
    const int shown = ripenTree(), before = gold();
    EXPECT_GT(shown, 0);
    // A tenth of the gold falls each minute for ten minutes. Five requests in the same minute have
    // to bring as much as one, so after 600 seconds exactly the amount shown has been paid.
    for (int minute = 1; minute <= 10; ++minute) {
        now += 60;
        for (int times = 0; times < 5; ++times) ask(GUILD_TREE_TAKE_GOLD);
    }
    EXPECT_EQ(gold(), before + shown);
    now += 60;
    EXPECT_EQ(enter(ownId()).stGuildTreeInfo.iAwardGold, 0) << "it is still ripe, but promises no more";
}

TEST_F(GuildServer, WhatHadFallenFromAnOlderTownsTreeIsntPaidAgain) {
    const int shown = ripenTree(), before = gold();
    now += 300;
    server::Call call = calling();
    // After five minutes half the gold has fallen, and a 0 here would make all of that look
    // unpaid. Entering has to settle it: the next request brings nothing, and the one a minute
    // later brings a single tenth, not six.
    server::guildLife(call).stTree.dwGoldTaken = 0;  // as such a town is stored
    enter(ownId());
    ask(GUILD_TREE_TAKE_GOLD);
    EXPECT_EQ(gold(), before);
    now += 60;
    ask(GUILD_TREE_TAKE_GOLD);
    EXPECT_EQ(gold(), before + shown / 10);
}

TEST_F(GuildServer, AFullGrownTreeStopsGrowing) {
    constexpr int most = 2000;
    found("Sunhill");
    gold() = 500;
    server::Call call = calling();
    const auto grown = [this] {
        return ask(GUILD_TREE_FETCH).stResponse.stTreeInfoGuildCSRsp.stGuildTreeDetailInfo.iTreeExp;
    };
    // The tree starts at 1995, five short of the limit. The watering has to end at exactly 2000,
    // even if it is worth more than five.
    server::guildLife(call).stTree.stDetail.iTreeExp = most - 5;
    EXPECT_EQ(grown(), most - 5);
    EXPECT_EQ(result(GUILD_TREE_WATER, [](auto& wish) { wish.stTreeWaterGuildCSReq.iWaterId = 1; }), 0);
    EXPECT_EQ(grown(), most);
    EXPECT_EQ(enter(ownId()).stGuildTreeInfo.bState, 1);
    EXPECT_EQ(result(GUILD_TREE_SEND_PACKET), 0) << "it bears the last level's packets";
}

// The tree's window says how many packets hold diamonds. It has to be true whoever takes them, and nobody finds
// them less often because others came first.
TEST(RedPackets, HoldTheDiamondsThatTheyPromise) {
    constexpr int packets = 10, withDiamonds = 2, days = 200;
    std::map<int, int> found;
    for (uint32_t day = 0; day < days; ++day) {
        std::vector<HongbaoFlowInfo> taken;
        // left includes the packet being opened and runs from 10 down to 1, while taken lists
        // those before it. From the two together the choice can tell how many diamonds are still
        // owed to the packets that remain.
        for (int left = packets; left; --left) {
            const bool hasDiamonds = server::packetHoldsDiamonds(taken, withDiamonds, left, day * 86400);
            taken.push_back({.iItemType = hasDiamonds ? server::diamonds : server::gold});
            // Adding false still creates the entry, so a place that had no diamonds on any day is
            // checked below with 0 and not passed over.
            found[left] += hasDiamonds;
        }
        EXPECT_EQ(std::ranges::count(taken, int{server::diamonds}, &HongbaoFlowInfo::iItemType), withDiamonds);
    }
    // Each place in the order should hold diamonds on 200 * 2 / 10 = 40 days. Chance may move that
    // by 20, so both the first to take one and the last have to lie between 20 and 60.
    for (const auto& [left, times] : found)
        EXPECT_NEAR(times, days * withDiamonds / packets, 20) << "with " << left << " left";
}

TEST_F(GuildServer, GoodsGoToTasksAndComeBackAsRewards) {
    found("Sunhill");
    server::Call call = calling();
    const int had = server::Warehouse(call).count(carrots);
    const auto submit = [](uint32_t count) {
        return [count](auto& wish) {
            wish.stTaskSubmitGuildCSReq = {.iTaskId = 1, .iTargetItemId = carrots, .dwTargetItemCount = count};
        };
    };
    const auto claim = [](auto& wish) { wish.stTaskAwardGuildCSReq = {.iTaskId = 1, .iTargetAwardId = 1}; };
    ASSERT_EQ(ask(GUILD_TASK_FETCH).stResponse.stTaskInfoGuildCSRsp.stGuildTaskInfo.bTaskCount, 2);
    // Both refusals come before anything is given. That the next delivery then counts exactly 5
    // shows that the refused one has left nothing behind.
    EXPECT_EQ(result(GUILD_TASK_SUBMIT, submit(1000)), refused);
    EXPECT_EQ(result(GUILD_TASK_TAKE_AWARD, claim), refused);
    EXPECT_EQ(ask(GUILD_TASK_SUBMIT, submit(5)).stResponse.stTaskSubmitGuildCSRsp.dwTaskData, 5u);
    EXPECT_EQ(server::Warehouse(call).count(carrots), had - 5);
    EXPECT_EQ(ask(GUILD_TASK_TAKE_AWARD, claim).stResponse.stTaskAwardGuildCSRsp.dwTaskAwardFlag, 1u);
    EXPECT_EQ(result(GUILD_TASK_TAKE_AWARD, claim), refused);
    // The purse was empty after founding, so this is the reward alone, paid once although it was
    // claimed twice more or less in a row.
    EXPECT_EQ(gold(), 200);

    EXPECT_EQ(result(GUILD_OFFER_SEND_PACKET), refused);
    EXPECT_EQ(ask(GUILD_OFFER_PUBLISH).stResponse.stOfferTaskPublishGuildCSRsp.stGuildOfferTaskOneInfo.ullPubUid,
              1u);
    const auto help = [](auto& wish) {
        wish.stOfferTaskSubmitGuildCSReq = {.iTaskId = 1, .iTargetItemId = carrots, .dwTargetItemCount = 2};
    };
    // Two carrots complete this task, which is kept apart from the week's tasks above. Before that
    // its packet was refused.
    EXPECT_EQ(ask(GUILD_OFFER_SUBMIT, help).stResponse.stOfferTaskSubmitGuildCSRsp.iGuildTaskData, 30);
    EXPECT_EQ(result(GUILD_OFFER_SEND_PACKET), 0);
    // This has to follow the sending directly, as the next request clears the notices. Their order
    // is checked as well.
    EXPECT_EQ(notices, (std::vector<int>{GUILD_NOTIFY_BOARD, GUILD_OFFER_FETCH_HISTORY}));
    // A packet is found by who posted it and the second in which he did. Reading now works only as
    // long as the clock stands still; tests that move it save the time of posting first.
    const auto take = [this](auto& wish) {
        wish.stCommonRecvHongbaoGuildCSReq = {.bType = 1, .ullPosterUid = 1, .dwPostTime = now};
    };
    const auto packet = ask(GUILD_OFFER_TAKE_PACKET, take).stResponse.stCommonRecvHongbaoGuildCSRsp;
    EXPECT_EQ(packet.iHongbaoValue, packet.iHongbaoType == server::gold ? 500 : 8);
    EXPECT_EQ(result(GUILD_OFFER_TAKE_PACKET, take), 24048);
    EXPECT_EQ(ask(GUILD_OFFER_FETCH_HISTORY).stResponse.stOfferTaskHBHistoryGuildCSRsp.nMyNumber, 1);
}

// When others have finished a task for the player, time is left for him to send the red packet: after its end the
// window can't.
TEST_F(GuildServer, WhatOthersFillKeepsTimeForItsPacket) {
    found("Sunhill");
    ask(GUILD_OFFER_PUBLISH);
    // The player has given nothing, so the events of this wait have to complete the task for him.
    wait(7200);
    EXPECT_GT(ask(GUILD_OFFER_FETCH).stResponse.stOfferTaskInfoGuildCSRsp.stGuildOfferTaskOneInfo.iLeftTime, 0);
    EXPECT_EQ(result(GUILD_OFFER_SEND_PACKET), 0);
}

TEST_F(GuildServer, AForgottenPacketHangsByItself) {
    found("Sunhill");
    ask(GUILD_OFFER_PUBLISH);
    const auto packets = [this] {
        return ask(GUILD_OFFER_FETCH_HISTORY).stResponse.stOfferTaskHBHistoryGuildCSRsp.nNumber;
    };
    // After two hours the packet is still left for the player to send. Only the day after that
    // hangs it without him.
    wait(7200);
    EXPECT_EQ(packets(), 0);
    wait(86400);
    EXPECT_EQ(packets(), 1);
    EXPECT_EQ(result(GUILD_OFFER_PUBLISH), 0) << "and the next task can begin";
}

// A finished task's red packet can still be taken when the next task has begun, which has no packet yet.
TEST_F(GuildServer, ATaskLeavesItsPacketToTheNext) {
    found("Sunhill");
    ask(GUILD_OFFER_PUBLISH);
    ask(GUILD_OFFER_SUBMIT, [](auto& wish) {
        wish.stOfferTaskSubmitGuildCSReq = {.iTaskId = 1, .iTargetItemId = carrots, .dwTargetItemCount = 2};
    });
    EXPECT_EQ(result(GUILD_OFFER_SEND_PACKET), 0);
    const uint32_t posted = now;
    wait(3600);
    EXPECT_EQ(result(GUILD_OFFER_PUBLISH), 0);
    EXPECT_EQ(result(GUILD_OFFER_TAKE_PACKET,
                     [&](auto& wish) {
                         wish.stCommonRecvHongbaoGuildCSReq = {
                             .bType = 1, .ullPosterUid = 1, .dwPostTime = posted};
                     }),
              0);
    const auto task = ask(GUILD_OFFER_FETCH).stResponse.stOfferTaskInfoGuildCSRsp.stGuildOfferTaskOneInfo;
    // The request fetches the second task, so having taken the first one's packet mustn't show up
    // in its flag.
    EXPECT_EQ(task.iTaskId, 2);
    EXPECT_FALSE(task.bHaveRecvHongbao);
}

TEST_F(GuildServer, APacketIsStillThereInTheMorning) {
    constexpr uint32_t aDay = 86400;
    // Ten minutes before midnight: 22400 seconds into the day plus 63400 is 85800, or 23:50. The
    // eight hours waited later end at 7:50 on the next day.
    now += aDay - now % aDay - 600;
    found("Sunhill");
    ask(GUILD_OFFER_PUBLISH);
    ask(GUILD_OFFER_SUBMIT, [](auto& wish) {
        wish.stOfferTaskSubmitGuildCSReq = {.iTaskId = 1, .iTargetItemId = carrots, .dwTargetItemCount = 2};
    });
    EXPECT_EQ(result(GUILD_OFFER_SEND_PACKET), 0);
    // The time is stored in the lambda when it is made, before the wait, because the packet is
    // known by that second.
    const auto take = [posted = now](auto& wish) {
        wish.stCommonRecvHongbaoGuildCSReq = {.bType = 1, .ullPosterUid = 1, .dwPostTime = posted};
    };
    wait(8 * 3600);
    EXPECT_EQ(ask(GUILD_OFFER_FETCH_HISTORY).stResponse.stOfferTaskHBHistoryGuildCSRsp.nNumber, 1);
    EXPECT_EQ(result(GUILD_OFFER_TAKE_PACKET, take), 0);
}

TEST_F(GuildServer, StagesOfATaskPayEveryMember) {
    constexpr int firstBox = 260001, lastBox = 260003;
    found("Sunhill");
    server::Call own = calling();
    server::Warehouse(own).add(carrots, 400);
    // Refers to the stored guild, so each check below reads the current value without sending a
    // request.
    const int& experience = server::ownGuild(own)->stGuild.iDayExp;
    const auto letters = [this] {
        return call<Mail_Request, Mail_Response>(MAIL_FETCH, {}).stResponseParam.stFetchMailRsp;
    };
    const auto submit = [this](int count) {
        ask(GUILD_TASK_SUBMIT, [=](auto& wish) {
            wish.stTaskSubmitGuildCSReq = {
                .iTaskId = 1, .iTargetItemId = carrots, .dwTargetItemCount = static_cast<uint32_t>(count)};
        });
    };
    const auto& tasks = ask(GUILD_TASK_FETCH).stResponse.stTaskInfoGuildCSRsp.stGuildTaskInfo;
    // Copied at once: tasks points into the response, which the letters fetched next overwrite.
    const int others = tasks.astGuildTaskOneInfo[0].iGuildTaskData;
    const int before = letters().wTotalNumber;
    // Fills the guild's count up to 49, whatever others have brought. If that were 12, the player
    // would give 37. Neither a letter nor experience may come yet; the single carrot after it
    // makes 50 and completes the first stage.
    submit(49 - others);
    EXPECT_EQ(letters().wTotalNumber, before);
    EXPECT_EQ(experience, 0);
    submit(1);
    EXPECT_EQ(letters().wTotalNumber, before + 1);
    EXPECT_EQ(letters().stMailList.astMail[0].astItem[0].iItemID, firstBox);
    EXPECT_EQ(experience, 50);
    // From 50 to 300 in one delivery passes two stages at once, and each has to send its own
    // letter. With the first stage's letter and the one for the new level that makes four.
    submit(250);
    const auto& level = server::ownGuild(own)->stGuild.stGuildInfo.bGuildLevel;
    EXPECT_LE(experience, server::tables().guilds.getGuildLevelCfgByID(level)->dwDailyExp)
        << "the guild's page says that a day brings no more";
    EXPECT_EQ(letters().wTotalNumber, before + 4) << "for three stages and a new level";
    EXPECT_EQ(letters().stMailList.astMail[0].astItem[0].iItemID, lastBox);
    EXPECT_EQ(experience, 350);
}

// A player who changes his guild gets nothing twice: what he has given and taken this week still counts in the
// next one, and last week's rewards are for those who were members then.
TEST_F(GuildServer, LeavingBeginsNoNewWeek) {
    constexpr uint64_t orchard = 9000, harbour = 9001;
    now += 4 * 86400;
    // Applies and lets the wait run the event that accepts him. The check inside keeps the rest
    // from running unnoticed against the wrong guild.
    const auto join = [this](uint64_t guild) {
        ask(GUILD_APPLY, [=](auto& wish) { wish.stApplyJoinGuildCSReq.ullGuildUid = guild; });
        wait(3);
        EXPECT_EQ(ownId(), guild);
    };
    const auto task = [this] {
        return ask(GUILD_TASK_FETCH).stResponse.stTaskInfoGuildCSRsp.stGuildTaskInfo.astGuildTaskOneInfo[0];
    };
    const auto letters = [this] {
        return call<Mail_Request, Mail_Response>(MAIL_FETCH, {}).stResponseParam.stFetchMailRsp.wTotalNumber;
    };
    const auto claim = [](auto& wish) { wish.stTaskAwardGuildCSReq = {.iTaskId = 1, .iTargetAwardId = 1}; };
    const auto rose = [](auto& wish) { wish.stSendGiftGuildCSReq.iGiftId = 1; };
    const int before = letters();
    join(harbour);
    // The guild has to be past its first stage before he gives anything. Otherwise no letter could
    // be due, and the last check of this test would prove nothing.
    EXPECT_GE(task().iGuildTaskData, 50) << "enough for a letter";
    ask(GUILD_TASK_SUBMIT, [](auto& wish) {
        wish.stTaskSubmitGuildCSReq = {.iTaskId = 1, .iTargetItemId = carrots, .dwTargetItemCount = 5};
    });
    EXPECT_EQ(result(GUILD_TASK_TAKE_AWARD, claim), 0);
    gold() = 10000;
    EXPECT_EQ(ask(GUILD_SEND_GIFT, rose).stResponse.stSendGiftGuildCSRsp.iSendLeastCount, 4);

    // He goes to another guild and then back to the first, so neither a new membership nor a
    // return may reset his count. The 5 are his own carrots, not the guild's total.
    for (const uint64_t guild : {orchard, harbour}) {
        EXPECT_EQ(result(GUILD_QUIT), 0);
        join(guild);
        EXPECT_EQ(task().dwTaskData, 5u);
        EXPECT_EQ(result(GUILD_TASK_TAKE_AWARD, claim), refused);
    }
    // Two changes of guild lie between the gifts, and the day's count still goes on from 4 to 3.
    EXPECT_EQ(ask(GUILD_SEND_GIFT, rose).stResponse.stSendGiftGuildCSRsp.iSendLeastCount, 3);
    EXPECT_EQ(letters(), before);
}

TEST_F(GuildServer, AFlowerReachesTheBoardAndIsAnswered) {
    found("Sunhill");
    server::Call call = calling();
    const uint64_t friendly = server::dancer(call).uid;
    enter(ownId());
    gold() = 1000;
    const auto rose = [&](auto& wish) { wish.stSendGiftGuildCSReq = {.ullRecvUid = friendly, .iGiftId = 1}; };
    EXPECT_EQ(ask(GUILD_SEND_GIFT, rose).stResponse.stSendGiftGuildCSRsp.iSendLeastCount, 4);
    EXPECT_EQ(notices.front(), GUILD_NOTIFY_BOARD);
    // With the one before, these make the five gifts that a day allows; the sixth is turned away.
    for (int i = 0; i < 4; i++) EXPECT_EQ(result(GUILD_SEND_GIFT, rose), 0);
    EXPECT_EQ(result(GUILD_SEND_GIFT, rose), noMoreToday);
    EXPECT_EQ(ask(GUILD_BOARD_FETCH).stResponse.stSceneChatListGuildCSRsp.wTotalNumber, 6);
    wait(5);
    EXPECT_EQ(ask(GUILD_FETCH_GIFTS).stResponse.stNoticeMsgGuildCSRsp.stNoticeMsgGuild.bGuildMsgCount, 5);
    const int charm = server::attribute(player, server::charm);
    EXPECT_EQ(result(GUILD_TAKE_GIFT_REWARDS), 0);
    // The wait has let the friend answer each of the five gifts, and each answer brings 2 charm.
    // Taking them also empties the list, so they can't be taken again.
    EXPECT_EQ(server::attribute(player, server::charm), charm + 5 * 2);
    EXPECT_EQ(ask(GUILD_FETCH_GIFTS).stResponse.stNoticeMsgGuildCSRsp.stNoticeMsgGuild.bGuildMsgCount, 0);
}

// Gifts wait, and what the fleet has found comes by letter.
TEST_F(GuildServer, WhoLeavesLosesNothingThatIsHis) {
    const auto letters = [this] {
        return call<Mail_Request, Mail_Response>(MAIL_FETCH, {}).stResponseParam.stFetchMailRsp;
    };
    found("Sunhill");
    gold() = 1000;
    server::Call asked = calling();
    const uint64_t friendly = server::dancer(asked).uid;
    ask(GUILD_SEND_GIFT, [&](auto& wish) { wish.stSendGiftGuildCSReq = {.ullRecvUid = friendly, .iGiftId = 1}; });
    wait(5);
    call<Sail_Request, Sail_Response>(SAIL_GUILD_ENROLL, {});
    // Moved without wait, so pending events don't run. The voyage is over by then but its reward
    // hasn't been asked for, which is the state in which leaving has to send it by letter.
    now += 81;
    const int before = letters().wTotalNumber;
    EXPECT_EQ(result(GUILD_QUIT), 0);
    const int after = letters().wTotalNumber;
    EXPECT_GT(after, before);
    gold() = 10000;
    EXPECT_EQ(found("Moonhill"), 0);
    EXPECT_EQ(ask(GUILD_FETCH_GIFTS).stResponse.stNoticeMsgGuildCSRsp.stNoticeMsgGuild.bGuildMsgCount, 1);
    EXPECT_EQ(letters().wTotalNumber, after) << "the fleet has paid";
}

// Flowers for all cost as much as there are others in the scene, which is what the player sees.
TEST_F(GuildServer, FlowersForAllArePaidForWhoIsThere) {
    constexpr uint64_t harbour = 9001;
    ask(GUILD_APPLY, [](auto& wish) { wish.stApplyJoinGuildCSReq.ullGuildUid = harbour; });
    wait(3);
    // The count includes the player, who gets no flower of his own. With five others the gift
    // costs 500 gold and brings five hearts.
    const int others = enter(harbour).stGuildMemberInfo.bMemberCount - 1;
    gold() = 1000;
    const int hearts = server::attribute(player, server::hearts);
    EXPECT_EQ(result(GUILD_SEND_GIFT, [](auto& wish) { wish.stSendGiftGuildCSReq.iGiftId = 1; }), 0);
    EXPECT_EQ(gold(), 1000 - 100 * others);
    EXPECT_EQ(server::attribute(player, server::hearts), hearts + others);

    // One of them thanks him, the next time another.
    gold() = 1000;
    EXPECT_EQ(result(GUILD_SEND_GIFT, [](auto& wish) { wish.stSendGiftGuildCSReq.iGiftId = 1; }), 0);
    wait(5);
    const NoticeMsgGuild& thanks = ask(GUILD_FETCH_GIFTS).stResponse.stNoticeMsgGuildCSRsp.stNoticeMsgGuild;
    // A set, so two thanks from the same member would count once and fail the check.
    std::set<uint64_t> thankful;
    for (const GuildMsgInfo& one : std::span(thanks.astGuildMsgList, thanks.bGuildMsgCount))
        thankful.insert(one.ullSendUid);
    EXPECT_EQ(thankful.size(), 2u);

    // A guest sees them fall, too.
    constexpr uint64_t orchard = 9000;
    enter(orchard);
    server::attribute(player, server::diamonds) = 100;
    EXPECT_EQ(result(GUILD_SEND_GIFT, [](auto& wish) { wish.stSendGiftGuildCSReq.iGiftId = 3; }), 0);
    EXPECT_EQ(notices, std::vector<int>{GUILD_NOTIFY_GIFT});
}

// Whoever has come along to dance with the player leaves with him.
TEST_F(GuildServer, ThereIsADancerForManAndWoman) {
    found("Sunhill");
    std::vector<uint64_t> dancers;
    for (const uint8_t gender : {PERSON_GENDER_FEMALE, PERSON_GENDER_MALE}) {
        call<Person_Request, Person_Response>(PERSON_CHANGE_GENDER, [=](auto& body) {
            body.stRequestParam.stChangePersonGenderReq.bGender = gender;
        });
        server::Call asked = calling();
        dancers.push_back(server::dancer(asked).uid);
        EXPECT_TRUE(server::memberOf(*server::ownGuild(asked), dancers.back()));
    }
    EXPECT_EQ(result(GUILD_QUIT), 0);
    server::Call asked = calling();
    // Both are looked for, not just the one who suits his last gender.
    for (const uint64_t dancer : dancers) EXPECT_FALSE(server::guildOf(asked, dancer));
}

TEST_F(GuildServer, SixDancesADayBringGold) {
    constexpr int isForFun = 24047;
    found("Sunhill");
    enter(ownId());
    server::Call call = calling();
    const uint64_t friendly = server::dancer(call).uid;
    // Asks for a dance, lets the wait bring the answer, asks six times for gold and ends it. The
    // first of those six answers is returned, as it tells whether this dance is paid at all.
    const auto dance = [&] {
        result(GUILD_ACTION_APPLY,
               [&](auto& wish) { wish.stActionApplyGuildCSReq = {.ullToUid = friendly, .iActionId = 1}; });
        wait(2);
        const int answer = result(GUILD_ACTION_AWARD);
        for (int i = 0; i < 5; ++i) result(GUILD_ACTION_AWARD);
        result(GUILD_ACTION_END, [&](auto& wish) { wish.stActionEndGuildCSReq.ullMemberUid = friendly; });
        return answer;
    };
    gold() = 0;
    for (int i = 0; i < 6; ++i) EXPECT_EQ(dance(), 0);
    // Of six requests in a dance three are paid, 50 gold each, so six dances bring 900. The
    // seventh must leave that sum as it is.
    EXPECT_EQ(gold(), 6 * 3 * 50);
    EXPECT_EQ(dance(), isForFun);
    EXPECT_EQ(gold(), 6 * 3 * 50);
    now += 86400;
    EXPECT_EQ(dance(), 0);
}

TEST_F(GuildServer, ADanceForGoldEndsWithItsLast) {
    found("Sunhill");
    enter(ownId());
    server::Call call = calling();
    const uint64_t friendly = server::dancer(call).uid;
    result(GUILD_ACTION_APPLY,
           [&](auto& wish) { wish.stActionApplyGuildCSReq = {.ullToUid = friendly, .iActionId = 1}; });
    wait(2);
    events.clear();  // the end of a dance that nobody is paid for
    for (int i = 0; i < 2; ++i) result(GUILD_ACTION_AWARD);
    // The end that was planned at the start has been dropped, so one told now could only come from
    // the two payments. The uid is still 0 because no end has been told yet; the third payment is
    // what brings it.
    wait(20);
    EXPECT_EQ(danceEnd.ullMemberToUid, 0u);
    result(GUILD_ACTION_AWARD);
    wait(2);
    EXPECT_EQ(danceEnd.ullMemberToUid, friendly);
}

// The notice of a dance's end names who asked and who was asked in the same order as at its beginning: the game
// finds the dance by that.
TEST_F(GuildServer, ADanceEndsForWhoAskedAndWhoWasAsked) {
    found("Sunhill");
    enter(ownId());
    server::Call call = calling();
    const uint64_t friendly = server::dancer(call).uid, own = player.uid();
    result(GUILD_ACTION_APPLY,
           [&](auto& wish) { wish.stActionApplyGuildCSReq = {.ullToUid = friendly, .iActionId = 1}; });
    wait(2);
    result(GUILD_ACTION_END, [&](auto& wish) { wish.stActionEndGuildCSReq.ullMemberUid = friendly; });
    EXPECT_EQ(std::pair(danceEnd.ullMemberFromUid, danceEnd.ullMemberToUid), std::pair(own, friendly));
    now += 5;
    // This time the friend is the one who asks and the player accepts. No end is requested: the
    // events run by the wait bring it, with the two uids the other way round.
    result(GUILD_ACTION_REPLY, [&](auto& wish) {
        wish.stActionReplyGuildCSReq = {.bResult = 1, .ullFromUid = friendly, .iActionId = 1};
    });
    wait(30);
    EXPECT_EQ(std::pair(danceEnd.ullMemberFromUid, danceEnd.ullMemberToUid), std::pair(friendly, own));

    // Another one ends with the game, before anybody could tell.
    const auto again = [&](auto& wish) { wish.stActionApplyGuildCSReq = {.ullToUid = friendly, .iActionId = 1}; };
    EXPECT_EQ(result(GUILD_ACTION_APPLY, again), 0);
    wait(2);
    EXPECT_EQ(result(GUILD_ACTION_APPLY, again), playsAlready);
    events.clear();
    // With its events gone nothing will end this dance, so the clock alone has to free the player
    // for a new one.
    now += 3600;
    EXPECT_EQ(result(GUILD_ACTION_APPLY, again), 0);
}

// What happens there by itself comes at its time.
struct GuildsGuest : AskedServer {
    void told(const CSMSG& notice) override {
        if (notice.stHead.wMsgID == GuildCS_Response::messageId)
            notices.push_back(notice.body<GuildCS_Response>().bCommand);
    }
    template <class Fill>
    GuildCSResponseParam guild(int command, Fill&& fill) {
        const auto& answered =
            ask<GuildCS_Request, GuildCS_Response>(command, [&](auto& body) { fill(body.stRequest); });
        EXPECT_EQ(answered.iResult, 0) << command;
        return answered.stResponse;
    }
    void invite() {
        guild(GUILD_ACTION_APPLY, [](auto& wish) {
            wish.stActionApplyGuildCSReq = {.ullToUid = server::guest().uid, .iActionId = 1};
        });
    }
    // Whether that was told within so many seconds.
    bool tells(int notice, uint32_t seconds) {
        notices.clear();
        wait(seconds);
        return std::ranges::count(notices, notice) > 0;
    }
    static constexpr uint64_t harbour = 9001;
    std::vector<int> notices;
};

// The scene's counter and the list of guests tell the same, whoever has just come or gone.
TEST_F(GuildsGuest, IsInTheListWhenSheIsThere) {
    const auto enter = [this] {
        return guild(GUILD_ENTER,
                     [](auto& wish) { wish.stEnterGuildCSReq = {.ullGuildUid = harbour, .iPassword = -1}; })
            .stEnterGuildCSRsp.stGuildMemberInfo.bVisitCount;
    };
    const auto listed = [this] {
        return guild(GUILD_FETCH_MEMBERS, [](auto& wish) { wish.stGetMemberGuildListCSReq.ullGuildUid = harbour; })
            .stGetMemberGuildListCSRsp.bVisitCount;
    };
    EXPECT_EQ(enter(), 2) << "the player is the other one";
    EXPECT_EQ(listed(), 2);
    EXPECT_TRUE(tells(GUILD_NOTIFY_PRESENCE, 31));
    EXPECT_EQ(listed(), 1) << "she has left";
    EXPECT_EQ(enter(), 1) << "the game enters anew at midnight, too, and the scene stays as it is";
    guild(GUILD_LEAVE, [](auto&) {});
    EXPECT_EQ(enter(), 2) << "she is back";
    EXPECT_EQ(listed(), 2);
}

// She comes and goes every half minute.
TEST_F(GuildsGuest, StaysForADance) {
    server::Call call = calling();
    server::Town(call).all().stBuildingAllInfo.stLeadingRoleInfo.iCurAvatarID = server::guest().outfit;
    attribute(player, server::gold) = 100'000;
    guild(GUILD_CREATE, [](auto& wish) { std::strcpy(wish.stCreateGuildCSReq.szGuildName, "Sunhill"); });
    const uint64_t own = server::guildsOf(call).ullOwn;
    guild(GUILD_ENTER, [=](auto& wish) { wish.stEnterGuildCSReq.ullGuildUid = own; });

    invite();
    EXPECT_TRUE(tells(GUILD_NOTIFY_ACTION_START, 3));
    // With the three seconds before, this makes 31, which is enough for her to leave when nobody
    // dances with her, as the test above shows.
    EXPECT_FALSE(tells(GUILD_NOTIFY_PRESENCE, 28)) << "she has left in the middle of it";
    guild(GUILD_ACTION_END, [](auto& wish) { wish.stActionEndGuildCSReq.ullMemberUid = server::guest().uid; });

    wait(28);  // a second later she leaves
    invite();
    EXPECT_FALSE(tells(GUILD_NOTIFY_ACTION_START, 3)) << "she has left before her answer";
    // Both counts are about the three seconds of the last wait: her leaving is told once, and the
    // invitation is still answered once instead of being left open.
    EXPECT_EQ(std::ranges::count(notices, GUILD_NOTIFY_PRESENCE), 1);
    EXPECT_EQ(std::ranges::count(notices, GUILD_NOTIFY_ACTION_REPLY), 1);
}

TEST_F(GuildServer, TheFleetSailsAndSharesItsFinds) {
    // Returns a copy of the parameters without the result code. That stays in the response, where
    // the checks read it right after the request.
    const auto sail = [this](int command) {
        return call<Sail_Request, Sail_Response>(command, {}).stResponseParam;
    };
    found("Sunhill");
    EXPECT_FALSE(sail(SAIL_GUILD_STATE).arm<SailGuildStateRsp>().bIsEnrolled);
    sail(SAIL_GUILD_ENROLL);
    EXPECT_EQ(response->body<Sail_Response>().wResult, 0);
    EXPECT_GT(sail(SAIL_GUILD_PLAYERS).arm<SailGuildPlayerRsp>().wCurShipNumber, 1);
    now += 21;
    EXPECT_EQ(sail(SAIL_GUILD_POINT).arm<SailGuildPointRsp>().iPointID, 1004);
    EXPECT_EQ(sail(SAIL_GUILD_LOG).arm<SailGuildLogRsp>().stTotalEventAwardItemList.wNumber, 2) << "found so far";
    sail(SAIL_GUILD_REWARD);
    EXPECT_NE(response->body<Sail_Response>().wResult, 0) << "it is still out";
    // 81 seconds after enrolling the voyage is over. At 21 the fleet was under way with part of
    // its finds, and asking for the reward then was refused.
    now += 60;
    EXPECT_TRUE(sail(SAIL_GUILD_STATE).arm<SailGuildStateRsp>().bCanReward);
    EXPECT_EQ(sail(SAIL_GUILD_LOG).arm<SailGuildLogRsp>().heroUid[0], 1u);
    EXPECT_EQ(sail(SAIL_GUILD_REWARD).arm<SailGuildRewardRsp>().iPointID, 1006);
    // The purse was empty after founding, so this is what the voyage paid.
    EXPECT_EQ(gold(), 300);
    EXPECT_FALSE(sail(SAIL_GUILD_STATE).arm<SailGuildStateRsp>().bIsEnrolled);

    // Whoever leaves the guild takes his ships along.
    sail(SAIL_GUILD_ENROLL);
    ask(GUILD_QUIT);
    // Copied, so that the loop below doesn't read from a temporary.
    const DockShip dock = sail(SAIL_FETCH_DOCK_SHIP).stFetchDockShipRsp.stDockShip;
    EXPECT_GT(dock.wNumber, 0);
    for (const Ship& ship : std::span(dock.astShip, dock.wNumber)) EXPECT_FALSE(ship.bGuildEnroll);

    // After the last voyage of the day no more is offered.
    gold() = 10000;
    EXPECT_EQ(found("Moonhill"), 0);
    EXPECT_EQ(sail(SAIL_GUILD_STATE).arm<SailGuildStateRsp>().iSailLeftTime, 0);
    sail(SAIL_GUILD_ENROLL);
    // Long enough for the whole voyage. Once its reward is taken, the time left turns from 0 to
    // -1.
    now += 81;
    sail(SAIL_GUILD_REWARD);
    EXPECT_EQ(sail(SAIL_GUILD_STATE).arm<SailGuildStateRsp>().iSailLeftTime, -1);
}
