#pragma once

#include <vector>

#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"
#include "Classes/middle/headMgr/PeopleList.h"

// A player's board, in his profile. What is read stays where it is when further pages come.
//     board_ = ListLayer::createIn<MessageBoardTableView>(commentsListRect);
class MessageBoardTableView : public PeopleList {
public:
    bool init(engine::Size size);

    void setData(const std::vector<PelkoProtocol::MessageBoard>& messages);
    void refreshData() { refresh(); }
    void updateVoiceNewFlag(int index, int flag);
    bool isToTheEnd();

protected:
    uint64_t playerAt(int row) override;

private:
    int cellCount() override { return static_cast<int>(messages_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void scrollViewDidStop(engine::ScrollView* view) override;

    std::vector<PelkoProtocol::MessageBoard> messages_;
};
