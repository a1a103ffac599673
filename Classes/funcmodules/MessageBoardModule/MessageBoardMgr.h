#pragma once

#include "Classes/framework/IModuleMgr.h"

class MessageBoardMgr : public IModuleMgr {
public:
    static MessageBoardMgr* GetInstance();
    int GetModuleType() override { return MessageBoardModule; }
    bool ResetModuleData() override;
};
