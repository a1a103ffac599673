/*
 * Hands out the tour manager, whose update puts the default floor under the stage.
 */
#include "Classes/funcmodules/MapItemModule/TourItemMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MapItemModule/image/StageMapitemImage.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"

TourItemMgr* TourItemMgr::getInstance() {
    return singleton<TourItemMgr>();
}
// As long as no tour has its building.
void TourItemMgr::updateTourItems() {
    StageItem* stage = StageItemMgr::getInstance()->GetStageItem();
    // Without a stage there is nothing to do. The cast is unchecked and relies on a stage's image
    // being a StageMapitemImage.
    if (stage) static_cast<StageMapitemImage*>(stage->getItemImage())->setBottomImage(STAGE_FLOOR_DEFAULT);
}
