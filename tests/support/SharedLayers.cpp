/*
 * Puts the game's shared layers on a test's scene and empties them when the test ends. They come
 * from the LayerManager singleton and outlive the scene, so what a test left on them would turn up
 * in the next one. Dialogs and the wait are ended first, then a frame runs, and then the remaining
 * nodes are removed.
 */
#include "tests/support/SharedLayers.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressLayer.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "engine/device/Device.h"

SharedLayers::SharedLayers(engine::Scene* scene) {
    const LayerManager& layers = *LayerManager::getInstance();
    int z = 0;
    for (engine::Node* layer : std::initializer_list<engine::Node*>{
             layers.getMainUILayer(), layers.getDialogLayer(), layers.getBannerLayer(), layers.getTipLayer(),
             layers.getLoadingLayer(), layers.getAssistTouchLayer()}) {
        layer->removeFromParent(false);
        // Gives 1 to 6 in the order of the list: the main UI lies lowest, the assist touch layer
        // on top.
        scene->addChild(layer, ++z);
    }
}

SharedLayers::~SharedLayers() {
    DialogsManager::GetInstanse()->closeAllAtOnce();
    CommDialogMgr::GetInstance()->ResetModuleData();
    endWaiting();
    engine::stepFrames(1);
    const LayerManager& layers = *LayerManager::getInstance();
    for (engine::Node* layer : {layers.getBannerLayer(), layers.getTipLayer(), layers.getDropLayer()}) {
        layer->removeAllChildren();
    }
    // A copy, because removing a node changes the layer's own list during the loop.
    const auto clouds = layers.getLoadingLayer()->children();
    for (const auto& node : clouds) {
        if (!dynamic_cast<LockScreenLayer*>(node.get())) node->removeFromParent();
    }
}

bool SharedLayers::isWaiting() {
    return std::ranges::any_of(LayerManager::getInstance()->getLoadingLayer()->children(), [](const auto& layer) {
        // The overlay may hang on the layer without showing, so finding it isn't enough.
        const auto* overlay = dynamic_cast<const ProgressLayer*>(layer.get());
        return overlay && overlay->isShowing();
    });
}

void SharedLayers::endWaiting() {
    ProgressManager::GetInstance()->HideProgress();
}
