/*
 * Draws a field by its crop and tells which work it waits for. `pictureName` derives one name from
 * crop and stage; the picture and the hit range both use it, so taps follow what is seen. The
 * state set by `setStatus` controls the water mark, while `operation` names the animation for a
 * state in which the player has something to do.
 */
#include "Classes/funcmodules/MapItemModule/image/FarmlandItemImage.h"

#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Format.h"

using namespace PelkoProtocol;

namespace {

constexpr float markHeight = 30;

}  // namespace

FarmlandItem* FarmlandItemImage::item() {
    return static_cast<FarmlandItem*>(getBaseItem());
}

// Young plants of one kind look alike; later each crop has pictures of its own.
std::string FarmlandItemImage::pictureName() {
    const int crop = item()->getCropID(), stage = item()->getCropStage();
    // Without a crop, or while the config row isn't that of the crop, the bare field is drawn,
    // which unlike a crop has a picture for each direction.
    if (crop == 0 || !config() || config()->dwID != crop) {
        return engine::formatText("%d_%d", {item()->getImgID(), item()->getCurDir()});
    }
    // Crop 301 at stage 1 takes the shared `dwEarlyResID` with "_1"; at stage 2 it becomes
    // "301_2".
    return engine::formatText("%d_%d", {stage < 2 ? config()->dwEarlyResID : crop, stage});
}

std::string FarmlandItemImage::_getBuildingImage() {
    return item() ? "building/" + pictureName() + ".png" : "";
}

std::string FarmlandItemImage::hitRangeName() {
    return pictureName();
}

void FarmlandItemImage::setOffsetByDir(int direction) {
    // The place of the picture comes from the field's own row, not from the crop's.
    const auto* place = ::config<BuildingConfigData>().getBuildingResourceByKey(item()->getImgID(), direction,
                                                                                item()->getCurLevel());
    if (place && mainImage_) {
        mainImage_->setPosition({static_cast<float>(-place->iOffsetX), static_cast<float>(-place->iOffsetY)});
    }
    if (operationAni_) operationAni_->setAnchor({0.5f, 0.1f});
}

void FarmlandItemImage::setStatus(ProduceState state) {
    status_ = state;
    if (state == STATE_FIELD_DRY) {
        setWaterImage(true, markHeight);
    } else if (state == STATE_FIELD_EMPTY || state == STATE_FIELD_GROWING || state == STATE_FIELD_RIPE) {
        setWaterImage(false, markHeight);
    }
}

ProducingItemImage::Operation FarmlandItemImage::operation(ProduceState state) {
    if (state == STATE_FIELD_EMPTY) return {"opPlant"};
    if (state == STATE_FIELD_DRY) return {"opWater"};
    if (state == STATE_FIELD_RIPE) return {"opHarvest"};
    return {};
}

ProduceState FarmlandItemImage::completed(ProduceState state) {
    // Only growing turns into ripe; a dry or empty field stays what it is.
    return state == STATE_FIELD_GROWING ? STATE_FIELD_RIPE : state;
}
