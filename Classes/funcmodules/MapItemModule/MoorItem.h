#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItem.h"
#include "Classes/funcmodules/MoorModule/MoorData.h"

class MoorItemImage;

// A berth where a friend's ship lies, or a tower at either end of their row. Its uid is the berth's id from 1; for
// the towers, which have no berth, 0 and 1.
class MoorItem : public BesideItem {
public:
    static constexpr int firstTower = 0, lastTower = 7;  // in place of a berth's id

    static MoorItem* create(int viewType);

    void initController(int viewType) override;
    void reset() override;
    void onClick() override;
    void onVisitorClick() override;
    void showTopTips(bool show) override;
    virtual void setData(const MoorDataStruct& berth, bool ownTown);
    virtual MoorItemStatus getMoorStatus() { return moorStatus_; }
    virtual void setMoorStatus(MoorItemStatus status);
    using MapItem::setData;

    bool isTower() const;
    MoorDataStruct* getData() const;                    // null for towers, and while the berth isn't built
    uint64_t getOwnerUid() const { return ownerUid_; }  // of the ship
    void showCompleteAni(bool show);                    // the fireworks when all berths are built

private:
    MoorItemImage* image() const;

    MoorItemStatus moorStatus_ = MOOR_LOCKED;
    uint64_t ownerUid_ = 0;
};
