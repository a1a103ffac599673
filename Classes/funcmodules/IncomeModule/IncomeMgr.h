#pragma once

#include <iosfwd>
#include <string>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "protocol/Items.records.h"

class IncomeDialog;

// What a mail has brought.
struct IncomeItm {
    int32_t time = 0;
    uint64_t uid = 0;   // the sender
    uint32_t type = 0;  // the mail's
    std::vector<PelkoProtocol::Item> items;

    // Numbers with a blank after each: time, sender, type, how many items, and of each its id and count.
    void toStream(std::ostream& out) const;
    bool fromStream(std::istream& in);  // false for a damaged one
};

namespace PelkoProtocol {
struct Mail;
}

// Today's presents. The account's file on this device keeps them.
class IncomeMgr : public IModuleMgr {
public:
    static IncomeMgr* GetInstance();
    IncomeMgr();
    ~IncomeMgr() override;
    bool Init() override;  // reads the file; called after each login
    int GetModuleType() override { return IncomeModule; }
    bool ResetModuleData() override;

    void ShowIncomeDialog();
    void AddMailIncome(const PelkoProtocol::Mail& mail);  // called when its rewards have been taken
    const std::vector<IncomeItm>& getData();              // today's, oldest first
    void DelOldIncomeItm();

private:
    std::vector<IncomeItm> items_;
    engine::Ref<IncomeDialog> dialog_;
};
