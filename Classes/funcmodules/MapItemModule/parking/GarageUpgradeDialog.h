/*
 * Shows one garage car beside its next level and lets the player raise it, with gold or with a
 * chosen material. The window works on its own copies of the car and of the material, so a change
 * in the garage reaches it only when someone hands it over. After the car has learnt, ParkingMgr
 * drops the old material, stores the new record and redraws, in that order.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/widgets/LevelBar.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/MapItemModule/parking/GarageItemData.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// A car's next level. The first ones cost gold; after them it learns from another car, or from car parts.
class GarageUpgradeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GarageUpgradeDialog; }

    // Only stores the record. The widgets keep showing the old car until updateDialog runs.
    void setData(const PelkoProtocol::CarInfo& car) { car_ = car; }
    // The level as of the last setData. ParkingMgr::hasLearnt compares it with the answer's level
    // to see whether the car has risen, so it has to be read before the new record is stored.
    int getCarLevel() const { return car_.wCarLv; }
    // Answers are matched against this index, because the window may show another car by the time
    // they arrive.
    uint32_t getCarIndex() const { return car_.dwCarIdx; }
    void updateDialog();
    void upgradeCar(int level);  // called when the car has got this level for gold
    void resetSelect();          // forgets the chosen material
    void addMaterialCar(const GarageItemData& item);

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    // What a level earns, as one column of the window.
    struct Column {
        engine::Weak<engine::Label> level, time, gold, experience, hearts;
        engine::Weak<engine::Node> goldIcon, experienceIcon, heartIcon;
        bool hasCaptions = false;
    };
    void showEarnings(const Column& column, int level);
    void showPhase();
    void showNext(int level);
    bool paysGold() const;
    int64_t materialExperience() const;
    void showExperience();

    void pressUpgrade();
    void payGold();
    void feed();
    void fill();
    void _requestAddExp();
    void pressSelectCar();
    void pressDetail();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Label> tfName, tfInfo, tfLevel, tfLevel2, tfLevelLimit, tfUpgradeMoney, tfCurrentLevel,
        tfCurrentMoneyGain, tfCurrentExpGain, tfCurrentHeartGain, tfCurrentTime, tfNextLevel, tfNextMoneyGain,
        tfNextExpGain, tfNextHeartGain, tfNextTime, tffExpAdd, tfExpNeed, tfSelectCarNumber;
    engine::Weak<engine::Node> thumbHolder, addThumbHolder, iconMaxLevel, nextLevel, groupRight, groupCar,
        tipSelectCar, level5Info, tipExpAdd, expGroup, currentMoney, currentExp, currentHeart, nextMoney, nextExp,
        nextHeart, barBg, expBarBlueBg, expBarGreenBg, btnGroupGoldUpgrade;
    engine::Weak<engine::Sprite> barBlue, barYellow, expBarBlueBar, expBarGreenBar;
    engine::Weak<engine::Button> btnUpgrade, btnGoldUpgrade, btnSelectCar, btnSelectCarRe, btnDetail, btnHelp;

    // A copy, which stays valid when the garage list is replaced.
    PelkoProtocol::CarInfo car_;
    GarageItemData material_;
    VehicleLevelBar levelBar_;
    engine::Weak<engine::ProgressBar> learnt_;  // experience on this level
    engine::Weak<LevelBar> gain_;               // what the material adds
    engine::Weak<VehicleImage> picture_, materialPicture_;
};
