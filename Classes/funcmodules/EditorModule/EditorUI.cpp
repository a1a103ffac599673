/*
 * Sets the buttons of the editing bar for each status and answers their presses. `EditorMgr` calls
 * `beforeShowUI` before the bar comes in and `setButtonByType` after that. The shop and bag
 * buttons open their window and then leave through `_onBack`, the same way as the OK button. The
 * check and uncheck buttons switch between OPERATION_EDIT_MANY and OPERATION_EDIT_ITEM and tell
 * `LayerManager` directly.
 */
#include "Classes/funcmodules/EditorModule/EditorUI.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "protocol/Letters.h"

namespace {

// Counted in bytes, not characters: a word of 10 bytes and the 2 of ": " leave 17 for the
// material's name.
constexpr size_t longestInfo = 29;

}  // namespace

// The last entry joins the binding of `EditBar`, which fills `btnFlat` and `btnNormal`. Their
// presses are bound here, because each bar has its own handlers for them.
const LayoutBinding EditorUI::layout{
    "bulidingStateLayer",
    "UI/BuldingState/BuildingState.ccbi",
    {member<&EditorUI::btnShop>("btnShop"), member<&EditorUI::btnPackage>("btnPackage"),
     member<&EditorUI::btnOk>("btnOk"), member<&EditorUI::btnCheck>("btnCheck"),
     member<&EditorUI::btnUncheck>("btnUncheck"), member<&EditorUI::btnHelp>("btnHelp"),
     member<&EditorUI::flat>("flat"), member<&EditorUI::quickRecycleGroup>("quickRecycleGroup"),
     member<&EditorUI::currentObjectInfoLayer>("currentObjectInfoLayer"),
     member<&EditorUI::ObjectHolder>("ObjectHolder"), member<&EditorUI::info>("info")},
    {button<&EditorUI::_onOpenDialogAction>("pressShop"),
     button<&EditorUI::_onOpenBagDialogAction>("pressPackage"), button<&EditorUI::_onBack>("pressOk"),
     button<&EditorUI::_onPressFlat>("pressFlat"), button<&EditorUI::_onPressNormal>("pressNormal"),
     button<&EditorUI::_onPressCheck>("pressCheck"), button<&EditorUI::_onPressUncheck>("pressUncheck"),
     button<&EditorUI::_onPressHelp>("pressHelp")},
    &EditBar::layout};

void EditorUI::setButtonByType(int status) {
    // A visit sends the HUD away but brings no bar, so the buttons stay as they are.
    if (status == EditorMgr::visit) return;
    constexpr int quickWayIntoBag = 104;
    const bool editing = status == OPERATION_EDIT_ITEM || status == OPERATION_PLACE_FROM_BAG;
    // This hides what `setProduceOutPut` shows, so the output has to be told after the status is
    // set, not before.
    currentObjectInfoLayer->setVisible(false);
    btnShop->setVisible(status == OPERATION_PLACE_FROM_SHOP);
    btnPackage->setVisible(editing);
    quickRecycleGroup->setVisible(editing && gameParameter(quickWayIntoBag) > 0);
    // Undoes what `showRecycling` did to this pair, so the bar offers "check" again after a change
    // of status.
    btnCheck->setVisible(true);
    btnUncheck->setVisible(false);
}

void EditorUI::beforeShowUI() {
    flat->setVisible(knowsFlatView());
    showViewButtons(townItems()->GetIsFlat());
}

void EditorUI::setFlat(bool isFlat) {
    showViewButtons(isFlat);
    townItems()->setFlat(isFlat);
}

void EditorUI::setProduceOutPut(int itemId) {
    const tagMaterial_Client* material = config<MaterialConfigData>().getMaterialConfigByID(itemId);
    // An unknown material leaves the info as it was, hidden or with the previous text.
    if (!material) return;
    currentObjectInfoLayer->setVisible(true);
    constexpr int makes = 10;
    const std::string text = engine::formatText("%s: %s", {gameText(makes), material->szName});
    info->setText(firstBytes(text, longestInfo));
    icon_.show(ObjectHolder, itemId);
}

engine::Point EditorUI::getOKBtnPosition() {
    // A node's position is relative to its parent, so the parent has to convert it.
    return btnOk->parent()->toWorld(btnOk->position());
}

// --- The bar's buttons.

void EditorUI::_onBack() {
    if (!guideAllows(GUIDE_EDIT_OK)) return;
    playSelect();
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
    townItems()->refreshFlat();
    engine::log("back");
    // The events go out last, so their listeners find the editing already ended.
    auto* events = EventDispacher::getInstance();
    events->dispatchEvent("clickBtnLayoutOk");
    events->dispatchEvent("EVENT_CLICK_BTN_EDIT_BY_UPGRADE");
}

void EditorUI::_onOpenBagDialogAction() {
    BagMgr::GetInstance()->ShowBagDialogToggle();
    _onBack();
}

void EditorUI::_onOpenDialogAction() {
    if (!guideAllows()) return;
    engine::log("openDialog");
    shop()->ShowDialogToggle(true, 0, 0, 0);
    _onBack();
}

void EditorUI::_onPressFlat() {
    changeView(true);
}
void EditorUI::_onPressNormal() {
    changeView(false);
}

void EditorUI::changeView(bool isFlat) {
    if (!guideAllows()) return;
    showViewButtons(isFlat);
    // The town's view is switched, not set. That agrees with `isFlat` as long as the visible
    // button is the one leading to the other view, which is why `beforeShowUI` reads the town's
    // state first.
    townItems()->switchFlat();
}

void EditorUI::showRecycling(bool on) {
    btnCheck->setVisible(!on);
    btnUncheck->setVisible(on);
    btnPackage->setVisible(!on);
    // `EditorMgr::setOperationStatus` would call `setButtonByType`, which puts the check button
    // back, so the status goes to `LayerManager` alone.
    layers()->setOperationStatus(on ? OPERATION_EDIT_MANY : OPERATION_EDIT_ITEM);
}

void EditorUI::_onPressCheck() {
    showRecycling(true);
    // The building in hand is let go when the status is already OPERATION_EDIT_MANY.
    townItems()->onDoMapItemOperation(MAP_ITEM_CANCEL);
}
void EditorUI::_onPressUncheck() {
    showRecycling(false);
}

void EditorUI::_onPressHelp() {
    constexpr int help = 171;
    DefaultTipDown::getInstance()->show(gameText(help), btnHelp, 440, engine::Align::left, 30);
}
