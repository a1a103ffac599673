/*
 * Announces a car's new level in the shared window that also lets the player share the news.
 * showDialog stores the car before it shows the window, because the texts, picture and stars are
 * filled from that copy in _beforeShow.
 */
#include "Classes/funcmodules/MapItemModule/parking/CarLevelUpDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"

const LayoutBinding CarLevelUpDialog::layout{
    "panelcarLevelUp",
    "UI/Panel/panelLevelUp/panelCarLevelUp.ccbi",
    {member<&CarLevelUpDialog::iconHolder>("iconHolder"), member<&CarLevelUpDialog::tfLevel>("tfLevel")},
    {},
    &ShareDialog::layout};

void CarLevelUpDialog::showDialog(const PelkoProtocol::CarInfo& car) {
    car_ = car;
    show(true);
}

void CarLevelUpDialog::_beforeShow() {
    ShareDialog::_beforeShow();
    const int id = static_cast<int>(car_.dwCarID);
    // Levels are stored from 0 and shown from 1, so wCarLv 4 reads "5"; the picture takes the
    // stored number.
    tfLevel->setText(std::to_string(car_.wCarLv + 1));
    VehicleImage::createIn(iconHolder)->show(id, car_.wCarLv);
    showCarStar(getLayoutRoot(), vehicleGrade(id));
}

void CarLevelUpDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/CarLevelUp.mp3");
}

std::string CarLevelUpDialog::sharedText() const {
    return PelkoUtil::getNameByItemID(static_cast<int>(car_.dwCarID));
}
