#pragma once

#include <algorithm>

#include "engine/ui/TableView.h"

// The usual list of a window. It fills a holder of the layout with cells of one size; a derived class says how
// many there are, makes and fills them, and hears which one is tapped.
//
//     class StorageTableView : public ListLayer {
//         int cellCount() override { return static_cast<int>(goods_.size()); }
//         engine::TableCell* createCell() override { return engine::make<StorageItem>(); }
//         void fillCell(engine::TableCell* cell, int row) override { ... }
class ListLayer : public engine::Layer, public engine::TableViewDataSource, public engine::TableViewDelegate {
public:
    struct Form {
        engine::Size cell;
        engine::Direction direction = engine::Direction::horizontal;
        bool grid = true;  // as many cells a line as fit
    };
    bool init(engine::Size size, Form form);
    // Makes the list and puts it into the holder; null without a holder.
    template <class List, class... Arguments>
    static List* createIn(engine::Node* holder, Arguments&&... arguments);

    engine::TableView* getTableView() const { return table_; }
    virtual void reload() { table_->reloadData(); }
    // The rows have changed while somebody reads: what he reads stays where it is. So many have come in before the
    // first one; below 0, gone.
    virtual void refresh(int rowsBefore = 0) { table_->refreshInPlace(rowsBefore); }
    // The same for a chat, which scrolls vertically: who has the last row in view goes on with the new last one.
    void refreshAndFollow(int rowsBefore = 0);
    // How far it is scrolled from its beginning; and back to there, as far as it still reaches.
    float scrolledBy() const;
    void returnTo(float scrolledBy);

protected:
    virtual int cellCount() = 0;
    virtual engine::TableCell* createCell() = 0;
    virtual void fillCell(engine::TableCell* cell, int row) = 0;
    virtual void cellTouched(engine::TableCell*, int /*row*/) {}

private:
    engine::Size tableCellSizeForIndex(engine::TableView*, int) override { return form_.cell; }
    engine::TableCell* tableCellAtIndex(engine::TableView* table, int row) override;
    int numberOfCellsInTableView(engine::TableView*) override { return cellCount(); }
    void tableCellTouched(engine::TableView*, engine::TableCell* cell) override { cellTouched(cell, cell->row()); }

    Form form_;
    engine::Ref<engine::TableView> table_;
};

template <class List, class... Arguments>
List* ListLayer::createIn(engine::Node* holder, Arguments&&... arguments) {
    if (!holder) return nullptr;
    List* list = engine::make<List>(holder->contentSize(), std::forward<Arguments>(arguments)...);
    if (list) holder->addChild(list);
    return list;
}
