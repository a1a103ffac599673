/*
 * Holds the hit tests for item pictures and the shared tile bookkeeping of items on the town and
 * mall maps. An item knows its tile both as an index and as a position, and setting either one
 * derives the other from the map's grid. The hit tests work on points: one walks a tree of nodes,
 * the other counts how often a ray leaves a polygon.
 */
#include "Classes/framework/layer/LayerItem.h"

#include <limits>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"

using engine::Point;
using engine::Size;

namespace {

// The cross product of ab and ac, whose sign tells on which side of the line ab the point c lies.
// For a (0,0), b (2,0) and c (1,1) it is 2; with c at (1,-1) it is -2.
double turn(Point a, Point b, Point c) {
    return (static_cast<double>(b.x) - a.x) * (static_cast<double>(c.y) - a.y) -
           (static_cast<double>(b.y) - a.y) * (static_cast<double>(c.x) - a.x);
}

// A point exactly on the line gives 0 and so counts as not on the same side, which is why touching
// lines pass as crossing.
bool is_same(Point a, Point b, Point c, Point d) {
    return turn(a, b, c) * turn(a, b, d) > 0;
}

// Whether the lines from a to b and from c to d cross or touch.
bool is_intersect(Point a, Point b, Point c, Point d) {
    return !is_same(a, b, c, d) && !is_same(c, d, a, b);
}

}  // namespace

bool isOnPicture(const engine::Node& node, Point point) {
    if (!node.visible()) return false;
    // Children are placed in this node's space, so the converted point, not the original one, is
    // handed down to them.
    const Point inside = node.toParent().inverted().apply(point);
    const bool isPicture =
        dynamic_cast<const engine::Sprite*>(&node) || dynamic_cast<const engine::NineSlice*>(&node);
    if (isPicture && engine::Rect({}, node.contentSize()).contains(inside)) return true;
    return std::ranges::any_of(node.children(),
                               [inside](const auto& child) { return isOnPicture(*child, inside); });
}

// An odd number of crossed edges means inside. In the square from (0,0) to (4,4), the ray from
// (1,2) to the right meets only the edge at x = 4, so the point is inside.
bool pt_in_poly(const std::vector<Point>& vertices, Point p) {
    if (vertices.size() < 3) return false;
    Point low = vertices[0], high = vertices[0];
    for (Point v : vertices) {
        low = {std::min(low.x, v.x), std::min(low.y, v.y)};
        high = {std::max(high.x, v.x), std::max(high.y, v.y)};
    }
    if (p.x < low.x || p.x > high.x || p.y < low.y || p.y > high.y) return false;
    const Point beyond{high.x + std::numeric_limits<float>::epsilon(), p.y};
    bool inside = false;
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Point from = vertices[i], to = vertices[(i + 1) % vertices.size()];
        // Two edges meet in a corner. If it lies on the ray, only one of them may count.
        const bool crosses = (from.y > p.y) != (to.y > p.y);
        if (crosses && is_intersect(from, to, p, beyond)) inside = !inside;
    }
    return inside;
}

void LayerItem::setTileIndex(int index) {
    tileIndex_ = index;
    // While no map is loaded, only the index changes and the position keeps its old value.
    if (const MapData* grid = MapMgr::GetInstance()->getMapData()) tilePos_ = grid->ConvertIndexToTile(index);
}

void LayerItem::setTilePos(Point position) {
    tilePos_ = position;
    if (const MapData* grid = MapMgr::GetInstance()->getMapData()) tileIndex_ = grid->ConvertTileToIndex(position);
}

void LayerItem::reset() {
    setOpacity(255);
    SceneLayer* scene = layers()->getSceneLayer();
    LayerItem* selected = scene->getSelectedItem();
    // Compares tags, not pointers, and needs an existing scene layer.
    if (selected && selected->tag() == tag()) scene->setSelectedItem(nullptr);
}

void MallLayerItemImage::reset() {
    itemType_ = 0;
    // No tile, the same value that a new image starts with.
    tileIndex_ = -1;
    tilePos_ = {};
    tileSize_ = {};
    setOpacity(255);
}

bool MallLayerItemImage::finalize() {
    reset();
    return true;
}

void MallLayerItemImage::setTileIndex(int index) {
    tileIndex_ = index;
    tilePos_ = mallMap()->ConvertIndexToTile(index);
}

void MallLayerItemImage::setTilePos(Point position) {
    tilePos_ = position;
    tileIndex_ = mallMap()->ConvertTileToIndex(position);
}

bool MallLayerItemImage::isTileValid(Point tilePos, Size tileSize) {
    return MallMapMgr::GetInstance()->IsGridEmpty(tilePos, static_cast<int>(tileSize.width),
                                                  static_cast<int>(tileSize.height));
}
