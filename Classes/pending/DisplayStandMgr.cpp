/*
 * Answers questions about the display stand, mostly with fixed results. Only two members touch its
 * state: judgeMachineIsInDisplayLib searches stand_, and setCurrShowStatus stores the view.
 * Requests and most dialog getters report their name to notBuiltYet, the latter returning null as
 * well. The remaining updates and events are ignored.
 */
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandPasswordSettingDlg.h"
#include "Classes/pending/NotBuiltYet.h"

DisplayStandMgr* DisplayStandMgr::GetInstance() {
    return singleton<DisplayStandMgr>();
}
bool DisplayStandMgr::ResetModuleData() {
    return true;
}
DisPlayStandMainUI* DisplayStandMgr::getMainUI() {
    return nullptr;
}
void DisplayStandMgr::setMainUIVisble(bool) {}
bool DisplayStandMgr::judgeMachineIsInDisplayLib(uint32_t itemId, uint32_t index) const {
    // Only the first wNum entries of the array count: with 2, those at 0 and 1, and with 0 the
    // answer is false. Id and index both have to match, so another machine with the same id
    // doesn't count.
    return std::ranges::any_of(std::span(stand_.astDisplayItems, stand_.wNum),
                               [&](const auto& shown) { return shown.dwID == itemId && shown.dwIdx == index; });
}
void DisplayStandMgr::onReceiveCarInfo(const PelkoProtocol::GarageInfo&) {}
uint32_t DisplayStandMgr::getCurrMachineProsperity(uint32_t& cars, uint32_t& ships, uint32_t& planes) {
    // The chain sets all three of the caller's counters to 0 before it returns 0, so none keeps an
    // old value.
    return cars = ships = planes = 0;
}
uint32_t DisplayStandMgr::getHighestMachineProsperity() const {
    return 0;
}
void DisplayStandMgr::getMachineNumByType(int, int& low, int& middle, int& high) {
    // All three are written whatever the type, so a caller may pass variables without a starting
    // value.
    low = middle = high = 0;
}
// Only stores the number; the scene isn't redrawn by this.
void DisplayStandMgr::setCurrShowStatus(int view) {
    view_ = view;
}
void DisplayStandMgr::FetchDisplayStandInfo() {
    notBuiltYet("DisplayStandMgr::FetchDisplayStandInfo");
}
void DisplayStandMgr::VisitFriendDisplayStand(uint64_t) {
    notBuiltYet("DisplayStandMgr::VisitFriendDisplayStand");
}
void DisplayStandMgr::GoldHandRewardReq() {
    notBuiltYet("DisplayStandMgr::GoldHandRewardReq");
}
void DisplayStandMgr::oneKeyRecycleAllMachine() {
    notBuiltYet("DisplayStandMgr::oneKeyRecycleAllMachine");
}
void DisplayStandMgr::updataDisplayStandScene() {
    notBuiltYet("DisplayStandMgr::updataDisplayStandScene");
}
// This getter and the four after it report the call before they return null, so callers must check
// the result.
AbstractDialog* DisplayStandMgr::getDisplayStandBottleDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStandBottleDlg");
    return nullptr;
}
AbstractDialog* DisplayStandMgr::getDisplayStandBottleFriendDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStandBottleFriendDlg");
    return nullptr;
}
AbstractDialog* DisplayStandMgr::getDisplayStandFriendDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStandFriendDlg");
    return nullptr;
}
AbstractDialog* DisplayStandMgr::getDisplayStandRewardRecordDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStandRewardRecordDlg");
    return nullptr;
}
AbstractDialog* DisplayStandMgr::getDisplayStanddShopDlg() {
    notBuiltYet("DisplayStandMgr::getDisplayStanddShopDlg");
    return nullptr;
}
// Unlike the other dialog getters it returns an object, so a caller may call showDlg directly.
// That call then reports itself.
DisplayStandPasswordSettingDlg* DisplayStandMgr::getDisplayStandPasswordSettingDlg() {
    return singleton<DisplayStandPasswordSettingDlg>();
}
void DisplayStandPasswordSettingDlg::showDlg(int) {
    notBuiltYet("DisplayStandPasswordSettingDlg::showDlg");
}
// Receives the event object but reads nothing from it, so stand_ stays as it was.
void DisplayStandMgr::_OnFetchDisplayStandInfo(engine::Object*) {}
void DisplayStandMgr::updataMapItemShow() {}
void DisplayStandMgr::removeLayerItem() {}
void DisplayStandMgr::removeAllSceneEvent() {}
void DisplayStandMgr::backFromPreview(int) {}
void DisplayStandMgr::buyDisplayBgOrEff(int) {}
void DisplayStandMgr::setCurrUseBgOrEff(int) {}
// Every background has status 1, also after buyDisplayBgOrEff or setCurrUseBgOrEff, since neither
// keeps its id.
int DisplayStandMgr::getStatusByBgID(int) {
    return 1;
}
void DisplayStandMgr::showDisplayStandLikeTip(engine::Point) {
    notBuiltYet("DisplayStandMgr::showDisplayStandLikeTip");
}
