/*
 * Declares the window of strangers and the list in it. The list keeps its own copy of the rows,
 * while the preference shown by the labels stays in the manager. The filter's numbers are those of
 * the request: 0 for women, 1 for men and 2 for both.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/FriendsModule/friendInfo.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "engine/ui/Control.h"

// A list that begins with the contest's two cards; after them come players.
class CommunityTableView : public PeopleList {
public:
    bool init(engine::Size size);
    // Replaces the players but keeps the two cards; call it after init, which puts the cards in.
    void setData(std::vector<friendInfo> players);

private:
    // Row 2 is the first player. The 2 must match the number of cards that init adds and setData
    // keeps.
    bool isEntry(int row) const { return row < 2; }
    uint64_t playerAt(int row) override;
    int cellCount() override { return static_cast<int>(rows_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    // Cards and players together, in the order shown, so a row number is an index here.
    std::vector<friendInfo> rows_;
};

// Strangers to meet: the last tab of the friends' window, though a window of its own.
class CommunityDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CommunityDialog; }
    void SetRecommendData(std::vector<friendInfo> players);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void _beforeClose() override;

private:
    void _updateLabel();
    // The unused parameter lets the same method serve as the handler of the touchWindow event.
    void closeFilter(engine::Object* = nullptr) { menuMore->setVisible(false); }
    void filter(int gender);
    void pressTab(engine::Node* sender);
    void pressFilter() { menuMore->setVisible(!menuMore->visible()); }
    void pressBoy() { filter(1); }
    void pressGirl() { filter(0); }
    void pressAll() { filter(2); }
    void pressRank();
    void pressWeekRewards();

    engine::Weak<engine::Node> menuMore, listRect3, labelMan, labelWoman, labelAll;
    engine::Weak<engine::MenuItem> menu1, menu2, menu3, menu4, menu5, menu6;
    engine::Weak<CommunityTableView> list_;
};
