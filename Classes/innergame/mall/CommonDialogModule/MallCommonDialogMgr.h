#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallCommonDialogMgr : public IModuleMgr {
public:
    static MallCommonDialogMgr* GetInstance();
    int GetModuleType() override { return MallCommonDialogModule; }
    bool ResetModuleData() override;
};
