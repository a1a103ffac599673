/*
 * Shows platform friends, game friends, neighbours and blocked players on four pages that share
 * one list node. `openPage` sets `page_`, moves the list and asks for data that is due; the
 * sorting in FriendsMgr then leads to `RefreshDialog`, which rebuilds rows, hints, reward and sort
 * icon from `page_`. Sort orders and the editing state live in FriendsMgr, while the gender filter
 * for neighbours is kept here. Changes to the lists should therefore end in a refresh instead of
 * touching single widgets.
 */
#include "Classes/funcmodules/FriendsModule/ui/FriendsDialog.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsRewardRules.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsSortDialog.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsTableView.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/FriendBuyCountConfigData.h"
#include "data/tables/FriendRewardDiamondConfigData.h"
#include "engine/core/Events.h"
#include "engine/ui/TableView.h"
#include "platform/JavaBridge.h"

using namespace PelkoProtocol;

// All six tab entries call `pressTab`, which finds the page by comparing the sender with the menu
// members. A new tab therefore needs a case in `tabOf` as well as an entry here.
const LayoutBinding FriendsDialog::layout{
    "paneFriendLayer",
    "UI/Panel/panelFriend/panelFriend.ccbi",
    {member<&FriendsDialog::listRect>("listRect"),
     member<&FriendsDialog::listRect2>("listRect2"),
     member<&FriendsDialog::listRect3>("listRect3"),
     member<&FriendsDialog::listRectBlack>("listRectBlack"),
     member<&FriendsDialog::friend_Page>("friend_Page"),
     member<&FriendsDialog::gameFriend_Page>("gameFriend_Page"),
     member<&FriendsDialog::nearFriend_Page>("nearFriend_Page"),
     member<&FriendsDialog::black_Page>("black_Page"),
     member<&FriendsDialog::friendPage_infoBg>("friendPage_infoBg"),
     member<&FriendsDialog::gameFriendPage_infoBg>("gameFriendPage_infoBg"),
     member<&FriendsDialog::nearPage_infoBg>("nearPage_infoBg"),
     member<&FriendsDialog::nearCheck>("nearCheck"),
     member<&FriendsDialog::nearSearching>("nearSearching"),
     member<&FriendsDialog::btnSort>("btnSort"),
     member<&FriendsDialog::rewards>("rewards"),
     member<&FriendsDialog::visit_tfInfo>("visit_tfInfo"),
     member<&FriendsDialog::rewardsRule>("rewardsRule"),
     member<&FriendsDialog::rewardsRuleListRect>("rewardsRuleListRect"),
     member<&FriendsDialog::menuMore>("menuMore"),
     member<&FriendsDialog::menuTip_nearby>("menuTip_nearby"),
     member<&FriendsDialog::btnSort_iconPros>("btnSort_iconPros"),
     member<&FriendsDialog::btnSort_iconLevel>("btnSort_iconLevel"),
     member<&FriendsDialog::btnSort_iconSorel>("btnSort_iconSorel"),
     member<&FriendsDialog::btnSort_iconLumo>("btnSort_iconLumo"),
     member<&FriendsDialog::btnSort_iconMutual>("btnSort_iconMutual"),
     member<&FriendsDialog::btnSort_iconHeart>("btnSort_iconHeart"),
     member<&FriendsDialog::btnSort_iconHelp>("btnSort_iconHelp"),
     member<&FriendsDialog::btnSort_iconActive>("btnSort_iconActive"),
     member<&FriendsDialog::menu1>("menu1"),
     member<&FriendsDialog::menu2>("menu2"),
     member<&FriendsDialog::menu3>("menu3"),
     member<&FriendsDialog::menu4>("menu4"),
     member<&FriendsDialog::menu5>("menu5"),
     member<&FriendsDialog::menu6>("menu6"),
     member<&FriendsDialog::btnSortControl>("btnSortControl"),
     member<&FriendsDialog::btnRuleBg>("btnRuleBg"),
     member<&FriendsDialog::btnRewardRule>("btnRewardRule"),
     member<&FriendsDialog::btnEdit>("btnEdit"),
     member<&FriendsDialog::btnEditEnd>("btnEditEnd"),
     member<&FriendsDialog::nearPage_btnMore>("nearPage_btnMore"),
     member<&FriendsDialog::btnBoy>("btnBoy"),
     member<&FriendsDialog::btnGirl>("btnGirl"),
     member<&FriendsDialog::btnAll>("btnAll"),
     member<&FriendsDialog::btnClear>("btnClear"),
     member<&FriendsDialog::btnFriendNumberAdd>("btnFriendNumberAdd"),
     member<&FriendsDialog::gameFriendNumber>("gameFriendNumber"),
     member<&FriendsDialog::tfNumFriend>("tfNumFriend")},
    {menuItem<&FriendsDialog::pressTab>("pressVisit"), menuItem<&FriendsDialog::pressTab>("pressCollect"),
     menuItem<&FriendsDialog::pressTab>("pressFans"), menuItem<&FriendsDialog::pressTab>("pressToday"),
     menuItem<&FriendsDialog::pressTab>("pressRecommend"), menuItem<&FriendsDialog::pressTab>("pressBlack"),
     button<&FriendsDialog::pressSort>("pressSort"), button<&FriendsDialog::pressRewardRule>("btnRewardRule"),
     button<&FriendsDialog::pressEdit>("pressEdit"), button<&FriendsDialog::pressEditEnd>("pressEditEnd"),
     button<&FriendsDialog::pressMore>("pressMore"), button<&FriendsDialog::pressBoy>("pressBoy"),
     button<&FriendsDialog::pressGirl>("pressGirl"), button<&FriendsDialog::pressAll>("pressAll"),
     button<&FriendsDialog::pressClear>("pressClear"),
     button<&FriendsDialog::pressFriendNumberAdd>("pressFriendNumberAdd")},
    &AbstractDialog::layout};

namespace {

bool isSorel() {
    return DataManager::getInstance()->platform == PLATFORM_SOREL;
}

}  // namespace

void FriendsDialog::_initUI() {
    AbstractDialog::_initUI();
    // The list starts in the first page's frame, but `openPage` moves it to the frame of whichever
    // page is open.
    list_ = ListLayer::createIn<FriendsTableView>(listRect);
    rules_ = ListLayer::createIn<FriendsRewardRuleTableView>(rewardsRuleListRect);
    // `menu1` and `menu4` share a page, since each is offered on a different platform. `menu5` is
    // missing because it opens the community window instead of a page.
    tabs_.build({{menu1, {friend_Page}},
                 {menu2, {gameFriend_Page}},
                 {menu3, {nearFriend_Page}},
                 {menu4, {friend_Page}},
                 {menu6, {black_Page}}});
    // These parts get their touches before "touchWindow" does, as its handler hides the pop-ups.
    // Naming the element type turns each member into a plain node pointer, whatever handle it is
    // kept in.
    for (engine::Node* part :
         std::initializer_list<engine::Node*>{menuMore, nearPage_btnMore, btnRewardRule, btnRuleBg})
        UIUtil::setPriority(*part, UIUtil::beforeTouchWindow);
}

void FriendsDialog::_beforeShow() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &FriendsDialog::closePopUps, "touchWindow");
    // Has to come before the check of the remembered page, which reads whether that page's tab is
    // visible.
    offerTabs();
    if (friends()->needReFetchFriends()) friends()->SendFetchFriendGameInfo(APPFRIEND_PLATFORM_FRIENDS);
    // The page from last time may no longer be on offer: its tab can be hidden now, or the
    // permission for the location withdrawn. The window then opens on the game friends, whose tab
    // `offerTabs` never hides.
    const bool isOffered =
        tabOf(page_)->visible() && (page_ != FRIEND_PAGE_NEARBY || Ovo_isLocationPermissionGranted());
    openPage(isOffered ? page_ : FRIEND_PAGE_GAME);
}

// Only the neighbours are asked for when their page opens: the other lists come after each login.
void FriendsDialog::fetch() {
    if (page_ != FRIEND_PAGE_NEARBY) return;
    // The purpose is noted before the position is asked for, so that it is in place whenever the
    // answer arrives.
    DataManager::getInstance()->positionUse = DataManager::PositionUse::neighbours;
    getCurrPosition(0);
}

void FriendsDialog::_beforeClose() {
    // The sort menu is a dialog of its own and would not be closed by this window's state, so it
    // is closed here if it is showing.
    AbstractDialog* const menu = friends()->getFriendSortDialog();
    if (menu->isShowing()) menu->show(false);
    // Editing ends with the window; otherwise the rows would still be in that state at the next
    // opening.
    edit(false);
}

void FriendsDialog::_afterClose() {
    EventDispacher::getInstance()->removeEvent(this, "touchWindow");
    AbstractDialog::_afterClose();
}

// Finds where the name on the bottle's card lies, in this window's coordinates. A closed window or
// a list without that card gives a default point, so the result alone doesn't tell that nothing
// was found.
engine::Point FriendsDialog::getBottlePos() {
    constexpr engine::Point nameOfCard{70, 24};
    // `isShowing` is tested first, so a window that isn't open never reaches for its list.
    const engine::Node* const card = isShowing() ? list_->cardOf(FRIEND_BOTTLE) : nullptr;
    return card ? card->pointTo(*this, nameOfCard) : engine::Point{};
}

void FriendsDialog::enableTableTouch(bool enable) {
    // The list exists only after `_initUI`; a call before that does nothing.
    if (list_) list_->getTableView()->setTouchEnabled(enable);
}

// --- The window's pages.

void FriendsDialog::offerTabs() {
    constexpr int communitySwitch = 227, nearbySwitch = 177;
    const DataManager* data = DataManager::getInstance();
    // Any value but 0 turns the neighbours on, though not for guests. The community's switch below
    // is stricter and must be exactly 1.
    const bool hasNearby = gameParameter(nearbySwitch) && !data->isGuestMode();
    menu1->setVisible(isSorel());
    menu4->setVisible(data->platform == PLATFORM_LUMO);
    menu3->setVisible(hasNearby);
    menuTip_nearby->setVisible(hasNearby);
    menu5->setVisible(gameParameter(communitySwitch) == 1);
}

// The one place that ties pages to tabs: `openPage` uses it to select a tab, `_beforeShow` to test
// one, and `pressTab` searches it backwards. Every platform but Sorel gets `menu4`, even where
// `offerTabs` has hidden it.
engine::MenuItem* FriendsDialog::tabOf(MENU_TYPE_FRIEND_DIALOG page) const {
    switch (page) {
        case FRIEND_PAGE_PLATFORM:
            return isSorel() ? menu1 : menu4;
        case FRIEND_PAGE_NEARBY:
            return menu3;
        case FRIEND_PAGE_BLACK_LIST:
            return menu6;
        default:
            return menu2;
    }
}

void FriendsDialog::pressTab(engine::Node* sender) {
    // The community's tab has no page, so the search below would not find it.
    if (sender == menu5) return openCommunity();
    // Without the permission the page stays as it is and no position is asked for.
    if (sender == menu3 && !Ovo_isLocationPermissionGranted()) return;
    for (const auto page : {FRIEND_PAGE_PLATFORM, FRIEND_PAGE_GAME, FRIEND_PAGE_NEARBY, FRIEND_PAGE_BLACK_LIST}) {
        if (sender != tabOf(page)) continue;
        openPage(page);
        // Comes after `openPage`, because `fetch` looks at `page_` to decide whether there is
        // anything to ask.
        return fetch();
    }
}

void FriendsDialog::openCommunity() {
    constexpr int communityLevel = 228, communityPage = 22;
    // Below the required level nothing else happens and this window stays open.
    if (!PelkoUtil::FunctionByOpenLevel(gameParameter(communityLevel))) return;
    show(false);
    community()->ShowCommunityDialog(true);
    GuideMgr::GetInstance()->ShowVersionIntoPage(communityPage, false);
}

void FriendsDialog::ChangeAppPage() {
    openPage(FRIEND_PAGE_GAME);
}

// Opens a page even if it is the current one already, which also asks for its data again where
// that is due.
void FriendsDialog::openPage(MENU_TYPE_FRIEND_DIALOG page) {
    page_ = page;
    tabs_.select(tabOf(page));
    engine::Node* const places[] = {listRect, listRect2, listRect3, listRectBlack};
    // The strong reference keeps the list alive between leaving one frame and entering the next,
    // when no parent holds it.
    const engine::Ref<engine::Node> list = list_.get();
    list->removeFromParent();
    // The pages count from 1 and the array from 0, so the neighbours' page, 3, takes index 2,
    // `listRect3`. The frames must stay in the order of the enum.
    places[page - FRIEND_PAGE_PLATFORM]->addChild(list);
    list_->leavePage();
    fetchPage();
    friends()->sortAgain();  // and shows them
}

// Runs on each opening of a page. The platform's friends are not asked for here, as `_beforeShow`
// sees to them, and the neighbours are left to `fetch`.
void FriendsDialog::fetchPage() {
    constexpr int platformIntro = 5, gameIntro = 7;
    switch (page_) {
        case FRIEND_PAGE_PLATFORM:
            return GuideMgr::GetInstance()->ShowVersionIntoPage(platformIntro, false);
        case FRIEND_PAGE_GAME:
            // Asks only if FriendsMgr finds its list due for renewal, so switching tabs back and
            // forth doesn't send a request each time. The black list further down has no such
            // check.
            if (friends()->needReFetchGameFriends()) friends()->SendFetchFriendGameInfo(APPFRIEND_GAME_FRIENDS);
            fire("EVENT_PAGE_GAME_FRIEND_CLICK", GetDialogType());
            return GuideMgr::GetInstance()->ShowVersionIntoPage(gameIntro, false);
        case FRIEND_PAGE_NEARBY:
            // A filter chosen earlier doesn't carry over: the page opens with both genders.
            nearbyGender_ = everybody;
            return;
        case FRIEND_PAGE_BLACK_LIST:
            return friends()->SendFetchBlackList();
    }
}

std::vector<friendInfo> FriendsDialog::rowsOfPage() const {
    std::vector<friendInfo> rows;
    switch (page_) {
        case FRIEND_PAGE_PLATFORM:
            return friends()->getLumoFriendData();
        case FRIEND_PAGE_GAME:
            rows = friends()->getGameFriendData();
            // `rows` is a copy, so blocked players vanish from the view while the list in
            // FriendsMgr keeps them. The number of rows handed to `showHints` leaves them out,
            // too.
            std::erase_if(rows, [](const friendInfo& row) { return friends()->IsBlackByMe(row.uid); });
            return rows;
        case FRIEND_PAGE_NEARBY:
            return friends()->getNearFriendData(nearbyGender_);
        case FRIEND_PAGE_BLACK_LIST:
            friends()->FillBlackData(rows);
            return rows;
    }
    return rows;
}

// Rebuilds everything that depends on the page and its rows. The rows are fetched once, so that
// the hints and the list agree on their number.
void FriendsDialog::RefreshDialog() {
    constexpr int nobodyBlocked = 1290;
    const std::vector<friendInfo> rows = rowsOfPage();
    // The handler ignores its argument, so null will do outside an event.
    closePopUps(nullptr);
    btnSort->setVisible(isSortable());
    showSort();
    showHints(rows.size());
    showReward();
    // The text for an empty list is set before the data. Other pages get an empty one, which also
    // removes the black list's text after a change of page.
    list_->sayWhenEmpty(page_ == FRIEND_PAGE_BLACK_LIST ? gameText(nobodyBlocked) : "");
    list_->setData(rows, page_);
}

// --- The buttons around the list.

void FriendsDialog::showHints(size_t count) {
    constexpr int lookingAround = 903, nobodyNear = 904;
    const bool canInvite = gameParameter(parameters::friendInvitations) == 1;
    // Counts neighbours without passing on the chosen gender. If three men are near and only women
    // are asked for, the list is empty, yet the hint that nobody is near stays hidden.
    const bool isNearby = page_ == FRIEND_PAGE_NEARBY, isAnybodyNear = friends()->GetNearFriendNum();
    friendPage_infoBg->setVisible(page_ == FRIEND_PAGE_PLATFORM && !friends()->getSorelLumoFriendsNum() &&
                                  canInvite);
    gameFriendPage_infoBg->setVisible(page_ == FRIEND_PAGE_GAME && !count && canInvite);
    nearPage_infoBg->setVisible(isNearby && !isAnybodyNear);
    nearSearching->setVisible(isNearby && !isAnybodyNear);
    // An empty result has two meanings: until it is known who is near, the text says that the
    // search is on, and only then that nobody was found.
    nearSearching->setText(gameText(friends()->knowsWhoIsNear() ? nobodyNear : lookingAround));
    nearCheck->setVisible(isNearby && isAnybodyNear);
    nearPage_btnMore->setVisible(isNearby && friends()->knowsWhoIsNear());

    const bool isGame = page_ == FRIEND_PAGE_GAME;
    btnFriendNumberAdd->setVisible(isGame && friends()->roomToBuy());
    // Start and end of editing take turns, and neither shows outside the page of game friends.
    btnEdit->setVisible(isGame && !friends()->GetGameFriendStatu());
    btnEditEnd->setVisible(isGame && friends()->GetGameFriendStatu());
    if (isGame) {
        // The game's friends have a limit and show it, as in "37/50". Other pages show a bare
        // number.
        gameFriendNumber->setText(
            engine::formatText("%d/%d", {friends()->getGameFriendsNum(), friends()->GetGameFriendLimitNum()}));
    } else {
        const bool isPlatform = page_ == FRIEND_PAGE_PLATFORM;
        // For neighbours and blocked players this is the number of rows in the list, so with
        // neighbours it follows the gender filter.
        gameFriendNumber->setText(
            std::to_string(isPlatform ? friends()->getSorelLumoFriendsNum() : static_cast<int>(count)));
    }
}

void FriendsDialog::showReward() {
    constexpr int rewardSwitch = 255;
    const UserData* user = player();
    const bool isGame = page_ == FRIEND_PAGE_GAME;
    const int taken = isGame ? user->getGameFriendReward() : user->getPlatFormFriendReward();
    const int count = isGame ? friends()->getGameFriendsNum() : friends()->getSorelLumoFriendsNum();
    // Rewards are numbered in steps: after 2 taken, row 3 is the next. Past the last step there is
    // no row, and the null makes the closing text replace the reward and its rule button.
    const auto* next = config<FriendRewardDiamondConfigData>().getFriendRewardCfgByID(taken + 1);
    const bool isOn = isSortable() && gameParameter(rewardSwitch) >= 1;
    rewards->setVisible(isOn && next);
    visit_tfInfo->setVisible(isOn && !next);
    btnRewardRule->setVisible(isOn && next);
    // Shows how many friends are still missing: with 30 needed and 22 there it says 8. With 35 the
    // difference would be -5, so it is held at 0.
    if (next) tfNumFriend->setText(std::to_string(std::max(next->dwFriendNum - count, 0)));
}

void FriendsDialog::showSort() {
    // The position of an icon is its SORT_TYPE value, from SORT_PROSPERITY at 0 to SORT_LAST_LOGIN
    // at 6. A new order must be added at the matching place.
    engine::Node* const icons[] = {btnSort_iconPros,  btnSort_iconLevel, btnSort_iconSorel, btnSort_iconMutual,
                                   btnSort_iconHeart, btnSort_iconHelp,  btnSort_iconActive};
    const int sort = friends()->sortOf(page_);
    // Set before the loop, which reads this icon's visibility. With order 2 on a platform other
    // than Sorel, this icon shows and the loop hides all seven others; on Sorel the loop shows
    // `icons[2]`.
    btnSort_iconLumo->setVisible(sort == SORT_PLATFORM_FRIENDS && !isSorel());
    for (int i = 0; i < static_cast<int>(std::size(icons)); ++i)
        icons[i]->setVisible(i == sort && !btnSort_iconLumo->visible());
}

// Serves both as the handler of "touchWindow" and as a step of each refresh, so a pop-up doesn't
// outlast a change of page or data.
void FriendsDialog::closePopUps(engine::Object*) {
    rewardsRule->setVisible(false);
    menuMore->setVisible(false);
}

void FriendsDialog::edit(bool editing) {
    // Passes on real changes only, so closing the window outside of editing doesn't disturb
    // FriendsMgr.
    if (editing != friends()->GetGameFriendStatu()) friends()->SetEditorStatu(editing);
}

void FriendsDialog::pressSort() {
    FriendsSortDialog* const menu = friends()->getFriendSortDialog();
    // The menu is one shared window, so it is told at each press whether it stands over the game
    // friends.
    menu->SetMenuItemImageBoth(page_ == FRIEND_PAGE_GAME);
    menu->setHolder(getLayoutRoot());
    // This is a toggle: a second press on the button closes the menu.
    friends()->ShowSortDialog();
    const engine::Point above{0, btnSortControl->contentSize().height / 2};
    // A node's position is given in its parent's coordinates, so the parent does the conversion to
    // world coordinates. The menu hangs half the button's height above that position.
    menu->hangFrom(btnSortControl->parent()->toWorld(btnSortControl->position() + above));
}

void FriendsDialog::pressRewardRule() {
    rewardsRule->setVisible(!rewardsRule->visible());
    // The rules are set for the open page at each press, as one table serves both kinds of
    // friends.
    rules_->setPage(page_);
}

void FriendsDialog::pressFriendNumberAdd() {
    const auto* step = friends()->roomToBuy();
    // Without a further step there is nothing to buy. A step priced at 0 or less is refused as
    // well, so the question is never asked without a real price.
    if (!step || step->dwPrice <= 0) return;
    // The same step supplies the price in the question and the price to pay, so the two can't
    // differ. The request is handed over as a callback and is not sent here.
    askThenPay(gameText(texts::askForMoreFriends, {step->dwPrice}), {BASEINFO_TYPE_DIAMOND, step->dwPrice},
               [] { friends()->SendGameFriendLimitRequest(); });
}

// --- Players near by.

void FriendsDialog::pressMore() {
    menuMore->setVisible(!menuMore->visible());
}
// Filters the neighbours already known and asks for no new ones. The refresh also closes the menu
// in which the gender was chosen.
void FriendsDialog::showNearby(int gender) {
    nearbyGender_ = gender;
    list_->leavePage();
    RefreshDialog();
}
void FriendsDialog::pressBoy() {
    showNearby(PERSON_GENDER_MALE);
}
void FriendsDialog::pressGirl() {
    showNearby(PERSON_GENDER_FEMALE);
}
void FriendsDialog::pressAll() {
    showNearby(everybody);
}
void FriendsDialog::pressClear() {
    // Only sends the request; the rows on the screen are not touched here.
    friends()->SendLBSClearRequest();
}
