/*
 * Shows a money tree by its stage and its state. The stage, read from the TreeItem, picks the
 * picture, the outline and whether the parts move. setStatus stores the state and opens or closes
 * a balloon by what the guild allows. The balloon counts as part of the image for isInImage, and
 * finalize closes it before the base class finishes.
 */
#include "Classes/funcmodules/MapItemModule/image/MoneyTreeItemImage.h"

#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/MapItemModule/TreeItem.h"
#include "data/player/DataManager.h"
#include "engine/core/Format.h"

using namespace PelkoProtocol;

bool MoneyTreeItemImage::finalize() {
    if (topTip_) topTip_->Close();
    topTip_ = nullptr;
    return ProducingItemImage::finalize();
}

std::string MoneyTreeItemImage::_getBuildingImage() {
    const auto* tree = static_cast<TreeItem*>(getBaseItem());
    return tree ? engine::formatText("building/%d_0_%d.png", {mapItem()->getImgID(), tree->getStage()}) : "";
}

std::string MoneyTreeItemImage::hitRangeName() {
    const auto* tree = static_cast<TreeItem*>(getBaseItem());
    return engine::formatText("%d_0_%d", {mapItem()->getImgID(), tree->getStage()});
}

bool MoneyTreeItemImage::isInImage(engine::Point point) {
    return ProducingItemImage::isInImage(point) || (topTip_ && topTip_->isUnder(point));
}

bool MoneyTreeItemImage::isAniPlay() {
    const auto* tree = static_cast<TreeItem*>(getBaseItem());
    return tree && tree->getStage() == 2;
}

void MoneyTreeItemImage::setStatus(ProduceState state) {
    // Must be set before showBalloon, which reads it to choose between water and red packet.
    // States not named below leave the balloon as it is.
    status_ = state;
    GuildItemMgr* guild = guildScene();
    if (state == STATE_TREE_DRY) {
        showBalloon(guild->CanWatering());
    } else if (state == STATE_TREE_GROWING) {
        showBalloon(false);
    } else if (state == STATE_TREE_RIPE) {
        showBalloon(guild->CanGetHongBao());
    }
}

void MoneyTreeItemImage::showBalloon(bool show) {
    if (!isAtHome()) return;
    if (!topTip_) topTip_ = TopTip::create();
    // Without a picture height to go by, the balloon is put at 100.
    topTip_->setPosition({0, mainImageHeight() > 0 ? mainImageHeight() : 100});
    if (show) {
        topTip_->Show(status_ == STATE_TREE_DRY ? BALLOON_WATER_MONEY_TREE : BALLOON_RED_PACKET, this, 0, 0, 0,
                      false);
    } else {
        topTip_->Close();
    }
}

bool MoneyTreeItemImage::isTopTipShowing() {
    return topTip_ && topTip_->parent();
}

void MoneyTreeItemImage::setFlat(bool flat) {
    // A tree in one of these three states stays upright when the map turns flat.
    const bool upright = status_ == STATE_TREE_DRY || status_ == STATE_TREE_GROWING || status_ == STATE_TREE_RIPE;
    ProducingItemImage::setFlat(flat && !upright);
}

ProducingItemImage::Operation MoneyTreeItemImage::operation(ProduceState state) {
    if (state == STATE_TREE_DRY) return {"opWater", 90};
    if (state == STATE_TREE_RIPE) return {"opHarvest", 30};
    return {};
}
