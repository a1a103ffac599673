#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItems.h"
#include "Classes/funcmodules/MapItemModule/DisplayStandEntryItem.h"

// The kiosk at the right edge of the town on screen: the way into its owner's display stand.
class DisplayStandEntryItemMgr : public BesideItems<DisplayStandEntryItem, &DisplayStandEntryItem::getItemState> {
public:
    static DisplayStandEntryItemMgr* getInstance();

    // `level` and `capacity` are a friend's level and open slots. In his own town the player's own count instead.
    void updataDisplayStandEntryItem(bool ownTown, int level, int capacity);
    void removeAllItem() { clear(); }
    void setRewardStatas(bool isWaiting);

private:
    void build() override;

    int friendsCapacity_ = 0;
};
