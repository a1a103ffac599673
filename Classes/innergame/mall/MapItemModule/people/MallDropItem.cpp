/*
 * Lets a heart fly from a place on the map to a star on the screen. The controller creates it,
 * gives it its picture and route and adds it to the drop layer; on removal it fires the event that
 * lights a star.
 */
#include "Classes/innergame/mall/MapItemModule/people/MallDropItem.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "engine/core/Events.h"

using engine::Point;

Point MallDropItem::_convertDest(Point screen) {
    return MallMapMgr::GetInstance()->ConvertScreenToWorld(screen);
}

void MallHeartDropItem::setImage() {
    engine::Sprite* const heart = engine::Sprite::create("mall/icon/mallexp.png");
    if (!heart) return;
    // Cancels the zoom of the scene: at a scale of 0.5 the heart is drawn at 2.
    heart->setScale(1 / mallScene()->scaleX());
    addChild(heart);
}

void MallHeartDropItem::remove() {
    // Leaving the parent may drop the last other reference, so the heart holds itself until the
    // event is fired.
    const engine::Ref<MallHeartDropItem> held = this;
    removeFromParent();
    fire("EVENT_MALL_HEART_DROP_COMPLETE");
}

MallDropItemController* MallDropItemController::getInstance() {
    static MallDropItemController controller;
    return &controller;
}

void MallDropItemController::dropMallHeart(Point from, Point to) {
    MallHeartDropItem* const heart = MallHeartDropItem::create();
    heart->setImage();
    heart->drop(0, from, from + Point{100, 0}, to, false);
    layers()->getDropLayer()->addChild(heart);
}
