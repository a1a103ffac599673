#pragma once

#include <string>

#include "Classes/framework/IModuleMgr.h"

class AbstractDialog;

class WebViewMgr : public IModuleMgr {
public:
    static WebViewMgr* GetInstance();
    int GetModuleType() override { return WebViewModule; }
    bool ResetModuleData() override;

    AbstractDialog* GetWebViewDialog();
    AbstractDialog* GetWebViewFullScreenDialog();
    void HandleGorm();              // opens the app store, or offers to get it
    void SetWebViewType(int type);  // 0 activities, 1 home page
    void ShowDialogToggle();
    void preLoadPage();  // so that the page is there when its window opens

    // The page that covers the screen, once a day. An empty address: there is none.
    void setFullScreenURL(const std::string& address);
    void preOpenFullScreenPirn();

    // Follows a link into the game, soon.
    void delayHandleUrl(const std::string& url);
    void PageFinishLoadCallBack();
};
