#include "Classes/funcmodules/MapItemModule/ProducingItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/device/Clock.h"

namespace {

constexpr int warehouseIsFull = 12;  // text

int64_t now() {
    return engine::Clock::steady() / 1000;
}

}  // namespace

void ProducingItem::reset() {
    MapItem::reset();
    clearTime();
}

// --- Time.

void ProducingItem::setLeftTime(int seconds) {
    left_ = seconds;
    end_ = seconds > 0 ? now() + seconds : 0;
}

void ProducingItem::beginTime(int seconds) {
    if (end_ == 0) ProducingItem::setLeftTime(seconds);
}

int ProducingItem::secondsToEnd() const {
    return static_cast<int>(end_ - now());
}

int ProducingItem::GetLeftTime() {
    left_ = std::max(0, secondsToEnd());
    return left_;
}

int ProducingItem::growthTime() {
    return getConfig() ? getConfig()->dwProduceTime : 0;
}

ProducingItem::Progress ProducingItem::progress(int time, int steps) {
    const int passed = time - GetLeftTime(), stepTime = time / steps;
    return {passed / stepTime, passed % stepTime};
}

// --- Taps.

// A tap takes away the sign that called for it. Refused, or never answered for, it was in vain: the sign comes back.
void ProducingItem::setClicked(bool clicked) {
    MapItem::setClicked(clicked);
    const bool playing = LayerManager::getInstance()->getOperationStatus() == OPERATION_NORMAL;
    if (!clicked && playing) setStatus(getStatus());
}

bool ProducingItem::_checkAndGetProductGet() {
    const auto* row = getConfig();
    return row && StorageMgr::GetInstance()->outPutMetarial(row->bOutputNum, row->astOutput);
}

bool ProducingItem::storesProduct() {
    if (_checkAndGetProductGet()) return true;
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(gameText(warehouseIsFull));
    return false;
}

void ProducingItem::playTap(const char* sound) {
    SoundManager::GetInstance()->PlayEffect(sound);
    getItemImage()->playOperateAni();
    setClicked(true);
}
