#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"

// A building that can be upgraded.
class BuildingUpgradeItemCell : public BuildingCard {
public:
    static const LayoutBinding layout;
    BuildingUpgradeItemCell() : BuildingCard(layout) {}
    void setData(const bagInfo& building);
    engine::Point buttonPlace() const;  // on the screen

private:
    void _onShowMaterialDialog();
    void _onShowInfoDialog();

    engine::Weak<engine::Button> btnOk, btnDetail;
    engine::Weak<engine::Node> iconGround, iconBag, fullLevelLayer;
    bagInfo building_;
};

// A card for each single building. One entry of the bag may stand for very many, so entries aren't split up in
// memory.
class BuildingUpgradeTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(std::vector<bagInfo> entries);
    int firstRowOf(int buildingId) const;  // -1 without one

private:
    int cellCount() override { return count_; }
    engine::TableCell* createCell() override { return engine::make<BuildingUpgradeItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<bagInfo> entries_;
    std::vector<int> firstRows_;
    int count_ = 0;
};

// Buildings that can be upgraded, in the town and in the bag.
class BuildingUpgradeSelectedDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BuildingUpgradeSelectedDialog; }

    void updateView();
    // For the guide's arrows, on the screen; (0, 0) while it can't be seen.
    engine::Point GetSelectedBuildingPos(int buildingId);

protected:
    void _initUI() override;
    void _beforeShow() override { updateView(); }

private:
    engine::Weak<engine::Node> contentHolder2, subMenuHolder, budingUpgradeTip;
    engine::Weak<BuildingUpgradeTableView> list_;
};
