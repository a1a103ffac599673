#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "protocol/Items.records.h"

// What a mail has brought.
struct IncomeItm {
    int32_t time = 0;
    uint64_t uid = 0;  // the sender
    uint32_t type = 0;
    std::vector<PelkoProtocol::Item> items;
};

namespace PelkoProtocol {
struct Mail;
}

class IncomeMgr : public IModuleMgr {
public:
    static IncomeMgr* GetInstance();
    int GetModuleType() override { return IncomeModule; }
    bool ResetModuleData() override;

    void ShowIncomeDialog();
    void AddMailIncome(const PelkoProtocol::Mail& mail);              // once its rewards are taken
    const std::vector<IncomeItm>& getData() const { return items_; }  // today's, oldest first

private:
    std::vector<IncomeItm> items_;
};
