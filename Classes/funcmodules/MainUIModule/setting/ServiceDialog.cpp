/*
 * Asks the player to accept the terms and remembers the consent on the device, so that ShowService
 * stays silent from then on. While the dialog is up it takes every touch. Agreeing closes it
 * through an animation; rejecting leads to a question whose confirmation ends the game.
 */
#include "Classes/funcmodules/MainUIModule/setting/ServiceDialog.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "engine/core/Director.h"
#include "engine/device/Settings.h"
#include "platform/AppSettings.h"
#include "platform/PlatformBridge.h"

const LayoutBinding ServiceDialog::layout{
    "panelServiceLayer",
    "UI/Panel/panelOption/panelService.ccbi",
    {},
    {menuItem<&ServiceDialog::pressAgreement>("pressAgree"), menuItem<&ServiceDialog::pressReject>("pressReject"),
     button<&ServiceDialog::pressContract>("pressContract"), button<&ServiceDialog::pressPravicy>("pressPravicy"),
     callFunction<&ServiceDialog::quitAniEnd>("quitAniEnd")}};

namespace {

// Holds 1 after consent; any value but 0 counts as agreed. With another key, every player would be
// asked again.
constexpr const char* agreedKey = "agree_service";

}  // namespace

void ServiceDialog::ShowService(engine::Node* holder) {
    if (!engine::Settings::get().getInteger(agreedKey)) create()->showDialog(holder);
}

void ServiceDialog::showDialog(engine::Node* holder) {
    removeFromParent();
    setHolder(holder);
    setTouchEnabled(true);
    show(true);
}

// The cover registered here is taken away in onExit; keep the two paired, or the dispatcher would
// hold on to a dialog that has left the screen.
void ServiceDialog::registerWithTouchDispatcher() {
    auto& touches = engine::TouchDispatcher::get();
    touches.add(this, this, 1, true);
    touches.addCover(this);
}

void ServiceDialog::onExit() {
    engine::TouchDispatcher::get().removeCover(this);
    AbstractPanel::onExit();
}

void ServiceDialog::_aniIn() {
    AbstractPanel::_aniIn();
    getLayoutRoot()->run("in");
}

// The base's part of closing is put off until the "out" animation has ended, when quitAniEnd runs
// it. Without that call the dialog would never finish closing.
void ServiceDialog::_aniOut() {
    getLayoutRoot()->run("out", {this, &ServiceDialog::quitAniEnd});
}

void ServiceDialog::pressAgreement() {
    engine::Settings::get().setInteger(agreedKey, 1);
    show(false);
}

// The terms stay open behind the question, so any answer but OK leads back to them.
void ServiceDialog::pressReject() {
    constexpr int question = 635;
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(gameText(question), {this, &ServiceDialog::_SelReject});
}

void ServiceDialog::_SelReject(int answer, engine::Object*) {
    if (answer == MESSAGE_BOX_OK) engine::Director::get().end();
}

void ServiceDialog::pressContract() {
    Ovo_OpenUrl(AppSettings::contractPage, false);
}
void ServiceDialog::pressPravicy() {
    Ovo_OpenUrl(AppSettings::privacyPage, false);
}
