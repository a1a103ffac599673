#pragma once

#include "Classes/innergame/mall/CommonDialogModule/MallCommonDialogMgr.h"
#include "engine/core/Events.h"

// A window that waits for its turn: `MallCommonDialogMgr::AddQueueDialog` shows one after the other.
template <class Window>
class IQueueDialog : public Window {
protected:
    void _afterClose() override {
        Window::_afterClose();
        fire("EventMallQueueDialog");
    }
    // Called when the account or the game is left: the windows that still wait are dropped, too.
    void forgetAnswer() override { MallCommonDialogMgr::GetInstance()->ResetModuleData(); }
};
