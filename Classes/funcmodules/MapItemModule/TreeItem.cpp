/*
 * Moves a tree between dry, growing and ripe, and derives its stage from the time that has passed.
 * Changes of state go through setStatus, which also updates the picture; Grow works the stage out
 * anew and calls setStatus once the last step is reached.
 */
#include "Classes/funcmodules/MapItemModule/TreeItem.h"

#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"

using namespace PelkoProtocol;

namespace {

constexpr int treeSteps = 2;  // the second one ends ripe

}  // namespace

void TreeItem::reset() {
    ProducingItem::reset();
    stage_ = 0;
}

void TreeItem::setStatus(ProduceState status) {
    if (!getItemImage()) return;
    // A status of 0 counts as dry.
    status_ = status ? status : STATE_TREE_DRY;
    getItemImage()->setStatus(status_);
    getItemImage()->setFlat(flat_);
    if (status_ == STATE_TREE_DRY) clearTime();
    if (status_ == STATE_TREE_GROWING) {
        beginTime(growthTime());
        getNextStageLeftTime();
    } else {
        stage_ = status_ == STATE_TREE_RIPE ? treeSteps : 0;
    }
    getItemImage()->setImage();
}

int TreeItem::getNextStageLeftTime() {
    const int time = growthTime();
    // With a growth time of 2 or less, stage_ keeps its old value.
    if (time <= treeSteps) return 0;
    const Progress now = progress(time, treeSteps);
    // The step is below 0 if more time is left than growing takes at all, since the server's clock is ahead.
    stage_ = now.step < 0 ? 1 : std::min(now.step, treeSteps);
    return now.secondsInStep;
}

void TreeItem::Grow() {
    const int before = stage_;
    getNextStageLeftTime();
    if (stage_ == treeSteps) {
        setStatus(STATE_TREE_RIPE);
    } else if (stage_ != before) {
        getItemImage()->setImage();
    }
}

void TreeItem::Harvest() {
    // The fruits drop while the tree is still ripe.
    DropController::getInstance()->dropItems(this, 1);
    setStatus(STATE_TREE_DRY);
}
