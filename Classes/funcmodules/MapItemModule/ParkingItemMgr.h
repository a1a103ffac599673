#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItems.h"
#include "Classes/funcmodules/MapItemModule/ParkingItem.h"

// The parking lots beside the town on screen: two columns, the second of which nobody can open yet.
class ParkingItemMgr : public BesideItems<ParkingItem, &ParkingItem::getParkingStatus> {
public:
    static ParkingItemMgr* getInstance();

    // The parking data has changed. `visitedLevel` is that of the visited player, 0 where it is known already.
    void updateParkingItems(int visitedLevel) { dataCame(visitedLevel); }
    void removeParkingItems() { clear(); }

private:
    void build() override;
    bool countDown(ParkingItem& item) override;
    static bool passSecond(ParkingItem& item);
};
