#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

WebViewMgr* WebViewMgr::GetInstance() {
    return singleton<WebViewMgr>();
}
bool WebViewMgr::ResetModuleData() {
    return true;
}
void WebViewMgr::SetWebViewType(int) {
    notBuiltYet("WebViewMgr::SetWebViewType");
}
void WebViewMgr::ShowDialogToggle() {
    notBuiltYet("WebViewMgr::ShowDialogToggle");
}
void WebViewMgr::delayHandleUrl(const std::string&) {}
void WebViewMgr::PageFinishLoadCallBack() {}
