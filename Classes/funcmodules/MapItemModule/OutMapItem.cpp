/*
 * Makes ornaments and gives them back: create() takes one from the pool, passivate() returns it
 * there, and a tap shows a tip while the layers are in normal operation.
 */
#include "Classes/funcmodules/MapItemModule/OutMapItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/MapItemModule/image/OutMapItemImage.h"

// With room for one idle ornament, the pool finalizes the others when several are given back
// together.
ObjectPool<OutMapItem>& OutMapItem::m_gItemPool = *new ObjectPool<OutMapItem>(1);

OutMapItem* OutMapItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void OutMapItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void OutMapItem::initController(int viewType) {
    makeImage(&OutMapItemImage::create, viewType);
}

void OutMapItem::onClick() {
    if (layers()->getOperationStatus() != OPERATION_NORMAL) return;
    if (getItemImage()) getItemImage()->showItemTip();
}

void OutMapItem::setTopTipScale(float scale) {
    if (getItemImage()) getItemImage()->setTopTipScale(scale);
}

void OutMapItem::setAniInfo(int id, engine::Point tile) {
    id_ = id;
    setTilePos(tile);
    setTileSize({1, 1});
    if (getItemImage()) getItemImage()->setImage();
}
