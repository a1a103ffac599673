/*
 * Passes a slot's contents on to its image. Of what the setters take, the item keeps only the
 * status and the slot's number, so the vehicle's id, level and library index are lost if they are
 * set before the image exists. The setters therefore belong after create, which prepares a pooled
 * item for the view type.
 */
#include "Classes/funcmodules/MapItemModule/DisplayStandItem.h"

#include "Classes/funcmodules/MapItemModule/image/DisplayStandItemImage.h"

ObjectPool<DisplayStandItem>& DisplayStandItem::m_gItemPool = *new ObjectPool<DisplayStandItem>(190);

DisplayStandItem* DisplayStandItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void DisplayStandItem::passivate() {
    m_gItemPool.passivateObject(this);
}

bool DisplayStandItem::init() {
    constexpr int slotBuilding = 570014;
    // create gets no building id, so the slot's fixed one is set here, before the base's init
    // runs.
    id_ = slotBuilding;
    return MapItem::init();
}

void DisplayStandItem::initController(int viewType) {
    makeImage(&DisplayStandItemImage::create, viewType);
}

DisplayStandItemImage* DisplayStandItem::image() const {
    return static_cast<DisplayStandItemImage*>(getItemImage());
}

void DisplayStandItem::onClick() {
    if (image()) image()->onClick();
}

void DisplayStandItem::setCurrItemStatus(int status) {
    slotStatus_ = status;
    if (image()) image()->setCurrStatus(status);
}

void DisplayStandItem::setCurrItemID(int id) {
    if (image()) image()->setCurrItemID(id);
}

void DisplayStandItem::setCurrItemLevel(int level) {
    if (image()) image()->setCurrItemLevel(level);
}

void DisplayStandItem::setCurrItemLibIndex(uint32_t index) {
    if (image()) image()->setCurrItemLibIndex(index);
}

void DisplayStandItem::setCurrShowStatus(int view) {
    if (image()) image()->showItem(view == 0);
}
