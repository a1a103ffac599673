/*
 * Runs the talk that comes before a quest's window. Starting it clears away the main UI and the
 * quest window and locks the assist touch layer; ending it undoes this and opens the quest. The
 * remembered quest ID, 0 for none, ties the two together.
 */
#include "Classes/funcmodules/QuestModule/QuestConversationMgr.h"

#include <utility>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/QuestModule/UI/QuestConversationDialog.h"
#include "Classes/funcmodules/QuestModule/UI/QuestDialog.h"
#include "data/ConfigMgr.h"
#include "data/tables/QuestConversationConfigData.h"
#include "engine/core/Singleton.h"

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
    layers()->getAssistTouchLayer()->setLock(true);
    quests()->popQuestDialog(false);
    questId_ = questId;
    madeOnce(dialog_)->setQuestID(questId);
    dialog_->show(true);
}

void QuestConversationMgr::endConversation() {
    // The ID is cleared first, so a second call, or one after forgetConversation, does nothing.
    const int questId = std::exchange(questId_, 0);
    if (!questId) return;
    quests()->getQuestDialog()->setQuestID(questId);
    quests()->popQuestDialog(true);
    layers()->getAssistTouchLayer()->setLock(false);
    MainUIMgr::getInstance()->enter();
}

void QuestConversationMgr::forgetConversation() {
    // Unlocks only if a talk was pending, because endConversation will then return early and not
    // do it.
    if (std::exchange(questId_, 0)) layers()->getAssistTouchLayer()->setLock(false);
}
