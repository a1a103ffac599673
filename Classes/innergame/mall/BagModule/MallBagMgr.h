#pragma once

#include "Classes/framework/IModuleMgr.h"

// Decorations and skins that stand nowhere.
class MallBagMgr : public IModuleMgr {
public:
    static MallBagMgr* GetInstance();
    int GetModuleType() override { return MallBagModule; }
    bool ResetModuleData() override;

    void ShowMallBagDialog(bool show);
};
