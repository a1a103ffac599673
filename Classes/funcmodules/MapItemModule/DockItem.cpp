/*
 * Opens the dock's dialog on a tap, but only once the ports are open and the dock's image is there
 * and visible.
 */
#include "Classes/funcmodules/MapItemModule/DockItem.h"

#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"

DockItem* DockItem::create(int viewType) {
    return prepare(engine::Ref<DockItem>(new DockItem), viewType);
}

void DockItem::onClick() {
    if (!SailItemMgr::getInstance()->portsAreOpen()) return;
    if (getItemImage() && getItemImage()->visible()) sail()->showDockDialog(true);
}
