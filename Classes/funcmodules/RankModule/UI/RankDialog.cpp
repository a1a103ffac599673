/*
 * Shows the rank lists in four tabs and fetches a list when its tab needs it. Pressing a tab sets
 * kind_ and runs _updateList(), which shows the kept list, the prompt to choose a city, or the
 * info panel while it sends a request. The answer comes back through setData(), which keeps the
 * list and, if its tab is still open, runs _updateList() again, this time with a list to show. The
 * kept lists are thrown away each time the window opens.
 */
#include "Classes/funcmodules/RankModule/UI/RankDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "platform/JavaBridge.h"

using namespace PelkoProtocol;

// --- The cell of a player.

const LayoutBinding RankFriendsItem::layout{
    "panelProsperityItemLayer",
    "UI/Panel/panelProsperity/panelProsperityItem.ccbi",
    {member<&RankFriendsItem::LumoMemIconGroup>("LumoMemIconGroup"),
     member<&RankFriendsItem::iconLumoMem>("iconLumoMem"),
     member<&RankFriendsItem::iconLumoSuper>("iconLumoSuper"), member<&RankFriendsItem::info>("info")},
    {button<&RankFriendsItem::pressHead>("pressHead")},
    &RankRow::layout};

void RankFriendsItem::setData(const RankedPlayer& player, RANKTYPE kind, int place) {
    // The player's own row is marked. The world list is compared with a different ID than the
    // other three.
    const uint64_t shown =
        kind == RANKTYPE_WORLD ? UserData::g_UserId : DataManager::getInstance()->getCurrentUid();
    show(player.uid, place, player.prosperity, player.uid == shown);
    // The text is set for every kind, so that a reused cell does not keep the distance of a nearby
    // player.
    info->setText(kind == RANKTYPE_NEARBY ? std::to_string(player.distance) + gameText(texts::kilometres) : "");
    showMembership();
}

void RankFriendsItem::showMembership() {
    LumoMemIconGroup->setVisible(activities()->IsShowPlatFormLumoVip());
    // There may be no snapshot of this player; isMember() is then false for both types and both
    // icons stay hidden.
    const PlayerSnapInfo* const player = HeadMgr::getInstance()->getPlayerInfo(uid());
    const auto isMember = [player](PLATFORM_VIP_TYPE type) {
        return player && DataManager::getInstance()->isOpenOtherPeoplePlatForm(type, player->dwPlatFromVip);
    };
    iconLumoMem->setVisible(isMember(PLATFORM_VIP_LUMO));
    iconLumoSuper->setVisible(isMember(PLATFORM_VIP_LUMO_SUPER));
}

void RankFriendsItem::pressVisit() {
    friends()->VisitFriends(uid());
    ranking()->ShowDialogToggle(false);
}

void RankFriendsItem::pressHead() {
    profiles()->ShowStrangerInfoDialog(true, uid());
}

// --- The list of the players.

bool RankTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {668, 87}, .direction = engine::Direction::vertical});
}

void RankTableView::setData(std::vector<RankedPlayer> players, RANKTYPE kind) {
    players_ = std::move(players);
    // Kept beside the players because the cells are filled later, row by row, and need to know the
    // kind.
    kind_ = kind;
    reload();
}

void RankTableView::fillCell(engine::TableCell* cell, int row) {
    // Rows count from 0 and places from 1, so row 0 shows place 1.
    static_cast<RankFriendsItem*>(cell)->setData(players_[static_cast<size_t>(row)], kind_, row + 1);
}

// --- The window.

const LayoutBinding RankDialog::layout{
    "panelProsperityLayer",
    "UI/Panel/panelProsperity/panelProsperity.ccbi",
    {member<&RankDialog::menuFriend>("menuFriend"), member<&RankDialog::menuNear>("menuNear"),
     member<&RankDialog::menuCity>("menuCity"), member<&RankDialog::menuWorld>("menuWorld"),
     member<&RankDialog::listRect>("listRect"), member<&RankDialog::selectCity>("selectCity"),
     member<&RankDialog::barFriend>("barFriend"), member<&RankDialog::barNear>("barNear"),
     member<&RankDialog::barCity>("barCity"), member<&RankDialog::barWorld>("barWorld"),
     member<&RankDialog::infoBg>("infoBg"), member<&RankDialog::tfLocation>("tfLocation")},
    {menuItem<&RankDialog::_onSelectItem>("pressMenu"), button<&RankDialog::pressSelectCity>("pressSelectCity")},
    &AbstractDialog::layout};

void RankDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<RankTableView>(listRect);
    // The tabs, in the order of RANKTYPE.
    tabs_.build(
        {{menuFriend, {barFriend}}, {menuNear, {barNear}}, {menuCity, {barCity}}, {menuWorld, {barWorld}}});
}

void RankDialog::_beforeShow() {
    // Makes each opening fetch anew instead of showing lists from the last time.
    lists_.clear();
    _updateRankMenu();
    EventDispacher::getInstance()->addEvent(this, &RankDialog::cityChanged, "changecityareasucessful");
}

void RankDialog::_beforeClose() {
    // Matches addEvent() in _beforeShow(): a closed window does not react to a change of city.
    EventDispacher::getInstance()->removeEvent(this, "changecityareasucessful");
}

// The tab whose list was shown last, if there still is one.
void RankDialog::_updateRankMenu() {
    constexpr int worldSwitch = 32, citySwitch = 33, nearbySwitch = 34, friendsSwitch = 35;
    const std::pair<engine::MenuItem*, int> tabs[] = {
        {menuFriend, friendsSwitch}, {menuNear, nearbySwitch}, {menuCity, citySwitch}, {menuWorld, worldSwitch}};
    // These three share the space and _updateList() shows exactly one of them, so all are hidden
    // until it has decided.
    for (engine::Node* const part : {listRect.get(), infoBg.get(), selectCity.get()}) part->setVisible(false);
    // Each tab has its own game parameter and is there only if that is 1.
    for (const auto& [tab, parameter] : tabs) tab->setVisible(gameParameter(parameter) == 1);
    kind_ = lastShown_;
    // RANKTYPE starts at 1 and the array at 0: RANKTYPE_CITY is 3 and picks tabs[2], which is
    // menuCity. The array must keep the order of the enum.
    engine::MenuItem* const last = tabs[kind_ - 1].first;
    if (last->visible()) tabs_.select(last);
}

void RankDialog::_onSelectItem(engine::Node* tab) {
    // The reverse step: the third tab has index 2 and becomes 3, RANKTYPE_CITY.
    kind_ = static_cast<RANKTYPE>(tabs_.select(tab) + 1);
    _updateList();
}

void RankDialog::_updateList() {
    const UserData& player = *::player();
    tfLocation->setText(PelkoUtil::getCityInfoOnlyByAreaID(player.GetAreaID()));
    // Uses find() because the [] of a map would add an empty list. A missing entry means not
    // fetched yet, an empty one means fetched but without players.
    const auto list = lists_.find(kind_);
    const bool isKnown = list != lists_.end();
    // The prompt appears only for the city tab, and only while there is neither a list nor a
    // chosen city. No request goes out in that case.
    const bool lacksCity = !isKnown && kind_ == RANKTYPE_CITY && !player.HasSelectCity();
    listRect->setVisible(isKnown);
    selectCity->setVisible(lacksCity);
    infoBg->setVisible(!isKnown && !lacksCity);
    if (isKnown) {
        // Remembered only once a list is really shown, so the next opening does not return to a
        // tab that had nothing to offer.
        lastShown_ = kind_;
        list_->setData(list->second, kind_);
    } else if (!lacksCity) {
        fetchList();
    }
}

void RankDialog::fetch() {
    constexpr int openTheRanking = 12;
    fetchAnew();
    quests()->SendFinishCondRequest(openTheRanking);
}

void RankDialog::fetchAnew() {
    // Does nothing without a selected tab or when its list is already kept, so the same list is
    // not requested needlessly.
    if (tabs_.selected() >= 0 && !lists_.contains(kind_)) _updateList();
}

void RankDialog::fetchList() {
    switch (kind_) {
        case RANKTYPE_FRIENDS:
            return ranking()->SendRankRequest(RANK_FRIENDS);
        case RANKTYPE_WORLD:
            return ranking()->SendRankRequest(RANK_WORLD);
        case RANKTYPE_CITY:
            return ranking()->SendFetchRankSameCityRequest();
        // Without the permission nothing is requested, and the info panel that _updateList() has
        // put up stays.
        case RANKTYPE_NEARBY:
            // The request is sent once the phone has told where it is.
            if (Ovo_isLocationPermissionGranted())
                getCurrPosition(static_cast<int>(DataManager::PositionUse::worldRank));
    }
}

// The player may have opened another tab since the request: then the list is only kept.
void RankDialog::setData(std::vector<RankedPlayer> players, RANKTYPE kind) {
    // Replaces an earlier list of the same kind, as happens when the player has changed his city.
    lists_[kind] = std::move(players);
    if (kind == kind_) _updateList();
}

void RankDialog::pressSelectCity() {
    profiles()->ShowSelectCityInfoDialog(true);
}

void RankDialog::cityChanged(engine::Object*) {
    // An area ID of 0 stands for no area, and then no list is requested. Otherwise the new list
    // reaches the window through setData() like any other.
    if (player()->GetAreaID()) {
        ranking()->SendFetchRankSameCityRequest();
    }
}
