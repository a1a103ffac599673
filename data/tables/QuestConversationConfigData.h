#pragma once

#include "data/Table.h"
#include "data/tables/Quests.records.h"

// What the townspeople say before a quest.
class QuestConversationConfigData {
public:
    int Load() { return tables::load(lines_); }
    // The quest's lines, in the order in which they are spoken.
    auto getQuestConversationConfigByQuest(int questId) const { return lines_.startingWith(questId); }

private:
    tables::Table<tagQuestDialog_Client> lines_;
};
