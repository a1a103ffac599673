#pragma once

#include <vector>

#include "engine/ui/ScrollView.h"

namespace engine {

class TableView;

constexpr int noIndex = -1;

// A row or box of a table. The game may set an index unlike its row; the table keeps the row itself.
class TableCell : public Node {
public:
    static TableCell* create() { return make<TableCell>(); }
    int index() const { return index_; }
    void setIndex(int index) { index_ = index; }
    int row() const { return row_; }
    // Called when the cell is free. It keeps its content until it is filled again.
    virtual void reset() { index_ = noIndex; }

private:
    friend class TableView;
    int index_ = noIndex, row_ = noIndex;
};

class TableViewDelegate : public ScrollViewDelegate {
public:
    // Called when a finger leaves a cell without having dragged the table. If it also pressed a button of the
    // cell, this call comes before the button's. A button that is asked before the table, by its touch priority,
    // takes the tap for itself.
    virtual void tableCellTouched(TableView*, TableCell*) {}
};

class TableViewDataSource {
public:
    virtual ~TableViewDataSource() = default;
    virtual Size tableCellSizeForIndex(TableView*, int index) = 0;
    virtual TableCell* tableCellAtIndex(TableView*, int index) = 0;
    virtual int numberOfCellsInTableView(TableView*) = 0;
};

enum class FillOrder { topDown, bottomUp };

// Shows as many cells as fit and uses them again while it scrolls. Whatever moves it, by finger or by program: the
// cells in view exist as soon as the call returns.
//
// Offsets: horizontal, 0 is the start and less is further on. Vertical, 0 shows the end of the content at the
// lower edge and less is further up; filled top-down it starts at view height - content height, which is above 0
// for a short list.
class TableView : public ScrollView {
public:
    static TableView* create(TableViewDataSource* source, Size viewSize);
    bool init(TableViewDataSource* source, Size viewSize);

    void setDataSource(TableViewDataSource* source) { source_ = source; }
    void setFillOrder(FillOrder order);
    void setDirection(Direction direction) override;
    void setContentSize(Size size) override;

    // Takes a free cell to fill, or null. Its old content stays until then.
    TableCell* dequeueCell();
    const std::vector<Ref<TableCell>>& freeCells() const { return free_; }
    TableCell* cellAtRow(int row) const;  // null when it is not loaded
    const std::vector<Ref<TableCell>>& loadedCells() const { return used_; }

    void reloadData();  // every cell anew, back to the start
    // Fills each visible cell again, and the list stays where it is. If the number of rows has changed,
    // `rowsBefore` tells how many have come in above the others; below 0, how many have gone there.
    void refreshInPlace(int rowsBefore = 0);
    void updateCellAtRow(int row);
    int countAtReload() const { return count_; }
    int rowAt(Point world) const;  // noIndex outside the loaded cells
    int firstVisibleRow() const;   // first <= last < count; (0, -1) when empty
    int lastVisibleRow() const;
    Size tableSize() const { return container()->contentSize(); }  // the exact sum of the rows
    Point startOffset() const override;

    bool touchBegan(Touch* touch) override;
    void touchEnded(Touch* touch) override;

protected:
    void offsetChanged() override;
    // A grid puts several cells into a line; all are as large as the first one.
    virtual int cellsPerLine(Size /*cell*/) const { return 1; }
    virtual bool cellsAreAlike() const { return false; }

private:
    struct Line {
        float start;  // from the beginning of the table
        Size cell;
    };
    // What of the table is in view, to be kept when rows or sizes change.
    struct Place {
        Point start;     // where the offset would show the table's beginning
        float distance;  // from there
        bool atRest;     // within the bounds
    };
    bool vertical() const { return direction() == Direction::vertical; }
    // Whether the offset grows or falls on the way from the table's beginning to its end.
    float forward() const { return vertical() && order_ == FillOrder::topDown ? 1 : -1; }
    int presentCount();
    void measure();
    void arrange(Place place, int rowsBefore = 0);
    float startOf(int row) const;  // from the beginning of the table
    Place place() const;
    Point offsetAt(float distance) const;
    Point cellPosition(int row) const;

    void loadVisible();
    void fill(int row);
    void show(TableCell* cell, int row);
    void setFree(size_t usedIndex);

    WeakInterface<TableViewDataSource> source_;
    std::vector<Ref<TableCell>> used_, free_;  // used ones in order of their rows
    std::vector<Line> lines_;
    float length_ = 0;
    FillOrder order_ = FillOrder::topDown;
    int count_ = 0, perLine_ = 1, pressedRow_ = noIndex;
    bool loaded_ = false, loading_ = false;
    Ref<TableCell> refreshed_;  // the cell that `dequeueCell` hands out next
};

// As many equal cells a line as fit: rows from the left when it scrolls vertically, columns from the top
// otherwise.
class GridView : public TableView {
public:
    static GridView* create(TableViewDataSource* source, Size viewSize);

protected:
    int cellsPerLine(Size cell) const override;
    bool cellsAreAlike() const override { return true; }
};

}  // namespace engine
