#pragma once

#include "Classes/framework/OperationStatus.h"
#include "engine/core/Object.h"

class AssistTouchLayer;
class BaseLayer;
class DisplayStandMapItemLayer;
class DisplayStandSceneLayer;
class GuildSceneLayer;
class MallSceneLayer;
class MapItemLayer;
class SceneLayer;

// The layers that all game scenes share, made once and kept; and what the player is doing.
class LayerManager {
public:
    static LayerManager* getInstance();
    bool Init();

    SceneLayer* getSceneLayer() const;  // the guild's while it is active, else the town's
    SceneLayer* getTownSceneLayer() const;
    GuildSceneLayer* getGuildSceneLayer() const;
    DisplayStandSceneLayer* getDisplayStandSceneLayer() const;
    MallSceneLayer* getMallSceneLayer() const;
    BaseLayer* getMapLayer() const;  // the display stand's while it is active, else the town's
    MapItemLayer* getMapItemLayer() const;
    DisplayStandMapItemLayer* getDisplayStandMapItemLayer() const;
    BaseLayer* getDropLayer() const;  // of the scene that is active

    BaseLayer* getMainUILayer() const { return townUI_; }
    BaseLayer* getGuildMainUILayer() const { return guildUI_; }
    BaseLayer* getDisplayStandMainUILayer() const { return displayStandUI_; }
    BaseLayer* getMallMainUILayer() const { return mallUI_; }
    BaseLayer* getDialogLayer() const { return dialog_; }
    BaseLayer* getTipLayer() const { return tip_; }        // each scene clears it
    BaseLayer* getBannerLayer() const { return banner_; }  // stays as it is from scene to scene
    BaseLayer* getShareLogoLayer() const { return shareLogo_; }
    BaseLayer* getLoadingLayer() const { return loading_; }
    AssistTouchLayer* getAssistTouchLayer() const { return assist_; }

    int getOperationStatus() const { return status_; }
    int getLastOperationStatus() const { return lastStatus_; }
    // Fires "changeLayoutOperation". False when nothing changes.
    bool setOperationStatus(int status);

private:
    engine::Ref<SceneLayer> townScene_;
    engine::Ref<GuildSceneLayer> guildScene_;
    engine::Ref<DisplayStandSceneLayer> displayStandScene_;
    engine::Ref<MallSceneLayer> mallScene_;
    engine::Ref<BaseLayer> townUI_, guildUI_, displayStandUI_, mallUI_;
    engine::Ref<BaseLayer> dialog_, banner_, tip_, shareLogo_, loading_;
    engine::Ref<AssistTouchLayer> assist_;
    int status_ = 0, lastStatus_ = 0;
};

inline MapItemLayer* itemLayer() {
    return LayerManager::getInstance()->getMapItemLayer();
}
inline MallSceneLayer* mallScene() {
    return LayerManager::getInstance()->getMallSceneLayer();
}
inline int operationStatus() {
    return LayerManager::getInstance()->getOperationStatus();
}
inline SceneLayer* townScene() {
    return LayerManager::getInstance()->getTownSceneLayer();
}

inline LayerManager* layers() {
    return LayerManager::getInstance();
}
