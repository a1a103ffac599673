/*
 * Rebuilds the things beside a town once both the town and its data are there, whichever comes
 * first. townLoaded and dataCame each note their half and go through placeAgain, which calls renew
 * only when both are valid. A one-second clock runs countDown, and a rebuild asked for during the
 * count waits until it is over.
 */
#include "Classes/funcmodules/MapItemModule/BesideTown.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"

bool BesideTown::init() {
    EventDispacher::getInstance()->addEvent(this, &BesideTown::levelChanged, "userLevelChange");
    return true;
}

// --- The town comes and goes.

void BesideTown::townLoaded(uint64_t) {
    isLoaded_ = true;
    placeAgain();
}

void BesideTown::removeAll() {
    isLoaded_ = false;
    clear();
}

void BesideTown::placeAgain() {
    if (isLoaded_ && isKnown()) renew();
}

void BesideTown::dataCame(int visitedLevel) {
    knownTown_ = DataManager::getInstance()->getCurrentUid();
    if (visitedLevel > 0) visitedLevel_ = visitedLevel;
    placeAgain();
}

bool BesideTown::isKnown() const {
    // The second test rejects data of the town shown before: when the uid changes, nothing is
    // placed until dataCame runs for the new one.
    return knownTown_ && knownTown_ == DataManager::getInstance()->getCurrentUid();
}

void BesideTown::levelChanged(engine::Object*) {
    if (isAtHome()) playerRose();
}

// --- Seconds pass.

void BesideTown::clear() {
    clock_.stop();
    isOutdated_ = false;
}

void BesideTown::startClock() {
    constexpr int second = 1000;
    if (!clock_.isRunning()) clock_.every(second, {this, &BesideTown::tick});
}

void BesideTown::tick() {
    if (!countDown()) clock_.stop();
    // clear is the only place that resets isOutdated_, so renew must reach it, or the running
    // clock would rebuild every second. The rebuild comes after the stop above, so a clock started
    // by renew goes on.
    if (isOutdated_) renew();
}

bool BesideTown::passSecond(uint32_t& left) {
    // Without the check an unsigned 0 would wrap round to its largest value.
    if (left) --left;
    return left;
}

// --- What decides how much there is, and where.

int BesideTown::ownersLevel() const {
    return isAtHome() ? player()->getCurLevel() : visitedLevel_;
}

int BesideTown::landWidth() {
    return static_cast<int>(MapBlockMgr::GetInstance()->getBlockSize().width);
}

engine::Point BesideTown::rightCorner() {
    return MapMgr::GetInstance()->getScaleRightTile();
}

MapItemLayer* BesideTown::itemLayer() {
    return LayerManager::getInstance()->getMapItemLayer();
}

const tagBuilding_Client* BesideTown::buildingRow(int id) {
    return config<BuildingConfigData>().getBuildingConfigByID(id);
}
