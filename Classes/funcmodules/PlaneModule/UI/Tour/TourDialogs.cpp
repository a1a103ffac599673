/*
 * Implements three small windows around tours: the notice that the terminal is open, the entry of
 * a flight's code, and the view of a friend's flight. The code window sends one of two requests,
 * depending on whether the player sets a code or enters one. The view of a flight keeps only the
 * flight's number and looks the record up anew for each redraw and press, since the record may
 * change or go while the window is open. Its showDialog has to check the record first, because
 * _beforeShow uses it without a check.
 */
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourDialogs.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/PlaneConfigData.h"

// Adds no members or buttons of its own; what the window reacts to comes from
// AbstractDialog::layout.
const LayoutBinding TourOpenDialog::layout{
    "panelTourOpenLayer", "UI/Panel/panelLevelUp/panelTourOpen.ccbi", {}, {}, &AbstractDialog::layout};

void TourOpenDialog::_beforeShow() {
    SoundManager::GetInstance()->PlayEffect("sound/MallOpen.mp3", false);
}

// --- The code.

void TourPasswordDialog::showDialogEx(bool own, int password, uint64_t owner, uint32_t planeIndex) {
    // Stored before the window opens, so that _onPressOk knows which plane the code is for.
    plane_ = planeIndex;
    showDialog(own, password, owner);
}

void TourPasswordDialog::__updateView() {
    tfInfo->setText(gameText(setMode ? texts::chooseCode : texts::enterCode));
}

void TourPasswordDialog::_onPressOk(engine::Node*, unsigned) {
    // Without a number nothing is sent, and the window stays open for another try.
    if (!hasNumber()) return;
    // The code travels as 16 bits, so the number has to lie between 0 and 65535 to arrive
    // unchanged.
    const uint16_t code = static_cast<uint16_t>(number);
    // In setMode the player fixes the code of the plane; otherwise the number is the code with
    // which the player applies to help that plane.
    if (setMode) {
        planes()->sendSetFlightPasswordReq(plane_, code);
    } else {
        planes()->sendApplyHelpReq(plane_, code);
    }
    // Closes at once, without waiting for an answer to the request.
    show(false);
}

// --- A friend's plane.

using Info = TourPlaneInfoDialog;
const LayoutBinding Info::layout{
    "panelAirport_TourPlaneInfoLayer",
    "UI/Airport/panelAirport_TourPlaneInfo.ccbi",
    {member<&Info::tfName>("tfName"), member<&Info::tfLevel>("tfLevel"),
     member<&Info::tfPlaneLevel>("tfPlaneLevel"), member<&Info::tfLeftTime>("tfLeftTime"),
     member<&Info::tfPlayerName1>("tfPlayerName1"), member<&Info::tfPlayerName2>("tfPlayerName2"),
     member<&Info::spIcon>("spIcon"), member<&Info::ndTime>("ndTime"), member<&Info::tfStateBoard>("tfStateBoard"),
     member<&Info::tfStateAward>("tfStateAward"), member<&Info::avatarHolder1>("avatarHolder1"),
     member<&Info::avatarHolder2>("avatarHolder2"), member<&Info::vipShellHolder1>("vipShellHolder1"),
     member<&Info::vipShellHolder2>("vipShellHolder2"), member<&Info::btnInfoTip>("btnInfoTip")},
    {button<&Info::pressAvata>("pressAvata"), button<&Info::pressInfoTip>("pressInfoTip")},
    &AbstractDialog::layout};

// Opens the window only if the flight has a record and its plane is known at that level. Otherwise
// nothing appears, and _beforeShow never meets a missing record by this way.
void Info::showDialog(uint32_t flight) {
    flight_ = flight;
    const auto* record = tours()->getAirFlightData(flight);
    if (record && vehicleFacts(static_cast<int>(record->dwPlaneID), record->wPlaneLevel).isKnown) show(true);
}

void Info::_beforeShow() {
    constexpr float second = 1;
    const auto& flight = *tours()->getAirFlightData(flight_);
    const int id = static_cast<int>(flight.dwPlaneID);
    const VehicleFacts facts = vehicleFacts(id, flight.wPlaneLevel);
    VehicleImage::createIn(spIcon)->show(id, flight.wPlaneLevel);
    tfName->setText(facts.name);
    tfLevel->setText(facts.letter);
    tfPlaneLevel->setText(std::to_string(flight.wPlaneLevel));
    // Fills in the time at once instead of leaving it to the first tick of the countdown.
    showTime();
    schedule(
        "countdown", [this](float) { showTime(); }, second);
    const FacePlaces places[] = {
        {.head = avatarHolder1, .vipFrame = vipShellHolder1, .name = tfPlayerName1, .shortensName = true},
        {.head = avatarHolder2, .vipFrame = vipShellHolder2, .name = tfPlayerName2, .shortensName = true}};
    // Helpers fill the places from the front. With bHelperNumer 1, the first place shows
    // friendUid[0], while the second is hidden and gets 0, so no entry beyond the helpers is read.
    for (int i = 0; i < 2; ++i) {
        const bool hasHelped = i < flight.bHelperNumer;
        places[i].head->setVisible(hasHelped);
        helpers_[i].show(hasHelped ? flight.friendUid[i] : 0, places[i]);
    }
}

// Shows one of three states: the time while some is left, then the award if the flight has a
// point, or boarding if dwPointID is 0. With 90 seconds left only ndTime is visible; with 0 left
// and point 5, only tfStateAward. A record that is gone counts as no time left and hides all
// three.
void Info::showTime() {
    const auto* flight = tours()->getAirFlightData(flight_);
    const int left = flight ? flight->left.left() : 0;
    tfLeftTime->setText(PelkoUtil::toHHMMSS(left));
    ndTime->setVisible(left);
    tfStateAward->setVisible(!left && flight && flight->dwPointID);
    tfStateBoard->setVisible(!left && flight && !flight->dwPointID);
}

// The tip from pressInfoTip is opened through the manager, so it is closed here lest it outlast
// the window.
void Info::_beforeClose() {
    planes()->closePlaneInfoTip();
}

void Info::pressAvata(engine::Node* sender, unsigned) {
    const auto* flight = tours()->getAirFlightData(flight_);
    // The tags count the avatars from 1: tag 2 reads friendUid[1], and only if there are two
    // helpers. Any other tag opens nothing.
    const int number = sender->tag();
    if (flight && number >= 1 && number <= flight->bHelperNumer)
        profiles()->ShowStrangerInfoDialog(true, flight->friendUid[number - 1]);
}

// A visitor isn't told the plane's experience: the tip shows its level as complete.
void Info::pressInfoTip() {
    const auto* flight = tours()->getAirFlightData(flight_);
    if (!flight) return;
    // The level's row is found through the plane's grade, and its dwNeedExp stands in for the
    // experience. If either row is missing, no tip opens.
    const auto& tables = config<PlaneConfigData>();
    const auto* quality = tables.getQualityCfgByID(static_cast<int>(flight->dwPlaneID));
    const auto* level = quality ? tables.getLevelCfgByID(quality->dwGrade, flight->wPlaneLevel) : nullptr;
    if (level)
        planes()->showPlaneInfoTip(btnInfoTip->toWorld(engine::Point{}), flight->dwPlaneID, flight->wPlaneLevel,
                                   static_cast<uint32_t>(level->dwNeedExp));
}
