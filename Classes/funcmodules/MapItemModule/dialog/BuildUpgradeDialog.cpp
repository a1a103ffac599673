#include "Classes/funcmodules/MapItemModule/dialog/BuildUpgradeDialog.h"

#include "Classes/framework/SoundManager.h"

const LayoutBinding BuildUpgradeDialog::layout{
    "panelofficeLevelUp", "UI/Panel/panelLevelUp/panelofficeLevelUp.ccbi", {}, {}, &AbstractDialog::layout};

void BuildUpgradeDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/OfficeUpgrade.mp3");
}
