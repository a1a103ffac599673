/*
 * Tells whether the owner of the visited town has been helped and sells one more help for
 * diamonds. Showing the window settles the helped state, while the refresh, which can also be
 * called from outside, renews the price and the number left. A price of 0 serves throughout as the
 * sign that the day's purchases are used up.
 */
#include "Classes/funcmodules/FriendsModule/ui/FriendsBuyHelpDialog.h"

#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/DailyLimits.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/TimesLimitConfigData.h"

const LayoutBinding FriendsBuyHelpDialog::layout{
    "panelHelpInfoLayer",
    "UI/Panel/panelFriend/panelHelpInfo.ccbi",
    {member<&FriendsBuyHelpDialog::money>("money"), member<&FriendsBuyHelpDialog::btnOk>("btnOk"),
     member<&FriendsBuyHelpDialog::btnBuy>("btnBuy"), member<&FriendsBuyHelpDialog::infoToHelp>("infoToHelp"),
     member<&FriendsBuyHelpDialog::infoHelped>("infoHelped"),
     member<&FriendsBuyHelpDialog::infoReachMax>("infoReachMax"),
     extraMember<&FriendsBuyHelpDialog::left>("left")},
    {button<&FriendsBuyHelpDialog::pressBuy>("pressBuy"), button<&FriendsBuyHelpDialog::pressOk>("pressOk")},
    &AbstractDialog::layout};

namespace {

// 0 when no more can be bought today.
int priceOfHelp() {
    // The number already bought picks the price of the next one. With a limit of 5, a count of 2
    // looks up the cost for 2, and a count of 5 gives 0. A negative count is taken as 0.
    const UserData* user = player();
    const int bought = std::max(user->getHelpTimes(), 0);
    if (bought >= user->getTotalHelpBuyTimes()) return 0;
    return config<TimesLimitConfigData>().getCostByTypeAndTimes(dailyLimits::help, bought);
}

}  // namespace

void FriendsBuyHelpDialog::_beforeShow() {
    NoteDialog::_beforeShow();
    const bool isHelped = friends()->hasHelpedByUid(DataManager::getInstance()->getCurrentUid());
    infoHelped->setVisible(isHelped);
    infoToHelp->setVisible(!isHelped);
    RefreshFriendsBuyHelpDialog();
}

void FriendsBuyHelpDialog::RefreshFriendsBuyHelpDialog() {
    // Without a layout the labels and buttons below don't exist yet, so there is nothing to
    // refresh.
    if (!getLayoutRoot()) return;
    const int price = priceOfHelp();
    // The buy button and the notice that the limit is reached exclude each other: any price but 0
    // shows the button.
    btnBuy->setVisible(price);
    infoReachMax->setVisible(!price);
    money->setText(price ? std::to_string(price) : "");
    left->setText(std::to_string(player()->getProduceLeftTimes()));
}

void FriendsBuyHelpDialog::pressBuy() {
    constexpr uint32_t withoutBuilding = UINT32_MAX;
    // The price is worked out again at the press, by the same function that filled the label.
    askForOneMore(texts::askToPay, {BASEINFO_TYPE_DIAMOND, priceOfHelp()},
                  [] { townItems()->sendBuyPruduceTimes(withoutBuilding); });
}
