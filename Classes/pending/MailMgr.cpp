#include "Classes/funcmodules/MailModule/MailMgr.h"

#include "Classes/framework/Singleton.h"

MailMgr* MailMgr::GetInstance() {
    return singleton<MailMgr>();
}
bool MailMgr::ResetModuleData() {
    return true;
}
