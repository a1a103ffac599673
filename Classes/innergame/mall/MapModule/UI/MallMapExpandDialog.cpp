/*
 * Ties the dialog for a grown mall to its layout, which builds on that of `ShareDialog`, and
 * supplies its opening sound and the condition for sharing.
 */
#include "Classes/innergame/mall/MapModule/UI/MallMapExpandDialog.h"

#include "Classes/framework/SoundManager.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"

const LayoutBinding MallMapExpandDialog::layout{"panelMallExpandUp_Layer",
                                                "mall/UI/Panel/PanelShareLevelup/panelMallExpandUp.ccbi",
                                                {},
                                                {},
                                                &ShareDialog::layout};

void MallMapExpandDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/LandExpansion.mp3");
}

bool MallMapExpandDialog::canShare() const {
    // Sharing is a game parameter; zero or less switches it off.
    return gameParameter(parameters::sharing) > 0;
}
