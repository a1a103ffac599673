/*
 * Sets up the message board's list, which takes no data and fills its cells with nothing.
 */
#include "Classes/funcmodules/MessageBoardModule/UI/MessageBoardTableView.h"

bool MessageBoardTableView::init(engine::Size size) {
    // The cell is as large as the list itself, so one cell fills the visible area.
    return PeopleList::init(size, {.cell = size});
}
void MessageBoardTableView::setData(const std::vector<PelkoProtocol::MessageBoard>&) {}
void MessageBoardTableView::updateVoiceNewFlag(int, int) {}
bool MessageBoardTableView::isToTheEnd() {
    return true;
}
uint64_t MessageBoardTableView::playerAt(int) {
    // 0 for whatever row is asked about.
    return 0;
}
engine::TableCell* MessageBoardTableView::createCell() {
    return engine::TableCell::create();
}
void MessageBoardTableView::fillCell(engine::TableCell*, int) {}
void MessageBoardTableView::scrollViewDidStop(engine::ScrollView*) {}
