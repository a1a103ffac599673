#include "Classes/funcmodules/SailModule/UI/Ship/ShipResultDialogs.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"

const LayoutBinding ShipResultDialog::layout{
    "", "", {member<&ShipResultDialog::iconHolder>("iconHolder")}, {}, &ShareDialog::layout};

void ShipResultDialog::showDialog(const PelkoProtocol::Ship& ship) {
    ship_ = ship;
    show(true);
}

void ShipResultDialog::_beforeShow() {
    ShareDialog::_beforeShow();
    const int id = static_cast<int>(ship_.dwShipID);
    VehicleImage::createIn(iconHolder)->show(id, ship_.wShipLevel);
    gradeLabel()->setText(vehicleFacts(id, ship_.wShipLevel).letter);
}

void ShipResultDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/CarLevelUp.mp3");
}

std::string ShipResultDialog::sharedText() const {
    return vehicleFacts(static_cast<int>(ship_.dwShipID), ship_.wShipLevel).name;
}

const LayoutBinding ShipUpgradeDialog::layout{
    "panelShipUpgradeLayer",
    "UI/Panel/panelLevelUp/panelShipUpgrade.ccbi",
    {member<&ShipUpgradeDialog::tfLevel>("tfLevel"), member<&ShipUpgradeDialog::tfStar>("tfStar")},
    {},
    &ShipResultDialog::layout};

void ShipUpgradeDialog::_beforeShow() {
    ShipResultDialog::_beforeShow();
    tfLevel->setText(std::to_string(ship_.wShipLevel));
}

const LayoutBinding ShipUpStageDialog::layout{"panelShipLevelUpLayer",
                                              "UI/Panel/panelLevelUp/panelShipLevelUp.ccbi",
                                              {member<&ShipUpStageDialog::tfLevel>("tfLevel")},
                                              {},
                                              &ShipResultDialog::layout};
