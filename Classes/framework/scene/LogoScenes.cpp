#include "Classes/framework/scene/LogoScenes.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/scene/GameScene.h"
#include "engine/core/Director.h"
#include "engine/device/Files.h"
#include "engine/device/Sound.h"
#include "engine/draw/ComingPictures.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Renderer.h"

namespace {

constexpr auto LOGO_SOUND = "UI/Studio/5s.mp3", titleSound = "sound/bg_logobg.mp3";
constexpr float tick = 0.5f;
constexpr int lastTick = 9;
// The sizes and outlines in which the game shows most of its texts. Their letters are drawn ahead while the logo
// shows.
const std::vector<engine::LetterStyle> usualLetters{{18, 2}, {30, 2}, {22, 2}, {28, 2}, {26, 2}, {20, 2}, {24, 2},
                                                    {20, 0}, {24, 0}, {22, 0}, {18, 0}, {30, 0}, {28, 0}, {26, 0}};

}  // namespace

bool LogoLayer::init() {
    engine::Sound::get().preloadEffect(titleSound);
    engine::Sound::get().preloadEffect(LOGO_SOUND);
    logo_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (logo_) addChild(logo_);
    return Layer::init();
}

void LogoLayer::onEnter() {
    Layer::onEnter();
    scheduleUpdate();
    playSound();
    schedule("tick", {this, &LogoLayer::_onTimerUp}, tick);
}

void LogoLayer::onExit() {
    unscheduleUpdate();
    Layer::onExit();
}

void LogoLayer::onFrame(float dt) {
    Game::getInstance()->update(dt);
}

// Waits for pictures that are still being loaded, because a logo is gone too soon for one that comes late.
void LogoLayer::visit(const engine::Transform& parentModelView) {
    const engine::Patience isWhole;
    Layer::visit(parentModelView);
}

void LogoLayer::_onTimerUp() {
    if (++ticks_ < lastTick) return;
    unschedule("tick");
    if (!done_) engine::log("LogoScene::_onTimerUp");
    finish();
}

void LogoLayer::finish() {
    if (!std::exchange(done_, true)) goOn();
}

void LogoLayer::removeLogo() {
    if (logo_) logo_->removeFromParent();
    logo_ = nullptr;
}

// --- The company's logo.

const LayoutBinding CompanyLogoScene::layout{"StudioLogoSceneLayer",
                                             "UI/Studio/ComLogo.ccbi",
                                             {},
                                             {callFunction<&CompanyLogoScene::_onQuitAniEnd>("quitLogoAniEnd")}};

engine::Scene* CompanyLogoScene::scene() {
    return sceneOf<CompanyLogoScene>();
}

void CompanyLogoScene::playSound() {
    SoundManager::GetInstance()->PlayEffect(LOGO_SOUND);
}

void CompanyLogoScene::_onQuitAniEnd() {
    removeLogo();
    finish();
}

void CompanyLogoScene::goOn() {
    engine::Director::get().replaceScene(LogoScene::scene());
}

// --- The game's logo.

const LayoutBinding LogoScene::layout{
    "StudioSceneLayer", "UI/Studio/StudioScene.ccbi", {}, {callFunction<&LogoScene::_onQuitAniEnd>("quitAniEnd")}};

engine::Scene* LogoScene::scene() {
    return sceneOf<LogoScene>();
}

void LogoScene::onEnter() {
    LogoLayer::onEnter();
    Game::getInstance()->ConectNoticeServer();
    constexpr auto next = "UI/MainSence/bg.jpg";
    if (engine::Files::get().exists(next)) next_ = engine::TextureCache::get().add(next);
    if (engine::Renderer::get().ready()) engine::paintLettersAhead(usualLetters);
}

void LogoScene::onExit() {
    removeLogo();
    LogoLayer::onExit();
}

void LogoScene::playSound() {
    SoundManager::GetInstance()->PlayEffect(titleSound);
}

// If the notices aren't there yet, the game starts a little later, when `_onTimerUp` has counted to its end.
void LogoScene::_onQuitAniEnd() {
    if (!Game::getInstance()->isInitNoticeInfo()) return;
    engine::log("LogoScene::_onQuitAniEnd");
    finish();
}

void LogoScene::goOn() {
    Game::getInstance()->Init();
}
