#pragma once

#include "Classes/framework/IModuleMgr.h"

class ChatMgr : public IModuleMgr {
public:
    static ChatMgr* getInstance();
    int GetModuleType() override { return ChatModule; }
    bool ResetModuleData() override;

    void sendBubbleFetchReq();
    void UseBubbleProp(int itemId);
};
