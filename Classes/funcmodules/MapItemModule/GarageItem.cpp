/*
 * Runs a pooled one-tile map item that shows a tip when tapped.
 */
#include "Classes/funcmodules/MapItemModule/GarageItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/MapItemModule/image/GarageItemImage.h"

// The pool is never deleted, so it still exists while other statics are destroyed at exit.
ObjectPool<GarageItem>& GarageItem::m_gItemPool = *new ObjectPool<GarageItem>(6);

GarageItem* GarageItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void GarageItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void GarageItem::initController(int viewType) {
    makeImage(&GarageItemImage::create, viewType);
}

void GarageItem::onClick() {
    // While something is being placed or edited, a tap must not open the tip.
    if (layers()->getOperationStatus() != OPERATION_NORMAL) return;
    if (getItemImage()) getItemImage()->showItemTip();
}

void GarageItem::setAniInfo(int id, engine::Point tile) {
    id_ = id;
    setTilePos(tile);
    setTileSize({1, 1});
    if (getItemImage()) getItemImage()->setImage();
}
