#include "Classes/funcmodules/QuestModule/QuestMgr.h"

#include "Classes/framework/Singleton.h"

QuestMgr* QuestMgr::GetInstance() {
    return singleton<QuestMgr>();
}
void QuestMgr::SendDiscountFetchRequest() {}
void QuestMgr::SetBackOrForgroundTime(bool) {}
