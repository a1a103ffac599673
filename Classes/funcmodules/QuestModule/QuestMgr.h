#pragma once

#include <map>

#include "Classes/framework/Timer.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/QuestModule/QuestDisplayInfo.h"
#include "Classes/funcmodules/QuestModule/QuestLog.h"
#include "Classes/funcmodules/QuestModule/QuestUI.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"

class AbstractDialog;
class GraphicalDialog;
class QuestCompleteDialog;
class QuestDialog;
class RewardDialog;

// The player's quests, and rewards for spending. The server counts what has been done. This class decides which
// quests to ask for, and reports what the server can't see.
class QuestMgr : public engine::Object {
public:
    static QuestMgr* GetInstance();
    QuestMgr();
    ~QuestMgr() override;
    bool Init();

    void initUI();  // puts the column into the HUD
    QuestUI* getQuestUI() { return ui_; }
    void SetBackOrForgroundTime(bool toBackground);

    // --- Data.
    // Leaves `progress` alone when the quest isn't running.
    void GetQuestProgress(int questId, PelkoProtocol::QuestProgress& progress) const;
    int GetQuestStatus(const PelkoProtocol::QuestProgress& progress) const { return QuestLog::statusOf(progress); }
    bool IsNodesAllCompleted(int questId) const;
    bool QuestCompleted(int questId) const { return log_.isCompleted(questId); }
    bool QuestAccepeted(int questId) const { return log_.find(questId); }
    static bool IsTimeLimitQuest(int questId);

    // --- Requests.
    void SendFetchMsg(engine::Object* sender);
    void SendAcceptMsg(int questId);
    void TryToAcceptQuest(int questId) { SendAcceptMsg(questId); }
    void TryToAcceptQuestList(engine::Object* = nullptr);
    void SendCompleteMsg(int questId);
    void SendQuickCompleteNode(int questId, int nodeIndex);
    // Some quests depend on whether the player has certain things. Asks the server which of them he has.
    void SendGetAccConditionItemInfoQuest();
    // Tells the server that the player did what a quest may wait for. It may be called each time: nothing is sent
    // if no quest waits for that.
    void SendFinishCondRequest(int condition);
    // Shows that condition as met at once, without waiting for the server.
    void SetQuestNodeComplete(int condition);

    // --- Windows.
    void ClickQuestItem(const tagQuestDisplayInfo& quest);  // opens its dialog; a new one may begin with a talk
    QuestDialog* getQuestDialog();
    void popQuestDialog(bool show);
    void showCompleteDialog(int questId);
    void showGraphicalDialog(bool show, int nodeType);
    RewardDialog* getRewardDialog();
    void popRewardDialog(bool show);

    // --- Rewards for spending. Once received, `iRestSecs` is the time at which the task ends.
    PelkoProtocol::DiscountTaskList& getDiscountList() { return discounts_; }
    void SendDiscountFetchRequest();
    void SendDiscountFetchMsg(engine::Object* sender);
    // Whether the next list of tasks opens the reward dialog.
    void setPopRewardDialog(bool pops) { popsRewardDialog_ = pops; }
    void setDiscountSeletedTaskId(int taskId) { selectedTask_ = taskId; }
    void collectDiscount(int taskId);

    void NotifyQuestDisplayStatus();  // fills the column anew

    // --- Answers.
    void fetched(const PelkoProtocol::QuestInfo& quests);
    void accepted(const PelkoProtocol::QuestInfo& quests);
    void CompleteQuest(const PelkoProtocol::QuestInfo& quests);
    void ClickQuest(int questId);
    void progressed(const PelkoProtocol::QuestProgressList& quests);
    void thingsChecked(const PelkoProtocol::CheckItemList& things);
    void discountsFetched(const PelkoProtocol::DiscountTaskList& tasks);
    void setDiscountTaskList(const PelkoProtocol::DiscountTaskList& tasks);
    void discountRewarded(int result);

private:
    void startCountdowns();
    std::vector<tagQuestDisplayInfo> displayed() const;
    bool ProgressUpdated(int questId) const;
    void openTimer();
    void _onTimer();
    void UpdateEnterBtnState(const PelkoProtocol::DiscountTaskList& before);

    QuestLog log_;
    PelkoProtocol::QuestProgressList shown_;  // what the column showed last
    std::vector<tagQuestDisplayInfo> display_;
    std::map<int, Countdown> ends_;  // of the quests that have a time limit
    std::set<int> owned_;            // things without which some quests don't begin
    Timer timer_;

    PelkoProtocol::DiscountTaskList discounts_;
    bool popsRewardDialog_ = false;
    int selectedTask_ = -1;

    engine::Ref<QuestUI> ui_;
    engine::Ref<QuestDialog> dialog_;
    engine::Ref<QuestCompleteDialog> completeDialog_;
    engine::Ref<GraphicalDialog> graphicalDialog_;
    engine::Ref<RewardDialog> rewardDialog_;
};

inline QuestMgr* quests() {
    return QuestMgr::GetInstance();
}
