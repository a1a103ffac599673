#include "Classes/framework/scene/LoginScene.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/ComingPictures.h"

void LoginScene::onEnter() {
    GameScene::onEnter();
    engine::drawNextFrameWhole();  // or the terms would lie over the picture without their window
    SoundManager::GetInstance()->PlayBackground("sound/Login.mp3");
}

// Windows that lie in this scene don't come along into the town, where nobody could close them.
void LoginScene::onExit() {
    const auto besides = parent()->children();
    for (const auto& node : besides) {
        if (auto* window = dynamic_cast<AbstractDialog*>(node.get())) window->closeAtOnce();
    }
    GameScene::onExit();
}
