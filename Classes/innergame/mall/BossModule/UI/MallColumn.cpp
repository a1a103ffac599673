/*
 * Fills the column of malls and links each cell to it. setData stores the malls and the shown one
 * and then refreshes; fillCell hands each cell its mall, and a press comes back through onPressed
 * to the pressed() of the derived list.
 */
#include "Classes/innergame/mall/BossModule/UI/MallColumn.h"

#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Format.h"

const LayoutBinding MallColumnCell::layout{
    "mallPanelBoss_leftMenuItem_layer",
    "mall/UI/Panel/PanelBoss/mallPanelBoss_leftMenuItem.ccbi",
    {member<&MallColumnCell::menuIconHolder>("menuIconHolder"), member<&MallColumnCell::tfIndex>("tfIndex"),
     member<&MallColumnCell::btnMenu>("btnMenu"), member<&MallColumnCell::iconLock>("iconLock")},
    {button<&MallColumnCell::press>("btnMenu")}};

void MallColumnCell::setData(const OneMallBossBaseInfo& mall, bool isShown) {
    mall_ = mall;
    // The mall on show has its button disabled, so it can't be chosen again.
    btnMenu->setEnabled(!isShown);
    iconLock->setVisible(!mall.isBuilt);
    tfIndex->setText(engine::formatText("%d", {mall.mallId}));
    // Without a config row the icon isn't touched.
    if (const auto* row = config<MallConfigData>().GetMallCfgByID(mall.mallId))
        icon_.show(menuIconHolder, engine::formatText("mall/icon/%s", {row->szPic}));
}

void MallColumn::setData(std::vector<OneMallBossBaseInfo> malls, int shownMall) {
    malls_ = std::move(malls);
    shownMall_ = shownMall;
    refresh();
}

engine::TableCell* MallColumn::createCell() {
    auto* const cell = engine::make<MallColumnCell>();
    // The cell holds a bare pointer to this column, so it must not be pressed after the column is
    // gone.
    cell->onPressed = [this](const OneMallBossBaseInfo& mall) { pressed(mall); };
    return cell;
}

void MallColumn::fillCell(engine::TableCell* cell, int row) {
    const OneMallBossBaseInfo& mall = malls_[static_cast<size_t>(row)];
    static_cast<MallColumnCell*>(cell)->setData(mall, mall.mallId == shownMall_);
}
