/*
 * Shows the level that a building has reached with the picture for that level, and gives
 * ShareDialog the sound to play and the name to share.
 */
#include "Classes/funcmodules/BagModule/UI/BuildingLevelUpDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"

const LayoutBinding BuildingLevelUpDialog::layout{
    "panelBuildingLevelUp",
    "UI/Panel/panelLevelUp/panelBuildingLevelUp.ccbi",
    {member<&BuildingLevelUpDialog::tfLevel>("tfLevel"),
     extraMember<&BuildingLevelUpDialog::thumbHolder>("thumbHolder")},
    {},
    &ShareDialog::layout};

void BuildingLevelUpDialog::showDialog(int buildingId, int level) {
    // The id is kept because sharedText looks the name up from it, apart from this call.
    buildingId_ = buildingId;
    show(true);
    tfLevel->setText(std::to_string(level));
    picture_.show(thumbHolder, PelkoUtil::getMapItemIconPath(buildingId, level));
}

void BuildingLevelUpDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/BuildingLevelUp.mp3");
}

std::string BuildingLevelUpDialog::sharedText() const {
    return PelkoUtil::getNameByItemID(buildingId_);
}
