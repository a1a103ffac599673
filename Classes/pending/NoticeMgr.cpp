/*
 * Hands out the shared notice manager; fetching a notice does nothing.
 */
#include "Classes/funcmodules/NoticeModule/NoticeMgr.h"

#include "Classes/framework/Singleton.h"

NoticeMgr* NoticeMgr::GetInstance() {
    return singleton<NoticeMgr>();
}
bool NoticeMgr::ResetModuleData() {
    return true;
}
void NoticeMgr::FetchNotice(engine::Object*) {}
