/*
 * Shows strangers to meet, behind two cards that lead to the vote and to the player's own contest.
 * Opening the window fetches the contest's state, whose answer makes the manager ask for players;
 * these come back through SetRecommendData. The filter buttons repeat just the second of these
 * requests. The tabs hand over to the friends' window, and closing this one stops the contest's
 * countdown.
 */
#include "Classes/funcmodules/CommunityModule/ui/CommunityDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsTableView.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

// --- The cards.

bool CommunityTableView::init(engine::Size size) {
    asksBefore_ = 2;
    // These two rows are there before any answer arrives, and their special uids tell them apart
    // when touched.
    rows_ = {{.uid = FRIEND_VOTE}, {.uid = FRIEND_CONTEST}};
    return PeopleList::init(size, {.cell = {140, 162}});
}

void CommunityTableView::setData(std::vector<friendInfo> players) {
    // Cuts the list back to the two cards, so the former players go and the cards stay. With five
    // new players the list then has seven rows.
    rows_.resize(2);
    rows_.insert(rows_.end(), players.begin(), players.end());
    reload();
}

uint64_t CommunityTableView::playerAt(int row) {
    // The cards hold marker values instead of real players, so 0 is given for them.
    return isEntry(row) ? 0 : rows_[static_cast<size_t>(row)].uid;
}

engine::TableCell* CommunityTableView::createCell() {
    return engine::make<FriendsItem>();
}

void CommunityTableView::fillCell(engine::TableCell* cell, int row) {
    auto* const card = static_cast<FriendsItem*>(cell);
    const friendInfo& player = rows_[static_cast<size_t>(row)];
    // Cards and players share the FriendsItem cell, which is drawn in a different way for each.
    isEntry(row) ? card->UpdateItem(player, true) : card->showChoice(player, false);
}

void CommunityTableView::cellTouched(engine::TableCell*, int row) {
    const uint64_t uid = rows_[static_cast<size_t>(row)].uid;
    // Leaves early for players, so the choice below has to tell apart just the two cards.
    if (!isEntry(row)) return PersonalMgr::getInstance()->ShowStrangerInfoDialog(true, uid);
    uid == FRIEND_VOTE ? community()->ShowCommunityStarsDialog(true)
                       : community()->ShowCommunityMyInfoDialog(true);
}

// --- The window.

const LayoutBinding CommunityDialog::layout{
    "paneFriend_recommendLayer",
    "UI/Panel/panelFriend/panelFriend_recommend.ccbi",
    {member<&CommunityDialog::menuMore>("menuMore"), member<&CommunityDialog::listRect3>("listRect3"),
     member<&CommunityDialog::labelMan>("labelMan"), member<&CommunityDialog::labelWoman>("labelWoman"),
     member<&CommunityDialog::labelAll>("labelAll"), member<&CommunityDialog::menu1>("menu1"),
     member<&CommunityDialog::menu2>("menu2"), member<&CommunityDialog::menu3>("menu3"),
     member<&CommunityDialog::menu4>("menu4"), member<&CommunityDialog::menu5>("menu5"),
     member<&CommunityDialog::menu6>("menu6")},
    {menuItem<&CommunityDialog::pressTab>("pressVisit"), menuItem<&CommunityDialog::pressTab>("pressCollect"),
     menuItem<&CommunityDialog::pressTab>("pressFans"), menuItem<&CommunityDialog::pressTab>("pressToday"),
     menuItem<&CommunityDialog::pressTab>("pressBlack"), button<&CommunityDialog::pressFilter>("pressFilter"),
     button<&CommunityDialog::pressRank>("pressRank"), button<&CommunityDialog::pressBoy>("pressBoy"),
     button<&CommunityDialog::pressGirl>("pressGirl"), button<&CommunityDialog::pressAll>("pressAll"),
     button<&CommunityDialog::pressWeekRewards>("pressWeekRewards")},
    &AbstractDialog::layout};

void CommunityDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<CommunityTableView>(listRect3);
    UIUtil::setPriority(*menuMore, UIUtil::beforeTouchWindow);
}

void CommunityDialog::_beforeShow() {
    constexpr int inFront = 99;
    const auto platform = DataManager::getInstance()->platform;
    closeFilter();
    // This window's own tab is shown as selected and cannot be pressed, which is why pressTab has
    // no entry for it.
    menu5->setSelected(true);
    menu5->setEnabled(false);
    menu5->setZ(inFront);
    // menu1 and menu4 lead to the same page but belong to different platforms, so at most one of
    // them is visible.
    menu1->setVisible(platform == PelkoProtocol::PLATFORM_SOREL);
    menu4->setVisible(platform == PelkoProtocol::PLATFORM_LUMO);
    _updateLabel();
    list_->reload();
    // Pairs with removeEvent in _beforeClose; the two must name the same event.
    EventDispacher::getInstance()->addEvent(this, &CommunityDialog::closeFilter, "touchWindow");
}

void CommunityDialog::fetch() {
    // The answer also restarts the countdown that _beforeClose stopped.
    community()->SendFetchCommunity();
}

void CommunityDialog::_beforeClose() {
    closeFilter();
    EventDispacher::getInstance()->removeEvent(this, "touchWindow");
    // The time left then stands still in the manager's state until another answer brings a new
    // one.
    community()->stopTimer();
}

void CommunityDialog::SetRecommendData(std::vector<friendInfo> players) {
    list_->setData(std::move(players));
    // The manager stores the answer's preference before it calls this, so the label matches the
    // new players.
    _updateLabel();
}

void CommunityDialog::_updateLabel() {
    const int gender = community()->GetCommunityData().bLike;
    labelWoman->setVisible(gender == 0);
    labelMan->setVisible(gender == 1);
    labelAll->setVisible(gender == 2);
}

void CommunityDialog::filter(int gender) {
    // The label is left alone here. After pressGirl sends 0, labelWoman appears when the answer
    // has set bLike to 0.
    community()->SendRecmmendCommunity(static_cast<uint8_t>(gender));
    closeFilter();
}

void CommunityDialog::pressTab(engine::Node* sender) {
    // The table lists the platform page twice because either of two buttons may stand for it.
    const std::pair<engine::Node*, MENU_TYPE_FRIEND_DIALOG> tabs[] = {{menu1, FRIEND_PAGE_PLATFORM},
                                                                      {menu4, FRIEND_PAGE_PLATFORM},
                                                                      {menu2, FRIEND_PAGE_GAME},
                                                                      {menu3, FRIEND_PAGE_NEARBY},
                                                                      {menu6, FRIEND_PAGE_BLACK_LIST}};
    for (const auto& [tab, page] : tabs) {
        if (sender == tab) friends()->ShowFriendsDialogByMenuType(page);
    }
    // Closes this window after the friends' window was asked to open, as the two act as tabs of
    // one.
    show(false);
}

void CommunityDialog::pressRank() {
    community()->ShowCommunityRankDialog(true);
}
void CommunityDialog::pressWeekRewards() {
    community()->ShowCommunityWeekRewardDialog(true);
}
