/*
 * Draws a fruit tree by its growth stage and shows what it needs. Picture and hit range are built
 * from the same image number and stage, so a tap is tested against the tree as drawn. `setStatus`
 * stores the state that `setFlat` reads later, so the state has to be set before the flat view is
 * applied.
 */
#include "Classes/funcmodules/MapItemModule/image/FruitTreeItemImage.h"

#include "Classes/funcmodules/MapItemModule/TreeItem.h"
#include "engine/core/Format.h"

using namespace PelkoProtocol;

namespace {

constexpr float markHeight = 72;

}  // namespace

std::string FruitTreeItemImage::_getBuildingImage() {
    const auto* tree = static_cast<TreeItem*>(getBaseItem());
    return tree ? engine::formatText("building/%d_%d.png", {mapItem()->getImgID(), tree->getStage()}) : "";
}

std::string FruitTreeItemImage::hitRangeName() {
    const auto* tree = static_cast<TreeItem*>(getBaseItem());
    return engine::formatText("%d_%d", {mapItem()->getImgID(), tree->getStage()});
}

void FruitTreeItemImage::setStatus(ProduceState state) {
    status_ = state;
    if (state == STATE_TREE_DRY) {
        setWaterImage(true, markHeight);
    } else if (state == STATE_TREE_GROWING || state == STATE_TREE_RIPE) {
        setWaterImage(false, markHeight);
    }
}

void FruitTreeItemImage::setFlat(bool flat) {
    // A dry or ripe tree passes false on even when the flat view is asked for.
    ProducingItemImage::setFlat(flat && status_ != STATE_TREE_DRY && status_ != STATE_TREE_RIPE);
}

// This animation begins at the ground. The sprite may still be up in the tree's crown from the last one.
void FruitTreeItemImage::playImmediatelyCompleteAni() {
    // Only the height is reset, x stays. It has to happen before the base class starts the
    // animation.
    if (operationAni_) operationAni_->setPosition({operationAni_->position().x, 0});
    ProducingItemImage::playImmediatelyCompleteAni();
}

ProducingItemImage::Operation FruitTreeItemImage::operation(ProduceState state) {
    if (state == STATE_TREE_DRY) return {"opWater", 50};
    if (state == STATE_TREE_RIPE) return {"opHarvest", 30};
    return {};
}

ProduceState FruitTreeItemImage::completed(ProduceState state) {
    return state == STATE_TREE_GROWING ? STATE_TREE_RIPE : state;
}
