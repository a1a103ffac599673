/*
 * Keeps cells just for the rows in view and reuses those that leave it. `measure` asks the source
 * for sizes and builds `lines_`, from which the visible rows and the cell positions are found by
 * distance from the beginning. A change of the offset reaches `loadVisible`, which moves cells out
 * of view from `used_` to `free_` and asks the source for the missing rows; the source gets free
 * cells through `dequeueCell`. `used_` stays sorted by row, because the searches depend on it.
 * Nothing is arranged before the first `reloadData`.
 */
#include "engine/ui/TableView.h"

#include <algorithm>

#include "engine/ui/Control.h"

namespace engine {

TableView* TableView::create(TableViewDataSource* source, Size viewSize) {
    return make<TableView>(source, viewSize);
}

bool TableView::init(TableViewDataSource* source, Size viewSize) {
    source_ = source;
    return ScrollView::init(viewSize, nullptr);
}

void TableView::setFillOrder(FillOrder order) {
    if (order_ == order) return;
    order_ = order;
    if (loaded_) reloadData();
}

void TableView::setDirection(Direction direction) {
    if (this->direction() == direction) return;
    ScrollView::setDirection(direction);
    if (loaded_) reloadData();
}

void TableView::setContentSize(Size size) {
    if (!loaded_) {
        ScrollView::setContentSize(size);
        return;
    }
    // Read before the size changes, because the start offset depends on it.
    const Place kept = place();
    ScrollView::setContentSize(size);
    arrange(kept);
}

// --- Measures.

// Asked anew each time: the source may lose rows while they are still on screen.
int TableView::presentCount() {
    return source_ ? std::max(0, source_->numberOfCellsInTableView(this)) : 0;
}

void TableView::measure() {
    count_ = presentCount();
    lines_.clear();
    length_ = 0;
    Size cell = count_ ? source_->tableCellSizeForIndex(this, 0) : Size{};
    perLine_ = cellsPerLine(cell);
    for (int row = 0; row < count_; row += perLine_) {
        if (row && !cellsAreAlike()) cell = source_->tableCellSizeForIndex(this, row);
        lines_.push_back({length_, cell});
        // Heights of 40 and 60 start at 0 and 40 and give a length of 100. A negative size counts
        // as 0, so the starts never fall, which the binary searches need.
        length_ += std::max(0.f, vertical() ? cell.height : cell.width);
    }
    const Size view = viewSize();
    container()->setContentSize(vertical() ? Size{view.width, length_} : Size{length_, view.height});
}

Point TableView::startOffset() const {
    return order_ == FillOrder::topDown ? ScrollView::startOffset() : Point{};
}

TableView::Place TableView::place() const {
    const Point offset = contentOffset(), start = startOffset(), way = offset - start;
    // The distance from the beginning, which `offsetAt` turns back into an offset, and whether the
    // view lies within its bounds.
    return {start, forward() * (vertical() ? way.y : way.x), rested(offset) == offset};
}

Point TableView::offsetAt(float distance) const {
    const Point offset = contentOffset(), start = startOffset();
    const float way = forward() * distance;
    return vertical() ? Point{offset.x, start.y + way} : Point{start.x + way, offset.y};
}

int TableView::firstVisibleRow() const {
    // Together with -1 as the last row, this makes loops over an empty table do nothing.
    if (lines_.empty()) return 0;
    const auto after = std::upper_bound(lines_.begin(), lines_.end(), place().distance,
                                        [](float distance, const Line& line) { return distance < line.start; });
    return static_cast<int>(std::max<ptrdiff_t>(after - lines_.begin() - 1, 0)) * perLine_;
}

int TableView::lastVisibleRow() const {
    if (lines_.empty()) return -1;
    const float end = place().distance + (vertical() ? viewSize().height : viewSize().width);
    const auto after = std::lower_bound(lines_.begin(), lines_.end(), end,
                                        [](const Line& line, float distance) { return line.start < distance; });
    const int last = static_cast<int>(after - lines_.begin()) * perLine_ - 1;
    return std::min(std::max(last, firstVisibleRow() + perLine_ - 1), count_ - 1);
}

Point TableView::cellPosition(int row) const {
    const Line& line = lines_[static_cast<size_t>(row / perLine_)];
    const auto place = static_cast<float>(row % perLine_);
    const bool topDown = order_ == FillOrder::topDown;
    if (vertical()) {
        // Top down, y is counted from the far end: in a length of 100, the line that starts at 40
        // and is 60 high lies at 0.
        return {place * line.cell.width, topDown ? length_ - line.start - line.cell.height : line.start};
    }
    return {line.start, topDown ? viewSize().height - (place + 1) * line.cell.height : place * line.cell.height};
}

int TableView::rowAt(Point world) const {
    const Point point = container()->fromWorld(world);
    for (auto& cell : used_) {
        const Size size = lines_[static_cast<size_t>(cell->row_ / perLine_)].cell;
        if (Rect{cellPosition(cell->row_), size}.contains(point)) return cell->row_;
    }
    return noIndex;
}

// --- Cells.

TableCell* TableView::dequeueCell() {
    // While a row is updated, its own cell is offered first, and once, so that the source fills it
    // in place.
    if (refreshed_) return std::exchange(refreshed_, nullptr);
    if (free_.empty()) return nullptr;
    const Ref<TableCell> cell = std::move(free_.back());
    free_.pop_back();
    return cell;
}

TableCell* TableView::cellAtRow(int row) const {
    const auto found = std::lower_bound(used_.begin(), used_.end(), row,
                                        [](const Ref<TableCell>& cell, int row) { return cell->row_ < row; });
    return found != used_.end() && (*found)->row_ == row ? found->get() : nullptr;
}

void TableView::offsetChanged() {
    // The cells come first, so that the delegate finds those of the new offset.
    loadVisible();
    ScrollView::offsetChanged();
}

void TableView::loadVisible() {
    // The source may move the view while it fills a cell. That must not start a second pass over
    // `used_`.
    if (loading_) return;
    loading_ = true;
    // Cells are freed before rows are filled, so that they can be used again at once. Backwards, a
    // removal doesn't shift the cells still to be checked.
    for (size_t i = used_.size(); i-- > 0;) {
        const bool visible =
            i < used_.size() && used_[i]->row_ >= firstVisibleRow() && used_[i]->row_ <= lastVisibleRow();
        if (!visible) setFree(i);
    }
    for (int row = firstVisibleRow(); row <= lastVisibleRow(); ++row) {
        if (!cellAtRow(row)) fill(row);
    }
    loading_ = false;
}

void TableView::fill(int row) {
    // The source may have fewer rows by now than were measured.
    if (row >= presentCount()) return;
    if (TableCell* cell = source_->tableCellAtIndex(this, row)) show(cell, row);
}

void TableView::show(TableCell* cell, int row) {
    cell->row_ = row;
    // An index that the source has given the cell stands.
    if (cell->index_ == noIndex) cell->setIndex(row);
    cell->setPosition(cellPosition(row));
    // A cell that was updated in place is in `used_` already and must not be entered twice.
    if (cell->parent() == container()) return;
    used_.insert(std::upper_bound(used_.begin(), used_.end(), row,
                                  [](int row, const Ref<TableCell>& cell) { return row < cell->row_; }),
                 cell);
    container()->addChild(cell, row);
}

void TableView::setFree(size_t usedIndex) {
    if (usedIndex >= used_.size()) return;
    // Keeps the cell alive between leaving `used_` and entering `free_`.
    const Ref<TableCell> cell = used_[usedIndex];
    used_.erase(used_.begin() + static_cast<ptrdiff_t>(usedIndex));
    container()->removeChild(cell, false);  // its actions only pause, and go on when it is shown again
    cell->row_ = noIndex;
    cell->reset();
    free_.push_back(cell);
}

// --- Filling.

void TableView::reloadData() {
    stopMoving();
    // The cells are freed from the last row to the first, so that each row gets its old cell again.
    while (!used_.empty()) setFree(used_.size() - 1);
    measure();
    loaded_ = true;
    // Set directly, because `moveContainer` does nothing for an equal offset, and the cells must
    // be loaded in any case.
    container()->setPosition(startOffset());
    offsetChanged();
}

void TableView::refreshInPlace(int rowsBefore) {
    if (!loaded_) {
        reloadData();
        return;
    }
    Place kept = place();
    // Below 0, rows at the beginning have gone. Their length comes from the old lines, so it is
    // taken off before measuring: without two rows of 40, a distance of 200 becomes 120.
    if (rowsBefore < 0) kept.distance -= startOf(-rowsBefore);
    for (size_t i = used_.size(); i-- > 0;) {
        TableCell* cell = used_[i];
        if (cell->row_ + rowsBefore < 0) {
            setFree(i);
            continue;
        }
        // An index that matched the row moves along with it; one of the source's own stays.
        if (cell->index_ == cell->row_) cell->index_ += rowsBefore;
        cell->row_ += rowsBefore;
    }
    // A copy, as arranging frees and adds cells. Those added have just been filled and need no
    // update.
    const auto before = used_;
    arrange(kept, rowsBefore);
    for (auto& cell : before) updateCellAtRow(cell->row_);
}

float TableView::startOf(int row) const {
    const size_t line = static_cast<size_t>(row / perLine_);
    return line < lines_.size() ? lines_[line].start : length_;
}

void TableView::arrange(Place kept, int rowsBefore) {
    measure();
    // Rows added at the beginning are in the new lines, so their length is added after measuring:
    // three rows of 40 add 120.
    if (rowsBefore > 0) kept.distance += startOf(rowsBefore);
    while (!used_.empty() && used_.back()->row_ >= count_) setFree(used_.size() - 1);
    for (auto& cell : used_) cell->setPosition(cellPosition(cell->row_));
    Point offset = contentOffset();
    // A top-down table that grows by 100 has its start 100 lower. The offset follows, so the same
    // rows stay in view.
    if (startOffset() != kept.start || rowsBefore) offset = offsetAt(kept.distance);
    // A view that was beyond its bounds isn't pulled back here, as a finger or a glide may still
    // hold it there.
    moveContainer(kept.atRest ? rested(offset) : offset);
    // Needed when the offset hasn't changed and `moveContainer` has loaded nothing.
    loadVisible();
}

void TableView::updateCellAtRow(int row) {
    const Ref<TableCell> cell = cellAtRow(row);
    if (!cell || row >= presentCount()) return;
    refreshed_ = cell;
    const Ref<TableCell> filled = source_->tableCellAtIndex(this, row);
    // Cleared in case the source hasn't taken the cell, or a later request would get it.
    refreshed_ = nullptr;
    if (!filled) return;
    if (filled != cell) {
        // The source has filled another cell than the one it was offered, which is free now.
        const auto old = std::find(used_.begin(), used_.end(), cell);
        if (old != used_.end()) setFree(static_cast<size_t>(old - used_.begin()));
    }
    show(filled, row);
}

// --- Fingers.

bool TableView::touchBegan(Touch* touch) {
    if (!ScrollView::touchBegan(touch)) return false;
    if (holdsTap(touch)) pressedRow_ = rowAt(touch->location());
    return true;
}

void TableView::touchEnded(Touch* touch) {
    // Must be found before the base class ends the touch, as `holdsTap` is false after that.
    const int row = holdsTap(touch) && coversPoint(*this, touch->location()) ? rowAt(touch->location()) : noIndex;
    ScrollView::touchEnded(touch);
    // A tap needs the same row at both ends, and the source must still have it.
    if (row == noIndex || row != pressedRow_ || row >= presentCount()) return;
    auto* listener = dynamic_cast<TableViewDelegate*>(delegate());
    const Ref<TableCell> cell = cellAtRow(row);
    if (listener && cell) listener->tableCellTouched(this, cell);
}

// --- Grid.

GridView* GridView::create(TableViewDataSource* source, Size viewSize) {
    return make<GridView>(source, viewSize);
}

int GridView::cellsPerLine(Size cell) const {
    const bool rows = direction() == Direction::vertical;
    const float side = rows ? cell.width : cell.height, room = rows ? viewSize().width : viewSize().height;
    constexpr float rounding = 0.001f;
    // The small addition keeps 300 / 100 from being cut to 2 by a rounding error. At least one
    // cell fits, or the loop in `measure` wouldn't advance.
    return side > 0 ? static_cast<int>(std::clamp(room / side + rounding, 1.f, 1000.f)) : 1;
}

}  // namespace engine
