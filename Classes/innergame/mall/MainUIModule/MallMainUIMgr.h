#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallMainUIMgr : public IModuleMgr {
public:
    static MallMainUIMgr* GetInstance();
    int GetModuleType() override { return MallMainUIModule; }
    bool ResetModuleData() override;

    void SetMallMainUIMailNew(bool isNew);

    void entry();
    void leave();
    void setActivityNewFlag(bool isNew);
};
