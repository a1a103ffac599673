/*
 * Offers an app update and follows its download. The buttons stay disabled until updateInfo()
 * brings the text and the sizes. A press starts the download through the platform bridge and a
 * timer, which has showProgress() read the byte counts that LoginMgr holds. The end of the
 * download comes separately, through updateDataState(). While the dialog is open the login buttons
 * are disabled, and closing it enables them again and stops the timer.
 */
#include "Classes/funcmodules/LoginModule/view/AndroidVersionUpdateDialog.h"

#include "Classes/framework/TimerManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Format.h"
#include "engine/device/Native.h"
#include "platform/GormStore.h"
#include "platform/PlatformBridge.h"

const LayoutBinding AndroidVersionUpdateDialog::layout{
    "panelUpdateNotice_layer",
    "UI/Panel/panelUpdateNotice/panelUpdateNotice.ccbi",
    {member<&AndroidVersionUpdateDialog::tfInfo>("tfInfo"),
     member<&AndroidVersionUpdateDialog::tfDownloading>("tfDownloading"),
     member<&AndroidVersionUpdateDialog::tfNormal>("tfNormal"),
     member<&AndroidVersionUpdateDialog::tfAdd>("tfAdd"),
     member<&AndroidVersionUpdateDialog::btnGroup>("btnGroup"),
     member<&AndroidVersionUpdateDialog::barGroup>("barGroup"),
     member<&AndroidVersionUpdateDialog::btnCancel>("btnCancel"),
     member<&AndroidVersionUpdateDialog::btnNormal>("btnNormal"),
     member<&AndroidVersionUpdateDialog::btnAdd>("btnAdd"),
     member<&AndroidVersionUpdateDialog::barHolder>("barHolder"), member<&AndroidVersionUpdateDialog::bar>("bar")},
    {button<&AndroidVersionUpdateDialog::pressNormal>("pressNormal"),
     button<&AndroidVersionUpdateDialog::pressAdd>("pressAdd"),
     button<&AndroidVersionUpdateDialog::pressCancel>("pressCancel")},
    &AbstractDialog::layout};

namespace {

constexpr int refreshInterval = 300;
enum DownloadState { finished = 0, failed = 2 };

std::string megabytes(long bytes) {
    // Divides by 1048576, so 5242880 bytes become "5.0". The cast to double keeps the fraction,
    // which a division of two integers would drop.
    return engine::formatText("%.1f", {static_cast<double>(bytes) / (1 << 20)});
}

void write(engine::Label* label, std::string_view text) {
    if (label) label->setText(text);
}

}  // namespace

void AndroidVersionUpdateDialog::_initUI() {
    AbstractDialog::_initUI();
    write(tfInfo, "");
    // There is nothing to accept or refuse yet; updateInfo() enables the buttons.
    setButtonsEnabled(false);
    makeProgressBar();
}

void AndroidVersionUpdateDialog::makeProgressBar() {
    progress_ = engine::ProgressBar::replace(bar, barHolder);
    barGroup->setVisible(false);
}

void AndroidVersionUpdateDialog::showDialog() {
    LoginMgr::GetInstance()->SetLoginViewBtnEnabled(false);
    show(true);
}

void AndroidVersionUpdateDialog::_beforeClose() {
    LoginMgr::GetInstance()->SetLoginViewBtnEnabled(true);
    stopUpdateViewTimer();
}

void AndroidVersionUpdateDialog::setButtonsEnabled(bool enabled) {
    for (engine::Button* button : {btnCancel.get(), btnNormal.get(), btnAdd.get()}) {
        if (button) button->setEnabled(enabled);
    }
}

// Buttons and bar exclude each other: showing one group hides the other.
void AndroidVersionUpdateDialog::showButtons(bool buttons) {
    if (btnGroup) btnGroup->setVisible(buttons);
    if (barGroup) barGroup->setVisible(!buttons);
}

void AndroidVersionUpdateDialog::updateInfo(const std::string& newFeature, long fullSize, long patchSize) {
    if (btnGroup) btnGroup->setVisible(true);
    setButtonsEnabled(true);
    write(tfInfo, newFeature);
    write(tfNormal, megabytes(fullSize));
    write(tfAdd, megabytes(patchSize));
}

void AndroidVersionUpdateDialog::pressNormal() {
    // Without the store no download starts. The player gets the offer to install it, and the
    // dialog stays open for another press.
    if (!IsGormInstall()) return GormStore::offerInstall();
    startUpdateViewTimer();
    ovoSaveUpdate(true);
}

void AndroidVersionUpdateDialog::pressCancel() {
    show(false);  // first, because closing enables the login buttons, which the login has to disable
    Ovo_LoginAgain();
}

void AndroidVersionUpdateDialog::startUpdateViewTimer() {
    // A second press must not start the running timer anew.
    if (timer_.isRunning()) return;
    TimerManager::getInstance()->init(SceneMgr::GetInstance()->getScene(SCENE_LOGIN), true);
    timer_.every(refreshInterval, {this, &AndroidVersionUpdateDialog::showProgress});
}

void AndroidVersionUpdateDialog::stopUpdateViewTimer() {
    timer_.stop();
}

void AndroidVersionUpdateDialog::showProgress() {
    const long received = LoginMgr::GetInstance()->getReceiveDataLen();
    const long total = LoginMgr::GetInstance()->getTotalDataLen();
    // Until the first report the total is 0, and the division below needs another value.
    if (!total) return;
    // Ends the polling without a last step of the bar. The buttons come back when
    // updateDataState() reports the finished state.
    if (received >= total) return stopUpdateViewTimer();
    // The buttons stay until the first byte has arrived, then the bar takes their place.
    showButtons(!received);
    write(tfDownloading, megabytes(total));
    // The floating-point 100. comes first, so 1 MB of 4 MB gives 25. In integers the fraction
    // would be lost, and where long has 32 bits the product would overflow beyond about 21 MB.
    if (progress_) progress_->setPercentage(static_cast<float>(100. * received / total));
}

// Only the state and the message count here. States other than finished and failed change nothing.
void AndroidVersionUpdateDialog::updateDataState(const std::string&, int state, int, const std::string& errorMsg) {
    if (state == finished) {
        showButtons(true);
        stopUpdateViewTimer();
    } else if (state == failed) {
        engine::showMessageBox(errorMsg);  // the game's own alert has no place on the login scene
    }
}
