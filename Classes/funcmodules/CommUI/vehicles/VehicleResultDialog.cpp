/*
 * Shows what a vehicle has become, and shares it under the vehicle's name. showDialog() stores the
 * id and the level before it opens the window, because _beforeShow() reads them to fill in the
 * picture and the texts.
 */
#include "Classes/funcmodules/CommUI/vehicles/VehicleResultDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"

const LayoutBinding VehicleResultDialog::layout{
    "",
    "",
    {member<&VehicleResultDialog::iconHolder>("iconHolder"), member<&VehicleResultDialog::tfLevel>("tfLevel"),
     optionalMember<&VehicleResultDialog::tfStar>("tfStar")},
    {},
    &ShareDialog::layout};

void VehicleResultDialog::showDialog(int id, int level) {
    id_ = id;
    level_ = level;
    show(true);
}

void VehicleResultDialog::_beforeShow() {
    ShareDialog::_beforeShow();
    ItemIcon().show(iconHolder, id_);
    const std::string grade = vehicleFacts(id_, level_).letter;
    // The layout decides what the labels mean: with tfStar, a vehicle of grade B at level 7 shows
    // 7 here and B there; without it, B stands here and the level isn't told.
    tfLevel->setText(tfStar ? std::to_string(level_) : grade);
    if (tfStar) tfStar->setText(grade);
}

void VehicleResultDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/CarLevelUp.mp3");
}

std::string VehicleResultDialog::sharedText() const {
    return PelkoUtil::getNameByItemID(id_);
}
