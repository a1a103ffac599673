/*
 * Shows the hangar: a list of planes and parts, the room left and the landings left, with a button
 * to buy more of each. All of it is read from the plane manager's hangar data, and no copy is kept
 * here. On opening, the page either draws that data at once or asks the server for it, and
 * updateDialog then draws everything anew. The grade filter calls showEntries alone, as the counts
 * don't depend on it.
 */
#include "Classes/funcmodules/PlaneModule/UI/Hangar/HangarDialog.h"

#include "Classes/funcmodules/PlaneModule/AirTimes.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/PlaneConfigData.h"

using engine::formatText;

namespace {

// The price of room for one more plane; 0 when no more can be bought.
Price priceOfRoom() {
    // The table is numbered by rooms bought. If a new hangar holds 6 and this one 8, then 2 were
    // bought and row 3 has the next price.
    const int bought = planes()->GetHangarData()->getCapacity() - gameParameter(parameters::newHangarRoom);
    const auto* row = config<PlaneConfigData>().getHangarCapacityCfgByID(bought + 1);
    return {BASEINFO_TYPE_DIAMOND, row ? row->dwPrice : 0};
}

// An amount of 0 means that nothing is for sale, so the label is emptied and the button hidden.
void showPrice(const Price& price, engine::Label* label, engine::Button* button) {
    label->setText(price.amount ? std::to_string(price.amount) : "");
    button->setVisible(price.amount);
}

}  // namespace

const LayoutBinding HangarDialog::layout{
    "panelAirport_HangarLayer",
    "UI/Airport/panelAirport_Hangar.ccbi",
    {member<&HangarDialog::holder>("holder"), member<&HangarDialog::defaultGroup>("defaultGroup"),
     member<&HangarDialog::tfTimes>("tfTimes"), member<&HangarDialog::tfTimesAddMoney>("tfTimesAddMoney"),
     member<&HangarDialog::tfSize>("tfSize"), member<&HangarDialog::tfSizeAddMoney>("tfSizeAddMoney"),
     member<&HangarDialog::btnAdd>("btnAdd"), member<&HangarDialog::btnAddCapacity>("btnAddCapacity")},
    {button<&HangarDialog::pressAddTimes>("pressAddTimes"),
     button<&HangarDialog::pressAddCapacity>("pressAddCapacity")},
    &AirportPage::layout,
    {widget<&HangarDialog::filter_>()}};

HangarDialog::HangarDialog() : AirportPage(Tab::hangar, 517) {}

void HangarDialog::_initUI() {
    AirportPage::_initUI();
    list_ = ListLayer::createIn<HangarTableView>(holder);
    filter_->begin(GradeFilter::planes, {this, &HangarDialog::showEntries});
    // Hidden until updateDialog has looked at the data, so an empty hangar isn't announced too
    // early.
    defaultGroup->setVisible(false);
}

void HangarDialog::_beforeShow() {
    AirportPage::_beforeShow();
    filter_->reset();
    updateCapacity();
    updateParkingTimes();
    // Set by setFresh when the data at hand will do. Otherwise the two counts above are drawn from
    // the old data, and the request goes out.
    if (isFresh_) {
        updateDialog();
    } else {
        planes()->SendFetchGaragePlaneReq();
    }
}

void HangarDialog::_afterClose() {
    // The flag is good for one opening; the next one fetches again unless setFresh is called anew.
    isFresh_ = false;
    AirportPage::_afterClose();
}

void HangarDialog::updateDialog() {
    const HangarData& hangar = *planes()->GetHangarData();
    defaultGroup->setVisible(hangar.GetPlaneData().empty() && hangar.GetPlanePart().empty());
    showEntries();
    updateCapacity();
    updateParkingTimes();
}

// Parts have no grade, so they are only listed while all grades are.
void HangarDialog::showEntries() {
    const HangarData& hangar = *planes()->GetHangarData();
    std::vector<PlaneData> entries = hangar.GetPlaneData();
    const bool isEmpty = entries.empty() && hangar.GetPlanePart().empty();  // `defaultGroup` says so
    list_->sayWhenEmpty(isEmpty ? "" : gameText(texts::noneOfGrade));
    // No grade chosen means all entries. The parts are then added behind the planes.
    if (filter_->grade()) {
        std::erase_if(entries, [this](const PlaneData& data) {
            return !filter_->accepts(static_cast<int>(data.plane.dwID));
        });
    } else {
        for (const auto& part : hangar.GetPlanePart()) entries.emplace_back().setData(part);
    }
    list_->setData(std::move(entries));
}

void HangarDialog::updateCapacity() {
    const HangarData& hangar = *planes()->GetHangarData();
    // Stacks of parts take no room: 12 planes and 5 stacks in a hangar for 20 read "12/20".
    tfSize->setText(formatText("%d/%d", {hangar.GetPlaneData().size(), hangar.getCapacity()}));
    showPrice(priceOfRoom(), tfSizeAddMoney, btnAddCapacity);
}

void HangarDialog::updateParkingTimes() {
    tfTimes->setText(std::to_string(planes()->GetHangarData()->GetLeftParkingTimes()));
    showPrice(AirTimes::priceOfNext(AirTimes::landings), tfTimesAddMoney, btnAdd);
}

void HangarDialog::pressAddTimes() {
    AirTimes::buy(AirTimes::landings);
}

void HangarDialog::pressAddCapacity() {
    constexpr int question = 503;
    // Worked out once, so the question names the same amount that is then paid.
    const Price price = priceOfRoom();
    askThenPay(gameText(question, {price.amount}), price, [] { planes()->sendAirExpandGarageReq(); });
}
