#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/ChatModule/ChatData.h"

namespace PelkoProtocol {
struct BubbleChangeRsp;
struct BubbleFetchRsp;
struct BubblePropUseRsp;
struct ChatSysGuildCSRsp;
struct SpeakerChangeRsp;
struct SpeakerFetchRsp;
struct WorldChatPackRsp;
}  // namespace PelkoProtocol

class ChatMgr : public IModuleMgr {
public:
    static ChatMgr* getInstance();
    int GetModuleType() override { return ChatModule; }
    bool ResetModuleData() override;

    ChatData* GetChatData() { return &data_; }
    bool IsRecvOpen();  // the player's level lets chat in

    void showChatDialog();             // on the channel that was shown last
    void showChatDialog(int channel);  // ChatData::Channel
    void hideChatDialog();
    void GuildUpdateChatList(bool keepOffset);  // the guild's lines have changed
    void updateChatFriendDialog();              // who is online has changed

    void sendBubbleFetchReq();
    void UseBubbleProp(int itemId);

    // The marks on every HUD's chat button.
    void SetGuildBoardNewMsg(bool isNew);
    void SetGuildBoardReward(bool hasReward);
    bool GetGuildBoardReward() const { return hasGuildBoardReward_; }

    // The banners go on in another scene.
    void resumeWorldNotice();
    void resumeWorldEffect();
    void resumeSystemNotice();

    // Chat has no message of its own. Who hears the guild's and the market's hands on what is for it.
    void processChatSysGuildCSRsp(const PelkoProtocol::ChatSysGuildCSRsp& line);
    void processWorldChatPackRsp(const PelkoProtocol::WorldChatPackRsp& lines);
    void processSpeakerFetchRsp(const PelkoProtocol::SpeakerFetchRsp& answer);
    void processSpeakerChangeRsp(const PelkoProtocol::SpeakerChangeRsp& answer);
    void processBubbleFetchRsp(const PelkoProtocol::BubbleFetchRsp& answer);
    void processBubbleChangeRsp(const PelkoProtocol::BubbleChangeRsp& answer);
    void processBubblePropUseRsp(const PelkoProtocol::BubblePropUseRsp& answer);

private:
    void _updateNew();

    ChatData data_;
    bool hasGuildBoardReward_ = false;
};
