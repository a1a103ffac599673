/*
 * Lets the player put goods on a flight. updateDialog goes from the flight to its point and on to
 * the goods the point takes, then lists the stock of each. A touched row comes back to load, which
 * limits the amount by stock and free room and passes it to NumberSelectDialog for the player's
 * choice. While the window is open, the event "addMaterial" has everything drawn again.
 */
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourLoadItemDialog.h"

#include <algorithm>

#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/PlaneModule/PlaneChoices.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/StorageModule/UI/StorageDialog.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/PlaneConfigData.h"
#include "engine/core/Events.h"

namespace {

constexpr int step = 10;  // goods go on board in tens

}  // namespace

bool TourLoadItemTableView::init(engine::Size size, Touched touched) {
    touched_ = std::move(touched);
    return ListLayer::init(size, {.cell = {123, 130}, .grid = false});
}

void TourLoadItemTableView::setData(std::vector<StorageData> goods) {
    goods_ = std::move(goods);
    refresh();
}

engine::TableCell* TourLoadItemTableView::createCell() {
    return engine::make<StorageItem>();
}

// Goods that don't fill a single step can't be loaded: they are shown pale.
void TourLoadItemTableView::fillCell(engine::TableCell* cell, int row) {
    constexpr uint8_t faint = 128, full = 255;
    static_cast<StorageItem*>(cell)->updateItem(goods_, row);
    cell->setCascades(true);
    // Full opacity is set explicitly too, since a cell that is used again may still be pale from
    // another row.
    cell->setOpacity(goodsAt(row).count > 0 ? full : faint);
}

// --- The window.

const LayoutBinding TourLoadItemDialog::layout{
    "panelAirport_TourLoadItemLayer",
    "UI/Airport/panelAirport_TourLoadItem.ccbi",
    {member<&TourLoadItemDialog::lyItemHolder>("lyItemHolder"), member<&TourLoadItemDialog::spItem1>("spItem1"),
     member<&TourLoadItemDialog::spItem2>("spItem2"), member<&TourLoadItemDialog::spItem3>("spItem3"),
     member<&TourLoadItemDialog::tfNum>("tfNum"), member<&TourLoadItemDialog::tfInfo1>("tfInfo1"),
     member<&TourLoadItemDialog::tfInfo2>("tfInfo2"),
     member<&TourLoadItemDialog::lyProcessHolder>("lyProcessHolder"),
     member<&TourLoadItemDialog::tfItemProcess>("tfItemProcess"),
     member<&TourLoadItemDialog::spProcess>("spProcess")},
    {},
    &AbstractDialog::layout};

void TourLoadItemDialog::_initUI() {
    AbstractDialog::_initUI();
    bar_ = engine::ProgressBar::replace(spProcess, lyProcessHolder);
    // The list reports a touched row straight to load, which reads the goods back from the list by
    // that row.
    list_ = ListLayer::createIn<TourLoadItemTableView>(
        lyItemHolder, TourLoadItemTableView::Touched{this, &TourLoadItemDialog::load});
}

void TourLoadItemDialog::showDialog(uint32_t flight) {
    // Must be set before the window is shown, because _beforeShow already draws this flight.
    flight_ = flight;
    show(true);
}

void TourLoadItemDialog::_beforeShow() {
    EventDispacher::getInstance()->addEvent(this, &TourLoadItemDialog::goodsChanged, "addMaterial");
    updateDialog();
}

void TourLoadItemDialog::_beforeClose() {
    // Undoes the registration of _beforeShow. Without it a closed window would go on redrawing
    // itself at each event, and the next opening would register it again.
    EventDispacher::getInstance()->removeEvent(this, "addMaterial");
}

void TourLoadItemDialog::updateDialog() {
    const auto* flight = tours()->getAirFlightData(flight_);
    const auto* point = flight ? tours()->getPointInfo(flight->dwPointID) : nullptr;
    const auto* row = point ? config<PlaneConfigData>().getLoadItemByID(point->bGoodsType) : nullptr;
    // If the flight, its point or the row of goods is missing, the window keeps what it showed
    // before.
    if (!row) return;
    std::vector<StorageData> goods;
    // Only the first shItemKindNum entries of astItem are used. Goods without stock get a row as
    // well, so the rows keep the order of the table.
    for (int i = 0; i < row->shItemKindNum; ++i) {
        const int id = row->astItem[i].dwItemID;
        goods.push_back({id, storage()->getMetarialNumByID(id)});
    }
    list_->setData(std::move(goods));
    engine::Node* const kinds[] = {spItem1, spItem2, spItem3};
    for (int i = 0; i < 3; ++i) kinds[i]->setVisible(row->dwID == i + 1);
    const bool isOwn = isAtHome();
    tfInfo1->setVisible(!isOwn);
    tfInfo2->setVisible(isOwn);
    tfNum->setText(std::to_string(tours()->getAirFlightDataLeftItemCount(flight_)));
    // Widened to 64 bits before the multiplication, so that a large load can't overflow. The
    // result is rounded down: 35 of 80 gives 3500 / 80 = 43, for the bar and the label alike. A
    // limit of 0 gives 0.
    const int share =
        row->dwMaxItemNum > 0 ? static_cast<int>(int64_t{flight->dwTotalLoad} * 100 / row->dwMaxItemNum) : 0;
    bar_->setPercentage(static_cast<float>(share));
    tfItemProcess->setText(engine::formatText("%d%%", {share}));
}

void TourLoadItemDialog::load(int row) {
    constexpr int textTooFew = 609;
    const StorageData goods = list_->goodsAt(row);
    // Both the stock and the free room set a limit: 45 in stock with room for 30 gives 30.
    const int count = std::min(goods.count, tours()->getAirFlightDataLeftItemCount(flight_));
    // With no stock or no room left, the touch is ignored without a message.
    if (count <= 0) return;
    // Between 1 and 9 there is something to load, but not a full step, so the tip explains why
    // nothing happens. This applies as well when it is the room that is too small.
    if (count < step) {
        constexpr float toItsMiddle = 60;  // from the cell's left edge
        DefaultTip* const tip = DefaultTip::getInstance();
        tip->show(gameText(textTooFew, {step}), list_->getTableView()->cellAtRow(row), 304, engine::Align::left,
                  -20);
        return tip->hangFrom(tip->position() + engine::Point{toItsMiddle, 0});
    }
    // The count is handed on unrounded together with the step: 34 isn't cut to 30 here.
    NumberSelectDialog::choose(
        tourGoodsChoice({.dwAcceID = static_cast<uint32_t>(goods.itemId), .dwCount = static_cast<uint32_t>(count)},
                        static_cast<int>(flight_), step));
}
