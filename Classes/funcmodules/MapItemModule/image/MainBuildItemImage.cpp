/*
 * Draws the mansion in the player's current skin, where skin 0 means none. The picture follows
 * from level, direction and skin; a skin's picture is then scaled to the ground it covers, and up
 * to two animated parts are laid over it. Placing a mansion without a skin is left to the base
 * class.
 */
#include "Classes/funcmodules/MapItemModule/image/MainBuildItemImage.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Format.h"

using engine::Point;

std::string MainBuildItemImage::_getBuildingImage() {
    if (!mapItem()) return {};
    return PelkoUtil::GetMansionSpritePath(mapItem()->getCurLevel(), pictureDirection(),
                                           player()->GetCurMansionID());
}

// The mansion grows, but each skin has only one picture: that covers the tiles, however many they are.
void MainBuildItemImage::setOffsetByDir(int direction) {
    MapItemImage::setOffsetByDir(direction);
    // A sprite without a frame may have no width, by which the scale below would be divided.
    if (!player()->GetCurMansionID() || !mainImage_ || !mainImage_->frame()) return;
    // Each tile along either side adds 20 to the width. A mansion of 6 by 6 tiles is 240 wide, so
    // a picture of 480 gets scale 0.5 and begins at x = -120, centred on the item.
    const float width = 20 * (getTileSize().width + getTileSize().height);
    mainImage_->setScale(width / mainImage_->contentSize().width);
    mainImage_->setPosition({-width / 2, 0});
}

std::string MainBuildItemImage::hitRangeName() {
    return engine::formatText("%d_%d_%d", {mapItem()->getImgID(), mapItem()->getCurDir(), pictureLevel()});
}

// Only the mansion's skins have moving parts.
void MainBuildItemImage::setMainAni(bool play) {
    if (!mapItem()) return;
    const int skin = player()->GetCurMansionID();
    const auto* row = ::config<BuildingConfigData>().getMainBuildingClothes(skin);
    if (!row) return;
    MovingPart first{"", -Point{static_cast<float>(row->iAniX), static_cast<float>(row->iAniY)}};
    if (row->bHasAni) {
        // A number of its own gives "900_0" for 900; without one the name is put together from
        // image number, direction and skin.
        first.animation = row->dwAniRes
                              ? engine::formatText("%d_0", {row->dwAniRes})
                              : engine::formatText("%d_%d_%d", {mapItem()->getImgID(), pictureDirection(), skin});
    }
    MovingPart second{"", -Point{static_cast<float>(row->iAni2X), static_cast<float>(row->iAni2Y)},
                      row->bAni2Flag != 0};
    // The second part has no such substitute: without a number its name stays empty.
    if (row->bHasAni2 && row->dwAni2Res) {
        second.animation = engine::formatText("%d_%d", {row->dwAni2Res, row->bAni2Suffix});
    }
    playSkinPart(firstAni_, first, play);
    playSkinPart(secondAni_, second, play);
}

void MainBuildItemImage::playSkinPart(engine::Ref<engine::Sprite>& sprite, const MovingPart& part, bool play) {
    // An empty name counts like a stop, so a part left from the previous skin disappears when the
    // new one doesn't have it.
    if (part.animation.empty() || !play) {
        drop(sprite);
    } else {
        playPart(sprite, part, pictureScale().value_or(1), play);
    }
}
