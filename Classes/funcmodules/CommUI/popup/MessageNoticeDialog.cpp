/*
 * Shows a guest his id, either over the login view or in the main scene. The two entry points
 * choose the holder and set atLogin_ before showing, and all the other steps branch on that flag.
 * At the login the view's buttons are disabled while the dialog is open.
 */
#include "Classes/funcmodules/CommUI/popup/MessageNoticeDialog.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LoginModule/view/LoginUI.h"
#include "data/player/DataManager.h"

const LayoutBinding MessageNoticeDialog::layout{
    "panelNoticeWin_layer",
    "UI/Panel/panelNotice/panelNoticeWin.ccbi",
    {member<&MessageNoticeDialog::tfInfo>("tfInfo"), member<&MessageNoticeDialog::tfTitle>("tfTitle"),
     member<&MessageNoticeDialog::btnCancel>("btnCancel")},
    {button<&MessageNoticeDialog::pressPlay>("btnClose"), button<&MessageNoticeDialog::pressCancel>("btnCancel")},
    &AbstractDialog::layout};

void MessageNoticeDialog::showNoticeDialogInLoginView() {
    LoginMgr::GetInstance()->SetLoginViewBtnEnabled(false);
    setHolder(SceneMgr::GetInstance()->getScene(SCENE_LOGIN));
    // Set before show, because _beforeShow reads it to decide about the cancel button.
    atLogin_ = true;
    show(true);
}

void MessageNoticeDialog::showNoticeDialogInMainScene() {
    setHolder(layers()->getDialogLayer());
    atLogin_ = false;
    show(true);
}

void MessageNoticeDialog::_beforeShow() {
    const std::string& openId = DataManager::getInstance()->openId;
    tfInfo->setText(openId.empty() ? "" : "Guest ID: " + openId);
    btnCancel->setVisible(atLogin_);
}

void MessageNoticeDialog::_beforeClose() {
    // Undoes the lock from showNoticeDialogInLoginView; the main scene never set one.
    if (atLogin_) LoginMgr::GetInstance()->SetLoginViewBtnEnabled(true);
}

void MessageNoticeDialog::pressPlay() {
    LoginUI* login = LoginMgr::GetInstance()->GetLoginUI();
    // Only at the login does this button enter the game as a guest; in the main scene it merely
    // closes the dialog.
    if (atLogin_ && login) login->onEnterGuest();
    show(false);
}

void MessageNoticeDialog::pressCancel() {
    show(false);
}
