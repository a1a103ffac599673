/*
 * Declares a window for choosing a ship, with its list and cards. All three keep the berth number,
 * since a card's click needs it long after showDialog has returned.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"
#include "Classes/funcmodules/SailModule/UI/Common/ShipCardCell.h"

// A ship that can be chosen.
class ShipSelectItem : public ShipCardCell {
public:
    static const LayoutBinding layout;
    ShipSelectItem() : ShipCardCell(layout) {}
    void setData(const PelkoProtocol::Ship& ship, uint16_t berth);

private:
    void ItemDefaultButtonClick();

    // Set anew by each setData, because the table may fill the same card for another row.
    uint16_t berth_ = 0;
};

class ShipSelectTable : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {300, 306}, .grid = false}); }
    void setData(std::vector<PelkoProtocol::Ship> ships, uint16_t berth);

private:
    int cellCount() override { return static_cast<int>(ships_.size()); }
    engine::TableCell* createCell() override { return engine::make<ShipSelectItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // The list's own copy; the cells are filled from it by row number.
    std::vector<PelkoProtocol::Ship> ships_;
    uint16_t berth_ = 0;
};

// Which of the ships in the player's dock is to moor at a friend's berth.
class ShipSelectDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipSelectDialog; }

    void showDialog(uint16_t berth);

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void showShips();

    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Node> listRect, noShip;
    // Made together with the window, because the layout takes it in as a widget and _initUI calls
    // it.
    engine::Ref<GradeFilter> filter_ = new GradeFilter;
    engine::Weak<ShipSelectTable> list_;
    // Kept for showShips, which runs again at every change of the filter.
    uint16_t berth_ = 0;
};
