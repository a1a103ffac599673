/*
 * Sends the entered number either as the ship's new password or with a request to sail along,
 * depending on setMode.
 */
#include "Classes/funcmodules/SailModule/UI/Port/ShipPasswordDialog.h"

#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/Texts.h"

void ShipPasswordDialog::__updateView() {
    constexpr int textSet = 270, textEnter = 271;
    tfInfo->setText(gameText(setMode ? textSet : textEnter));
}

void ShipPasswordDialog::_onPressOk(engine::Node*, unsigned) {
    // Without a number the dialog stays open and nothing is sent.
    if (!hasNumber()) return;
    if (setMode) {
        sail()->SendSetSailPwdRequest(ship_, number);
    } else {
        sail()->SendApplySailRequest(ship_, targetUid, number);
    }
    show(false);
}
