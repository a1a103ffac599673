/*
 * Declares the window that previews an upgrade, with its two-card list and the card itself. The
 * window keeps its own building record, and the hook `_beforeShow` leads straight to
 * `_updateView`, so the labels, bars and list are brought up to date there. The list holds a
 * record as well.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"
#include "engine/ui/ProgressBar.h"

class BuildingUpgradePreviewItemCell : public BuildingCard {
public:
    static const LayoutBinding layout;
    // Differs from the plain card in nothing but the layout handed to the base constructor.
    BuildingUpgradePreviewItemCell() : BuildingCard(layout) {}
};

// A building as it is, and a level higher.
class BuildingUpgradePreviewTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(const bagInfo& building);

private:
    // Both rows come from the one record in `building_`, so the row number is what tells
    // `fillCell` which level to show.
    int cellCount() override { return 2; }
    engine::TableCell* createCell() override { return engine::make<BuildingUpgradePreviewItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    bagInfo building_;
};

// A building beside its next level.
class BuildingUpgradePreviewDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BuildingUpgradePreviewDialog; }

    void showDialog(const bagInfo& building);
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point GetChooseMaterialBtnPos();

protected:
    void _initUI() override;
    void _beforeShow() override { _updateView(); }

private:
    void _updateView();
    void _onOnCompose();

    engine::Weak<engine::Node> listRect;
    engine::Weak<engine::Button> btnSelect;
    engine::Weak<engine::Sprite> expBarBlueBar, expBarGreenBar;
    engine::Weak<engine::Node> expBarBlueBg;
    engine::Weak<engine::Label> tfLevel, tfExp;
    engine::Weak<BuildingUpgradePreviewTableView> list_;
    engine::Weak<engine::ProgressBar> bar_;
    bagInfo building_;
};
