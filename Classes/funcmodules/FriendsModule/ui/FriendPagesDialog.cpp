/*
 * Shows friends to visit on two pages that share a single list node. `openPage` sets `page_` and
 * moves the list, then `showFriends` has the derived class sort and hand over the rows. `page_`
 * also decides through `order()` which of the two remembered orders applies, so it must be set
 * before either is used. Events refresh the rows when lists come and close the window on arrival.
 */
#include "Classes/funcmodules/FriendsModule/ui/FriendPagesDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendTableView.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;
using Pages = FriendPagesDialog;

// The three tab entries share `pressTab`, which tells them apart by the sender. Each order button
// has its own instance of `pressOrder`.
const LayoutBinding Pages::layout{
    "",
    "",
    {member<&Pages::friend_Page>("friend_Page"), member<&Pages::gameFriend_Page>("gameFriend_Page"),
     member<&Pages::listRect>("listRect"), member<&Pages::listRect2>("listRect2"),
     member<&Pages::friendPage_infoBg>("friendPage_infoBg"),
     member<&Pages::gameFriendPage_infoBg>("gameFriendPage_infoBg"), member<&Pages::menuGroup>("menuGroup"),
     member<&Pages::btnSort_iconPros>("btnSort_iconPros"), member<&Pages::btnSort_iconLevel>("btnSort_iconLevel"),
     member<&Pages::btnSort_iconMutual>("btnSort_iconMutual"),
     member<&Pages::btnSort_iconActive>("btnSort_iconActive"), member<&Pages::menu1>("menu1"),
     member<&Pages::menu2>("menu2"), member<&Pages::menu4>("menu4"),
     member<&Pages::gameFriendNumber>("gameFriendNumber")},
    {menuItem<&Pages::pressTab>("pressVisit"), menuItem<&Pages::pressTab>("pressToday"),
     menuItem<&Pages::pressTab>("pressCollect"), button<&Pages::pressSort>("pressSort"),
     button<&Pages::pressOrder<SORT_PROSPERITY>>("pressProsperity"),
     button<&Pages::pressOrder<SORT_LEVEL>>("pressLevel"),
     button<&Pages::pressOrder<SORT_BOTH_WAYS>>("pressMutual"),
     button<&Pages::pressOrder<SORT_LAST_LOGIN>>("pressActive")},
    &AbstractDialog::layout};

void Pages::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<MallFriendTableView>(listRect2);
    // The menu gets its touches ahead of "touchWindow", whose handler would otherwise close it
    // before a press on one of its buttons counts.
    UIUtil::setPriority(*menuGroup, UIUtil::beforeTouchWindow);
    const PLATFORM_ID platform = DataManager::getInstance()->platform;
    menu1->setVisible(platform == PLATFORM_SOREL);
    menu4->setVisible(platform == PLATFORM_LUMO);
    // The position in this list matters: `openPage` selects by a bool, so the platform's tab must
    // be 0 and the game's 1.
    tabs_.build({{platform == PLATFORM_LUMO ? menu4 : menu1, {friend_Page}}, {menu2, {gameFriend_Page}}});
}

void Pages::_beforeShow() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &Pages::closeMenu, "touchWindow");
    events->addEvent(this, &Pages::hasArrived, arrived());
    events->addEvent(this, &Pages::listsCame, "hasfetchfrienddata");
    menuGroup->setVisible(false);
    // `page_` outlives closing, so the window comes back on the page it was left on.
    openPage(page_);
}

void Pages::_beforeClose() {
    // Must name the same events as `_beforeShow`. `arrived()` is asked again here, so a derived
    // class has to return the same name both times.
    for (const char* event : {"touchWindow", arrived(), "hasfetchfrienddata"})
        EventDispacher::getInstance()->removeEvent(this, event);
}

void Pages::pressTab(engine::Node* sender) {
    // Any sender but `menu2` means the platform's page, whichever of `menu1` and `menu4` is in
    // use.
    openPage(sender == menu2 ? FRIEND_PAGE_GAME : FRIEND_PAGE_PLATFORM);
}

void Pages::openPage(MENU_TYPE_FRIEND_DIALOG page) {
    page_ = page;
    const bool isOfGame = page == FRIEND_PAGE_GAME;
    tabs_.select(isOfGame);
    list_->removeFromParent(false);
    (isOfGame ? listRect2 : listRect)->addChild(list_);
    // Another page has other rows, so the old scroll offset isn't kept.
    showFriends(false);
}

void Pages::showFriends(bool keepOffset) {
    // Sorting comes before the copy is fetched on the next line; the other way round the rows
    // would show the previous order.
    sort(page_, order());  // the list may have come anew
    const std::vector<friendInfo> friends = friendsOf(page_);
    gameFriendNumber->setText(std::to_string(friends.size()));
    for (engine::Node* hint : {friendPage_infoBg.get(), gameFriendPage_infoBg.get()})
        hint->setVisible(friends.empty());
    btnSort_iconPros->setVisible(order() == SORT_PROSPERITY);
    btnSort_iconLevel->setVisible(order() == SORT_LEVEL);
    btnSort_iconMutual->setVisible(order() == SORT_BOTH_WAYS);
    btnSort_iconActive->setVisible(order() == SORT_LAST_LOGIN);
    list_->setData(friends, keepOffset);
}

// --- The order of the friends.

// Opens or closes the menu. A touch elsewhere closes it, too.
void Pages::pressSort() {
    menuGroup->setVisible(!menuGroup->visible());
}
void Pages::closeMenu(engine::Object*) {
    menuGroup->setVisible(false);
}

template <SORT_TYPE by>
void Pages::pressOrder() {
    menuGroup->setVisible(false);
    // Choosing the current order again only closes the menu.
    if (order() == by) return;
    // `order()` returns a reference, so this changes the order of the open page and leaves the
    // other page's as it was.
    order() = by;
    showFriends(true);
}
