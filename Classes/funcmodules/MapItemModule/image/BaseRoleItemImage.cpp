/*
 * Animates a figure on the map, moves it from step to step and hangs balloons and hearts over its
 * head. `setImage` reads action and direction from the item, picks the animation and asks for
 * frames when the figure walks. `glideTo` only notes a goal and a time, and `onFrame` does the
 * moving, so a glide needs the frames that `setImage` has asked for. `tip` places the balloon by
 * the height of the figure, and the heart effect takes its place from that balloon.
 */
#include "Classes/funcmodules/MapItemModule/image/BaseRoleItemImage.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"
#include "data/ConfigMgr.h"
#include "data/tables/NPCConfigData.h"
#include "engine/draw/Frames.h"

using engine::Point;
using engine::Rect;

namespace {

// The time for one glide, in the same unit as the `dt` of `onFrame`.
constexpr float stepTime = 0.1f;
constexpr int fourDirections = 2;  // an action type with pictures for each direction

struct Move {
    const char* animation;
    bool mirrored = false;
};

// Only walking depends on the direction. Direction 2 plays "run3" if there are pictures for all
// four directions, otherwise "run1" mirrored; direction 3 likewise plays "run4" or a mirrored
// "run2".
Move moveOf(int action, int direction, bool hasAllDirections) {
    if (action == ROLE_DANCES) return {"dance"};
    if (action == ROLE_LIFTED) return {"flounder"};
    if (action != ROLE_WALKS) return {"stand"};
    switch (direction) {
        case 0:
            return {"run2"};
        case 1:
            return {"run1"};
        case 2:
            return hasAllDirections ? Move{"run3"} : Move{"run1", true};
        default:
            return hasAllDirections ? Move{"run4"} : Move{"run2", true};
    }
}

}  // namespace

BaseRoleItemImage::BaseRoleItemImage() = default;
BaseRoleItemImage::~BaseRoleItemImage() = default;

void BaseRoleItemImage::reset() {
    // The balloon is closed but kept, so that `tip` can use it again.
    if (topTip_) topTip_->Close();
    drop(operateAni_);
    unscheduleUpdate();
    actionType_ = 1;
    BaseItemImage::reset();
}

// --- The figure.

std::string BaseRoleItemImage::_getResName() {
    return std::to_string(resourceId_);
}

// Resource 5 gives "Npc/ani/body5_AniConfig.plist", in which `setImage` looks for names such as
// "5_run1".
std::string BaseRoleItemImage::_getAniRes(const std::string& name) {
    return "Npc/ani/body" + name + "_AniConfig.plist";
}

float BaseRoleItemImage::_getImgScale() {
    const auto* npc = config<NPCConfigData>().getNpcConfigById(resourceId_);
    // Undoes the scale in the table: 2 there gives 0.5 here. A missing row or a scale of zero or
    // less gives two thirds.
    return npc && npc->fScale > 0 ? 1 / npc->fScale : 2 / 3.f;
}

void BaseRoleItemImage::setImage() {
    BaseItem* item = getBaseItem();
    if (!item) return;
    if (!mainImage_) {
        mainImage_ = engine::Sprite::create();
        // The anchor is at the middle of the lower edge, so the figure stands on its position and
        // mirroring doesn't shift it.
        mainImage_->setAnchor({0.5f, 0});
        addChild(mainImage_);
    }
    mainImage_->setName(item->getName());
    const int action = item->getActionState();
    // Dividing by `steadyScale` multiplies by the layer's scale: at 0.5 the figure is lifted by
    // 25, at 1 by 50.
    const float lifted = action == ROLE_LIFTED ? 50 / steadyScale() : 0;
    mainImage_->setPosition({0, _getRoleResOffsetY() + lifted});
    mainImage_->setScale(_getImgScale());
    const Move move = moveOf(action, item->getDir(), actionType_ == fourDirections);
    const std::string name = _getResName();
    mainImage_->stopAllActions();
    // The mirroring changes only together with the animation; if there is none to play, the sprite
    // keeps the way it faced.
    if (play(_getAniRes(name), name + "_" + move.animation)) mainImage_->setFlippedX(move.mirrored);
    if (action == ROLE_WALKS) scheduleUpdate();
    // Ends a glide under way, or `onFrame` would go on pulling the lifted figure towards its old
    // goal.
    if (action == ROLE_LIFTED) glideTime_ = 0;
}

bool BaseRoleItemImage::play(const std::string& file, const std::string& name) {
    engine::AnimationCache& cache = engine::AnimationCache::get();
    // The file is read only while the cache doesn't know the animation, and the second lookup
    // tells whether the file had it.
    if (!cache.animation(name)) cache.addFile(file);
    engine::Animation* animation = cache.animation(name);
    if (!animation || animation->frames().empty()) return false;
    mainImage_->runAction(engine::animate(animation, blend()));
    const engine::Size size = animation->frames().front()->size() * _getImgScale();
    // Taken from the first frame, so the height doesn't change while the animation runs. `tip`
    // falls back on it.
    headPoint_ = {size.width, size.height};
    return true;
}

// Animations stop when the player leaves the scene, so this starts them again.
void BaseRoleItemImage::onEnter() {
    BaseItemImage::onEnter();
    setImage();
}

// --- Standing and gliding.

void BaseRoleItemImage::standAt(Point place) {
    // Without this, a glide still under way would draw the figure off again.
    glideTime_ = 0;
    setPosition(place);
}

void BaseRoleItemImage::glideTo(Point place) {
    goal_ = place;
    glideTime_ = stepTime;
}

void BaseRoleItemImage::onFrame(float dt) {
    // Between two steps a walking figure keeps its frames, ready for the next `glideTo`. With any
    // other action they stop here, once the last glide is over.
    if (glideTime_ <= 0) {
        if (getBaseItem()->getActionState() != ROLE_WALKS) unscheduleUpdate();
        return;
    }
    // The share is of the way that is left, which makes the pace even. With 10 to go in 0.1 and
    // frames of 0.02, the first moves 0.2 of 10 and the second 0.25 of 8, both 2. The limit of 1
    // keeps a long frame from overshooting.
    const float share = std::min(dt / glideTime_, 1.f);
    glideTime_ -= dt;
    setPosition(position() + (goal_ - position()) * share);
}

// --- What is over its head.

TopTip* BaseRoleItemImage::tip() {
    if (!topTip_) topTip_ = TopTip::create();
    topTip_->setPosition({0, mainImage_ && mainImageHeight() > 0 ? mainImageHeight() : headPoint_.y});
    return topTip_;
}

void BaseRoleItemImage::showTip(int style, int value, uint64_t uid, int count) {
    tip()->Show(style, this, value, uid, count, false);
    // Comes after `Show`, since `setTopTipScale` passes over a balloon that has no parent.
    setTopTipScale(steadyScale());
}

void BaseRoleItemImage::setStatus(ROLE_STATE state, uint64_t uid, int heartCount, bool active) {
    constexpr engine::Colour grey{130, 123, 118};
    if (mainImage_) mainImage_->setColour(active ? engine::Colour{} : grey);
    // The first match wins. An inactive figure shows a visitor its mood, whatever the heart count.
    // The owner's balloon needs both hearts and a `uid`: 3 hearts with `uid` 0 close the balloon
    // instead.
    const bool forVisitor = state == ROLE_HEARTS_FOR_VISITOR || state == ROLE_VISITOR_TOOK;
    if (forVisitor && !active) {
        showTip(BALLOON_MOOD, 1, 0, 0);
    } else if (state == ROLE_HEARTS_FOR_VISITOR && heartCount > 0) {
        showTip(BALLOON_HEARTS, heartCount, 0, 0);
    } else if (state == ROLE_HEARTS_FOR_OWNER && heartCount > 0 && uid) {
        showTip(BALLOON_FRIEND, 0, uid, heartCount);
    } else if (topTip_) {
        topTip_->Close();
    }
}

// The argument is ignored; the scale is worked out anew from the scene layer.
void BaseRoleItemImage::setTopTipScale(float) {
    if (isTopTipShowing()) topTip_->setScale(steadyScale());
}

bool BaseRoleItemImage::isTopTipShowing() {
    return topTip_ && topTip_->parent();
}

void BaseRoleItemImage::playOperateAni(HEART_EFFECT effect) {
    const std::string name = effect == HEART_OF_FRIEND ? "opLove" : "opMoreLove";
    engine::Action* hearts = AnimationUtil::getAnimate("ani/" + name + "_AniConfig.plist", name, 1);
    if (!hearts) return;
    // An effect still playing is taken away first, so quick taps don't pile up sprites. If the new
    // animation can't be had, the old one plays on.
    drop(operateAni_);
    operateAni_ = engine::Sprite::create();
    operateAni_->setScale(steadyScale());
    // `tip` makes the balloon if need be, but doesn't show it; only its place is wanted here.
    operateAni_->setPosition({0, tip()->position().y + 50 * steadyScale()});
    addChild(operateAni_, 5);
    operateAni_->runAction(engine::sequence({hearts, engine::call([this] { drop(operateAni_); })}));
}

// --- Touch.

Rect BaseRoleItemImage::getRect() {
    return mainImage_ ? toParent().apply(mainImage_->boundingBox()) : boundingBox();
}

// The air above the head belongs to what lies behind, such as the drop over a field.
bool BaseRoleItemImage::isInImage(Point point) {
    Rect figure = getRect();
    // Cuts the box down to the top of the frame's drawn part: if that reaches 60 in a frame of
    // 100, the lower 0.6 of the box counts.
    if (const engine::SpriteFrame* const frame = mainImage_ ? mainImage_->frame() : nullptr)
        figure.height *= frame->place().top() / frame->size().height;
    return figure.contains(point) || (topTip_ && topTip_->isUnder(point));
}
