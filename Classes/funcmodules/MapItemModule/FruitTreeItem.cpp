/*
 * Handles a fruit tree's watering and picking. TreeItem takes the status first; this class then
 * ties the image's timer and tips to it, and turns a tap into a pick request, a water request or
 * the dialog with the time left.
 */
#include "Classes/funcmodules/MapItemModule/FruitTreeItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/FruitTreeItemImage.h"
#include "data/tables/BuildingConfigData.h"
#include "protocol/town/Produce.records.h"

using namespace PelkoProtocol;

ObjectPool<FruitTreeItem>& FruitTreeItem::m_gItemPool = *new ObjectPool<FruitTreeItem>(10);

FruitTreeItem* FruitTreeItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void FruitTreeItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void FruitTreeItem::initController(int viewType) {
    makeImage(&FruitTreeItemImage::create, viewType);
}

void FruitTreeItem::setStatus(ProduceState status) {
    TreeItem::setStatus(status);
    if (!getItemImage()) return;
    // Reads status_ rather than the argument, so the timer follows what the base has stored.
    if (status_ == STATE_TREE_GROWING) {
        getItemImage()->startTimer();
    } else {
        getItemImage()->stopTimer();
    }
    if (status_ == STATE_TREE_DRY) {
        // Outside normal operation the call passes false, so a tree that turns dry then doesn't
        // put up its tip.
        getItemImage()->showTopTips(layers()->getOperationStatus() == OPERATION_NORMAL);
    }
}

void FruitTreeItem::playImmediatelyCompleteAni() {
    if (getItemImage()) getItemImage()->playImmediatelyCompleteAni();
}

void FruitTreeItem::onClick() {
    if (layers()->getOperationStatus() != OPERATION_NORMAL) return;
    if (!getConfig() || !getItemImage() || !guideAllows()) return;
    if (getIsOpAniPlaying() || isClicked()) return;
    MapItemMgr* map = townItems();
    // Stage 2 is tested before the dry status, so fruit that can be picked comes ahead of
    // watering.
    if (getStage() == 2) {
        // On refusal the tap ends here without a request, and the fruit stays on the tree.
        if (!storesProduct()) return;
        playSelect();
        playTap("sound/Crop.mp3");
        map->sendBuildingProduceRequest(uid_, PRODUCE_FRUIT_PICK);
    } else if (status_ == STATE_TREE_DRY) {
        playSelect();
        playTap("sound/HelpFarm.mp3");
        map->sendBuildingProduceRequest(uid_, PRODUCE_FRUIT_WATER);
    } else {
        map->showItemDialog(uid_, getConfig(), STATE_TREE_GROWING, GetLeftTime(), 0);
    }
}
