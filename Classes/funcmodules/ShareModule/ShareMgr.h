#pragma once

#include "Classes/framework/IModuleMgr.h"

class ShareMgr : public IModuleMgr {
public:
    static ShareMgr* GetInstance();
    int GetModuleType() override { return ShareModule; }
    bool ResetModuleData() override;
};
