/*
 * Lists players with their votes under two tabs, one for women and one for men, and lets the
 * player visit someone from the list. The window asks the manager for a ranking, and the list
 * reads its rows from the manager by kind, so no rows are kept here. An answer enters through
 * rankDataCame, which redraws only when its own tab is the open one.
 */
#include "Classes/funcmodules/CommunityModule/ui/CommunityRankDialog.h"

#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "data/player/UserData.h"

using namespace PelkoProtocol;

// --- A player's place in the ranking.

const LayoutBinding CommunityRankItem::layout{"panelRankCommunityItem_layer",
                                              "UI/Panel/panelProsperity/panelRankCommunityItem.ccbi",
                                              {},
                                              {},
                                              &RankRow::layout};

void CommunityRankItem::setData(const CommunityRankInfo& player, int place) {
    show(player.ullUid, place, player.dwVotes, player.ullUid == UserData::g_UserId);
}

void CommunityRankItem::pressVisit() {
    community()->ShowCommunityDialog(false);
    community()->ShowCommunityRankDialog(false);
    friends()->VisitFriends(uid());
}

// --- The list of a ranking.

bool CommunityRankTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {668, 87}, .direction = engine::Direction::vertical});
}

std::span<const CommunityRankInfo> CommunityRankTableView::rows() const {
    return community()->GetCommunityRankDataByType(kind_);
}

// kind_ has to change before reload(), because both the row count and the cells are read through
// rows(), which looks it up.
void CommunityRankTableView::setData(int kind) {
    kind_ = kind;
    reload();
}

void CommunityRankTableView::fillCell(engine::TableCell* cell, int row) {
    // Rows count from 0 and places from 1, so row 0 shows place 1. The cast relies on createCell
    // making a CommunityRankItem.
    static_cast<CommunityRankItem*>(cell)->setData(rows()[static_cast<size_t>(row)], row + 1);
}

// --- The window.

const LayoutBinding CommunityRankDialog::layout{
    "panelRankCommunity_layer",
    "UI/Panel/panelProsperity/panelRankCommunity.ccbi",
    {member<&CommunityRankDialog::menuFemale>("menuFemale"), member<&CommunityRankDialog::menuMale>("menuMale"),
     member<&CommunityRankDialog::listRect>("listRect"), optionalMember<&CommunityRankDialog::listRect>("holder"),
     member<&CommunityRankDialog::barFemale>("barFemale"), member<&CommunityRankDialog::barMale>("barMale"),
     member<&CommunityRankDialog::defaultIcon>("defaultIcon"), member<&CommunityRankDialog::infoBg>("infoBg")},
    {menuItem<&CommunityRankDialog::pressMenu>("pressMenu")},
    &AbstractDialog::layout};

void CommunityRankDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<CommunityRankTableView>(listRect);
    // The order matters: openKind takes index 1 for the men's tab.
    tabs_.build({{menuFemale, {barFemale}}, {menuMale, {barMale}}});
}

void CommunityRankDialog::_beforeShow() {
    firstMaleOpen_ = true;
    infoBg->setVisible(true);
    defaultIcon->setVisible(false);
    tabs_.select(menuFemale);
}

void CommunityRankDialog::fetch() {
    community()->SendRankCommunity(COMMUNITY_RANK_FEMALE);
    // The men's ranking is asked for here only after their tab was opened in this showing; the
    // first press on it sends that request itself.
    if (!firstMaleOpen_) community()->SendRankCommunity(COMMUNITY_RANK_MALE);
}

int CommunityRankDialog::openKind() const {
    return tabs_.selected() == 1 ? COMMUNITY_RANK_MALE : COMMUNITY_RANK_FEMALE;
}

void CommunityRankDialog::pressMenu(engine::Node* sender) {
    // The tab must be selected first, as openKind reads the selection.
    tabs_.select(sender);
    const int kind = openKind();
    // For women the exchange isn't evaluated, so the flag survives until the first press on the
    // men's tab. Later presses show what the manager holds.
    if (kind == COMMUNITY_RANK_FEMALE || !std::exchange(firstMaleOpen_, false)) return UpdateRankData(kind);
    community()->SendRankCommunity(COMMUNITY_RANK_MALE);
    defaultIcon->setVisible(false);
    infoBg->setVisible(true);
    list_->setData(0);
}

void CommunityRankDialog::rankDataCame(int kind) {
    if (kind == openKind()) UpdateRankData(kind);
}

void CommunityRankDialog::UpdateRankData(int kind) {
    infoBg->setVisible(false);
    defaultIcon->setVisible(community()->GetCommunityRankDataByType(kind).empty());
    list_->setData(kind);
}
