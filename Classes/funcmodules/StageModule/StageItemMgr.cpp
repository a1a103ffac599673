// The stage on the map, and what a dance brings. Its windows and what answers change are in StageDances.cpp.
#include "Classes/funcmodules/StageModule/StageItemMgr.h"

#include <limits>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MapItemLayer.h"
#include "Classes/funcmodules/MapItemModule/StageItem.h"
#include "Classes/funcmodules/MapItemModule/TourItemMgr.h"
#include "Classes/funcmodules/MapItemModule/dialog/BigStageDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/BigStageMayorDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/BigStageStrangersDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/ChangeAvatarSucessfulDialog.h"
#include "Classes/funcmodules/MapItemModule/image/StageMapitemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/StageModule/UI/StagePasswordDialog.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using PelkoProtocol::DancingInfo;
using PelkoProtocol::StageInfo;

namespace {

constexpr int stageKind = 9;
constexpr engine::Point fromTown{5, 4};  // tiles between the owned area and the stage
enum {                                   // numbers of parameters
    isBuilt = 106,
    levelToSee = 144,
};

// The tours decide how the stage looks: their stage id serves as the id of its building row.
int terminalSkin() {
    return static_cast<int>(tours()->getStageID());
}
int playerLevel() {
    return DataManager::getInstance()->getUserData()->getCurLevel();
}

}  // namespace

StageItemMgr* StageItemMgr::getInstance() {
    return singleton<StageItemMgr>();
}

StageItemMgr::StageItemMgr() = default;
StageItemMgr::~StageItemMgr() = default;

bool StageItemMgr::ResetModuleData() {
    // The clock and the tip's dancer are cleared as well, so that nothing of the old session shows
    // up in the next.
    RemoveStage();
    ownDance_.clear();
    StageMapitemImage::setDancerUidForTipShowing(0);
    return true;
}

StageMapitemImage* StageItemMgr::image() const {
    // The cast relies on stage_ being created with stageKind. Callers have to check stage_ before
    // they use the result.
    return stage_ ? static_cast<StageMapitemImage*>(stage_->getItemImage()) : nullptr;
}

// Also false when there is no stage, so a false result alone doesn't prove that a friend's stage
// is shown.
bool StageItemMgr::isOwnStage() const {
    return stage_ && stage_->getOwnerUid() == UserData::g_UserId;
}

// --- The stage comes and goes with its town.

void StageItemMgr::townLoaded(uint64_t visitedUid) {
    // A uid of 0 stands for the player's own town.
    const bool visited = visitedUid != 0;
    CreateStageInMap(&DataManager::getInstance()->getCityData()->getStageInfo(visited), visited, visitedUid);
}

void StageItemMgr::CreateStageInMap(const StageInfo* info, bool visited, uint64_t ownerUid) {
    const int id = terminalSkin();
    const auto* row = config<BuildingConfigData>().getBuildingConfigByID(id);
    if (!info || !row) return;
    // One StageItem is reused from town to town and made anew only after RemoveStage.
    if (!stage_) stage_ = StageItem::create(stageKind);
    // Taken off the map first, because putOnMap skips an image that has a parent. This also keeps
    // a friend's stage from staying visible in the player's town while his level is too low.
    itemLayer()->removeItem(image(), false);
    SetStageVisible(true);
    stage_->setData(visited ? ownerUid : UserData::g_UserId, id, row, info->nPassward, visited,
                    {info->astDancingInfo, info->bNumber});
    // A friend's stage doesn't depend on the player's level; his own does.
    if (visited || playerLevel() >= gameParameter(levelToSee)) putOnMap();
    // Removed before it may be added again, so that repeated loading doesn't register the listener
    // twice.
    EventDispacher::getInstance()->removeEvent(this, "userLevelChange");
    // Two levels matter. If levelToSee were 10 and danceLevel 15, a player at level 12 would see
    // his stage, but the listener would stay until 15 to update the dancers.
    if (!visited && playerLevel() < gameParameter(parameters::danceLevel)) {
        EventDispacher::getInstance()->addEvent(this, &StageItemMgr::levelChanged, "userLevelChange");
    }
}

void StageItemMgr::putOnMap() {
    if (!gameParameter(isBuilt) || image()->parent()) return;
    itemLayer()->addItem(image(), false);
    UpdateStagePos(nullptr);
}

void StageItemMgr::levelChanged(engine::Object*) {
    // The stage may belong to a friend by now, and the player's level must not change that one.
    if (isOwnStage() && playerLevel() >= gameParameter(levelToSee)) {
        putOnMap();
        stage_->updateDancers();
    }
    if (!stage_ || playerLevel() >= gameParameter(parameters::danceLevel)) {
        EventDispacher::getInstance()->removeEvent(this, "userLevelChange");
    }
}

void StageItemMgr::RemoveStage() {
    // Done before the early return, so the listener goes even if no stage exists.
    EventDispacher::getInstance()->removeEvent(this, "userLevelChange");
    if (!stage_) return;
    // The image is reached through stage_, so it must leave the layer before the pointer is
    // cleared.
    itemLayer()->removeItem(image(), true);
    stage_->finalize();
    stage_ = nullptr;
}

// Null means the row the stage already has. A caller that changes the look passes the new row,
// whose size may differ.
void StageItemMgr::UpdateStagePos(const tagBuilding_Client* row) {
    if (!stage_) return;
    if (!row) row = stage_->getConfig();
    if (!row) return;
    const engine::Point size{static_cast<float>(row->bWidth), static_cast<float>(row->bHeight)};
    // With the bottom tile at (40, 40) and a stage of 6 by 5 tiles, the result is (51, 49). The
    // place depends on the owned area, so it has to be worked out again when that grows.
    const engine::Point tile = MapMgr::GetInstance()->getScaleBottomTile() + size + fromTown;
    itemLayer()->moveItem(image(), tile, false);
    itemLayer()->setItemTop(image());
    stage_->setPosition(tile);
    // The tours' planes stand around the stage.
    if (!DataManager::isNpc(DataManager::getInstance()->getCurrentUid()))
        TourItemMgr::getInstance()->updateTourItems();
}

void StageItemMgr::changeStageSkin() {
    const int id = terminalSkin();
    const auto* row = config<BuildingConfigData>().getBuildingConfigByID(id);
    if (!stage_ || !row) return;
    stage_->RefreshStageSkin(id);
    UpdateStagePos(row);
}

void StageItemMgr::UpdateStageItemView() {
    if (stage_) stage_->updateDancers();
}
void StageItemMgr::SetTopTipScale(float scale) {
    if (stage_) image()->setTopTipScale(scale);
}
void StageItemMgr::ShowTopTips(bool show) {
    if (stage_) stage_->showTopTips(show);
}
void StageItemMgr::SetStageVisible(bool visible) {
    if (stage_) stage_->setFlat(!visible);
}
bool StageItemMgr::IsDancingInStage() {
    return stage_ && stage_->getStatus() == STAGE_DANCING;
}

// --- What a dance brings.

int StageItemMgr::GetStageReward(uint32_t seconds, uint32_t charmLevel, bool isRunning) {
    // Kept in 64 bits so that the products below don't overflow before the result is clamped.
    const int64_t step = gameParameter(parameters::danceStep), time = gameParameter(parameters::danceDivisor);
    // Both are divisors below; without them there is no reward.
    if (!step || !time) return 0;
    // What one step brings, rounded down. With step 60, 10 for each charm level, 100 for all,
    // divisor 3600 and charm level 5, it is 60 * 150 / 3600 = 2.
    const int64_t rate =
        step *
        (gameParameter(parameters::danceByCharm) * int64_t{charmLevel} + gameParameter(parameters::danceForAll)) /
        time;
    // The order matters, since the division drops a started step: 150 seconds at step 60 are 2
    // steps, which bring 4 at a rate of 2.
    int64_t reward = seconds / step * rate;
    // A finished dance counts only the owner's percentage: 4 at a share of 50 becomes 2.
    if (!isRunning) reward = reward * gameParameter(parameters::ownersShare) / 100;
    return static_cast<int>(std::clamp<int64_t>(reward, 0, std::numeric_limits<int>::max()));
}

bigStage StageItemMgr::GetCurStageInfo() {
    bigStage shown;
    // Without a stage the windows get the default values.
    if (!stage_) return shown;
    const DancingInfo& dancer = stage_->getDancingInfo();
    const bool isRunning = dancer.dwRemainTime > 0;
    shown.ownerUid = stage_->getOwnerUid();
    shown.partnerUid = dancer.ullDancerUid;
    // When no time remains, both incomes are equal and reduced to the owner's share. While the
    // dance runs, both are whole.
    shown.incomeNow = GetStageReward(dancer.dwPassTime, dancer.dwGlamourLv, isRunning);
    shown.incomeFull = GetStageReward(dancer.dwPassTime + dancer.dwRemainTime, dancer.dwGlamourLv, isRunning);
    shown.remainTime = static_cast<int>(dancer.dwRemainTime);
    shown.password = stage_->getPassword();
    return shown;
}
