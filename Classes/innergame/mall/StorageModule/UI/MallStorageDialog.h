/*
 * Declares the storage window and the table view inside it. The window decides when to read the
 * manager's list, and the view decides how many places there are and what each one shows. Goods
 * reach the view through setData alone.
 */
#pragma once

#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"

// The goods, and free places behind them.
class MallStorageTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {146, 110}}); }
    void setData(std::vector<MallStorageData> goods);

private:
    int cellCount() override;
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    // A copy of the manager's list. Rows keep their meaning between two calls of setData, even
    // when the manager sorts its own list anew.
    std::vector<MallStorageData> goods_;
};

// What the player has bought for the shelves.
class MallStorageDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallStorageDialog; }

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    void refresh(engine::Object* = nullptr);

    engine::Weak<engine::Node> contentHolder;
    // Made in _initUI, so refresh() must not run before that.
    engine::Weak<MallStorageTableView> list_;
};
