#include "Classes/funcmodules/QuestModule/QuestConversationMgr.h"

#include <utility>

#include "Classes/framework/AssistTouchLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/QuestModule/UI/QuestConversationDialog.h"
#include "Classes/funcmodules/QuestModule/UI/QuestDialog.h"
#include "data/ConfigMgr.h"
#include "data/tables/QuestConversationConfigData.h"

QuestConversationMgr* QuestConversationMgr::getInstance() {
    return singleton<QuestConversationMgr>();
}
QuestConversationMgr::QuestConversationMgr() = default;
QuestConversationMgr::~QuestConversationMgr() = default;

bool QuestConversationMgr::hasConversation(int questId) const {
    return !config<QuestConversationConfigData>().getQuestConversationConfigByQuest(questId).empty();
}

void QuestConversationMgr::startConversation(int questId) {
    MainUIMgr::getInstance()->leave();
    LayerManager::getInstance()->getAssistTouchLayer()->setLock(true);
    QuestMgr::GetInstance()->popQuestDialog(false);
    questId_ = questId;
    madeOnce(dialog_)->setQuestID(questId);
    dialog_->show(true);
}

void QuestConversationMgr::endConversation() {
    const int questId = std::exchange(questId_, 0);
    if (!questId) return;
    QuestMgr::GetInstance()->getQuestDialog()->setQuestID(questId);
    QuestMgr::GetInstance()->popQuestDialog(true);
    LayerManager::getInstance()->getAssistTouchLayer()->setLock(false);
    MainUIMgr::getInstance()->enter();
}

void QuestConversationMgr::forgetConversation() {
    if (std::exchange(questId_, 0)) LayerManager::getInstance()->getAssistTouchLayer()->setLock(false);
}
