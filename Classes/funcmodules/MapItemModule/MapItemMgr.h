#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"
#include "protocol/Town.records.h"

class MapItemDialog;
struct tagBuilding_Client;

class MapItemMgr : public IModuleMgr {
public:
    static MapItemMgr* getInstance();
    int GetModuleType() override { return MapItemModule; }
    bool ResetModuleData() override;

    // The tips above buildings, cars, walkers and whatever else has one.
    void showMapItemsTop(bool show, bool force);
    void SendMoveMainItem(engine::Point tile);  // asks the server to move the mansion there

    void updateOutSideItemsPosByMapBlockChanged();  // the owned area has grown

    // --- What a tap on an item leads to. The commands are PRODUCE_CMD.
    void sendBuildingProduceRequest(uint32_t uid, int command);
    void sendFarmlandProduceRequset(uint32_t uid, int command, int cropId);  // fields and fruit trees
    int getChosenCrop();          // what empty fields are sown with at the moment; 0: nothing
    void processEmptyFarmland();  // a field took it
    void showItemDialog(uint32_t uid, const tagBuilding_Client* building, int state, int leftTime,
                        uint64_t ownerUid);
    void showItemHelpDialog(uint32_t uid, const tagBuilding_Client* building, uint64_t ownerUid, int leftTime);
    void closeItemDialog();
    MapItemDialog* getMapItemDialogUI();
    void showBuildUpgradeDialog();  // the mansion has grown
    void showMansionDialog();
    bool canOperateInVisitorByHelp(int kind);  // 1 production, 2 parking
    void showHelpAlert(int kind, uint32_t uid);

    // --- What the dialogs ask for.
    void sendBuildingAccelerateRequest(uint32_t uid, int command);  // ACCELERATE_CMD
    void sendReplenishment(uint32_t uid);                           // the missing materials for gold
    void sendVisitorHelpRequest(uint32_t uid, int command, int operation);
    void sendBuyPruduceTimes(uint32_t uid);  // more help today, and the first of it there
    void sendBatchHarvestRequest();

    // --- Many at once. The commands are BUILDING_BATCH_OP_CMD.
    void doProduceBatchOp(int command, const std::vector<uint32_t>& uids);
    void getCanOutputListProducingBuilding(std::vector<uint32_t>& uids);
    // Those that wait for materials: what the warehouse covers, and what needs gold for the rest.
    void getCanSupplyListProducingBuilding(std::vector<uint32_t>& covered, std::vector<uint32_t>& toBuy,
                                           int& price);
    bool needHelpAcceptProduceBuilding();

    bool GetIsFlat() const { return isFlat_; }
    void switchFlat();  // buildings as flat as their ground, or upright again
    void showBatchOpDialog();
    void showMansionNpcDialog();

    // Shows a town: the own one when no visited player is given.
    void InitMapData(const std::vector<PelkoProtocol::OneBuildingInfo>& buildings,
                     const std::vector<PelkoProtocol::BuildingExtraProp>& extras,
                     const std::vector<PelkoProtocol::Help>& helps, uint64_t visitedUid, int peopleCount);
    bool HasBeenInitMapItem();
    bool isVisitorScene();
    void InitMapItemEvent();
    void RemoveAllMapItemEvent();
    void showMapEffect();

    // Asks for the diamonds once more when no answer comes.
    void processReSendDiamondRequest();
    void removeReSendDiamondRequest();
    void setShowGuestNoticeDialogFlag(bool show);
    void addNotify();  // reminders of what gets ready

private:
    bool isFlat_ = false;
};
