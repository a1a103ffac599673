/*
 * Ties the dialog to its layout, which extends the one of AbstractDialog, and gives it its own
 * opening sound.
 */
#include "Classes/funcmodules/MapBlockModule/MapExpandDialog.h"

#include "Classes/framework/SoundManager.h"

const LayoutBinding MapExpandDialog::layout{
    "panelBlockExpandUpLayer", "UI/Panel/panelLevelUp/panelBlockExpandUp.ccbi", {}, {}, &AbstractDialog::layout};

void MapExpandDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/LandExpansion.mp3");
}
