/*
 * Holds what producing things share: the countdown, the check for room in the warehouse and the
 * course of a tap. Derived classes begin the time, read their progress from it and send taps off
 * through playTap. Clearing the click later sets the present status again, which restores the
 * picture.
 */
#include "Classes/funcmodules/MapItemModule/ProducingItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"

namespace {

constexpr int warehouseIsFull = 12;  // the number of a text

}  // namespace

void ProducingItem::reset() {
    MapItem::reset();
    clearTime();
}

void ProducingItem::setTopTipScale(float scale) {
    if (getItemImage()) getItemImage()->setTopTipScale(scale);
}

// --- Time.

void ProducingItem::beginTime(int seconds) {
    // A time set before, through setLeftTime for instance, wins over the full time given here.
    if (!time_.isSet()) time_.start(seconds);
}

int ProducingItem::growthTime() {
    return getConfig() ? getConfig()->dwProduceTime : 0;
}

ProducingItem::Progress ProducingItem::progress(int time, int steps) const {
    // With a time of 100, 4 steps and 40 seconds left, 60 have passed and a step takes 25: step 2,
    // 10 seconds into it. With nothing left the step equals `steps`. The time must be at least as
    // large as `steps`, since stepTime is a divisor.
    const int passed = time - GetLeftTime(), stepTime = time / steps;
    return {passed / stepTime, passed % stepTime};
}

// --- Taps.

// A tap hides the balloon that called for it. If the server refuses it or doesn't answer, `setStatus` brings the
// balloon back.
void ProducingItem::setClicked(bool clicked) {
    MapItem::setClicked(clicked);
    const bool playing = layers()->getOperationStatus() == OPERATION_NORMAL;
    if (!clicked && playing) setStatus(getStatus());
}

bool ProducingItem::_checkAndGetProductGet() {
    const auto* row = getConfig();
    return row && storage()->outPutMetarial(row->bOutputNum, row->astOutput);
}

bool ProducingItem::storesProduct() {
    if (_checkAndGetProductGet()) return true;
    tell(warehouseIsFull);
    return false;
}

// Needs an image, which the caller has to make sure of.
void ProducingItem::playTap(const char* sound) {
    SoundManager::GetInstance()->PlayEffect(sound);
    getItemImage()->playOperateAni();
    setClicked(true);
}
