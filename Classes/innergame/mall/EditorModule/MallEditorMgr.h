#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/OperationStatus.h"

class MallEditorMgr : public IModuleMgr {
public:
    static MallEditorMgr* GetInstance();
    int GetModuleType() override { return MallEditorModule; }
    bool ResetModuleData() override;

    void SwitchMallState(EnumOperationStatus status);  // the only way into and out of editing
};
