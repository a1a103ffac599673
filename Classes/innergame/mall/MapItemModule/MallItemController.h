#pragma once

#include <functional>
#include <map>
#include <vector>

#include "Classes/framework/Timer.h"
#include "Classes/innergame/mall/DataModule/MallData.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"

class MallMapItemLayer;

// The things of the shown mall: brings them, moves them as the player wishes and the server says, and knows which
// shelves sell along the customers' way. Only `MallMapItemMgr` calls it.
class MallItemController : public engine::Object {
public:
    static MallItemController* create() { return engine::make<MallItemController>(); }
    bool init() { return true; }
    void initAllEvents();
    void removeAllEvents();

    // Adds some things in each frame, so that a large mall opens without a jerk. Then the clerk comes.
    void initMapData(const MallInfo& mall);
    void removeAllItems();

    // --- Things. Null for what can't be made, or can't stand there.

    MallMapItem* addItem(int seq, int id, engine::Point tile, int direction, int level, bool check);
    // The player holds it until it is placed.
    void addProvisional(int id, engine::Point tile);
    void removeItem(int seq, bool clearTiles);
    MallMapItem* getMallMapItemBySeq(int seq) const;
    MallMapItem* getMallMapItemByPos(engine::Point tile, int kind) const;
    std::vector<MallShelfItem*> getShelfItemsInPathByTilePos(engine::Point tile) const;
    std::map<int, int> getNeedsGoodsNumForShelf() const;  // how many goods of each class the shelves lack

    void drawPathAndSaveShelfInPath(bool playEffect);
    void setFlat(bool flat);
    bool GetIsFlat() const { return isFlat_; }

    // --- Moving. What the player has confirmed is told to the server when he saves it.

    void saveItemMoveInfo(MallMapItem& item);
    void dropHeld();  // back to where he took it
    void resetAllItemsMoveInfo();
    std::vector<PelkoProtocol::MallMoveItemInfo> getCurMoveItemsInfo() const;

    // --- Answers.

    void onMoveItemsResponse(const PelkoProtocol::MallMoveRsp& answer);
    void onCreateItemResponse(int seq, int id, const PelkoProtocol::MallItemPosInfo& place);
    void onRemoveItemResponse(int seq);  // after it was sold, or put into the bag
    void onAutoGoodsResponse(const PelkoProtocol::AutoGoodsRsp& answer);
    void onUpgradeItemResponse(const PelkoProtocol::UpgradeItemRsp& answer);
    void onSkinItemResponse(int shelfSeq, int skinId);  // the shelf wears that skin now; 0 for none

private:
    void loadSome();
    void stopLoading();
    void addCheckoutItem();
    void hold(MallMapItem* item);
    void turnWithShelf(MallMapItem& item, engine::Point tile) const;
    bool isBeingPlaced(int id) const;
    static void lift(MallMapItem& item);  // frees its tiles
    static void put(MallMapItem& item, engine::Point tile, int direction);
    void each(const std::function<void(MallMapItem&)>& visit) const;
    void eachShelf(const std::function<void(MallShelfItem&)>& visit) const;
    void processShelfForSkin(int shelfType);  // 0: ends the choice of a shelf

    void clicked(engine::Object* payload);
    void pressedLong(engine::Object* payload);
    void dragged(engine::Object* payload);
    void operationChanged(engine::Object* payload);
    void zoomed(engine::Object* payload);
    void attributeChanged(engine::Object*);

    std::map<int, engine::Ref<MallMapItem>> items_;  // by their numbers
    engine::Ref<MallMapItem> checkout_;
    struct Moved {
        int seq;
        mall::Place start;
    };
    std::vector<Moved> moved_;  // things, and where they stood; the latest one comes last
    std::map<std::pair<int, int>, std::vector<int>> shelvesAtPath_;
    struct Loading {
        std::vector<PelkoProtocol::MallShelf> shelves;
        std::vector<PelkoProtocol::MallSceneBaseItem> decorations;
        size_t shelvesDone = 0, decorationsDone = 0;
    } loading_;
    Timer timer_;
    bool isFlat_ = false;
};

engine::Point tileOf(const PelkoProtocol::MallItemPosInfo& place);
