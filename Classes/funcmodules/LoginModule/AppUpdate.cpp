/*
 * Stores what the platform reports about an app update and its download, and shows it to the
 * player at the login. A report about the update fills update_ and brings up a notice and a dialog
 * through showAppUpdate(). Reports about a download fill download_, and a change of state is also
 * passed to the dialog while that is open. The app and gorm reports share the same fields, so the
 * latest replaces the one before.
 */
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LoginModule/view/AndroidVersionUpdateDialog.h"
#include "engine/core/Director.h"
#include "platform/PlatformBridge.h"

// The platform SDK reports on threads of its own. Each report is posted to the main thread as a whole, and only
// that thread touches what is stored of it.

namespace {

constexpr float delay = 0.03f;
constexpr int noticeNpc = 600002;

}  // namespace

void LoginMgr::ShowUpdateVesionDialog() {
    ovoCheckNeedUpdate();
}

void LoginMgr::DelayCallFetchSaveUpdateInfo(long fullSize, const std::string& newFeature, long patchSize,
                                            int status) {
    // The capture by value copies newFeature, since the caller's string may be gone when the
    // lambda runs.
    engine::post(
        [=, this] {
            update_ = {newFeature, fullSize, patchSize, status};
            // Called twice on purpose: the first call shows the notice when the report has a status, the second
            // the dialog.
            showAppUpdate();
            engine::post([this] { showAppUpdate(); });
        },
        delay);
}

void LoginMgr::showAppUpdate() {
    // exchange() takes the status and leaves 0, so a status of 3 gives the notice once, and the
    // next call falls through to the dialog. With 0 from the start, both calls go to the dialog.
    if (std::exchange(update_.status, 0)) {
        popups()->showNpcNoticeDialogInLoginView(NPC_NOTICE_NEW_VERSION, newest_.text, noticeNpc, newest_.link);
        return SetLoginViewBtnEnabled(false);
    }
    if (!updateDialog_) updateDialog_ = AndroidVersionUpdateDialog::create();
    updateDialog_->setHolder(SceneMgr::GetInstance()->getScene(SCENE_LOGIN));
    updateDialog_->showDialog();
    updateDialog_->updateInfo(update_.newFeature, update_.fullSize, update_.patchSize);
}

void LoginMgr::UpdateAndroidVersionUpdateDialog() {
    if (!whileOpen(updateDialog_)) return;
    updateDialog_->updateInfo(update_.newFeature, update_.fullSize, update_.patchSize);
}

void LoginMgr::ChangeDownloadAppProgressForAndroid(long received, long total) {
    // Progress is stored without telling the dialog, and is posted without the delay that a state
    // report gets.
    engine::post([=, this] {
        download_.received = received;
        download_.total = total;
    });
}

void LoginMgr::ChangeDownloadAppStateForAndroid(int state, int errorCode, const std::string& errorMsg) {
    ChangeDownloadGormStateForAndroid("", state, errorCode, errorMsg);
}

void LoginMgr::ChangeDownloadGormProgressForAndroid(const std::string&, long received, long total) {
    ChangeDownloadAppProgressForAndroid(received, total);
}

void LoginMgr::ChangeDownloadGormStateForAndroid(const std::string& url, int state, int errorCode,
                                                 const std::string& errorMsg) {
    engine::post(
        [=, this] {
            download_.url = url;
            download_.state = state;
            download_.errorCode = errorCode;
            download_.errorMsg = errorMsg;
            if (whileOpen(updateDialog_)) {
                updateDialog_->updateDataState(url, state, errorCode, errorMsg);
            }
        },
        delay);
}
