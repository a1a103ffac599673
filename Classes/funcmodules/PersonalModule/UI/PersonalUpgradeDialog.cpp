/*
 * Presents a new level as a centred row of cards. The dialog asks the configuration for the
 * buildings of the current level, marks their shop sections as new and hands them to the list. The
 * list puts a reward card in front unless the player is a guest, and fills its cells with either
 * the reward or a building. updateDialog() can repeat this for a level that has changed meanwhile.
 */
#include "Classes/funcmodules/PersonalModule/UI/PersonalUpgradeDialog.h"

#include <algorithm>

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/RoleLevelConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Format.h"

using engine::formatText;

const LayoutBinding PersonalUpgradeDialog::layout{
    "panelLevelUp",
    "UI/Panel/panelLevelUp/panelLevelUp.ccbi",
    {member<&PersonalUpgradeDialog::tfLevel>("tfLevel"), member<&PersonalUpgradeDialog::rect>("rect")},
    {},
    &AbstractDialog::layout};

const LayoutBinding UpgradeItem::layout{
    "panelLevelUpItemLayer",
    "UI/Panel/panelLevelUp/panelLevelUpItem.ccbi",
    {member<&UpgradeItem::rewardLayer>("rewardLayer"), member<&UpgradeItem::thingsLayer>("thingsLayer"),
     member<&UpgradeItem::itemHolder>("itemHolder"), member<&UpgradeItem::diamondReward>("diamondReward"),
     member<&UpgradeItem::vipDiamondReward>("vipDiamondReward"), member<&UpgradeItem::icon>("icon"),
     member<&UpgradeItem::level>("level"), member<&UpgradeItem::area>("area"),
     member<&UpgradeItem::tfDiamond>("tfDiamond"), member<&UpgradeItem::tfVipDiamond>("tfVipDiamond"),
     member<&UpgradeItem::tfLumoVipDiamondNumber>("tfLumoVipDiamondNumber"), member<&UpgradeItem::name>("name")},
    {}};

namespace {

// Used both for the size of a cell and for centring the row, which would stand off the middle if
// the two differed.
constexpr float cardWidth = 300;

int currentLevel() {
    return DataManager::getInstance()->getUserData()->getCurLevel();
}

}  // namespace

void PersonalUpgradeDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<UpgradeTableView>(rect);
}

void PersonalUpgradeDialog::_beforeShow() {
    DeafSpot::underNews(this);
    tfLevel->setText(std::to_string(currentLevel()));
    updateDialog();
}

void PersonalUpgradeDialog::updateDialog() {
    std::vector<tagBuilding_Client> buildings;
    config<BuildingConfigData>().getCurOpenBuilding(currentLevel(), buildings);
    // Must come before setData(), which takes the buildings away by a move and would leave nothing
    // here to mark.
    addNewRemind(buildings);
    list_->setData(std::move(buildings), !DataManager::getInstance()->isGuestMode());
}

void PersonalUpgradeDialog::addNewRemind(const std::vector<tagBuilding_Client>& buildings) {
    for (const tagBuilding_Client& building : buildings) {
        const auto* const offer = config<ShopConfigData>().getShopConfigByCommodityID(building.dwID);
        // A building that the shop doesn't offer has no section to mark and is passed over.
        if (offer) shop()->setNewVisible(offer->iMainClass, offer->iSubClass, true);
    }
}

// --- The list of what a new level gives.

bool UpgradeTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {cardWidth, 250}});
}

void UpgradeTableView::setData(std::vector<tagBuilding_Client> buildings, bool hasReward) {
    buildings_ = std::move(buildings);
    hasReward_ = hasReward;
    // cellCount() reads both members set above, so they must be up to date here. In a width of
    // 1000, two buildings and the reward take 900 and start at 50; five cards take 1500, and the
    // row starts at 0.
    const float free = contentSize().width - cardWidth * static_cast<float>(cellCount());
    setPosition({std::max(free, 0.f) / 2, 0});  // a few cards stand in the middle
    reload();
}

void UpgradeTableView::fillCell(engine::TableCell* cell, int row) {
    auto* const item = static_cast<UpgradeItem*>(cell);
    if (hasReward_ && !row) return item->showReward();
    // hasReward_ counts as 1 or 0. With a reward, row 1 is building 0; without one, row 0 is.
    item->showBuilding(buildings_[static_cast<size_t>(row - hasReward_)]);
}

void UpgradeItem::showReward() {
    const DataManager* const data = DataManager::getInstance();
    const bool isMember = data->isLumoMember() || data->isOpenPlatFormByType(PLATFORM_VIP_LUMO_SUPER);
    // A cell may have shown a building before, so both layers are set each time, here and in
    // showBuilding().
    rewardLayer->setVisible(true);
    thingsLayer->setVisible(false);
    diamondReward->setVisible(!isMember);
    vipDiamondReward->setVisible(isMember);
    const tagRoleLevel_Client* const row = config<RoleLevelConfigData>().getConfigByLevel(currentLevel());
    // A level without a row in the table still gets its card, but the labels keep the text they
    // had.
    if (!row) return;
    // The three labels are filled for members and others alike, since the groups switched above
    // decide what is seen. An iBonus of 5 reads "+5".
    tfDiamond->setText(formatText("+%d", {row->iBonus}));
    tfVipDiamond->setText(formatText("+%d", {row->iBonus}));
    tfLumoVipDiamondNumber->setText(formatText("+%d", {row->iMemberBonus}));
}

void UpgradeItem::showBuilding(const tagBuilding_Client& building) {
    rewardLayer->setVisible(false);
    thingsLayer->setVisible(true);
    // The icon is fitted only when a picture was set, as its scale depends on the picture's size.
    if (icon->setPicture(PelkoUtil::getMapItemIconPath(building.dwID, 1))) {
        PelkoUtil::fitInto(icon, itemHolder->contentSize());
    }
    name->setText(building.szName);
    level->setText(std::to_string(building.bNeedLevel));
    area->setText(formatText("%dx%d", {building.bWidth, building.bHeight}));
}
