#pragma once

#include <map>
#include <memory>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
#include "engine/core/Geometry.h"
#include "protocol/Items.records.h"
#include "protocol/Town.records.h"
#include "protocol/town/Building.records.h"

class AbstractDialog;
class BatchOperationDialog;
class BuildUpgradeDialog;
class MansionReputationDialog;
class MapItem;
class MapItemDialog;
class MapItemHandler;
class MapItemStatusController;
class MapItemTouch;
class OutMapItemMgr;
class TownNeighbour;
struct MansionNpcItemData;
struct tagBuilding_Client;

// Where a building that is put down comes from.
enum BuildingOrigin { BUILDING_FROM_SHOP = 1, BUILDING_FROM_BAG = 2, BUILDING_FROM_TOWN = 3 };

// Every building of the town on screen, the player's own or a visited one. Its functions are spread over
// MapItemMgr.cpp (loading and finding), MapItemView.cpp, MapItemRequests.cpp, MapItemAnswers.cpp,
// MapItemBatches.cpp, dialog/MapItemMgrDialogs.cpp and dialog/mansion/MapItemMgrMansion.cpp; what fingers do is in
// MapItemTouch.
class MapItemMgr : public IModuleMgr {
public:
    static MapItemMgr* getInstance();
    MapItemHandler* getHandler() const { return handler_.get(); }
    MapItemMgr();
    ~MapItemMgr() override;
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return MapItemModule; }
    bool ResetModuleData() override;

    // --- Showing a town: the player's own when no visited player is given. Its buildings come in batches, then
    // "loadMapItemComplete". If the player's own town is there already, it is only brought up to date.
    void InitMapData(const std::vector<PelkoProtocol::OneBuildingInfo>& buildings,
                     const std::vector<PelkoProtocol::BuildingExtraProp>& extras,
                     const std::vector<PelkoProtocol::Help>& helps, uint64_t visitedUid, int peopleCount);
    bool HasBeenInitMapItem() const { return wasLoaded_; }
    void ResetInitMapItem() { wasLoaded_ = false; }
    void InitMapItemEvent();
    void RemoveAllMapItemEvent();
    void showMapEffect() {}
    void addNeighbour(TownNeighbour* neighbour) { neighbours_.push_back(neighbour); }

    // --- Its items. Null where there is none.
    MapItem* addItemInMap(int buildingId, engine::Point tile, int direction, int level, int state, uint32_t uid,
                          int attachId, int leftTime);
    // A building that the player has not placed yet.
    MapItem* addItem(int buildingId, engine::Point tile, int direction, int state, uint32_t uid, int bagSeq,
                     int level);
    MapItem* addItemInWinCenter(int buildingId, int direction, int state, uint32_t uid, int bagSeq, int level);
    bool removeItemByTag(int tag, bool clearTiles);
    bool removeItemById(int buildingId);
    void removeAllItems();
    const std::vector<engine::Ref<MapItem>>& getAllMapItemInMap() const { return items_; }
    MapItem* getMapItemBySeqId(uint32_t uid) const;
    MapItem* ownItem(uint32_t uid) const;  // null while a friend's town is shown
    MapItem* getMapItemById(int buildingId) const;
    // Whether the player has sold it or put it into the bag, and only the answer is missing.
    static bool isLeaving(uint32_t uid);
    MapItem* getMapItemByTitleIndex(int tileIndex) const;
    MapItem* getValidFarmlandItem() const;
    bool hasEmptyFarmland() const { return getValidFarmlandItem(); }
    engine::Point getNearestRoad(engine::Point tile) const;  // (0, 0) without any road
    MapItem* getRandomRoad() const;
    engine::Point getCenterPosition();
    // How many buildings of each id stand wholly in an area.
    std::map<int, int> getBuildingOnMap(uint8_t x, uint8_t y, uint8_t width, uint8_t length);

    // --- Visits. The kinds of help are 1 production, 2 parking.
    bool isVisitorScene() const { return visitedUid_ != 0; }
    uint64_t getVisitorId() const { return visitedUid_; }
    bool canOperateInVisitor();
    bool canOperateInVisitorByHelp(int kind);
    void showHelpAlert(int kind, uint32_t uid);
    void updateItemHelpStatus();
    void showSeekHelpTopTip(bool show);
    void UpdateBuildingSubStatus(const std::vector<PelkoProtocol::Help>& helps);

    // --- How it looks.
    // The tips above buildings, cars, walkers and whatever else has one.
    void showMapItemsTop(bool show, bool force);
    bool areTopTipsShown() const { return tipsShown_; }
    void showProduceBuildingTopTip(bool show);
    bool GetIsFlat() const { return isFlat_; }
    void setFlat(bool flat);
    void switchFlat() { setFlat(!isFlat_); }  // buildings as flat as their ground, or upright again
    void refreshFlat();
    void setNeighboursShown(bool shown);
    void updateOutSideItemsPosByMapBlockChanged();  // called when the owned area has grown
    void refreshOutMapItem();
    void showBallon(bool show);  // the balloon outside the town's land
    void AddEffectById(int id);
    void RemoveEffectById(int id);

    // --- Who walks there.
    void createPeople(int heartCount);  // in a visited town the first `heartCount` carry a heart
    void removePeople();
    void updateMyHomeNPCById(int npcId);

    // --- Requests. The commands are those of the messages: PRODUCE_CMD, ACCELERATE_CMD, HELP_CMD, NPC_OP_CMD.
    // Where the tutorial takes an action over, nothing is sent.
    void sendCreateReq(int buildingId, engine::Point tile, int direction, int from, int bagSeq);
    void sendMoveReq(uint32_t uid, engine::Point tile, int direction);
    void sendDeleteReq(uint32_t uid, int from);
    void SendMoveMainItem(engine::Point tile);
    void sendBuildingUpgradeRequest(uint32_t uid, int payment);
    void sendBuildingProduceRequest(uint32_t uid, int command);              // production buildings, fruit trees
    void sendReplenishment(uint32_t uid);                                    // buys missing materials with gold
    void sendFarmlandProduceRequset(uint32_t uid, int command, int cropId);  // only for fields
    void sendBuildingAccelerateRequest(uint32_t key, int command);           // a building, a lot, a mall and so on
    void sendVisitorHelpRequest(uint32_t uid, int command, int operation);
    void sendFetchHelpInfoRequst(uint64_t ownerUid);
    void sendBuyPruduceTimes(uint32_t uid);  // buys more help for today, and helps that building
    void sendHeartOperationRequest(int npcId);
    void sendNPCperateResquest(int npcId, int command);
    void sendBatchHarvestRequest();
    void SendMainBuildingClothesRequest(int skinId);
    void SendGetMainBuildingClothes();
    void SendPrestigeExchangeRequest(int exchangeId, int times);
    void SendPrestigeTimeExchangeRequest();

    // --- Answers.
    void processCreateResponse(const PelkoProtocol::BuildingCreateRsp& answer);
    void processMoveResponse(const PelkoProtocol::OneBuildingInfo& building);
    void processDeleteResponse(uint32_t uid, int from);
    void processUpgradeResponse(uint32_t uid);
    void refusedBuildingOperation();  // the mansion stays where it was
    // One step of a production, a field or a tree.
    struct Produced {
        uint32_t uid = 0;
        int command = 0;
        int secondsLeft = 0;
        int cropId = 0;
        std::vector<PelkoProtocol::Item> items;
        bool isFoison = false;  // a bumper yield
    };
    void processProduceResponse(const Produced& produced);
    void processErrorResponse(uint32_t uid);
    void processAccelerateResponse(uint32_t uid);
    void prossVisitorHelpResponse(uint32_t uid, int state, int helpState, uint64_t helpingUid);
    void prossAcceptAllHelpResponse();
    void prossNPCOperateResponse(int npcId, int command);
    void processSetMainBuildingClothes(int skinId);
    void OnGetMainBuildingClothes(const PelkoProtocol::MainBuildingClothesInfo& clothes);
    void processPrestigeExchange(const PelkoProtocol::PrestigeExchangeRsp& answer);
    void processPrestigeExchangeTimes(const PelkoProtocol::PrestigeExchangeTimeRsp& answer);

    // --- Sowing field after field with one crop.
    int getChosenCrop() const { return chosenCrop_; }  // 0: nothing
    void forgetChosenCrop() { chosenCrop_ = 0; }
    void processEmptyFarmland();  // ends the sowing when there is no field left for it

    // --- Many at once. The commands are BUILDING_BATCH_OP_CMD.
    bool isBatchOp() const { return isBatchOp_; }
    void setBatchOpStatus(bool isBatchOp) { isBatchOp_ = isBatchOp; }
    void doProduceBatchOp(int command, const std::vector<uint32_t>& uids);
    void getCanOutputListProducingBuilding(std::vector<uint32_t>& uids);
    void getCanHelpListProducingBuilding(std::vector<uint32_t>& uids);
    // Buildings that wait for materials: those that the warehouse can supply, and those whose missing materials
    // have to be bought.
    void getCanSupplyListProducingBuilding(std::vector<uint32_t>& covered, std::vector<uint32_t>& toBuy,
                                           int& price);
    // How much of what the warehouse holds is for workshops that were tapped and wait for their answer.
    int getPromisedMaterial(int itemId);
    bool needHelpAcceptProduceBuilding();

    // --- Editing; see MapItemTouch.h.
    void onDoMapItemOperation(int operation);
    bool checkSelectedItemLayout(MapItem* item);

    // --- Windows.
    void showItemDialog(uint32_t uid, const tagBuilding_Client* building, int state, int leftTime,
                        uint64_t ownerUid);
    void showItemHelpDialog(uint32_t uid, const tagBuilding_Client* building, uint64_t ownerUid, int leftTime);
    void closeItemDialog();
    MapItemDialog* getMapItemDialogUI();
    void showBuildUpgradeDialog();  // tells the player that the mansion has grown
    void showBatchOpDialog();
    // The mansion's four pages.
    void showMansionDialog();
    void showMansionNpcDialog();
    void ShowMansionSkinDialog();
    void showMansionReputationDialog();
    AbstractDialog* getBuildUpgradeDialog();  // the first page
    AbstractDialog* getNPCDialog();           // the residents' page
    MansionReputationDialog* getReputationDlg();
    void FreshMansionSkinDialog();
    void showNPCInfoDialog(const MansionNpcItemData& npc);
    void setNPCInfoDialogTouchEnabled(bool enabled);  // for the residents' list below that dialog

    // Asks for the diamonds once more when no answer comes.
    void processReSendDiamondRequest();
    void removeReSendDiamondRequest();
    void setShowGuestNoticeDialogFlag(bool show);
    void addNotify();  // sets reminders of what gets ready

private:
    // Whether the player's own town is on the map, with each building where the server has it. They differ if an
    // answer was lost with the connection.
    bool standsAs(const std::vector<PelkoProtocol::OneBuildingInfo>& buildings) const;
    void loadStep();
    void updateInPlace();
    int experienceOf(uint32_t uid) const;
    void letPeopleIn();
    void finishLoading();
    void scaleChanged(engine::Object* payload);

    MapItem* _createMapItem(const tagBuilding_Client* building, engine::Point tile, int direction, int level,
                            int state, uint32_t uid, int attachId, int leftTime);
    bool helpIsActive();
    void placeInHand(MapItem* item, const PelkoProtocol::BuildingCreateRsp& answer);
    void placeOnItsOwn(const PelkoProtocol::BuildingCreateRsp& answer);
    bool _canContinuousBuild(MapItem* item, engine::Point& tile);
    void mansionLooksAnew();

    std::unique_ptr<MapItemHandler> handler_;
    engine::Ref<MapItemTouch> touch_;
    engine::Ref<OutMapItemMgr> outside_;
    engine::Ref<MapItemStatusController> statusController_;
    std::vector<TownNeighbour*> neighbours_;

    std::vector<engine::Ref<MapItem>> items_;
    std::vector<PelkoProtocol::OneBuildingInfo> buildings_;
    std::vector<PelkoProtocol::BuildingExtraProp> extras_;
    std::vector<PelkoProtocol::Help> helps_;
    size_t loaded_ = 0;  // how many buildings are on the map already
    bool hasPeople_ = false;
    uint64_t visitedUid_ = 0;
    int peopleCount_ = 0;
    Timer loadTimer_, diamondTimer_;
    int chosenCrop_ = 0;
    bool wasLoaded_ = false, helpActive_ = false, isFlat_ = false, isBatchOp_ = false;
    bool tipsShown_ = true, produceTipsShown_ = true, guestNoticeShown_ = true;
};

engine::Point tileOf(const PelkoProtocol::OneBuildingInfo& building);

inline MapItemMgr* townItems() {
    return MapItemMgr::getInstance();
}
