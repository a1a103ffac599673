/*
 * Draws the ground of a scene: its picture and woods, the grid over the tiles, and the marks under
 * an item or a visitor. The base class does the work and asks virtual functions for the manager,
 * the tile corners and the items' layer, so a subclass changes only where these come from. What
 * can be replaced is held in a member, and a new one is shown only after the old one has left its
 * parent. The grid keeps the corners it was made with until `initGrid` drops it.
 */
#include "Classes/funcmodules/MapModule/MapUI.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MapItemLayer.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MapModule/Woods.h"
#include "engine/core/Format.h"
#include "engine/device/Files.h"

using engine::Point;
using engine::Sprite;

namespace {

constexpr int gridDepth = 100;

// Draws a picture at the left corner of each tile. `corners` has four points for each tile, the left one first.
class TileGrid : public engine::Node {
public:
    // Places the quads once, so that `draw` only hands them over. The number of corners must be a
    // multiple of four: eight points give two quads, at `corners[0]` and `corners[4]`.
    bool init(std::string_view picture, const std::vector<Point>& corners, float scale) {
        picture_ = engine::TextureCache::get().add(picture);
        if (!picture_) return false;
        quads_.reserve(corners.size() / 4);
        for (size_t i = 0; i < corners.size(); i += 4) {
            engine::Quad& quad = quads_.emplace_back();
            quad.setPlace({corners[i], picture_->size() * scale});
            quad.setPart({{}, picture_->size()}, picture_->size());
        }
        return true;
    }
    void draw() override {
        auto& renderer = engine::Renderer::get();
        renderer.setMatrix(modelView());
        renderer.drawQuads(quads_.data(), quads_.size(), picture_, engine::Blend::normal());
    }

private:
    engine::Ref<engine::Texture> picture_;
    std::vector<engine::Quad> quads_;
};

}  // namespace

MapMgr* MapUI::manager() const {
    return MapMgr::GetInstance();
}
MapMgr* GuildMapUI::manager() const {
    return GuildMapMgr::GetInstance();
}

std::vector<Point> MapUI::tileCorners() const {
    return manager()->GetAllPos();
}
Point MapUI::worldOf(Point tile) const {
    return MapMgr::GetInstance()->getMapData()->ConvertTileToWorld(tile);
}
engine::Layer* MapUI::itemLayer() const {
    return LayerManager::getInstance()->getMapItemLayer();
}

void MapUI::showBackground(std::string_view file, float scale, Point position) {
    const engine::Ref<Sprite> before = background_;
    if (before) before->removeFromParent();
    // If the picture stays the same its texture is kept: reading it again would leave the ground black for a
    // while.
    const bool isSame = before && before->texture()->path() == engine::Files::get().fullPath(file);
    background_ = isSame ? Sprite::create(before->texture()) : Sprite::create(file);
    // A missing file also takes the old ground away, as that has already left the scene.
    if (!background_) return;
    background_->setAnchor({0, 0});
    background_->setScale(scale);
    background_->setPosition(position);
    addChild(background_, -1);
    engine::TextureCache::get().remove(file);
    setContentSize(background_->contentSize());
}

// The picture is enlarged three times, but the woods are laid out in points of the enlarged
// ground. So both get the same position, and the woods no scale.
void MapUI::showGround(int id, Point position, float landLength, engine::Rect bare) {
    showBackground(engine::formatText("Map/%d.jpg", {id}), 3, position);
    if (woods_) woods_->removeFromParent();
    woods_ = engine::make<Woods>(engine::formatText("Map/woods_%d.png", {id}), landLength, bare);
    if (!woods_) return;
    woods_->setPosition(position);
    addChild(woods_, -1);
}

// The woods are planted for the land's length at this moment. They don't follow a later expansion
// until this is called again.
void MapUI::changeBackground(int id) {
    backgroundId_ = id;
    showGround(id, manager()->getMapBGPos(), manager()->getScaleSize().height);
}

// Must run after the owned area changes, so that the next showing reads the corners anew. Hiding
// comes first: once the member is null, the old grid could no longer be taken out of the scene.
void MapUI::initGrid() {
    ShowMapGrid(false);
    grid_ = nullptr;
}

// Made when it is first shown, since most towns are only looked at.
void MapUI::ShowMapGrid(bool show) {
    // Also when it is to be shown, so that a second call doesn't add a grid that already has a
    // parent.
    if (grid_) grid_->removeFromParent();
    if (!show) return;
    if (!grid_) grid_ = engine::make<TileGrid>("Map/box.png", tileCorners(), tileScale());
    if (grid_) addChild(grid_, gridDepth);
}

// The anchor is the tile with the highest x and y, and the item extends towards lower ones. Anchor
// (10, 8) with width 2 and length 3 marks x 10 and 9 with y 8, 7 and 6: six tiles.
void MapUI::ShowItemBottom(bool valid, Point anchor, int width, int length, bool onTop) {
    HideItemBottom();
    const int right = static_cast<int>(anchor.x), top = static_cast<int>(anchor.y);
    for (int x = right; x > right - width; --x) {
        for (int y = top; y > top - length; --y) {
            addMarker(valid ? "Map/box_green.png" : "Map/box_red.png",
                      {static_cast<float>(x), static_cast<float>(y)}, onTop);
        }
    }
}

void MapUI::HideItemBottom() {
    for (auto& marker : markers_) marker->removeFromParent();
    markers_.clear();
}

// Shares the list of markers with `ShowItemBottom`, so either call replaces what the other has
// shown.
void MapUI::ShowNpcBottom(Point tile) {
    HideItemBottom();
    addMarker("Npc/npcpoint.png", tile, true);
}

void MapUI::addMarker(std::string_view picture, Point tile, bool onTop) {
    Sprite* marker = Sprite::create(picture);
    if (!marker) return;
    marker->setAnchor({0.5f, 0});
    marker->setScale(tileScale());
    marker->setPosition(worldOf(tile));
    // The count of children serves as the depth: with 12 children the next marker gets 12, the one
    // after it 13. That is on top as long as the items' own depths stay below the count.
    itemLayer()->addChild(marker, onTop ? itemLayer()->childCount() : 0);
    markers_.push_back(marker);
}

bool GuildMapUI::init() {
    if (!MapUI::init()) return false;
    showBackground("Map/bg2.jpg", 1, {0, 0});
    return true;
}

// Unlike the owned tiles' grid, this one is built again at each showing, and so follows the road
// flags of that moment.
void GuildMapUI::ShowRoadMapGrid(bool show) {
    if (roads_) roads_->removeFromParent();
    if (!show) return;
    roads_ = engine::make<TileGrid>("Map/box_green.png", manager()->GetAllRoadPos(), 1);
    if (roads_) addChild(roads_);
}

bool DisplayStandMap::init() {
    if (!MapUI::init()) return false;
    changeBackground(0);
    return true;
}

void DisplayStandMap::changeBackground(int id) {
    // The ground's farthest corner is about 143 tiles down the land's left side, so at 1000 the
    // woods never meet a shore.
    constexpr int firstBackground = 700001, noSea = 1000;
    const engine::Rect floorAndFlags{-13, -7, 63, 52};
    showGround(id ? id : firstBackground, {0, 0}, noSea, floorAndFlags);
}
