/*
 * Declares the window for loading goods onto a flight, and the list inside it. The list keeps its
 * own vector of goods with their counts, draws a cell for each entry and reports a touch only as a
 * row number. The window turns that number back into goods through goodsAt, so rows and vector
 * must stay in step. updateDialog can be called again at any time after the window has been set
 * up.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/StorageModule/StorageGoods.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/ProgressBar.h"

// The goods that a flight takes, as the warehouse shows its own.
class TourLoadItemTableView : public ListLayer {
public:
    using Touched = engine::Callback<int>;  // which row
    bool init(engine::Size size, Touched touched);
    void setData(std::vector<StorageData> goods);
    // The row isn't checked and must lie between 0 and cellCount() - 1. The reference lasts only
    // until setData replaces the vector, so a caller that needs the goods for longer should copy
    // them, as load does.
    const StorageData& goodsAt(int row) const { return goods_[static_cast<size_t>(row)]; }

private:
    int cellCount() override { return static_cast<int>(goods_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell*, int row) override { touched_(row); }

    Touched touched_;
    std::vector<StorageData> goods_;
};

// Goods for a flight that is on its way: the player's own, or a friend's.
class TourLoadItemDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TourLoadItemDialog; }

    void showDialog(uint32_t flight);
    void updateDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    // The event's object is ignored: whatever has been added, the whole window is drawn anew from
    // the current stock.
    void goodsChanged(engine::Object*) { updateDialog(); }
    void load(int row);

    engine::Weak<engine::Node> lyItemHolder, spItem1, spItem2, spItem3, tfInfo1, tfInfo2, lyProcessHolder;
    engine::Weak<engine::Label> tfNum, tfItemProcess;
    engine::Weak<engine::Sprite> spProcess;
    engine::Weak<engine::ProgressBar> bar_;
    engine::Weak<TourLoadItemTableView> list_;
    uint32_t flight_ = 0;
};
