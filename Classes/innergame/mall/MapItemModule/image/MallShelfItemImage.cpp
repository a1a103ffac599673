/*
 * Shows a shelf from the layout that belongs to its picture id, with as many goods in it as its
 * stock calls for. While makeArtwork() loads the layout, the onAssign methods receive its nodes
 * and collect the level sign and the slots that updateAllGoodsImg() fills later. Each redraw asks
 * the shelf's item to update its goods, because new artwork starts with empty slots. Supplies and
 * upgrades play an effect on top, and a selected shelf marks the tiles from which customers buy.
 */
#include "Classes/innergame/mall/MapItemModule/image/MallShelfItemImage.h"

#include <charconv>

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"
#include "engine/core/Format.h"

using engine::Node;
using engine::Point;
using engine::Sprite;

MallShelfItemImage* MallShelfItemImage::create(MallMapItem* item) {
    return engine::make<MallShelfItemImage>(item, MALL_IMAGE_SHELF);
}

MallShelfSkinItemImage* MallShelfSkinItemImage::create(MallMapItem* item) {
    return engine::make<MallShelfSkinItemImage>(item, MALL_IMAGE_SKIN);
}

// --- Its layout.

Node* MallShelfItemImage::makeArtwork() {
    // The nodes of the old layout have to be forgotten before the new one is read, because reading
    // fills these fields again. With shownSlots_ at 0 the next goods update puts icons into all
    // the slots it shows.
    slots_.clear();
    shownSlots_ = 0;
    levelGroup_ = nullptr;
    tfLevel_ = nullptr;
    layout_ =
        LayoutUiUtil::CreateLayoutSkin(engine::formatText("%d_layer", {getResID()}),
                                       engine::formatText("mall/building/shelf/%d.ccbi", {getResID()}), this);
    return layout_;
}

Node* MallShelfSkinItemImage::makeArtwork() {
    Node* const artwork = MallShelfItemImage::makeArtwork();
    showLevel(false, 0);  // the shelf below has one
    return artwork;
}

bool MallShelfItemImage::onAssignMemberVariable(engine::Object*, std::string_view name, Node* node) {
    if (name == "levelGroup") levelGroup_ = node;
    if (name == "tfLevel") tfLevel_ = dynamic_cast<engine::Label*>(node);
    // Nodes whose names start with "holder" are the slots, kept in the order in which they arrive,
    // and the first are filled first. They stay hidden until there are goods for them.
    if (!name.starts_with("holder")) return levelGroup_ == node || tfLevel_ == node;
    node->setVisible(false);
    slots_.emplace_back(node);
    return true;
}

bool MallShelfItemImage::onAssignCustomProperty(engine::Object*, std::string_view name, std::string_view value,
                                                Node*) {
    if (name == "objNumber") std::from_chars(value.data(), value.data() + value.size(), objNumber_);
    return name == "objNumber" || name == "type";
}

void MallShelfItemImage::updateMainImg(bool force) {
    MallMapItemImage::updateMainImg(force);
    if (!layout_) return;
    layout_->run(engine::formatText("%d", {getItem()->getResDir()}));
    // The sign is part of the artwork, so a second mirroring cancels the first and its number
    // stays readable.
    if (levelGroup_) levelGroup_->setScale(isMirrored() ? -1 : 1, 1);
    if (auto* const shelf = dynamic_cast<MallShelfItem*>(getItem())) shelf->updateGoods();
    // The mark depends on direction and size, so one that is showing is laid anew.
    if (sellArea_) setSellArea(true);
}

// The shelf's level hangs below its outline, and can be tapped as well.
bool MallShelfItemImage::isInImage(Point point) {
    if (MallMapItemImage::isInImage(point)) return true;
    return levelGroup_ && isOnPicture(*levelGroup_, parent()->pointTo(*levelGroup_->parent(), point));
}

void MallShelfItemImage::showLevel(bool visible, int level) {
    if (levelGroup_) levelGroup_->setVisible(visible);
    if (tfLevel_) tfLevel_->setText(engine::formatText("%d", {level}));
}

// --- Goods.

void MallShelfItemImage::updateAllGoodsImg(int goodsId, int count, int capacity) {
    // A capacity of 0 would be a division by zero below. Such calls leave the goods as they are.
    if (count < 0 || capacity <= 0) return;
    const int full = objNumber_ * std::min(count, capacity);
    // Rounds up, so a nearly empty shelf still shows something. With objNumber_ 6 and a capacity
    // of 20, a count of 1 gives (6 + 19) / 20 = 1 slot, 10 gives 3 and 20 gives 6.
    const size_t shown = std::min(slots_.size(), static_cast<size_t>((full + capacity - 1) / capacity));
    // Other goods need other icons, so every shown slot is filled again. Otherwise only slots that
    // come into view are filled.
    if (std::exchange(goodsId_, goodsId) != goodsId) shownSlots_ = 0;
    for (size_t i = 0; i < slots_.size(); ++i) {
        if (i >= shownSlots_ && i < shown) fill(*slots_[i]);
        slots_[i]->setVisible(i < shown);
    }
    shownSlots_ = shown;
}

void MallShelfItemImage::fill(Node& slot) const {
    slot.removeAllChildren();
    Sprite* const goods = Sprite::create(PelkoUtil::GetIconPathByID(goodsId_));
    if (!goods) return;
    const engine::Size picture = goods->contentSize(), room = slot.contentSize();
    goods->setAnchor({0, 0});
    // The smaller ratio makes the icon fit both ways: 100 by 100 in a slot of 40 by 50 is scaled
    // by 0.4.
    goods->setScale(std::min(room.width / picture.width, room.height / picture.height));
    slot.addChild(goods);
}

// --- What happens to it.

void MallShelfItemImage::playAniByType(int type) {
    const bool fills = type == MALL_SHELF_ADD_GOODS;
    const char* const name = fills ? "opShelfSupply" : "opShelfUpgrade";
    // Only supplying sets isPlayingOpAni_, so after an upgrade this does nothing. It clears the
    // flag before it asks for the goods, and a second call has no effect.
    const auto end = [this] {
        if (!std::exchange(isPlayingOpAni_, false)) return;
        if (auto* const shelf = dynamic_cast<MallShelfItem*>(getItem())) shelf->updateGoods();
    };
    end();  // ends the animation that still plays
    if (!fills) updateMainImgForced();
    isPlayingOpAni_ = fills;
    engine::Action* const play =
        AnimationUtil::getAnimate(engine::formatText("mall/ani/%s_AniConfig.plist", {name}), name, 1);
    if (effect_) effect_->removeFromParent();
    // No sequence would run here to call end() later, and isPlayingOpAni_ would stay set.
    if (!play || !onStage()) return end();
    effect_ = Sprite::create();
    effect_->setPosition({getImgBoundingBox().middle().x, 50});
    addChild(effect_, 2);
    effect_->runAction(engine::sequence({play, engine::call([this, end] {
                                             effect_->removeFromParent();
                                             end();
                                         })}));
}

void MallShelfItemImage::setSelected(bool selected) {
    MallMapItemImage::setSelected(selected);
    setSellArea(selected);
}

void MallShelfItemImage::setSellArea(bool show) {
    if (sellArea_) sellArea_->removeFromParent();
    sellArea_ = nullptr;
    if (!show || !getItem()) return;
    // One row of tiles, on the side from which customers buy.
    const engine::Size tiles = getTileSize();
    const bool isInRow = getDirection() == mall::TO_Y || getDirection() == mall::FROM_Y;
    // One tile along the width is {-40, 20} on the screen, one along the depth {40, 20}. The first
    // two corners lie one tile in front of the shelf, whatever its size. The others lie just past
    // its far side: a width of 2 gives {-80, 40}.
    const Point corners[] = {{-40, -20}, {40, -20}, Point{-40, 20} * tiles.width, Point{40, 20} * tiles.height};
    Sprite* const area = layOnFloor("Map/box_productitem.png",
                                    isInRow ? engine::Size{tiles.width, 1} : engine::Size{1, tiles.height});
    // The direction is -1 until one is set, and corners has entries for 0 to 3 only.
    if (!area || getDirection() < 0 || getDirection() > 3) return;
    area->setPosition(corners[getDirection()]);
    addChild(area, -1);
    sellArea_ = area;
}
