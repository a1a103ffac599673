/*
 * Puts a saved layout on the map as one item whose tiles cover the layout's length and width.
 */
#include "Classes/funcmodules/MapItemModule/CopyPlaceItem.h"

#include "Classes/funcmodules/MapItemModule/image/CopyPlaceItemImage.h"

CopyPlaceItem* CopyPlaceItem::create() {
    return prepare(engine::Ref<CopyPlaceItem>(new CopyPlaceItem), 0);
}

void CopyPlaceItem::initController(int) {
    // A second call keeps the linked image.
    if (!getItemImage()) linkImage(CopyPlaceItemImage::create());
}

void CopyPlaceItem::setData(const TownCopyData& copy) {
    copy_ = copy;
    setTileSize({static_cast<float>(copy.length), static_cast<float>(copy.width)});
    if (getItemImage()) getItemImage()->setImage();
}
