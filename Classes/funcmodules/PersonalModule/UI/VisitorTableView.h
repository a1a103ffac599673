/*
 * Declares the row of visitors and its cell. The view answers the questions of `PeopleList` about
 * count, player and cell from its stored list.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"

// A player's head, which opens his card.
class VisitorItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    VisitorItemCell() : LayoutCell(layout) {}
    void setData(uint64_t uid);

private:
    void _pressIcon();

    engine::Weak<engine::Node> avatarHolder, vipShellHolder;
    PlayerFace face_;
    uint64_t uid_ = 0;
};

// Who has come to a town, in a row.
class VisitorTableView : public PeopleList {
public:
    bool init(engine::Size size);
    void setData(const PelkoProtocol::VisitedList& visitors);

private:
    // `row` has to be below `bNumber`, as the entries after that aren't part of the list.
    uint64_t playerAt(int row) override { return visitors_.visitedUid[row]; }
    int cellCount() override { return visitors_.bNumber; }
    engine::TableCell* createCell() override { return engine::make<VisitorItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // A copy, so that cells can be filled long after the answer that brought it is gone.
    PelkoProtocol::VisitedList visitors_;
};
