/*
 * Declares the side menu's list and the entries it shows. The list keeps its own entries and
 * reports a tap only as a row number, so the owner has to map rows back to parts in the same
 * order.
 */
#pragma once

#include <string>
#include <vector>

#include "Classes/framework/UIComponent/ListLayer.h"

// An entry of the menu beside a list of the mall's windows.
struct MallSubMenuEntry {
    std::string picture;
    bool isSelected = false;
    bool isLocked = false;
    bool lacksGoods = false;
};

class MallSubMenu : public ListLayer {
public:
    bool init(engine::Size size, engine::Callback<int> pressed, bool isOfBag = false);
    void setData(std::vector<MallSubMenuEntry> entries, bool staysInPlace);

private:
    int cellCount() override { return static_cast<int>(entries_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    // Leaves the selection marks alone; they change when the owner sets new entries.
    void cellTouched(engine::TableCell*, int row) override { pressed_(row); }

    std::vector<MallSubMenuEntry> entries_;
    engine::Callback<int> pressed_;
    bool isOfBag_ = false;
};
