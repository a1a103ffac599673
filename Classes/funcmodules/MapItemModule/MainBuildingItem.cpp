/*
 * Handles taps on the mansion and changes of its level. Owner and visitor taps pass the same test
 * and then part: the owner gets the dialog, the visitor a tip.
 */
#include "Classes/funcmodules/MapItemModule/MainBuildingItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MainBuildItemImage.h"
#include "engine/core/Log.h"

MainBuildingItem* MainBuildingItem::create(int viewType) {
    return prepare(engine::Ref<MainBuildingItem>(new MainBuildingItem), viewType);
}

MainBuildingItem::~MainBuildingItem() {
    engine::log("MainBuildingItem::~MainBuildingItem()");
}

// There is only one mansion, so no pool keeps it for reuse.
void MainBuildingItem::passivate() {
    finalize();
}

void MainBuildingItem::initController(int viewType) {
    makeImage(&MainBuildItemImage::create, viewType);
}

// The level is stored first, then the footprint is fitted to the building's row, and the picture
// is drawn last.
void MainBuildingItem::setBuildingLevel(int level) {
    level_ = level;
    if (building()) fitTileSize(*building());
    if (getItemImage()) getItemImage()->setImage();
}

// The tutorial is asked last, once the map is in normal operation and both the row and the picture
// exist.
bool MainBuildingItem::tapCounts() {
    return LayerManager::getInstance()->getOperationStatus() == OPERATION_NORMAL && getConfig() &&
           getItemImage() && guideAllows(GUIDE_MANSION, id_, getTileIndex());
}

void MainBuildingItem::onClick() {
    if (!tapCounts()) return;
    townItems()->showMansionDialog();
    getItemImage()->announce("clickMansion");
}

void MainBuildingItem::onVisitorClick() {
    if (tapCounts()) getItemImage()->showItemTipForVisitor();
}
