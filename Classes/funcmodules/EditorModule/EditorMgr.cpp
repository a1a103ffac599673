/*
 * Decides which bar stands in the HUD's place and takes it down when the editing ends. Control
 * comes in through `setOperationStatus`, called directly or by `changeOperation` and `letGo`, and
 * OPERATION_NORMAL leads on to `endEditing`. `editBar_` is made once and then shown and hidden,
 * while `layoutBar_` is a weak reference to a bar that its parent keeps alive. The status itself
 * is held by `LayerManager`, and there is no copy of it here.
 */
#include "Classes/funcmodules/EditorModule/EditorMgr.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/EditorModule/EditorUI.h"
#include "Classes/funcmodules/EditorModule/TownCopyEditorUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/player/DataUtils.h"
#include "data/tables/Common.records.h"
#include "engine/core/Singleton.h"

EditorMgr* EditorMgr::GetInstance() {
    return singleton<EditorMgr>();
}

EditorMgr::EditorMgr() = default;
EditorMgr::~EditorMgr() = default;

bool EditorMgr::Finalize() {
    editBar_ = nullptr;
    return true;
}

// The next player's town begins without the bars of this one.
bool EditorMgr::ResetModuleData() {
    if (editBar_) editBar_->setVisible(false);
    if (layoutBar_) layoutBar_->removeFromParent();
    if (backgroundBar_) backgroundBar_->leaveAtOnce();
    copies()->removeSaveItem();
    return true;
}

// `LayerManager` needs the new status first: ending the editing also cancels what is in hand, and to cancel a
// layout calls this function again as long as the old status is there.
void EditorMgr::changeOperation(EnumOperationStatus status) {
    layers()->setOperationStatus(status);
    setOperationStatus(status);
}

void EditorMgr::setOperationStatus(int status) {
    switch (status) {
        case OPERATION_NORMAL:
            endEditing();
            break;
        case OPERATION_EDIT_ITEM:
        case OPERATION_PLACE_FROM_SHOP:
        case OPERATION_PLACE_FROM_BAG:
            MainUIMgr::getInstance()->leave();
            _showEditorUI();
            break;
        case visit:
            MainUIMgr::getInstance()->leave();
            break;
        case OPERATION_LAYOUT_SAVE:
        case OPERATION_LAYOUT_PLACE:
            // For layouts `LayerManager` gets the status here as well, so a direct call is enough.
            // For the three editing cases above, only `changeOperation` passes it on.
            layers()->setOperationStatus(status);
            MainUIMgr::getInstance()->leave();
            _showTownCopyUI(status == OPERATION_LAYOUT_SAVE);
            break;
        default:
            break;
    }
    // This also runs after an ending: OPERATION_NORMAL hides the shop and bag buttons.
    if (editBar_) editBar_->setButtonByType(status);
}

void EditorMgr::letGo() {
    switch (layers()->getOperationStatus()) {
        case OPERATION_EDIT_ITEM:
        // `setOperationStatus` has no case for this one, because `EditorUI` hands it straight to
        // `LayerManager`. It still has to end like the others.
        case OPERATION_EDIT_MANY:
        case OPERATION_PLACE_FROM_SHOP:
        case OPERATION_PLACE_FROM_BAG:
        case OPERATION_LAYOUT_SAVE:
        case OPERATION_LAYOUT_PLACE:
            return setOperationStatus(OPERATION_NORMAL);
        case OPERATION_CHANGE_BACKGROUND:
            // `endEditing` doesn't touch this bar, so it has its own way out. If it isn't in the
            // main UI layer, nothing is closed.
            if (backgroundBar_->parent() == layers()->getMainUILayer()) backgroundBar_->close();
            return;
        default:
            return;
    }
}

void EditorMgr::endEditing() {
    // Letting go of the building in hand, further down, calls this function again.
    if (isEnding_) return;
    isEnding_ = true;
    _closeEditorUI();
    friends()->CloseFriendUI();
    MainUIMgr::getInstance()->enter();
    MapItemMgr* items = townItems();
    items->onDoMapItemOperation(MAP_ITEM_CANCEL);
    // Unless `changeOperation` has already set it, the status changes only after the cancel, which
    // still finds the old one.
    layers()->setOperationStatus(OPERATION_NORMAL);
    items->forgetChosenCrop();
    copies()->removeSaveItem();
    isEnding_ = false;
}

void EditorMgr::_showEditorUI() {
    if (!editBar_) {
        editBar_ = EditorUI::create();
        layers()->getMainUILayer()->addChild(editBar_);
    }
    // Done at each showing, not just the first, because the view and the player's level can change
    // while the bar is hidden.
    editBar_->beforeShowUI();
    editBar_->comeIn();
}

void EditorMgr::_closeEditorUI() {
    if (editBar_) editBar_->goOut();
    if (layoutBar_) layoutBar_->removeFromParent();
    layoutBar_ = nullptr;
}

void EditorMgr::_showTownCopyUI(bool save) {
    // The strong reference keeps the bar alive between `removeFromParent` and `addChild`, when no
    // parent holds it and `layoutBar_` is only weak.
    engine::Ref<TownCopyEditorUI> bar = layoutBar_ ? layoutBar_.get() : TownCopyEditorUI::create();
    layoutBar_ = bar;
    bar->removeFromParent();
    layers()->getMainUILayer()->addChild(bar);
    bar->Show(save);
}

void EditorMgr::showChangeBgUI(bool show, ChangeBackgrStatus status, int shopItemId, int backgroundId,
                               int priceType, int price) {
    if (!backgroundBar_) backgroundBar_ = ChangeBackgrUI::create();
    if (show) {
        backgroundBar_->show(status, shopItemId, backgroundId, priceType, price);
    } else {
        backgroundBar_->close();
    }
}

void EditorMgr::produceOutPutTips(int count, const tagGeneralThing* things) {
    constexpr int mostOutputs = 4;  // of a building's record
    if (!editBar_) return;
    for (int i = 0; i < std::min(count, mostOutputs); ++i) {
        // Each material replaces the text and icon of the one before. With two known materials
        // followed by a special item, the bar ends up showing the second.
        if (!DataUtils::isSpecItemID(things[i].dwItemID)) editBar_->setProduceOutPut(things[i].dwItemID);
    }
}

void EditorMgr::addArrowForGuide(engine::Node* arrow) {
    if (!editBar_ || !editBar_->visible()) _showEditorUI();
    // The arrow's own position serves as an offset from the button: (0, 40) with the button at
    // (600, 50) gives (600, 90).
    arrow->setPosition(arrow->position() + editBar_->getOKBtnPosition());
    editBar_->addChild(arrow);
}
