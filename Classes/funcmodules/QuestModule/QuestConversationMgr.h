#pragma once

#include "engine/core/Object.h"

class QuestConversationDialog;

// What townspeople say the first time that a quest is opened.
class QuestConversationMgr {
public:
    static QuestConversationMgr* getInstance();
    QuestConversationMgr();
    ~QuestConversationMgr();

    bool hasConversation(int questId) const;
    void startConversation(int questId);
    // Opens the quest that was talked about.
    void endConversation();
    // Forgets that quest when its player has gone, so that it doesn't open at the end of the talk.
    void forgetConversation();

private:
    engine::Ref<QuestConversationDialog> dialog_;
    int questId_ = 0;
};
