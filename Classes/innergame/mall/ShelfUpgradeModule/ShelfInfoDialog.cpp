/*
 * Fills the window about one shelf and leads from it to the upgrade windows or to taking the skin
 * off. showShelf stores a copy of the shelf's numbers and opens the window; the later steps read
 * that copy. Names, prosperity and the existence of a next level come from the mall tables, by
 * item ID and level. Nothing here refreshes an open window, so it shows the numbers of the moment
 * it was opened.
 */
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfInfoDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Format.h"

const LayoutBinding ShelfInfoDialog::layout{
    "mallPanelShelfInfoLayer",
    "mall/UI/Panel/PanelShelfUpgrade/mallPanelShelfInfo.ccbi",
    {member<&ShelfInfoDialog::thumbHolder>("thumbHolder"), member<&ShelfInfoDialog::btnUpgrade>("btnUpgrade"),
     member<&ShelfInfoDialog::iconMax>("iconMax"), member<&ShelfInfoDialog::subInfoGroup>("subInfoGroup"),
     member<&ShelfInfoDialog::skinThumbHolder>("skinThumbHolder"), member<&ShelfInfoDialog::name>("name"),
     member<&ShelfInfoDialog::tfSkinName>("tfSkinName"), member<&ShelfInfoDialog::tfLevel>("tfLevel"),
     member<&ShelfInfoDialog::tfSingle>("tfSingle"), member<&ShelfInfoDialog::tfTotal>("tfTotal"),
     member<&ShelfInfoDialog::tfPros>("tfPros"), member<&ShelfInfoDialog::tfSingleAdd>("tfSingleAdd"),
     member<&ShelfInfoDialog::tfTotalAdd>("tfTotalAdd")},
    {button<&ShelfInfoDialog::pressUpgrade>("pressUpgrade"), button<&ShelfInfoDialog::pressUnload>("pressUnload")},
    &AbstractDialog::layout};

void ShelfInfoDialog::showShelf(const ShelfToShow& shelf) {
    // Has to be set before show, because _beforeShow fills the window from it.
    shelf_ = shelf;
    show(true);
}

void ShelfInfoDialog::_beforeShow() {
    const auto& malls = config<MallConfigData>();
    const tagMallItem_Client* item = malls.GetItemConfigByID(shelf_.itemId);
    const tagMallItemLevel_Client* level = malls.GetItemLevelConfigByKey(shelf_.itemId, shelf_.level);
    picture_.show(thumbHolder, PelkoUtil::GetShelfIconPathByLevel(shelf_.itemId, shelf_.level));
    name->setText(item ? item->szName : "");
    tfLevel->setText(std::to_string(shelf_.level));
    tfSingle->setText(std::to_string(shelf_.supplyValue));
    tfTotal->setText(engine::formatText("%d/%d", {shelf_.goods, shelf_.mostGoods}));
    tfPros->setText(std::to_string(level ? level->dwProsperity : 0));
    // A next level exists if the table has a row for it: with rows up to 5, a shelf at 4 gets the
    // button and one at 5 the icon.
    const bool canGrow = malls.GetItemLevelConfigByKey(shelf_.itemId, shelf_.level + 1);
    btnUpgrade->setVisible(canGrow);
    iconMax->setVisible(!canGrow);
    showSkin();
}

void ShelfInfoDialog::showSkin() {
    const tagMallItem_Client* skin = config<MallConfigData>().GetItemConfigByID(shelf_.skinId);
    // Skins are items of the same table. An ID without a row there hides the whole group and
    // leaves its texts alone.
    subInfoGroup->setVisible(skin);
    if (!skin) return;
    tfSkinName->setText(skin->szName);
    tfSingleAdd->setText(std::to_string(skin->dwSupplyBonus));
    tfTotalAdd->setText(std::to_string(skin->dwCapacityBonus));
    skin_.show(skinThumbHolder, PelkoUtil::getSkinIconPath(shelf_.skinId));
}

void ShelfInfoDialog::pressUpgrade() {
    const auto* next = config<MallConfigData>().GetItemLevelConfigByKey(shelf_.itemId, shelf_.level + 1);
    // With every open queue busy the player gets the queue list instead, where one can be sped up
    // or opened. The same happens while no queue is known, as 0 equals 0.
    if (upgrades()->getBusyQueueNum() == upgrades()->getOpenQueueNum()) return upgrades()->ShowShelfListDialog();
    if (next && next->bMaterialNum) return upgrades()->ShowShelfUpgradeDialog(shelf_);
    upgrades()->ShowSmallShelfUpgradeDialog(shelf_);
}

void ShelfInfoDialog::pressUnload() {
    auto* const floor = MallMapItemMgr::getInstance();
    floor->doMapItemOperation(floor->getMallMapItemBySeq(shelf_.seq), MALL_ITEM_UNLOAD_SKIN);
    show(false);
}
