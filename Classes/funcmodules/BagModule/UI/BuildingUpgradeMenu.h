#pragma once

#include <vector>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A kind of buildings, by its picture. The current one can't be pressed.
class BuildingUpgradeMenuItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    BuildingUpgradeMenuItem() : LayoutCell(layout) {}
    void setData(int kind, bool isCurrent);

private:
    void _pressIcon();

    engine::Weak<engine::Button> subMenu;
    engine::Weak<engine::Node> subMenuIconHolder;
    ItemIcon picture_;
    int kind_ = 0;
};

// The column beside the lists of buildings that grow: their kinds, which are main classes of the table.
class BuidlingUpgradeMenu : public ListLayer {
public:
    bool init(engine::Size size, std::vector<int> kinds);
    void setSelectedIndex(int index);
    int getSelectedData() const { return kinds_[static_cast<size_t>(selected_)]; }

private:
    int cellCount() override { return static_cast<int>(kinds_.size()); }
    engine::TableCell* createCell() override { return engine::make<BuildingUpgradeMenuItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<int> kinds_;
    int selected_ = 0;
};
