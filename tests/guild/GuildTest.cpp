/*
 * Feeds made-up server answers into the guild manager and checks the requests it sends next, what
 * the HUD shows and what its data holds. A fixture makes the player a member of guild 5 before a
 * test starts, and its helpers put a guild on screen or announce a removal. The guild he belongs
 * to and the guild that is shown are kept apart, and several expectations turn on whether the two
 * are the same. Sent requests pile up until they are read, so a test sometimes reads them only to
 * drop them.
 */
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "data/Texts.h"
#include "protocol/login/Login.records.h"
#include "tests/guild/GuildAnswers.h"
#include "tests/hud/HudFixture.h"

using namespace PelkoProtocol;

// A member of guild 5, whose master is player 8.
struct Guilds : HudFixture {
    static constexpr uint64_t own = 5, other = 6, master = 8;

    // The manager is a singleton that outlives a test, so it is emptied before the player's guild
    // is put in. Whatever was requested up to here is read and dropped, so that a test finds only
    // its own requests.
    Guilds() {
        ConfigMgr::GetInstance()->LoadErrorConfig();
        guilds->ResetModuleData();
        mine.stGuildInfo.ullGuildUid = own;
        mine.stGuildInfo.ullCreateUid = master;
        std::strcpy(mine.stGuildInfo.szGuildName, "Sunhill");
        guild->SetMyGuildDetailInfo(mine);
        allSent<GuildCS_Request>();
    }
    ~Guilds() override { guilds->ResetModuleData(); }

    // Shows a copy of the player's own guild under the given id; name and master stay the same.
    // Only the guild on screen changes, not the one he belongs to.
    void standIn(uint64_t id) {
        GuildDetailInfo shown = mine;
        shown.stGuildInfo.ullGuildUid = id;
        guild->SetCurrentGuildDetailInfo(shown);
    }
    // One notice serves for everybody: with ownUid the player himself is removed, with another uid
    // some other person.
    void sentAway(uint64_t guildId, uint64_t uid) {
        guildAnswers(GUILD_NOTIFY_KICKED, [&](auto& notice) {
            notice.stNotifyKickGuildMemberCSRsp = {.ullGuildUid = guildId, .ullMemberUid = uid};
        });
    }

    GuildMgr* guilds = GuildMgr::GetInstance();
    // Fetched before the constructor's body resets the manager and used after it, so a reset has
    // to keep this same object.
    GuildData* guild = guilds->GetGuildData();
    GuildDetailInfo mine;
};

using Commands = std::vector<int>;

// The command counts as well as the code: 24007 makes the game fetch the members after a kick, but
// ask for nothing after a password change.
TEST_F(Guilds, SomeRefusalsAreAnsweredByAsking) {
    guildAnswers(GUILD_KICK_MEMBER, {}, 24007);
    EXPECT_EQ(askedOfGuild(), Commands{GUILD_FETCH_MEMBERS});
    run(0.5f);
    EXPECT_TRUE(engine::findText("This player has left the guild."));
    guildAnswers(GUILD_SET_PASSWORD, {}, 24007);
    guildAnswers(GUILD_CREATE, {}, 24023);
    EXPECT_EQ(askedOfGuild(), Commands{}) << "the game knows his guild";
    guilds->forgetMyGuild();
    // The same refusal as before, but now the game knows of no guild, so it has to ask for the id.
    guildAnswers(GUILD_CREATE, {}, 24023);
    EXPECT_EQ(askedOfGuild(), Commands{GUILD_FETCH_OWN_ID});
    guildAnswers(GUILD_TREE_TAKE_PACKET, {}, 24044);
    EXPECT_FALSE(GuildItemMgr::GetInstance()->CanGetHongBao());
}

// The player goes from one guild to another without leaving the scene. Each guild's own greeting is shown.
TEST_F(Guilds, TheSceneShowsWhoseItIs) {
    hear({"EVENT_SELF_GUILD_ENTER"});
    // Both visits get the same flags and the player in the member list, so the guild's id alone
    // makes the difference.
    const auto enter = [&](uint64_t id) {
        guildAnswers(GUILD_ENTER, [&](auto& answer) {
            EnterGuildCSRsp& told = answer.stEnterGuildCSRsp;
            told.stGuildDetailInfo.stGuildInfo.ullGuildUid = id;
            told.bHaveNewGiftMsg = 1;
            told.stGuildMemberInfo.bMemberCount = 1;
            told.stGuildMemberInfo.memberIdList[0] = ownUid;
        });
        run(0.5f);
    };
    // Guild 6 isn't his, so the enter event stays away. As he has a guild already, he isn't
    // offered to apply either.
    enter(other);
    EXPECT_TRUE(guilds->isInGuildScene());
    EXPECT_TRUE(shows("btnApp") == false && events.empty());
    enter(own);
    EXPECT_EQ(events.size(), 1u);
    EXPECT_TRUE(shows("messageGroup") && shows("iconNew_message"));
    // Drops what entering has asked for, so that the next check sees the leaving alone.
    askedOfGuild();
    press("pressHome");
    EXPECT_EQ(askedOfGuild(), Commands{GUILD_LEAVE});
    // Once the leaving is answered, the town is requested and the shown id falls back to 0, which
    // stands for no guild on screen.
    guildAnswers(GUILD_LEAVE);
    EXPECT_EQ(sent<Loginout_Request>().bCommand, LOGINOUT_TOWN);
    EXPECT_EQ(guild->shownGuildId(), 0u);
}

// A player who is removed from a guild is told wherever he is. He leaves the scene only if it is that guild's.
TEST_F(Guilds, WhoIsSentAwayGoesHome) {
    // He belongs to 5 and looks at 6, so the notices below can meet a guild that is neither (7),
    // only shown (6) or only his own (5).
    standIn(other);
    sentAway(7, ownUid);
    EXPECT_EQ(askedOfGuild(), Commands{}) << "a guild that he has left long ago";
    sentAway(other, ownUid);
    EXPECT_EQ(askedOfGuild(), Commands{GUILD_LEAVE});
    EXPECT_TRUE(guilds->IsInGuild());
    guilds->showGuildDialog(true, false);
    run(0.5f);
    EXPECT_FALSE(shows("defaultGroup"));
    guildAnswers(GUILD_NOTIFY_BOARD,
                 [](auto& notice) { notice.stNotifySceneChatGuildCSRsp.stSceneChat.bSceneChatType = 4; });
    EXPECT_TRUE(shows("iconChatNew") && shows("iconChatReward"));
    // The guild on screen isn't this one, so there is no scene to leave and no request. The
    // membership ends all the same, and the open window has to follow at once.
    sentAway(own, ownUid);
    EXPECT_FALSE(shows("iconChatNew") || shows("iconChatReward")) << "news of a guild that isn't his";
    EXPECT_EQ(askedOfGuild(), Commands{});
    EXPECT_FALSE(guilds->IsInGuild());
    EXPECT_TRUE(shows("defaultGroup")) << "he could still enter the guild that he has lost";
}

// Counts members who are online, not guests. Player 9 comes first as a guest and then as a member,
// which makes 2 with the master; his removal and the master's going take it back to 0.
TEST_F(Guilds, PeopleComeAndGo) {
    const auto moves = [](uint8_t type, uint8_t isMember, uint64_t uid) {
        guildAnswers(GUILD_NOTIFY_PRESENCE, [&](auto& notice) {
            notice.stNotifyOnlineMemberGuildCSRsp.bMemberCount = 1;
            notice.stNotifyOnlineMemberGuildCSRsp.astMemberInfoList[0] = {
                .bType = type, .bMemberType = isMember, .ullMemberUid = uid};
        });
    };
    moves(0, 1, master);
    EXPECT_EQ(guild->GetOnlineMemberNum(), 0) << "no guild is on screen";
    standIn(own);
    moves(0, 1, master);
    moves(0, 0, 9);
    moves(0, 1, 9);  // the guest has joined
    EXPECT_EQ(guild->GetOnlineMemberNum(), 2);
    sentAway(own, 9);
    moves(1, 1, master);
    EXPECT_EQ(guild->GetOnlineMemberNum(), 0);
}

// The guild's board is fetched in pages. Lines that others write meanwhile, and one that the game itself has
// added, stay at their places.
TEST_F(Guilds, PagesOfTheBoardFitTogether) {
    // Offsets count from the newest line, which comes first in a page. The total is the number of
    // lines on the whole board, not in this page.
    const auto page = [](int total, int offset, std::initializer_list<const char*> texts) {
        guildAnswers(GUILD_BOARD_FETCH, [&](auto& answer) {
            SceneChatListGuildCSRsp& list = answer.stSceneChatListGuildCSRsp;
            list.wTotalNumber = static_cast<uint16_t>(total);
            list.wOffset = static_cast<uint16_t>(offset);
            for (const char* text : texts)
                std::strcpy(list.stSceneChatList.astSceneChat[list.stSceneChatList.wNumber++]
                                .stData.stSceneChatTxt.szChatMsg,
                            text);
        });
    };
    page(4, 0, {"c", "b"});
    guildAnswers(GUILD_NOTIFY_BOARD, [](auto& notice) {
        std::strcpy(notice.stNotifySceneChatGuildCSRsp.stSceneChat.stData.stSceneChatTxt.szChatMsg, "d");
    });
    // This line exists only in the game. The server's lines held so far are d, c and b, so the
    // next page has to be asked for from 3, not 4.
    guilds->addChatMessageByClient(master, GUILD_LINE_OWN);
    guilds->SendSceneChatListGuildCSReq();
    EXPECT_EQ(sent<GuildCS_Request>().stRequest.stSceneChatListGuildCSReq.wOffset, 3);
    // The page starts at 2, one line before the place asked for, so b comes twice and must be kept
    // once. With d, c, b, a and 0 all 5 lines are there, and the game's own line stays on top.
    page(5, 2, {"b", "a", "0"});
    std::string all;
    for (const GuildChatData& line : guild->GetChatMessage()) all += line.isEvent() ? "!" : line.text;
    EXPECT_EQ(all, "!dcba0");
    EXPECT_TRUE(guild->hasWholeBoard());
}

TEST_F(Guilds, AnApplicationMarksItsGuildWhereverItIsListed) {
    GuildDetailInfo found = mine;
    found.stGuildInfo.ullGuildUid = other;
    std::strcpy(found.stGuildInfo.szGuildName, "Harbour");
    guild->SetSearchGuildList({&found, 1});
    guild->SetGuildRankData(GUILD_RANK_ALL, {&found, 1});
    guilds->SendApplyJoinGuildCSReq(other);
    // The search list is emptied before the answer comes, so the mark can't depend on it. The
    // answer is given no guild id here; the game has to remember whom it applied to.
    guild->SetSearchGuildList({});
    guildAnswers(GUILD_APPLY);
    EXPECT_FALSE(guild->GetGuildRankData(GUILD_RANK_ALL)->front().mayApply);
}

TEST_F(Guilds, ANewRewardTaskIsToldOnceTheMembersAreKnown) {
    guildAnswers(GUILD_OFFER_PUBLISH);
    EXPECT_EQ(askedOfGuild(), Commands{GUILD_FETCH_MEMBERS});
    // The list is for guild 6 and so doesn't bring the members wanted. Asking again on such an
    // answer would never end.
    guildAnswers(GUILD_FETCH_MEMBERS, [](auto& answer) { answer.stGetMemberGuildListCSRsp.ullGuildUid = other; });
    EXPECT_EQ(askedOfGuild(), Commands{}) << "not again and again";
}

TEST_F(Guilds, ALogNamesTheLuckiestOfEachPacket) {
    GuildPackets packets;
    OfferTaskHBHistoryGuildCSRsp history{.nNumber = 2};
    history.astInfoList[0] = {.ullPostUid = 11, .dwPostTime = 1, .iLeastCount = 3};
    history.astInfoList[1] = {.ullPostUid = 12, .dwPostTime = 2, .iLeastCount = 3};
    // Only packet 11 is among his own, so it counts as taken, while 12 is the one that is offered
    // without an index. An index of -1 gives an entry with the state none.
    history.astMyInfoList[history.nMyNumber++] = history.astInfoList[0];
    packets.setHistory(history);
    EXPECT_EQ(packets.GetHistoryHBInfoByIdx(-1).state, PostedPacket::none);
    EXPECT_EQ(packets.GetHistoryHBInfoByIdx(0).state, PostedPacket::taken);
    EXPECT_EQ(packets.GetHistoryHBInfo()->ullPostUid, 12u);

    OfferTaskHBLogGuildCSRsp day;
    // Type 1 is somebody's share and type 0 closes a packet, so the best is found for each packet
    // anew: 5 in the first, 7 in the second. Of the two equal 7s only the earlier is the best.
    for (auto [type, value] :
         std::initializer_list<std::pair<int8_t, int>>{{1, 5}, {0, 0}, {1, 7}, {1, 7}, {1, 3}, {0, 0}})
        day.astNodeList[day.nNodeCount++] = {.chNodeType = type, .iValue = value};
    std::vector<int> kinds;
    for (const notesInfo& note : packets.notesOf(day)) kinds.push_back(note.kind);
    EXPECT_EQ(kinds, (Commands{notesInfo::best, notesInfo::nextPacket, notesInfo::best, notesInfo::taken,
                               notesInfo::taken, notesInfo::nextPacket}));
}
