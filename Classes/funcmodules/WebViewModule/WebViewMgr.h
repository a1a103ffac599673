#pragma once

#include <string>

#include "Classes/framework/IModuleMgr.h"

class AbstractDialog;
class WebViewDialog;
class WebViewFullScreenDialog;

enum WEB_VIEW_TYPE { WEB_VIEW_ACTIVITIES = 0, WEB_VIEW_HOME_PAGE = 1 };

// Web pages inside the game, and their links back into it.
class WebViewMgr : public IModuleMgr {
public:
    static WebViewMgr* GetInstance();
    WebViewMgr();
    ~WebViewMgr() override;
    bool Init() override;
    int GetModuleType() override { return WebViewModule; }
    bool ResetModuleData() override;

    AbstractDialog* GetWebViewDialog();
    AbstractDialog* GetWebViewFullScreenDialog();
    void HandleGorm();  // opens the app store, or offers to get it
    void SetWebViewType(int type) { type_ = type; }
    int GetWebViewType() const { return type_; }
    void ShowDialogToggle();
    void preLoadPage();  // so that the page is there when its window opens

    // The page that covers the screen, once a day. An empty address: there is none.
    void setFullScreenURL(const std::string& address) { fullScreenUrl_ = address; }
    void preOpenFullScreenPirn();

    // Follows a link into the game a moment later, because a page can't be closed from within its own call.
    void delayHandleUrl(const std::string& url);
    void followAtHome(const std::string& url) { urlForHome_ = url; }  // once the player is at home
    void PageFinishLoadCallBack();

private:
    void openSpecialUrl(const std::string& url);
    void townIsThere(engine::Object*);

    int type_ = WEB_VIEW_ACTIVITIES;
    std::string fullScreenUrl_, urlForHome_;
    engine::Ref<WebViewDialog> dialog_;
    engine::Ref<WebViewFullScreenDialog> fullScreen_;
};
