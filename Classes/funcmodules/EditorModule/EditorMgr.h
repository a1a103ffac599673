#pragma once

#include "Classes/framework/IModuleMgr.h"

class EditorMgr : public IModuleMgr {
public:
    static EditorMgr* GetInstance();
    int GetModuleType() override { return EditorModule; }
    bool ResetModuleData() override;

    // Shows the bars of that way of editing, and hides the HUD. 3 means a visit.
    void setOperationStatus(int status);
};
