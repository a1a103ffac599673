#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/funcmodules/FriendsModule/friendInfo.h"
#include "engine/draw/Label.h"

class MallFriendTableView;

// Friends to visit, on a page for those of the platform and one for those of the game, in an order that the player
// chooses. A derived window says who they are; its layout has the style "friendPages" of
// `UI/Panel/panelFriend/styles.xml`, its table ends in `&FriendPagesDialog::layout`.
class FriendPagesDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;

protected:
    // The friends of a page, and the function that sorts their list. Both are called each time the page is shown,
    // since the list may have come anew.
    virtual std::vector<friendInfo> friendsOf(MENU_TYPE_FRIEND_DIALOG page) = 0;
    virtual void sort(MENU_TYPE_FRIEND_DIALOG page, SORT_TYPE by) = 0;
    virtual const char* arrived() const = 0;  // the event after which the window closes

    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void openPage(MENU_TYPE_FRIEND_DIALOG page);
    void showFriends(bool keepOffset);
    void listsCame(engine::Object*) { showFriends(true); }
    void hasArrived(engine::Object*) { show(false); }
    void closeMenu(engine::Object*);

    void pressTab(engine::Node* sender);
    void pressSort();
    template <SORT_TYPE by>
    void pressOrder();

    engine::Weak<engine::Node> friend_Page, gameFriend_Page, listRect, listRect2, friendPage_infoBg,
        gameFriendPage_infoBg, menuGroup;
    engine::Weak<engine::Node> btnSort_iconPros, btnSort_iconLevel, btnSort_iconMutual, btnSort_iconActive;
    engine::Weak<engine::MenuItem> menu1, menu2, menu4;
    engine::Weak<engine::Label> gameFriendNumber;

    Tabs tabs_;
    engine::Weak<MallFriendTableView> list_;
    MENU_TYPE_FRIEND_DIALOG page_ = FRIEND_PAGE_GAME;
    SORT_TYPE platformOrder_ = SORT_LAST_LOGIN, gameOrder_ = SORT_LAST_LOGIN;
    SORT_TYPE& order() { return page_ == FRIEND_PAGE_PLATFORM ? platformOrder_ : gameOrder_; }
};
