/*
 * Runs the pooled gate of a mall, whose status decides what a tap does. The gate's manager sets
 * the mall's data and status and the image shows them; taps then lead to a tip or to a request for
 * the mall's contents.
 */
#include "Classes/funcmodules/MapItemModule/MallEntryItem.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MallEntryItemImage.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/player/DataManager.h"

ObjectPool<MallEntryItem>& MallEntryItem::m_gItemPool = *new ObjectPool<MallEntryItem>(2);

MallEntryItem* MallEntryItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void MallEntryItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void MallEntryItem::initController(int viewType) {
    makeImage(&MallEntryItemImage::create, viewType);
}

void MallEntryItem::reset() {
    mallStatus_ = {};
    mall_ = {};
    BesideItem::reset();
}

MallEntryItemImage* MallEntryItem::image() const {
    return static_cast<MallEntryItemImage*>(getItemImage());
}

void MallEntryItem::closeTips() {
    if (image()) image()->closeAllTips();
}

// --- Taps.

void MallEntryItem::onClick() {
    if (!image()) return;
    // After reset the status is 0, which matches no case, so a tap does nothing until a status is
    // set.
    switch (mallStatus_) {
        case MALL_LOCKED:
            return image()->showItemTextTip();
        case MALL_CAN_OPEN:
        case MALL_BUILDING:
            return image()->showItemBtnTip();
        case MALL_IS_OPEN:
            return MallDataMgr::getInstance()->fetchMyMallInfoRequest(mall_.bMallID);
    }
}

void MallEntryItem::onVisitorClick() {
    const uint64_t owner = DataManager::getInstance()->getCurrentUid();
    // Friendship is checked before the status, so a stranger gets the message even at a gate that
    // isn't open. A friend's tap there does nothing.
    if (!friends()->IsMyFriend(owner)) return tellFriendsOnly();
    if (mallStatus_ == MALL_IS_OPEN) malls()->fetchVisitorMallInfoRequest(owner, mall_.bMallID);
}
