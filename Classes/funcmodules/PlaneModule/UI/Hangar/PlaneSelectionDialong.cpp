/*
 * Lets the player pick a plane or a stack of parts, for one of two purposes that the apron number
 * tells apart. With an apron, a press parks the chosen plane there; with 0, the entry becomes
 * material for the plane being raised. showDialog sorts and keeps the entries, the grade filter
 * picks from them, and the list hands each cell its entry along with the apron.
 */
#include "Classes/funcmodules/PlaneModule/UI/Hangar/PlaneSelectionDialong.h"

#include <algorithm>

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/PlaneModule/AirTimes.h"
#include "Classes/funcmodules/PlaneModule/PlaneChoices.h"
#include "Classes/funcmodules/PlaneModule/PlaneFood.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"

// --- The card of a plane or of parts.

const LayoutBinding PlaneSelectionItemCell::layout{
    "panelParking_carSelectItemLayer",
    "UI/Panel/panelObjSelect/panelObjSelect_item.ccbi",
    {member<&PlaneSelectionItemCell::tfName>("tfName"),
     member<&PlaneSelectionItemCell::contentHolder>("contentHolder")},
    {button<&PlaneSelectionItemCell::_onClickItem>("ItemDefaultButtonClick")}};

void PlaneSelectionItemCell::setData(const PlaneData& entry, uint16_t apron) {
    entry_ = entry;
    apron_ = apron;
    // The page inside the card is made once and refilled afterwards.
    if (!page_) {
        page_ = engine::make<PlaneItemPage>();
        contentHolder->addChild(page_);
    }
    page_->setData(entry, !apron);
    const bool isPlane = entry.kind == PLANE_SELECT_PLANE;
    tfName->setText(
        PelkoUtil::getNameByItemID(static_cast<int>(isPlane ? entry.plane.dwID : entry.part.dwPlanePartID)));
}

void PlaneSelectionItemCell::_onClickItem() {
    // Any apron but 0 means parking, whatever the kind of entry.
    if (apron_) return park();
    if (entry_.kind == PLANE_SELECT_PLANE) return takePlane();
    takeParts();
}

// The window stays open until the server has answered.
void PlaneSelectionItemCell::park() {
    // Apron and plane are captured by value, since after a purchase this may run when the cell
    // already shows another entry.
    const auto land = [apron = apron_, plane = entry_.plane.dwIdx] { planes()->sendPlaneParkReq(apron, plane); };
    // With no landings left, one must be bought first, and the plane lands through the callback.
    if (planes()->GetHangarData()->GetLeftParkingTimes()) {
        land();
    } else {
        AirTimes::buy(AirTimes::landings, land);
    }
}

void PlaneSelectionItemCell::takePlane() {
    DeafSpot::underFinger();
    // dwIdx is passed beside the model's number, as two planes of one model differ only by it.
    planes()->chooseMaterial({.kind = PLANE_SELECT_PLANE,
                              .itemId = static_cast<int>(entry_.plane.dwID),
                              .planeIndex = static_cast<int>(entry_.plane.dwIdx),
                              .count = 1});
}

// Offers no more parts than the plane can still learn from.
void PlaneSelectionItemCell::takeParts() {
    const int worth = planeFood(entry_).experience;
    // Parts that teach nothing can't be chosen; this also keeps the division below from dividing
    // by 0.
    if (worth <= 0) return;
    // Rounds up, so that the last part may overshoot: 250 experience at 100 each needs (250 + 99)
    // / 100 = 3 parts. With only 2 in the stack, 2 are offered.
    const int64_t needed = (planes()->experienceToTop() + worth - 1) / worth;
    const uint32_t count = static_cast<uint32_t>(std::min<int64_t>(needed, entry_.part.dwCount));
    NumberSelectDialog::choose(planePartsChoice({.dwAcceID = entry_.part.dwPlanePartID, .dwCount = count}));
}

// --- The list of the cards.

void PlaneSelectionTableView::setData(std::vector<PlaneData> entries, uint16_t apron) {
    entries_ = std::move(entries);
    apron_ = apron;
    // Both members must be set before this, because fillCell reads them for each row.
    reload();
}

void PlaneSelectionTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<PlaneSelectionItemCell*>(cell)->setData(entries_[static_cast<size_t>(row)], apron_);
}

// --- The window.

const LayoutBinding PlaneSelectionDialong::layout{
    "panelObjSelect_layer",
    "UI/Panel/panelObjSelect/panelObjSelect.ccbi",
    {member<&PlaneSelectionDialong::listRect>("listRect"), member<&PlaneSelectionDialong::tfTitle>("tfTitle"),
     member<&PlaneSelectionDialong::tfDefaultInfo>("tfDefaultInfo")},
    {},
    &AbstractDialog::layout,
    {widget<&PlaneSelectionDialong::filter_>()}};

void PlaneSelectionDialong::_initUI() {
    constexpr int title = 529, nothingThere = 505;
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<PlaneSelectionTableView>(listRect);
    filter_->begin(GradeFilter::planes, {this, &PlaneSelectionDialong::updataFilter});
    tfTitle->setText(gameText(title));
    tfDefaultInfo->setText(gameText(nothingThere));
}

void PlaneSelectionDialong::_beforeClose() {
    planes()->closePlaneInfoTip();
}

void PlaneSelectionDialong::showDialog(std::vector<PlaneData> entries, uint16_t apron) {
    entries_ = std::move(entries);
    apron_ = apron;
    // Entries that compare equal keep the order in which the caller gave them.
    std::ranges::stable_sort(entries_, SelectionPlaneCompare());
    show(true);
    tfDefaultInfo->setVisible(entries_.empty());
    // With no entries at all tfDefaultInfo speaks, so the list stays silent. Its own text is for a
    // grade that has none.
    list_->sayWhenEmpty(entries_.empty() ? "" : gameText(texts::noneOfGrade));
    // Each opening starts without a chosen grade, and the list is then filled explicitly.
    filter_->reset();
    updataFilter();
}

// Parts have no grade, so they stay in the list whatever grade is chosen.
void PlaneSelectionDialong::updataFilter() {
    // Filters a copy, so that entries hidden by one grade come back when another is chosen.
    std::vector<PlaneData> shown = entries_;
    std::erase_if(shown, [this](const PlaneData& entry) {
        return entry.kind == PLANE_SELECT_PLANE && !filter_->accepts(static_cast<int>(entry.plane.dwID));
    });
    list_->setData(std::move(shown), apron_);
}
