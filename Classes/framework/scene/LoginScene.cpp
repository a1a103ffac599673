#include "Classes/framework/scene/LoginScene.h"

#include "Classes/framework/SoundManager.h"

void LoginScene::onEnter() {
    GameScene::onEnter();
    SoundManager::GetInstance()->PlayBackground("sound/Login.mp3");
}
