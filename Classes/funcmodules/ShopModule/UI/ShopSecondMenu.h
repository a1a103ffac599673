/*
 * A vertical menu made of three pieces: the entry as plain data, the cell that draws one entry,
 * and the list that owns them all. A cell keeps no entry of its own, so a change shows only after
 * setData on the list.
 */
#pragma once

#include <vector>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A part of a main class in the menu beside the goods.
struct tagMenuData {
    int subClass = 0;
    bool isSelected = false;
};

class ShopSecondMenuItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopSecondMenuItem() : LayoutCell(layout) {}
    void setData(const tagMenuData& entry);

private:
    void pressSubMenuItem() {}  // nothing to do here: the list handles the tap

    engine::Weak<engine::Button> subMenu;
    engine::Weak<engine::Node> subMenuIconHolder;
    // The layout binds iconMessageNew, but icon_ stays null until the first setData makes it.
    engine::Weak<engine::Sprite> iconMessageNew, icon_;
};

class ShopSecondMenu : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(std::vector<tagMenuData> entries, bool keepOffset);

private:
    int cellCount() override { return static_cast<int>(entries_.size()); }
    engine::TableCell* createCell() override { return engine::make<ShopSecondMenuItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    // Replaced as a whole, never edited in place; a cell's row is the index here.
    std::vector<tagMenuData> entries_;
};
