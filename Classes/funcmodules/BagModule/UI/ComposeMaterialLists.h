#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradeMenu.h"
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"

// Hears what the player does in the three lists of the compose window.
class ComposeDialogController {
public:
    virtual ~ComposeDialogController() = default;
    virtual void updateMaterialView(int kind) = 0;
    virtual void addOneMaterial(const bagInfo& material) = 0;
    virtual void minusOneMaterial(const bagInfo& material) = 0;
};

// Which kind of buildings is offered.
class BuildingUpgradeComposeMaterialMenu : public BuidlingUpgradeMenu {
public:
    using BuidlingUpgradeMenu::init;
    bool init(engine::Size size, ComposeDialogController* controller, std::vector<int> kinds);
    void choose(int index);

private:
    void cellTouched(engine::TableCell*, int row) override { choose(row); }

    ComposeDialogController* controller_ = nullptr;
};

// --- What is offered. A tap asks how many.

class BuildingUpgradeComposeMaterialItemCell : public BuildingCard {
public:
    static const LayoutBinding layout;
    BuildingUpgradeComposeMaterialItemCell() : BuildingCard(layout) {}
    void setData(const bagInfo& material);

private:
    engine::Weak<engine::Label> tfExp;
};

class BuildingUpgradeComposeMaterialTableView : public ListLayer {
public:
    using ListLayer::init;
    bool init(engine::Size size, ComposeDialogController* controller);
    void setData(std::vector<bagInfo> materials);

private:
    int cellCount() override { return static_cast<int>(materials_.size()); }
    engine::TableCell* createCell() override { return engine::make<BuildingUpgradeComposeMaterialItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    ComposeDialogController* controller_ = nullptr;
    std::vector<bagInfo> materials_;
};

// --- What is chosen. A tap gives one back.

class BuildingUpgradeComposeMaterialSelectedItemCell : public BuildingCard {
public:
    static const LayoutBinding layout;
    BuildingUpgradeComposeMaterialSelectedItemCell() : BuildingCard(layout) {}
    void setData(const bagInfo& material);

private:
    void pressDelete() {}  // the cell hears the same tap
};

class BuildingUpgradeComposeMaterialSelectedTableView : public ListLayer {
public:
    using ListLayer::init;
    bool init(engine::Size size, ComposeDialogController* controller);
    void setData(std::vector<bagInfo> materials);

private:
    int cellCount() override { return static_cast<int>(materials_.size()); }
    engine::TableCell* createCell() override {
        return engine::make<BuildingUpgradeComposeMaterialSelectedItemCell>();
    }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    ComposeDialogController* controller_ = nullptr;
    std::vector<bagInfo> materials_;
};
