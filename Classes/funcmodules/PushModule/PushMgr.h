#pragma once

#include <cstdint>
#include <vector>

#include "Classes/framework/IModuleMgr.h"

class PushMgr : public IModuleMgr {
public:
    static PushMgr* GetInstance();
    int GetModuleType() override { return PushModule; }
    bool ResetModuleData() override;

    bool CanPushByPushType(int type);  // the player wants such reminders

    // To these players' phones, at most 20. The kind is a row of the push table.
    void SendPushMsgReq(int pushId, const std::vector<uint64_t>& uids);

    void ShowPushDialog(bool show);
};
