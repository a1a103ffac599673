/*
 * Declares the manager for visits, which owns the visit's HUD and both windows and hands out the
 * friend's data by reference.
 */
#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/DataModule/MallData.h"
#include "engine/core/Object.h"

class MallBranchDialog;
class MallFriendDialog;
class MallFriendUI;

// Visits to friends' malls.
class MallFriendsMgr : public IModuleMgr {
public:
    static MallFriendsMgr* GetInstance();
    MallFriendsMgr();
    ~MallFriendsMgr() override;
    int GetModuleType() override { return MallFriendsModule; }

    // --- The friend's malls, and what stands in the one that is shown.

    void setOtherMallList(const PelkoProtocol::MallList& malls);
    void updateCurrentMallInfo(const PelkoProtocol::Mall& mall);
    // The reference shows the manager's own list, so the next setOtherMallList changes what the
    // caller sees.
    const std::vector<PelkoProtocol::SimpleMall>& getFriendMallList() const { return malls_; }
    const MallInfo& GetCurrentMallInfo() const { return shown_; }
    int GetCurrentMallLevel() const { return level_; }

    // --- The HUD of a visit.

    MallFriendUI* GetMallFriendUI();  // never null
    // Does nothing if the HUD is already in the wanted state.
    void ShowMallFriendUI(bool show);
    bool IsShowing() const { return isShown_; }

    // --- Windows.

    void showBranchDialog();
    void closeBranchDialog();
    void ShowMallFriendDialog(bool show);

private:
    int level_ = 0;
    std::vector<PelkoProtocol::SimpleMall> malls_;
    MallInfo shown_;
    bool isShown_ = false;
    // Null until GetMallFriendUI first needs it; go through that method instead of reading this
    // directly.
    engine::Ref<MallFriendUI> ui_;
    engine::Ref<MallBranchDialog> branches_;
    engine::Ref<MallFriendDialog> friends_;
};
