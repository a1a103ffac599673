/*
 * Answers a tap on a plain building with its tip, one kind for the owner and another for a
 * visitor.
 */
#include "Classes/funcmodules/MapItemModule/StandingItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

bool StandingItem::tapCounts() {
    // The image is part of the test, so both tap handlers can use it unchecked.
    return guideAllows() && layers()->getOperationStatus() == OPERATION_NORMAL && getItemImage();
}

void StandingItem::onClick() {
    if (tapCounts()) getItemImage()->showItemTip();
}

void StandingItem::onVisitorClick() {
    if (tapCounts()) getItemImage()->showItemTipForVisitor();
}

void StandingItem::setTopTipScale(float scale) {
    if (getItemImage()) getItemImage()->setTopTipScale(scale);
}
