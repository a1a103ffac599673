#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/ChatModule/ChatData.h"

class ChatMgr : public IModuleMgr {
public:
    static ChatMgr* getInstance();
    int GetModuleType() override { return ChatModule; }
    bool ResetModuleData() override;

    void sendBubbleFetchReq();
    void UseBubbleProp(int itemId);

    ChatData* GetChatData() { return &data_; }
    void showChatDialog();  // on the channel that was shown last
    void showChatDialog(int channel);
    // The marks on every HUD's chat button.
    void SetGuildBoardNewMsg(bool isNew);
    void SetGuildBoardReward(bool hasReward);
    bool GetGuildBoardReward() const { return hasGuildBoardReward_; }

    // The banners go on in another scene.
    void resumeWorldNotice();
    void resumeWorldEffect();
    void resumeSystemNotice();

private:
    void _updateNew();

    ChatData data_;
    bool hasGuildBoardReward_ = false;
};
