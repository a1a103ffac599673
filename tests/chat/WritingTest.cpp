/*
 * Plays a player who writes: text goes into the field, the send button is pressed, and said tells
 * which lines really left. Where something is missing, such as a level, a speaker or a partner, a
 * message comes up and the text stays in the field. That is why many tests go on with write(""),
 * which sends what is still there. Messages have to be closed with pressOk before the next
 * attempt.
 */
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "engine/core/Events.h"
#include "engine/device/Settings.h"
#include "tests/chat/ChatFixture.h"

using namespace PelkoProtocol;

struct ChatWritingTest : ChatFixture {
    static constexpr int horn = 679002;
    // What left for the server, by the text of each line.
    static std::vector<std::string> said() {
        std::vector<std::string> texts;
        for (const GuildCS_Request& request : allSent<GuildCS_Request>()) {
            if (request.bCommand == GUILD_CHAT_LINE)
                texts.push_back(request.stRequest.stChatSysGuildCSReq.stData.stWorldChat.szContent);
        }
        return texts;
    }
    // Needs a line on its way. The refusal ends the wait and brings a message, which is closed
    // here.
    void refuse() {
        GuildCS_Response response;
        response.bCommand = GUILD_CHAT_LINE;
        response.iResult = 1;
        EXPECT_TRUE(SharedLayers::isWaiting());
        answer(response);
        EXPECT_FALSE(SharedLayers::isWaiting());
        run(0.5f);
        press("pressOk");
        run(0.5f);
    }
    // What the player is told, or asked.
    static bool reads(std::string_view text) {
        // Looks for the part before the first " [" alone. Without one, find gives npos and the
        // whole text is taken.
        const std::string shown(text.substr(0, text.find(" [")));
        return engine::findText(shown);
    }
};

TEST_F(ChatWritingTest, TakesLinesOfFittingLength) {
    open(ChatData::worldChat);
    write("   ");
    EXPECT_TRUE(said().empty());
    write(std::string(120, 'a'));
    // The three blanks were never sent and still stood in front, so the field held 123 characters.
    // They are cut off before the length is checked, and 120 is the most that fits.
    EXPECT_EQ(said().front().size(), 120u) << "without the blanks";
    write(std::string(121, 'a'));
    EXPECT_TRUE(reads(gameText(104)));
    EXPECT_TRUE(said().empty());
}

TEST_F(ChatWritingTest, TheFirstSpeakerTakesALevelAndIsUsedUp) {
    change("346,40\n347,40\n");
    open(ChatData::worldChat);
    write("hello");
    EXPECT_TRUE(reads(gameText(633, {40, 40})));
    press("pressOk");
    run(0.5f);
    // The level is reached now, so the missing speaker is what stops the line.
    user->updateOneAttr(BASEINFO_TYPE_LEVEL, 40);
    speakers({.iUseID = firstSpeaker, .dwNum = 1}, 0);
    write("");
    EXPECT_TRUE(reads(gameText(617)));
    EXPECT_TRUE(said().empty());
    press("pressOk");
    run(0.5f);
    speakers({.iUseID = firstSpeaker, .dwNum = 1}, 1);
    write("");
    EXPECT_EQ(said(), std::vector<std::string>{"hello"}) << "the text had stayed";
}

TEST_F(ChatWritingTest, OtherSpeakersAreBoughtWithTheLine) {
    speakers({.iUseID = horn, .dwNum = 1}, 0);
    open(ChatData::worldChat);
    write("dear");
    EXPECT_TRUE(reads(gameText(615, {10, "diamonds", 1, "golden horn"})));
    // With the tick he agrees to this purchase and to later ones.
    press("pressCheck");
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(said(), std::vector<std::string>{"dear"});
    refuse();
    write("again");
    // The agreement outlasts a refused line, and the refused text doesn't come back into the
    // field.
    EXPECT_EQ(said(), std::vector<std::string>{"again"}) << "he didn't want to be asked any more";
    // The setting is stored outside the fixture, so another test would find him already agreeing.
    engine::Settings::get().setInteger(data->openId + "chat_buy_speaker", 0);
}

TEST_F(ChatWritingTest, APartnerIsNeededInPrivate) {
    FriendsMgr::GetInstance()->getGameFriendData() = {{.uid = ana, .isBothWay = true},
                                                      {.uid = ben, .isBothWay = true}};
    data->getPlayerPlatformData()->UpdateOnlineInfoByUID(ana, true);
    open(ChatData::privateChat);
    write("anybody?");
    EXPECT_TRUE(reads(gameText(613)));
    press("pressOk");
    run(1);
    // The "@2" asks for a second node of the same name. Ben is a friend, too, but offline, so
    // there is one row.
    EXPECT_TRUE(engine::findNode("name1") && !engine::findNode("name1@2")) << "only who is online";
    press("pressFriend");
    run(0.5f);
    write("");
    const auto requests = allSent<GuildCS_Request>();
    ASSERT_FALSE(requests.empty());
    EXPECT_EQ(requests.back().stRequest.stChatSysGuildCSReq.stData.stFriendChat.ullToUid, ana);
}

TEST_F(ChatWritingTest, NothingIsLeftForTheNextPlayer) {
    open(ChatData::privateChat);
    chat->getChatDialog()->appendTextField("my secret");
    privateLine(ana, ownUid, "yours");
    chat->ResetModuleData();
    EXPECT_FALSE(chat->isShowingChatDialog());
    open(ChatData::worldChat);
    write("!");
    // The reset took his ten speakers as well.
    EXPECT_TRUE(said().empty()) << "he has no speakers yet";
    // Text left in the field would now stand together with the new "!", so that is what is looked
    // for.
    EXPECT_FALSE(engine::findText("my secret!"));
    EXPECT_EQ(chats->GetCurPrivateUid(), 0u);
}

TEST_F(ChatWritingTest, AnotherSceneClosesIt) {
    open(ChatData::worldChat);
    press("pressClose");
    // No frame passes since the close, so the dialog is still sliding. The end of that slide
    // mustn't take away the one opened anew.
    open(ChatData::worldChat);
    EXPECT_TRUE(chat->isShowingChatDialog()) << "opened again while it slid out";
    fire("EVENT_SWICTH_SCENE");
    EXPECT_FALSE(chat->isShowingChatDialog());
    EXPECT_FALSE(engine::findNode("lyDown"));
}

TEST_F(ChatWritingTest, KeepsTheWheelFromTheTownBehindItOnly) {
    open(ChatData::guildChat);
    auto& touches = engine::TouchDispatcher::get();
    EXPECT_TRUE(touches.isKeptFromSets({300, 30})) << "where he writes";
    EXPECT_TRUE(touches.isKeptFromSets({500, 300}));
    // This point lies beside the dialog, where the wheel still belongs to the town.
    EXPECT_FALSE(touches.isKeptFromSets({800, 300}));
}

TEST_F(ChatWritingTest, MakesRoomForABuildingInHand) {
    open(ChatData::worldChat);
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_PLACE_FROM_SHOP);
    run(0.5f);
    EXPECT_TRUE(engine::findNode("btnShop"));
    EXPECT_FALSE(engine::findNode("lyDown"));
    // The editor outlasts the test and would go on with a building in hand.
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
}

TEST_F(ChatWritingTest, ABubbleThatStillLastsIsAskedAbout) {
    constexpr int prop = 681002, rose = 680002;
    BubbleList list{.dwNum = 2, .dwNewTime = 5000};
    list.astBubbleInfo[0] = {.iBubbleID = rose, .dwUseTime = 4000, .dwEffectiveTime = 4725};
    list.astBubbleInfo[1] = {.iBubbleID = firstBubble, .dwEffectiveTime = 100};
    chat->bubblesCame(list);
    // 4000 + 4725 - 5000 = 3725 seconds, which the question below shows as 01:02:05.
    EXPECT_EQ(chat->GetBubbleListLeftTime(rose), 3725);
    EXPECT_EQ(chat->GetBubbleListLeftTime(firstBubble), 0) << "its time hasn't begun";
    chat->UseBubbleProp(prop);
    run(0.5f);
    EXPECT_TRUE(reads(gameText(632, {"rose bubble", "01:02:05"})));
    // Nothing is sent before he has confirmed.
    EXPECT_TRUE(allSent<Business_Market_Request>().empty());
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(sent<Business_Market_Request>().stRequestParam.arm<BubblePropUseReq>().iBubblePropID, prop);
    // The bubble is no longer in the list, so there is no time to lose and the request goes out
    // without a question.
    list.dwNum = 0;
    chat->bubblesCame(list);
    chat->UseBubbleProp(prop);
    EXPECT_EQ(sent<Business_Market_Request>().bCommand, CHAT_USE_BUBBLE_PROP);
}
