/*
 * Declares the window for filling a slot, with its horizontal list and the card used in it. The
 * window turns the player's vehicles into StandMachine values, the list hands one to each card,
 * and the card draws it and sends the request when pressed.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"
#include "Classes/funcmodules/DisplayStandModule/UI/StandCard.h"

// A machine of the player's that the stand doesn't show yet.
class DisplayStandTableItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    DisplayStandTableItem() : LayoutCell(layout) {}
    void setData(const StandMachine& machine);

private:
    void pressPut();

    // These are bound by name from the layout and are weak, so the card doesn't keep them alive.
    engine::Weak<engine::Label> tfName, tfStar, tfLevel;
    engine::Weak<engine::Node> imgHolder, barBg, innerBgCar, innerBgPlane, innerBgPort;
    engine::Weak<engine::Sprite> barYellow, barBlue;
    StandCard card_;
    // What pressPut sends; setData must have run before it means anything.
    StandMachine machine_;
};

class DisplayStandTable : public DataList<DisplayStandTableItem, StandMachine> {
public:
    // One row of cards 310 wide and 340 high, instead of a grid.
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {310, 340}, .grid = false}); }
};

// The player picks a vehicle for a free slot of his stand. The window closes when the server has agreed.
class DisplayStandLibDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandLibDialog; }

    // Rebuilds the list only if the car tab is open.
    void updataCarData();  // the garage has been fetched

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    // The order is shared with the buttons in _initUI and the filter kinds in openTab: change all
    // three together.
    enum Tab { cars, ships, planes };
    std::vector<StandMachine> machinesOf(int tab) const;
    void openTab(int tab);
    void showMachines();
    void pressMenu(engine::Node* sender);
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::MenuItem> menuCar, menuShip, menuPlane;
    engine::Weak<engine::Node> listRect;
    engine::Weak<engine::Label> tfPosition, tfPros;
    engine::Weak<engine::Node> tfNothing;
    Tabs tabs_;
    // A strong reference, unlike its neighbours, because the window makes the filter itself,
    // before the layout takes it in as a widget.
    engine::Ref<GradeFilter> filter_ = new GradeFilter;
    engine::Weak<DisplayStandTable> list_;
    // Kept as a member so that showMachines can rebuild the open tab when the filter changes or
    // the garage arrives.
    int tab_ = cars;
};
