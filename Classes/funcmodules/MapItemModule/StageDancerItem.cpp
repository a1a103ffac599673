/*
 * Moves one figure about on a dancing stage. The base class asks findWay for a next place and
 * stepsOf for how long to stay in a state; this class keeps the way on the boards and can hold the
 * figure still.
 */
#include "Classes/funcmodules/MapItemModule/StageDancerItem.h"

#include "Classes/funcmodules/MapItemModule/AIPathMgr.h"
#include "Classes/funcmodules/MapItemModule/image/StageDancerMapitemImage.h"

using engine::Point;

StageDancerItem* StageDancerItem::create(BaseItem* stage) {
    const engine::Ref<StageDancerItem> dancer(new StageDancerItem);
    dancer->stage_ = stage;
    return prepare(dancer, 0);
}

void StageDancerItem::initController(int viewType) {
    makeImage(&StageDancerMapitemImage::create, viewType);
}

// stage_ is kept, since StageItem resets a figure in order to use it again on the same stage.
void StageDancerItem::reset() {
    BaseDancerItem::reset();
    isLocked_ = false;
}

void StageDancerItem::startAction() {
    static_cast<StageDancerMapitemImage*>(getItemImage())->startWalk();
}

void StageDancerItem::stopAction() {
    static_cast<StageDancerMapitemImage*>(getItemImage())->stopWalk();
}

int StageDancerItem::stepsOf(ROLE_ACT_STATE state) const {
    return isLocked_ ? endless : BaseDancerItem::stepsOf(state);
}

// Finds a way that stays on the stage, at least a tile away from its edge. Places count from the stage's nearest
// corner.
int StageDancerItem::findWay(Point from, Point& target) {
    const engine::Size tiles = stage_->getTileSize();
    const engine::Rect floor{-20 * tiles.width, 0, 40 * tiles.width, 20 * tiles.height};
    const int direction = AIPathMgr::getRandomPosInRect(from, {1, 1}, floor, target);
    // Turns a place into tiles along the two sides. {20, 50} gives left 2 and right 3, which a
    // stage of 6 by 6 accepts, as both lie from 1 to 5.
    const float left = (target.y / 10 - target.x / 20) / 2, right = (target.y / 10 + target.x / 20) / 2;
    const bool isOnBoards = std::min(left, right) >= 1 && left <= tiles.width - 1 && right <= tiles.height - 1;
    return isOnBoards ? direction : -1;
}
