/*
 * Hands out the shared MailMgr, which counts 0 mails; its window goes to notBuiltYet, and asking
 * for new mail sends nothing.
 */
#include "Classes/funcmodules/MailModule/MailMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MailMgr* MailMgr::GetInstance() {
    return singleton<MailMgr>();
}
bool MailMgr::ResetModuleData() {
    return true;
}
void MailMgr::showMailDialog(bool) {
    notBuiltYet("MailMgr::showMailDialog");
}
void MailMgr::SendFetchHasNew(engine::Object*) {}
int MailMgr::GetMailNum() {
    return 0;
}
