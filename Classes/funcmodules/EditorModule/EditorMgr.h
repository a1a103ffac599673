#pragma once

#include "Classes/framework/IModuleMgr.h"

class EditorMgr : public IModuleMgr {
public:
    static EditorMgr* GetInstance();
    int GetModuleType() override { return EditorModule; }
    bool ResetModuleData() override;
};
