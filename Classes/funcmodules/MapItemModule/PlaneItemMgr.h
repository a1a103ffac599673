#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItems.h"
#include "Classes/funcmodules/MapItemModule/PlaneItem.h"

// The airport's aprons, in a column beside the town on screen.
class PlaneItemMgr : public BesideItems<PlaneItem, &PlaneItem::getPlaneStatus> {
public:
    static PlaneItemMgr* getInstance();

    // The apron data has changed. `visitedLevel` is that of the visited player, 0 where it is known already.
    void updatePlaneItems(int visitedLevel) { dataCame(visitedLevel); }
    void removePlaneItems() { clear(); }
    engine::Point getPlaneItemPos(uint16_t apronId) const;  // over it; (0, 0) without such an apron

private:
    void build() override;
    bool countDown(PlaneItem& item) override;
};
