/*
 * Draws a thing in the mall, either upright or as a flat picture on the floor, handles its being
 * held and touched, and marks the tiles it takes. The base class chooses and places the picture by
 * the thing's config, while the till and the decorations supply their own artwork, and decorations
 * also mark the grid in their own way. Selecting a thing forces it upright and opens the menu, and
 * letting go brings back the view that the mall has. The menu and the coloured tiles under a held
 * thing are shared by the images, so they have to be put away when it is let go.
 */
#include "Classes/innergame/mall/MapItemModule/image/MallMapItemImage.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"
#include "Classes/innergame/mall/MapItemModule/menu/MallItemFunctionMenu.h"
#include "Classes/innergame/mall/MapItemModule/tip/MallTopItemTip.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "data/GameConfig.h"
#include "engine/core/Format.h"

using engine::Point;
using engine::Rect;
using engine::Size;
using engine::Sprite;

namespace {

// A size in whole tiles, as the grid counts them.
struct Whole {
    int width, depth;
    // Fractions are cut off, not rounded: 2.9 counts as 2.
    explicit Whole(Size size) : width(static_cast<int>(size.width)), depth(static_cast<int>(size.height)) {}
};

void mark(MALL_TILE_FLAG flag, Point tile, Whole size) {
    mallMap()->SetGridFlag(flag, tile, size.width, size.depth);
}

}  // namespace

// Undoes the scene's zoom, so that a tip keeps its size on the screen: at a zoom of 0.5 the scale
// is 2.
float MallBaseItemImage::steadyScale() {
    return 1 / mallScene()->scaleX();
}

MallMapItemImage::MallMapItemImage() = default;
MallMapItemImage::~MallMapItemImage() = default;

bool MallMapItemImage::init(MallMapItem* item, MALL_IMAGE_TYPE type) {
    item_ = item;
    itemType_ = type;
    return item;
}

bool MallMapItemImage::canBePlaced(Point tile) {
    return item_ && item_->canBePlaced(tile);
}

// --- Its artwork.

void MallMapItemImage::setDirection(int direction) {
    // The base class has to take the direction first, because updateMainImg compares it with the
    // one the picture was drawn for.
    MallBaseItemImage::setDirection(direction);
    updateMainImg(false);
    drawFlatView();
}

// A picture that was drawn for another direction is mirrored for this one.
void MallMapItemImage::updateMainImg(bool force) {
    const auto* look = item_ ? item_->getItemResConfig() : nullptr;
    if (!look) return;
    // A new picture is made only when forced, when there is none yet, or when the icon differs.
    // Otherwise the old one is just mirrored and placed again.
    if (force || !artwork_ || getResID() != look->dwIconID) {
        if (artwork_) artwork_->removeFromParent();
        // Has to be set before makeArtwork, which builds the file name from it.
        setResID(look->dwIconID);
        artwork_ = makeArtwork();
        if (!artwork_) return;
        artwork_->setAnchor({0, 0});
        // The new picture takes over the current view and opacity. Otherwise a change of looks
        // would show it upright in the view from above.
        artwork_->setVisible(!isFlat_);
        addChild(artwork_, 1);
        setAlpha(opacity());
    }
    isMirrored_ = look->dwDir != getDirection();
    // iScale is a percentage that is undone here: 50 gives a scale of 2. The lower limit of 1
    // keeps a 0 from dividing by zero.
    const float scale = 100.f / static_cast<float>(std::max(look->iScale, 1));
    const Point corner{static_cast<float>(look->iX), static_cast<float>(look->iY)};
    // A negative scale flips the picture about its left edge, so it then reaches to the left. That
    // is why the offset changes its sign: an iX of 30 puts it at -30, or mirrored at 30.
    artwork_->setScale(isMirrored_ ? -scale : scale, scale);
    artwork_->setPosition({isMirrored_ ? corner.x : -corner.x, -corner.y});
}

Rect MallMapItemImage::getImgBoundingBox() const {
    return artwork_ ? artwork_->boundingBox() : Rect{};
}

void MallMapItemImage::setAlpha(float alpha) {
    MallBaseItemImage::setAlpha(alpha);
    if (artwork_) artwork_->setOpacity(opacity());
}

// --- From above.

Sprite* MallMapItemImage::layOnFloor(std::string_view picture, Size tiles) {
    constexpr float tilesOfPicture = 5;
    Sprite* const square = Sprite::create(picture);
    if (!square) return nullptr;
    square->setAnchor({0, 0});
    // The picture spans 5 tiles, and the thing's height runs along its x axis. A size of 2 by 3
    // gives 3 / 5 = 0.6 across and 2 * 0.7986 / 5, about 0.32, upwards.
    square->setScale(tiles.height / tilesOfPicture, tiles.width * 0.7986f / tilesOfPicture);
    // The slant is put on a parent node, so that it applies after the scaling of the square and
    // doesn't mix with it.
    Sprite* const floor = Sprite::create();
    floor->setSkew(-37, 0);
    floor->setRotation(-26.5f);
    floor->addChild(square);
    return floor;
}

void MallMapItemImage::drawFlatView() {
    // Made anew each time, because the direction or the look may have changed since.
    if (flatView_) flatView_->removeFromParent();
    flatView_ = isFlat_ ? layOnFloor(_getFlatFileName(), getTileSize()) : nullptr;
    // Lies below the artwork at 1 and the tip at 2.
    if (flatView_) addChild(flatView_, -1);
}

void MallMapItemImage::setFlat(bool flat) {
    // A held thing stays upright, and so does one that has no flat picture.
    const bool isFlat = flat && !getSelected() && !_getFlatFileName().empty();
    // Stores the new view and stops if it is the old one, so the picture isn't redrawn for
    // nothing.
    if (std::exchange(isFlat_, isFlat) == isFlat) return;
    drawFlatView();
    if (artwork_) artwork_->setVisible(!isFlat);
    if (item_) item_->showTopTip(!isFlat);
}

// --- What it lacks.

void MallMapItemImage::showTopTip(int kind) {
    if (getSelected()) return;
    if (!topTip_) topTip_ = MallTopItemTip::create();
    // The tip is made once and used again. It is added only when it has no parent, as a node can't
    // be added twice.
    if (!topTip_->parent()) addChild(topTip_, 2);
    const Rect picture = getImgBoundingBox();
    topTip_->setPosition({picture.middle().x, picture.top()});
    topTip_->setScale(steadyScale());
    topTip_->show(kind);
}

void MallMapItemImage::closeTopTip() {
    if (topTip_) topTip_->close();
}

void MallMapItemImage::setTopTipScale(float scale) {
    if (topTip_) topTip_->setScale(scale);
}

// --- In the player's hand.

void MallMapItemImage::setSelected(bool selected) {
    // Has to come first: setFlat and showTopTip below ask getSelected(), and a thing that still
    // counted as held would stay upright and get no tip.
    MallBaseItemImage::setSelected(selected);
    auto* const menu = MallItemFunctionMenu::getInstance();
    if (selected) {
        setFlat(false);
        closeTopTip();
        // Opened before showWhetherFits, which switches the menu's OK button on or off.
        menu->showMenu(this);
        showWhetherFits();
        mallScene()->getMapItemLayer()->setItemTop(this);
    } else {
        menu->closeMenu();
        mallMap()->HideItemBottom();
        // The view may have changed while the thing was in hand, so the mall's current one is
        // taken.
        setFlat(MallMapItemMgr::getInstance()->GetIsFlat());
        if (item_) item_->showTopTip(true);
    }
}

// Shows by the OK button, the opacity and the coloured tiles whether the thing may stand where it
// is now.
void MallMapItemImage::showWhetherFits() {
    const Whole size(getTileSize());
    const Point tile = mallMap()->ConvertWorldToTile(position());
    const bool fits = canBePlaced(tile);
    MallItemFunctionMenu::getInstance()->setMenuBtnEnable(MALL_BTN_OK, fits);
    setAlpha(fits ? 255 : 120);
    mallMap()->ShowItemBottom(fits, tile, size.width, size.depth, !fits);  // what is in the way would hide the red
}

// --- Touches.

Rect MallMapItemImage::getRect() {
    auto* const menu = MallItemFunctionMenu::getInstance();
    // The one menu hangs on the thing in hand. Its buttons count as part of this thing only while
    // it is the menu's parent.
    const Rect buttons = menu->parent() == this ? menu->getRect() : Rect{};
    return toParent().apply(getImgBoundingBox().united(buttons));
}

bool MallMapItemImage::isOnFootprint(Point point) {
    const float a = getTileSize().width, b = getTileSize().height;
    // The outline of the tiles as seen at a slant, from the thing's position at (0, 0). For 2 by 1
    // tiles the corners are (-80, 40), (0, 0), (40, 20) and (-40, 60).
    return pt_in_poly({{-40 * a, 20 * a}, {0, 0}, {40 * b, 20 * b}, {40 * (b - a), 20 * (a + b)}}, point);
}

bool MallMapItemImage::isInImage(Point point) {
    // A held thing is touched anywhere in its rectangle, menu buttons included, so that it is easy
    // to drag.
    if (getSelected() || !artwork_) return getRect().contains(point);
    // From above the artwork is hidden, so the tiles on the floor count instead.
    if (isFlat_) return isOnFootprint(point - position());
    if (topTip_ && topTip_->isShowing() && isOnPicture(*topTip_, toParent().inverted().apply(point))) return true;
    std::vector<Point> outline;
    // Outlines are found by picture and direction, as "12_1" for picture 12 in direction 1. Their
    // points count from the picture's origin. Without an outline the whole rectangle is touched.
    GameConfig::getInstance()->getMallHitRange(engine::formatText("%d_%d", {getResID(), getDirection()}), outline);
    const Rect picture = toParent().apply(getImgBoundingBox());
    return outline.empty() ? picture.contains(point) : pt_in_poly(outline, point - picture.origin());
}

// --- The tiles that it takes.

void MallMapItemImage::setTileState(Point tile, Size size) {
    mark(MALL_TILE_TAKEN, tile, Whole(size));
}
// Needs the same tile and size that setTileState was given, or other tiles are freed and some stay
// taken.
void MallMapItemImage::clearTileState(Point tile, Size size) {
    mark(MALL_TILE_FLOOR, tile, Whole(size));
}

// --- The till.

MallCheckoutItemImage* MallCheckoutItemImage::create(MallMapItem* item) {
    return engine::make<MallCheckoutItemImage>(item, MALL_IMAGE_CHECKOUT);
}

engine::Node* MallCheckoutItemImage::makeArtwork() {
    return Sprite::create(engine::formatText("mall/building/decoration/mall_checkout_%d.png", {getResID()}));
}

// --- Decorations.

MallDecorationItemImage* MallDecorationItemImage::create(MallMapItem* item) {
    return engine::make<MallDecorationItemImage>(item, MALL_IMAGE_DECORATION);
}

engine::Node* MallDecorationItemImage::makeArtwork() {
    return Sprite::create(engine::formatText("mall/building/decoration/%d.png", {getResID()}));
}

// Decorations stand on tiles with a flag of their own, so plain floor doesn't do for them.
bool MallDecorationItemImage::isTileValid(Point tile, Size size) {
    const Whole tiles(size);
    return mallMap()->IsGridFlag(MALL_TILE_DECORATION, tile, tiles.width, tiles.depth);
}
void MallDecorationItemImage::setTileState(Point tile, Size size) {
    mark(MALL_TILE_DECORATION_TAKEN, tile, Whole(size));
}
void MallDecorationItemImage::clearTileState(Point tile, Size size) {
    // Gives back the decoration flag, not MALL_TILE_FLOOR: otherwise isTileValid would refuse the
    // place from then on.
    mark(MALL_TILE_DECORATION, tile, Whole(size));
}

// --- On a wall: that of the columns, or when it is turned, that of the rows.

MallDecorationHungItemImage* MallDecorationHungItemImage::create(MallMapItem* item) {
    return engine::make<MallDecorationHungItemImage>(item, MALL_IMAGE_HUNG_DECORATION);
}

bool MallDecorationHungItemImage::isTileValid(Point tile, Size size) {
    const Whole tiles(size);
    // The direction picks the wall, so the same tile can be free on one wall and taken on the
    // other.
    return mallMap()->IsGridWall(tile, tiles.width, tiles.depth, getDirection() != 0);
}
void MallDecorationHungItemImage::setTileState(Point tile, Size size) {
    const Whole tiles(size);
    mallMap()->setGridWallTaken(tile, tiles.width, tiles.depth, getDirection() != 0);
}
// Frees the wall that the current direction points to. It has to be called before the thing is
// turned, or the place on the old wall stays taken.
void MallDecorationHungItemImage::clearTileState(Point tile, Size size) {
    const Whole tiles(size);
    mallMap()->clearGridWallTaken(tile, tiles.width, tiles.depth, getDirection() != 0);
}
