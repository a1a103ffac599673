#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"

#include "Classes/framework/Singleton.h"

WebViewMgr* WebViewMgr::GetInstance() {
    return singleton<WebViewMgr>();
}
bool WebViewMgr::ResetModuleData() {
    return true;
}
AbstractDialog* WebViewMgr::GetWebViewDialog() {
    return nullptr;
}
AbstractDialog* WebViewMgr::GetWebViewFullScreenDialog() {
    return nullptr;
}
void WebViewMgr::HandleGorm() {}
