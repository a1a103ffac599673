/*
 * Shows and hides one animated sprite on a layer given by the caller. Showing it again while it
 * hangs there restarts the animation but keeps the old place.
 */
#include "Classes/funcmodules/MapItemModule/ItemGuide.h"

#include "Classes/framework/util/AnimationUtil.h"
#include "engine/core/Singleton.h"

ItemGuide* ItemGuide::GetInstance() {
    return singleton<ItemGuide>();
}

void ItemGuide::ShowItemGuild(bool show, engine::Node* layer, float x, float y) {
    if (!show) return hide();
    if (!picture_) picture_ = engine::Sprite::create();
    if (!IsShowIng() && layer) {
        layer->addChild(picture_);
        picture_->setPosition({x, y});
    }
    // Otherwise a second call would leave two animations running on the same sprite.
    picture_->stopAllActions();
    if (auto* water =
            AnimationUtil::getAnimate("ani/opNeedWater_AniConfig.plist", "opNeedWater", engine::forEver)) {
        picture_->runAction(water);
    }
}

void ItemGuide::hide() {
    if (!IsShowIng()) return;
    picture_->removeFromParent();
    picture_ = nullptr;
}
