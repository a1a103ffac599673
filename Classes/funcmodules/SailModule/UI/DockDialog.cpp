/*
 * Runs the dock's window: a list of the player's ships filtered by grade, a card for each with the
 * actions its state allows, and the purchase of more room. `updateWithDockShip` reads the counts,
 * the price of the next place and the ships from `SailData`, and `showShips` passes those that the
 * filter accepts to the list. A card keeps a copy of its ship for display, but most presses look
 * the ship up again by its index before they act. The scroll offset is saved on closing and
 * restored on showing, and a guide can lock the list on one card meanwhile.
 */
#include "Classes/funcmodules/SailModule/UI/DockDialog.h"

#include <algorithm>

#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Events.h"

using engine::formatText;
using PelkoProtocol::Ship;

namespace {

// Asks the display stand about this very ship, by kind and index. `pressLevelUp` and `pressChange`
// give up when it says yes.
bool mustComeOffFirst(const Ship& ship) {
    return DisplayStandMgr::GetInstance()->mustComeOffFirst(ship.dwShipID, ship.dwShipIdx);
}

// Only then it can grow.
bool isShipHere(const Ship& ship) {
    return ship.bShipState == SHIP_IN_DOCK || ship.bShipState == SHIP_IN_PORT;
}

// Whether it can still be fed, before it reaches the top level of its stage.
bool canGrow(const Ship& ship) {
    // With a top level of 20, a ship of level 19 can still be fed and one of level 20 can't. A
    // ship without a stage row can't grow either.
    const auto* stage = config<SailConfigData>().getSailUpStageInfoByID(ship.dwShipID);
    return stage && ship.wShipLevel < stage->wMaxLevel;
}

// What the next place in the dock costs; null when there are no more.
const tagSailDock_Client* nextPlace() {
    // The costs are looked up by the number of places added since the start, not by the whole
    // capacity. If a new dock had room for 4 ships and this one has 6, the lookup is made with 2.
    return config<SailConfigData>().getNextDockCostByNum(sail()->getSailData()->getDockCapacity() -
                                                         gameParameter(parameters::newDockRoom));
}

}  // namespace

// --- A ship's card.

const LayoutBinding DockItemCell::layout{
    "panelPort_dockItemLayer",
    "UI/Port/panelPort_dockItem.ccbi",
    {member<&DockItemCell::name>("name"),
     member<&DockItemCell::tfLevel>("tfLevel"),
     member<&DockItemCell::tfStrength>("tfStrength"),
     member<&DockItemCell::tfShipLevel>("tfShipLevel"),
     member<&DockItemCell::thumbHolder>("thumbHolder"),
     member<&DockItemCell::innerBgPort>("innerBgPort"),
     member<&DockItemCell::iconStand>("iconStand"),
     member<&DockItemCell::iconSailing>("iconSailing"),
     member<&DockItemCell::iconFree>("iconFree"),
     member<&DockItemCell::iconComplete>("iconComplete"),
     member<&DockItemCell::iconGuildSail>("iconGuildSail"),
     member<&DockItemCell::iconMaxLevel>("iconMaxLevel"),
     member<&DockItemCell::btnUpgrade>("btnUpgrade"),
     member<&DockItemCell::btnLevelUp>("btnLevelUp"),
     member<&DockItemCell::btnOption>("btnOption"),
     member<&DockItemCell::icon_optionSet>("icon_optionSet"),
     member<&DockItemCell::icon_optionRecycle>("icon_optionRecycle"),
     member<&DockItemCell::icon_optionInfo>("icon_optionInfo"),
     member<&DockItemCell::btnInfoTip>("btnInfoTip"),
     member<&DockItemCell::ShipChangeBtn>("ShipChangeBtn"),
     member<&DockItemCell::barBg>("barBg"),
     member<&DockItemCell::barYellow>("barYellow")},
    {button<&DockItemCell::pressInfoTip>("pressInfoTip"), button<&DockItemCell::pressUpgrade>("pressUpgrade"),
     button<&DockItemCell::pressLevelUp>("pressLevelUp"), button<&DockItemCell::pressOption>("pressOption"),
     button<&DockItemCell::pressChange>("pressChange")}};

void DockItemCell::setData(const Ship& ship) {
    ship_ = ship;
    // For a ship that the tables don't know: the card may have shown another one before.
    name->setText("");
    tfLevel->setText("");
    // The level comes from the ship's record, so it is right even when the tables don't know the
    // ship.
    tfShipLevel->setText(std::to_string(ship.wShipLevel));
    tfStrength->setText("0");
    card_.show(ship, {.picture = thumbHolder,
                      .name = name,
                      .grade = tfLevel,
                      .level = tfShipLevel,
                      .strength = tfStrength,
                      .barPlace = barBg,
                      .bar = barYellow});
    showGrowth();
    showState();
}

// Until a ship has reached the top level of its stage it can be fed; then it can rise to the next stage, if there
// is one.
void DockItemCell::showGrowth() {
    const auto* stage = config<SailConfigData>().getSailUpStageInfoByID(ship_.dwShipID);
    const bool grows = canGrow(ship_);
    // At most one of the two buttons and the icon is visible. Take a top level of 20: at level 12
    // the ship grows; at 20 it rises if there is a next stage, or else gets the icon for the top
    // level. A ship without a stage row shows none of them.
    const bool rises = stage && !grows && stage->iNextStageID;
    const bool isHere = isShipHere(ship_);
    btnUpgrade->setVisible(grows);
    // A ship that is away keeps its button visible but disabled, so the player still sees what it
    // could do.
    btnUpgrade->setEnabled(isHere);
    btnLevelUp->setVisible(rises);
    btnLevelUp->setEnabled(isHere);
    iconMaxLevel->setVisible(stage && !grows && !rises);
}

void DockItemCell::showState() {
    const int state = ship_.bShipState;
    const bool isInDock = state == SHIP_IN_DOCK;
    innerBgPort->setVisible(!isInDock);
    iconStand->setVisible(isInDock);
    // A moored ship has the same icon as a sailing one, though it gets no option button below.
    iconSailing->setVisible(state == SHIP_SAILING || state == SHIP_MOORED);
    iconFree->setVisible(state == SHIP_IN_PORT);
    iconComplete->setVisible(state == SHIP_BACK);
    // Independent of the state, so it can appear along with one of the icons above.
    iconGuildSail->setVisible(ship_.bGuildEnroll);

    // The icon on the option button tells what `pressOption` will do in this state. The two must
    // be changed together: set out from the dock, take back from the port, or show the place on
    // the map.
    btnOption->setVisible(state != SHIP_MOORED);
    icon_optionSet->setVisible(isInDock);
    icon_optionRecycle->setVisible(state == SHIP_IN_PORT);
    icon_optionInfo->setVisible(state == SHIP_SAILING || state == SHIP_BACK);

    // The ship must lie in the dock and not be enrolled for the guild, and both the player's data
    // and the tables must allow the change.
    ShipChangeBtn->setVisible(isInDock && !ship_.bGuildEnroll &&
                              sail()->getSailData()->isShipCanChange(ship_.dwShipID) &&
                              config<SailConfigData>().isShipCanChange(ship_.dwShipID));
}

const Ship* DockItemCell::currentShip() const {
    // The index identifies the single ship, while the id only tells its kind. The result is null
    // when the player no longer has it, and callers must check for that.
    return sail()->getSailData()->getShipByIdx(ship_.dwShipIdx);
}

void DockItemCell::pressInfoTip(engine::Node* sender, unsigned) {
    if (const Ship* ship = currentShip()) sail()->showShipInfoTipLayer(sender->toWorld(engine::Point{}), *ship);
}

void DockItemCell::pressUpgrade() {
    sail()->updateTableViewPosInDockDlg();
    // The upgrade dialog isn't given a ship, so the index has to be set before it is opened.
    sail()->getSailData()->setCurrentUpgradeIdx(ship_.dwShipIdx);
    sail()->showDockUpgradeDialog(true);
    fire("EVENT_SAIL_SHIP_UPGRADE_BTN_CLICK");
}

void DockItemCell::pressLevelUp() {
    const Ship* ship = currentShip();
    // Nothing opens for a ship that is gone or that must first leave the display stand.
    if (!ship || mustComeOffFirst(*ship)) return;
    sail()->updateTableViewPosInDockDlg();
    sail()->showDockAdvanceDialog(*ship);
}

void DockItemCell::pressChange() {
    const Ship* ship = currentShip();
    if (!ship || mustComeOffFirst(*ship)) return;
    sail()->updateTableViewPosInDockDlg();
    sail()->showShipChangeDialog(*ship);
}

void DockItemCell::pressOption() {
    const Ship* ship = currentShip();
    if (!ship) return;
    sail()->updateTableViewPosInDockDlg();
    // Goes by the ship's present state, which may differ from the one the card's icon was chosen
    // for. A moored ship falls to the default and does nothing.
    switch (ship->bShipState) {
        case SHIP_IN_DOCK:
            return sail()->sendSetShipToPortReq(ship->dwShipIdx);
        case SHIP_IN_PORT:
            return sail()->sendBackShipFromPortReq(ship->dwShipIdx);
        case SHIP_SAILING:
        case SHIP_BACK:
            // Without a port for this ship there is no place to show, and the press has no effect.
            if (const PortData* port = sail()->getSailData()->getPortDataByShipIdx(ship->dwShipIdx))
                sail()->showMapPointInfoDailog(port->portInfo);
            return;
        default:
            return;
    }
}

// --- The list of the ships.

void DockTableView::updateWithDockShip(std::vector<Ship> ships) {
    // The ships are replaced first, since the refresh reads the number of rows and their content
    // from them.
    ships_ = std::move(ships);
    refresh();
}

void DockTableView::fillCell(engine::TableCell* cell, int row) {
    // `createCell` makes only `DockItemCell`, which the cast relies on.
    static_cast<DockItemCell*>(cell)->setData(ships_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding DockDialog::layout{
    "panelPort_dockLayer",
    "UI/Port/panelPort_dock.ccbi",
    {member<&DockDialog::tfSize>("tfSize"), member<&DockDialog::tfAddMoney>("tfAddMoney"),
     member<&DockDialog::tfEnabledNumber>("tfEnabledNumber"), member<&DockDialog::holder>("holder"),
     member<&DockDialog::defaultGroup>("defaultGroup"), member<&DockDialog::btnEnter>("btnEnter")},
    {button<&DockDialog::pressEnter>("pressEnter")},
    &DockPage::layout,
    {widget<&DockDialog::filter_>()}};

DockDialog::DockDialog() : DockPage(Tab::ships, 303) {}

void DockDialog::_initUI() {
    DockPage::_initUI();
    list_ = ListLayer::createIn<DockTableView>(holder);
    // From here on a choice of grade calls `gradeChosen`, which needs the list made just above.
    filter_->begin(GradeFilter::ships, {this, &DockDialog::gradeChosen});
}

void DockDialog::_beforeShow() {
    DockPage::_beforeShow();
    // The filter is reset before the list is filled, so the window opens with the default choice
    // of grades. The saved offset is applied last, when the rows are there to scroll through.
    filter_->reset();
    updateWithDockShip();
    list_->getTableView()->setScrollLocked(false);  // the beginner's guide may have locked it
    list_->returnTo(offset_);
}

void DockDialog::_beforeClose() {
    DockPage::_beforeClose();
    updateTableViewPos();
}

void DockDialog::updateTableViewPos() {
    // Callers may come when there is no list, and then the last offset is kept.
    if (!list_) return;
    offset_ = list_->scrolledBy();
    list_->getTableView()->setScrollLocked(false);  // a guide may have locked it for this press
}

void DockDialog::updateWithDockShip() {
    const SailData& data = *sail()->getSailData();
    const tagSailDock_Client* place = nextPlace();
    tfSize->setText(formatText("%d/%d", {data.getShipNum(), data.getDockCapacity()}));
    // When no further place can be bought, the button disappears and its price is cleared.
    btnEnter->setVisible(place);
    tfAddMoney->setText(place ? std::to_string(place->iCost) : "");
    tfEnabledNumber->setText(std::to_string(data.getEmptyShipNum()));
    defaultGroup->setVisible(!data.getShipNum());
    showShips();
}

void DockDialog::showShips() {
    // Works on a copy, so that erasing the filtered ships leaves the player's data as it is.
    std::vector<Ship> ships = sail()->getSailData()->getMyDockShip();
    // Has to be decided before the erasing: afterwards an empty list could mean either no ships at
    // all or none of the chosen grade.
    list_->sayWhenEmpty(ships.empty() ? "" : gameText(texts::noneOfGrade));  // `defaultGroup` tells of no ship
    std::erase_if(ships, [this](const Ship& ship) { return !filter_->accepts(static_cast<int>(ship.dwShipID)); });
    list_->updateWithDockShip(std::move(ships));
}

void DockDialog::gradeChosen() {
    showShips();
    // `updateWithDockShip` keeps the scroll position, which means little once other ships fill the
    // rows, so the list is loaded anew.
    list_->reload();
}

void DockDialog::pressEnter() {
    constexpr int textNoMore = 290, textTooDear = 291, textBuy = 292;
    // Looked up again at the press, so the price belongs to the dock's present size and not to
    // what the label said.
    const tagSailDock_Client* place = nextPlace();
    if (!place) return tell(textNoMore);
    const Price price{BASEINFO_TYPE_DIAMOND, place->iCost};
    // The player is told of a price out of reach before being asked to confirm it.
    if (!price.isInReach()) return tell(gameText(textTooDear, {place->iCost}));
    // The request is sent only from the callback, not while the question is still open.
    askThenPay(gameText(textBuy, {place->iCost}), price, [] { sail()->sendExpandShipMaxNumInDock(); });
}

// --- For the beginner's guide.

engine::Node* DockDialog::getDockItemCellById(int shipId) {
    const auto& ships = sail()->getSailData()->getMyDockShip();
    // The guide needs a card whose upgrade button is both visible and enabled, which are the same
    // two conditions that `showGrowth` uses.
    const auto isReady = [](const Ship& each) { return isShipHere(each) && canGrow(each); };
    const auto ship = std::ranges::find_if(
        ships, [&](const Ship& each) { return static_cast<int>(each.dwShipID) == shipId && isReady(each); });
    // Checked before anything changes, so a failed search leaves the filter and the scroll
    // position alone.
    if (!isShowing() || ship == ships.end()) return nullptr;
    // With the filter reset, the list is filled again so that a ship's place among all ships can
    // serve as its row.
    filter_->reset();
    showShips();
    const int row = static_cast<int>(ship - ships.begin());
    // From the third card on, two cards are left before the wanted one; the first two are scrolled
    // to directly. Row 5 gives 3 rows before it and an offset of -930 with cells 310 wide, while
    // row 1 gives -310.
    const int rowsBefore = row < 2 ? row : row - 2;
    engine::TableView* const table = list_->getTableView();
    table->setContentOffset(table->rested({-static_cast<float>(rowsBefore) * DockTableView::cell.width, 0}));
    // Keeps the card under the guide's arrow until `updateTableViewPos` or the next showing
    // unlocks the list.
    table->setScrollLocked(true);
    return table->cellAtRow(row);
}

engine::Point DockDialog::getFirstItemUpgradeBtnPos(int) {
    // A fixed spot, whichever ship is asked for.
    return isShowing() ? engine::Point{106, 50} : engine::Point{};
}
