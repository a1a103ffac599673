/*
 * Declares the ranking window, its table and its rows. The dialog keeps the fetched lists by
 * RANKTYPE and gives the one of the open tab to the table. The table keeps its own copy, from
 * which it fills the rows and tells its base class which player stands in which row.
 */
#pragma once

#include <map>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/RankModule/RankMgr.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/RankRow.h"

// Adds to the common rank row a distance and the membership icons. A visit closes the window,
// while a press on the head opens the player's profile.
class RankFriendsItem : public RankRow {
public:
    static const LayoutBinding layout;
    RankFriendsItem() : RankRow(layout) {}
    void setData(const RankedPlayer& player, RANKTYPE kind, int place);

private:
    void pressVisit() override;
    void pressHead();
    void showMembership();

    engine::Weak<engine::Node> LumoMemIconGroup, iconLumoMem, iconLumoSuper;
    // Holds the distance in the nearby list and is empty in the others.
    engine::Weak<engine::Label> info;
};

class RankTableView : public PeopleList {
public:
    bool init(engine::Size size);
    void setData(std::vector<RankedPlayer> players, RANKTYPE kind);

private:
    // The row is not checked, so it has to lie between 0 and cellCount() - 1.
    uint64_t playerAt(int row) override { return players_[static_cast<size_t>(row)].uid; }
    int cellCount() override { return static_cast<int>(players_.size()); }
    engine::TableCell* createCell() override { return engine::make<RankFriendsItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<RankedPlayer> players_;
    // Belongs to players_; setData() changes both together, before it reloads.
    RANKTYPE kind_ = RANKTYPE_FRIENDS;
};

// The most prosperous towns, in four lists. Each is fetched when its tab is first opened.
class RankDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::RankDialog; }

    // RankMgr calls this only while the window is open.
    void setData(std::vector<RankedPlayer> players, RANKTYPE kind);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void fetchAnew() override;
    void _beforeClose() override;

private:
    void _updateRankMenu();
    void _onSelectItem(engine::Node* tab);
    void _updateList();
    void fetchList();
    void pressSelectCity();
    void cityChanged(engine::Object*);

    engine::Weak<engine::MenuItem> menuFriend, menuNear, menuCity, menuWorld;
    engine::Weak<engine::Node> listRect, selectCity, barFriend, barNear, barCity, barWorld, infoBg;
    engine::Weak<engine::Label> tfLocation;
    engine::Weak<RankTableView> list_;
    // Built in the order of RANKTYPE, on which the change between index and kind relies.
    Tabs tabs_;
    std::map<RANKTYPE, std::vector<RankedPlayer>> lists_;  // fetched since it opened
    RANKTYPE kind_ = RANKTYPE_CITY;                        // of the open tab
    // Differs from kind_ while a list is still on its way: kind_ changes as soon as a tab is
    // pressed, this one when its list is drawn. It outlasts closing, so the next opening starts
    // from that tab.
    RANKTYPE lastShown_ = RANKTYPE_CITY;                   // the last list that was there
};
