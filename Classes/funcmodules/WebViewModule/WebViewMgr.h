#pragma once

#include "Classes/framework/IModuleMgr.h"

class WebViewMgr : public IModuleMgr {
public:
    static WebViewMgr* GetInstance();
    int GetModuleType() override { return WebViewModule; }
    bool ResetModuleData() override;
};
