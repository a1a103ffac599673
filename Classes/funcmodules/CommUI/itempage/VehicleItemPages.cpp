/*
 * Fills the item pages for cars, ships, planes and their parts from the facts that vehicleFacts
 * gives for an id. Cars draw themselves with a VehicleImage, which createPicture supplies and
 * SetData relies on; ships and planes show an icon by path. Planes reuse all the code of the ship
 * page and differ only in their panel.
 */
#include "Classes/funcmodules/CommUI/itempage/VehicleItemPages.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "engine/core/Format.h"

using engine::formatText;

const LayoutBinding CarNewItemPage::layout{
    "panelNewObjMulti_carInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_carInfo.ccbi",
    {member<&CarNewItemPage::pictureHolder>("imgCarHolder"), member<&CarNewItemPage::tfCarLevel>("tfCarLevel"),
     member<&CarNewItemPage::tfPros>("tfPros"), member<&CarNewItemPage::pros>("pros")},
    {},
    &BaseNewItemPage::layout};

void CarNewItemPage::SetData(int itemId, int count) {
    const VehicleFacts car = vehicleFacts(itemId, 0);
    const bool isCar = PelkoUtil::GetItemTypeByID(itemId) == PelkoProtocol::ITEM_CAR;
    // Only a car has to be known. A part goes on without facts of its own, while an unknown car
    // leaves the page untouched.
    if (isCar && !car.isKnown) return;

    constexpr int firstEffect = 1;  // a new car is shown with the effect of its next level
    // The cast holds only as long as createPicture makes a VehicleImage; change both together.
    static_cast<VehicleImage*>(picture.get())->show(itemId, firstEffect);
    // Parts have no level letter, so the label is emptied for them.
    setText(tfCarLevel, isCar ? car.letter : "");
    setText(tfNumber, formatText("+%d", {count}));
    setNumber(tfPros, car.prosperity);
    // Number and sign are hidden together, so that an item without prosperity does not show a bare
    // 0.
    setVisible(tfPros, car.prosperity > 0);
    setVisible(pros, car.prosperity > 0);
}

engine::Sprite* CarNewItemPage::createPicture() {
    return VehicleImage::create();
}

const LayoutBinding ShipNewItemPage::layout{
    "panelNewObjMulti_shipInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_shipInfo.ccbi",
    {member<&ShipNewItemPage::pictureHolder>("imgShipHolder"), member<&ShipNewItemPage::tfPros>("tfPros"),
     member<&ShipNewItemPage::tfShipStarLevel>("tfShipStarLevel"),
     member<&ShipNewItemPage::btnShipDetail>("btnShipDetail"), member<&ShipNewItemPage::levelGroup>("levelGroup"),
     member<&ShipNewItemPage::prosGroup>("prosGroup")},
    {},
    &BaseNewItemPage::layout};

void ShipNewItemPage::SetData(int itemId, int count) {
    const VehicleFacts facts = vehicleFacts(itemId, 1);
    showPicture(PelkoUtil::GetIconPathByID(itemId), 1);
    // The amount gained, so a count of 3 reads "+3".
    setText(tfNumber, formatText("+%d", {count}));
    setText(tfShipStarLevel, facts.letter);
    setNumber(tfPros, facts.prosperity);
    setVisible(prosGroup, facts.prosperity > 0);
    // Both are hidden for whatever item is shown, whatever the facts say.
    setVisible(btnShipDetail, false);
    setVisible(levelGroup, false);
}

// With no members of its own, the plane page depends on the names bound in
// ShipNewItemPage::layout, which its panel therefore has to use too.
const LayoutBinding PlaneNewItemPage::layout{"panelNewObjMulti_planeInfo_layer",
                                             "UI/Panel/panelNewObject/panelNewObjectMulti_planeInfo.ccbi",
                                             {},
                                             {},
                                             &ShipNewItemPage::layout};
