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

// The column with the kinds of buildings, in which the player chooses the kind that is offered as food.
class BuildingUpgradeComposeMaterialMenu : public BuidlingUpgradeMenu {
public:
    bool init(engine::Size size, ComposeDialogController* controller, std::vector<int> kinds);
    void choose(int index);

private:
    void cellTouched(engine::TableCell*, int row) override { choose(row); }

    ComposeDialogController* controller_ = nullptr;
};

// A list of buildings that are offered as food, or that are chosen as food.
template <class Cell>
class ComposeMaterialList : public ListLayer {
public:
    bool init(engine::Size size, ComposeDialogController* controller) {
        controller_ = controller;
        return ListLayer::init(size, {.cell = Cell::size});
    }
    void setData(std::vector<bagInfo> materials) {
        materials_ = std::move(materials);
        refresh();
    }

protected:
    int cellCount() override { return static_cast<int>(materials_.size()); }
    engine::TableCell* createCell() override { return engine::make<Cell>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        static_cast<Cell*>(cell)->setData(materials_[static_cast<size_t>(row)]);
    }

    ComposeDialogController* controller_ = nullptr;
    std::vector<bagInfo> materials_;
};

// --- The buildings that are offered as food. A tap asks how many.

class BuildingUpgradeComposeMaterialItemCell : public BuildingCard {
public:
    static constexpr engine::Size size{295, 340};
    static const LayoutBinding layout;
    BuildingUpgradeComposeMaterialItemCell() : BuildingCard(layout) {}
    void setData(const bagInfo& material);

private:
    engine::Weak<engine::Label> tfExp;
};

class BuildingUpgradeComposeMaterialTableView
    : public ComposeMaterialList<BuildingUpgradeComposeMaterialItemCell> {
    void cellTouched(engine::TableCell* cell, int row) override;
};

// --- The buildings that are chosen as food. A tap gives one back.

class BuildingUpgradeComposeMaterialSelectedItemCell : public BuildingCard {
public:
    static constexpr engine::Size size{154, 130};
    static const LayoutBinding layout;
    BuildingUpgradeComposeMaterialSelectedItemCell() : BuildingCard(layout) {}
    void setData(const bagInfo& material);

private:
    void pressDelete() {}  // the same tap reaches the cell, which removes the material
};

class BuildingUpgradeComposeMaterialSelectedTableView
    : public ComposeMaterialList<BuildingUpgradeComposeMaterialSelectedItemCell> {
    void cellTouched(engine::TableCell* cell, int row) override;
};
