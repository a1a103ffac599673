/*
 * Shows the fetched messages as rows and asks for the next page when scrolling stops at the end.
 * It works on its own copy, so new data has to come in through setData, and a changed flag through
 * updateVoiceNewFlag.
 */
#include "Classes/funcmodules/MessageBoardModule/UI/MessageBoardTableView.h"

#include <algorithm>

#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "Classes/funcmodules/MessageBoardModule/UI/MessageBoardItemCell.h"

using PelkoProtocol::MessageBoard;

bool MessageBoardTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {800, 102}, .direction = engine::Direction::vertical, .grid = false});
}

void MessageBoardTableView::setData(const std::vector<MessageBoard>& messages) {
    messages_ = messages;
    refresh();
}

void MessageBoardTableView::updateVoiceNewFlag(int index, int flag) {
    const auto message = std::ranges::find(messages_, index, &MessageBoard::iIndex);
    // The message may have been deleted meanwhile; then there is nothing to mark.
    if (message == messages_.end()) return;
    message->bIsNew = static_cast<uint8_t>(flag);
    refresh();
}

bool MessageBoardTableView::isToTheEnd() {
    // The offset is negative while rows remain below and reaches 0 at the last one.
    return getTableView()->contentOffset().y >= 0;
}

uint64_t MessageBoardTableView::playerAt(int row) {
    return messages_[static_cast<size_t>(row)].ullSender;
}

engine::TableCell* MessageBoardTableView::createCell() {
    return engine::make<MessageBoardItemCell>();
}

void MessageBoardTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<MessageBoardItemCell*>(cell)->setData(messages_[static_cast<size_t>(row)]);
}

void MessageBoardTableView::scrollViewDidStop(engine::ScrollView* view) {
    PeopleList::scrollViewDidStop(view);
    // Repeated stops at the end are harmless once everything is there: FetchNewMsg then sends
    // nothing.
    if (!messages_.empty() && isToTheEnd()) board()->FetchNewMsg();
}
