#pragma once

#include "Classes/framework/IModuleMgr.h"

class VoiceMgr : public IModuleMgr {
public:
    static VoiceMgr* getInstance();
    int GetModuleType() override { return VoiceModule; }
    bool ResetModuleData() override;

    void sendMediaAuthKeyReq();
};
