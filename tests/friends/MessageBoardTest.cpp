/*
 * Checks how a message board is read in pages, what its rows offer and how a reply is written. The
 * fixture puts a table on a layer of its own; show() gives it a single message directly, while
 * page() goes through the manager as an answer of the server. Where the player is matters
 * throughout: the current uid decides whether a page is accepted and which buttons a row has.
 */
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"

#include <gmock/gmock.h>

#include "Classes/framework/Requests.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/MessageBoardModule/UI/MessageBoardTableView.h"
#include "data/ConfigMgr.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "tests/friends/Names.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

// A board on the screen, as a profile shows it.
struct MessageBoards : PlayerFixture {
    MessageBoards() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        TimerManager::getInstance()->init(scene, true);
        boards->ResetModuleData();
        forgetRequests();
        layer->setContentSize({800, 420});
        layer->setPosition({100, 100});
        scene->addChild(layer);
        table = ListLayer::createIn<MessageBoardTableView>(layer);
        // One reply is left, so that the test that sends one can see the number go down to 0.
        user->setPrivateMsgTimes(1);
    }
    // The manager outlives the test, so a dialog left open must be closed here.
    ~MessageBoards() override { boards->ShowMsbAddDialog(false, 0, 0, false, false); }

    // Its messages are numbered by their places, but for as many as have been written since the first page came.
    void page(uint16_t total, uint16_t offset, uint16_t count, int written = 0) {
        MessageBoard_Response response;
        response.bCommand = MESSAGE_BOARD_FETCH;
        FetchMessageBoardRsp& fetched = response.stResponseParam.stFetchMessageBoardRsp;
        fetched.construct();
        fetched.wTotalNumber = total;
        fetched.wOffset = offset;
        fetched.stMessageBoardList.wNumber = count;
        // With page(26, 20, 6, 1) the rows are numbered 20 to 25, as the first is 20 + 0 + 1 - 1.
        // The page before ended with 20, so that one comes twice.
        for (int i = 0; i < count; ++i)
            fetched.stMessageBoardList.astMessageBoard[i].iIndex = offset + i + 1 - written;
        answer(response);
    }
    // The offset of the page that the game wants; -1 for none.
    int wantedPage() {
        boards->FetchNewMsg();
        // Reading the requests also takes them away, so a later call sees only what was sent after
        // this one.
        const auto requests = allSent<MessageBoard_Request>();
        return requests.empty() ? -1 : requests.back().stRequestParam.stFetchMessageBoardReq.wOffset;
    }
    void show(MessageBoard message, const char* text) {
        // The text is copied into the record first, because the table is given the message as it
        // is at that moment.
        put(message.szContent, text);
        table->setData({message});
        step();
    }
    const AddMessageBoardReq& added() {
        const auto& request = sent<MessageBoard_Request>();
        EXPECT_EQ(request.bCommand, MESSAGE_BOARD_ADD);
        return request.stRequestParam.stAddMessageBoardReq;
    }
    void type(const std::string& text) {
        engine::TextField::insertIntoOpenField(text);
        run(0.2f);
    }

    SharedLayers layers{scene};
    engine::Ref<engine::Layer> layer = engine::Layer::create();
    MessageBoardTableView* table = nullptr;
    MessageBoardMgr* boards = MessageBoardMgr::GetInstance();
};

TEST_F(MessageBoards, AreReadPageAfterPage) {
    EXPECT_EQ(wantedPage(), 0);
    page(25, 0, 20);
    EXPECT_EQ(wantedPage(), 20);
    page(25, 20, 5);
    // 20 + 5 messages are all there are, so no further page is wanted.
    EXPECT_EQ(wantedPage(), -1);
    boards->ClearMsg();
    page(25, 0, 20);
    page(26, 20, 6, 1);
    // 20 + 6 rows have come, but one was a double. The next offset counts the 25 different
    // messages, and one of the 26 is still to be fetched.
    EXPECT_EQ(wantedPage(), 25) << "the last one of the first page has come again";
    boards->ClearMsg();
    EXPECT_EQ(wantedPage(), 0);

    // One that comes once another town is shown belongs to nobody here.
    data->setCurrentUid(ana);
    page(25, 0, 20);
    EXPECT_EQ(boards->GetMsbTotalNum(), 0);
}

TEST_F(MessageBoards, OfferWhatCanBeDone) {
    // Texts of players may contain signs that look like placeholders. They must appear as typed
    // and never be used as a format.
    show({.ullOwnerUid = ownUid, .iIndex = 7, .ullSender = ana, .bWhisper = 1}, "Hello %s {1}");
    EXPECT_TRUE(engine::findText("Hello %s {1}"));
    EXPECT_TRUE(shows("btnReply") && shows("btnDel_other"));
    press("pressDel");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    const auto& request = sent<MessageBoard_Request>();
    EXPECT_EQ(request.bCommand, MESSAGE_BOARD_DELETE);
    EXPECT_EQ(request.stRequestParam.stDelMessageBoardReq.iIndex, 7);

    // With this value of bWhisper the sender stays hidden, and there is nobody to reply to.
    show({.ullOwnerUid = ownUid, .bWhisper = 2}, "Who am I?");
    EXPECT_TRUE(shows("infoSecret"));
    EXPECT_FALSE(shows("btnReply") || shows("iconLock"));

    // In another player's town only messages that the player wrote himself can be deleted, not
    // those of others.
    data->setCurrentUid(ana);
    show({.ullOwnerUid = ana, .ullSender = ben, .bWhisper = 1}, "Hi Ana");
    EXPECT_FALSE(shows("btnDel_other"));
    show({.ullOwnerUid = ana, .ullSender = ownUid, .bWhisper = 1}, "Hi Ana");
    EXPECT_TRUE(shows("btnDel_other"));
    show({.ullOwnerUid = ana, .ullSender = ana, .bWhisper = 1}, "Hi all");
    EXPECT_TRUE(shows("self"));
}

TEST_F(MessageBoards, ShowVoicesAsLongAsTheyAre) {
    const auto width = [] {
        const engine::Node* bar = engine::findNode("voiceOtherBar");
        return bar ? bar->contentSize().width : 0;
    };
    const MessageBoard voice{.ullOwnerUid = ownUid, .ullSender = ana, .bWhisper = 1, .bIsMedia = 1};
    // The text of a voice message is a row of fields joined by underscores, and the third is its
    // length in seconds: here 3.
    show(voice, "21_5_3_9000_x");
    EXPECT_EQ(width(), 160);
    EXPECT_TRUE(engine::findText("3\""));
    // The largest int as a length: the bar must stop at 300, and no sum on the way may overflow.
    show(voice, "21_5_2147483647_9000_x");
    EXPECT_EQ(width(), 300);
}

TEST_F(MessageBoards, TakeRepliesOfThirtyTwoLetters) {
    ProgressManager::GetInstance()->HideProgress();  // of the pages that nobody answered
    boards->ShowMsbAddDialog(true, 1, ana, true, false);
    run(0.5f);
    // Blanks alone are no reply, so pressing the button must send nothing.
    type("   ");
    press("pressSend");
    run(0.5f);
    EXPECT_TRUE(allSent<MessageBoard_Request>().empty());
    type(std::string(37, 'a'));
    EXPECT_TRUE(engine::findText("-8"));
    type(std::string(9, 'b'));  // too many to be typed
    press("pressSend");
    run(0.5f);
    EXPECT_TRUE(engine::findText("That is too long."));
    press("pressOk");
    run(0.5f);
    // The nine further letters were turned down together, so 37 are in the field. Taking away 35
    // leaves the two that are sent.
    for (int i = 0; i < 35; i++) engine::TextField::pressInOpenField(engine::TextField::Key::backspace);
    press("pressSend");
    EXPECT_STREQ(added().szContent, "Reply: aa");
    run(0.5f);
    EXPECT_FALSE(shows("btnSend"));

    MessageBoard_Response response;
    response.bCommand = MESSAGE_BOARD_ADD;
    answer(response);
    run(0.5f);
    EXPECT_TRUE(engine::findText("It has been sent."));
    EXPECT_EQ(user->getPrivateMsgTimes(), 0);
    EXPECT_TRUE(allSent<MessageBoard_Request>().empty())
        << "reading the own board unseen would unmark what is new";
}
