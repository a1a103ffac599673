/*
 * Lets the player set the size of the area to be saved, one tile at a time. The layout binding
 * ties four button groups and their presses to this object. Each press checks a limit and either
 * shows a text or goes through `resize`, which changes size, position and tile and then calls
 * `setImage`. That draws the ground, the buttons and the marks for valid tiles anew, so it has to
 * work when called repeatedly.
 */
#include "Classes/funcmodules/MapItemModule/image/CopySaveItemImage.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"

using engine::Point;
using engine::Size;

namespace {

constexpr float smallest = 5;                  // tiles
constexpr int tooSmall = 363, tooLarge = 385;  // numbers of texts

}  // namespace

// The names in quotes belong to the layout, and some differ from the methods: "pressRB" calls
// `_pressRD`, "pressLB" calls `_pressLD`.
const LayoutBinding CopySaveItemImage::layout{
    "mapSavingMenu",
    "UI/InnerGame/BuidlingMenu/mapSavingMenu.ccbi",
    {member<&CopySaveItemImage::RBGroup>("RBGroup"), member<&CopySaveItemImage::RTGroup>("RTGroup"),
     member<&CopySaveItemImage::LBGroup>("LBGroup"), member<&CopySaveItemImage::LTGroup>("LTGroup")},
    {button<&CopySaveItemImage::_pressRD>("pressRB"), button<&CopySaveItemImage::_pressRT>("pressRT"),
     button<&CopySaveItemImage::_pressLD>("pressLB"), button<&CopySaveItemImage::_pressLT>("presslT")}};

void CopySaveItemImage::setImage() {
    setFlatImage();
    setFlat(true);
    _setSavingMenu();
    MapMgr* map = MapMgr::GetInstance();
    const int width = static_cast<int>(getTileSize().width), length = static_cast<int>(getTileSize().height);
    map->ShowItemBottom(map->IsGripValid(getTilePos(), width, length), getTilePos(), width, length, false);
}

void CopySaveItemImage::_setSavingMenu() {
    // Made once; later calls only put it back if it has lost its parent, and move its buttons.
    // Without it the frame is still shown, but has no buttons.
    if (!savingMenu_) savingMenu_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (!savingMenu_) return;
    if (!savingMenu_->parent()) addChild(savingMenu_);
    _setMenuBtnPos();
}

// At the middle of each side.
void CopySaveItemImage::_setMenuBtnPos() {
    // Places count from the bottom corner of the footprint. With 6 by 8 tiles the right corner is
    // (160, 80) and the top (40, 140), so RTGroup goes to (100, 110).
    const float w = getTileSize().width, l = getTileSize().height;
    const auto put = [](engine::Node* group, Point place) {
        if (group) group->setPosition(place);
    };
    put(RBGroup, {10 * l, 5 * l});
    put(LBGroup, {-10 * w, 5 * w});
    put(RTGroup, {(l - w / 2) * 20, (l + w / 2) * 10});
    put(LTGroup, {-(w - l / 2) * 20, (w + l / 2) * 10});
}

void CopySaveItemImage::_pressRD() {
    const Size tiles = getTileSize();
    if (tiles.width >= MapBlockMgr::GetInstance()->getBlockSize().width) return tell(tooLarge);
    // A wider footprint grows to the upper left of its bottom corner. Moving that corner by one
    // tile to the lower right keeps the left corner in place, so the lower right side moves out.
    resize({tiles.width + 1, tiles.height}, {20, -10});
}

void CopySaveItemImage::_pressLD() {
    const Size tiles = getTileSize();
    if (tiles.height >= MapBlockMgr::GetInstance()->getBlockSize().height) return tell(tooLarge);
    resize({tiles.width, tiles.height + 1}, {-20, -10});
}

void CopySaveItemImage::_pressRT() {
    const Size tiles = getTileSize();
    // At 5 tiles the press is refused, so 6 can still become 5.
    if (tiles.height <= smallest) return tell(tooSmall);
    // The exact reverse of `_pressLD`: one tile less in length and the opposite step, so the right
    // corner stays where it is.
    resize({tiles.width, tiles.height - 1}, {20, 10});
}

void CopySaveItemImage::_pressLT() {
    const Size tiles = getTileSize();
    if (tiles.width <= smallest) return tell(tooSmall);
    // Likewise undoes `_pressRD`, and the left corner stays.
    resize({tiles.width - 1, tiles.height}, {-20, 10});
}

// The order counts: the tile is worked out from the new position, and `setImage` reads both the
// size and the tile.
void CopySaveItemImage::resize(Size tiles, Point way) {
    setTileSize(tiles);
    setPosition(position() + way);
    if (const MapData* grid = MapMgr::GetInstance()->getMapData()) {
        setTilePos(grid->ConvertWorldToTile(position()));
    }
    setImage();
}
