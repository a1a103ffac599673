/*
 * `Init` makes the shared layers, and the references held here keep them alive between scenes. The
 * getters that depend on the scene ask the scene layers themselves which one is active, and fall
 * back to the town. The operation status is separate from that: it changes only through
 * `setOperationStatus`, which announces each change as an event. `Init` must run first, as these
 * getters use the layers without a null check.
 */
#include "Classes/framework/LayerManager.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/WindowLayer.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

template <class T = BaseLayer>
T* touchable(int type) {
    T* const layer = T::create(type);
    layer->setTouchEnabled(true);
    return layer;
}

// A map's layer has its origin at the lower left corner, as the map's formulas expect.
template <class T>
T* sceneLayer(int type) {
    // The type number only labels the layer. Unlike `touchable`, this leaves the touch setting as
    // `create` made it.
    T* layer = T::create(type);
    layer->setHonoursAnchor(true);
    layer->setAnchor({0, 0});
    return layer;
}

}  // namespace

LayerManager* LayerManager::getInstance() {
    return singleton<LayerManager>();
}

bool LayerManager::Init() {
    townScene_ = sceneLayer<SceneLayer>(1);
    guildScene_ = sceneLayer<GuildSceneLayer>(2);
    displayStandScene_ = sceneLayer<DisplayStandSceneLayer>(4);
    mallScene_ = sceneLayer<MallSceneLayer>(16);
    townUI_ = touchable(8);
    guildUI_ = touchable(9);
    displayStandUI_ = touchable(11);
    mallUI_ = touchable(10);
    dialog_ = touchable<WindowLayer>(12);
    banner_ = BaseLayer::create(17);
    tip_ = touchable<WindowLayer>(13);
    shareLogo_ = BaseLayer::create(14);
    loading_ = touchable(15);
    assist_ = AssistTouchLayer::create();
    // Set directly, so no event is fired for the initial status.
    status_ = OPERATION_NORMAL;
    return true;
}

SceneLayer* LayerManager::getTownSceneLayer() const {
    return townScene_;
}
GuildSceneLayer* LayerManager::getGuildSceneLayer() const {
    return guildScene_;
}
DisplayStandSceneLayer* LayerManager::getDisplayStandSceneLayer() const {
    return displayStandScene_;
}
MallSceneLayer* LayerManager::getMallSceneLayer() const {
    return mallScene_;
}

// While the display stand or the mall is active, this still returns the town's layer.
SceneLayer* LayerManager::getSceneLayer() const {
    if (guildScene_->getActive()) return guildScene_;
    return townScene_;
}

// The guild scene and the mall have no case here, so they get the town's map layer.
BaseLayer* LayerManager::getMapLayer() const {
    return displayStandScene_->getActive() ? displayStandScene_->getMapLayer() : townScene_->getMapLayer();
}

MapItemLayer* LayerManager::getMapItemLayer() const {
    return townScene_->getMapItemLayer();
}

DisplayStandMapItemLayer* LayerManager::getDisplayStandMapItemLayer() const {
    return displayStandScene_->getDisplayStandMapItemLayer();
}

BaseLayer* LayerManager::getDropLayer() const {
    if (guildScene_->getActive()) return guildScene_->getDropLayer();
    if (displayStandScene_->getActive()) return displayStandScene_->getDropLayer();
    if (mallScene_->getActive()) return mallScene_->getDropLayer();
    return townScene_->getDropLayer();
}

bool LayerManager::setOperationStatus(int status) {
    // Setting the same status again must not overwrite `lastStatus_`, or the way back to the
    // previous status would be lost.
    if (status == status_) return false;
    lastStatus_ = status_;
    // Stored before the event is fired, so a listener that asks for the status gets the new one.
    // From 1 to 2, it sees 2 as current and 1 as last.
    status_ = status;
    auto* data = EventTypes::EventLayoutOperationData::create();
    data->status = status;
    fire("changeLayoutOperation", data);
    return true;
}
