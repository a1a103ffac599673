#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItem.h"
#include "protocol/Malls.records.h"

class MallEntryItemImage;

enum MallItemStatus { MALL_LOCKED = 1, MALL_CAN_OPEN = 2, MALL_BUILDING = 3, MALL_IS_OPEN = 4 };

// The gate of a shopping mall. Its uid is the mall's id.
class MallEntryItem : public BesideItem {
public:
    static MallEntryItem* create(int viewType);

    void initController(int viewType) override;
    void passivate() override;
    void reset() override;
    void onClick() override;
    void onVisitorClick() override;

    void setMallItemStatus(MallItemStatus status) { mallStatus_ = status; }  // `setMallEntryItemImage` shows it
    MallItemStatus getMallItemState() const { return mallStatus_; }
    void setMallItemInfo(const PelkoProtocol::SimpleMall& mall) { mall_ = mall; }
    PelkoProtocol::SimpleMall& getMallItemInfo() { return mall_; }  // its manager counts the time down
    void setMallEntryItemImage() { drawAnew(); }
    void closeTips();

private:
    MallEntryItemImage* image() const;

    static ObjectPool<MallEntryItem>& m_gItemPool;
    MallItemStatus mallStatus_{};
    PelkoProtocol::SimpleMall mall_;
};
