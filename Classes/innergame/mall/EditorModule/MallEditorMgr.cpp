/*
 * Swaps the mall's HUD for the editing bar and back, and reports the new status to the layer
 * manager. The bar is made when editing begins, reused while one editing status follows another,
 * and given up on the return to `OPERATION_MALL`.
 */
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/innergame/mall/EditorModule/MallEditorUI.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "engine/core/Singleton.h"

MallEditorMgr* MallEditorMgr::GetInstance() {
    return singleton<MallEditorMgr>();
}
MallEditorMgr::MallEditorMgr() = default;
MallEditorMgr::~MallEditorMgr() = default;

bool MallEditorMgr::Finalize() {
    bar_ = nullptr;
    return true;
}

void MallEditorMgr::SwitchMallState(EnumOperationStatus status) {
    switch (status) {
        case OPERATION_MALL:
            mallHud()->ShowUI(true);
            closeBar();
            break;
        case OPERATION_MALL_MOVE:
        case OPERATION_MALL_PLACE_FROM_SHOP:
        case OPERATION_MALL_PLACE_FROM_BAG:
            mallHud()->ShowUI(false);
            if (!bar_) bar_ = MallEditorUI::create();
            // Going from moving to placing finds the bar attached already, and it must not be
            // added twice.
            if (!bar_->parent()) layers()->getMallMainUILayer()->addChild(bar_);
            bar_->Show(true, status);
            break;
        default:
            // Any other status changes nothing, not even the one the layer manager holds.
            return;
    }
    layers()->setOperationStatus(status);
}

void MallEditorMgr::closeBar() {
    if (!bar_) return;
    bar_->Show(false, OPERATION_MALL_MOVE);
    bar_->removeFromParent();
    bar_ = nullptr;
}
