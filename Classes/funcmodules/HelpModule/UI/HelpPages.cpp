/*
 * Shows the friends who ask for help, on one page for production and one for parking. Both pages
 * share one class and one layout, and kind_ decides which parts are visible and what is requested.
 * fetch and the buttons only pass requests to HelpMgr; the figures come back through updateView
 * and updateReward. The tabs don't alter the page either, but have HelpMgr open the one that was
 * chosen.
 */
#include "Classes/funcmodules/HelpModule/UI/HelpPages.h"

#include <algorithm>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsTableView.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"

using namespace PelkoProtocol;

// --- The friends.

bool HelpTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {140, 162}});
}

// The copy must be in place before reload, because the row count and the cells are read from
// friends_.
void HelpTableView::setData(const std::vector<BegFriend>& friends) {
    friends_ = friends;
    reload();
}

// fillCell casts each cell to FriendsItem without a check, so this must go on making that type.
engine::TableCell* HelpTableView::createCell() {
    return engine::make<FriendsItem>();
}

void HelpTableView::fillCell(engine::TableCell* cell, int row) {
    const BegFriend& asking = friends_[static_cast<size_t>(row)];
    static_cast<FriendsItem*>(cell)->showAsking(asking.ullUid, asking.bState == 1);
}

// The player's own row doesn't react, since the window it would open is meant for strangers.
void HelpTableView::cellTouched(engine::TableCell*, int row) {
    const uint64_t uid = playerAt(row);
    if (uid != DataManager::getInstance()->getCurrentUid()) profiles()->ShowStrangerInfoDialog(true, uid);
}

// --- The pages.

const LayoutBinding HelpProduceDialog::layout{
    "panelFriend_helpNewLayer",
    "UI/Panel/panelFriend/panelFriend_helpNew.ccbi",
    {member<&HelpProduceDialog::helpGroup>("helpGroup"), member<&HelpProduceDialog::parkingGroup>("parkingGroup"),
     member<&HelpProduceDialog::rewardIconHolder>("rewardIconHolder"),
     member<&HelpProduceDialog::btnHelp>("btnHelp"), member<&HelpProduceDialog::btnParking>("btnParking"),
     member<&HelpProduceDialog::listRect3>("listRect3"),
     member<&HelpProduceDialog::tfTargetNumber>("tfTargetNumber"),
     member<&HelpProduceDialog::tfRewardsValue>("tfRewardsValue"),
     member<&HelpProduceDialog::tfFreeHelpTimes>("tfFreeHelpTimes"),
     member<&HelpProduceDialog::tfFreeParkingTimes>("tfFreeParkingTimes"),
     member<&HelpProduceDialog::btnGetRewards>("btnGetRewards"), member<&HelpProduceDialog::btnMine>("btnMine"),
     member<&HelpProduceDialog::btnMine2>("btnMine2")},
    {menuItem<&HelpProduceDialog::_onClickMenuItem>("pressHelp"),
     menuItem<&HelpProduceDialog::_onClickMenuItem>("pressParking"),
     button<&HelpProduceDialog::_onPressReward>("pressGetRewards"),
     button<&HelpProduceDialog::_onPressNeedHelp>("pressMine"),
     button<&HelpProduceDialog::_onPressRefresh>("pressRefresh")},
    &AbstractDialog::layout};

void HelpProduceDialog::_initUI() {
    constexpr int inFront = 99;
    AbstractDialog::_initUI();
    const bool isParking = kind_ == ENROLL_PARKING;
    // The tab of the page itself looks selected and can't be pressed, so it never reopens the page
    // it belongs to. Its height puts it in front of the other tab.
    engine::MenuItem* const own = isParking ? btnParking : btnHelp;
    own->setSelected(true);
    own->setEnabled(false);
    own->setZ(inFront);
    helpGroup->setVisible(!isParking);
    parkingGroup->setVisible(isParking);
    btnMine->setVisible(!isParking);
    btnMine2->setVisible(isParking);
    // Hidden until updateView knows whether the player has helped often enough.
    btnGetRewards->setVisible(false);
    list_ = ListLayer::createIn<HelpTableView>(listRect3);
}

void HelpProduceDialog::fetch() {
    help()->sendFetchNeedHelpInfo(kind_);
}

// Free help left never shows below zero: with 5 free and 7 given, both labels say 0 and not -2.
// The reward button needs at least one help given, because a target of 0 would otherwise count as
// reached before the player has done anything.
void HelpProduceDialog::updateView(int given, int rewarded, int free, const std::vector<BegFriend>& friends) {
    for (engine::Label* left : std::initializer_list<engine::Label*>{tfFreeHelpTimes, tfFreeParkingTimes})
        left->setText(std::to_string(std::max(free - given, 0)));
    tfTargetNumber->setText(engine::formatText("%d/%d", {given, rewarded}));
    btnGetRewards->setVisible(given >= 1 && given >= rewarded);
    list_->setData(friends);
}

// Only greys the button out or enables it; whether it is visible is up to updateView. Of several
// items just the first is shown, and with none the icon and the count are cleared so that no
// earlier reward stays.
void HelpProduceDialog::updateReward(bool isTaken, const ItemList& reward) {
    btnGetRewards->setEnabled(!isTaken);
    if (reward.wNumber) {
        reward_.show(rewardIconHolder, reward.astItem[0].iItemID);
        tfRewardsValue->setText(engine::formatText("+%d", {reward.astItem[0].iItemNumber}));
    } else {
        reward_.clear();
        tfRewardsValue->setText("");
    }
}

// The tag has to be set first, because showNewHelpDlg opens whichever page was noted last.
void HelpProduceDialog::_onClickMenuItem(engine::Node* tab) {
    const bool isParking = tab == btnParking;
    help()->setNewHelpDialogTag(isParking ? ENROLL_PARKING : ENROLL_PRODUCE);
    help()->showNewHelpDlg();
}

void HelpProduceDialog::_onPressReward() {
    help()->sendGetReward(kind_);
}

void HelpProduceDialog::_onPressNeedHelp() {
    help()->showHelpFeedbackDialog(kind_);
}

// Allows one refresh per pause. After one at 10000, a press at 11999 only brings the message,
// while one at 12000 goes through. A refused press doesn't prolong the wait, since mayRefresh_
// moves only when a request is sent.
void HelpProduceDialog::_onPressRefresh() {
    constexpr int tooSoon = 394, pause = 2000;
    const int64_t now = engine::Clock::steady();
    if (now < mayRefresh_) return tell(tooSoon);
    mayRefresh_ = now + pause;
    help()->sendRefreshHelpInfo(kind_);
}
