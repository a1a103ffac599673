#pragma once

#include <span>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/SevenGoalModule/SevenGoal.records.h"

class SevenGoalDialog;

// A new player's first week: each day opens a few goals with a reward each, and one more for all of them.
class SevenGoalMgr : public IModuleMgr {
public:
    static SevenGoalMgr* GetInstance();
    SevenGoalMgr();
    ~SevenGoalMgr() override;
    int GetModuleType() override { return SevenGoalModule; }

    void sendFetchSevenGoalInfoReq();  // the answer opens the dialog
    void sendFetchGoalRewardReq(int day);
    void sendFetchSubGoalRewardReq(int subGoalId);

    // The days from the first one on; none while the dialog is closed.
    std::span<const PelkoProtocol::GoalInfo> goals() const { return goals_; }
    const PelkoProtocol::GoalInfo* goalOf(int day) const;  // null for a day that isn't there
    void updateDayListView(int day);                       // turns the window to that day
    void clearData() { goals_.clear(); }

    // --- Answers.
    void onFetchSevenGoalInfoRsp(std::span<const PelkoProtocol::GoalInfo> goals);
    void onFetchGoalRewardRsp(int day);
    void onFetchSubGoalRewardRsp(int subGoalId);

private:
    void refresh(int day);

    engine::Ref<SevenGoalDialog> dialog_;
    std::vector<PelkoProtocol::GoalInfo> goals_;
};

inline SevenGoalMgr* firstWeek() {
    return SevenGoalMgr::GetInstance();
}
