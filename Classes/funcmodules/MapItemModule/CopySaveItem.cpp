/*
 * Shows a frame that takes its tile size from the caller and redraws its image, if there is one,
 * when that size is set.
 */
#include "Classes/funcmodules/MapItemModule/CopySaveItem.h"

#include "Classes/funcmodules/MapItemModule/image/CopySaveItemImage.h"

CopySaveItem* CopySaveItem::create() {
    return prepare(engine::Ref<CopySaveItem>(new CopySaveItem), 0);
}

void CopySaveItem::initController(int) {
    if (!getItemImage()) linkImage(CopySaveItemImage::create());
}

void CopySaveItem::setData(engine::Size size) {
    setTileSize(size);
    if (getItemImage()) getItemImage()->setImage();
}
