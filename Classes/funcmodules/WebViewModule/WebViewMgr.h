#pragma once

#include "Classes/framework/IModuleMgr.h"

class AbstractDialog;

class WebViewMgr : public IModuleMgr {
public:
    static WebViewMgr* GetInstance();
    int GetModuleType() override { return WebViewModule; }
    bool ResetModuleData() override;

    AbstractDialog* GetWebViewDialog();
    AbstractDialog* GetWebViewFullScreenDialog();
    void HandleGorm();  // opens the app store, or offers to get it
};
