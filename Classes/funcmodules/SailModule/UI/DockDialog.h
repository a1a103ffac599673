#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"
#include "Classes/funcmodules/SailModule/UI/Common/ShipCard.h"
#include "Classes/funcmodules/SailModule/UI/DockPage.h"

// A ship's card: what it is, what it is doing, and what can be done with it.
class DockItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    DockItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::Ship& ship);

private:
    void showGrowth();
    void showState();
    // The ship as it is now: an answer may have changed it since the card was filled.
    const PelkoProtocol::Ship* currentShip() const;
    void pressInfoTip(engine::Node* sender, unsigned event);
    void pressUpgrade();
    void pressLevelUp();
    void pressOption();
    void pressChange();

    engine::Weak<engine::Label> name, tfLevel, tfStrength, tfShipLevel;
    engine::Weak<engine::Node> thumbHolder;
    engine::Weak<engine::Sprite> innerBgPort, iconStand, iconSailing, iconFree, iconComplete, iconGuildSail,
        iconMaxLevel, icon_optionSet, icon_optionRecycle, icon_optionInfo, barYellow;
    engine::Weak<engine::Node> barBg;
    engine::Weak<engine::Button> btnUpgrade, btnLevelUp, btnOption, btnInfoTip, ShipChangeBtn;

    ShipCard card_;
    PelkoProtocol::Ship ship_{};
};

class DockTableView : public ListLayer {
public:
    static constexpr engine::Size cell{310, 395};
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = cell, .grid = false}); }
    void updateWithDockShip(std::vector<PelkoProtocol::Ship> ships);  // stays where it was scrolled to

private:
    int cellCount() override { return static_cast<int>(ships_.size()); }
    engine::TableCell* createCell() override { return engine::make<DockItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<PelkoProtocol::Ship> ships_;
};

// The player's ships.
class DockDialog : public DockPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DockDialog; }
    DockDialog();

    void updateWithDockShip();  // whenever the ships or the dock's size have changed
    void updateTableViewPos();  // remembers where the list is, for the next time, and unlocks it after a guide

    // For the guide's arrows, on the screen; (0, 0) while hidden.
    // The card of a ship to upgrade, scrolled into view: one of that kind, or else any other. Null without one.
    engine::Node* getDockItemCellById(int shipId);
    engine::Point getFirstItemUpgradeBtnPos(int shipId);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void showShips();
    void gradeChosen();
    void pressEnter();

    engine::Weak<engine::Label> tfSize, tfAddMoney, tfEnabledNumber;
    engine::Weak<engine::Node> holder, defaultGroup;
    engine::Weak<engine::Button> btnEnter;
    engine::Ref<GradeFilter> filter_ = new GradeFilter;
    engine::Weak<DockTableView> list_;
    float offset_ = 0;
};
