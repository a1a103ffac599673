#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallEditorMgr : public IModuleMgr {
public:
    static MallEditorMgr* GetInstance();
    int GetModuleType() override { return MallEditorModule; }
    bool ResetModuleData() override;
};
