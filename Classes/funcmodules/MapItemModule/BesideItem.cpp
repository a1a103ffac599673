/*
 * Passes tips and redrawing on to the image, doing nothing while there is none, and offers its
 * subclasses shared checks and messages for taps.
 */
#include "Classes/funcmodules/MapItemModule/BesideItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"

void BesideItem::showTopTips(bool show) {
    if (getItemImage()) getItemImage()->showTopTips(show);
}

void BesideItem::setTopTipScale(float scale) {
    if (getItemImage()) getItemImage()->setTopTipScale(scale);
}

bool BesideItem::tapCounts() {
    // A tap is refused in every operation status but the normal one.
    return LayerManager::getInstance()->getOperationStatus() == OPERATION_NORMAL;
}

void BesideItem::tellFriendsOnly() {
    tell(texts::friendsOnly);
}

void BesideItem::drawAnew() {
    if (getItemImage()) getItemImage()->setImage();
}
