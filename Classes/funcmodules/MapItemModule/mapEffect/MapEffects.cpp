/*
 * Turns a background row into an effect on the map or over the screen. The factory picks the class
 * by the row's effect kind; ShowEffect then makes a picture, loads it and adds it to a layer, and
 * RemoveEffect takes it off again. Effects on the map get their position from a corner of the map
 * plus the row's offset, and RefreshPostion works it out again.
 */
#include "Classes/funcmodules/MapItemModule/mapEffect/MapEffects.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BackgroundConfigData.h"

using engine::Point;

namespace {

// The values are those of shMapEffectID in the table, so they can't be renumbered here alone.
enum Kind { cloud = 1, rainbow = 2, weather = 3, scene = 4 };
enum Corner { startCorner = 0, bottomCorner = 1, leftCorner = 2, rightCorner = 3 };

// A corner outside 0 to 3 gives the default point instead of failing.
Point tileOf(int corner) {
    MapMgr* const map = MapMgr::GetInstance();
    switch (corner) {
        case startCorner:
            return map->getStartPoint();
        case bottomCorner:
            return map->getScaleBottomTile();
        case leftCorner:
            return map->getScaleLeftTile();
        case rightCorner:
            return map->getScaleRightTile();
        default:
            return {};
    }
}

}  // namespace

const tagBackground_Client* BaseMapEffect::townRow() const {
    return config<BackgroundConfigData>().GetBackgroundById(id_);
}
const tagBackground_Client* BaseMapEffect::row() const {
    return config<BackgroundConfigData>().getBackgroundByIDInAll(id_);
}

// --- On the map.

Point PlacedMapEffect::_getPosByType(const tagBackground_Client& row) {
    // A display stand has one fixed place, and the row's corner doesn't count there.
    constexpr Point stand{1950, 1395};
    const Point offset{static_cast<float>(row.iOffsetX), static_cast<float>(row.iOffsetY)};
    if (SceneMgr::GetInstance()->getCurrentType() == SCENE_DISPLAY_STAND) return stand + offset;
    const bool isSide = row.dwCorner == leftCorner || row.dwCorner == rightCorner;
    const Point corner = MapMgr::GetInstance()->getMapData()->ConvertTileToWorld(tileOf(row.dwCorner));
    // The left and right corners take 40 off y: an offset of (10, 20) puts the effect at (10, -20)
    // from the left corner, but at (10, 20) from the bottom one.
    return corner + offset + Point{0, isSide ? -40.f : 0.f};
}

// Removes the earlier picture first, so showing twice replaces it rather than leaving two. Load
// and position come before addChild, because entering the stage starts the animation.
void PlacedMapEffect::show(MapEffectImage* image, const tagBackground_Client& row, engine::Node* layer, int z) {
    RemoveEffect();
    image_ = image;
    image->load(row);
    image->setPosition(_getPosByType(row));
    layer->addChild(image, z);
}

// Forgetting the picture makes a second call do nothing and stops RefreshPostion from moving it.
void PlacedMapEffect::RemoveEffect() {
    if (image_) image_->removeFromParent();
    image_ = nullptr;
}

void PlacedMapEffect::RefreshPostion() {
    if (image_ && row()) image_->setPosition(_getPosByType(*row()));
}

void CloudMapEffect::ShowEffect() {
    // Clouds and rainbows share the drop layer; z 2 against 1 keeps the clouds in front.
    if (townRow()) show(engine::make<CloudMapEffectImage>(), *townRow(), layers()->getDropLayer(), 2);
}

void RainbowEffect::ShowEffect() {
    if (townRow()) show(engine::make<RainbowEffectImage>(), *townRow(), layers()->getDropLayer(), 1);
}

void SceneEffect::ShowEffect() {
    enum Layer { dropLayer = 0, mapLayer = 1 };
    // wEffectValue chooses the layer, 0 for the drop layer and 1 for the map layer; rows with a
    // greater value show nothing.
    if (!row() || row()->dwSceneAni <= 0 || row()->wEffectValue > mapLayer) return;
    BaseLayer* const layer = row()->wEffectValue == dropLayer ? layers()->getDropLayer() : layers()->getMapLayer();
    show(engine::make<SceneEffectImage>(), *row(), layer, 1);
}

// --- Over the screen.

void WeatherEffect::ShowEffect() {
    if (!townRow() || townRow()->dwSceneAni <= 0) return;
    RemoveEffect();
    image_ = engine::make<MapEffectImage>();
    image_->load(*townRow());
    // A negative z draws the effect behind the layer's children at 0 and above. It has no place on
    // the map, so it keeps the empty RefreshPostion.
    layers()->getMainUILayer()->addChild(image_, -1);
}

void WeatherEffect::RemoveEffect() {
    if (image_) image_->removeFromParent();
    image_ = nullptr;
}

engine::Ref<BaseMapEffect> MapEffectFactory::GetMapEffectById(int id) {
    const tagBackground_Client* row = config<BackgroundConfigData>().getBackgroundByIDInAll(id);
    // A missing row counts as kind 0, which no effect has, so the caller gets null just as for an
    // unknown kind.
    switch (row ? row->shMapEffectID : 0) {
        case cloud:
            return new CloudMapEffect(id);
        case rainbow:
            return new RainbowEffect(id);
        case weather:
            return new WeatherEffect(id);
        case scene:
            return new SceneEffect(id);
        default:
            return nullptr;
    }
}
