/*
 * Asks for the window first and then writes the VIP level into its label, provided that the label
 * exists by then. The level isn't kept in a field, so each call has to bring it.
 */
#include "Classes/funcmodules/CommUI/popup/VipLevelUpDialog.h"

#include "Classes/framework/SoundManager.h"

const LayoutBinding VipLevelUpDialog::layout{"panelVipUpLayer",
                                             "UI/Panel/panelLevelUp/panelVipUp.ccbi",
                                             {member<&VipLevelUpDialog::tfNumber>("tfNumber")},
                                             {},
                                             &AbstractDialog::layout};

void VipLevelUpDialog::showDialog(int level) {
    show(true);
    if (tfNumber) tfNumber->setText(std::to_string(level));
}

void VipLevelUpDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/Vip.mp3");
}
