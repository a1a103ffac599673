#pragma once

#include <set>

#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "net/MsgHander.h"

// The quests' requests out, their answers in.
class QuestHandler : public GamePlay::MsgHander {
public:
    QuestHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchRequest();
    void SendAcceptRequest(int questId);
    void SendCompleteRequest(int questId);
    void sendClickRequest(int questId);
    void SendQuickCompleteNode(int questId, int nodeIndex);
    void SendFinishCondRequest(int condition);
    void SendDiscountFetchRequest();
    void sendRewardDiscountRequest(int taskId);
    // Which of these things the player has.
    void SendGetAccConditionItemInfoQuest(const std::set<int>& things);
};
