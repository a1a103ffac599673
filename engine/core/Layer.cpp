/*
 * Sizes layers and scenes to the window, ties a layer's touch registrations to its time on stage
 * and passes the back key to the layers of the running scene that listen.
 */
#include "engine/core/Layer.h"

#include "engine/core/Director.h"

namespace engine {

Layer::Layer() {
    setHonoursAnchor(false);
}

Layer::~Layer() {
    TouchDispatcher::get().remove(this);
    TouchDispatcher::get().removeSets(this);
}

bool Layer::init() {
    setContentSize(Director::get().winSize());
    return true;
}

void Layer::onEnter() {
    // Registering comes before the base call, which lets the children enter, so a layer registers
    // ahead of the layers below it.
    if (touchEnabled_) registerWithTouchDispatcher();
    Node::onEnter();
}

void Layer::onExit() {
    TouchDispatcher::get().remove(this);
    TouchDispatcher::get().removeSets(this);
    Node::onExit();
}

void Layer::setTouchEnabled(bool enabled) {
    if (touchEnabled_ == enabled) return;
    touchEnabled_ = enabled;
    // Off stage the flag alone changes; onEnter acts on it later.
    if (!onStage()) return;
    if (enabled) {
        registerWithTouchDispatcher();
    } else {
        TouchDispatcher::get().remove(this);
        TouchDispatcher::get().removeSets(this);
    }
}

void Layer::registerWithTouchDispatcher() {
    TouchDispatcher::get().addSets(this, this);
}

bool Scene::init() {
    setContentSize(Director::get().winSize());
    return true;
}

void dispatchBackKey() {
    // The list is complete before the first handler runs, so handlers may change the tree, and its
    // references keep the layers alive.
    std::vector<Ref<Layer>> listeners;
    const auto collect = [&listeners](auto& self, Node& node) -> void {
        auto* layer = dynamic_cast<Layer*>(&node);
        if (layer && layer->backKeyEnabled()) listeners.push_back(layer);
        for (auto& child : node.children()) self(self, *child);
    };
    if (Scene* scene = Director::get().runningScene()) collect(collect, *scene);
    for (auto& layer : listeners) layer->keyBackClicked();
}

}  // namespace engine
