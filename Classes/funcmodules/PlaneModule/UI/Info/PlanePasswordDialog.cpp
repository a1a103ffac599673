/*
 * Sends the number the player has entered, either as the new code of an apron or as the code for
 * boarding the plane there; setMode decides which.
 */
#include "Classes/funcmodules/PlaneModule/UI/Info/PlanePasswordDialog.h"

#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"

void PlanePasswordDialog::__updateView() {
    tfInfo->setText(gameText(setMode ? texts::chooseCode : texts::enterCode));
}

void PlanePasswordDialog::_onPressOk(engine::Node*, unsigned) {
    // Without a number nothing is sent and the dialog stays open.
    if (!hasNumber()) return;
    const uint16_t code = static_cast<uint16_t>(number);
    if (setMode) {
        planes()->sendSetAirPasswordReq(apron_, code);
    } else {
        planes()->sendAirApplyJoinReq(apron_, code);
    }
    show(false);
}
