/*
 * Declares the two bottle windows and the row of heads in the player's own one. The row keeps a
 * list of player ids and looks up each head by its row number. The own window listens for new
 * likes while open and receives the ids from outside, whereas the friend's window only shows a
 * number and passes on a press.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// Who likes the player's stand, in a row.
class DisplayStandBottleTable : public PeopleList {
public:
    // A single row of heads, each cell 101 by 100.
    bool init(engine::Size size) { return PeopleList::init(size, {.cell = {101, 100}, .grid = false}); }
    void setData(std::vector<uint64_t> players);

private:
    // Valid only for rows below cellCount, as the index isn't checked.
    uint64_t playerAt(int row) override { return players_[static_cast<size_t>(row)]; }
    int cellCount() override { return static_cast<int>(players_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;

    // Replaced as a whole by setData, which then reloads the cells.
    std::vector<uint64_t> players_;
};

// The likes that the player's stand has got. A full bottle is a reward.
class DisplayStandBottleDlg : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandBottleDlg; }

    // Needs list_, which _initUI makes, so the window must have been set up before the record is
    // delivered.
    void updataLikeRecord(std::vector<uint64_t> players) { list_->setData(std::move(players)); }

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    // Has the form of an event handler; the object passed in is ignored and the total is read from
    // the manager.
    void update(engine::Object*);
    void pressHelp(engine::Node* sender, unsigned);
    void pressReceive();

    engine::Weak<engine::Node> bottlefull;
    // A sprite, unlike bottlefull, because its picture switches between empty and half.
    engine::Weak<engine::Sprite> bottlehalf;
    engine::Weak<engine::Label> likeCount;
    engine::Weak<engine::Node> lyRect;
    // Weak, as the list is created inside lyRect and the window only needs to reach it.
    engine::Weak<DisplayStandBottleTable> list_;
};

// Lets the player like a friend's stand.
class DisplayStandBottleFriendDlg : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DisplayStandBottleFriendDlg; }

protected:
    void _beforeShow() override;

private:
    void pressHelp(engine::Node* sender, unsigned);
    void pressGive();

    engine::Weak<engine::Label> likeCount;
};
