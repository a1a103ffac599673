/*
 * Runs a field from sowing through dry and growing to ripe and back to empty. setStatus is the
 * centre: it starts or stops the clock and brings crop_, stage_ and the picture in line. Taps
 * change little themselves; they send requests through MapItemMgr, while PlantSeed, Water and
 * Harvest carry out the steps on the field. Grow reads the time that has passed and makes the
 * field ripe.
 */
#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/FarmlandItemImage.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Events.h"
#include "protocol/town/Produce.records.h"

using namespace PelkoProtocol;

namespace {

constexpr int growingSteps = 3;  // the third one ends ripe

}  // namespace

ObjectPool<FarmlandItem>& FarmlandItem::m_gItemPool = *new ObjectPool<FarmlandItem>(15);

FarmlandItem* FarmlandItem::create(int viewType) {
    FarmlandItem* field = prepare(m_gItemPool.take(), viewType);
    if (field) field->setStatus(STATE_FIELD_EMPTY);
    return field;
}

void FarmlandItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void FarmlandItem::reset() {
    ProducingItem::reset();
    crop_ = 0;
    stage_ = 0;
}

void FarmlandItem::initController(int viewType) {
    makeImage(&FarmlandItemImage::create, viewType);
}

const tagBuilding_Client* FarmlandItem::getConfig() {
    // Before a crop is known, during sowing too, the field's own row is used.
    if (status_ == STATE_FIELD_EMPTY || crop_ == 0) return building();
    return config<BuildingConfigData>().getBuildingConfigByID(crop_);
}

// --- Growth.

void FarmlandItem::setStatus(ProduceState status) {
    // Without an image the status isn't even stored, so the image has to be there first.
    if (!getItemImage()) return;
    // A field has no plain standing state; it counts as empty.
    status_ = status == STATE_STANDING ? STATE_FIELD_EMPTY : status;
    getItemImage()->setStatus(status_);
    if (status_ == STATE_FIELD_GROWING) {
        beginTime(growthTime());
        getItemImage()->startTimer();
        // Called for its effect on stage_, so that a field loaded halfway through its growth is
        // drawn in the right step.
        getNextStageLeftTime();
    } else {
        clearTime();
        getItemImage()->stopTimer();
    }
    if (status_ == STATE_FIELD_EMPTY) crop_ = 0;
    if (status_ == STATE_FIELD_RIPE) stage_ = growingSteps;
    // Comes last, so the picture is drawn from the final crop_ and stage_.
    getItemImage()->setImage();
}

void FarmlandItem::setCrop(int cropId, int leftSeconds) {
    stage_ = 0;
    crop_ = cropId;
    const auto* crop = config<BuildingConfigData>().getBuildingConfigByID(cropId);
    if (!crop) return;
    setLeftTime(leftSeconds < 1 ? crop->dwProduceTime : leftSeconds);
    if (getItemImage()) getItemImage()->setImage();
}

void FarmlandItem::PlantSeed(int cropId) {
    stage_ = 0;
    crop_ = cropId;
    // crop_ has to be set before this, since setStatus draws the image.
    setStatus(STATE_FIELD_DRY);
    if (!getItemImage()) return;
    getItemImage()->showTopTips(layers()->getOperationStatus() == OPERATION_NORMAL);
}

int FarmlandItem::getNextStageLeftTime() {
    const int time = growthTime();
    if (time <= growingSteps) return 0;
    const Progress now = progress(time, growingSteps);
    // The limits are needed: the game may have been in the background for long, and the server's time may be
    // longer than the table's.
    stage_ = std::clamp(now.step, 0, growingSteps);
    return now.secondsInStep;
}

void FarmlandItem::Grow() {
    if (crop_ == 0) return;
    // The old stage is kept so that the image is redrawn only when a step has been passed;
    // becoming ripe redraws it through setStatus.
    const int before = stage_;
    getNextStageLeftTime();
    if (stage_ == growingSteps) {
        setStatus(STATE_FIELD_RIPE);
        fire("growItemComplete");
    } else if (stage_ != before) {
        getItemImage()->setImage();
    }
}

void FarmlandItem::playImmediatelyCompleteAni() {
    if (getItemImage()) getItemImage()->playImmediatelyCompleteAni();
}

void FarmlandItem::playFoisonAni() {
    if (getItemImage()) getItemImage()->playFoisonAni();
}

// --- Taps.

// A seed that the server refused, or never answered for, leaves the field empty.
void FarmlandItem::setClicked(bool clicked) {
    ProducingItem::setClicked(clicked);
    if (!clicked && status_ == STATE_FIELD_SOWING && crop_ == 0) setStatus(STATE_FIELD_EMPTY);
}

void FarmlandItem::onClick() {
    if (getIsOpAniPlaying() || isClicked() || !getConfig() || !getItemImage()) return;
    if (!guideAllows(GUIDE_FARMLAND, id_, getTileIndex())) return;
    MapItemMgr* map = townItems();

    const int operation = layers()->getOperationStatus();
    // A tap on a planted field does nothing while seeds are being placed, because the next line
    // ends every operation but the normal one.
    if (crop_ == 0 && operation == OPERATION_PLACE_FROM_SHOP) sow();
    if (operation != OPERATION_NORMAL) return;

    if (crop_ == 0) {
        shop()->ShowDialogToggle(true, SHOP_FARM, 0, 0);
        getItemImage()->announce("clickFarmlandItem");
    } else if (stage_ == growingSteps) {
        // Ends the tap before any request, so the crop stays ripe on the field.
        if (!storesProduct()) return;
        playSelect();
        playTap("sound/Crop.mp3");
        map->sendFarmlandProduceRequset(uid_, PRODUCE_HARVEST, crop_);
    } else if (status_ == STATE_FIELD_DRY) {
        playSelect();
        playTap("sound/HelpFarm.mp3");
        map->sendFarmlandProduceRequset(uid_, PRODUCE_IRRIGATE, crop_);
    } else if (guideAllows()) {
        map->showItemDialog(uid_, getConfig(), STATE_FIELD_GROWING, GetLeftTime(), 0);
    }
}

void FarmlandItem::sow() {
    MapItemMgr* map = townItems();
    const int seed = map->getChosenCrop();
    if (seed <= 0) return;
    playSelect();
    playTap("sound/Crop.mp3");
    // crop_ is still 0 here. setClicked recognises a failed seed by just this pair, sowing without
    // a crop, and PlantSeed breaks the pair by setting crop_.
    setStatus(STATE_FIELD_SOWING);
    map->processEmptyFarmland();
    map->sendFarmlandProduceRequset(uid_, PRODUCE_SEED, seed);
}

void FarmlandItem::processClick() {
    if (getItemImage()) getItemImage()->announce("clickFarmlandItem");
}
