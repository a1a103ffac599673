/*
 * Hands out the web view manager, which has no dialogs. Setting a type or toggling calls
 * notBuiltYet, while loading pages and handling addresses do nothing.
 */
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

WebViewMgr* WebViewMgr::GetInstance() {
    return singleton<WebViewMgr>();
}
bool WebViewMgr::ResetModuleData() {
    return true;
}
// Null, as for the full screen dialog, so callers must test it even after ShowDialogToggle.
AbstractDialog* WebViewMgr::GetWebViewDialog() {
    return nullptr;
}
AbstractDialog* WebViewMgr::GetWebViewFullScreenDialog() {
    return nullptr;
}
void WebViewMgr::HandleGorm() {}
void WebViewMgr::SetWebViewType(int) {
    notBuiltYet("WebViewMgr::SetWebViewType");
}
void WebViewMgr::ShowDialogToggle() {
    notBuiltYet("WebViewMgr::ShowDialogToggle");
}
void WebViewMgr::delayHandleUrl(const std::string&) {}
void WebViewMgr::PageFinishLoadCallBack() {}
void WebViewMgr::preLoadPage() {}
void WebViewMgr::setFullScreenURL(const std::string&) {}
void WebViewMgr::preOpenFullScreenPirn() {}
