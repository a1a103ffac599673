#pragma once

#include "Classes/funcmodules/FriendsModule/friendInfo.h"
#include "Classes/middle/headMgr/FriendCard.h"
#include "Classes/middle/headMgr/PeopleList.h"

// A friend who has a mall or a display stand, which a press opens: his stand while one is on screen, else his
// mall.
class MallFriendItem : public FriendCard {
public:
    static const LayoutBinding layout;
    MallFriendItem() : FriendCard(layout) {}
    void UpdateItem(const friendInfo& row);

private:
    void pressFriend();

    engine::Weak<engine::Node> iconMutual, doneMask;
    friendInfo row_;
};

class MallFriendTableView : public PeopleList {
public:
    bool init(engine::Size size) { return PeopleList::init(size, {.cell = {140, 162}}); }
    void setData(std::vector<friendInfo> rows, bool keepOffset);

private:
    uint64_t playerAt(int row) override { return rows_[static_cast<size_t>(row)].uid; }
    int cellCount() override { return static_cast<int>(rows_.size()); }
    engine::TableCell* createCell() override { return engine::make<MallFriendItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<friendInfo> rows_;
};
