/*
 * Opens the display stand's windows for DisplayStandMgr. Each method goes through madeOnce() with
 * one member of StandWindows, then returns the window or shows it with the caller's data. The
 * preview of a background or effect works differently: it puts the shop away and brings up the
 * editor's bar. A link word also leads to the player's own stand or to another player's.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/StandWindows.h"

#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/EditorModule/ChangeBackgrUI.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/UserData.h"
#include "data/tables/BackgroundConfigData.h"
#include "engine/core/Singleton.h"

namespace {

// "stand" without an owner opens the player's own stand; with "123" it visits player 123. The id
// is parsed as 64-bit decimal, as an int could be too small for it. stands() is called inside the
// lambda, so the manager is not needed while this constant is being set up.
const WindowWords words{{"stand", [](auto& owner) {
                             if (owner.empty()) return stands()->FetchDisplayStandInfo();
                             stands()->VisitFriendDisplayStand(std::strtoull(owner.c_str(), nullptr, 10));
                         }}};

}  // namespace

AbstractDialog* DisplayStandMgr::getDisplayStandBottleDlg() {
    return madeOnce(windows_->bottle);
}
AbstractDialog* DisplayStandMgr::getDisplayStandBottleFriendDlg() {
    return madeOnce(windows_->friendsBottle);
}
AbstractDialog* DisplayStandMgr::getDisplayStandFriendDlg() {
    return madeOnce(windows_->friends);
}
AbstractDialog* DisplayStandMgr::getDisplayStandRewardRecordDlg() {
    return madeOnce(windows_->record);
}
AbstractDialog* DisplayStandMgr::getDisplayStanddShopDlg() {
    return madeOnce(windows_->shop);
}
DisplayStandPasswordSettingDlg* DisplayStandMgr::getDisplayStandPasswordSettingDlg() {
    return madeOnce(windows_->passwordSetting);
}

// With setMode the number is a code to set and owner is 0; otherwise owner is the player whose
// code is being entered.
void DisplayStandMgr::enterPassword(bool setMode, int number, uint64_t owner) {
    madeOnce(windows_->password)->showDialog(setMode, number, owner);
}

void DisplayStandMgr::showDisplayStandLikeTip(engine::Point place) {
    madeOnce(windows_->likes)->show(true);
    // madeOnce() has filled the member by now, so it can be used directly.
    windows_->likes->setPosition(place);
}

void DisplayStandMgr::chooseMachineFor(int slot) {
    // The library window is not told the slot, so it is stored here before the window opens.
    chosenSlot_ = slot;
    madeOnce(windows_->library)->show(true);
}
void DisplayStandMgr::showMachineInfo(int itemId, uint32_t libraryIndex, int slot) {
    madeOnce(windows_->machine)->showSelectInfo(static_cast<uint32_t>(itemId), libraryIndex, slot);
}
void DisplayStandMgr::showFriendsMachine(int itemId, int level) {
    madeOnce(windows_->friendsMachine)->showMachine(itemId, level);
}

// Shows a background or an effect on the stand, with a bar at the lower edge that offers to buy or to use it.
void DisplayStandMgr::enterBgEffPreview(int id) {
    // whileOpen() yields the shop only if it is open, so a preview started elsewhere doesn't
    // create one just to hide it.
    if (auto* shop = whileOpen(windows_->shop)) shop->show(false);
    const auto* row = config<BackgroundConfigData>().getDisplayBGByID(id);
    // The shop item id is 0 because at the stand the bar buys and uses by background id. The price
    // is always in diamonds, and it is 0 if the table has no row for this id.
    EditorMgr::GetInstance()->showChangeBgUI(true, static_cast<ChangeBackgrStatus>(getStatusByBgID(id)), 0, id,
                                             BASEINFO_TYPE_DIAMOND, row ? row->dwDiamond : 0);
    changeCurrShowBgOrEff(id);
}
