/*
 * Collects a code of up to four digits from a keypad and keeps it as one integer, from which the
 * four labels are drawn anew after a key changes it. Opening the window sets the starting number,
 * the mode and the player concerned. OK then sends the number either as the new password of the
 * player's own stage or along with a request to dance on the other player's stage.
 */
#include "Classes/funcmodules/StageModule/UI/StagePasswordDialog.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/Texts.h"

namespace {

constexpr int largest = 9999;
enum { TYPE_A_NUMBER = 175, CHOOSE_A_NUMBER = 189, WHICH_NUMBER = 190, NO_LEADING_ZERO = 191 };

}  // namespace

// Each digit key has its own instance of `pressDigit`. OK is bound to a virtual method, so a
// derived dialog's `_onPressOk` is the one that runs.
const LayoutBinding StagePasswordDialog::layout{
    "panelCodeLockLayer",
    "UI/Panel/panelCodeLock/panelCodeLock.ccbi",
    {member<&StagePasswordDialog::tfNum1>("tfNum1"), member<&StagePasswordDialog::tfNum2>("tfNum2"),
     member<&StagePasswordDialog::tfNum3>("tfNum3"), member<&StagePasswordDialog::tfNum4>("tfNum4"),
     member<&StagePasswordDialog::tfInfo>("tfInfo")},
    {button<&StagePasswordDialog::pressDigit<1>>("press1"), button<&StagePasswordDialog::pressDigit<2>>("press2"),
     button<&StagePasswordDialog::pressDigit<3>>("press3"), button<&StagePasswordDialog::pressDigit<4>>("press4"),
     button<&StagePasswordDialog::pressDigit<5>>("press5"), button<&StagePasswordDialog::pressDigit<6>>("press6"),
     button<&StagePasswordDialog::pressDigit<7>>("press7"), button<&StagePasswordDialog::pressDigit<8>>("press8"),
     button<&StagePasswordDialog::pressDigit<9>>("press9"), button<&StagePasswordDialog::pressDigit<0>>("press0"),
     button<&StagePasswordDialog::_deleteOneNum>("pressDel"), button<&StagePasswordDialog::_onPressOk>("pressOk")},
    &AbstractDialog::layout};

void StagePasswordDialog::showDialog(bool setMode, int value, uint64_t uid) {
    this->setMode = setMode;
    number = value;
    targetUid = uid;
    show(true);
    _updateView();
}

void StagePasswordDialog::_addOneNum(int digit) {
    // Refuses a fifth digit: 999 gives 9990 and may grow, 1000 gives 10000 and stays as it is.
    if (number * 10 > largest) return;
    number = number * 10 + digit;
    // Only a 0 typed first leaves the number at 0; the integer couldn't tell it from no input.
    if (number == 0) return tell(NO_LEADING_ZERO);
    _updateView();
}

void StagePasswordDialog::_deleteOneNum() {
    number /= 10;
    _updateView();
}

// Digits fill the places from the right, as in a written number.
void StagePasswordDialog::_updateView() {
    int rest = number;
    for (engine::Label* place : {tfNum4.get(), tfNum3.get(), tfNum2.get(), tfNum1.get()}) {
        // With 120 the places get "0", "2" and "1" from the right, and the first stays blank
        // because nothing is left of the number.
        place->setText(rest ? std::to_string(rest % 10) : "");
        rest /= 10;
    }
    __updateView();
}

void StagePasswordDialog::__updateView() {
    tfInfo->setText(gameText(setMode ? CHOOSE_A_NUMBER : WHICH_NUMBER));
}

bool StagePasswordDialog::hasNumber() const {
    // 0 means that nothing is typed, and as a password it would stand for none, so it can't be
    // sent from here.
    if (!number) tell(TYPE_A_NUMBER);
    return number;
}

void StagePasswordDialog::_onPressOk(engine::Node*, unsigned) {
    if (!hasNumber()) return;
    if (setMode) {
        stage()->SendSetDancingPasswordRequest(number);
    } else {
        stage()->SendDanceRequest(targetUid, number);
    }
    show(false);
}
