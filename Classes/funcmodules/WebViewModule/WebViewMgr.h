#pragma once

#include <string>

#include "Classes/framework/IModuleMgr.h"

class WebViewMgr : public IModuleMgr {
public:
    static WebViewMgr* GetInstance();
    int GetModuleType() override { return WebViewModule; }
    bool ResetModuleData() override;

    // Follows a link into the game, soon.
    void delayHandleUrl(const std::string& url);
    void PageFinishLoadCallBack();
};
