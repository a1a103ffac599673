#pragma once

#include <string>

#include "Classes/framework/IModuleMgr.h"

class WebViewMgr : public IModuleMgr {
public:
    static WebViewMgr* GetInstance();
    int GetModuleType() override { return WebViewModule; }
    bool ResetModuleData() override;

    void SetWebViewType(int type);  // 0 activities, 1 home page
    void ShowDialogToggle();

    // Follows a link into the game, soon.
    void delayHandleUrl(const std::string& url);
    void PageFinishLoadCallBack();
};
