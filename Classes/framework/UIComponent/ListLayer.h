#pragma once

#include <algorithm>
#include <string_view>

#include "engine/ui/TableView.h"

namespace engine {
class TextLabel;
}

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
        bool grid = true;  // each line has as many cells as fit, else one
    };
    bool init(engine::Size size, Form form);
    // Makes the list and puts it into the holder; null without a holder.
    template <class List, class... Arguments>
    static List* createIn(engine::Node* holder, Arguments&&... arguments);

    engine::TableView* getTableView() const { return table_; }
    virtual void reload() { table_->reloadData(); }
    // For rows that change while the player reads: what he reads stays where it is. `rowsBefore` tells how many
    // rows were added above the first one, or, below 0, removed there.
    virtual void refresh(int rowsBefore = 0) { table_->refreshInPlace(rowsBefore); }
    // Like `refresh`, for a chat, which scrolls vertically: if the last row is in view, the
    // list moves on to the new last row.
    void refreshAndFollow(int rowsBefore = 0);
    // `scrolledBy` tells how far the list is scrolled from its beginning, and `returnTo` scrolls back to there, or
    // to the end if the list has become shorter.
    float scrolledBy() const;
    void returnTo(float scrolledBy);
    // What stands in the list's middle while it has no rows. A list that waits for its answer is empty, too: say
    // it when that has come. Nothing, "", where the window has a text of its own for it.
    void sayWhenEmpty(std::string_view text, engine::Colour colour = {89, 46, 30});

protected:
    virtual int cellCount() = 0;
    virtual engine::TableCell* createCell() = 0;
    virtual void fillCell(engine::TableCell* cell, int row) = 0;
    virtual void cellTouched(engine::TableCell*, int /*row*/) {}

private:
    engine::Size tableCellSizeForIndex(engine::TableView*, int) override { return form_.cell; }
    engine::TableCell* tableCellAtIndex(engine::TableView* table, int row) override;
    int numberOfCellsInTableView(engine::TableView*) override;
    void tableCellTouched(engine::TableView*, engine::TableCell* cell) override { cellTouched(cell, cell->row()); }

    Form form_;
    engine::Ref<engine::TableView> table_;
    engine::Weak<engine::TextLabel> whenEmpty_;
};

template <class List, class... Arguments>
List* ListLayer::createIn(engine::Node* holder, Arguments&&... arguments) {
    if (!holder) return nullptr;
    List* list = engine::make<List>(holder->contentSize(), std::forward<Arguments>(arguments)...);
    if (list) holder->addChild(list);
    return list;
}
