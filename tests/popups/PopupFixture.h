#pragma once

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "data/ConfigMgr.h"
#include "engine/core/Events.h"
#include "tests/support/HeadlessGame.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

// A stage with what the game's scenes share: timers, and the layers for dialogs, tips and waiting.
struct PopupFixture : HeadlessGame {
    PopupFixture() {
        if (!ConfigMgr::GetInstance()->HasInit()) ConfigMgr::GetInstance()->LoadConfig();
        TimerManager::getInstance()->init(scene, true);
        step();
    }

    SharedLayers layers{scene};
};
