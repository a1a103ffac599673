/*
 * Draws one plane or one stack of parts for the cards of a selection. init loads the skin and
 * builds the picture and the level bar, and has to succeed before setData can fill them. setData
 * keeps a copy of the entry, from which the detail button later opens the tip. Level and detail
 * button are for planes only; number and experience appear for material.
 */
#include "Classes/funcmodules/PlaneModule/UI/Info/PlaneItemPage.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/PlaneModule/PlaneFood.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/Texts.h"

const LayoutBinding PlaneItemPage::layout{
    "panelNewObjMulti_planeInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_planeInfo.ccbi",
    {member<&PlaneItemPage::tfShipStarLevel>("tfShipStarLevel"), member<&PlaneItemPage::tfInfo>("tfInfo"),
     member<&PlaneItemPage::tfNumber>("tfNumber"), member<&PlaneItemPage::tfShipLevel>("tfShipLevel"),
     member<&PlaneItemPage::imgShipHolder>("imgShipHolder"), member<&PlaneItemPage::prosGroup>("prosGroup"),
     member<&PlaneItemPage::levelGroup>("levelGroup"), member<&PlaneItemPage::barBg>("barBg"),
     member<&PlaneItemPage::barYellow>("barYellow"), member<&PlaneItemPage::btnShipDetail>("btnShipDetail")},
    {button<&PlaneItemPage::pressShipDetail>("pressShipDetail")}};

bool PlaneItemPage::init() {
    Layer::init();
    LayoutUI* const root = LayoutUiUtil::CreateLayoutSkin(layout, this);
    // Loading the skin is what ties the members to their nodes. Without it the lines below would
    // have nothing to work on, so init fails here.
    if (!root) return false;
    addChild(root);
    prosGroup->setVisible(false);
    picture_ = VehicleImage::createIn(imgShipHolder);
    bar_ = engine::ProgressBar::replace(barYellow, barBg);
    return true;
}

void PlaneItemPage::setData(const PlaneData& entry, bool isMaterial) {
    constexpr int gives = 528;
    entry_ = entry;
    const bool isPlane = entry.kind == PLANE_SELECT_PLANE;
    const PelkoProtocol::Plane& plane = entry.plane;
    // Planes and parts keep their id in different records, and only the one that fits the kind may
    // be read. Facts and picture both depend on this id.
    const int id = static_cast<int>(isPlane ? plane.dwID : entry.part.dwPlanePartID);
    const VehicleFacts facts = vehicleFacts(id, plane.wLevel, plane.dwExp);
    picture_->show(id, plane.wLevel);
    tfShipStarLevel->setText(isPlane ? facts.letter : "");
    levelGroup->setVisible(isPlane);
    btnShipDetail->setVisible(isPlane);
    tfShipLevel->setText(std::to_string(plane.wLevel));
    // The share is a fraction, 0.25 giving 25 percent; a plane at the top level has a full bar.
    bar_->setPercentage(plane.wLevel < facts.top ? facts.levelShare * 100 : 100);
    tfNumber->setVisible(isMaterial);
    // A plane counts as one, a stack by its size: 12 parts give "x12".
    tfNumber->setText(engine::formatText("x%d", {isPlane ? 1 : entry.part.dwCount}));
    tfInfo->setVisible(isMaterial);
    // PlaneLevelUpDialog::food() multiplies this same figure by the number chosen, so it stands
    // for a single piece.
    tfInfo->setText(gameText(gives, {planeFood(entry).experience}));
}

void PlaneItemPage::pressShipDetail() {
    planes()->showPlaneInfoTip(btnShipDetail->toWorld(engine::Point{}), entry_.plane.dwID, entry_.plane.wLevel,
                               entry_.plane.dwExp);
}
