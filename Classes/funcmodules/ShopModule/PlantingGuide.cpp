/*
 * Leads the player's eye to an empty field after he has picked a crop. start moves the town so
 * that the field is in the middle and waits for the event that ends the move; arrived then hangs
 * an arrow on the field, and a timer calls stop to remove it. The event listener, the timer and
 * the arrow belong together, and stop clears all three.
 */
#include "Classes/funcmodules/ShopModule/PlantingGuide.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

constexpr const char* sceneStands = "EVENT_MOVE_SCALE_SCENE_END";

}  // namespace

PlantingGuide* PlantingGuide::GetInstance() {
    return singleton<PlantingGuide>();
}

void PlantingGuide::start(int buildingMainClass) {
    MapItem* const field = townItems()->getValidFarmlandItem();
    if (buildingMainClass != BUILDING_CROP || !field || !guideAllows()) return;
    const engine::Node* image = field->getItemImage();
    const engine::Size window = engine::Director::get().winSize();
    // Registered before the move begins, so that its end can't be missed.
    EventDispacher::getInstance()->addEvent(this, &PlantingGuide::arrived, sceneStands);
    // The image's position is relative to its parent, so the parent converts it. In a window of
    // 1200 by 800 the field moves to 600, 400.
    townScene()->moveToAimPos(image->parent()->toWorld(image->position()), {window.width / 2, window.height / 2});
}

void PlantingGuide::arrived(engine::Object*) {
    // 147 is the number of the game parameter that holds the level, not the level itself.
    constexpr int beginnersLevel = 147, patience = 4000;
    EventDispacher::getInstance()->removeEvent(this, sceneStands);
    DataManager* const data = DataManager::getInstance();
    // Looked up again, since the player may have left his town or used the field during the move.
    MapItem* const field = data->isAtHome() ? townItems()->getValidFarmlandItem() : nullptr;
    if (!field || data->getUserData()->getCurLevel() >= gameParameter(beginnersLevel)) return;
    // Clears an earlier arrow and its timer, so that two arrows can't be up together.
    stop();
    arrow_ = LayoutUiUtil::CreateLayoutSkin("iconNewArrowLayer", "UI/Panel/panelNew/iconNewArrow.ccbi", this);
    if (!arrow_) return;
    arrow_->setPosition({0, 20});
    // The f keeps this from being an integer division, which would give 0.
    arrow_->setScale(5 / 9.f);
    field->getItemImage()->addChild(arrow_);
    arrow_->run("down");
    timer_.once(patience, {this, &PlantingGuide::stop});
}

// May be called at any time; during the move it also cancels the arrow still to come.
void PlantingGuide::stop() {
    EventDispacher::getInstance()->removeEvent(this, sceneStands);
    timer_.stop();
    if (arrow_) arrow_->removeFromParent();
    arrow_ = nullptr;
}
