#pragma once

#include "Classes/framework/OperationStatus.h"
#include "engine/core/Object.h"

class AssistTouchLayer;
class BaseLayer;

// The layers that all game scenes share, made once and kept; and what the player is doing.
class LayerManager {
public:
    static LayerManager* getInstance();
    bool Init();

    BaseLayer* getSceneLayer() const;
    BaseLayer* getGuildSceneLayer() const { return guildScene_; }
    BaseLayer* getDisplayStandSceneLayer() const { return displayStandScene_; }
    BaseLayer* getMallSceneLayer() const { return mallScene_; }
    BaseLayer* getMainUILayer() const { return townUI_; }
    BaseLayer* getGuildMainUILayer() const { return guildUI_; }
    BaseLayer* getDisplayStandMainUILayer() const { return displayStandUI_; }
    BaseLayer* getMallMainUILayer() const { return mallUI_; }
    BaseLayer* getDialogLayer() const { return dialog_; }
    BaseLayer* getTipLayer() const { return tip_; }
    BaseLayer* getShareLogoLayer() const { return shareLogo_; }
    BaseLayer* getLoadingLayer() const { return loading_; }
    AssistTouchLayer* getAssistTouchLayer() const { return assist_; }

    int getOperationStatus() const { return status_; }
    int getLastOperationStatus() const { return lastStatus_; }
    // Fires "changeLayoutOperation". False when nothing changes.
    bool setOperationStatus(int status);

private:
    engine::Ref<BaseLayer> townScene_, guildScene_, displayStandScene_, mallScene_;
    engine::Ref<BaseLayer> townUI_, guildUI_, displayStandUI_, mallUI_;
    engine::Ref<BaseLayer> dialog_, tip_, shareLogo_, loading_;
    engine::Ref<AssistTouchLayer> assist_;
    int status_ = 0, lastStatus_ = 0;
};
