#pragma once

#include <cstdint>

#include "Classes/framework/IModuleMgr.h"

class MessageBoardMgr : public IModuleMgr {
public:
    static MessageBoardMgr* GetInstance();
    int GetModuleType() override { return MessageBoardModule; }
    bool ResetModuleData() override;

    void ShowMsbAddDialog(bool show, int kind, uint64_t toUid, bool isReply, bool toGuild);
};
