/*
 * Records a voice through the dialog's buttons and follows it to the voice store, the server and
 * back to a player who listens. record leaves a finished recording with its publish button on the
 * screen. Publishing first hands the voice to the store, and the chat line goes out once the store
 * has taken it, so a test can change things in between.
 */
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "tests/chat/ChatFixture.h"
#include "tests/player/VoiceStore.h"

using namespace PelkoProtocol;

// Voices in the chat.
struct SpokenLines : ChatFixture {
    void record() {
        press("pressVoice");
        run(0.5f);
        auto* const button = dynamic_cast<engine::Control*>(engine::findNode("btnRecord"));
        // If the button is missing, this leaves record but not the test that called it.
        ASSERT_TRUE(button);
        EXPECT_FALSE(engine::findNode("btnPublish"));
        button->send(engine::touchDown);
        // The button is held for 3.1 seconds, which the line later shows as 3 whole ones.
        run(3.1f);
        button->send(engine::touchUpInside);
        step();
    }

    VoiceStore store{folder};
};

TEST_F(SpokenLines, WaitUntilAFriendIsChosen) {
    chats->SetCurPrivateUid(0);
    open(ChatData::privateChat);
    record();
    press("pressPublish");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    const auto& open = DialogsManager::GetInstanse()->getDialogs();
    ASSERT_FALSE(open.empty());
    // The last dialog in the list is the one that opened latest.
    EXPECT_EQ(open.back()->GetDialogType(), DialogType::ChatFriendDialog);
    chat->closeChatFriendDialog();
    chats->UpdateChatPrivateFriendData(ana);
    chats->SetCurPrivateUid(ana);
    run(0.5f);
    // The same recording is published again. It had to survive the question and the choice of a
    // friend.
    press("pressPublish");
    EXPECT_GT(VoiceStore::asked(), 0);
}

TEST_F(SpokenLines, GoToWhomTheyWereSpokenTo) {
    chats->UpdateChatPrivateFriendData(ben);
    chats->UpdateChatPrivateFriendData(ana);
    chats->SetCurPrivateUid(ana);
    open(ChatData::privateChat);
    record();
    press("pressPublish");
    // Another partner is chosen while the voice is on its way to the store. The line must keep the
    // one from when it was published.
    chats->SetCurPrivateUid(ben);
    VoiceStore::take(VoiceStore::asked());
    until([] { return !engine::findNode("btnPublish"); }, 600);
    const auto& request = sent<GuildCS_Request>();
    EXPECT_EQ(request.bCommand, GUILD_CHAT_LINE);
    const ChatParam& line = request.stRequest.stChatSysGuildCSReq.stData;
    EXPECT_EQ(line.stFriendChat.ullToUid, ana);
    // This type tells a spoken line from a written one. Its content then names the voice and isn't
    // text to show.
    EXPECT_EQ(line.stFriendChat.iType, 1);

    // Here it is, as Ana would send it back.
    ChatSysGuildCSRsp answered{.ullFromUid = ana, .bChatSysType = CHAT_PRIVATE};
    answered.stData.stFriendChat = line.stFriendChat;
    answered.stData.stFriendChat.ullToUid = ownUid;
    // Back to Ana's page, as her line wouldn't be shown on Ben's.
    chats->SetCurPrivateUid(ana);
    ProgressManager::GetInstance()->HideProgress();
    comes(answered);
    run(0.5f);
    EXPECT_TRUE(engine::findText("3\""));
    press("pressVoicePlay");
    EXPECT_TRUE(VoiceMgr::getInstance()->isPlaying(line.stFriendChat.szContent));
}
