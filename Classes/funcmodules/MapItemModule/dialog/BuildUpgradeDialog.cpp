/*
 * Puts the mansion's current picture into the level-up dialog at a fitting size and gives the
 * dialog its own opening sound.
 */
#include "Classes/funcmodules/MapItemModule/dialog/BuildUpgradeDialog.h"

#include <algorithm>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"

const LayoutBinding BuildUpgradeDialog::layout{"panelofficeLevelUp",
                                               "UI/Panel/panelLevelUp/panelofficeLevelUp.ccbi",
                                               {extraMember<&BuildUpgradeDialog::mansion>("mansion")},
                                               {},
                                               &AbstractDialog::layout};

void BuildUpgradeDialog::_beforeShow() {
    constexpr engine::Size room{400, 216};
    mansion->setPicture(PelkoUtil::GetMansionSpritePath(0, 0, 0));  // as it stands in the town now
    const engine::Size size = mansion->contentSize();
    // The smallest value wins, so the picture stays within the room and grows at most 1.6 times:
    // 200 by 100 gets 1.6, and 800 by 216 gets 0.5.
    mansion->setScale(std::min({room.width / size.width, room.height / size.height, 1.6f}));
}

void BuildUpgradeDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/OfficeUpgrade.mp3");
}
