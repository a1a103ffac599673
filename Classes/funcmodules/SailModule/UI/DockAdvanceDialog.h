/*
 * Declares the window that raises a ship to its next stage, with the list of ships it consumes and
 * that list's cells. The window hands its needs to the list, which fills one cell for each.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/SailModule/SailData.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

// Held only through weak pointers here, so the full type is needed just where pictures are made
// and shown.
class VehicleImage;

// A ship that another one needs for its next stage, and whether the dock has it.
class DockAdvanceItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    DockAdvanceItemCell() : LayoutCell(layout) {}
    void setData(const UpStageData& need);

private:
    engine::Weak<engine::Label> tfName, tfLevel_current, tfNumber, tfLevel;
    engine::Weak<engine::Node> thumbHolder, iconDisabledMask, tfLackInfo;
    engine::Weak<VehicleImage> picture_;
};

// One row for each needed ship, in the order the needs were given.
class DockAdvanceTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {150, 100}}); }
    void updateWithMaterialData(std::vector<UpStageData> needs);

private:
    int cellCount() override { return static_cast<int>(needs_.size()); }
    engine::TableCell* createCell() override { return engine::make<DockAdvanceItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // The list's own copy, apart from the one the window keeps for its request.
    std::vector<UpStageData> needs_;
};

// A ship at the top of its stage becomes the next one, for which it needs other ships.
class DockAdvanceDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DockAdvanceDialog; }

    // Call it again to show another ship; it replaces the ship, its next form and the needs.
    void setData(const PelkoProtocol::Ship& ship);

protected:
    void _initUI() override;

private:
    void showNeeds();
    void pressLevelUp();
    void pressInfoTip(engine::Node* sender, unsigned event);

    engine::Weak<engine::Label> tfLevel_current, tfShipLevel, tfLevel_next, tfShipLevelNext;
    engine::Weak<engine::Node> thumbHolder_current, thumbHolder_next, materialHolder, btnInfoTip_next, barBgNext;
    engine::Weak<engine::Sprite> barYellowNext;
    engine::Weak<engine::Button> btnLevelUp;

    engine::Weak<VehicleImage> picture_, nextPicture_;
    engine::Weak<engine::ProgressBar> bar_;
    engine::Weak<DockAdvanceTableView> list_;

    // The ship as it was given to `setData`, and the same one with the id of its next stage.
    PelkoProtocol::Ship ship_{}, next_{};
    // Kept after the list is filled, because `pressLevelUp` takes the ships to consume from here.
    std::vector<UpStageData> needs_;
};
