/*
 * Shows a list of presents in a dialog built on AbstractDialog. The dialog and the table inside it
 * each hold a vector of items: setData() takes the table's by value, and the table view then asks
 * for count, sizes and cells. When names come late, refresh() renews the table that is already
 * there.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"
#include "engine/draw/Label.h"
#include "engine/ui/TableView.h"

// The presents of a day, the newest first. Each takes as many lines as it needs.
class IncomeTableview : public engine::Layer, public engine::TableViewDataSource {
public:
    bool init(engine::Size size);
    void setData(std::vector<IncomeItm> items);
    void refresh() { table_->refreshInPlace(); }  // the names of senders have come

private:
    engine::Size tableCellSizeForIndex(engine::TableView*, int index) override;
    engine::TableCell* tableCellAtIndex(engine::TableView* table, int index) override;
    int numberOfCellsInTableView(engine::TableView*) override { return static_cast<int>(items_.size()); }
    // Turns the order round: with 5 items, row 0 reads items_[4] and row 4 reads items_[0], so the
    // newest has to lie last. The row must be below items_.size().
    const IncomeItm& itemAt(int row) const { return items_[items_.size() - 1 - static_cast<size_t>(row)]; }

    std::vector<IncomeItm> items_;
    engine::Weak<engine::TableView> table_;
};

class IncomeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::IncomeDialog; }

    void fetch() override;

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;

private:
    void sendersAreKnown(engine::Object*) { list_->refresh(); }

    engine::Weak<engine::Node> holder, noIncome;
    engine::Weak<IncomeTableview> list_;
    std::vector<IncomeItm> items_;
};
