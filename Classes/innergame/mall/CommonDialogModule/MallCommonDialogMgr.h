#pragma once

#include <deque>
#include <map>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Requests.h"
#include "engine/core/Object.h"

class AbstractDialog;
class MallBuildNewDialog;
class MallCanExpandDialog;
class MallLevelCustomerUnlockDialog;
class MallLevelUnlockDialog;
class MallLevelUpDialog;
class MallPrestigeLevelUpDialog;

// Congratulates the player on new levels of his malls: what each one brings has a window, and they come one by
// one.
class MallCommonDialogMgr : public IModuleMgr {
public:
    static MallCommonDialogMgr* GetInstance();
    MallCommonDialogMgr();
    ~MallCommonDialogMgr() override;
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return MallCommonDialogModule; }
    bool ResetModuleData() override;  // drops the windows that still wait

    void AddQueueDialog(AbstractDialog* dialog);  // shows an `IQueueDialog` once those before it are closed

    MallLevelUpDialog* GetMallLevelUpDialog();
    MallBuildNewDialog* GetMallBuildNewDialog();
    MallLevelUnlockDialog* GetMallLevelUnlockDialog();
    MallLevelCustomerUnlockDialog* GetMallLevelCustomerUnlockDialog(int customerId);
    MallPrestigeLevelUpDialog* GetMallPrestigeLevelUpDialog();
    MallCanExpandDialog* GetMallCanExpandDialog();

    // The goods that are on sale from that mall level on; null for none.
    const std::vector<int>* GetMallUnlockGoodsData(int level) const;

private:
    void levelChanged(engine::Object*);
    void prestigeChanged(engine::Object*);
    void dialogClosed(engine::Object*);
    void anyClosed(engine::Object*);
    void showNext();
    void findGoodsUnlocks();
    void findBranchUnlocks();

    std::map<int, std::vector<int>> goodsUnlocks_;  // by mall level
    std::map<int, int> branchUnlocks_;              // the mall that can be built from that level on
    std::deque<AbstractDialog*> queue_;
    AbstractDialog* shown_ = nullptr;  // until it begins to close
    Place place_;                      // where it was opened
    bool isShowing_ = false;
    engine::Ref<MallLevelUpDialog> levelUp_;
    engine::Ref<MallBuildNewDialog> buildNew_;
    engine::Ref<MallLevelUnlockDialog> goods_;
    engine::Ref<MallLevelCustomerUnlockDialog> customer_;
    engine::Ref<MallPrestigeLevelUpDialog> prestige_;
    engine::Ref<MallCanExpandDialog> canExpand_;
};
