/*
 * Shows a person's portrait and lays two small sprites over it, for the eyes and the mouth, which
 * play a short movement whenever a random pause is over. Starting one looks up its place by
 * `npcId_`, makes the sprite and schedules a timer; the timer's method asks `isDue`, plays, and
 * draws the next pause. So `setNpcId` has to come first, and because it ends both movements they
 * must be started again after it.
 */
#include "Classes/funcmodules/CommUI/widgets/UINpc.h"

#include "Classes/framework/util/AnimationUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/NPCConfigData.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/device/Clock.h"

using engine::formatText;
using engine::Point;
using engine::Sprite;

namespace {

constexpr float stepTime = 0.1f;

// Both ends can come up: for 2 and 5 the remainder of 4 is 0 to 3, which gives 2 to 5. `to` must
// not be below `from`, as a span of 0 would divide by zero.
int chance(int from, int to) {
    return from + static_cast<int>(engine::Random::raw() % (to - from + 1));
}

}  // namespace

UINpc::~UINpc() {
    engine::log("UINpc::~UINpc(void)");
}

// With 0 no picture is loaded and only the movements end.
void UINpc::setNpcId(int id) {
    npcId_ = id;
    if (id) setPicture(formatText("Npc/%d.png", {id}));
    stopBlink();
    stopTalk();
}

void UINpc::startBlink() {
    stopBlink();
    const tagNPC_Client* npc = config<NPCConfigData>().getNpcConfigById(npcId_);
    // A place of 0, 0 in the table means that these eyes don't move; a single 0 is still a place.
    if (!npc || (!npc->iEyeX && !npc->iEyeY)) return;
    // The first pause lasts 1.6 to 4 seconds.
    start(eyes_, engine::pointOf(npc->iEyeX, npc->iEyeY), 0.8f * static_cast<float>(chance(2, 5)));
    schedule("blink", {this, &UINpc::blink}, stepTime);
}
void UINpc::blink(float time) {
    if (!isDue(eyes_, time)) return;
    play(eyes_, formatText("%d_eye_1", {npcId_}));
    // The pause counts from the start of this movement, not from its end, as `isDue` has just set
    // the time back to 0.
    eyes_.pause = 0.8f * static_cast<float>(chance(1, 4));
}
void UINpc::stopBlink() {
    stop(eyes_);
    unschedule("blink");
}

void UINpc::startTalk() {
    stopTalk();
    const tagNPC_Client* npc = config<NPCConfigData>().getNpcConfigById(npcId_);
    if (!npc || (!npc->iMouthX && !npc->iMouthY)) return;
    start(mouth_, engine::pointOf(npc->iMouthX, npc->iMouthY), 0.7f * static_cast<float>(chance(1, 2)));
    schedule("talk", {this, &UINpc::talk}, stepTime);
}
void UINpc::talk(float time) {
    if (!isDue(mouth_, time)) return;
    play(mouth_, formatText("%d_mouth_%d", {npcId_, chance(1, 2)}));
    mouth_.pause = 0.7f * static_cast<float>(chance(1, 2));
}
void UINpc::stopTalk() {
    stop(mouth_);
    unschedule("talk");
}

// An earlier sprite must have been stopped before, since the assignment forgets it without taking
// it off the portrait. The new one has no picture until `play` runs.
void UINpc::start(Feature& feature, Point place, float pause) {
    feature = {Sprite::create(), 0, pause};
    feature.sprite->setAnchor({0, 0});
    feature.sprite->setPosition(place);
    addChild(feature.sprite);
}
// Also called when nothing moves, as by `setNpcId` on a new portrait, hence the check.
void UINpc::stop(Feature& feature) {
    if (feature.sprite) feature.sprite->removeFromParent();
    feature = {};
}
bool UINpc::isDue(Feature& feature, float time) {
    feature.elapsed += time;
    if (feature.elapsed < feature.pause) return false;
    feature.elapsed = 0;
    return true;
}

void UINpc::play(Feature& feature, const std::string& movement) {
    engine::Action* action = AnimationUtil::getAnimate(formatText("%d_AniConfig.plist", {npcId_}), movement, 1);
    if (!action) return;
    // Afterwards the portrait's own eyes and mouth are seen again.
    const auto rest = [](engine::Node* sprite) { static_cast<Sprite*>(sprite)->setTexture(nullptr); };
    // The last movement may still run when its pause was short. Its closing call would take the
    // texture away in the middle of the new one.
    feature.sprite->stopAllActions();
    feature.sprite->runAction(engine::sequence({action, engine::call(rest)}));
}

void UINpc::setGray(bool gray) {
    if (!gray) {
        if (shadow_) shadow_->setVisible(false);
        return;
    }
    if (!shadow_) {
        shadow_ = Sprite::create();
        shadow_->setAnchor({0, 0});
        addChild(shadow_, 1);
    }
    // Set at each call, because the sprite is kept while hidden and the person may have changed
    // since.
    shadow_->setPicture(formatText("Npc/%d_shadow.png", {npcId_}));
    shadow_->setVisible(true);
}

void UINpc::speakIn(engine::Size room, int id) {
    setNpcId(id);
    startTalk();
    startBlink();
    setAnchor({0, 0});
    const engine::Size size = contentSize();
    // The smaller ratio wins, so a picture of 400 x 800 in a room of 300 x 400 gets 0.5, not 0.75.
    // Small pictures grow in the same way. Without a picture there is no width to divide by.
    if (size.width > 0) setScale(std::min(room.width / size.width, room.height / size.height));
}

void UINpc::onExit() {
    stopBlink();
    stopTalk();
    engine::TextureCache::get().remove(formatText("Npc/%d.png", {npcId_}));
    Sprite::onExit();
}
