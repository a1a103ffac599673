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
    virtual void reset() { index_ = noIndex; }

private:
    friend class TableView;
    int index_ = noIndex, row_ = noIndex;
};

class TableViewDelegate : public ScrollViewDelegate {
public:
    // At a release without a drag, also when a button of the cell was pressed by the same finger: the cell first.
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

// Shows as many cells as fit and uses them again while it scrolls.
class TableView : public ScrollView {
public:
    static TableView* create(TableViewDataSource* source, Size viewSize);
    ~TableView() override;

    void setDataSource(TableViewDataSource* source) { source_ = source; }
    void setFillOrder(FillOrder order);
    void setDirection(Direction direction) override;

    // Takes a free cell to fill, or null. Its old content stays until then.
    TableCell* dequeueCell();
    const std::vector<Ref<TableCell>>& freeCells() const { return free_; }
    TableCell* cellAtRow(int row) const;  // null when it is not loaded
    const std::vector<Ref<TableCell>>& loadedCells() const { return used_; }

    void reloadData();      // every cell anew, back to the start
    void refreshInPlace();  // fills each visible cell again: same cells, same offset
    void updateCellAtRow(int row);
    int countAtReload() const { return count_; }
    int firstVisibleRow() const;
    int lastVisibleRow() const;
    Size tableSize() const;  // the exact sum of the rows
    Point startOffset() const;

    bool touchBegan(Touch* touch) override;
    void touchEnded(Touch* touch) override;

protected:
    void offsetChanged() override;
    // A grid puts several cells into a line.
    virtual int cellsPerLine() const { return 1; }

private:
    struct Line {
        float start, size;  // from the beginning of the table
    };
    void measure();
    void loadVisible();
    Rect cellRect(int row) const;
    void fill(int row);
    void release(size_t usedIndex);

    TableViewDataSource* source_ = nullptr;
    std::vector<Ref<TableCell>> used_, free_;
    std::vector<Line> lines_;
    FillOrder order_ = FillOrder::topDown;
    int count_ = 0;
    Weak<TableCell> refreshing_;
};

// As many equal cells a line as fit: rows from the left when it scrolls vertically, columns from the top
// otherwise.
class GridView : public TableView {
public:
    static GridView* create(TableViewDataSource* source, Size viewSize);

protected:
    int cellsPerLine() const override;
};

}  // namespace engine
