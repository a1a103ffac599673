#pragma once

#include <map>
#include <string_view>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/ChatModule/ChatData.h"

namespace PelkoProtocol {
struct ChatSysGuildCSRsp;
struct FriendChat;
struct WorldChat;
struct WorldChatPackRsp;
}  // namespace PelkoProtocol

class ChatDialog;
class ChatEmotionDialog;
class ChatFriendDialog;
class ChatSettingDialog;
class ChatSettingPrivateDialog;
class ChatSystemNotice;
class ChatWorldEffect;
class ChatWorldNotice;
class ChatVoiceSendDialog;

// A piece of a notice that runs over the screen. A player's name is filled in later if it isn't known yet.
struct ChatSystemDataItem {
    enum Kind { plain = 1, player = 2, item = 3, lottery = 4 };
    int kind = 0;
    std::string text;
    uint64_t uid = 0;
};

// The chat with the world, the guild and single friends. Its lines travel in the guild's messages, its speakers
// and bubbles in the business market's. The player's own lines come back from the server like everybody's.
class ChatMgr : public IModuleMgr {
public:
    static ChatMgr* getInstance();
    ChatMgr();
    ~ChatMgr() override;
    int GetModuleType() override { return ChatModule; }
    bool ResetModuleData() override;

    ChatData* GetChatData() { return &data_; }
    bool IsRecvOpen();  // whether the player's level is high enough to receive chat

    // --- Windows.
    ChatDialog* getChatDialog();
    void showChatDialog();             // on the channel that was shown last
    void showChatDialog(int channel);  // ChatData::Channel
    void hideChatDialog();
    bool isShowingChatDialog();
    void showChatEmotionDialog();
    void showChatFriendDialog();
    void closeChatFriendDialog();
    void askForPartner();  // offers to choose a friend, when a private line has nobody to go to yet
    void showChatVoiceSendDialog();
    void showChatSettingDialog();               // to choose a speaker
    void showChatSettingPrivateDialog();        // to choose a bubble
    void GuildUpdateChatList(bool keepOffset);  // the guild's lines have changed
    void updateChatFriendDialog();              // other friends are online now

    // --- Lines.
    void sendWorldLine(std::string_view text, bool isVoice);  // with the speaker in use
    void sendPrivateLine(uint64_t partner, std::string_view text, bool isVoice);
    void processChatSysGuildCSRsp(const PelkoProtocol::ChatSysGuildCSRsp& line);
    void processWorldChatPackRsp(const PelkoProtocol::WorldChatPackRsp& lines);

    // --- Speakers and bubbles. Each answer brings the whole list.
    void sendSpeakerFetchReq();
    void sendSpeakerChangeReq(int speakerId);
    void sendBubbleFetchReq();
    void sendBubbleChangeReq(int bubbleId);
    void UseBubbleProp(int itemId);  // asks first when its bubble still lasts
    void speakersCame(const PelkoProtocol::SpeakerList& speakers);
    void bubblesCame(const PelkoProtocol::BubbleList& bubbles);
    int GetBubbleListLeftTime(int bubbleId) const;  // seconds

    // --- The marks on every HUD's chat button, and on the panel's tabs.
    void SetPrivateNew(bool isNew);
    void SetGuildBoardNewMsg(bool isNew);
    void SetGuildBoardReward(bool hasReward);
    bool GetGuildBoardReward() const { return hasGuildBoardReward_; }

    // --- Banners: notices, and lines of the world. They go on in another scene.
    bool IsCloseNotice() const;  // whether other players' lines are switched off
    void SetCloseNotice(bool isClosed);
    ChatSystemNotice* GetChatSystemNotice();
    ChatWorldNotice* GetChatWorldNotice();
    ChatWorldEffect* GetChatWorldEffect();
    void resumeWorldNotice();
    void resumeWorldEffect();
    void resumeSystemNotice();
    // Empty and 0 while nothing is known of the player; "hasfetchsnapinfo" is fired when his data has come.
    static std::string GetPlayerName(uint64_t uid);
    static int GetPlayerVip(uint64_t uid);

private:
    void takeWorldLine(ChatLine line);
    void takePrivateLine(ChatLine line);
    void PushLotteryNotice(uint64_t winner, int lottery, int itemId);
    void resetBanners();
    void _updateNew();

    ChatData data_;
    std::map<int, Countdown> bubbleTimes_;
    bool hasGuildBoardReward_ = false;
    engine::Ref<ChatDialog> dialog_;
    engine::Ref<ChatEmotionDialog> emotions_;
    engine::Ref<ChatFriendDialog> friends_;
    engine::Ref<ChatSettingDialog> speakerChoice_;
    engine::Ref<ChatSettingPrivateDialog> bubbleChoice_;
    engine::Ref<ChatSystemNotice> systemNotice_;
    engine::Ref<ChatWorldNotice> worldNotice_;
    engine::Ref<ChatWorldEffect> worldEffect_;
    engine::Ref<ChatVoiceSendDialog> voice_;
};

inline ChatData* chats() {
    return ChatMgr::getInstance()->GetChatData();
}

inline ChatMgr* chat() {
    return ChatMgr::getInstance();
}
