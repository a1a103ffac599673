#pragma once

#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "Classes/funcmodules/QuestModule/QuestDisplayInfo.h"
#include "Classes/funcmodules/QuestModule/QuestUI.h"

class AbstractDialog;

// The player's quests, and rewards for spending.
class QuestMgr : public engine::Object {
public:
    static QuestMgr* GetInstance();

    void initUI();  // puts the column into the HUD
    QuestUI* getQuestUI();

    // Tells the server that the player did what a quest may wait for.
    void SendFinishCondRequest(int condition);
    // Fills that condition at once in what is shown here.
    void SetQuestNodeComplete(int condition);
    bool IsNodesAllCompleted(int questId);

    void ClickQuestItem(const tagQuestDisplayInfo& quest);  // opens its dialog
    AbstractDialog* getQuestDialog();

    PelkoProtocol::DiscountTaskList& getDiscountList() { return discounts_; }
    void SendDiscountFetchMsg(engine::Object* sender);
    // The next list opens the reward dialog.
    void setPopRewardDialog(bool pops) { popsRewardDialog_ = pops; }

    void SendDiscountFetchRequest();
    void SetBackOrForgroundTime(bool toBackground);

private:
    engine::Ref<QuestUI> ui_;
    PelkoProtocol::DiscountTaskList discounts_;
    bool popsRewardDialog_ = false;
};
