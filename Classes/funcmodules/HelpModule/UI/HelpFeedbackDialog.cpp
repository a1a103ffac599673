/*
 * Lists who has helped the player with one kind of help, and lets him ask his friends again once a
 * waiting time is over. showDialog fixes the kind, fetch asks HelpMgr for the helpers, and the two
 * updateDialog overloads take in the answers. Both of them end in wait, which starts the
 * countdown; from then on showTime switches between the ask button and the clock at each tick
 * until nothing is left.
 */
#include "Classes/funcmodules/HelpModule/UI/HelpFeedbackDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ParkingConfigData.h"

using namespace PelkoProtocol;

// --- A helper.

const LayoutBinding FeedbackItem::layout{
    "panelHelpNew_itemLayer",
    "UI/Panel/panelHelpNew/panelHelpNew_item.ccbi",
    {member<&FeedbackItem::avatarHolder>("avatarHolder"), member<&FeedbackItem::vipShellHolder>("vipShellHolder"),
     member<&FeedbackItem::tfName>("tfName"), member<&FeedbackItem::tfInfo>("tfInfo"),
     member<&FeedbackItem::btnAdd>("btnAdd")},
    {button<&FeedbackItem::_onPressAddFriend>("pressAddFriend")}};

// The value of a helper is looked up among both cars and buildings, and the car wins if both
// tables know it. If neither does, the text is set to empty, so the cell never shows words that
// don't belong to this helper.
void FeedbackItem::setData(const BegRspInfo& helper) {
    constexpr int withCar = 374, withBuilding = 375;
    uid_ = helper.ullUid;
    face_.show(uid_, {.head = avatarHolder, .vipFrame = vipShellHolder, .name = tfName}, true);
    const auto* car = config<ParkingConfigData>().getCarConfigByID(helper.iValue);
    const auto* building = config<BuildingConfigData>().findBuilding(helper.iValue);
    tfInfo->setText(car        ? gameText(withCar, {car->szName})
                    : building ? gameText(withBuilding, {inSentence(building->szName)})
                               : "");
    // Only somebody who isn't a friend yet gets the button.
    btnAdd->setVisible(!friends()->IsMyFriend(uid_));
}

// Sends no request by itself: it opens the profile of the helper whom setData stored last.
void FeedbackItem::_onPressAddFriend() {
    profiles()->ShowStrangerInfoDialog(true, uid_);
}

bool FeedbackTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {690, 110}, .direction = engine::Direction::vertical, .grid = false});
}

// --- The window.

const LayoutBinding HelpFeedbackDialog::layout{
    "panelHelpNew_layer",
    "UI/Panel/panelHelpNew/panelHelpNew.ccbi",
    {member<&HelpFeedbackDialog::logHolder>("logHolder"), member<&HelpFeedbackDialog::btnGroup>("btnGroup"),
     member<&HelpFeedbackDialog::timeGroup>("timeGroup"), member<&HelpFeedbackDialog::titleHelp>("titleHelp"),
     member<&HelpFeedbackDialog::titleParking>("titleParking"),
     member<&HelpFeedbackDialog::iconBtnHelp>("iconBtnHelp"),
     member<&HelpFeedbackDialog::iconBtnParking>("iconBtnParking"),
     member<&HelpFeedbackDialog::tfLeftTime_help>("tfLeftTime_help"),
     member<&HelpFeedbackDialog::tfLeftTime_parking>("tfLeftTime_parking"),
     member<&HelpFeedbackDialog::infoHelpGroup>("infoHelpGroup"),
     member<&HelpFeedbackDialog::infoParkGroup>("infoParkGroup"),
     member<&HelpFeedbackDialog::tfDefault_help>("tfDefault_help"),
     member<&HelpFeedbackDialog::tfNo_help>("tfNo_help"),
     member<&HelpFeedbackDialog::tfDefault_parking>("tfDefault_parking"),
     member<&HelpFeedbackDialog::tfNo_parking>("tfNo_parking"),
     member<&HelpFeedbackDialog::tfCostValue>("tfCostValue"), member<&HelpFeedbackDialog::iconCost>("iconCost"),
     member<&HelpFeedbackDialog::tfTime>("tfTime"), member<&HelpFeedbackDialog::btnHelp>("btnHelp")},
    {button<&HelpFeedbackDialog::_onPressNeedHelp>("pressHelpNew"),
     button<&HelpFeedbackDialog::_onPressHelpTip>("pressHelp")},
    &AbstractDialog::layout};

// The four groups stay hidden until an answer has come, since only then is it known whether the
// player has to wait and whether anybody has helped.
void HelpFeedbackDialog::_initUI() {
    AbstractDialog::_initUI();
    for (engine::Node* node :
         std::initializer_list<engine::Node*>{btnGroup, timeGroup, infoHelpGroup, infoParkGroup})
        node->setVisible(false);
    // The title is chosen here and nowhere else, from the value kind_ has at this moment.
    titleHelp->setVisible(!isParking());
    titleParking->setVisible(isParking());
    list_ = ListLayer::createIn<FeedbackTableView>(logHolder);
}

// An open window ignores the call. Otherwise kind_ would change under a title and a list that
// belong to the other kind. It must be set before show, because building the window and fetching
// both read it.
void HelpFeedbackDialog::showDialog(int kind) {
    if (isShowing()) return;
    kind_ = kind;
    show(true);
}

void HelpFeedbackDialog::fetch() {
    help()->sendFetchHelpReplistInfo(kind_);
}

// The timer calls showTime on this window, so it must not go on ticking once the window closes.
void HelpFeedbackDialog::_beforeClose() {
    timer_.stop();
}

// Answer to fetch: fills in the price, the helpers and the time left. Only the first iNumber
// entries of the array count; with 0 the list is empty and the text takes its place.
void HelpFeedbackDialog::updateDialog(const BegRspListRsp& answer) {
    constexpr int letterStyle = 1;
    tfCostValue->setText(std::to_string(answer.iCost));
    iconCost->setText(PelkoUtil::getAttrIconByPayType(answer.iCostType, letterStyle));
    list_->renewData({answer.astBegRsp, answer.astBegRsp + answer.iNumber});
    showInfo(answer.iNumber < 1);
    wait(answer.dwRemTime);
}

// Answer to a request for help. It hides the list even if helpers were on show, and leaves the
// price as the last list answer set it.
void HelpFeedbackDialog::updateDialog(const BegAskToRsp& answer) {
    showInfo(true);
    wait(answer.dwRemTime);
}

// While nobody has helped yet, and once he has asked for help, a text stands in place of the list.
void HelpFeedbackDialog::showInfo(bool isEmpty) {
    // At most one of the three is visible: with helpers the list, without them the text of the
    // window's own kind.
    list_->setVisible(!isEmpty);
    infoHelpGroup->setVisible(isEmpty && !isParking());
    infoParkGroup->setVisible(isEmpty && isParking());
}

// Can be called again while a countdown runs: the old timer is stopped first, so that only one
// ticks. pause_ has to start before showTime reads it. With 0 seconds no timer starts, and the
// direct call to showTime brings up the button at once.
void HelpFeedbackDialog::wait(uint32_t seconds) {
    constexpr int tickTime = 200;  // ms: short, so that the clock doesn't skip a second
    pause_.start(static_cast<int>(seconds));
    timer_.stop();
    if (seconds) timer_.every(tickTime, {this, &HelpFeedbackDialog::showTime});
    showTime();
}

// Everything here follows from the seconds left. With 90 left the clock and the texts for "asked"
// are visible; with 0 they give way to the button and the default texts.
void HelpFeedbackDialog::showTime() {
    const int left = pause_.left();
    btnGroup->setVisible(!left);
    iconBtnHelp->setVisible(!isParking());
    iconBtnParking->setVisible(isParking());
    timeGroup->setVisible(left);
    tfLeftTime_help->setVisible(!isParking());
    tfLeftTime_parking->setVisible(isParking());
    for (engine::Node* notAsked : std::initializer_list<engine::Node*>{tfDefault_help, tfDefault_parking})
        notAsked->setVisible(!left);
    for (engine::Node* asked : std::initializer_list<engine::Node*>{tfNo_help, tfNo_parking})
        asked->setVisible(left);
    tfTime->setText(PelkoUtil::toHHMMSS(left));
    // The countdown ends itself here; the window stays open with its button until wait starts
    // another one.
    if (!left) timer_.stop();
}

// Changes nothing on screen. The button gives way to the clock only when the answer reaches
// updateDialog with time left to wait.
void HelpFeedbackDialog::_onPressNeedHelp() {
    help()->sendAskForHelp(kind_);
}

void HelpFeedbackDialog::_onPressHelpTip() {
    constexpr int aboutProduction = 381, aboutParking = 382;
    DefaultTipR::getInstance()->show(gameText(isParking() ? aboutParking : aboutProduction), btnHelp, 304,
                                     engine::Align::left, -20);
}
