// The HUD's red dots, its counters, and the time that is left of being super mayor.
#include "Classes/funcmodules/MainUIModule/MainUI.h"

#include <array>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"
#include "Classes/funcmodules/MainUIModule/MenuEntryView.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/TipModule/NumberSignal.h"
#include "data/player/DataManager.h"

// The type is the index into the array, so a new value of the enum needs its node at the same
// position.
void MainUI::setNewVisible(MAINUI_BUTTON_TYPE type, bool visible) {
    // In the order of MAINUI_BUTTON_TYPE. Mall and port have no mark.
    const std::array<engine::Node*, 9> marks{iconCapsuleNew,  iconPackageNew,  iconGarageNew,
                                             iconShopNew,     iconWishPoolNew, nullptr,
                                             iconActivityNew, nullptr,         iconExchangeNew};
    // The check keeps unknown types out of the array: 8, the exchange, is the last index, and 9 <
    // 9 fails. A negative value would turn into a huge size_t and fail as well.
    if (static_cast<size_t>(type) < marks.size()) hud::showNode(marks[type], visible);
    // The sums depend on the marks, so they are recomputed after the change.
    updateOtherNew();
}

void MainUI::updateOtherNew() {
    // Layouts have the garage in either menu.
    const bool isGarageNew = hud::isShown(iconGarageNew),
               isTraffic = TrafficMenuGroup->isAncestorOf(iconGarageNew);
    // With a new garage in the traffic menu, only iconTrafficNew lights up for it. With the garage
    // elsewhere, it counts towards iconOtherNew below.
    hud::showNode(iconTrafficNew, isGarageNew && isTraffic);
    bool isNew = hud::isShown(iconPackageNew) || hud::isShown(iconActivityNew) || (isGarageNew && !isTraffic);
    // The |= is needed here: unlike ||, it calls updateNews() on each feature even when isNew is
    // already true, so their own marks stay up to date.
    for (MenuEntryView* feature : features_) isNew |= feature->updateNews();
    hud::showNode(iconOtherNew, isNew);
}

// This mark and those set below aren't part of updateOtherNew, so they are switched without
// recomputing the menus' dots.
void MainUI::setMarketNew(bool isNew) {
    hud::showNode(iconMarketNew, isNew);
}
void MainUI::setBusinessNew(bool isNew) {
    hud::showNode(iconBusinessNew, isNew);
}
void MainUI::SetMailNew(bool isNew) {
    hud::showNode(iconMailNew, isNew);
}
void MainUI::SetMessageBoardNew(bool isNew) {
    hud::showNode(iconMessageNew, isNew);
}
void MainUI::SetGuildNew(bool isNew) {
    hud::showNode(iconGuildNew, isNew);
}
void MainUI::SetGuildBoardReward(bool hasReward) {
    ::chat()->SetGuildBoardReward(hasReward);
}
void MainUI::SetGuildBoardNewMsg(bool isNew) {
    ::chat()->SetGuildBoardNewMsg(isNew);
}
void MainUI::ShowRewardNewBtn(bool isNew) {
    hud::showNode(iconRewardNew, isNew);
}
void MainUI::ShowRewardLingBtn(bool canCollect) {
    hud::showNode(iconRewardLing, canCollect);
}

// --- Counters.

void MainUI::updataDisplayEntery() {
    // The capacity serves as a yes or no: at 0 the entry is hidden, at any other value it shows.
    hud::showNode(displayNode, stands()->getDisplayLibrary().wCapacity);
}

void MainUI::updataDisplayStandInfo(int likesToGive, int likesToGet) {
    NumberSignal::showIn(display_send, likesToGive);
    NumberSignal::showIn(display_receive, likesToGet);
}

void MainUI::updateCarInfo() {
    const UserData* user = player();
    NumberSignal::showIn(numberTip_garage, user->getLeftParkingTimes());
    NumberSignal::showIn(numberTip_steal, user->getCarStealLeftTimes());
}

void MainUI::updatePlaneInfo() {
    NumberSignal::showIn(numberTip_plane, planes()->GetHangarData()->GetLeftParkingTimes());
    NumberSignal::showIn(numberTip_boarding, player()->getLeftBoardingTimes());
}

void MainUI::updateShipInfo() {
    NumberSignal::showIn(numberTip_moor, berths()->GetMoorTimes().left);
    NumberSignal::showIn(numberTip_sail, player()->getLeftSailTimes());
}

void MainUI::updateIncomeInfo() {
    // The counter is the number of income records held at the moment, cast to int for
    // NumberSignal.
    NumberSignal::showIn(numberTip_income, static_cast<int>(IncomeMgr::GetInstance()->getData().size()));
}

// Called when the traffic menu opens and, through MainUIMgr, when a new day starts, because the
// counters aren't refreshed by themselves.
void MainUI::updateTrafficInfo() {
    updateCarInfo();
    updatePlaneInfo();
    updateShipInfo();
    updateIncomeInfo();
}

// --- Super mayor.

void MainUI::openTimerForSuperMayor() {
    // The timer only calls _onPerTime, which writes the remaining time. MainUIMgr starts it once
    // the server's time has come in.
    superMayorTimer_.every(1000, {this, &MainUI::_onPerTime});
    hud::showNode(superMajorGroup, true);
}

void MainUI::closeTimerForSuperMayor() {
    superMayorTimer_.stop();
    hud::showNode(superMajorGroup, false);
}

void MainUI::_onPerTime() {
    const UserData* user = player();
    // The title may run out while the HUD is showing. The tick that notices it stops its own timer
    // and hides the group, and no time is written any more.
    if (!user->isSuperMayor()) return closeTimerForSuperMayor();
    hud::write(tfSuperMajorTime.get(), PelkoUtil::toDayHHMMSSInChinese(user->getSuperMayorLeftTime(), 1));
}
