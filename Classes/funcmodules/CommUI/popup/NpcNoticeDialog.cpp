/*
 * Lets a person of the town speak a notice, with buttons that depend on its kind. setTypeData
 * stores the notice and has to run before the dialog is shown, as _beforeShow builds buttons,
 * portrait and text from the stored fields. A notice about a new version offers two ways on: log
 * in again, or go for the update. Every other kind has a single button that just closes.
 */
#include "Classes/funcmodules/CommUI/popup/NpcNoticeDialog.h"

#include "Classes/funcmodules/CommUI/widgets/UINpc.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "data/Texts.h"
#include "platform/PlatformBridge.h"

namespace {

constexpr int textGetStore = 269;

}  // namespace

// Four button names lead to the same handler, so what happens is decided by kind_ and not by the
// button pressed.
const LayoutBinding NpcNoticeDialog::layout{
    "panelNpcReturn",
    "UI/Panel/panelNPCInfo/panelNpcReturn.ccbi",
    {member<&NpcNoticeDialog::accept>("accept"), member<&NpcNoticeDialog::btnBlackBg>("btnBlackBg"),
     member<&NpcNoticeDialog::tfContent>("tfContent"), member<&NpcNoticeDialog::npcHolder>("npcHolder"),
     member<&NpcNoticeDialog::btnOk>("btnOk"), member<&NpcNoticeDialog::btnOk1>("btnOk1"),
     member<&NpcNoticeDialog::btnOk2>("btnOk2"), member<&NpcNoticeDialog::btnRefusal>("btnRefusal"),
     member<&NpcNoticeDialog::btnAccept>("btnAccept"), member<&NpcNoticeDialog::btnReturn>("btnReturn"),
     member<&NpcNoticeDialog::btnUpdate>("btnUpdate"), member<&NpcNoticeDialog::btnOfficeSite>("btnOfficeSite")},
    {button<&NpcNoticeDialog::_onPressOK>("pressOk"), button<&NpcNoticeDialog::_onPressOK>("pressAccept"),
     button<&NpcNoticeDialog::_onPressOK>("pressReturn"), button<&NpcNoticeDialog::_onPressOK>("pressRefusal"),
     button<&NpcNoticeDialog::_onOpenUrl>("pressUpdate")},
    &AbstractDialog::layout};

void NpcNoticeDialog::setTypeData(NPC_NOTICE_TYPE kind, std::string_view text, int npcId, std::string_view extra) {
    kind_ = kind;
    text_ = text;
    npcId_ = npcId;
    extra_ = extra;
}

void NpcNoticeDialog::_initUI() {
    AbstractDialog::_initUI();
    // Made once here; showPortrait later gives it the person of the current notice.
    npc_ = UINpc::create();
    npcHolder->addChild(npc_);
}

void NpcNoticeDialog::_beforeShow() {
    showButtons();
    showPortrait();
    tfContent->setText(text_);
}

void NpcNoticeDialog::showButtons() {
    const bool newVersion = kind_ == NPC_NOTICE_NEW_VERSION;
    for (engine::Node* node :
         std::initializer_list<engine::Node*>{accept, btnOk1, btnRefusal, btnAccept, btnReturn, btnOfficeSite}) {
        // These buttons share the panel but are used by no kind of notice here.
        node->setVisible(false);
    }
    // Set in both directions, so a dialog shown for a new version and then for mail goes back to
    // the single button.
    btnOk->setVisible(!newVersion);
    btnOk2->setVisible(newVersion);
    btnUpdate->setVisible(newVersion);
}

void NpcNoticeDialog::showPortrait() {
    npc_->speakIn(npcHolder->contentSize(), npcId_);
}

void NpcNoticeDialog::_onPressOK() {
    if (kind_ == NPC_NOTICE_NEW_VERSION) {
        // This comes first, because the login disables the buttons again.
        LoginMgr::GetInstance()->SetLoginViewBtnEnabled(true);
        Ovo_LoginAgain();
    }
    onClose(this, engine::touchUpInside);
}

void NpcNoticeDialog::_onOpenUrl() {
    if (kind_ == NPC_NOTICE_NEW_VERSION) {
        // The login buttons are enabled again before the question is asked, as this dialog closes
        // without waiting for the answer.
        LoginMgr::GetInstance()->SetLoginViewBtnEnabled(true);
        MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(
            gameText(textGetStore), [this](int answer, engine::Object*) { _onConfirmGormInstall(answer); });
    }
    // Also closes for other kinds, which do not show the update button.
    onClose(this, engine::touchUpInside);
}

void NpcNoticeDialog::_onConfirmGormInstall(int answer) {
    // OK goes to HandleGorm; any other answer opens the link from the version info. No field of
    // the dialog is read, since the answer may come after it has closed.
    if (answer == MESSAGE_BOX_OK) {
        WebViewMgr::GetInstance()->HandleGorm();
    } else {
        Ovo_OpenUrl(LoginMgr::GetInstance()->getVersionInfo().link, false);
    }
}
