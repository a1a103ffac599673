#pragma once

#include <map>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"
#include "protocol/Town.records.h"

class MapItem;
class MapItemTouch;
struct tagBuilding_Client;

class MapItemMgr : public IModuleMgr {
public:
    static MapItemMgr* getInstance();
    MapItemMgr();
    ~MapItemMgr() override;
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
    void showMansionDialog();
    bool canOperateInVisitorByHelp(int kind);  // 1 production, 2 parking
    void showHelpAlert(int kind, uint32_t uid);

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

    // --- The town's items.
    MapItem* addItemInMap(int buildingId, engine::Point tile, int direction, int level, int state, uint32_t uid,
                          int attachId, int leftTime);
    // A building that the player has not placed yet, in the middle of the window.
    MapItem* addItemInWinCenter(int buildingId, int direction, int state, uint32_t uid, int bagSeq, int level);
    bool removeItemByTag(int tag, bool clearTiles);
    std::vector<MapItem*> getAllMapItemInMap();
    engine::Point getCenterPosition();
    // How many of which kind stand wholly in an area.
    std::map<int, int> getBuildingOnMap(uint8_t x, uint8_t y, uint8_t width, uint8_t length);
    void setFlat(bool flat);
    void refreshFlat();

    // --- Editing; see MapItemTouch.h.
    void onDoMapItemOperation(int operation);
    bool checkSelectedItemLayout(MapItem* item);
    void forgetChosenCrop();
    void sendCreateReq(int buildingId, engine::Point tile, int direction, int from, int bagSeq);
    void sendMoveReq(uint32_t uid, engine::Point tile, int direction);
    void sendDeleteReq(uint32_t uid, int from);
    void sendVisitorHelpRequest(uint32_t key, int command, int operation);
    void processDeleteResponse(uint32_t uid, int from);

private:
    MapItem* add(int buildingId, engine::Point tile, int direction, int level, int state, uint32_t uid,
                 bool check);

    engine::Ref<MapItemTouch> touch_;
    std::vector<engine::Ref<MapItem>> items_;
    bool isFlat_ = false;
};
