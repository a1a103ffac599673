/*
 * Plays the sound of grabbing a red packet and fills the window that shows a win. Both windows
 * take the rest of their layout from ShareDialog, and only the winning one binds members of its
 * own.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/tree/RedPackageDialogs.h"

#include "Classes/framework/SoundManager.h"
#include "data/player/PlayerAttributes.h"

void RedPackageDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/GrabEnvelope.mp3");
}

const LayoutBinding RedPackageWinDialog::layout{
    "panelGetRP_winLayer",
    "UI/Panel/panelLevelUp/panelGetRP_win.ccbi",
    {member<&RedPackageWinDialog::iconGold>("iconGold"), member<&RedPackageWinDialog::iconDiamond>("iconDiamond"),
     member<&RedPackageWinDialog::tfMoney>("tfMoney")},
    {},
    &ShareDialog::layout};

void RedPackageWinDialog::showDialog(int itemType, int amount) {
    show(true);
    // At most one icon shows. A type that is neither gold nor diamond hides both and leaves the
    // bare amount.
    iconGold->setVisible(itemType == BASEINFO_TYPE_GOLD);
    iconDiamond->setVisible(itemType == BASEINFO_TYPE_DIAMOND);
    tfMoney->setText(std::to_string(amount));
}

const LayoutBinding RedPackageLostDialog::layout{
    "panelGetRP_lostLayer", "UI/Panel/panelLevelUp/panelGetRP_lost.ccbi", {}, {}, &ShareDialog::layout};
