/*
 * Feeds lines to the chat as the server would and checks what is kept, what is shown and what ends
 * a wait. The lines land in chats, sorted into the world's and one list for each private partner,
 * and an open dialog draws from there. Opening a channel matters to the order of steps: it jumps
 * to the newest line and counts private ones as seen.
 */
#include "Classes/funcmodules/ChatModule/UI/ChatPaoPao.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "tests/chat/ChatFixture.h"

using namespace PelkoProtocol;

struct ChatLinesTest : ChatFixture {};

TEST_F(ChatLinesTest, TheNewestAreKeptForEachChat) {
    // Three lines are kept for the world and two for each private chat. Of four lines the oldest
    // ones go, so the world's begin with "two".
    change("339,3\n341,2\n");
    for (const char* text : {"one", "two", "three", "four"}) {
        worldLine(ana, text);
        privateLine(ana, ownUid, text);
    }
    privateLine(ownUid, ben, "five");
    EXPECT_EQ(chats->GetChatWorldData().size(), 3u);
    EXPECT_EQ(chats->GetChatWorldData()[0].text, "two");
    EXPECT_EQ(chats->GetChatPrivateData(ana).size(), 2u);
    // A line he sends is filed under its receiver, one he gets under its sender.
    EXPECT_EQ(chats->GetChatPrivateData(ben)[0].text, "five") << "it belongs to who gets it";

    chats->SetCurPrivateUid(ben);
    chats->DelChatPrivateFriendData(ben);
    // When the chosen partner is deleted, one who is left is chosen. With nobody left it is 0, and
    // the list to read is empty.
    EXPECT_EQ(chats->GetCurPrivateUid(), ana);
    chats->DelChatPrivateFriendData(ana);
    EXPECT_EQ(chats->GetCurPrivateUid(), 0u);
    EXPECT_EQ(chats->GetCurChatPrivateData().size(), 0u);
}

TEST_F(ChatLinesTest, WhatIsBeingReadStays) {
    change("339,12\n");
    // Twelve lines fill the chat to its limit, so each further one pushes out the oldest.
    for (int i = 1; i <= 12; i++) worldLine(ana, "line " + std::to_string(i));
    open(ChatData::worldChat);
    EXPECT_GT(heightOf("line 12"), 0) << "it opens at the newest";
    // Pulls the lines down twice to reach older ones. The pause afterwards lets them come to rest,
    // or the place would still change by itself.
    drag({200, 300}, {200, 180});
    drag({200, 300}, {200, 180});
    run(2);
    const float place = heightOf("line 9");
    ASSERT_GT(place, 0);
    for (const char* text : {"next", "a long one that needs two lines of its bubble", "last"}) {
        worldLine(ben, text);
        // One line less above and one more below would both shift the view, and the bubbles differ
        // in height. The dialog has to make up for that.
        EXPECT_FLOAT_EQ(heightOf("line 9"), place) << "the first one went, and one came below";
    }
    open(ChatData::worldChat);
    EXPECT_GT(heightOf("last"), 0);
    worldLine(ben, "very last");
    EXPECT_GT(heightOf("very last"), 0) << "who reads the newest goes on with it";
}

// A channel that opens fills its cells twice in one frame.
TEST_F(ChatLinesTest, KeepTheirStarWhenACellIsFilledTwice) {
    constexpr int goldenHorn = 679002;
    auto* const cell = engine::make<ChatPaoPao>();
    // Fills the same cell again and counts its parts. The golden horn has more of them, and the
    // count must come back exactly: nothing lost, nothing doubled.
    const auto partsOf = [cell](int speaker) {
        cell->show({.from = ana, .bubbleId = speaker, .text = "hello"}, ChatPaoPao::speaker);
        return cell->childCount();
    };
    const int golden = partsOf(goldenHorn);
    EXPECT_LT(partsOf(firstSpeaker), golden);
    EXPECT_EQ(partsOf(goldenHorn), golden);
}

TEST_F(ChatLinesTest, OwnOnesComeBackOnceAndCostASpeaker) {
    worldLine(ownUid, "mine");
    WorldChatPackRsp pack{.iNum = 2};
    pack.astOneChatPackge[0].ullFromUid = ownUid;
    pack.astOneChatPackge[1].ullFromUid = ana;
    GuildCS_Response response{.bCommand = GUILD_NOTIFY_WORLD_CHAT};
    response.stResponse.stWorldChatPackRsp = pack;
    answer(response);
    // His own line is there already, so just Ana's is added from the pack: 1 + 1 = 2.
    EXPECT_EQ(chats->GetChatWorldData().size(), 2u);
    // Ten at the start, less one for his line. Its second coming costs nothing.
    EXPECT_EQ(chats->GetSpeakerCount(firstSpeaker), 9);
    // At level 1 he gets no lines of the world, but those that he has stay.
    user->updateOneAttr(BASEINFO_TYPE_LEVEL, 1);
    worldLine(ana, "too early");
    EXPECT_EQ(chats->GetChatWorldData().size(), 2u);
}

TEST_F(ChatLinesTest, OnlyTheOwnOneEndsTheWait) {
    open(ChatData::worldChat);
    ASSERT_FALSE(SharedLayers::isWaiting());
    write("hello");
    worldLine(ana, "me too");
    EXPECT_TRUE(SharedLayers::isWaiting());
    worldLine(ownUid, "hello");
    EXPECT_FALSE(SharedLayers::isWaiting());
}

TEST_F(ChatLinesTest, PrivateOnesLightTheMarkUntilTheyAreSeen) {
    privateLine(ana, ownUid, "hi");
    EXPECT_TRUE(chats->GetChatNewMsg());
    open(ChatData::privateChat);
    EXPECT_FALSE(chats->GetChatNewMsg());
    privateLine(ana, ownUid, "there");
    // The private page is open, so a new line counts as seen at once.
    EXPECT_FALSE(chats->GetChatNewMsg());
    EXPECT_TRUE(engine::findText("there"));
    open(ChatData::worldChat);
    privateLine(ana, ownUid, "?");
    EXPECT_TRUE(engine::findNode("iconPrivateNew"));
}

TEST_F(ChatLinesTest, TheGuildsStandOnItsPage) {
    open(ChatData::guildChat);
    // Without a guild there is another page, and nowhere to write.
    EXPECT_TRUE(engine::findNode("lyGuildDefaultGroup") && !engine::findNode("lyDown"));
    GuildDetailInfo guild;
    guild.stGuildInfo.ullGuildUid = 5;
    GuildMgr::GetInstance()->GetGuildData()->SetMyGuildDetailInfo(guild);
    // Opened once more, as the page is chosen by whether he has a guild at that moment.
    open(ChatData::guildChat);

    write("good evening");
    const auto requests = allSent<GuildCS_Request>();
    EXPECT_STREQ(requests.back().stRequest.stSceneChatGuildCSReq.szChatMsg, "good evening");
    GuildCS_Response page{.bCommand = GUILD_BOARD_FETCH};
    page.stResponse.stSceneChatListGuildCSRsp = {.wTotalNumber = 1, .stSceneChatList = {.wNumber = 1}};
    put(page.stResponse.stSceneChatListGuildCSRsp.stSceneChatList.astSceneChat[0].stData.stSceneChatTxt.szChatMsg,
        "earlier");
    answer(page);
    GuildCS_Response line{.bCommand = GUILD_NOTIFY_BOARD};
    put(line.stResponse.stNotifySceneChatGuildCSRsp.stSceneChat.stData.stSceneChatTxt.szChatMsg, "good evening");
    answer(line);
    ASSERT_TRUE(engine::findText("earlier") && engine::findText("good evening"));
    // The older line stands above, though both arrived in this test.
    EXPECT_GT(heightOf("earlier"), heightOf("good evening"));
    EXPECT_FALSE(GuildMgr::GetInstance()->GetGuildData()->GetGuildBoardNew()) << "he reads them";
    // The guild lives in a manager that outlasts the test, so it has to be taken back.
    GuildMgr::GetInstance()->ResetModuleData();
}
