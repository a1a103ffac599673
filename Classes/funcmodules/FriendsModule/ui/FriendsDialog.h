/*
 * Holds the state of the friends' window: the page on show, the tabs, the list of cards and the
 * table of reward rules. Code outside picks the page with SetCurrentMenuType before the window
 * opens and calls RefreshDialog when the lists have changed. FriendsSortDialog reads the page back
 * to know which list to sort, and blocks the table's touches while its menu is open. The page
 * decides whether sorting applies, and FriendsTableView is given the same page value with its
 * rows.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/FriendsModule/friendInfo.h"
#include "engine/draw/Label.h"

// Only weak handles name these two, so declarations are enough here and includers don't pull in
// both tables.
class FriendsRewardRuleTableView;
class FriendsTableView;

// The player's friends on the platform and in the game, who is near, and whom he has blocked.
class FriendsDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::FriendsDialog; }

    // Stores the page and redraws nothing, so calling it on an open window doesn't switch what is
    // shown.
    void SetCurrentMenuType(MENU_TYPE_FRIEND_DIALOG page) { page_ = page; }  // before it opens
    MENU_TYPE_FRIEND_DIALOG GetCurrentMenuType() const { return page_; }
    void RefreshDialog();  // the lists have changed
    void ChangeAppPage();  // changes to the page of game friends
    // FriendsSortDialog passes false before it shows and true before it closes. A call with false
    // needs its partner, or the list stays deaf to touches.
    void enableTableTouch(bool enable);
    engine::Point getBottlePos();  // for the guide's arrow, on the screen; (0, 0) while there is none

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void _beforeClose() override;
    void _afterClose() override;
    bool _needRecycle() override { return false; }

private:
    void offerTabs();
    engine::MenuItem* tabOf(MENU_TYPE_FRIEND_DIALOG page) const;
    void openPage(MENU_TYPE_FRIEND_DIALOG page);
    void openCommunity();
    void fetchPage();
    // These are the two pages that FriendsSortDialog::choose can sort, and the two that
    // FriendsTableView heads with special cards.
    bool isSortable() const { return page_ == FRIEND_PAGE_PLATFORM || page_ == FRIEND_PAGE_GAME; }
    std::vector<friendInfo> rowsOfPage() const;
    void showHints(size_t count);
    void showReward();
    void showSort();
    void edit(bool editing);
    void showNearby(int gender);
    void closePopUps(engine::Object*);

    void pressTab(engine::Node* sender);
    void pressSort();
    void pressRewardRule();
    void pressEdit() { edit(true); }
    void pressEditEnd() { edit(false); }
    void pressMore();
    void pressBoy();
    void pressGirl();
    void pressAll();
    void pressClear();
    void pressFriendNumberAdd();

    engine::Weak<engine::Node> listRect, listRect2, listRect3, listRectBlack, friend_Page, gameFriend_Page,
        nearFriend_Page, black_Page, friendPage_infoBg, gameFriendPage_infoBg, nearPage_infoBg, nearCheck, btnSort,
        rewards, visit_tfInfo, rewardsRule, rewardsRuleListRect, menuMore, menuTip_nearby;
    engine::Weak<engine::Node> btnSort_iconPros, btnSort_iconLevel, btnSort_iconSorel, btnSort_iconLumo,
        btnSort_iconMutual, btnSort_iconHeart, btnSort_iconHelp, btnSort_iconActive;
    engine::Weak<engine::MenuItem> menu1, menu2, menu3, menu4, menu5, menu6;
    engine::Weak<engine::Control> btnSortControl, btnRuleBg, btnRewardRule, btnEdit, btnEditEnd, nearPage_btnMore,
        btnBoy, btnGirl, btnAll, btnClear, btnFriendNumberAdd;
    engine::Weak<engine::Label> gameFriendNumber, tfNumFriend, nearSearching;

    Tabs tabs_;
    engine::Weak<FriendsTableView> list_;
    engine::Weak<FriendsRewardRuleTableView> rules_;
    MENU_TYPE_FRIEND_DIALOG page_ = FRIEND_PAGE_GAME;
    // A member's initializer may use a constant declared further down, since the class counts as
    // complete there.
    int nearbyGender_ = everybody;
    static constexpr int everybody = 2;
};
