#pragma once

#include <set>

#include "Classes/funcmodules/QuestModule/Quest.records.h"

// Sends the requests about quests, and receives the answers.
struct QuestHandler {
    static void SendFetchRequest();
    static void SendAcceptRequest(int questId);
    static void SendCompleteRequest(int questId);
    static void sendClickRequest(int questId);
    static void SendQuickCompleteNode(int questId, int nodeIndex);
    static void SendFinishCondRequest(int condition);
    static void SendDiscountFetchRequest();
    // Asks which of these things the player has.
    static void SendGetAccConditionItemInfoQuest(const std::set<int>& things);
};
