/*
 * Lets the player choose a gender, asks him to confirm it and sends it. The choice has no field of
 * its own: it is read from which of the two buttons is disabled.
 */
#include "Classes/funcmodules/PersonalModule/UI/SelectGenderDialog.h"

#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

const LayoutBinding SelectGenderDialog::layout{
    "panelGenderLayer",
    "UI/Panel/panelPlayerInfo/panelGender.ccbi",
    {member<&SelectGenderDialog::btnBoy>("btnBoy"), member<&SelectGenderDialog::btnGirl>("btnGirl")},
    {button<&SelectGenderDialog::_onPressBoy>("pressBoy"), button<&SelectGenderDialog::_onPressGirl>("pressGirl"),
     button<&SelectGenderDialog::_onPressOK>("pressOk")},
    &AbstractDialog::layout};

void SelectGenderDialog::choose(bool isBoy) {
    btnBoy->setEnabled(!isBoy);
    btnGirl->setEnabled(isBoy);
}

void SelectGenderDialog::_onPressOK() {
    constexpr int question = 173, chooseFirst = 174;
    // Both buttons are enabled only while nothing has been chosen.
    if (btnBoy->enabled() && btnGirl->enabled()) return tell(chooseFirst);
    // An enabled boy button means that the girl button was pressed, hence female.
    const uint8_t gender =
        btnBoy->enabled() ? PelkoProtocol::PERSON_GENDER_FEMALE : PelkoProtocol::PERSON_GENDER_MALE;
    askThen(gameText(question), [this, gender] { take(gender); });
}

void SelectGenderDialog::take(uint8_t gender) {
    profiles()->SendChangeGender(gender);
    show(false);
    // Only for a player who is still at the very start: level 1 with 5 points of experience is
    // already too late.
    if (player()->getCurLevel() == 1 && !player()->getCurExp()) activities()->processInvite();
}
