/*
 * Takes items from a shared pool, gives them their image and returns them to the pool when they
 * are passivated.
 */
#include "Classes/funcmodules/MapItemModule/MiracleItem.h"

#include "Classes/funcmodules/MapItemModule/image/MiracleItemImage.h"

// Allocated and never deleted, so the pool outlives static destruction at exit.
ObjectPool<MiracleItem>& MiracleItem::m_gItemPool = *new ObjectPool<MiracleItem>(2);

MiracleItem* MiracleItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void MiracleItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void MiracleItem::initController(int viewType) {
    makeImage(&MiracleItemImage::create, viewType);
}
