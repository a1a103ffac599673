/*
 * Plays the server's messages into the guild's scene and looks at who stands there, who dances and
 * what the game asks for in return. Each test enters the guild with members, guests and a tree,
 * and then sends notices about people who come, leave or dance. The figures are read from the map
 * layer itself, not from the manager's lists. Reading the requests also empties them, so tests do
 * that just before the step they want to watch. The managers are singletons and are reset before
 * and after each test.
 */
#include <algorithm>
#include <set>

#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MapItemModule/BaseRoleItem.h"
#include "Classes/funcmodules/MapItemModule/MoneyTreeItem.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"
#include "protocol/login/Login.records.h"
#include "tests/guild/GuildAnswers.h"
#include "tests/hud/HudFixture.h"

using namespace PelkoProtocol;
using Uids = std::set<uint64_t>;

// A member of guild 5, on his way into its scene.
struct GuildScenes : HudFixture {
    static constexpr uint64_t own = 5, mila = 8, wanda = 9;

    GuildScenes() {
        change("162,5\n175,1\n167,2\n");
        guilds->ResetModuleData();
        people->ResetModuleData();
        guild->setMyGuildID(own);
        const PlayerSnapInfo players[] = {
            {.ullUid = ownUid, .szRoleName = "Jo", .bGender = 1, .iAvartarID = 610002},
            {.ullUid = mila, .szRoleName = "Mila", .bGender = 0, .iAvartarID = 610002},
            {.ullUid = wanda, .szRoleName = "Wanda", .bGender = 0, .iAvartarID = 610001}};
        // Names and looks come from these snapshots, so they must be there before anybody enters
        // or a window names Mila. The 3 is the length of the array and has to change with it. Uids
        // such as 21 have no snapshot.
        HeadMgr::getInstance()->onPlayerSnapInfoResponse(3, players);
        askedOfGuild();
    }
    ~GuildScenes() override {
        people->ResetModuleData();
        guilds->ResetModuleData();
    }

    void enter(const std::vector<uint64_t>& members, const std::vector<uint64_t>& guests = {},
               const GuildTreeInfo& tree = {.iStateEndTime = 1000}) {
        guildAnswers(GUILD_ENTER, [&](auto& answer) {
            EnterGuildCSRsp& told = answer.stEnterGuildCSRsp;
            told.stGuildDetailInfo.stGuildInfo.ullGuildUid = own;
            told.stGuildDetailInfo.stGuildInfo.ullCreateUid = ownUid;
            told.stGuildTreeInfo = tree;
            auto& present = told.stGuildMemberInfo;
            // In a fresh answer the counts are 0, so each one is also the next free place in its
            // list.
            for (uint64_t uid : members) present.memberIdList[present.bMemberCount++] = uid;
            for (uint64_t uid : guests) present.visitIdList[present.bVisitCount++] = uid;
        });
        run(0.5f);
        askedOfGuild();
    }
    // In the notice, bType is 0 for somebody who comes and 1 for somebody who leaves. bMemberType
    // is 1 for members and 0 for guests.
    static void moves(bool leaves, bool isMember, uint64_t uid) {
        guildAnswers(GUILD_NOTIFY_PRESENCE, [&](auto& notice) {
            notice.stNotifyOnlineMemberGuildCSRsp.bMemberCount = 1;
            notice.stNotifyOnlineMemberGuildCSRsp.astMemberInfoList[0] = {
                .bType = leaves, .bMemberType = isMember, .ullMemberUid = uid};
        });
    }
    static void dances(uint64_t from, uint64_t to, int action = 1) {
        guildAnswers(GUILD_NOTIFY_ACTION_START, [&](auto& notice) {
            notice.stNotifyActionStartGuildCSRsp = {
                .ullMemberFromUid = from, .ullMemberToUid = to, .iActionId = action, .iAvartarId = 610002};
        });
    }
    static void danceEnds(uint64_t from, uint64_t to) {
        guildAnswers(GUILD_NOTIFY_ACTION_END, [&](auto& notice) {
            notice.stNotifyActionEndGuildCSRsp = {.ullMemberFromUid = from, .ullMemberToUid = to};
        });
    }
    // A dancing pair is one figure with one owner, so only one of the two uids appears here. Items
    // that aren't people, such as the tree, are passed over.
    static Uids shown() {
        Uids uids;
        for (LayerItem* item :
             LayerManager::getInstance()->getGuildSceneLayer()->getMapItemLayer()->getArrItem()) {
            if (auto* figure = dynamic_cast<BaseRoleItem*>(item->getBaseItem()))
                uids.insert(figure->getOwnerUid());
        }
        return uids;
    }

    GuildMgr* guilds = GuildMgr::GetInstance();
    GuildData* guild = guilds->GetGuildData();
    GuildItemMgr* people = GuildItemMgr::GetInstance();
};

TEST_F(GuildScenes, WhoFindsNoRoomWaitsForIt) {
    // Nine are there and five are shown, in the order of the list. 25 and 26 wait, and the guests
    // 31 and 32 behind them.
    enter({ownUid, 21, 22, 23, 24, 25, 26}, {31, 32});
    EXPECT_EQ(shown(), (Uids{ownUid, 21, 22, 23, 24}));
    // 27 goes to the end of the waiting members. The one who gets in, as the sixth figure, is 25.
    moves(false, true, 27);
    EXPECT_EQ(shown(), (Uids{ownUid, 21, 22, 23, 24, 25})) << "who has waited longest comes first";
    // 26 and 31 go while they wait, which leaves 27 and 32. When 21 and 22 leave the scene, four
    // of six remain, and 27 makes five again.
    moves(true, true, 26);
    moves(true, false, 31);
    for (uint64_t uid : {21, 22}) moves(true, true, uid);
    EXPECT_EQ(shown(), (Uids{ownUid, 23, 24, 25, 27})) << "26 has left while waiting";
    moves(true, true, 23);
    EXPECT_EQ(shown(), (Uids{ownUid, 24, 25, 27, 32})) << "a guest comes last";
    moves(false, false, 33);
    EXPECT_EQ(shown().size(), 5u);
    moves(false, true, 24);
    EXPECT_EQ(shown().size(), 5u) << "he is there already";
}

TEST_F(GuildScenes, TwoPlayTogetherUntilOneOfThemGoes) {
    enter({ownUid, mila}, {wanda});
    dances(ownUid, mila, 99);
    EXPECT_FALSE(people->checkIsInSpeAction(ownUid)) << "nobody knows that action";
    dances(ownUid, mila);
    EXPECT_EQ(shown(), (Uids{mila, wanda})) << "both are one figure";
    EXPECT_TRUE(people->checkIsInSpeAction(ownUid) && people->checkIsInSpeAction(mila));
    // The start of a dance asks for the first reward at once.
    EXPECT_EQ(askedOfGuild(), std::vector<int>{GUILD_ACTION_AWARD});
    danceEnds(ownUid, mila);
    EXPECT_EQ(shown(), (Uids{ownUid, mila, wanda}));
    EXPECT_FALSE(people->checkIsInSpeAction(mila));

    dances(ownUid, mila);
    moves(true, true, mila);
    EXPECT_EQ(shown(), (Uids{ownUid, wanda}));
    // The pair was already parted when Mila left. This late notice must not bring her figure back.
    danceEnds(ownUid, mila);
    EXPECT_EQ(shown(), (Uids{ownUid, wanda}));
    moves(false, true, mila);
    // Now Mila is the one who began. Whichever of the two leaves, the player must be free again
    // and have his own figure.
    dances(mila, ownUid);
    moves(true, true, mila);
    EXPECT_EQ(shown(), (Uids{ownUid, wanda}));
    EXPECT_FALSE(people->checkIsInSpeAction(ownUid));
}

TEST_F(GuildScenes, WhoHasInvitedSomebodyWaitsWhileOthersDance) {
    enter({ownUid, mila, wanda, 21});
    people->SendActionApplyGuildCSReq(mila, 1);
    // The answer puts up the notice that he is waiting for Mila.
    guildAnswers(GUILD_ACTION_APPLY, [](auto& answer) { answer.stActionApplyGuildCSRsp.ullToUid = mila; });
    run(0.5f);
    // This is a dance of two others, so his notice stays. Only his own dance with Mila takes it
    // down.
    dances(21, wanda);
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(263)));
    dances(ownUid, mila);
    run(0.5f);
    EXPECT_FALSE(engine::findText(gameText(263)));
}

// The scene has room for some of the members. While the player dances, another one takes his place; afterwards he
// is shown again all the same.
TEST_F(GuildScenes, ADancerComesBackIntoACrowd) {
    enter({ownUid, mila, 21, 22, 23, 24, 25});
    // At first he, Mila, 21, 22 and 23 are shown. As a pair the two need one place, and 24 takes
    // the other. After the dance nobody is sent away for him, so six stand there.
    dances(ownUid, mila);
    EXPECT_EQ(shown(), (Uids{mila, 21, 22, 23, 24}));
    danceEnds(ownUid, mila);
    EXPECT_EQ(shown(), (Uids{ownUid, mila, 21, 22, 23, 24}));
}

// Dancers ask for a reward every few seconds, and no more once the dance is over.
TEST_F(GuildScenes, DancersAreRewardedAgainAndAgain) {
    const auto rewarded = [] {
        guildAnswers(GUILD_ACTION_AWARD, [](auto& answer) {
            answer.stActionAwardGuildCSRsp = {.iLeastTime = 3, .iAwardID = 1, .iAwardNum = 50};
        });
    };
    enter({ownUid, mila});
    dances(ownUid, mila);
    askedOfGuild();
    rewarded();
    // The answer names 3 seconds until the next reward, so one request falls into these 3.5.
    run(3.5f);
    EXPECT_EQ(askedOfGuild(), std::vector<int>{GUILD_ACTION_AWARD});
    rewarded();
    guildAnswers(GUILD_LEAVE);
    // This answer comes after he has left the guild. It must not start the clock again, so four
    // more seconds bring no request.
    rewarded();
    run(4);
    EXPECT_EQ(askedOfGuild(), std::vector<int>{});
}

// Somebody invites the player to dance while he is elsewhere. He is asked when he is back in his guild, and
// closing the question says no.
TEST_F(GuildScenes, AnInvitationFindsThePlayer) {
    const auto invited = [] {
        guildAnswers(GUILD_NOTIFY_ACTION_APPLY, [](auto& notice) {
            notice.stNotifyActionApplyGuildCSRsp = {.ullFromUid = mila, .ullToUid = ownUid, .iActionId = 2};
        });
    };
    // He isn't in the scene yet. The invitation is kept and marked, and the question waits until
    // he enters.
    invited();
    EXPECT_TRUE(people->getBoardEffectTag());
    EXPECT_FALSE(engine::findText("Shall we dance"));
    enter({ownUid, mila});
    ASSERT_TRUE(engine::findText("Shall we dance"));
    allSent<GuildCS_Request>();
    press("pressClose");
    const auto reply = sent<GuildCS_Request>().stRequest.stActionReplyGuildCSReq;
    EXPECT_EQ(reply.ullFromUid, mila);
    EXPECT_EQ(reply.iActionId, 2);
    EXPECT_EQ(reply.bResult, 0);
}

// From one guild to the next the scene stays, with its map where the player has moved it.
TEST_F(GuildScenes, TheTreeStandsAtTheSamePlaceInEachGuild) {
    SceneLayer* const scene = LayerManager::getInstance()->getGuildSceneLayer();
    const auto treesTile = [scene] {
        for (LayerItem* item : scene->getMapItemLayer()->getArrItem()) {
            if (dynamic_cast<MoneyTreeItem*>(item->getBaseItem())) return item->getTilePos();
        }
        // A missing tree gives the same point each time, and two of those would be equal. The
        // check against it below rules that out.
        return engine::Point{};
    };
    enter({ownUid});
    const engine::Point tile = treesTile();
    EXPECT_NE(tile, engine::Point{});
    // The map is enlarged and moved before he enters again. A tile worked out from the place on
    // the screen would now be a different one.
    scene->setScale(1.5f);
    scene->setPosition({-100, -50});
    enter({ownUid});
    EXPECT_EQ(treesTile(), tile);
}

TEST_F(GuildScenes, TheTreeLivesByItsOwnClock) {
    enter({ownUid}, {}, {.iStateEndTime = 2, .bCanWater = 1});
    EXPECT_TRUE(people->CanWatering());
    // The state ends after 2 seconds. No message comes, so the game itself must change to state 1,
    // in which red envelopes can be sent.
    run(3.5f);
    EXPECT_EQ(people->GetMoneyTreeState(), 1);
    EXPECT_TRUE(people->CanSendHongBao());
    askedOfGuild();
    // The first request comes a minute after the change and the second a minute later. A third
    // would need more than these 150 seconds.
    run(150);
    EXPECT_EQ(askedOfGuild(), (std::vector<int>{GUILD_TREE_TAKE_GOLD, GUILD_TREE_TAKE_GOLD}))
        << "each minute, for two minutes";
}

// --- Windows.

TEST_F(GuildScenes, AMarkTellsOfGiftsUntilTheyAreSeen) {
    const auto gives = [](uint64_t from, uint64_t to) {
        guildAnswers(GUILD_NOTIFY_GIFT, [=](auto& notice) {
            notice.stNotifySendGiftGuildCSRsp = {.ullSendUid = from, .ullRecvUid = to, .iGiftId = 1};
        });
    };
    enter({ownUid, mila}, {wanda});
    // A gift for Mila sets no mark for the player. Once he has a mark of his own, another gift to
    // her must not take it away either.
    gives(wanda, mila);
    EXPECT_FALSE(shows("iconNew_message"));
    gives(mila, ownUid);
    EXPECT_TRUE(shows("iconNew_message"));
    gives(wanda, mila);
    EXPECT_TRUE(shows("iconNew_message"));
    press("pressMessage");
    EXPECT_FALSE(shows("iconNew_message"));
}

TEST_F(GuildScenes, OnlyHisOwnGuildChangesItsMarks) {
    constexpr int packetWaits = 4;
    enter({ownUid});
    guild->SetHasApplyMsg(true);
    guild->SetCommonGuildNew(packetWaits);
    guildAnswers(GUILD_ENTER, [](auto& answer) {
        // This is the answer for a visit to guild 6. The marks belong to his own guild, 5, and
        // must outlast it.
        answer.stEnterGuildCSRsp.stGuildDetailInfo.stGuildInfo.ullGuildUid = own + 1;
    });
    EXPECT_TRUE(guild->GetHasApplyMsg());
    EXPECT_EQ(guild->GetCommonGuildNew(), packetWaits);
}

TEST_F(GuildScenes, GiftsAddUpToRewards) {
    enter({ownUid});
    guilds->showGuildNoticeDialog(true);
    run(0.5f);
    guildAnswers(GUILD_FETCH_GIFTS);
    EXPECT_TRUE(shows("noMessageGroup") && !shows("btnRewards"));
    // The second answer reaches the open window, which has to swap its hint for the gifts. Three
    // kinds are told, but gift 77 is unknown here and must be left out of the rewards.
    guildAnswers(GUILD_FETCH_GIFTS, [](auto& answer) {
        NoticeMsgGuild& notice = answer.stNoticeMsgGuildCSRsp.stNoticeMsgGuild;
        notice.bGuildGiftCount = 3;
        notice.astGuildGiftList[0] = {.iGiftId = 1, .iGiftCount = 3};
        notice.astGuildGiftList[1] = {.iGiftId = 3, .iGiftCount = 2};
        notice.astGuildGiftList[2] = {.iGiftId = 77, .iGiftCount = 5};  // from a newer game
        notice.bGuildMsgCount = 1;
        notice.astGuildMsgList[0] = {.ullSendUid = mila, .iGiftId = 1};
    });
    EXPECT_TRUE(engine::findText("Mila gave you 1 gift: a rose"));
    EXPECT_EQ(guilds->getGiftRewards(), (std::vector<std::pair<int, int>>{{13, 16}, {3, 6}}));
    askedOfGuild();
    press("pressRewards");
    EXPECT_EQ(askedOfGuild(), std::vector<int>{GUILD_TAKE_GIFT_REWARDS});
}

TEST_F(GuildScenes, FlowersForAllCostAsMuchAsThereAreOthers) {
    set({{BASEINFO_TYPE_DIAMOND, 3}});
    enter({ownUid});
    // The 0 stands for everybody else in the scene, and it is also the receiver in the request
    // below.
    guilds->showGuildFlowerDialog(true, 0);
    run(0.5f);
    press("pressBuy");
    EXPECT_TRUE(engine::findText("Nobody else is here"));
    startAfresh();
    // Three others are here now, so each price is taken three times: a rose for 100 gold costs
    // 300.
    enter({ownUid, mila, 21, 22});
    guilds->showGuildFlowerDialog(true, 0);
    run(0.5f);
    EXPECT_TRUE(engine::findText("300")) << "gold for a rose each";
    press("pressBuy");  // the last of the cards: three flowers at 2 each
    EXPECT_TRUE(engine::findText("6 diamonds"));
    press("pressOk");
    run(0.5f);
    const auto gift = sent<GuildCS_Request>().stRequest.stSendGiftGuildCSReq;
    EXPECT_EQ(gift.ullRecvUid, 0u);
    EXPECT_EQ(gift.iGiftId, 3);
}

TEST_F(GuildScenes, WateringAsksBeforeItCostsDiamonds) {
    set({{BASEINFO_TYPE_DIAMOND, 5}});
    enter({ownUid});
    guilds->ShowGuildTreeWaterDialog(true);
    run(0.5f);
    askedOfGuild();
    press("pressWater");  // the last of the cards: dew for 5
    EXPECT_TRUE(engine::findText("5 diamonds"));
    // The press has only opened the question. The request to water leaves with the OK.
    EXPECT_EQ(askedOfGuild(), std::vector<int>{});
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(askedOfGuild(), std::vector<int>{GUILD_TREE_WATER});
}

TEST_F(GuildScenes, TheTreesWindowOffersWhatCanBeDone) {
    const auto open = [&](const GuildTreeInfo& tree) {
        people->SetGuildTreeItem(tree);
        guilds->ShowGuildTreeDialog(true);
        run(0.3f);
        // The names of all visible parts are joined. When the result equals a single name, the
        // other four are hidden.
        std::string offered;
        for (const char* node : {"btnRP", "btnWater", "infoWatered", "infoRPed", "infoFirstDay"}) {
            if (shows(node)) offered += node;
        }
        startAfresh();
        return offered;
    };
    enter({ownUid});
    // While the tree grows, bCanWater decides: 1 offers the water, 0 says that it's done, 2 that
    // it is his first day. In state 1 it depends on whether he has already sent his red envelope.
    EXPECT_EQ(open({.iStateEndTime = 9000, .bCanWater = 1}), "btnWater");
    EXPECT_EQ(open({.iStateEndTime = 9000}), "infoWatered");
    EXPECT_EQ(open({.iStateEndTime = 9000, .bCanWater = 2}), "infoFirstDay");
    EXPECT_EQ(open({.bState = 1, .iStateEndTime = 9000}), "btnRP");
    EXPECT_EQ(open({.bState = 1, .iStateEndTime = 9000, .bHaveSendHongbao = 1}), "infoRPed");

    guilds->ShowGuildTreeDialog(true);
    guildAnswers(GUILD_TREE_FETCH, [](auto& answer) {
        auto& tree = answer.stTreeInfoGuildCSRsp.stGuildTreeDetailInfo;
        tree.iTreeExp = 250;
        tree.bWaterFlowCount = 2;
        tree.astWaterFlowInfo[0] = {.ullMemberUid = mila, .iWaterId = 2};
        // Water 99 stands next to a known one, whose line must still appear in the notes.
        tree.astWaterFlowInfo[1] = {.ullMemberUid = wanda, .iWaterId = 99};
    });
    EXPECT_TRUE(engine::findText("250/499"));
    // No further answer is played in, so the notes have to come from the one that the tree's
    // window received.
    guilds->ShowGuildNotesDialog(true);
    run(0.3f);
    EXPECT_TRUE(engine::findText("[Mila] watered it with the spring water: growth +25, gold +200"));
}
