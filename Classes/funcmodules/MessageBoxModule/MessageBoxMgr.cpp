#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Singleton.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/ErrnoConfigData.h"
#include "engine/core/Log.h"
#include "engine/device/Native.h"

namespace {

constexpr size_t longestError = 199;

template <class T>
T* madeOnce(engine::Ref<T>& box) {
    if (!box) box = new T;
    return box;
}

}  // namespace

MessageBoxMgr* MessageBoxMgr::GetInstance() {
    return singleton<MessageBoxMgr>();
}

bool MessageBoxMgr::Finalize() {
    confirm_ = nullptr;
    alert_ = nullptr;
    check_ = nullptr;
    return IModuleMgr::Finalize();
}

MessageBoxDialog* MessageBoxMgr::getMessageBoxDialog() {
    return madeOnce(confirm_);
}
MessageBoxYesDialog* MessageBoxMgr::getMessageBoxYesDialog() {
    return madeOnce(alert_);
}
MessageBoxCheckDialog* MessageBoxMgr::getMessageBoxCheckDialog() {
    return madeOnce(check_);
}

void MessageBoxMgr::ShowMessageBoxDialog(std::string_view text, MessageBoxDialog::Answer answer,
                                         engine::Object* userObject, int widthStep) {
    MessageBoxDialog* box = getMessageBoxDialog();
    // The login scene has no dialog layer.
    SceneMgr* scenes = SceneMgr::GetInstance();
    const bool atLogin = scenes->getCurrentType() == SCENE_LOGIN;
    box->setHolder(atLogin ? scenes->getCurrentScene()
                           : static_cast<engine::Node*>(LayerManager::getInstance()->getDialogLayer()));
    if (box->isShowing()) box->show(false);
    box->show(true);
    box->initMessage(text, std::move(answer), userObject, widthStep);
}

void MessageBoxMgr::ShowMessageBoxYesDialog(std::string_view text, MessageBoxDialog::Answer answer,
                                            engine::Object* userObject, int widthStep) {
    MessageBoxYesDialog* box = getMessageBoxYesDialog();
    box->show(true);
    box->initMessage(text, std::move(answer), userObject, widthStep);
}

void MessageBoxMgr::ShowMessageBoxCheckDialog(std::string_view text, std::string_view checkText, bool checked,
                                              MessageBoxCheckDialog::CheckAnswer answer,
                                              engine::Object* userObject, int widthStep) {
    MessageBoxCheckDialog* box = getMessageBoxCheckDialog();
    box->show(true);
    box->initMessage(text, checkText, checked, std::move(answer), userObject, widthStep);
}

void MessageBoxMgr::ShowMessageErrorMessageBox(int messageId, int result) {
    const tagErrnoConfig_Client* error = config<ErrnoConfigData>().getErrnoConfigByID(result);
    if (!error) return engine::log("Error MsgId%d: error id is %d", messageId, result);
    engine::log("errnoConfig->dwValue:%d", error->dwValue);
    const std::string_view text = PelkoUtil::firstBytes(error->szMsg, longestError);
    // Only the game's own scenes have a dialog layer.
    if (SceneMgr::GetInstance()->getCurrentType() > SCENE_LOGIN) {
        ShowMessageBoxYesDialog(text);
    } else {
        engine::showMessageBox(text);
    }
}

void MessageBoxMgr::CloseAllMesBoxDialogs() {
    getMessageBoxYesDialog()->show(false);
    getMessageBoxDialog()->show(false);
    getMessageBoxCheckDialog()->show(false);
}
