#pragma once

#include <map>
#include <span>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

class MallItemController;
class MallMapItem;
class MallPeopleController;
class MallShelfItem;
struct MallInfo;

namespace PelkoProtocol {
struct UpgradeItemRsp;
struct XYPos;
}  // namespace PelkoProtocol

// What the menu of a thing offers.
enum MALL_ITEM_OPERATION {
    MALL_ITEM_CONFIRM = 1,
    MALL_ITEM_CANCEL = 2,
    MALL_ITEM_ROTATE = 3,
    MALL_ITEM_SELL = 4,
    MALL_ITEM_GATHER = 5,
    MALL_ITEM_UNLOAD_SKIN = 6,
};

// Numbers of things that get none from the server. Those of customers begin at 10000.
enum MALL_ITEM_SEQ { MALL_SEQ_BEING_PLACED = 1, MALL_SEQ_CHECKOUT = 2 };

// What stands in the mall, and the customers who walk there.
class MallMapItemMgr : public IModuleMgr {
public:
    static MallMapItemMgr* getInstance();
    MallMapItemMgr();
    ~MallMapItemMgr() override;
    bool Init() override;
    int GetModuleType() override { return MallMapItemModule; }
    bool ResetModuleData() override;

    void initAllEvents();
    void removeAllEvents();
    void removeAllMapItems();
    void initMapData(const MallInfo* mall);
    void clearMapData();
    void peopleControllerEnter();  // called once all things stand

    // --- Things. Null where there is none.

    MallMapItem* getMallMapItemBySeq(int seq);
    MallMapItem* getMallMapItemByPos(engine::Point tile, int kind);                // MALL_IMAGE_TYPE
    std::vector<MallShelfItem*> getShelfItemsInPathByTilePos(engine::Point tile);  // which sell to that tile
    std::map<int, int> getNeedsGoodsNumForShelf();  // how many goods of each class the shelves lack
    void SendAutoGoodRequest(int mallId);           // asks the server to fill the shelves up
    void onUpgradeItemResponse(const PelkoProtocol::UpgradeItemRsp& answer);

    // --- Editing.

    void addItemInWinCenter(int itemId, bool check);  // one that is to be placed
    void setBagBindMallID(uint8_t mallId);            // the mall whose part of the bag the thing is from
    void doMapItemOperation(MallMapItem* item, MALL_ITEM_OPERATION operation);
    void saveCurrentEditItemData();
    void resetCurrentEditItemData();
    void setFlat(bool flat);  // seen from above
    bool GetIsFlat();

    // --- Serving customers.

    bool isInService();             // nothing else may be done meanwhile
    static bool asksToWait();       // he is in a mall, and may not leave its customers: then he is told so
    static bool canCustomersPay();  // they find a way to the till: otherwise the player is told
    void startServiceCustomers(bool withPath);
    void endServiceCustomers();
    void SendBossBeginReq(int mallId, int bossId, int starLevel, bool withPath);
    void setGameSpeed(bool fast);
    bool is2X();  // fast: the goods that customers buy aren't shown
    engine::Point getHeartEffectEndPosition();

    // --- For the answers.

    MallItemController* items() const { return items_.get(); }
    MallPeopleController* people() const { return people_.get(); }
    // Repeats the request with the customers' way; false if the server has got it already.
    bool serveWithPath();

private:
    void loggedInAgain(engine::Object*);
    void confirm(MallMapItem& item);
    void confirmSkin(const MallMapItem& skin, engine::Point tile);

    engine::Ref<MallItemController> items_;
    engine::Ref<MallPeopleController> people_;
    uint8_t bagMallId_ = 0;
    bool hasToldPath_ = true;  // whether the last request for a service had the customers' way in it
};
