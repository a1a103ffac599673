/*
 * Gives the dialog for a newly opened sea place its own layout, built on ShareDialog's, and its
 * own sound.
 */
#include "Classes/funcmodules/SailModule/UI/SailMap/OpenPointSuccessDialog.h"

#include "Classes/framework/SoundManager.h"

const LayoutBinding OpenPointSuccessDialog::layout{
    "panelSailFindNewLayer", "UI/Panel/panelLevelUp/panelSailFindNew.ccbi", {}, {}, &ShareDialog::layout};

void OpenPointSuccessDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/OpenPointSuccess.mp3");
}
