/*
 * Shows one plane on an apron of the town on screen and sends the player's requests about it.
 * showDialog remembers the position and which plane stands there; later steps fetch the record
 * again through apron(), which gives null once that plane has gone. _beforeShow fills the whole
 * dialog and starts a timer, whose tick renews time and earnings, switches to the finished view
 * when no time is left, and closes the dialog when the plane is gone. updatePassword and
 * updatePassenger bring in other changes while it is open.
 */
#include "Classes/funcmodules/PlaneModule/UI/Info/PlaneInfoDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PlaneModule/UI/EarningsView.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

using engine::formatText;
using PelkoProtocol::Apron;

namespace {

// Null if the configuration doesn't know the plane, so callers have to test it.
const tagPlaneQuality_Client* qualityOf(const Apron& apron) {
    return config<PlaneConfigData>().getQualityCfgByID(static_cast<int>(apron.dwPlaneID));
}
int seatsOf(const Apron& apron) {
    const auto* quality = qualityOf(apron);
    // With 0 seats for an unknown plane, showBoarding takes it as full and offers no boarding.
    return quality ? quality->dwSeatNum : 0;
}

}  // namespace

const LayoutBinding PlaneInfoDialog::layout{
    "panelAirport_BoardingLayer",
    "UI/Airport/panelAirport_Boarding.ccbi",
    {member<&PlaneInfoDialog::ListRect>("ListRect"),
     member<&PlaneInfoDialog::thumbHolder>("thumbHolder"),
     member<&PlaneInfoDialog::tfPlaneName>("tfPlaneName"),
     member<&PlaneInfoDialog::tfLevel>("tfLevel"),
     member<&PlaneInfoDialog::tfPlaneLevel>("tfPlaneLevel"),
     member<&PlaneInfoDialog::tfLeftTime>("tfLeftTime"),
     member<&PlaneInfoDialog::tfFreeSeat>("tfFreeSeat"),
     member<&PlaneInfoDialog::tfPassCode>("tfPassCode"),
     member<&PlaneInfoDialog::playerName>("playerName"),
     member<&PlaneInfoDialog::playerName2>("playerName2"),
     member<&PlaneInfoDialog::tfVisitorLevel>("tfVisitorLevel"),
     member<&PlaneInfoDialog::tfVisitorLevel2>("tfVisitorLevel2"),
     member<&PlaneInfoDialog::barBg>("barBg"),
     member<&PlaneInfoDialog::barYellow>("barYellow"),
     member<&PlaneInfoDialog::avatarHolder>("avatarHolder"),
     member<&PlaneInfoDialog::vipShellHolder>("vipShellHolder"),
     member<&PlaneInfoDialog::avatarHolder2>("avatarHolder2"),
     member<&PlaneInfoDialog::vipShellHolder2>("vipShellHolder2"),
     member<&PlaneInfoDialog::OwnerGroup>("OwnerGroup"),
     member<&PlaneInfoDialog::OtherGroup>("OtherGroup"),
     member<&PlaneInfoDialog::PlaneOwerGroup>("PlaneOwerGroup"),
     member<&PlaneInfoDialog::BoardingCompleteGroup>("BoardingCompleteGroup"),
     member<&PlaneInfoDialog::BoardingInfoGroup>("BoardingInfoGroup"),
     member<&PlaneInfoDialog::ownerOptionGroup>("ownerOptionGroup"),
     member<&PlaneInfoDialog::iconTimesOut>("iconTimesOut"),
     member<&PlaneInfoDialog::iconTodayDone>("iconTodayDone"),
     member<&PlaneInfoDialog::iconFull>("iconFull"),
     member<&PlaneInfoDialog::icon1>("icon1"),
     member<&PlaneInfoDialog::icon2>("icon2"),
     member<&PlaneInfoDialog::icon3>("icon3"),
     member<&PlaneInfoDialog::icon4>("icon4"),
     member<&PlaneInfoDialog::tfValue1>("tfValue1"),
     member<&PlaneInfoDialog::tfValue2>("tfValue2"),
     member<&PlaneInfoDialog::tfValue3>("tfValue3"),
     member<&PlaneInfoDialog::tfValue4>("tfValue4"),
     member<&PlaneInfoDialog::btnInfoTip>("btnInfoTip"),
     member<&PlaneInfoDialog::btnBoard>("btnBoard"),
     member<&PlaneInfoDialog::btnPassengerEdit>("btnPassengerEdit"),
     member<&PlaneInfoDialog::btnPassengerEditDone>("btnPassengerEditDone"),
     member<&PlaneInfoDialog::btnPCDel>("btnPCDel"),
     member<&PlaneInfoDialog::btnPCSet>("btnPCSet"),
     member<&PlaneInfoDialog::btnRewards>("btnRewards"),
     member<&PlaneInfoDialog::btnHelp>("btnHelp"),
     extraMember<&PlaneInfoDialog::btnPlayerInfo>("btnPlayerInfo")},
    {button<&PlaneInfoDialog::pressInfoTip>("pressInfoTip"), button<&PlaneInfoDialog::pressHelp>("pressHelp"),
     button<&PlaneInfoDialog::pressBoard>("pressBoard"), button<&PlaneInfoDialog::pressPCSet>("pressPCSet"),
     button<&PlaneInfoDialog::pressPCDel>("pressPCDel"),
     button<&PlaneInfoDialog::pressPassengerEdit>("pressPassengerEdit"),
     button<&PlaneInfoDialog::pressPassengerEditDone>("pressPassengerEditDone"),
     button<&PlaneInfoDialog::pressSendBack>("pressSendBack"),
     button<&PlaneInfoDialog::pressCallBack>("pressCallBack"),
     button<&PlaneInfoDialog::pressAvatar>("pressAvatar"), button<&PlaneInfoDialog::pressRewards>("pressRewards")},
    &AbstractDialog::layout};

// Looks the record up anew on each call instead of keeping a pointer. Position alone isn't enough:
// another plane may have landed there, so owner and plane index must match as well. The result is
// meant for use at once, not for keeping.
const Apron* PlaneInfoDialog::apron() const {
    const Apron* apron = planes()->GetApronData()->getApronData(position_);
    const bool isSamePlane = apron && apron->ullOwnerID == owner_ && apron->dwPlaneIdx == plane_;
    // Owner 0 means that no plane was found. Without this test, an apron record with owner 0 and
    // plane index 0 would match the zeros that showDialog stores and pass for a plane.
    return isSamePlane && owner_ ? apron : nullptr;
}

void PlaneInfoDialog::showDialog(int position) {
    const Apron* record = planes()->GetApronData()->getApronData(position);
    // Position, owner and plane have to be set before apron() is called, as it compares the record
    // with all three.
    position_ = position;
    owner_ = record ? record->ullOwnerID : 0;
    plane_ = record ? record->dwPlaneIdx : 0;
    const Apron* apron = this->apron();
    const VehicleFacts facts =
        apron ? vehicleFacts(static_cast<int>(apron->dwPlaneID), apron->wPlaneLevel) : VehicleFacts{};
    // A plane whose facts aren't known doesn't open the dialog. The call comes last because
    // _beforeShow reads the three fields set above.
    if (facts.isKnown) show(true);
}

void PlaneInfoDialog::_initUI() {
    AbstractDialog::_initUI();
    seats_ = ListLayer::createIn<PlanePassengerTableView>(ListRect);
}

void PlaneInfoDialog::_beforeShow() {
    constexpr int tickTime = 200;
    // Dereferenced without a test, so showDialog must have set the position and the plane before
    // the dialog is shown.
    const Apron& apron = *this->apron();
    showPlane(apron);
    showGroups(apron);
    showTime(apron);
    // Must come before updatePassenger, which reads the edit mode back from a button. Otherwise a
    // dialog closed while editing would open again in that mode.
    setEditing(false);
    updatePassword();
    updatePassenger();
    planeOwner_.show(apron.ullOwnerID, {.head = avatarHolder,
                                        .vipFrame = vipShellHolder,
                                        .name = playerName,
                                        .shortensName = true,
                                        .level = tfVisitorLevel});
    // This is the player whose town is on screen, while planeOwner_ is the one whose plane stands
    // there. The two differ when a plane visits another town.
    townOwner_.show(DataManager::getInstance()->getCurrentUid(), {.head = avatarHolder2,
                                                                  .vipFrame = vipShellHolder2,
                                                                  .name = playerName2,
                                                                  .shortensName = true,
                                                                  .level = tfVisitorLevel2});
    // Passengers are sorted by VIP level and level, which the server has to tell first.
    EventDispacher::getInstance()->addEvent(this, &PlaneInfoDialog::passengersKnown, "hasfetchsnapinfo");
    // Sent only after the listener is in place, so that even an immediate answer leads to a new
    // sort. Only the first wNumber entries of planeMember are asked for.
    friends()->SendSnapRequest({apron.planeMember, apron.planeMember + apron.wNumber});
    timer_.every(tickTime, {this, &PlaneInfoDialog::tick});
}

void PlaneInfoDialog::_beforeClose() {
    // Undoes what _beforeShow started. A timer left running would go on calling tick for a closed
    // dialog, and the listener would go on sorting its list.
    timer_.stop();
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    planes()->closePlaneInfoTip();
}

// --- What it shows.

void PlaneInfoDialog::showPlane(const Apron& apron) {
    const int id = static_cast<int>(apron.dwPlaneID);
    const VehicleFacts facts = vehicleFacts(id, apron.wPlaneLevel, apron.dwPlaneExp);
    VehicleImage::createIn(thumbHolder)->show(id, apron.wPlaneLevel);
    tfPlaneName->setText(facts.name);
    tfLevel->setText(facts.letter);
    tfPlaneLevel->setText(std::to_string(apron.wPlaneLevel));
    // levelShare is a fraction: 0.4 below the top level gives 40 percent. At the top level there
    // is nothing left to reach, so the bar is full.
    engine::ProgressBar::replace(barYellow, barBg)
        ->setPercentage(apron.wPlaneLevel < facts.top ? facts.levelShare * 100 : 100);
}

void PlaneInfoDialog::showGroups(const Apron& apron) {
    // This is about the plane, whereas isAtHome() is about the town. At home the player sees
    // OwnerGroup, even for a plane of his own. Elsewhere his own plane shows PlaneOwerGroup and a
    // plane of someone else OtherGroup, so just one of the three is visible.
    const bool isOwn = apron.ullOwnerID == UserData::g_UserId;
    // No time left means that the stay is over: the rewards button and BoardingCompleteGroup then
    // replace the boarding information and the owner's options.
    const bool isOver = !apron.dwLeftTime;
    OwnerGroup->setVisible(isAtHome());
    OtherGroup->setVisible(!isAtHome() && !isOwn);
    PlaneOwerGroup->setVisible(!isAtHome() && isOwn);
    ownerOptionGroup->setVisible(!isOver);
    BoardingInfoGroup->setVisible(!isOver);
    BoardingCompleteGroup->setVisible(isOver);
    btnRewards->setVisible(isOver);
    btnPlayerInfo->setVisible(!isOwn);
    showBoarding(apron);
}

// Shows either the button to board the plane, or the reason why the player can't.
void PlaneInfoDialog::showBoarding(const Apron& apron) {
    const bool isFull = apron.wNumber >= seatsOf(apron);
    const bool isDone = friends()->hasTakenPlane(DataManager::getInstance()->getCurrentUid());
    const bool isLeft = player()->getLeftBoardingTimes() > 0;
    // The reasons are ranked so that exactly one of these four is visible: a full plane comes
    // first, then a plane already taken, then no boardings left. If the plane is full and the
    // player has no boardings left either, only iconFull shows.
    iconFull->setVisible(isFull);
    iconTodayDone->setVisible(!isFull && isDone);
    btnBoard->setVisible(!isFull && !isDone && isLeft);
    iconTimesOut->setVisible(!isFull && !isDone && !isLeft);
}

void PlaneInfoDialog::showTime(const Apron& apron) {
    const auto* quality = qualityOf(apron);
    // Time stayed is the whole stay less what is left: a stay of 3600 with 900 left gives 2700.
    // The 64-bit signed type keeps a difference below zero negative instead of letting it wrap
    // round to a huge number.
    const int64_t stayed = (quality ? quality->dwStayTime : 0) - int64_t{apron.dwLeftTime};
    const PlaneEarnings earned =
        planeEarnings(static_cast<int>(apron.dwPlaneID), apron.wPlaneLevel, stayed, config<PlaneConfigData>());
    tfLeftTime->setText(PelkoUtil::toHHMMSS(apron.dwLeftTime));
    showEarnings(earned, {{{icon1, tfValue1}, {icon2, tfValue2}, {icon3, tfValue3}, {icon4, tfValue4}}});
}

// Each call starts from a fresh record, so the time and earnings follow changes to it without any
// message to the dialog.
void PlaneInfoDialog::tick() {
    const Apron* apron = this->apron();
    // The plane has left, or another one stands in its place. The dialog closes rather than show
    // the other plane.
    if (!apron) return show(false);
    showTime(*apron);
    // BoardingCompleteGroup doubles as the mark that the switch has been made, so the groups
    // change once and not on each tick after the stay is over.
    if (apron->dwLeftTime || BoardingCompleteGroup->visible()) return;
    setEditing(false);  // the button that ends editing is about to be hidden
    showGroups(*apron);
}

void PlaneInfoDialog::updatePassword() {
    const Apron* apron = this->apron();
    // 0 stands for no code. A visitor gets 0 too, so the code itself is never shown to him here.
    const int code = apron && isAtHome() ? apron->wPassward : 0;
    tfPassCode->setText(code ? std::to_string(code) : "");
    // One button takes the place of the other: a code can be set when none is shown, and deleted
    // when there is one.
    btnPCSet->setVisible(!code);
    btnPCDel->setVisible(code);
}

void PlaneInfoDialog::updatePassenger() {
    const Apron* apron = this->apron();
    if (!apron) return;
    const int seats = seatsOf(*apron);
    // Free seats out of all seats: 2 passengers on 5 seats give "3/5". The lower limit of 0 avoids
    // a negative number when there are more passengers than known seats.
    tfFreeSeat->setText(formatText("%d/%d", {std::max(seats - apron->wNumber, 0), seats}));
    seats_->setData(*apron, seats);
    // Keeps the edit mode through an update, but ends it when the last passenger has gone. It also
    // brings back the edit button when someone boards an empty plane.
    setEditing(btnPassengerEditDone->visible() && apron->wNumber);
}

void PlaneInfoDialog::setEditing(bool isEditing) {
    const Apron* apron = this->apron();
    // Whether this button is visible is the dialog's own record of the edit mode; updatePassenger
    // reads it. Change the mode through this method, so that both buttons and the list agree.
    btnPassengerEditDone->setVisible(isEditing);
    // Without passengers there is nobody to put off, so neither button is visible outside the edit
    // mode.
    btnPassengerEdit->setVisible(!isEditing && apron && apron->wNumber);
    seats_->setEditFlag(isEditing);
}

// --- Buttons.

void PlaneInfoDialog::pressInfoTip() {
    if (const Apron* apron = this->apron())
        planes()->showPlaneInfoTip(btnInfoTip->toWorld(engine::Point{}), apron->dwPlaneID, apron->wPlaneLevel,
                                   apron->dwPlaneExp);
}

void PlaneInfoDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int forVisitors = 508, forOwners = 509;
    UIUtil::PressHelp(sender, event, isAtHome() ? forOwners : forVisitors, btnHelp, engine::Align::left, -20);
}

void PlaneInfoDialog::pressBoard() {
    const Apron* apron = this->apron();
    if (!apron) return;
    // With a code on the apron, nothing is sent yet: PlanePasswordDialog asks for the code and
    // sends the same request with it. Without one, the request goes out at once with code 0.
    if (apron->wPassward) return planes()->showPlanePasswordDialog(apron->wPosID);
    planes()->sendAirApplyJoinReq(apron->wPosID, 0);
}

void PlaneInfoDialog::pressPCSet() {
    planes()->showPlanePasswordDialog(static_cast<uint16_t>(position_));
}

void PlaneInfoDialog::pressPCDel() {
    planes()->sendCancelAirPasswordReq(static_cast<uint16_t>(position_));
}

void PlaneInfoDialog::pressSendBack() {
    constexpr int question = 513;
    askThen(gameText(question), [this] {
        // Looked up only after the player has agreed. If the plane left while the question was
        // open, nothing is sent, and a plane that landed meanwhile isn't sent away in its place.
        if (const Apron* apron = this->apron()) planes()->sendPlaneExpelReq(apron->wPosID);
    });
}

void PlaneInfoDialog::pressCallBack() {
    constexpr int question = 512;
    // Here the plane's index is taken before the question and copied, so the request still names
    // the same plane, wherever it stands when the player answers.
    if (const Apron* apron = this->apron())
        askThen(gameText(question), [plane = apron->dwPlaneIdx] { planes()->sendPlaneBackhomeReq(plane); });
}

void PlaneInfoDialog::pressAvatar() {
    if (const Apron* apron = this->apron()) profiles()->ShowStrangerInfoDialog(true, apron->ullOwnerID);
}

void PlaneInfoDialog::pressRewards() {
    planes()->sendPlaneFetchProfitReq(static_cast<uint16_t>(position_));
}
