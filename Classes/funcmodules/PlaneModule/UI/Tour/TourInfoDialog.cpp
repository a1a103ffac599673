/*
 * Shows what a tour brings, in one window with two ways in. showDialog is for a flight that hasn't
 * left: it works out the earnings from the tables and offers the start. showDialogState takes the
 * amounts from a server's answer, for a plane that is on tour or back. Both store point_ and
 * flight_ first, because goods() and the buttons read them, and then share showPoint and
 * showGains. While a plane is on its way a countdown runs, and at zero it asks the server for the
 * planes and the earnings again.
 */
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourInfoDialog.h"

#include <algorithm>
#include <map>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourDialog.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/player/PlayerAttributes.h"
#include "data/tables/PlaneConfigData.h"
#include "rules/TourEarnings.h"

using engine::formatText;

namespace {

// The result can be null, so both ways into the window test it before they open anything.
const tagPlaneExplorePoint_Client* rowOf(uint32_t point) {
    return config<PlaneConfigData>().getPlaneExplorePointByID(static_cast<int>(point));
}

void explain(int text, engine::Node* button) {
    DefaultTip::getInstance()->show(gameText(text), button, 304, engine::Align::left, -20);
}

// Takes the share as a fraction from 0 to 1. The bar gets the exact percentage, while the label is
// rounded to the nearest whole one: 0.456 sets the bar to 45.6 and the label to 46%.
void showBar(engine::ProgressBar* bar, engine::Label* label, float share) {
    bar->setPercentage(share * 100);
    label->setText(formatText("%d%%", {static_cast<int>(share * 100 + 0.5f)}));
}

}  // namespace

const LayoutBinding TourInfoDialog::layout{
    "panelAirport_TourInfoLayer",
    "UI/Airport/panelAirport_TourInfo.ccbi",
    {member<&TourInfoDialog::btnGo>("btnGo"),
     member<&TourInfoDialog::btnGetAward>("btnGetAward"),
     member<&TourInfoDialog::btnReputation>("btnReputation"),
     member<&TourInfoDialog::btnReputationValue>("btnReputationValue"),
     member<&TourInfoDialog::btnBuildingCard>("btnBuildingCard"),
     member<&TourInfoDialog::tfName>("tfName"),
     member<&TourInfoDialog::tfLeftTime>("tfLeftTime"),
     member<&TourInfoDialog::ndTime>("ndTime"),
     member<&TourInfoDialog::spItem1>("spItem1"),
     member<&TourInfoDialog::spItem2>("spItem2"),
     member<&TourInfoDialog::spItem3>("spItem3"),
     member<&TourInfoDialog::tfItemNum>("tfItemNum"),
     member<&TourInfoDialog::tfGoldAdd>("tfGoldAdd"),
     member<&TourInfoDialog::tfExpAdd>("tfExpAdd"),
     member<&TourInfoDialog::tfHeartAdd>("tfHeartAdd"),
     member<&TourInfoDialog::tfReputationAdd>("tfReputationAdd"),
     member<&TourInfoDialog::tfReputationValueAdd>("tfReputationValueAdd"),
     member<&TourInfoDialog::tfCardAdd>("tfCardAdd"),
     member<&TourInfoDialog::tfGoldExt>("tfGoldExt"),
     member<&TourInfoDialog::tfExpExt>("tfExpExt"),
     member<&TourInfoDialog::tfHeartExt>("tfHeartExt"),
     member<&TourInfoDialog::tfReputationExt>("tfReputationExt"),
     member<&TourInfoDialog::tfReputationValueExt>("tfReputationValueExt"),
     member<&TourInfoDialog::SkinName>("SkinName"),
     member<&TourInfoDialog::tfCardInfo1>("tfCardInfo1"),
     member<&TourInfoDialog::tfCardInfo2>("tfCardInfo2"),
     member<&TourInfoDialog::tfCardInfo3>("tfCardInfo3"),
     member<&TourInfoDialog::tfCardInfo4>("tfCardInfo4"),
     member<&TourInfoDialog::tfCardInfo5>("tfCardInfo5"),
     member<&TourInfoDialog::tfProsAdd>("tfProsAdd"),
     member<&TourInfoDialog::tfAwardGain>("tfAwardGain"),
     member<&TourInfoDialog::tfItemGain>("tfItemGain"),
     member<&TourInfoDialog::ndLoadItem>("ndLoadItem"),
     member<&TourInfoDialog::ndItemProcess>("ndItemProcess"),
     member<&TourInfoDialog::lyProcessHolder>("lyProcessHolder"),
     member<&TourInfoDialog::spProcess>("spProcess"),
     member<&TourInfoDialog::tfItemProcess>("tfItemProcess"),
     member<&TourInfoDialog::ndItemProcessEnd>("ndItemProcessEnd"),
     member<&TourInfoDialog::lyProcessEndHolder>("lyProcessEndHolder"),
     member<&TourInfoDialog::spProcessEnd>("spProcessEnd"),
     member<&TourInfoDialog::tfItemProcessEnd>("tfItemProcessEnd")},
    {button<&TourInfoDialog::pressGo>("pressGo"), button<&TourInfoDialog::pressGetAward>("pressGetAward"),
     button<&TourInfoDialog::pressReputation>("pressReputation"),
     button<&TourInfoDialog::pressReputationValue>("pressReputationValue"),
     button<&TourInfoDialog::pressBuildingCard>("pressBuildingCard")},
    &AbstractDialog::layout};

void TourInfoDialog::_initUI() {
    AbstractDialog::_initUI();
    bar_ = engine::ProgressBar::replace(spProcess, lyProcessHolder);
    barAtEnd_ = engine::ProgressBar::replace(spProcessEnd, lyProcessEndHolder);
    // These labels hold patterns with places for numbers. They are saved before the first setText,
    // since afterwards the labels contain finished text that can't be filled again.
    cardsOnTour_ = tfCardInfo3->text();
    cardsAtEnd_ = tfCardInfo4->text();
    cardsOfSkin_ = tfCardInfo5->text();
}

// Finds the goods by way of the point: its bGoodsType is the key into the table of loads. It
// depends on point_, which must be set before the call, and gives null for a point that isn't
// known.
const tagLoadItem_Client* TourInfoDialog::goods() const {
    const auto* point = tours()->getPointInfo(point_);
    return point ? config<PlaneConfigData>().getLoadItemByID(point->bGoodsType) : nullptr;
}

void TourInfoDialog::showDialog(uint32_t point, uint32_t flight) {
    point_ = point;
    flight_ = flight;
    const auto* row = rowOf(point);
    const auto* goods = this->goods();
    // Without both rows the window isn't opened or changed, though point_ and flight_ already hold
    // the new numbers.
    if (!row || !goods) return;
    show(true);
    showPoint(*row);
    // Each part is switched on or off explicitly, because the same window may last have been
    // filled by showDialogState, which leaves other parts visible.
    btnGo->setVisible(true);
    btnGetAward->setVisible(false);
    ndTime->setVisible(true);
    // Stops a countdown that showDialogState may have left running. It would overwrite the full
    // duration set below with the time left of a flight, and ask for earnings when that ran out.
    unschedule("countdown");
    tfLeftTime->setText(PelkoUtil::toHHMMSS(row->dwFlyTime));
    ndLoadItem->setVisible(true);
    ndItemProcess->setVisible(false);
    ndItemProcessEnd->setVisible(false);
    tfCardInfo1->setVisible(true);
    for (engine::Label* info : {tfCardInfo2.get(), tfCardInfo3.get(), tfCardInfo4.get()}) info->setVisible(false);
    tfCardAdd->setVisible(true);
    // Before the start the number of cards is open, so the range is shown, such as 2~5.
    tfCardAdd->setText(formatText("%d~%d", {row->dwMinCard, row->dwMaxCard}));

    // The whole flight time and the full bonus of the goods go in, so these are the earnings with
    // a complete load; showLoad later shows the part of that bonus that was reached.
    const TourEarnings most = tourEarnings(*row, row->dwFlyTime, goods->dwBonusPercent);
    showGains({most.gold, most.experience, most.hearts, most.reputation, most.reputationValue});
}

void TourInfoDialog::showDialogState(uint32_t flight, const PelkoProtocol::FetchFlightAwardRsp& earnings) {
    constexpr float second = 1;
    flight_ = flight;
    const auto* record = tours()->getAirFlightData(flight);
    const PlaneData* plane = planes()->getPlaneDataByAirFlight(flight);
    point_ = record ? record->dwPointID : 0;
    const auto* row = rowOf(point_);
    const auto* goods = this->goods();
    if (!row || !goods || !plane) return;
    // The plane's state decides here, not the time left. A flight whose time has run out is still
    // shown as on tour until the plane's data say that it is back.
    const bool isBack = plane->plane.bState == PLANE_IS_BACK;
    show(true);
    showPoint(*row);
    btnGo->setVisible(false);
    btnGetAward->setVisible(isBack);
    // The visibility is also a signal to showTimeLeft, which asks the server at zero only while
    // ndTime is shown.
    ndTime->setVisible(!isBack);
    tfLeftTime->setText(PelkoUtil::toHHMMSS(record->left.left()));
    schedule("countdown", {this, &TourInfoDialog::showTimeLeft}, second);

    // Indexing the map gives 0 for an attribute that the answer doesn't contain, so missing
    // earnings appear as 0. If an attribute came twice, the later value would count.
    std::map<int, int> things;  // by attribute
    for (int i = 0; i < earnings.bNumber; ++i)
        things[earnings.astItemList[i].iID] = earnings.astItemList[i].iValue;
    const int cards = things[BASEINFO_TYPE_BUILDINGCARD];
    showGains({things[BASEINFO_TYPE_GOLD], things[BASEINFO_TYPE_EXP], things[BASEINFO_TYPE_HEART],
               things[BASEINFO_TYPE_REPUTATION], things[BASEINFO_TYPE_REPUTATIONPOINT]});
    showLoad(static_cast<int>(record->dwTotalLoad), goods->dwMaxItemNum, isBack);

    // The sum of the cards may be limited, so each part is taken out of what is left of it, first the place's own.
    const int added = std::max(cards - row->dwMinCard, 0);
    // With 9 cards, dwMinCard 5, a crew of 2 and some load, added is 4: the crew gets 2, the load
    // 1, and the place the remaining 6. With 6 cards, added is 1, which goes to the crew; the load
    // gets 0 and the place 5. The three parts thus always add up to the sum.
    const int ofCrew = std::min(added, static_cast<int>(record->bNPCNumer));
    // A load counts for one card at most, whatever its size.
    const int ofLoad = std::min(added - ofCrew, record->dwTotalLoad > 0 ? 1 : 0);
    tfCardInfo1->setVisible(false);
    tfCardInfo2->setVisible(true);
    // On the way only the place's range can be told, so tfCardInfo3 shows that; once the plane is
    // back, tfCardInfo4 takes over with the actual parts, and the sum appears in tfCardAdd.
    tfCardInfo3->setVisible(!isBack);
    tfCardInfo3->setText(formatText(cardsOnTour_, {row->dwMinCard, row->dwMaxCard}));
    tfCardInfo4->setVisible(isBack);
    tfCardInfo4->setText(formatText(cardsAtEnd_, {cards - ofLoad - ofCrew, ofCrew, ofLoad}));
    tfCardAdd->setVisible(isBack);
    tfCardAdd->setText(std::to_string(cards));
}

// --- The parts of the window.

void TourInfoDialog::showPoint(const tagPlaneExplorePoint_Client& point) {
    // Uses goods() without a check, so callers must have set point_ and made sure that its goods
    // exist.
    tfName->setText(point.szName);
    tfProsAdd->setText(std::to_string(point.dwProsperity));
    // The table holds only the extra percentage, and the label shows the whole: a bonus of 20
    // appears as 120%.
    tfAwardGain->setText(formatText("%d%%", {point.iBonusPercent + 100}));
    tfItemNum->setText(std::to_string(goods()->dwMaxItemNum));
    engine::Node* const kinds[] = {spItem1, spItem2, spItem3};
    // The icons stand for the goods with dwID 1 to 3, so dwID 2 shows only spItem2. Any other
    // number would hide all three.
    for (int i = 0; i < 3; ++i) kinds[i]->setVisible(goods()->dwID == i + 1);
}

// As the plane comes home, the server is asked what it has brought.
void TourInfoDialog::showTimeLeft(float) {
    const auto* flight = tours()->getAirFlightData(flight_);
    if (!flight) return;
    tfLeftTime->setText(PelkoUtil::toHHMMSS(flight->left.left()));
    // Goes on only when the time is up and the window shows a flight on its way. For a plane that
    // is already back ndTime is hidden, so nothing is requested.
    if (flight->left.left() || !ndTime->visible()) return;
    // Stopped before the requests, so that they go out once and not again every second while the
    // answer is awaited.
    unschedule("countdown");
    planes()->SendFetchGaragePlaneReq();
    planes()->sendFetchFlightAwardReq(flight->dwPlaneIdx);
}

// The second number of each row is what the terminal's skin adds.
void TourInfoDialog::showGains(const Gains& gains) {
    // Positions in the skin's astAttr, counted on from gold at 2 to cards at 7. The order must
    // match the table.
    enum { gold = 2, experience, hearts, reputation, reputationValue, cards };
    // A terminal without a skin gives null here; then each bonus is 0 and the name stays empty.
    const auto* skin = config<PlaneConfigData>().getAirFlightSkinByID(static_cast<int>(tours()->getStageID()));
    const auto bonus = [skin](int attribute) { return skin ? skin->astAttr[attribute].iValue : 0; };
    // Adding 99 before the division rounds up: a gain of 250 with a bonus of 5 gives 1349 / 100 =
    // 13 instead of 12.5. A gain of 0 still gives 0.
    const auto share = [&](int64_t gain, int attribute) { return (gain * bonus(attribute) + 99) / 100; };
    // For gold and experience the skin's value is a percentage of the gain. For hearts and both
    // kinds of reputation it is a fixed amount, shown as it stands even if the gain is 0.
    const std::tuple<engine::Label*, int64_t, engine::Label*, int64_t> rows[] = {
        {tfGoldAdd, gains.gold, tfGoldExt, share(gains.gold, gold)},
        {tfExpAdd, gains.experience, tfExpExt, share(gains.experience, experience)},
        {tfHeartAdd, gains.hearts, tfHeartExt, bonus(hearts)},
        {tfReputationAdd, gains.reputation, tfReputationExt, bonus(reputation)},
        {tfReputationValueAdd, gains.reputationValue, tfReputationValueExt, bonus(reputationValue)}};
    for (const auto& [label, gain, extra, more] : rows) {
        label->setText(std::to_string(gain));
        extra->setText(formatText("(+%d)", {more}));
    }
    SkinName->setText(skin ? skin->szName : "");
    tfCardInfo5->setText(formatText(cardsOfSkin_, {bonus(cards)}));
}

void TourInfoDialog::showLoad(int loaded, int most, bool isBack) {
    // A limit of 0 gives an empty bar instead of a division by zero.
    const float share = most > 0 ? static_cast<float>(loaded) / static_cast<float>(most) : 0;
    ndLoadItem->setVisible(!isBack);
    ndItemProcess->setVisible(!isBack);
    ndItemProcessEnd->setVisible(isBack);
    if (isBack) {
        showBar(barAtEnd_, tfItemProcessEnd, share);
        // The bonus grows with the load. Multiplying first keeps the precision, and the division
        // rounds down: 30 of 40 loaded with a bonus of 25 gives 750 / 40 = 18%.
        tfItemGain->setText(formatText("%d%%", {most > 0 ? loaded * goods()->dwBonusPercent / most : 0}));
    } else {
        showBar(bar_, tfItemProcess, share);
    }
}

// --- Buttons.

void TourInfoDialog::pressGo() {
    // The requests name a plane by its own index, not by the flight's number, so the index is
    // looked up first. The window stays open here.
    planes()->sendBeginFlightReq(tours()->getPlaneIdxByAirFlight(flight_), point_);
}
void TourInfoDialog::pressGetAward() {
    planes()->sendFlightAwardReq(tours()->getPlaneIdxByAirFlight(flight_));
}
void TourInfoDialog::pressBuildingCard() {
    explain(605, btnBuildingCard);
}
void TourInfoDialog::pressReputation() {
    explain(606, btnReputation);
}
void TourInfoDialog::pressReputationValue() {
    explain(607, btnReputationValue);
}
