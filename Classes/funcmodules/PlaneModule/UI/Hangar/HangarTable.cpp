/*
 * Draws a hangar card and carries out its buttons. setData copies the entry, then fills the card
 * either as a plane or as a stack of parts, and the plane's state and quality decide which buttons
 * appear. The presses for level, quality and model don't rely on that copy: they fetch the plane
 * again through freePlane and open a window only if it is free. The others use the copy, mostly
 * just its index.
 */
#include "Classes/funcmodules/PlaneModule/UI/Hangar/HangarTable.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/Texts.h"
#include "data/tables/PlaneConfigData.h"

using engine::formatText;
using PelkoProtocol::Plane;

const LayoutBinding HangarTableItem::layout{
    "panelAirPort_HangarItemLayer",
    "UI/Airport/panelAirport_HangarItem.ccbi",
    {member<&HangarTableItem::name>("name"),
     member<&HangarTableItem::tfLevel>("tfLevel"),
     member<&HangarTableItem::tfPlaneLevel>("tfPlaneLevel"),
     member<&HangarTableItem::tfExp>("tfExp"),
     member<&HangarTableItem::tfNumber>("tfNumber"),
     member<&HangarTableItem::thumbHolder>("thumbHolder"),
     member<&HangarTableItem::barBg>("barBg"),
     member<&HangarTableItem::barYellow>("barYellow"),
     member<&HangarTableItem::tfStateFree>("tfStateFree"),
     member<&HangarTableItem::tfStateReady>("tfStateReady"),
     member<&HangarTableItem::tfStateBoard>("tfStateBoard"),
     member<&HangarTableItem::tfStateFlight>("tfStateFlight"),
     member<&HangarTableItem::tfStateAward>("tfStateAward"),
     member<&HangarTableItem::innerBgPort>("innerBgPort"),
     member<&HangarTableItem::planeLvGroup>("planeLvGroup"),
     member<&HangarTableItem::infoHolder>("infoHolder"),
     member<&HangarTableItem::materialInfoGroup>("materialInfoGroup"),
     member<&HangarTableItem::iconMaxLevel>("iconMaxLevel"),
     member<&HangarTableItem::btnGo>("btnGo"),
     member<&HangarTableItem::btnUpgrade>("btnUpgrade"),
     member<&HangarTableItem::btnLevelUp>("btnLevelUp"),
     member<&HangarTableItem::btnInfoTip>("btnInfoTip"),
     member<&HangarTableItem::btnTour>("btnTour"),
     member<&HangarTableItem::btnBack>("btnBack")},
    {button<&HangarTableItem::pressInfoTip>("pressInfoTip"), button<&HangarTableItem::pressGo>("pressGo"),
     button<&HangarTableItem::pressUpgrade>("pressUpgrade"),
     button<&HangarTableItem::pressLevelUp>("pressLevelUp"), button<&HangarTableItem::pressOption>("pressOption"),
     button<&HangarTableItem::pressTour>("pressTour"), button<&HangarTableItem::pressBack>("pressBack")}};

void HangarTableItem::setData(const PlaneData& entry) {
    entry_ = entry;
    const bool isPlane = entry.kind == PLANE_SELECT_PLANE;
    // This must come before showPlane, which may hide infoHolder again when the plane has no
    // quality row.
    for (engine::Node* part :
         {infoHolder.get(), innerBgPort.get(), planeLvGroup.get(), static_cast<engine::Node*>(btnInfoTip.get())})
        part->setVisible(isPlane);
    materialInfoGroup->setVisible(!isPlane);
    // Made once and then reused when the card gets another entry.
    if (!picture_) picture_ = VehicleImage::createIn(thumbHolder);
    if (isPlane) {
        showPlane();
    } else {
        showPart();
    }
    showState();
}

void HangarTableItem::showPlane() {
    const Plane& plane = entry_.plane;
    const int id = static_cast<int>(plane.dwID);
    const VehicleFacts facts = vehicleFacts(id, plane.wLevel, plane.dwExp);
    picture_->show(id, plane.wLevel);
    name->setText(facts.name);
    tfLevel->setText(facts.letter);
    tfPlaneLevel->setText(std::to_string(plane.wLevel));
    // The bar takes the place of the layout's sprite once; later calls only set its length.
    // levelShare is a fraction, so 0.4 fills 40 percent.
    if (!bar_) bar_ = engine::ProgressBar::replace(barYellow, barBg);
    // The last level takes no more experience: it is full.
    bar_->setPercentage(plane.wLevel < facts.top ? facts.levelShare * 100 : 100);
    setOperationButton();
}

void HangarTableItem::showPart() {
    const int id = static_cast<int>(entry_.part.dwPlanePartID);
    // A part without a row still gets a card, with no name and 0 experience. tfExp is the worth of
    // one part, not of the stack, whose size stands in tfNumber.
    const auto* row = config<PlaneConfigData>().getPartCfgByID(id);
    picture_->show(id, 0);
    name->setText(row ? row->szName : "");
    tfLevel->setText("");
    tfExp->setText(std::to_string(row ? row->dwExp : 0));
    tfNumber->setText(formatText("x%d", {entry_.part.dwCount}));
}

void HangarTableItem::showState() {
    // The place in this array is the value of bState: 0 is tfStateFree and 4 is tfStateAward. For
    // parts all five are hidden.
    engine::Node* const states[] = {tfStateFree, tfStateReady, tfStateBoard, tfStateFlight, tfStateAward};
    const bool isPlane = entry_.kind == PLANE_SELECT_PLANE;
    for (uint8_t state = 0; state < std::size(states); ++state)
        states[state]->setVisible(isPlane && state == entry_.plane.bState);
}

// Chooses the buttons. A parked plane gets only btnGo. A plane that isn't parked gets exactly one
// of btnUpgrade, btnLevelUp and iconMaxLevel, and possibly a tour button beside it.
void HangarTableItem::setOperationButton() {
    enum State { isFree = 0, isParked = 1, isReady = 2 };
    constexpr int tourGrade = 5, tourLevel = 100;
    const Plane& plane = entry_.plane;
    const auto* quality = entry_.getQualityConfig();
    infoHolder->setVisible(quality);
    if (!quality) return;
    const bool isHere = plane.bState != isParked;
    // Tours need an open tour terminal, grade 5 and level 100; a plane of grade 5 at level 99 gets
    // neither tour button.
    const bool tours =
        isHere && planes()->IsOpenTour() && quality->dwGrade >= tourGrade && plane.wLevel >= tourLevel;
    // Below its top level a plane can still gain levels. At the top it can move to the next
    // quality if dwNextID names one, and otherwise it is finished. With a top of 120, level 119
    // shows btnUpgrade and level 120 one of the other two.
    const bool learns = plane.wLevel < quality->dwMaxLevel;
    btnGo->setVisible(!isHere);
    btnTour->setVisible(tours && plane.bState == isFree);
    // Shown from state 2 on but enabled in state 2 alone, so in states 3 and 4 the player sees the
    // button without being able to press it.
    btnBack->setVisible(tours && plane.bState >= isReady);
    btnBack->setEnabled(plane.bState == isReady);
    btnUpgrade->setVisible(isHere && learns);
    btnLevelUp->setVisible(isHere && !learns && quality->dwNextID);
    iconMaxLevel->setVisible(isHere && !learns && !quality->dwNextID);
}

// --- What can be done with a plane.

const Plane* HangarTableItem::freePlane(bool mayBeOnDisplay) const {
    constexpr int isAway = 526;
    const Plane* plane = planes()->GetMyHangarDataByPlaneIndex(static_cast<int>(index()));
    // Returns without the message below, which would give the wrong reason.
    if (!mayBeOnDisplay && plane && stands()->mustComeOffFirst(plane->dwID, plane->dwIdx)) return nullptr;
    // Only state 0 is free. A plane that is no longer found gets the same message as a busy one.
    if (plane && !plane->bState) return plane;
    tell(isAway);
    return nullptr;
}

void HangarTableItem::pressInfoTip() {
    planes()->showPlaneInfoTip(btnInfoTip->toWorld(engine::Point{}), entry_.plane.dwID, entry_.plane.wLevel,
                               entry_.plane.dwExp);
}

void HangarTableItem::pressGo() {
    // btnGo is shown only while the plane is parked, so stPark then says whose apron it stands on.
    // The hangar is closed after the visit is asked for.
    friends()->VisitFriends(entry_.plane.stPark.ullApronUid);
    planes()->ShowHangarDialog(false, false);
}

void HangarTableItem::pressUpgrade() {
    // Gaining levels is the one change allowed while the plane is on display; the next two presses
    // refuse it.
    if (const Plane* plane = freePlane(true)) planes()->ShowPlaneLevelDialog(*plane);
}

void HangarTableItem::pressLevelUp() {
    if (const Plane* plane = freePlane()) planes()->showPlaneQualityDialog(*plane);
}

void HangarTableItem::pressOption() {
    if (const Plane* plane = freePlane()) planes()->ShowPlaneChangeDialog(*plane);
}

void HangarTableItem::pressTour() {
    DeafSpot::underFinger();  // the button that calls it back appears there, and the other way round
    // No check by freePlane here: the button is visible only if the plane was free when the card
    // was filled.
    planes()->sendPutPlaneReq(index());
}

void HangarTableItem::pressBack() {
    DeafSpot::underFinger();
    planes()->sendGetPlaneReq(index());
}
