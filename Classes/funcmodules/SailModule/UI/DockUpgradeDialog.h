#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/widgets/LevelBar.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "protocol/Ships.records.h"

// A ship's next level and the material for it. What the player has chosen to feed lies with `SailMgr`.
class DockUpgradeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DockUpgradeDialog; }

    void updateWithShipData(const PelkoProtocol::Ship& ship);
    // A ship has been fed. If it is this one the bar fills, and at its end a new level is celebrated.
    void updateWithUpgradeExp(const PelkoProtocol::Ship& ship);
    void updateUI();  // the material's choice has changed

    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getChooseMaterialBtnPos();
    engine::Point getUpgradeBtnPos();

protected:
    void _initUI() override;
    void _afterClose() override;
    void onBtnClose(engine::Node* sender) override;

private:
    // A figure of the ship, now and at the level that is previewed.
    struct Figure;
    static const Figure figures[];

    void showFigures();
    void updateWithNewLevel(int level);  // the preview; 0 for none
    void showMaterial();
    void showLevel(LevelPoint at);
    void hasGrown();
    LevelPoint reached() const { return {ship_.wShipLevel, ship_.dwShipExp}; }
    bool isAnimating() const { return bar_ && bar_->isMoving(); }

    void chooseMaterial();
    void pressSelectPart();
    void pressUpgrade();
    void pressLevelUp();

    engine::Weak<engine::Label> tfName, tfLevel, tfExpNeed, tffExpAdd, tfLevelNext, tfSelectCarNumber,
        tfUpgradeMoney;
    engine::Weak<engine::Label> tfPropOr, tfStrengthOr, tfFightOr, tfCultureOr, tfLuckyOr, tfExplorOr, tfCrewOr,
        tfLoadOr;
    engine::Weak<engine::Label> tfPropNext, tfStrengthNext, tfFightNext, tfCultureNext, tfLuckyNext, tfExplorNext,
        tfCrewNext, tfLoadNext;
    engine::Weak<engine::Sprite> expBar, expBarChange;
    engine::Weak<engine::Node> expBarHolder, expBarChangeHolder, tipExpAdd, nextGroup, reSelectPartGroup,
        tipSelectPart, btnGoldUpgradeGroup, maxLevelGroup, iconMaxLevel, iconLevelUpEnabled, optionGroup;
    engine::Weak<engine::Layer> partThumbHolder;
    engine::Weak<engine::Button> btnSelectPart, btnGoldUpgrade, btnLevelUp;

    engine::Weak<LevelBar> bar_;
    engine::Weak<engine::ProgressBar> preview_;
    engine::Weak<engine::Sprite> materialPicture_;

    PelkoProtocol::Ship ship_{};
    LevelLadder ladder_;
    bool hasNewLevel_ = false;
};
