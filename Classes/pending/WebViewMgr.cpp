#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"

#include "Classes/framework/Singleton.h"

WebViewMgr* WebViewMgr::GetInstance() {
    return singleton<WebViewMgr>();
}
bool WebViewMgr::ResetModuleData() {
    return true;
}
