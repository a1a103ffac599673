/*
 * Declares the window of owned ship parts together with its table and card. The window draws on
 * the frame of `DockPage`, creates the table inside `holder` and gives it the parts, and the table
 * makes and fills the cards.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/SailModule/UI/DockPage.h"
#include "engine/draw/Label.h"

class VehicleImage;

class DockPartsItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    DockPartsItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::ShipPart& part);

private:
    engine::Weak<engine::Label> name, tfNumber, tfExp;
    engine::Weak<engine::Node> thumbHolder;
    // Null until the first `setData`, which creates it inside `thumbHolder`.
    engine::Weak<VehicleImage> picture_;
};

class DockPartTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {310, 200}}); }
    void updateWithDockShipPart(std::vector<PelkoProtocol::ShipPart> parts);

private:
    // Rows and `parts_` correspond one to one, which is what keeps the index in `fillCell` within
    // range.
    int cellCount() override { return static_cast<int>(parts_.size()); }
    engine::TableCell* createCell() override { return engine::make<DockPartsItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // A copy, so that cells can be filled later while scrolling without asking `SailData` again.
    std::vector<PelkoProtocol::ShipPart> parts_;
};

// The ship parts that the player owns.
class DockPartDialog : public DockPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DockPartDialog; }
    DockPartDialog();

    void updateWithDockShipPart();  // whenever the parts have changed

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    engine::Weak<engine::Node> holder, defaultGroup;
    engine::Weak<DockPartTableView> list_;
};
