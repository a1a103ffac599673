/*
 * Offers to open a place for gold, or to finish its building for diamonds. Each kind of place has
 * a shared tip that gathers price, texts and requests into an `Offer` and hands it to `offer`.
 * From then on `OptionTip` works from `offer_` and the countdown `left_`: the seconds left decide
 * which half of the tip is visible, and the buttons check the price, ask where a question is
 * wanted, and run the stored `open` or `finish`. Gates also receive touches from `_beforeShow`
 * until `close`.
 */
#include "Classes/funcmodules/MapItemModule/tip/OptionTips.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/PlayerAttributes.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Singleton.h"
#include "protocol/town/Accelerate.records.h"

namespace {

enum {  // numbers of texts
    openLot = 82,
    build = 266,
    openApron = 506,
    openTour = 590,
    openStand = 698
};

// Builds the `finish` part of an offer. Number and command are copied into the function, so it can
// be called long after `show` has returned.
template <class Number>
std::function<void()> accelerate(Number id, PelkoProtocol::ACCELERATE_CMD command) {
    return [id, command] { townItems()->sendBuildingAccelerateRequest(static_cast<uint32_t>(id), command); };
}

}  // namespace

const LayoutBinding OptionTip::layout{
    "ParkingOptionTipLayer",
    "UI/InnerGame/Tip/ParkingOptionTip.ccbi",
    {member<&OptionTip::tfTitle>("tfTitle"), member<&OptionTip::unlock>("unlock"),
     member<&OptionTip::btnUnlock>("btnUnlock"), member<&OptionTip::tfMoney>("tfMoney"),
     member<&OptionTip::acc>("acc"), member<&OptionTip::tfLeftTime>("tfLeftTime"),
     member<&OptionTip::tfDiamond>("tfDiamond"), extraMember<&OptionTip::tail>("tail")},
    {button<&OptionTip::_onPressOpen>("pressUnlock"), button<&OptionTip::_onPressAccelerate>("pressAcc"),
     callFunction<&OptionTip::onAniClose>("quitAniEnd")}};

void OptionTip::offer(Offer offer) {
    // The tip is shared, so the whole offer before is replaced here, ahead of the labels and the
    // countdown that depend on it.
    offer_ = std::move(offer);
    left_.start(offer_.secondsLeft);
    tfTitle->setText(offer_.title);
    unlock->setVisible(!left_.isSet());
    acc->setVisible(left_.isSet());
    tfMoney->setText(std::to_string(offer_.gold));
    _beforeShow();
    // Comes after `_beforeShow`, so that offers meant to stay longer lose the timer of the tip
    // just brought up.
    if (offer_.stay != twoSeconds) stopTimer();
    // Nothing is being built, so a countdown left from an earlier offer must not go on and close
    // this one.
    if (!left_.isSet()) return unschedule("countDown");
    // Set here for each kind of stay, as `countDown` renews the price only with `untilBuilt`.
    tfDiamond->setText(std::to_string(diamonds()));
    schedule("countDown", {this, &OptionTip::countDown}, 0.5f);
    // Fills in the time at once instead of leaving the old text until the first tick, half a
    // second later.
    countDown(0);
}

int OptionTip::diamonds() const {
    // Calls the price function the offer points to with the seconds left now, so the result
    // follows the countdown.
    return (config<AcceCostConfigData>().*offer_.diamonds)(left_.left());
}

void OptionTip::countDown(float) {
    tfLeftTime->setText(PelkoUtil::toHHMMSS(left_.left()));
    if (offer_.stay == untilBuilt) tfDiamond->setText(std::to_string(diamonds()));
    if (!left_.left()) close();
}

void OptionTip::close() {
    // Otherwise the countdown would go on for a closed tip and call `close` again at 0.
    unschedule("countDown");
    ItemTip::close();
}

// With `untilPaid` the tip stays open behind the question and closes just before `pay` runs, so
// who declines finds it still there. With the other stays it closes as soon as the question is
// put.
void OptionTip::askThenClose(std::string_view question, Price price, const std::function<void()>& pay) {
    const bool stays = offer_.stay == untilPaid;  // for who declines
    // `pay` refers to a function inside `offer_`; the copy captured here keeps working when a new
    // offer overwrites that one.
    askThenPay(question, price, [this, stays, pay] {
        if (stays) close();
        pay();
    });
    if (!stays) close();
}

void OptionTip::_onPressOpen() {
    const Price price{BASEINFO_TYPE_GOLD, offer_.gold};
    // Without enough gold the tip stays open and `open` isn't called.
    if (!price.canBePaid()) return;
    if (offer_.question) {
        const std::string time = PelkoUtil::toHHMMSSInChinese(offer_.buildTime, 2);
        askThenClose(gameText(offer_.question, {offer_.gold, time}), price, offer_.open);
    } else {
        offer_.open();
        close();
    }
}

void OptionTip::_onPressAccelerate() {
    if (!left_.left()) return;  // it is finished already
    // Worked out again from the seconds left at this press.
    const Price price{BASEINFO_TYPE_DIAMOND, diamonds()};
    if (!price.canBePaid()) return;
    if (offer_.asksBeforeFinishing) {
        askThenClose(gameText(texts::askToPay, {price.amount}), price, offer_.finish);
    } else {
        offer_.finish();
        close();
    }
}

// --- Parking lots.

ParkingItemBtnTip* ParkingItemBtnTip::getInstance() {
    return singleton<ParkingItemBtnTip>(&ParkingItemBtnTip::init);
}

void ParkingItemBtnTip::show(int lot, const PelkoProtocol::Parkinglot* record) {
    // Lots count from 0 but the table's rows from 1, so lot 0 reads row 1. The request to finish
    // takes the lot number unchanged.
    const auto* row = config<ParkingConfigData>().getParkingLotByID(lot + 1);
    offer({.stay = untilPaid,
           .title = gameText(texts::parkingLotName),
           .gold = row ? static_cast<int>(row->dwOpenPrice) : 0,
           .buildTime = row ? row->dwBuildTime : 0,
           .question = openLot,
           .open = [] { parking()->getHandler()->SendCarExpandParkingLotRequest(); },
           .secondsLeft = record ? static_cast<int>(record->dwBldLeftTime) : 0,
           .diamonds = &AcceCostConfigData::GetParkingLotCostByTime,
           .finish = accelerate(lot, PelkoProtocol::ACCELERATE_PARKING_LOT)});
}

// --- The airport.

PlaneItemBtnTip* PlaneItemBtnTip::getInstance() {
    return singleton<PlaneItemBtnTip>(&PlaneItemBtnTip::init);
}

void PlaneItemBtnTip::show(int apron, const PelkoProtocol::Apron* record) {
    const auto* row = config<PlaneConfigData>().getAirportCfgByID(static_cast<uint32_t>(apron));
    // `stay` is left at its default, so the timer isn't stopped for aprons.
    offer({.title = gameText(texts::apronName),
           .gold = row ? row->dwOpenPrice : 0,
           .buildTime = row ? row->dwBuildTime : 0,
           .question = openApron,
           .open = [] { planes()->sendPlaneExpandParkPosReq(); },
           .secondsLeft = record ? static_cast<int>(record->dwBldLeftTime) : 0,
           .diamonds = &AcceCostConfigData::GetApronCostByTime,
           .finish = accelerate(apron, PelkoProtocol::ACCELERATE_APRON)});
}

TourItemBtnTip* TourItemBtnTip::getInstance() {
    return singleton<TourItemBtnTip>(&TourItemBtnTip::init);
}

void TourItemBtnTip::show(uint32_t flight) {
    const auto* row = config<PlaneConfigData>().getAirFlightByID(static_cast<int>(flight));
    // The record is looked up here and not passed in, and its seconds come from a countdown of its
    // own. No record means 0 seconds and so the offer to open.
    const auto* record = tours()->getAirFlightData(flight);
    offer({.title = gameText(texts::tourTerminalName),
           .gold = row ? row->dwOpenPrice : 0,
           .question = openTour,
           .open = [flight] { planes()->sendContructFlightReq(flight); },
           .secondsLeft = record ? record->left.left() : 0,
           .diamonds = &AcceCostConfigData::GetAirFlightCostByTime,
           .finish = accelerate(flight, PelkoProtocol::ACCELERATE_TOUR)});
}

// --- The harbour.

PortItemBtnTip* PortItemBtnTip::getInstance() {
    return singleton<PortItemBtnTip>(&PortItemBtnTip::init);
}

void PortItemBtnTip::show(uint32_t portId, const PortData* record) {
    const auto* row = config<SailConfigData>().getPortConfigByID(portId);
    // Without a row there is no price or building time to offer, so no tip comes up.
    if (!row) return;
    // `untilBuilt` keeps the diamond price in step with the countdown. No price function is named,
    // so the default, `GetPortCostByTime`, is used.
    offer({.stay = untilBuilt,
           .title = gameText(texts::portName),
           .gold = row->iUnlockGold,
           .buildTime = row->iBuildTime,
           .question = build,
           .open = [portId] { sail()->sendBuildPortReq(static_cast<int>(portId)); },
           .secondsLeft = record ? static_cast<int>(record->portInfo.dwLeftTime) : 0,
           .finish = accelerate(portId, PelkoProtocol::ACCELERATE_PORT)});
}

MoorItemBtnTip* MoorItemBtnTip::getInstance() {
    return singleton<MoorItemBtnTip>(&MoorItemBtnTip::init);
}

void MoorItemBtnTip::show(uint32_t berth, const MoorDataStruct* record) {
    const auto* row = config<SailConfigData>().getSailSeaPortConfigByID(static_cast<int>(berth));
    if (!row) return;
    // Berths are priced by the ports' function too, by the same default. The request takes the
    // number in 8 bits, so a berth has to be 255 at most.
    offer({.stay = untilBuilt,
           .title = gameText(texts::berthName),
           .gold = row->iOpenGold,
           .buildTime = row->iBuildTime,
           .question = build,
           .open = [berth] { berths()->SendExpandReq(static_cast<uint8_t>(berth)); },
           .secondsLeft = record ? static_cast<int>(record->moorInfo.dwBldLeftTime) : 0,
           .finish = accelerate(berth, PelkoProtocol::ACCELERATE_BERTH)});
}

// --- Gates. They open without a question.

void GateTip::_beforeShow() {
    constexpr int beforeTheMap = 4;
    OptionTip::_beforeShow();
    DeafSpot::allUnderFinger();
    engine::TouchDispatcher::get().add(this, this, beforeTheMap, true);
}

// The buttons and the countdown end up here too, as `close` is virtual. If it stayed registered, a
// closed gate would go on taking touches.
void GateTip::close() {
    engine::TouchDispatcher::get().remove(this);
    OptionTip::close();
}

bool GateTip::touchBegan(engine::Touch*) {
    close();
    return true;
}

MallEntryItemBtnTip* MallEntryItemBtnTip::getInstance() {
    return singleton<MallEntryItemBtnTip>(&MallEntryItemBtnTip::init);
}

void MallEntryItemBtnTip::show(const PelkoProtocol::SimpleMall& mall) {
    // The number is copied, so the stored functions don't depend on the caller's `mall` record.
    const int id = mall.bMallID;
    const auto* row = config<MallConfigData>().GetMallCfgByID(id);
    // With `question` left at 0 and `asksBeforeFinishing` false, both buttons act at once if the
    // price can be paid.
    offer({.title = row ? row->szName : gameText(texts::mallName),
           .gold = row ? row->dwOpenPrice : 0,
           .open = [id] { malls()->sendOpenMallReq(static_cast<uint8_t>(id)); },
           .secondsLeft = static_cast<int>(mall.dwLeftBuildTime),
           .diamonds = &AcceCostConfigData::GetParkingLotCostByTime,
           .asksBeforeFinishing = false,
           .finish = accelerate(id, PelkoProtocol::ACCELERATE_MALL)});
}

DisplayStandEntryTipBtn* DisplayStandEntryTipBtn::getInstance() {
    return singleton<DisplayStandEntryTipBtn>(&DisplayStandEntryTipBtn::init);
}

void DisplayStandEntryTipBtn::showOpenTip() {
    // No seconds left are given, so the tip shows only the half that opens the stand, and needs no
    // `finish`.
    offer({.title = gameText(openStand), .gold = gameParameter(parameters::showroomPrice), .open = [] {
               stands()->OpenDisplayStandReq();
           }});
}
