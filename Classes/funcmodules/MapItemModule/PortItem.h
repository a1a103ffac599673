#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItem.h"
#include "Classes/funcmodules/SailModule/SailData.h"

class PortItemImage;

enum PortItemStatus {
    PORT_LOCKED = 1,
    PORT_CAN_OPEN = 2,
    PORT_BUILDING = 3,
    PORT_READY = 4,  // with or without a ship
    PORT_SAILING = 5
};

// A port, from which ships sail. Its uid is the port's id.
class PortItem : public BesideItem {
public:
    static PortItem* create(int viewType);

    void initController(int viewType) override;
    void onClick() override;
    void onVisitorClick() override;
    virtual void setData(const PortData& port, bool ownTown);
    virtual PortItemStatus getPortStatus() { return portStatus_; }
    virtual void setPortStatus(PortItemStatus status);
    using MapItem::setData;

    PortData* getData() const;  // null while the port isn't built

private:
    PortItemImage* image() const;

    PortItemStatus portStatus_ = PORT_LOCKED;
};
