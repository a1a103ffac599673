/*
 * Runs the world's lines across the screen with their speaker's name and VIP level, and plays the
 * effects that belong to their bubbles. Both classes keep a queue whose front is what runs now,
 * and leave the screen when it is empty. A line hands itself to ChatWorldEffect as it starts, but
 * effects last for their own time and may fall behind the lines. The banner changes its parent
 * depending on whether the chat is open.
 */
#include "Classes/funcmodules/ChatModule/banner/ChatWorldNotice.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/Banner.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/ChatModule/banner/RunningText.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ChatConfigData.h"
#include "engine/core/Action.h"
#include "engine/core/Events.h"

namespace {

const tagBubble_Client* speakerOf(int id) {
    return config<ChatConfigData>().getBubbleCfgByID(static_cast<uint32_t>(id));
}

}  // namespace

const LayoutBinding ChatWorldNotice::layout{
    "panelChatWorldNoticeLayer",
    "UI/Panel/panelChat/panelChatWorldNotice.ccbi",
    {member<&ChatWorldNotice::lyHolder>("lyHolder"), member<&ChatWorldNotice::tfName>("tfName"),
     member<&ChatWorldNotice::tfVip>("tfVip"), member<&ChatWorldNotice::ndVip>("ndVip"),
     member<&ChatWorldNotice::ndVipRoot>("ndVipRoot")},
    {}};

bool ChatWorldNotice::init() {
    if (!Layer::init()) return false;
    addChild(LayoutUiUtil::CreateLayoutSkin(layout, this));
    text_ = RunningText::createIn(lyHolder);
    text_->text()->setStringFontColor({255, 255, 255});
    return true;
}

void ChatWorldNotice::onEnter() {
    Layer::onEnter();
    EventDispacher::getInstance()->addEvent(this, &ChatWorldNotice::updateCurNameVip, "hasfetchsnapinfo");
}
void ChatWorldNotice::onExit() {
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    Layer::onExit();
}

// The player's own lines run even if he has switched off those of others.
void ChatWorldNotice::pushNotice(const ChatLine& line) {
    const tagBubble_Client* const speaker = speakerOf(line.bubbleId);
    // nextNotice uses the table's row without asking again, so a line with an unknown bubble must
    // be kept out here. So must one without speed, which would never get across and would block
    // the queue.
    if (!speaker || speaker->dwSpeed <= 0) return;
    if (line.from != UserData::g_UserId && chat()->IsCloseNotice()) return;
    lines_.push_back(line);
    if (lines_.size() == 1) nextNotice();
}

void ChatWorldNotice::nextNotice() {
    constexpr int voiceLine = 619;
    if (lines_.empty()) return reset();
    const ChatLine& line = lines_.front();
    addLayer();
    updateCurNameVip();
    speed_ = static_cast<float>(speakerOf(line.bubbleId)->dwSpeed);
    // A voice line has no words to run, so a general text stands in for it.
    text_->text()->setString(line.isVoice ? gameText(voiceLine) : line.text);
    text_->start();
    chat()->GetChatWorldEffect()->pushNotice(line);
}

void ChatWorldNotice::onFrame(float seconds) {
    const engine::Node* const aboveAll = layers()->getTipLayer();
    // Works in this direction alone: a line that runs behind the chat keeps its place when the
    // chat closes, and the next line chooses anew.
    if (parent() == aboveAll && holder() != aboveAll) addLayer();  // the chat has opened meanwhile
    moveOffWindows();
    // Speed is distance per second: 120 at half a second moves the text by 60.
    if (text_->run(seconds * speed_)) return;
    // The finished line goes first, since nextNotice takes whatever is at the front.
    lines_.pop_front();
    nextNotice();
}

// While the chat is open, the lines run just behind it, else above the HUD.
engine::Node* ChatWorldNotice::holder() {
    engine::Node* const below = chat()->isShowingChatDialog() ? ChatDialog::hudOfScene() : nullptr;
    return below ? below : layers()->getTipLayer();
}

void ChatWorldNotice::addLayer() {
    removeFromParent(false);
    engine::Node* const place = holder();
    // Just below the chat in the same parent: if the chat has z 10, the banner gets 9.
    place->addChild(this, place == layers()->getTipLayer() ? 0 : chat()->getChatDialog()->z() - 1);
    // Depends on the parent, so it comes after addChild. onFrame repeats it, because windows can
    // open while a line runs.
    moveOffWindows();
    scheduleUpdate();
}

void ChatWorldNotice::moveOffWindows() {
    if (parent() == layers()->getTipLayer()) return keepOffWindows(this, lyHolder->parent());
    // Behind the chat, a shift left over from the tip layer has to be undone.
    setPosition({});
}

void ChatWorldNotice::updateCurNameVip(engine::Object*) {
    // Hidden first, so that the level of the speaker before doesn't stay beside a player who has
    // none or isn't known yet. In the latter case the getters request his data, and the event
    // brings us here again.
    ndVipRoot->setVisible(false);
    if (lines_.empty()) return;
    tfName->setText(ChatMgr::GetPlayerName(lines_.front().from));
    setVip(ChatMgr::GetPlayerVip(lines_.front().from));
}

void ChatWorldNotice::setVip(int level) {
    if (level < 1) return;
    constexpr float closer = 20;  // for digits with wide edges; narrow ones would lie on one another
    const std::string digits = std::to_string(level);
    tfVip->setText(digits);
    // Spacing from the last level would falsify the width measured next.
    tfVip->setKerning(0);
    const float digitWidth = tfVip->contentSize().width / static_cast<float>(digits.size());
    // Two digits 100 wide make 50 each, at least 40, so they move closer by 20; at 60 wide they
    // make 30 each and stay as they are.
    if (digitWidth >= 2 * closer) tfVip->setKerning(-closer);
    setupVipAni();
    ndVipRoot->setVisible(true);
    // Placed by the name's width, so tfName must have its new text by now.
    ndVipRoot->setPosition({tfName->position().x - tfName->contentSize().width, ndVipRoot->position().y});
}

void ChatWorldNotice::setupVipAni() {
    if (!shine_) {
        shine_ = engine::Sprite::create();
        ndVip->addChild(shine_);
    }
    // Otherwise each call would add another endless animation to the same sprite.
    shine_->stopAllActions();
    if (engine::Action* const shine = AnimationUtil::getAnimate("qt10001_AniConfig.plist", "qt10001",
                                                                engine::forEver, engine::Blend::normal()))
        shine_->runAction(shine);
}

void ChatWorldNotice::resumeNotice() {
    if (lines_.empty()) return;
    addLayer();
    updateCurNameVip();
}

void ChatWorldNotice::reset() {
    lines_.clear();
    removeFromParent();
}

// --- Effects.

void ChatWorldEffect::pushNotice(const ChatLine& line) {
    const tagBubble_Client* const speaker = speakerOf(line.bubbleId);
    // An empty name in the table means that the bubble has no effect. nextNotice relies on this
    // check and doesn't test the row again.
    if (!speaker || !*speaker->szEffect) return;
    speakers_.push_back(line.bubbleId);
    if (speakers_.size() == 1) nextNotice();
}

void ChatWorldEffect::nextNotice() {
    constexpr float shortest = 1;
    const bool isInShowroom = SceneMgr::GetInstance()->getCurrentType() == SCENE_DISPLAY_STAND;
    engine::Node* const holder = ChatDialog::hudOfScene();
    // In the showroom, or without a HUD, the effects that are waiting are dropped as well, not put
    // off.
    if (speakers_.empty() || !holder || isInShowroom) return reset();
    const tagBubble_Client* const speaker = speakerOf(speakers_.front());
    const std::string name = speaker->szEffect;
    removeAllChildren();
    // If the layout can't be made, the time below still runs, so the queue goes on.
    if (LayoutUI* const effect =
            LayoutUiUtil::CreateLayoutSkin(name + "_Layer", "SceneAni/" + name + ".ccbi", this)) {
        addChild(effect);
        effect->run("in");
    }
    // ChatMgr's reference keeps the object alive while it has no parent.
    removeFromParent();
    holder->addChild(this);
    // The table counts in milliseconds: 2500 gives 2.5 seconds, and 400 is raised to 1.
    const float seconds = std::max(static_cast<float>(speaker->dwEffectTime) / 1000, shortest);
    runAction(engine::sequence({engine::delay(seconds), engine::call([this] { isOver(); })}));
}

void ChatWorldEffect::isOver() {
    // Removed only now, so that an effect pushed meanwhile found the queue in use and waited.
    speakers_.pop_front();
    nextNotice();
}

void ChatWorldEffect::reset() {
    speakers_.clear();
    removeAllChildren();
    removeFromParent();
}
