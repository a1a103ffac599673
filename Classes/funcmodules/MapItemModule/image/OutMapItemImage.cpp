/*
 * Shows scenery as an ordinary building image or, for an item that is an animation alone, through
 * firstAni_ without a main picture.
 */
#include "Classes/funcmodules/MapItemModule/image/OutMapItemImage.h"

#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/MapItemModule/OutMapItem.h"

namespace {

// The building whose moving part needs a sprite of its own over the picture.
constexpr int carPark = 550034;

}  // namespace

bool OutMapItemImage::isPureAni() {
    return mapItem() && static_cast<OutMapItem*>(mapItem())->isPureAni();
}

void OutMapItemImage::setImage() {
    if (!isPureAni()) {
        MapItemImage::setImage();
        return;
    }
    setOffsetByDir(mapItem()->getCurDir());
    setMainAni(isAniPlay());
}

void OutMapItemImage::makeFirstAni() {
    if (firstAni_) return;
    firstAni_ = engine::Sprite::create();
    firstAni_->setAnchor({0, 0});
    // Added to the image and not to container_, so mirroring does not flip it. playPart finds the
    // sprite there and makes none of its own.
    addChild(firstAni_);
}

void OutMapItemImage::setMainAni(bool play) {
    if (!mapItem()) return;
    const int id = mapItem()->getID();
    if (!isPureAni()) {
        if (id == carPark) makeFirstAni();
        MapItemImage::setMainAni(play);
        // Must follow the base call, in which playPart can set the table's place.
        if (id == carPark) firstAni_->setPosition({-200, 187});
        return;
    }
    makeFirstAni();
    playPart(firstAni_, {std::to_string(id), {0, 0}}, 1, play);
}
