/*
 * Runs the bar shown while something in the mall is moved or placed. `Show` chooses the visible
 * button groups from the status, and presses go on to `MallMapItemMgr`, which saves, resets or
 * flattens the items. Storing opens the shop and ends editing through `MallEditorMgr`.
 */
#include "Classes/innergame/mall/EditorModule/MallEditorUI.h"

#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"

const LayoutBinding MallEditorUI::layout{
    "mallBuildingState_layer",
    "mall/UI/BuildingState/mallBuildingState.ccbi",
    {member<&MallEditorUI::EditGroup>("EditGroup"), member<&MallEditorUI::storeGroup>("storeGroup"),
     member<&MallEditorUI::tipAlert>("tipAlert"), extraMember<&MallEditorUI::moveGroup>("moveGroup"),
     extraMember<&MallEditorUI::bagGroup>("bagGroup")},
    {button<&MallEditorUI::pressSave>("pressSave"), button<&MallEditorUI::pressOk>("pressOk"),
     button<&MallEditorUI::pressCancel>("pressCancel"), button<&MallEditorUI::pressFlat>("pressFlat"),
     button<&MallEditorUI::pressNormal>("pressNormal"), button<&MallEditorUI::pressStore>("pressStore")},
    &EditBar::layout};

void MallEditorUI::Show(bool show, EnumOperationStatus status) {
    // The bar is reused from one status to the next, so an alert from before has to go.
    hideAlert();
    show ? comeIn() : goOut();
    showViewButtons(MallMapItemMgr::getInstance()->GetIsFlat());
    const bool isBuying = status == OPERATION_MALL_PLACE_FROM_SHOP;
    storeGroup->setVisible(isBuying);
    EditGroup->setVisible(!isBuying);
    // These two are extra members that a layout may lack. With them, placing from the bag shows
    // `EditGroup` with `bagGroup`, and moving shows it with `moveGroup`.
    if (!moveGroup || !bagGroup) return;
    moveGroup->setVisible(status != OPERATION_MALL_PLACE_FROM_BAG);
    bagGroup->setVisible(status == OPERATION_MALL_PLACE_FROM_BAG);
}

// --- Done.

// Saves only when customers can still get to the till.
void MallEditorUI::pressSave() {
    if (mallMap()->GetPath().empty()) return showAlert();
    MallMapItemMgr::getInstance()->saveCurrentEditItemData();
}

void MallEditorUI::showAlert() {
    tipAlert->setVisible(true);
    alertTimer_.once(1000, {this, &MallEditorUI::hideAlert});
}

void MallEditorUI::hideAlert() {
    alertTimer_.stop();
    tipAlert->setVisible(false);
}

void MallEditorUI::pressOk() {
    MallMapItemMgr::getInstance()->saveCurrentEditItemData();
}
void MallEditorUI::pressCancel() {
    MallMapItemMgr::getInstance()->resetCurrentEditItemData();
}

void MallEditorUI::pressStore() {
    mallShop()->ShowMallShopDialog(true, 0, 0);
    // This makes the manager detach the bar and let go of it, so no member may be used afterwards.
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL);
}

void MallEditorUI::switchView(bool flat) {
    MallMapItemMgr::getInstance()->setFlat(flat);
    showViewButtons(flat);
}
