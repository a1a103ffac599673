#pragma once

#include "Classes/funcmodules/MapItemModule/BaseItem.h"
#include "protocol/ProduceState.h"

class MapItemImage;
struct tagBuilding_Client;

// An item that covers tiles: buildings, and what else stands still.
class MapItem : public BaseItem {
public:
    static MapItem* create(int viewType);

    void reset() override;
    void setFlat(bool flat) override;
    void showMainImage(bool show) override;
    void initController(int viewType) override;
    void rotate() override;  // always turns; where it may not stay, its colours say so
    int getImgID() override;
    void showTopTips(bool show) override;
    void setTileState(engine::Point tile, engine::Size size) override;
    void clearTileState(engine::Point tile, engine::Size size) override;

    virtual void setStatus(PelkoProtocol::ProduceState) {}
    virtual PelkoProtocol::ProduceState getStatus() { return status_; }
    virtual void setSelected(bool selected);
    virtual void setSubStatus(PelkoProtocol::HELPSTATE help, uint64_t friendUid);
    virtual PelkoProtocol::HELPSTATE getSubStatus() { return help_; }
    virtual const tagBuilding_Client* getConfig();  // null when the table has no such building
    virtual void setActivatingHelp(bool active) { helpActive_ = active; }
    virtual void playImmediatelyCompleteAni() {}
    virtual void playFoisonAni() {}
    virtual void deleteMoneyTip();  // shows the price that was paid, rising from the building

    // The building's own row, whatever grows on it.
    const tagBuilding_Client* building() const;
    bool isRoad();
    void setData(uint32_t uid, engine::Point tile, PelkoProtocol::ProduceState status, int direction, int level,
                 const tagBuilding_Client* building, bool ownTown);
    bool canRotate();  // turns the item, and returns whether there is room for it now
    // Back to a direction that it had, whatever stands around it.
    void turnTo(int direction);
    MapItemImage* getItemImage() const;
    uint64_t getVisitorId() const { return friendUid_; }  // who helps it
    int getVisitorLevel() const { return friendLevel_; }
    void setBagSeq(int entry) { bagSeq_ = entry; }  // the bag's entry that is being placed
    int getBagSeq() const { return bagSeq_; }

protected:
    void fitTileSize(const tagBuilding_Client& building);  // to its direction and level

    PelkoProtocol::HELPSTATE help_{};
    uint64_t friendUid_ = 0;
    int friendLevel_ = 0;
    PelkoProtocol::ProduceState status_{};
    int bagSeq_ = 0;
    bool ownTown_ = false;
    bool helpActive_ = false;
};
