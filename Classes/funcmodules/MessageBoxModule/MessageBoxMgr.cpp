/*
 * Runs the game's shared message boxes. The confirm and the alert desk each pair a box with the
 * question it shows and a stack of interrupted ones. A question enters through ask(), show() opens
 * the box, and the answer lambda made there empties the desk, calls the asker and lets showNext()
 * bring back what waits. A change of scene puts an open question that matters everywhere back on
 * the stack and asks it again shortly after. The check box dialog has no desk, so it keeps no
 * waiting questions.
 */
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/ErrnoConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "engine/device/Native.h"
#include "protocol/Letters.h"

namespace {

constexpr size_t longestError = 199;

}  // namespace

MessageBoxMgr* MessageBoxMgr::GetInstance() {
    return singleton<MessageBoxMgr>();
}

bool MessageBoxMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &MessageBoxMgr::sceneChanges, "EVENT_SWICTH_SCENE");
    return IModuleMgr::Init();
}

bool MessageBoxMgr::ResetModuleData() {
    // The boxes are not closed here. The lambda from show() reads the desk only when its box
    // answers, so after a reset the old askers can no longer be called.
    for (Desk* desk : {&confirmDesk_, &alertDesk_}) {
        desk->asked = {};
        desk->waiting.clear();
    }
    return true;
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
    // The text is copied because the desk may keep the question long after the caller's view has
    // ended.
    ask(confirmDesk_, {std::string(text), std::move(answer), userObject, widthStep});
}

void MessageBoxMgr::ShowMessageBoxYesDialog(std::string_view text, MessageBoxDialog::Answer answer,
                                            engine::Object* userObject, int widthStep) {
    ask(alertDesk_, {std::string(text), std::move(answer), userObject, widthStep});
}

void MessageBoxMgr::AskInAnyScene(std::string_view text, MessageBoxDialog::Answer answer) {
    // The last value sets inAnyScene: ask() may then put the question on the waiting stack,
    // sceneChanges() carries it over and CloseAllMesBoxDialogs() spares it.
    ask(confirmDesk_, {std::string(text), std::move(answer), nullptr, 0, true});
}

void MessageBoxMgr::TellInAnyScene(std::string_view text, MessageBoxDialog::Answer answer) {
    ask(alertDesk_, {std::string(text), std::move(answer), nullptr, 0, true});
}

void MessageBoxMgr::TakeBackQuestion(std::string_view text) {
    // An idle desk has an empty text, so an empty argument would match it.
    if (text.empty()) return;
    for (Desk* desk : {&confirmDesk_, &alertDesk_}) {
        std::erase_if(desk->waiting, [text](const Question& question) { return question.text == text; });
        if (desk->asked.text != text) continue;
        desk->asked.answer = {};  // an alert that closes counts as read
        (this->*desk->box)()->show(false);
    }
}

bool MessageBoxMgr::isAsking(std::string_view text) {
    // Only the open confirm question counts, not an alert or a waiting one. The text alone proves
    // nothing, as sceneChanges() leaves an ordinary question on the desk.
    return confirmDesk_.asked.text == text && getMessageBoxDialog()->isShowing();
}

void MessageBoxMgr::ask(Desk& desk, Question question) {
    MessageBoxDialog* box = (this->*desk.box)();
    // An answer already given must reach its own asker before desk.asked is overwritten. This may
    // bring up a waiting question, which the next lines treat like any other open one.
    box->finishClosing();
    // The same text asked again replaces the open question instead of waiting behind itself. A
    // question without an answer has nobody to report to and is dropped.
    const bool comesBack = desk.asked.inAnyScene && desk.asked.answer && desk.asked.text != question.text;
    if (box->isShowing() && comesBack) desk.waiting.push_back(std::move(desk.asked));
    desk.asked = std::move(question);
    show(desk);
}

void MessageBoxMgr::show(Desk& desk) {
    MessageBoxDialog* box = (this->*desk.box)();
    if (box == confirm_) {
        box->setHolder(SceneMgr::GetInstance()->getWindowHolder());
    } else if (SceneMgr::GetInstance()->getCurrentType() == SCENE_LOGIN) {
        // The login scene has no layer for the alert, so the platform shows the text. OK is the only answer there.
        const Question told = std::exchange(desk.asked, {});
        engine::showMessageBox(told.text);
        told.answer(MESSAGE_BOX_OK, told.userObject);
        return showNext(desk);
    }
    // An alert in front of all only changes its text. Behind another window nobody would read that.
    const auto& windows = DialogsManager::GetInstanse()->getDialogs();
    if (box->isShowing() && (box == confirm_ || windows.back() != box)) box->closeAtOnce();
    box->show(true);
    const auto answer = [this, &desk](int result, engine::Object* userObject) {
        // The desk is emptied before the asker is called, so that a follow-up question asked from
        // there is not wiped out. If that one has opened the box, showNext() leaves the waiting
        // ones for later.
        std::exchange(desk.asked, {}).answer(result, userObject);
        showNext(desk);
    };
    box->initMessage(desk.asked.text, answer, desk.asked.userObject, desk.asked.widthStep);
}

void MessageBoxMgr::showNext(Desk& desk) {
    if (desk.waiting.empty() || (this->*desk.box)()->isShowing()) return;
    // Last in, first out: if B interrupts A and C interrupts B, the stack holds A and B, and after
    // C come B and then A.
    desk.asked = std::move(desk.waiting.back());
    desk.waiting.pop_back();
    show(desk);
}

// A change of scene closes open boxes. Questions that matter in every scene are asked again in the new one.
void MessageBoxMgr::sceneChanges(engine::Object*) {
    for (Desk* desk : {&confirmDesk_, &alertDesk_}) {
        MessageBoxDialog* box = (this->*desk->box)();
        if (!box->isShowing() || !desk->asked.inAnyScene) continue;
        // The question leaves the desk before the box closes, so the desk is already empty during
        // the close.
        desk->waiting.push_back(std::exchange(desk->asked, {}));
        box->closeAtOnce();
        // By then a newer question may have opened the box. In that case showNext() does nothing,
        // and the carried one follows later.
        engine::post([this, desk] { showNext(*desk); }, 0.1f);
    }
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
    constexpr int refusedWithoutReason = 1;
    // This result is logged as lacking a reason, but its text is shown all the same.
    if (result == refusedWithoutReason)
        engine::logMissing("reason", engine::formatText("why message %d was refused", {messageId}));
    const std::string_view text = firstBytes(error->szMsg, longestError);
    // Up to the login scene there is no layer for the game's own boxes.
    if (SceneMgr::GetInstance()->getCurrentType() > SCENE_LOGIN) {
        ShowMessageBoxYesDialog(text);
    } else {
        engine::showMessageBox(text);
    }
}

void MessageBoxMgr::CloseAllMesBoxDialogs() {
    for (const Desk* desk : {&confirmDesk_, &alertDesk_}) {
        // The waiting stacks stay untouched.
        if (!desk->asked.inAnyScene) (this->*desk->box)()->show(false);
    }
    getMessageBoxCheckDialog()->show(false);
}

void askThen(std::string_view question, std::function<void()> agreed) {
    // The function moves into the lambda because the answer comes after askThen() has returned. It
    // is called unchecked, so it must not be empty.
    const auto answer = [agreed = std::move(agreed)](int result, engine::Object*) {
        if (result == MESSAGE_BOX_OK) agreed();
    };
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(question, answer);
}

void tell(std::string_view text) {
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(text);
}

void tell(int text) {
    tell(gameText(text));
}
