/*
 * Fills the cells of the lists in the boss window and passes presses on. A press goes from a cell
 * to mallHud(), which is asked to change the mall or the level; the cells don't change the choice
 * themselves. The new choice shows when the lists are filled again.
 */
#include "Classes/innergame/mall/BossModule/UI/MallBossLists.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MallReward.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"

void MallBossShopListTableView::pressed(const OneMallBossBaseInfo& mall) {
    constexpr int textNotBuilt = 460;
    // Returning here leaves the window on its present mall.
    if (!mall.isBuilt) return tell(textNotBuilt);
    mallHud()->changeMallInBossDialog(mall.mallId);
}

// --- Levels.

const LayoutBinding MallBossStarItem::layout{
    "mallPanelBossItem",
    "mall/UI/Panel/PanelBoss/mallPanelBossItem.ccbi",
    {member<&MallBossStarItem::iconSelected>("iconSelected"), member<&MallBossStarItem::btnOn>("btnOn"),
     member<&MallBossStarItem::btnOff>("btnOff"), member<&MallBossStarItem::iconLock>("iconLock")},
    {button<&MallBossStarItem::press>("pressBtnOn"), button<&MallBossStarItem::press>("pressBtnOff")}};

void MallBossStarItem::setData(const BossStar& star, bool isChosen) {
    // Kept because press() later needs the level and the lock of the star this cell shows now.
    star_ = star;
    iconSelected->setVisible(isChosen);
    btnOn->setVisible(star.isDone);
    btnOff->setVisible(!star.isDone);
    iconLock->setVisible(star.isLocked);
}

// A locked star only shows a tip, and the star already chosen does nothing, so no needless change
// is asked for.
void MallBossStarItem::press() {
    constexpr int textLocked = 462;
    if (star_.isLocked) {
        DefaultTipDown::getInstance()->show(gameText(textLocked), btnOff, 250, engine::Align::centre, 30);
    } else if (!iconSelected->visible()) {
        mallHud()->changeBossLevelInBossDialog(star_.level);
    }
}

bool MallBossStarTable::init(engine::Size size) {
    ListLayer::init(size, {{74, 74}, engine::Direction::vertical});
    getTableView()->setScrollLocked(true);
    return true;
}

// MallBossStarTable::setData only stores the stars, so call this after it to have them drawn.
// Despite its name it takes a level, which fillCell compares with BossStar::level and not with the
// row.
void MallBossStarTable::setChooseIdx(int level) {
    chosen_ = level;
    refresh();
}

void MallBossStarTable::fillCell(engine::TableCell* cell, int row) {
    const BossStar& star = stars_[static_cast<size_t>(row)];
    static_cast<MallBossStarItem*>(cell)->setData(star, star.level == chosen_);
}

// --- Rewards.

const LayoutBinding MallBossAwardItemCell::layout{
    "mallPanelRewardsItem_layer",
    "mall/UI/Panel/PanelBoss/mallPanelRewardsItem.ccbi",
    {member<&MallBossAwardItemCell::tfNumber>("tfNumber"), member<&MallBossAwardItemCell::tfName>("tfName"),
     member<&MallBossAwardItemCell::thumbHolder>("thumbHolder")},
    {}};

// A count of 3 is written as "3", while 0 leaves the number blank.
void MallBossAwardItemCell::setData(const BossAward& award) {
    tfNumber->setText(award.count ? engine::formatText("%d", {award.count}) : "");
    tfName->setText(mallRewardName(award.id, award.count));
    icon_.show(thumbHolder, mallRewardPicture(award.id));
}
