#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItem.h"

class PlaneItemImage;

namespace PelkoProtocol {
struct Apron;
}

enum PlaneStatus {
    PLANE_LOCKED = 0,
    PLANE_CAN_OPEN = 1,
    PLANE_BUILDING = 2,
    PLANE_EMPTY = 3,
    PLANE_PARKED = 4,
    PLANE_FINISHED = 5  // it has earned all it can
};

// An apron of the airport and the plane on it. Its uid is the apron's number, from 1.
class PlaneItem : public BesideItem {
public:
    static PlaneItem* create(int viewType);

    void initController(int viewType) override;
    void passivate() override;
    void reset() override;
    void onClick() override;
    void onVisitorClick() override;
    int getImgID() override;

    void setPlaneStatus(PlaneStatus status) { planeStatus_ = status; }  // `RefreshImage` shows it
    PlaneStatus getPlaneStatus() const { return planeStatus_; }
    void RefreshImage();
    const PelkoProtocol::Apron* getApronInfo() const;  // null while the apron isn't built
    uint64_t getPlaneOwnerUID() const;                 // 0: nobody's plane
    int getApronID() const;                            // which apron it looks like: that depends on the plane

    // Whether the sign is shown that leads from this apron to the next one.
    void setNeedShowApronPlus(bool show) { showsPlus_ = show; }
    bool getNeedShowApronPlus() const { return showsPlus_; }
    void RefreshApronPlusImage();

private:
    PlaneItemImage* image() const;

    static ObjectPool<PlaneItem>& m_gItemPool;
    PlaneStatus planeStatus_ = PLANE_LOCKED;
    bool showsPlus_ = false;
};
