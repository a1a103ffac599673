#pragma once

#include <map>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"

class MallMapItem;
struct MallInfo;

namespace PelkoProtocol {
struct UpgradeItemRsp;
}

// What the menu of a thing offers.
enum MALL_ITEM_OPERATION {
    MALL_ITEM_CONFIRM = 1,
    MALL_ITEM_CANCEL = 2,
    MALL_ITEM_ROTATE = 3,
    MALL_ITEM_SELL = 4,
    MALL_ITEM_GATHER = 5,
    MALL_ITEM_UNLOAD_SKIN = 6,
};

// What stands in the mall, and the customers who walk there.
class MallMapItemMgr : public IModuleMgr {
public:
    static MallMapItemMgr* getInstance();
    int GetModuleType() override { return MallMapItemModule; }
    bool ResetModuleData() override;

    void initAllEvents();
    void removeAllEvents();
    void removeAllMapItems();
    void initMapData(const MallInfo* mall);
    void clearMapData();

    // --- Things. Null where there is none.

    MallMapItem* getMallMapItemBySeq(int seq);
    MallMapItem* getMallMapItemByPos(engine::Point tile, int kind);
    std::vector<MallMapItem*> getShelfItemsInPathByTilePos(engine::Point tile);  // which sell to that tile
    std::map<int, int> getNeedsGoodsNumForShelf();  // how many goods of each class the shelves lack
    void SendAutoGoodRequest(int mallId);           // fills them
    void onUpgradeItemResponse(const PelkoProtocol::UpgradeItemRsp& answer);

    // --- Editing.

    void addItemInWinCenter(int itemId, bool check);  // one that is to be placed
    void setBagBindMallID(uint8_t mallId);            // whose part of the bag it is from
    void doMapItemOperation(MallMapItem* item, MALL_ITEM_OPERATION operation);
    void saveCurrentEditItemData();
    void resetCurrentEditItemData();
    void setFlat(bool flat);
    bool GetIsFlat();

    // --- Serving customers.

    bool isInService();  // nothing else may be done meanwhile
    void startServiceCustomers(bool withPath);
    void endServiceCustomers();
    void SendBossBeginReq(int mallId, int bossId, int starLevel, bool withPath);
    void setGameSpeed(bool fast);
    bool is2X();
    engine::Point getHeartEffectEndPosition();
};
