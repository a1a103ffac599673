/*
 * Keeps one QuestUI for the quest manager and answers the other quest calls without sending or
 * storing anything.
 */
#include "Classes/funcmodules/QuestModule/QuestMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

QuestMgr* QuestMgr::GetInstance() {
    return singleton<QuestMgr>();
}
// A second call keeps the QuestUI that is there. Until the first call getQuestUI has none to
// return.
void QuestMgr::initUI() {
    if (!ui_) ui_ = QuestUI::create();
}
QuestUI* QuestMgr::getQuestUI() {
    return ui_;
}
void QuestMgr::SendFinishCondRequest(int) {}
void QuestMgr::SendDiscountFetchMsg(engine::Object*) {
    notBuiltYet("QuestMgr::SendDiscountFetchMsg");
}
void QuestUI::showTableView(bool) {}
void QuestMgr::SendDiscountFetchRequest() {}
void QuestMgr::SetBackOrForgroundTime(bool) {}
void QuestMgr::SetQuestNodeComplete(int) {}
// Stays false even after SetQuestNodeComplete, which records no node.
bool QuestMgr::IsNodesAllCompleted(int) {
    return false;
}
void QuestMgr::ClickQuestItem(const tagQuestDisplayInfo&) {}
AbstractDialog* QuestMgr::getQuestDialog() {
    return nullptr;
}
