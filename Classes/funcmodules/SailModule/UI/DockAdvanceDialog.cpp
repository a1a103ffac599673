/*
 * Shows a ship beside the form it takes at its next stage, lists the ships this costs, and sends
 * the request to advance. `setData` works out the next form and fills both halves, then
 * `showNeeds` asks the dock's data which of the needed ships are there. The same list of needs
 * feeds the table, decides whether the button is visible and supplies the indices that
 * `pressLevelUp` sends.
 */
#include "Classes/funcmodules/SailModule/UI/DockAdvanceDialog.h"

#include <algorithm>

#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Format.h"

using PelkoProtocol::Ship;

namespace {

VehicleFacts factsOf(const Ship& ship) {
    return vehicleFacts(static_cast<int>(ship.dwShipID), ship.wShipLevel, ship.dwShipExp);
}

}  // namespace

// --- A ship that is needed.

const LayoutBinding DockAdvanceItemCell::layout{
    "panelShip_levelUpItemLayer",
    "UI/Port/panelShip_levelUpItem.ccbi",
    {member<&DockAdvanceItemCell::tfName>("tfName"),
     member<&DockAdvanceItemCell::tfLevel_current>("tfLevel_current"),
     member<&DockAdvanceItemCell::tfNumber>("tfNumber"), member<&DockAdvanceItemCell::tfLevel>("tfLevel"),
     member<&DockAdvanceItemCell::thumbHolder>("thumbHolder"),
     member<&DockAdvanceItemCell::iconDisabledMask>("iconDisabledMask"),
     member<&DockAdvanceItemCell::tfLackInfo>("tfLackInfo")},
    {}};

// A cell can be filled again for another need, so the picture is made once and each text and mask
// is set anew. An entry stands for a single ship, which is why the count is either 1/1 or 0/1.
void DockAdvanceItemCell::setData(const UpStageData& need) {
    const Ship& ship = need.shipInfo;
    const VehicleFacts facts = factsOf(ship);
    if (!picture_) picture_ = VehicleImage::createIn(thumbHolder);
    picture_->show(static_cast<int>(ship.dwShipID), ship.wShipLevel);
    tfName->setText(facts.name);
    tfLevel_current->setText(facts.letter);
    tfNumber->setText(need.isFound ? "1/1" : "0/1");
    tfLevel->setText(std::to_string(ship.wShipLevel));
    iconDisabledMask->setVisible(!need.isFound);
    tfLackInfo->setVisible(!need.isFound);
}

void DockAdvanceTableView::updateWithMaterialData(std::vector<UpStageData> needs) {
    // The needs must be in place before the reload, because `cellCount` and `fillCell` read them.
    needs_ = std::move(needs);
    reload();
}

void DockAdvanceTableView::fillCell(engine::TableCell* cell, int row) {
    // The cast holds because `createCell` makes no other kind of cell.
    static_cast<DockAdvanceItemCell*>(cell)->setData(needs_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding DockAdvanceDialog::layout{
    "panelShip_levelUpLayer",
    "UI/Port/panelShip_levelUp.ccbi",
    {member<&DockAdvanceDialog::thumbHolder_current>("thumbHolder_current"),
     member<&DockAdvanceDialog::tfLevel_current>("tfLevel_current"),
     member<&DockAdvanceDialog::tfShipLevel>("tfShipLevel"),
     member<&DockAdvanceDialog::thumbHolder_next>("thumbHolder_next"),
     member<&DockAdvanceDialog::tfLevel_next>("tfLevel_next"),
     member<&DockAdvanceDialog::btnInfoTip_next>("btnInfoTip_next"),
     member<&DockAdvanceDialog::tfShipLevelNext>("tfShipLevelNext"),
     member<&DockAdvanceDialog::barBgNext>("barBgNext"),
     member<&DockAdvanceDialog::barYellowNext>("barYellowNext"),
     member<&DockAdvanceDialog::materialHolder>("materialHolder"),
     member<&DockAdvanceDialog::btnLevelUp>("btnLevelUp")},
    {button<&DockAdvanceDialog::pressLevelUp>("pressLevelUp"),
     button<&DockAdvanceDialog::pressInfoTip>("pressInfoTip")},
    &AbstractDialog::layout};

void DockAdvanceDialog::_initUI() {
    AbstractDialog::_initUI();
    // The pictures, the bar and the list are made once here, inside nodes of the layout; `setData`
    // uses them without a check, so it must come after this.
    picture_ = VehicleImage::createIn(thumbHolder_current);
    nextPicture_ = VehicleImage::createIn(thumbHolder_next);
    bar_ = engine::ProgressBar::replace(barYellowNext, barBgNext);
    list_ = ListLayer::createIn<DockAdvanceTableView>(materialHolder);
}

void DockAdvanceDialog::setData(const Ship& ship) {
    // The next form starts as a copy and changes only its id, so it keeps level and experience. A
    // ship of level 20 is thus shown as level 20 of the next stage, with that stage's letter and
    // bar. Without a stage row both halves show the same ship.
    ship_ = next_ = ship;
    const auto* stage = config<SailConfigData>().getSailUpStageInfoByID(ship.dwShipID);
    if (stage) next_.dwShipID = static_cast<uint32_t>(stage->iNextStageID);
    const VehicleFacts now = factsOf(ship_), next = factsOf(next_);
    picture_->show(static_cast<int>(ship_.dwShipID), ship_.wShipLevel);
    tfLevel_current->setText(now.letter);
    tfShipLevel->setText(std::to_string(ship_.wShipLevel));
    nextPicture_->show(static_cast<int>(next_.dwShipID), next_.wShipLevel);
    tfLevel_next->setText(next.letter);
    tfShipLevelNext->setText(std::to_string(next_.wShipLevel));
    // The share is a fraction and the bar takes percent: 0.4 becomes 40.
    bar_->setPercentage(next.levelShare * 100);
    showNeeds();
}

void DockAdvanceDialog::showNeeds() {
    needs_ = sail()->getSailData()->getUpStageDataByShipID(ship_.dwShipIdx, ship_.dwShipID);
    list_->updateWithMaterialData(needs_);
    // One missing ship hides the button; with three needs and two found it stays hidden. An empty
    // list of needs counts as fulfilled and shows it.
    btnLevelUp->setVisible(std::ranges::all_of(needs_, &UpStageData::isFound));
}

void DockAdvanceDialog::pressLevelUp() {
    std::vector<uint32_t> eaten;
    // The button is visible only when all needs are found, so each index here belongs to a ship
    // that was found when the needs were last read.
    for (const UpStageData& need : needs_) eaten.push_back(need.shipInfo.dwShipIdx);
    sail()->sendUpstageShipReq(ship_.dwShipIdx, eaten);
}

void DockAdvanceDialog::pressInfoTip(engine::Node* sender, unsigned) {
    // Both info buttons end up here, and the sender tells which of the two ships is meant.
    sail()->showShipInfoTipLayer(sender->toWorld(engine::Point{}), sender == btnInfoTip_next ? next_ : ship_);
}
