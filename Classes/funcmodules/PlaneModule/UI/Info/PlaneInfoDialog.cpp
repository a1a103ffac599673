#include "Classes/funcmodules/PlaneModule/UI/Info/PlaneInfoDialog.h"

#include <utility>

#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/TimerManager.h"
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

using engine::formatText;
using PelkoProtocol::Apron;

namespace {

bool isAtHome() {
    return DataManager::getInstance()->isAtHome();
}
const tagPlaneQuality_Client* qualityOf(const Apron& apron) {
    return config<PlaneConfigData>().getQualityCfgByID(static_cast<int>(apron.dwPlaneID));
}
int seatsOf(const Apron& apron) {
    const auto* quality = qualityOf(apron);
    return quality ? quality->dwSeatNum : 0;
}

void ask(int question, std::function<void()> yes) {
    const auto answer = [yes = std::move(yes)](int result, engine::Object*) {
        if (result == MESSAGE_BOX_OK) yes();
    };
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(gameText(question), answer);
}

}  // namespace

using Dialog = PlaneInfoDialog;
const LayoutBinding Dialog::layout{
    "panelAirport_BoardingLayer",
    "UI/Airport/panelAirport_Boarding.ccbi",
    {member<&Dialog::ListRect>("ListRect"),
     member<&Dialog::thumbHolder>("thumbHolder"),
     member<&Dialog::tfPlaneName>("tfPlaneName"),
     member<&Dialog::tfLevel>("tfLevel"),
     member<&Dialog::tfPlaneLevel>("tfPlaneLevel"),
     member<&Dialog::tfLeftTime>("tfLeftTime"),
     member<&Dialog::tfFreeSeat>("tfFreeSeat"),
     member<&Dialog::tfPassCode>("tfPassCode"),
     member<&Dialog::playerName>("playerName"),
     member<&Dialog::playerName2>("playerName2"),
     member<&Dialog::tfVisitorLevel>("tfVisitorLevel"),
     member<&Dialog::tfVisitorLevel2>("tfVisitorLevel2"),
     member<&Dialog::barBg>("barBg"),
     member<&Dialog::barYellow>("barYellow"),
     member<&Dialog::avatarHolder>("avatarHolder"),
     member<&Dialog::vipShellHolder>("vipShellHolder"),
     member<&Dialog::avatarHolder2>("avatarHolder2"),
     member<&Dialog::vipShellHolder2>("vipShellHolder2"),
     member<&Dialog::OwnerGroup>("OwnerGroup"),
     member<&Dialog::OtherGroup>("OtherGroup"),
     member<&Dialog::PlaneOwerGroup>("PlaneOwerGroup"),
     member<&Dialog::BoardingCompleteGroup>("BoardingCompleteGroup"),
     member<&Dialog::BoardingInfoGroup>("BoardingInfoGroup"),
     member<&Dialog::ownerOptionGroup>("ownerOptionGroup"),
     member<&Dialog::iconTimesOut>("iconTimesOut"),
     member<&Dialog::iconTodayDone>("iconTodayDone"),
     member<&Dialog::iconFull>("iconFull"),
     member<&Dialog::icon1>("icon1"),
     member<&Dialog::icon2>("icon2"),
     member<&Dialog::icon3>("icon3"),
     member<&Dialog::icon4>("icon4"),
     member<&Dialog::tfValue1>("tfValue1"),
     member<&Dialog::tfValue2>("tfValue2"),
     member<&Dialog::tfValue3>("tfValue3"),
     member<&Dialog::tfValue4>("tfValue4"),
     member<&Dialog::btnInfoTip>("btnInfoTip"),
     member<&Dialog::btnBoard>("btnBoard"),
     member<&Dialog::btnPassengerEdit>("btnPassengerEdit"),
     member<&Dialog::btnPassengerEditDone>("btnPassengerEditDone"),
     member<&Dialog::btnPCDel>("btnPCDel"),
     member<&Dialog::btnPCSet>("btnPCSet"),
     member<&Dialog::btnRewards>("btnRewards"),
     member<&Dialog::btnHelp>("btnHelp")},
    {button<&Dialog::pressInfoTip>("pressInfoTip"), button<&Dialog::pressHelp>("pressHelp"),
     button<&Dialog::pressBoard>("pressBoard"), button<&Dialog::pressPCSet>("pressPCSet"),
     button<&Dialog::pressPCDel>("pressPCDel"), button<&Dialog::pressPassengerEdit>("pressPassengerEdit"),
     button<&Dialog::pressPassengerEditDone>("pressPassengerEditDone"),
     button<&Dialog::pressSendBack>("pressSendBack"), button<&Dialog::pressCallBack>("pressCallBack"),
     button<&Dialog::pressAvatar>("pressAvatar"), button<&Dialog::pressRewards>("pressRewards")},
    &AbstractDialog::layout};

const Apron* Dialog::apron() const {
    const Apron* apron = planes()->GetApronData()->getApronData(position_);
    const bool isSamePlane = apron && apron->ullOwnerID == owner_ && apron->dwPlaneIdx == plane_;
    return isSamePlane && owner_ ? apron : nullptr;
}

void Dialog::showDialog(int position) {
    const Apron* record = planes()->GetApronData()->getApronData(position);
    position_ = position;
    owner_ = record ? record->ullOwnerID : 0;
    plane_ = record ? record->dwPlaneIdx : 0;
    const Apron* apron = this->apron();
    const VehicleFacts facts =
        apron ? vehicleFacts(static_cast<int>(apron->dwPlaneID), apron->wPlaneLevel) : VehicleFacts{};
    if (facts.isKnown) show(true);
}

void Dialog::_initUI() {
    AbstractDialog::_initUI();
    seats_ = ListLayer::createIn<PlanePassengerTableView>(ListRect);
}

void Dialog::_beforeShow() {
    constexpr int tickTime = 200;
    AbstractDialog::_beforeShow();
    const Apron& apron = *this->apron();
    showPlane(apron);
    showGroups(apron);
    showTime(apron);
    setEditing(false);
    updatePassword();
    updatePassenger();
    planeOwner_.show(
        apron.ullOwnerID,
        {.head = avatarHolder, .vipFrame = vipShellHolder, .name = playerName, .level = tfVisitorLevel});
    townOwner_.show(
        DataManager::getInstance()->getCurrentUid(),
        {.head = avatarHolder2, .vipFrame = vipShellHolder2, .name = playerName2, .level = tfVisitorLevel2});
    // Their order depends on who they are.
    EventDispacher::getInstance()->addEvent(this, &Dialog::passengersKnown, "hasfetchsnapinfo");
    FriendsMgr::GetInstance()->SendSnapRequest({apron.planeMember, apron.planeMember + apron.wNumber});
    timer_ = TimerManager::getInstance()->registerTimer(tickTime, this, &Dialog::tick, nullptr, 0);
}

void Dialog::_beforeClose() {
    TimerManager::getInstance()->removeTimer(std::exchange(timer_, -1));
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    planes()->closePlaneInfoTip();
    AbstractDialog::_beforeClose();
}

// --- What it shows.

void Dialog::showPlane(const Apron& apron) {
    const int id = static_cast<int>(apron.dwPlaneID);
    const VehicleFacts facts = vehicleFacts(id, apron.wPlaneLevel, apron.dwPlaneExp);
    VehicleImage::createIn(thumbHolder)->show(id, apron.wPlaneLevel);
    tfPlaneName->setText(facts.name);
    tfLevel->setText(facts.letter);
    tfPlaneLevel->setText(std::to_string(apron.wPlaneLevel));
    engine::ProgressBar::replace(barYellow, barBg)
        ->setPercentage(apron.wPlaneLevel < facts.top ? facts.levelShare * 100 : 100);
}

void Dialog::showGroups(const Apron& apron) {
    const bool isOwn = apron.ullOwnerID == UserData::g_UserId;
    isOver_ = !apron.dwLeftTime;
    OwnerGroup->setVisible(isAtHome());
    OtherGroup->setVisible(!isAtHome() && !isOwn);
    PlaneOwerGroup->setVisible(!isAtHome() && isOwn);
    ownerOptionGroup->setVisible(!isOver_);
    BoardingInfoGroup->setVisible(!isOver_);
    BoardingCompleteGroup->setVisible(isOver_);
    btnRewards->setVisible(isOver_);
    showBoarding(apron);
}

// Just one of them: a reason why not, or the button.
void Dialog::showBoarding(const Apron& apron) {
    const bool isFull = apron.wNumber >= seatsOf(apron);
    const bool isDone = FriendsMgr::GetInstance()->hasTakenPlane(DataManager::getInstance()->getCurrentUid());
    const bool isLeft = DataManager::getInstance()->getUserData()->getLeftBoardingTimes() > 0;
    iconFull->setVisible(isFull);
    iconTodayDone->setVisible(!isFull && isDone);
    btnBoard->setVisible(!isFull && !isDone && isLeft);
    iconTimesOut->setVisible(!isFull && !isDone && !isLeft);
}

void Dialog::showTime(const Apron& apron) {
    const auto* quality = qualityOf(apron);
    const int64_t stayed = (quality ? quality->dwStayTime : 0) - int64_t{apron.dwLeftTime};
    const PlaneEarnings earned = planeEarnings(static_cast<int>(apron.dwPlaneID), apron.wPlaneLevel, stayed);
    tfLeftTime->setText(PelkoUtil::toHHMMSS(apron.dwLeftTime));
    showEarnings(earned, {{{icon1, tfValue1}, {icon2, tfValue2}, {icon3, tfValue3}, {icon4, tfValue4}}});
}

void Dialog::tick(engine::Object*) {
    const Apron* apron = this->apron();
    if (!apron) return show(false);
    showTime(*apron);
    if (apron->dwLeftTime || isOver_) return;
    setEditing(false);  // the button that ends it goes
    showGroups(*apron);
}

void Dialog::updatePassword() {
    const Apron* apron = this->apron();
    const int code = apron && isAtHome() ? apron->wPassward : 0;
    tfPassCode->setText(code ? std::to_string(code) : "");
    btnPCSet->setVisible(!code);
    btnPCDel->setVisible(code);
}

void Dialog::updatePassenger() {
    const Apron* apron = this->apron();
    if (!apron) return;
    const int seats = seatsOf(*apron);
    tfFreeSeat->setText(formatText("%d/%d", {std::max(seats - apron->wNumber, 0), seats}));
    seats_->setData(*apron, seats);
    setEditing(btnPassengerEditDone->visible() && apron->wNumber);
}

void Dialog::setEditing(bool isEditing) {
    const Apron* apron = this->apron();
    btnPassengerEditDone->setVisible(isEditing);
    btnPassengerEdit->setVisible(!isEditing && apron && apron->wNumber);
    seats_->setEditFlag(isEditing);
}

// --- What can be done.

void Dialog::pressInfoTip() {
    if (const Apron* apron = this->apron())
        planes()->showPlaneInfoTip(btnInfoTip->toWorld(engine::Point{}), apron->dwPlaneID, apron->wPlaneLevel,
                                   apron->dwPlaneExp);
}

void Dialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int forVisitors = 508, forOwners = 509;
    UIUtil::PressHelp(sender, event, isAtHome() ? forOwners : forVisitors, btnHelp, engine::Align::left, -20);
}

void Dialog::pressBoard() {
    const Apron* apron = this->apron();
    if (!apron) return;
    if (apron->wPassward) return planes()->showPlanePasswordDialog(apron->wPosID);
    planes()->sendAirApplyJoinReq(apron->wPosID, 0);
}

void Dialog::pressPCSet() {
    planes()->showPlanePasswordDialog(static_cast<uint16_t>(position_));
}

void Dialog::pressPCDel() {
    planes()->sendCancelAirPasswordReq(static_cast<uint16_t>(position_));
}

void Dialog::pressSendBack() {
    constexpr int question = 513;
    ask(question, [this] {
        if (const Apron* apron = this->apron()) planes()->sendPlaneExpelReq(apron->wPosID);
    });
}

void Dialog::pressCallBack() {
    constexpr int question = 512;
    if (const Apron* apron = this->apron())
        ask(question, [plane = apron->dwPlaneIdx] { planes()->sendPlaneBackhomeReq(plane); });
}

void Dialog::pressAvatar() {
    if (const Apron* apron = this->apron())
        PersonalMgr::getInstance()->ShowStrangerInfoDialog(true, apron->ullOwnerID);
}

void Dialog::pressRewards() {
    planes()->sendPlaneFetchProfitReq(static_cast<uint16_t>(position_));
}
