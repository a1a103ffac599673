/*
 * Answers taps on the kiosk by its status and by whose town is on the screen. At home a tap opens
 * the stand or shows a tip; a visitor's tap leads to the owner's stand, but only for friends.
 * Kiosks come from a pool and go back to it in passivate.
 */
#include "Classes/funcmodules/MapItemModule/DisplayStandEntryItem.h"

#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/image/DisplayStandEntryItemImage.h"
#include "data/player/DataManager.h"

// A reference to a heap object, which static destruction leaves alone, so an item released late at
// exit still finds its pool.
ObjectPool<DisplayStandEntryItem>& DisplayStandEntryItem::m_gItemPool = *new ObjectPool<DisplayStandEntryItem>(2);

DisplayStandEntryItem* DisplayStandEntryItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void DisplayStandEntryItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void DisplayStandEntryItem::initController(int viewType) {
    makeImage(&DisplayStandEntryItemImage::create, viewType);
}

void DisplayStandEntryItem::reset() {
    entryStatus_ = STAND_LOCKED;
    BesideItem::reset();
}

DisplayStandEntryItemImage* DisplayStandEntryItem::image() const {
    return static_cast<DisplayStandEntryItemImage*>(getItemImage());
}

void DisplayStandEntryItem::closeTips() {
    if (image()) image()->closeAllTips();
}

// --- Taps.

void DisplayStandEntryItem::onClick() {
    if (!image()) return;
    // Tested before isAtHome, so this tip doesn't depend on whose town it is.
    if (entryStatus_ == STAND_CAN_OPEN) return image()->showItemBtnTip();
    if (!isAtHome()) return;
    if (entryStatus_ == STAND_OPEN) {
        stands()->FetchDisplayStandInfo();
    } else {
        image()->showItemTextTip();
    }
}

void DisplayStandEntryItem::onVisitorClick() {
    const uint64_t owner = DataManager::getInstance()->getCurrentUid();
    if (!friends()->IsMyFriend(owner)) return tellFriendsOnly();
    stands()->VisitFriendDisplayStand(owner);
}
