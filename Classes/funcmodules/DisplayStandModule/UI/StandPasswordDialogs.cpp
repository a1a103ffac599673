/*
 * Handles the code that locks a display stand. One dialog takes a number, either to set the
 * owner's code or to check a visitor's, and the other shows the present code with a button to set
 * or to remove it. The setting window leads to the entry dialog through
 * DisplayStandMgr::enterPassword().
 */
#include "Classes/funcmodules/DisplayStandModule/UI/StandPasswordDialogs.h"

#include <algorithm>

#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "data/Texts.h"

void DisplayStandPasswordDlg::__updateView() {
    constexpr int choose = 676, enter = 677;
    tfInfo->setText(gameText(setMode ? choose : enter));
}

void DisplayStandPasswordDlg::_onPressOk(engine::Node*, unsigned) {
    // Without a number nothing is sent and the dialog stays open.
    if (!hasNumber()) return;
    if (setMode) {
        stands()->SetDisplayStandPassword(number);
    } else {
        stands()->VerifyFriendPassword(targetUid, number);
    }
    // Closes at once, without waiting for the server to accept the number.
    show(false);
}

using Setting = DisplayStandPasswordSettingDlg;
const LayoutBinding Setting::layout{
    "panelDisplayPasswordLayer",
    "UI/Panel/panelDisplayStand/panelDisplayStand_password.ccbi",
    {member<&Setting::info>("info"), member<&Setting::btnOK>("btnOK"), member<&Setting::btnCancel>("btnCancel")},
    {button<&Setting::pressOK>("pressOK"), button<&Setting::pressCancel>("pressCancel")},
    &AbstractDialog::layout};

void Setting::showDlg(int password) {
    show(true);
    updataDlgShow(password);
}

// Just one of the two buttons is visible: OK without a code, Cancel with one. A code is padded to
// four digits, so 42 reads "0042"; 0 and -1 both count as no code and leave the text empty.
void Setting::updataDlgShow(int password) {
    password_ = password;
    const bool isLocked = password > 0;
    btnOK->setVisible(!isLocked);
    btnCancel->setVisible(isLocked);
    info->setText(isLocked ? engine::formatText("%04d", {password}) : "");
}

void Setting::pressOK() {
    // A missing code may be held as -1, which max() turns into 0 for the entry dialog. The owner
    // is 0 because setting one's own code has no friend as its target.
    stands()->enterPassword(true, std::max(password_, 0), 0);
    show(false);
}

// Asks the server to remove the code. The window shows the change when the answer comes.
void Setting::pressCancel() {
    // Any value below 1 reads as unlocked in updataDlgShow().
    constexpr int none = -1;
    stands()->SetDisplayStandPassword(none);
}
