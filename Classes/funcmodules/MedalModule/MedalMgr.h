#pragma once

#include <cstdint>

#include "Classes/framework/IModuleMgr.h"

class MedalMgr : public IModuleMgr {
public:
    static MedalMgr* GetInstance();
    int GetModuleType() override { return MedalModule; }
    bool ResetModuleData() override;

    void sendFetchMedalRequest(uint64_t uid);  // the answer goes to `PersonalMgr::setMedalData`
    void clearData();                          // when the profile closes
    void refreshMedalValue();                  // in the own profile, when it is open
};
