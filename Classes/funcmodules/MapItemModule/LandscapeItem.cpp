/*
 * Runs the pooled map items that stand as landscape or as road, and marks the tiles under them.
 */
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"

#include "Classes/funcmodules/MapItemModule/image/LandscapeItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/tables/BuildingConfigData.h"

ObjectPool<LandscapeItem>& LandscapeItem::m_gItemPool = *new ObjectPool<LandscapeItem>(20);

LandscapeItem* LandscapeItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void LandscapeItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void LandscapeItem::initController(int viewType) {
    makeImage(&LandscapeItemImage::create, viewType);
}

// Road pieces flag their tiles as TILE_ROAD and everything else as TILE_OCCUPIED, which keeps the
// two apart on the map's grid. The size is cut to whole tiles.
void LandscapeItem::setTileState(engine::Point tile, engine::Size size) {
    const bool road = isRoad();
    MapMgr::GetInstance()->SetGridFlag(road ? TILE_ROAD : TILE_OCCUPIED, tile, static_cast<int>(size.width),
                                       static_cast<int>(size.height));
}
