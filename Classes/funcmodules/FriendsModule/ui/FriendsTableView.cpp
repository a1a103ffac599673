/*
 * Draws the cards of the friends' window and handles touches on them. setData builds one row list,
 * special cards first and people after them, and the count of specials alone tells the two kinds
 * apart from then on. fillCell passes that distinction to the card, which shows either a fixed
 * picture or a player with marks. A touch opens a special feature, deletes a friend, shows a
 * stranger's details or visits a town, depending on the row and the page. The scroll position is
 * remembered for each page.
 */
#include "Classes/funcmodules/FriendsModule/ui/FriendsTableView.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

// --- A card.

const LayoutBinding FriendsItem::layout{
    "panelFriendItemLayer",
    "UI/Panel/panelFriend/panelFriendItem.ccbi",
    {member<&FriendsItem::communityTitleHolder>("communityTitleHolder"),
     member<&FriendsItem::collectMask>("collectMask"), member<&FriendsItem::doneMask>("doneMask"),
     member<&FriendsItem::iconMutual>("iconMutual"), member<&FriendsItem::iconState_go>("iconState_go"),
     member<&FriendsItem::iconState_help>("iconState_help"),
     member<&FriendsItem::iconState_heart>("iconState_heart"), member<&FriendsItem::btnDel>("btnDel"),
     member<&FriendsItem::lbs>("lbs"), member<&FriendsItem::blueBg>("blueBg"),
     member<&FriendsItem::defaultBg>("defaultBg"), member<&FriendsItem::tfNPCName>("tfNPCName"),
     member<&FriendsItem::tfAddFriend>("tfAddFriend"), extraMember<&FriendsItem::tfBottle>("tfBottle"),
     extraMember<&FriendsItem::tfVote>("tfVote"), extraMember<&FriendsItem::tfContest>("tfContest"),
     member<&FriendsItem::tfDistance>("tfDistance")},
    {button<&FriendsItem::pressDel>("pressDel")},
    &FriendCard::layout};

void FriendsItem::UpdateItem(const friendInfo& row, bool isSpecial) {
    // Kept first, because showSpecial and showMarks read row_, and pressDel needs the uid later.
    row_ = row;
    // A card can be filled again for another row, so every mark goes off before the right ones
    // come on. A new mark belongs in this list too, or it may linger from the previous row.
    for (engine::Node* mark : std::initializer_list<engine::Node*>{
             btnDel, collectMask, doneMask, iconMutual, iconLumo, iconSorel, iconState_go, iconState_help,
             iconState_heart, lbs, tfNPCName, tfAddFriend, tfBottle, tfVote, tfContest})
        mark->setVisible(false);
    blueBg->setVisible(isSpecial);
    defaultBg->setVisible(!isSpecial);
    doneMask->setVisible(row.uid == DataManager::getInstance()->getCurrentUid());
    if (isSpecial) return showSpecial();
    showMarks();
    show(row.uid, row.isPlatformFriend, communityTitleHolder);
}

void FriendsItem::showChoice(const friendInfo& row, bool isTicked) {
    // Only these fields are passed on, so the others keep their defaults and don't bring up marks
    // from the full row.
    UpdateItem({.uid = row.uid, .isPlatformFriend = row.isPlatformFriend, .isBothWay = row.isBothWay}, false);
    // Comes after UpdateItem, which has already set the same mask by whether this player's town is
    // on show.
    doneMask->setVisible(isTicked);
}

void FriendsItem::showAsking(uint64_t uid, bool isHelped) {
    UpdateItem({.uid = uid, .helped = isHelped}, false);
    doneMask->setVisible(false);
}

void FriendsItem::showSpecial() {
    constexpr int textInvite = 35;
    const bool isNpc = row_.uid == FRIEND_NPC, isInvite = row_.uid == FRIEND_INVITE;
    const char* const pictures[] = {"Npc/600001_avatar.png", "icon/addFriend.png", "icon/bottle.png",
                                    "icon/communityStars.png", "icon/communityMy.png"};
    // The uid picks the picture: FRIEND_BOTTLE is 3, less FRIEND_NPC (1) gives index 2, the
    // bottle. The array must follow the order of SpecialFriend, without gaps.
    face_.showPicture(
        pictures[row_.uid - FRIEND_NPC],
        {.head = avatarHolder, .vipFrame = vipShellHolder, .name = name1, .communityTitle = communityTitleHolder});
    tfNPCName->setVisible(isNpc);
    tfAddFriend->setVisible(isInvite);
    tfBottle->setVisible(row_.uid == FRIEND_BOTTLE);
    tfVote->setVisible(row_.uid == FRIEND_VOTE);
    tfContest->setVisible(row_.uid == FRIEND_CONTEST);
    if (isNpc) name1->setText(gameText(texts::alderTown));
    if (isInvite) name1->setText(gameText(textInvite));
}

void FriendsItem::showMarks() {
    btnDel->setVisible(row_.editing);
    iconMutual->setVisible(row_.isBothWay);
    // At most one of the three state icons shows: go beats heart, and heart beats help. A friend
    // who can give love and was also helped shows just the heart.
    iconState_go->setVisible(row_.goMark);
    iconState_heart->setVisible(!row_.goMark && row_.canCollectLove);
    iconState_help->setVisible(!row_.goMark && !row_.canCollectLove && row_.helped);
    // A distance of 0 counts as none and hides the mark.
    lbs->setVisible(row_.distance);
    tfDistance->setText(engine::formatText("%d%s", {row_.distance, gameText(texts::kilometres)}));
}

void FriendsItem::pressDel() {
    friends()->SendDelGameFriendRequest(row_.uid);
}

// --- The page.

bool FriendsTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {140, 162}});
}

void FriendsTableView::setData(std::vector<friendInfo> rows, MENU_TYPE_FRIEND_DIALOG page) {
    constexpr int bottleSwitch = 113;
    rows_.clear();
    // Other pages get no special cards, so specials_ is 0 there and row 0 is already a person.
    if (page == FRIEND_PAGE_PLATFORM || page == FRIEND_PAGE_GAME) {
        rows_.push_back({.uid = FRIEND_NPC});
        if (gameParameter(parameters::friendInvitations)) rows_.push_back({.uid = FRIEND_INVITE});
        if (page == FRIEND_PAGE_GAME && gameParameter(bottleSwitch)) rows_.push_back({.uid = FRIEND_BOTTLE});
    }
    // Counted before the people are appended. With both parameters on, the page of game friends
    // has 3 specials, and row 3 is the first friend.
    specials_ = static_cast<int>(rows_.size());
    asksBefore_ = specials_ ? 2 : 0;
    rows_.insert(rows_.end(), rows.begin(), rows.end());
    // Stores the new page and compares the old one in a single step. New data for the page already
    // open only refreshes it; a changed page, or one after leavePage, is reloaded.
    if (std::exchange(page_, page) == page) return refresh();
    reload();
    // A page without a saved offset gets 0 from the map, which is its beginning.
    if (specials_) returnTo(offsets_[page]);
}

uint64_t FriendsTableView::playerAt(int row) {
    // Special cards have small made-up uids that belong to no player, so they are reported as 0.
    return isSpecial(row) ? 0 : rows_[static_cast<size_t>(row)].uid;
}

void FriendsTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<FriendsItem*>(cell)->UpdateItem(rows_[static_cast<size_t>(row)], isSpecial(row));
}

void FriendsTableView::scrollViewDidStop(engine::ScrollView* view) {
    PeopleList::scrollViewDidStop(view);
    // Saved whenever scrolling stops, under the page then open, for setData to return to.
    offsets_[page_] = scrolledBy();
}

engine::Node* FriendsTableView::cardOf(SpecialFriend special) const {
    const auto row = std::ranges::find(rows_, static_cast<uint64_t>(special), &friendInfo::uid);
    const int number = static_cast<int>(row - rows_.begin());
    // If the card isn't in the list, number equals the row count, which is never below specials_,
    // so the result is null as well.
    return isSpecial(number) ? getTableView()->cellAtRow(number) : nullptr;
}

void FriendsTableView::openSpecial(uint64_t card) {
    constexpr int bottleLevel = 114;
    if (card == FRIEND_INVITE) {
        activities()->showInviteFeedDialog();
        friends()->ShowDialogToggle();
    } else if (PelkoUtil::FunctionByOpenLevel(gameParameter(bottleLevel))) {
        bottles()->showDialog(true);
        fire("EVENT_BOTTON_CLICK", DialogType::FriendsDialog);
    }
}

void FriendsTableView::cellTouched(engine::TableCell*, int row) {
    // A copy, so that the uid stays valid if one of the calls below replaces rows_.
    const friendInfo player = rows_[static_cast<size_t>(row)];
    // The town is the one special card that goes on to the end and is visited like a friend.
    if (isSpecial(row) && player.uid != FRIEND_NPC) return openSpecial(player.uid);
    // While editing, a touch anywhere on the card deletes, as its delete button does. This must
    // come before the visit.
    if (page_ == FRIEND_PAGE_GAME && player.editing) return friends()->SendDelGameFriendRequest(player.uid);
    // The town on show is already this player's, so there is nowhere to go.
    if (player.uid == DataManager::getInstance()->getCurrentUid()) return;
    if (page_ == FRIEND_PAGE_NEARBY || page_ == FRIEND_PAGE_BLACK_LIST)
        return PersonalMgr::getInstance()->ShowStrangerInfoDialog(true, player.uid);
    friends()->ShowDialogToggle();
    friends()->VisitFriends(player.uid);
}
