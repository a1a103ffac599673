/*
 * Declares the window of missing buildings, its list and the card for one building. The window
 * passes the manager's entries to the list when it opens and after each purchase that changes
 * them, and the list hands each card its entry. A purchase is requested by the card but noted by
 * the manager, so the cards never change an entry themselves.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"

// A declaration is enough here, as the type is only used by reference.
struct tagBuilding_Client;

// The card of a missing building, with its price.
class LackBuildingTableviewItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    LackBuildingTableviewItem() : LayoutCell(layout) {}
    void setData(const TownLackData& lack);

private:
    void showPrice(const tagBuilding_Client& building);
    void pressBuy();

    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::ColourLayer> thumbHolder;
    engine::Weak<engine::Label> tfPros, tfGreen, tfMoney, tfMoneyaIcon;
    engine::Weak<engine::Node> buyGroup;
    engine::Weak<engine::Sprite> iconDone;
    ItemIcon picture_;
    // Stays 0 until `setData` finds a building. `pressBuy` looks the row up again from it, so no
    // pointer to the table is kept.
    int buildingId_ = 0;
};

class LackBuildingTableview : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {292, 390}}); }
    // Stays where it was scrolled to, unless there are more or fewer buildings.
    void setData(std::vector<TownLackData> lacks);

private:
    int cellCount() override { return static_cast<int>(lacks_.size()); }
    engine::TableCell* createCell() override { return engine::make<LackBuildingTableviewItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // A copy of the manager's entries, replaced as a whole by `setData`; row and index are the
    // same.
    std::vector<TownLackData> lacks_;
};

// What a layout needs that the player doesn't have: he may buy it on the spot.
class TownCopyLackBuildingDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static TownCopyLackBuildingDialog* create() { return engine::make<TownCopyLackBuildingDialog>(); }
    DialogType GetDialogType() override { return DialogType::TownCopyLackBuildingDialog; }
    // Called by the manager after a purchase; does nothing while the window is closed.
    void updateUI();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void onBought(engine::Object* payload);
    void pressRestore();
    // Closes the window and sends the layout, even if buildings are still missing.
    void place();

    engine::Weak<engine::Node> innerGroup;
    engine::Weak<LackBuildingTableview> list_;
};
