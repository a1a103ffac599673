#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "protocol/Items.records.h"

class AbstractDialog;

class LotteryMgr : public IModuleMgr {
public:
    static LotteryMgr* GetInstance();
    int GetModuleType() override { return LotteryModule; }
    bool ResetModuleData() override;

    void SendFetchLotteryRequest();  // its answer opens the lottery

    AbstractDialog* GetLotteryDialog();
    AbstractDialog* GetLotteryDetailDialog();
    // The list of prizes, with a line of text below it.
    void showPrizes(const std::vector<PelkoProtocol::Item>& prizes, std::string_view tips);
};
