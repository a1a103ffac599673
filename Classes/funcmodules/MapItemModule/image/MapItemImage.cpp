/*
 * Shows a building on the map: a main picture and up to two moving parts in one container, a flat
 * form outside it, and the menu, tile colours and tip that go with them. setImage asks
 * _getBuildingImage for a path; setMainImage loads it, then scales, places and animates it through
 * virtual steps that subclasses replace. The item gives id, level, direction and mirroring, and
 * the building tables give scales and offsets. init must have made the container before a picture
 * is set.
 */
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/HelpApproveMenu.h"
#include "Classes/funcmodules/MapItemModule/ItemTip.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/tip/ItemTipForVisitor.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ConfigMgr.h"
#include "data/GameConfig.h"
#include "data/player/CityData.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Format.h"

using engine::Point;
using engine::Size;
using engine::Sprite;

namespace {

constexpr int highestPicturedMansion = 8;
constexpr int dustTag = 1;

// How high a building in hand hovers, so that the colour of its tiles can be seen. Small ones hover lower, or they
// would seem to be over the next tile.
float hoverOver(Size tiles) {
    // A 1 by 1 item has depth 20 and hovers 5; a 3 by 3 item has depth 60 and would hover 15, so
    // it is held at 14.
    const float depth = (tiles.width + tiles.height) * 10;
    return std::min(14.f, depth / 4);
}

}  // namespace

bool MapItemImage::init() {
    if (!BaseItemImage::init()) return false;
    // Mirroring and selection change this container only. The menu and the flat form are children
    // of the image itself, so they are neither flipped nor raised.
    container_ = Node::create();
    addChild(container_);
    return true;
}

MapItem* MapItemImage::mapItem() {
    return static_cast<MapItem*>(getBaseItem());
}

const tagBuilding_Client* MapItemImage::config() {
    return mapItem() ? mapItem()->getConfig() : nullptr;
}

int MapItemImage::pictureDirection() {
    return mapItem()->isOpenMirror() ? 0 : mapItem()->getCurDir();
}

bool MapItemImage::isMansion() {
    return mapItem()->getID() == static_cast<int>(CityData::mansionId);
}

int MapItemImage::pictureLevel() {
    const int level = mapItem()->getCurLevel();
    return isMansion() ? std::min(level, highestPicturedMansion) : level;
}

// --- The picture.

std::string MapItemImage::_getBuildingImage() {
    if (!mapItem()) return {};
    const int id = mapItem()->getImgID(), level = mapItem()->getCurLevel();
    // Level 1 is left out of the file name: id 500 in direction 1 gives building/500_1.png, but at
    // level 3 building/500_1_3.png.
    if (level <= 1) return engine::formatText("building/%d_%d.png", {id, pictureDirection()});
    return engine::formatText("building/%d_%d_%d.png", {id, pictureDirection(), level});
}

// The house grows with its upgrades. A list of outlines may have only the first one.
std::string MapItemImage::hitRangeName() {
    const int level = mapItem()->getCurLevel();
    const std::string first = BaseItemImage::hitRangeName();
    if (level <= 1) return first;
    // The points are fetched only to learn whether this level has an outline. At level 3 the name
    // tried is the first one with _3 added.
    const std::string grown = first + "_" + std::to_string(level);
    std::vector<Point> range;
    GameConfig::getInstance()->getHitRange(grown, range);
    return range.empty() ? first : grown;
}

void MapItemImage::setImage() {
    if (!mapItem() || !mapItem()->getID()) return;  // the item has no building yet
    setMainImage(_getBuildingImage());
    setFlatImage();
}

void MapItemImage::setMainImage(const std::string& path) {
    if (!mapItem()) return;
    const int direction = mapItem()->getCurDir();
    // Mirrored items load the picture of direction 0 for each direction, so the flip is what tells
    // the others from it.
    container_->setScale(mapItem()->isOpenMirror() && direction != 0 ? -1 : 1, 1);
    if (!mainImage_) {
        mainImage_ = Sprite::create();
        container_->addChild(mainImage_);
        // A sprite made while the map is flat must start hidden, since setFlat reaches only
        // sprites that exist already.
        mainImage_->setVisible(!flat_);
    }
    mainImage_->setPicture(path);
    mainImage_->setAnchor({0, 0});
    const std::optional<float> scale = pictureScale();
    // Without an upgrade row the new picture is set, but scale, place and moving parts stay as
    // they were.
    if (!scale) return;
    mainImage_->setScale(*scale);
    setOffsetByDir(direction);
    setMainAni(isAniPlay());
}

std::optional<float> MapItemImage::pictureScale() {
    const int level = mapItem()->getCurLevel();
    // A missing building row counts as scale 1 here, while a missing upgrade row at a higher level
    // gives no scale at all.
    if (level == 1) return config() ? scaleToShow(config()->iScale) : 1;
    const auto* upgrade = ::config<BuildingConfigData>().getBuildingUpgradeByKey(mapItem()->getID(), level);
    if (!upgrade) return std::nullopt;
    return scaleToShow(upgrade->iScale);
}

void MapItemImage::setOffsetByDir(int direction) {
    // Mirrored items take the offsets of direction 0, whatever is passed in, to match the picture
    // they load.
    const int lookUp = mapItem()->isOpenMirror() ? 0 : direction;
    const auto* place =
        ::config<BuildingConfigData>().getBuildingResourceByKey(mapItem()->getImgID(), lookUp, pictureLevel());
    if (place && mainImage_) mainImage_->setPosition(picturePlace(*place));
    if (operationAni_) operationAni_->setAnchor({0.5f, 0.1f});
}

// The table has the place of a building's own picture. Building sites have other places.
Point MapItemImage::picturePlace(const tagBuildingResource_Client& place) {
    // Sites of 4 by 4 and 3 by 3 have fixed places; those of other sizes go on to the table.
    if (status_ == PelkoProtocol::STATE_BUILDING && config()) {
        if (config()->bWidth == 4 && config()->bHeight == 4) return {-83, -1};
        if (config()->bWidth == 3 && config()->bHeight == 3) return {-57, 1};
    }
    // The table holds the offsets with the opposite sign: 40 and 12 put the picture's corner at
    // {-40, -12}.
    return {static_cast<float>(-place.iOffsetX), static_cast<float>(-place.iOffsetY)};
}

// --- Its moving parts.

void MapItemImage::setMainAni(bool play) {
    if (!mapItem()) return;
    const int id = mapItem()->getImgID(), direction = pictureDirection();
    const auto* row =
        ::config<BuildingConfigData>().getBuildingResourceByKey(id, direction, mapItem()->getCurLevel());
    if (!row) return;
    MovingPart first{"", -Point{static_cast<float>(row->iAniX), static_cast<float>(row->iAniY)}};
    if (row->bHasAni) {
        // A resource of 7001 plays 7001_0. With 0 there, the name comes from the building, so id
        // 500 in direction 1 plays 500_1, and only this kind shows a still frame when it does not
        // play.
        first.animation = row->dwAniRes ? engine::formatText("%d_0", {row->dwAniRes})
                                        : engine::formatText("%d_%d", {id, direction});
        first.isOfBuilding = !row->dwAniRes;
    }
    MovingPart second{"", -Point{static_cast<float>(row->iOverlayAniX), static_cast<float>(row->iOverlayAniY)},
                      row->bOverlayAniFlag != 0};
    if (row->bHasOverlayAni && row->dwOverlayAniRes) {
        second.animation = engine::formatText("%d_%d", {row->dwOverlayAniRes, row->bDir});
    }
    const float scale = config() ? scaleToShow(config()->iScale) : 1;
    // Both calls are needed even when a name is empty, for playPart then stops and blanks a sprite
    // left from an earlier level.
    playPart(firstAni_, first, scale, play);
    playPart(secondAni_, second, scale, play);
}

void MapItemImage::playPart(engine::Ref<Sprite>& sprite, const MovingPart& part, float scale, bool play) {
    if (!sprite) {
        if (part.animation.empty()) return;
        sprite = Sprite::create();
        sprite->setAnchor({0, 0});
        sprite->setScale(scale);
        container_->addChild(sprite);
    }
    // The old animation must end before the texture is cleared, or its next step could set a frame
    // again.
    sprite->stopAllActions();
    sprite->setTexture(nullptr);  // else the last frame would stay, such as steam
    if (!part.animation.empty()) {
        const std::string file = "building/ani/" + part.animation + "_AniConfig.plist";
        const auto blend = part.additive ? engine::Blend::additive() : engine::Blend::none();
        auto* action = AnimationUtil::getAnimate(file, part.animation, engine::forEver, blend);
        // A null action leaves the sprite blank, whether it was to play or to stand still.
        if (action && play) {
            sprite->runAction(action);
        } else if (action && part.isOfBuilding) {
            sprite->setFrame(engine::AnimationCache::get().animation(part.animation)->frames().front());
        }
    }
    sprite->setPosition(part.place);
    sprite->setVisible(isAniShouldShow());
}

void MapItemImage::settle() {
    if (!container_ || flat_) return;
    // The factors multiply back to 1, as in 1.12 * (0.95 / 1.12) * (1 / 0.95) across. So the
    // container ends at the scale it had, and a mirrored one stays mirrored.
    container_->runAction(engine::sequence({
        engine::scaleBy(0.08f, 1.12f, 0.82f),
        engine::scaleBy(0.1f, 0.95f / 1.12f, 1.08f / 0.82f),
        engine::scaleBy(0.1f, 1 / 0.95f, 1 / 1.08f),
    }));
    engine::Action* const puffs = AnimationUtil::getAnimate("ani/opDust_AniConfig.plist", "opDust", 1);
    if (!puffs) return;
    Sprite* const dust = Sprite::create();
    const Size tiles = getTileSize();
    // Place and size follow the tiles, not the picture: 4 wide by 2 high puts the dust at {-20,
    // 30} with scale 1.5.
    dust->setPosition({(tiles.height - tiles.width) * 10, (tiles.width + tiles.height) * 5});
    dust->setScale((tiles.width + tiles.height) / 4);
    // The dust removes itself after one round. The tag lets reset find it if the image is given
    // back sooner.
    addChild(dust, 0, dustTag);
    dust->runAction(engine::sequence({puffs, engine::call([dust] { dust->removeFromParent(); })}));
}

// --- Turned, flat, and back in its pool.

void MapItemImage::setRotate(int direction) {
    if (!mapItem()) return;
    // setImage places the picture by the item's own direction, so the call for the direction
    // passed in must come after it.
    setImage();
    setOffsetByDir(mapItem()->isOpenMirror() ? 0 : direction);
}

void MapItemImage::setStatus(PelkoProtocol::ProduceState state, PelkoProtocol::HELPSTATE help, bool atHome, bool) {
    // Nothing is redrawn here. A new status_ takes effect when setOffsetByDir next asks
    // picturePlace.
    status_ = state;
    help_ = help;
    atHome_ = atHome;
}

void MapItemImage::setTopTipScale(float scale) {
    ItemTip* tip = ItemTip::getInstance();
    // The tip is a shared one, so it is scaled only while it hangs on something.
    if (tip->parent()) tip->setScale(scale);
}

// Turns, skews and scales a square picture so that it covers the item's tiles.
void MapItemImage::setFlatImage() {
    if (!flatFrame_) {
        flatFrame_ = Sprite::create();
        flatFrame_->setVisible(false);
        // The slant is on the frame and the scale on the picture inside it, so the picture is
        // stretched to the tiles before it is slanted.
        flatFrame_->setSkew(-37, 0);
        flatFrame_->setRotation(-26.5f);
        addChild(flatFrame_, -1);
        flatImage_ = Sprite::create();
        flatImage_->setAnchor({0, 0});
        flatFrame_->addChild(flatImage_);
    }
    if (!flatImage_->setPicture(getFlatFileName())) return;
    const Size tiles = getTileSize();
    // The sides are crossed: the picture's width follows the tiles' height. For 4 wide by 3 high
    // the scales are 0.3 across and about 0.32 up.
    flatImage_->setScale(tiles.height / 10, tiles.width * 0.7986f / 10);
}

void MapItemImage::showPictures(bool show) {
    for (Sprite* sprite : {mainImage_.get(), firstAni_.get(), secondAni_.get()}) {
        if (sprite) sprite->setVisible(show);
    }
}

void MapItemImage::setFlat(bool flat) {
    flat_ = flat;
    if (flatFrame_) flatFrame_->setVisible(flat);
    // A selected item keeps its pictures as they are when the map turns flat or upright.
    if (!getSelected()) showPictures(!flat);
}

void MapItemImage::showMainImage(bool show) {
    // On a flat map this brings the upright pictures out or hides them again without changing
    // flat_. On an upright map it does nothing.
    if (flat_) showPictures(show);
}

void MapItemImage::reset() {
    // The approve menu is shared, so it is closed only when it hangs on this image and not on
    // another.
    if (HelpApproveMenu::getInstance()->parent() == this) HelpApproveMenu::getInstance()->close();
    BaseItemImage::reset();
    removeChildByTag(dustTag);
    // Undoes the 120 that setSelected gives an item in a place where it may not stay.
    setAlpha(255);
    drop(operationAni_);
    drop(foisonAni_);
    // setFlatImage tests flatFrame_ alone before it makes both sprites, so the two must be dropped
    // together.
    drop(flatImage_);
    drop(flatFrame_);
    status_ = {};
    help_ = {};
    atHome_ = helping_ = false;
}

// --- Selected.

Point MapItemImage::menuPlace() {
    // Needs a main picture; setSelected returns before this call when there is none.
    return mainImage_->boundingBox().middle();
}

bool MapItemImage::mayStay() {
    const Size tiles = getTileSize();
    return MapMgr::GetInstance()->IsGridEmpty(getTilePos(), static_cast<int>(tiles.width),
                                              static_cast<int>(tiles.height));
}

void MapItemImage::announceSelection() {
    announce("selectMapItem");
}

void MapItemImage::setSelected(bool selected) {
    // Selecting a selected item again does nothing, so its menu is not closed and reopened.
    if (selected == getSelected()) return;
    BaseItemImage::setSelected(selected);
    container_->setPosition({0, selected ? hoverOver(getTileSize()) : 0});
    FunctionMenu* menu = FunctionMenu::getInstance();
    // One menu serves the items in turn. It must leave its former holder before it is added here,
    // and it also closes when the item is deselected.
    menu->close();
    if (!selected || !mainImage_) return;
    menu->setInfo(mapItem(), layers()->getOperationStatus());
    playSelect();
    addChild(menu);
    menu->setPosition(menuPlace());
    menu->clearTheView();
    if (mapItem()) {
        const bool valid = mayStay();
        const Size tiles = getTileSize();
        MapMgr::GetInstance()->ShowItemBottom(valid, getTilePos(), static_cast<int>(tiles.width),
                                              static_cast<int>(tiles.height), true);
        setAlpha(valid ? 255 : 120);
    }
    announceSelection();
}

// --- The tip with its name.

void MapItemImage::showBuildingTip(bool alwaysWithLevel) {
    if (!config()) return;
    const int level = mapItem()->getCurLevel();
    const BuildingFacts facts = buildingFacts(mapItem()->getID(), level);
    const std::string green = std::to_string(facts.green), prosperity = std::to_string(facts.prosperity);
    ItemTipForVisitor* tip = ItemTipForVisitor::getInstance();
    if (alwaysWithLevel || level > 1) {
        tip->show(config()->szName, green, prosperity, std::to_string(level));
    } else {
        tip->show(config()->szName, green, prosperity);
    }
    // The tip goes to the top of the main picture: an image at {300, 200} with a height of 90
    // gives {300, 290}.
    tip->putAt(position() + Point{0, mainImageHeight()}, steadyScale());
}
