#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItems.h"
#include "Classes/funcmodules/MapItemModule/DisplayStandEntryItem.h"

// The kiosk at the right edge of the town on screen, where its display stand begins.
class DisplayStandEntryItemMgr : public BesideItems<DisplayStandEntryItem> {
public:
    static DisplayStandEntryItemMgr* getInstance();

    // At home the player's own level and stand decide, else those given: the level, and the stand's open slots.
    void updataDisplayStandEntryItem(bool ownTown, int level, int capacity);
    void removeAllItem() { clear(); }
    void setRewardStatas(bool isWaiting);

private:
    void build() override;

    int friendsCapacity_ = 0;
};
