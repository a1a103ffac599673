/*
 * Declares the window in which planes are used up to raise another one's grade, with its list, its
 * cells and the window for the result. The dialog owns the rule, meaning how many planes are
 * needed and what comes out, while the list holds the candidates and enforces the limit. Cells
 * merely draw a candidate they are given; touches are handled by the list, which reports changes
 * through its callback.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/vehicles/VehicleResultDialog.h"
#include "Classes/funcmodules/PlaneModule/PlaneLists.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

class VehicleImage;

// A plane that can be used up to raise another one's grade.
class PlaneQualityUpItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    PlaneQualityUpItem() : LayoutCell(layout) {}
    void setData(const PlaneQualityData& candidate);

private:
    engine::Weak<engine::Label> tfName, tfLevel_current, tfLevel;
    engine::Weak<engine::Node> thumbHolder, iconDisabledMask, iconSelect;
    // Empty until the first setData, which makes the picture inside thumbHolder.
    engine::Weak<VehicleImage> picture_;
};

// The planes that can be used up. The player picks as many as are needed.
class PlaneQualityUpTableView : public ListLayer {
public:
    // The callback runs after a touch has changed the choice, but not after setData.
    bool init(engine::Size size, engine::Callback<> changed);
    void setData(std::vector<PlaneQualityData> candidates, int needed);
    // Gives the dwIdx of the marked planes, in list order; empty if none is marked.
    std::vector<int> selected() const;  // which planes

private:
    int cellCount() override { return static_cast<int>(candidates_.size()); }
    engine::TableCell* createCell() override { return engine::make<PlaneQualityUpItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    engine::Callback<> changed_;
    // Holds the marks too. Cells are refilled from here, so a mark kept in a cell would be lost.
    std::vector<PlaneQualityData> candidates_;
    int needed_ = 0;
};

// A plane at the top of its grade becomes one of the next, for which others are used up.
class PlaneQualityUpDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlaneQualityUpDialog; }

    void setData(const PelkoProtocol::Plane& plane);
    // Leaves the list alone while something is marked.
    void hangarChanged();  // more planes may be there to be used up

protected:
    void _initUI() override;

private:
    void UpdateSelectNum();
    void pressLevelUp();
    void pressInfoTip(engine::Node* sender, unsigned event);
    void pressInfoTip2(engine::Node* sender, unsigned event);
    void showFigures(engine::Node* sender, uint32_t planeId);

    engine::Weak<engine::Node> thumbHolder_current, thumbHolder_next, materialHolder;
    engine::Weak<engine::Label> tfLevel_current, tfLevel_next, tfPlaneLevel, tfShipLevelNext, tfSelected,
        tfDefaultInfo;
    engine::Weak<engine::Node> barBgNext, defaultGroup;
    engine::Weak<engine::Sprite> barYellowNext;
    engine::Weak<engine::Button> btnLevelUp;

    engine::Weak<VehicleImage> picture_, nextPicture_;
    engine::Weak<engine::ProgressBar> bar_;
    engine::Weak<PlaneQualityUpTableView> list_;
    PelkoProtocol::Plane plane_;
    // Stays 0 until setData has found a rule for a plane.
    uint32_t nextId_ = 0;
    // 0 keeps btnLevelUp disabled and makes pressLevelUp refuse.
    int needed_ = 0;
};

// Adds a layout and a dialog type of its own to VehicleResultDialog, which does the rest.
class PlaneQualityUpEffectDialog : public VehicleResultDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlaneQualityUpEffectDialog; }
};
