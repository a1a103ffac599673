#pragma once

#include <cstdint>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"

class ShelfInfoDialog;
class ShelfSmallUpgradeDialog;
class ShelfUpgradeDialog;
class ShelfUpgradeListDialog;
struct tagMallItemLevel_Client;

namespace PelkoProtocol {
struct MallQueueInfo;
struct UpgradeItemRsp;
}  // namespace PelkoProtocol

// A shelf as its window shows it.
struct ShelfToShow {
    int itemId = 0;
    int seq = 0;
    int level = 0;
    int goods = 0;
    int mostGoods = 0;
    int supplyValue = 0;
    int skinId = 0;
};

// A queue for upgrades of shelves. Each upgrade keeps it busy for a while.
struct ShelfQueue {
    uint8_t id = 0;
    int64_t end = 0;  // steady seconds; 0 while it is free

    int secondsLeft() const;
};

// Upgrades of shelves, and the queues in which they take their time.
class ShelfUpgradeMgr : public IModuleMgr {
public:
    static ShelfUpgradeMgr* GetInstance();
    ShelfUpgradeMgr();
    ~ShelfUpgradeMgr() override;
    bool Init() override;
    int GetModuleType() override { return ShelfUpgradeModule; }
    bool ResetModuleData() override;

    // --- The queues. They count down only in the mall scene. "EVENT_MALL_QUEUE_NUM_CHANGED" is fired when one is
    // opened, and when one becomes free or busy.

    void addTimer();
    void removeTimer();
    const std::vector<ShelfQueue>& getQueueListData() const { return queues_; }
    int getOpenQueueNum() const { return static_cast<int>(queues_.size()); }
    int getBusyQueueNum() const;

    void SendOpenShelfReq(int queueId);
    void SendAcceShelfReq(int queueId);

    // --- Upgrades.

    static bool IsThingEnough(const tagMallItemLevel_Client& level);  // all materials are in the warehouse
    void SendUpgradeShelfReq(int mallId, int itemType, int seq, int level);

    // --- Windows.

    void ShowShelfListDialog();  // the queues
    void ShowShelfInfoDialog(const ShelfToShow& shelf);
    void ShowShelfUpgradeDialog(const ShelfToShow& shelf);       // for a level that takes materials
    void ShowSmallShelfUpgradeDialog(const ShelfToShow& shelf);  // for one that takes none

    // --- Answers.

    void OnFetchShelfListRep(const PelkoProtocol::MallQueueInfo& answer);
    void OnOpenShelfRep(int queueId);
    void OnAcceShelfRep(int queueId);
    void OnUpgradeShelfRep(const PelkoProtocol::UpgradeItemRsp& answer);

private:
    void ownMallEntered(engine::Object*);
    void tick();
    void queuesChanged();

    engine::Ref<ShelfInfoDialog> info_;
    engine::Ref<ShelfUpgradeDialog> upgrade_;
    engine::Ref<ShelfSmallUpgradeDialog> smallUpgrade_;
    engine::Ref<ShelfUpgradeListDialog> list_;
    std::vector<ShelfQueue> queues_;
    bool isFetched_ = false;
    Timer timer_;
};

inline ShelfUpgradeMgr* upgrades() {
    return ShelfUpgradeMgr::GetInstance();
}
