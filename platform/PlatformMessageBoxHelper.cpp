/*
 * Hands a platform's text on to the game: showDialogYes only passes it to `tell`, while showDialog
 * opens a message box whose callback, _onExit, logs the player out when the result is
 * MESSAGE_BOX_OK.
 */
#include "platform/PlatformMessageBoxHelper.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "engine/core/Singleton.h"
#include "platform/PlatformBridge.h"

PlatformMessageBoxHelper* PlatformMessageBoxHelper::getInstance() {
    return singleton<PlatformMessageBoxHelper>();
}

void PlatformMessageBoxHelper::showDialogYes(std::string_view text) {
    tell(text);
}

void PlatformMessageBoxHelper::showDialog(std::string_view text) {
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(text, {this, &PlatformMessageBoxHelper::_onExit});
}

void PlatformMessageBoxHelper::_onExit(int result, engine::Object*) {
    if (result == MESSAGE_BOX_OK) Ovo_Logout(false);
}
