#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/DataModule/MallData.h"

// Visits to friends' malls.
class MallFriendsMgr : public IModuleMgr {
public:
    static MallFriendsMgr* GetInstance();
    int GetModuleType() override { return MallFriendsModule; }
    bool ResetModuleData() override;

    // The friend's malls, and what stands in the one that is shown.
    void setOtherMallList(const PelkoProtocol::MallList& malls);
    void updateCurrentMallInfo(const PelkoProtocol::Mall& mall) { shown_ = MallInfo(mall); }
    const std::vector<PelkoProtocol::SimpleMall>& getFriendMallList() const { return malls_; }
    const MallInfo& GetCurrentMallInfo() const { return shown_; }
    int GetCurrentMallLevel() const { return level_; }

    void ShowMallFriendUI(bool show);  // the HUD of a visit
    void ShowMallFriendDialog(bool show);
    void closeBranchDialog();

private:
    int level_ = 0;
    std::vector<PelkoProtocol::SimpleMall> malls_;
    MallInfo shown_;
};
