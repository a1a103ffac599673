#pragma once

#include "Classes/framework/IModuleMgr.h"

class ChatMgr : public IModuleMgr {
public:
    static ChatMgr* getInstance();
    int GetModuleType() override { return ChatModule; }
    bool ResetModuleData() override;

    // The banners go on in another scene.
    void resumeWorldNotice();
    void resumeWorldEffect();
    void resumeSystemNotice();
};
