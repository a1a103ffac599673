#include "Classes/framework/LayerManager.h"

#include "Classes/framework/AssistTouchLayer.h"
#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/Singleton.h"

namespace {

BaseLayer* touchable(int type) {
    BaseLayer* layer = BaseLayer::create(type);
    layer->setTouchEnabled(true);
    return layer;
}

// The map's formulas count from its lower left corner.
BaseLayer* sceneLayer(int type) {
    BaseLayer* layer = touchable(type);
    layer->setHonoursAnchor(true);
    layer->setAnchor({0, 0});
    return layer;
}

}  // namespace

LayerManager* LayerManager::getInstance() {
    return singleton<LayerManager>();
}

bool LayerManager::Init() {
    townScene_ = sceneLayer(1);
    guildScene_ = sceneLayer(2);
    displayStandScene_ = sceneLayer(4);
    mallScene_ = sceneLayer(16);
    townUI_ = touchable(8);
    guildUI_ = touchable(9);
    displayStandUI_ = touchable(11);
    mallUI_ = touchable(10);
    dialog_ = touchable(12);
    tip_ = touchable(13);
    shareLogo_ = BaseLayer::create(14);
    loading_ = touchable(15);
    assist_ = AssistTouchLayer::create();
    status_ = OPERATION_NORMAL;
    return true;
}

BaseLayer* LayerManager::getSceneLayer() const {
    return townScene_;
}

bool LayerManager::setOperationStatus(int status) {
    if (status == status_) return false;
    lastStatus_ = status_;
    status_ = status;
    auto* data = EventTypes::EventLayoutOperationData::create();
    data->status = status;
    EventDispacher::getInstance()->dispatchEvent("changeLayoutOperation", data);
    return true;
}
