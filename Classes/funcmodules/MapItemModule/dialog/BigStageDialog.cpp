/*
 * Fills the tab for the player's own stage from the data that setPartnerData stored, and turns its
 * buttons into requests to the stage's manager. The button for the other tab closes this dialog
 * and opens BigStageMayorDialog, which leads back here in the same way. The buttons for kicking
 * off and for the password change nothing in the view themselves; they only send a request or open
 * another dialog.
 */
#include "Classes/funcmodules/MapItemModule/dialog/BigStageDialog.h"

#include "Classes/funcmodules/MapItemModule/dialog/BigStageMayorDialog.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/player/DataManager.h"

namespace {

constexpr int inviteToDance = 16;  // a kind of feed
constexpr int nobodyDances = 181;  // the number of a text

}  // namespace

const LayoutBinding BigStageDialog::layout{
    "panelStage_partnerLabLayer",
    "UI/Panel/panelStage/panelStage_partnerLab.ccbi",
    {member<&BigStageDialog::passwordGroup>("passwordGroup"), member<&BigStageDialog::tfPassword>("tfPassword"),
     member<&BigStageDialog::tfMayorName>("tfMayorName"),
     member<&BigStageDialog::btnSetPassword>("btnSetPassword"),
     member<&BigStageDialog::btnCancelPassword>("btnCancelPassword")},
    {button<&BigStageDialog::pressLabel2>("pressLabel2"), button<&BigStageDialog::pressInvite>("pressInvite"),
     button<&BigStageDialog::pressGet>("pressGet"), button<&BigStageDialog::pressKickOff>("pressKickOff"),
     button<&BigStageDialog::pressPassword>("pressPassword"),
     button<&BigStageDialog::pressCancelPassword>("pressCancelPassword")},
    &StagePartnerDialog::layout};

void BigStageDialog::_updateView() {
    // The button of the open tab is disabled, and only the other one can be pressed.
    btnLabel1->setEnabled(false);
    btnLabel2->setEnabled(true);
    showOwnName();
    showPartner();
    home->setVisible(isRunning() && isAtHome());
    // This reads the visibility that the line above has just set, so the two can't be swapped.
    parkDone_sub->setVisible(hasPartner() && !home->visible());
    // A partner whose dance isn't running gets 0 rather than a text that would call the stage
    // empty.
    showBoard(isRunning() ? whatACouple : hasPartner() ? 0 : nobodyDances);
    passwordGroup->setVisible(true);
    showPassword();
}

void BigStageDialog::showPassword() {
    // 0 means that there is no password: then only the button for setting one shows. With 1234,
    // the number and the button for cancelling show instead.
    const int password = dance().password;
    btnSetPassword->setVisible(!password);
    btnCancelPassword->setVisible(password);
    tfPassword->setVisible(password > 0);
    tfPassword->setText(std::to_string(password));
}

// --- Its animations: they differ for a couple and for an empty stage, and for a way in from the map and from the
// other tab.

void BigStageDialog::_aniInOther() {
    // Reading the flag also clears it, so the way in from the map plays once for each
    // SetNeedAnimation(true).
    const bool fromStage = std::exchange(fromStage_, false);
    if (fromStage) {
        getLayoutRoot()->run(hasPartner() ? "in" : "inOther");
    } else {
        getLayoutRoot()->run(hasPartner() ? "normalIn" : "centerIn");
    }
}

void BigStageDialog::_aniOutOther() {
    playOut("normalOut");
}

// --- Buttons.

void BigStageDialog::pressLabel2() {
    show(false);
    stage()->SendFetchDancing();
    stage()->GetBigStageMayorDialog()->setMayorData({});  // until the answer comes
    stage()->GetBigStageMayorDialog()->showDialog(true);
}

void BigStageDialog::pressInvite() {
    ShareMgr::GetInstance()->ShareToOneFriend(inviteToDance, 0, nullptr, {});
}
void BigStageDialog::pressGet() {
    stage()->SendGetDancingRewardRequest();
}
void BigStageDialog::pressKickOff() {
    stage()->SendKickDancerRequest(dance().partnerUid);
}
void BigStageDialog::pressPassword() {
    stage()->ShowStagePasswordDialog(true, dance().password, 0);
}
void BigStageDialog::pressCancelPassword() {
    // 0 removes the password, in keeping with showPassword.
    stage()->SendSetDancingPasswordRequest(0);
}
