#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/widgets/LevelBar.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// What a vehicle is fed with: parts, or another vehicle.
struct VehicleFood {
    int itemId = 0, count = 0;         // 0: nothing is chosen
    int64_t experience = 0, gold = 0;  // what all of it brings, and costs
    const char* sign = "";             // before the count
};

// A vehicle's next level and the food for it: what it is and would be, and the bar that fills when it has been
// fed. A derived window knows the vehicle's figures and asks the server. Its layout has the style
// "vehicleUpgrade".
class VehicleUpgradeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    void updateUI();  // the choice of the food has changed

protected:
    // Levels are counted as in the server's records. `canRise`: at its top level the vehicle can become one of the
    // next grade.
    void showVehicle(int id, LevelPoint at, bool canRise);
    void fill(LevelPoint reached);  // fills the bar from what it shows up to there
    const LevelLadder& ladder() const { return ladder_; }
    LevelPoint reached() const { return reached_; }

    virtual VehicleFood food() const = 0;
    virtual void chooseFood() = 0;
    virtual void feed() = 0;
    virtual void rise() = 0;
    virtual void showFigures(int level, bool isNext) = 0;  // those of now, or of the next level
    virtual void hasGrown();                               // the bar has filled

    // Where the tutorial points: at the button for the food, and above the one that feeds; (0, 0) while hidden.
    engine::Point selectPlace() const;
    engine::Point upgradePlace() const;

    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    void showNext(std::optional<int> level);
    void showFood(const VehicleFood& food);
    void showLevel(LevelPoint at);
    bool isBusy() const { return bar_ && bar_->isMoving(); }
    void pressSelectPart();
    void pressUpgrade();
    void pressLevelUp();

    engine::Weak<engine::Label> tfName, tfLevel, tfLevelNext, tfExpNeed, tffExpAdd, tfSelectCarNumber,
        tfUpgradeMoney;
    engine::Weak<engine::Sprite> expBar, expBarChange;
    engine::Weak<engine::Node> expBarHolder, expBarChangeHolder, tipExpAdd, nextGroup, reSelectPartGroup,
        btnGoldUpgradeGroup, tooDear, maxLevelGroup, iconMaxLevel, iconLevelUpEnabled, partThumbHolder;
    engine::Weak<engine::Button> btnSelectPart, btnGoldUpgrade, btnLevelUp;

    engine::Weak<LevelBar> bar_;
    engine::Weak<engine::ProgressBar> preview_;
    engine::Weak<engine::Sprite> foodPicture_;
    LevelLadder ladder_;
    LevelPoint reached_;
    bool canRise_ = false;
};
