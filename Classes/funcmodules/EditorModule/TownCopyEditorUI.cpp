/*
 * Runs one bar in two forms, for saving a layout or for placing one, and `Show` picks the form by
 * the group it makes visible. Done, cancel and mine all end the editing through `EditorMgr`, which
 * also takes this bar from its parent.
 */
#include "Classes/funcmodules/EditorModule/TownCopyEditorUI.h"

#include "Classes/framework/OperationStatus.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"

const LayoutBinding TownCopyEditorUI::layout{
    "mapSavingState_layer",
    "UI/BuldingState/mapSavingState.ccbi",
    {member<&TownCopyEditorUI::mapSaveGroup>("mapSaveGroup"),
     member<&TownCopyEditorUI::mapRestoreGroup>("mapRestoreGroup")},
    {button<&TownCopyEditorUI::_pressDone>("pressDone"), button<&TownCopyEditorUI::_pressCancel>("pressCancel"),
     button<&TownCopyEditorUI::_pressMine>("pressMine"), button<&TownCopyEditorUI::_pressSave>("pressSave"),
     button<&TownCopyEditorUI::_pressFlat>("pressFlat"), button<&TownCopyEditorUI::_pressNormal>("pressNormal")},
    &EditBar::layout};

void TownCopyEditorUI::Show(bool save) {
    mapSaveGroup->setVisible(save);
    mapRestoreGroup->setVisible(!save);
    comeIn();
    // The view is asked from the town, since a newly made bar can't know it.
    showViewButtons(townItems()->GetIsFlat());
}

void TownCopyEditorUI::_pressDone() {
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
}
void TownCopyEditorUI::_pressCancel() {
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
}

void TownCopyEditorUI::_pressMine() {
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
    // By now the bar has left its parent and may be gone, so no member may be used from here on.
    copies()->ShowTownCopyDialog(true);
}

void TownCopyEditorUI::_pressSave() {
    // The status isn't changed here, unlike with the other buttons of the two groups.
    copies()->SaveMap();
}

void TownCopyEditorUI::_pressFlat() {
    changeView(true);
}
void TownCopyEditorUI::_pressNormal() {
    changeView(false);
}

void TownCopyEditorUI::changeView(bool flat) {
    // Sets the view outright, where `EditorUI::changeView` switches it, so repeating a press
    // changes nothing.
    townItems()->setFlat(flat);
    showViewButtons(flat);
}
