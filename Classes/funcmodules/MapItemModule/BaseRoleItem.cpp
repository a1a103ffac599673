/*
 * Moves walkers step by step. `process` counts the steps of the current action and, when its time
 * is up or the target is reached, `randomState` picks the next one; `findWay` supplies the target.
 * `place_` is the exact position in world points, and the tile position is derived from it. The
 * image has to exist before these methods are used.
 */
#include "Classes/funcmodules/MapItemModule/BaseRoleItem.h"

#include <cmath>

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/MapItemModule/AIPathMgr.h"
#include "Classes/funcmodules/MapItemModule/image/BaseRoleItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "engine/core/Format.h"
#include "engine/device/Clock.h"

using engine::Point;

BaseRoleItemImage* BaseRoleItem::image() const {
    return static_cast<BaseRoleItemImage*>(getItemImage());
}

void BaseRoleItem::setData(int id, Point tile, ROLE_STATE state, uint64_t uid) {
    id_ = id;
    // The id also serves as the server number, while the player's uid goes to `ownerUid_`.
    uid_ = static_cast<uint32_t>(id);
    ownerUid_ = uid;
    direction_ = 0;
    setTileSize({1, 1});
    setTilePos(tile);
    setActionState(ROLE_STANDS);
    setStatus(state);
}

void BaseRoleItem::reset() {
    BaseItem::reset();
    state_ = ROLE_PLAIN;
    action_ = ROLE_STANDS;
    speed_ = 1;
    steps_ = 0;
    place_ = target_ = {};
    ownerUid_ = 0;
}

void BaseRoleItem::setTopTipScale(float scale) {
    image()->setTopTipScale(scale);
}

// --- Standing and walking.

void BaseRoleItem::process() {
    // In these two states no steps are counted, so the action lasts until something else changes
    // it.
    if (action_ == ROLE_LIFTED || action_ == ROLE_ACTS) return;
    ++steps_;
    const int most = stepsOf(action_);
    // With the default limits standing ends on the 10th step, while walking has no limit and ends
    // on arrival.
    if (most != endless && steps_ >= most) return randomState();
    if (action_ == ROLE_WALKS) walk();
}

void BaseRoleItem::randomState() {
    const int next = engine::Random::below(actionCount());
    if (next == ROLE_WALKS) {
        const int way = findWay(place_, target_);
        // With no road beside him he stands, and chance decides again once that time is over.
        if (way < 0) return setActionState(ROLE_STANDS);
        direction_ = way;
    }
    setActionState(static_cast<ROLE_ACT_STATE>(next));
}

void BaseRoleItem::setActionState(ROLE_ACT_STATE state) {
    action_ = state;
    steps_ = 0;
    image()->setImage();
}

// `speed_` is how far a step goes to the side. Tiles are twice as wide as high, so it goes half as far up or down.
void BaseRoleItem::walk() {
    const Point rest = target_ - place_;
    // At speed 2 a step is about 2.236 long. With (20, 10) left, a distance of about 22.36, he
    // moves by a tenth of it, (2, 1).
    const float distance = std::hypot(rest.x, rest.y), step = speed_ * std::hypot(1.f, 0.5f);
    // Also true when he is already there, which keeps the division below from having a distance of
    // 0.
    const bool arrives = distance <= step;
    place_ = arrives ? target_ : place_ + rest * (step / distance);
    setTilePos(tileAt(place_));
    image()->glideTo(place_);
    if (arrives) randomState();
}

int BaseRoleItem::findWay(Point from, Point& target) {
    Point tile;
    int direction = -1;
    // A length of 0 comes with direction -1, and `target` keeps its value.
    if (AIPathMgr::getLongPath(map(), tileAt(from), tile, direction)) {
        target = map()->getMapData()->ConvertTileToWorld(tile);
    }
    return direction;
}

MapMgr* BaseRoleItem::map() const {
    return MapMgr::GetInstance();
}

Point BaseRoleItem::tileAt(Point place) const {
    return map()->getMapData()->ConvertWorldToTile(place);
}

void BaseRoleItem::standAt(Point place) {
    place_ = place;
    setTilePos(tileAt(place));
    image()->standAt(place);
}

// --- In hand.

void BaseRoleItem::lift() {
    setActionState(ROLE_LIFTED);
    // The number picks the voice, so 7 plays `npc_7.mp3`; 0 stays silent.
    if (uid_) SoundManager::GetInstance()->PlayEffect(engine::formatText("sound/npc/npc_%d.mp3", {uid_}));
}

void BaseRoleItem::drop(Point tile) {
    if (action_ != ROLE_LIFTED) return;
    // Sets `place_` first, because `randomState` looks for a road from there.
    standAt(map()->getMapData()->ConvertTileToWorld(tile));
    randomState();
}
