#pragma once

#include "Classes/framework/IModuleMgr.h"

class PersonalMgr : public IModuleMgr {
public:
    static PersonalMgr* getInstance();
    int GetModuleType() override { return PersonalModule; }
    bool ResetModuleData() override;

    void ShowStrangerInfoDialog(int tab, uint64_t uid);
};
