/*
 * Shows the weekly rewards as a list of cards, one for each entry of the configuration table. The
 * table is read through awards() for the count as well as for each card, so the two agree. Nothing
 * is asked of the server here, and the list is loaded once, when the window is built.
 */
#include "Classes/funcmodules/CommunityModule/ui/CommunityWeekRewardDialog.h"

#include "data/Texts.h"
#include "data/tables/CommunityRewardsData.h"

namespace {

std::span<const tagCommunityAward_Client> awards() {
    return config<CommunityRewardsData>().GetCommunityRewardsCfg();
}

}  // namespace

// --- A card with the rewards of some places.

const LayoutBinding CommunityWeekRewardItem::layout{
    "panelCommunityWeekRewardsItem_layer",
    "UI/Panel/panelCommunity/panelCommunityWeekRewardsItem.ccbi",
    {member<&CommunityWeekRewardItem::group1>("group1"), member<&CommunityWeekRewardItem::group2>("group2"),
     member<&CommunityWeekRewardItem::group3>("group3"), member<&CommunityWeekRewardItem::icon1>("icon1"),
     member<&CommunityWeekRewardItem::icon2>("icon2"), member<&CommunityWeekRewardItem::tf1>("tf1"),
     member<&CommunityWeekRewardItem::tf2>("tf2"), member<&CommunityWeekRewardItem::tfTitle>("tfTitle")},
    {}};

void CommunityWeekRewardItem::UpdateItem(const tagCommunityAward_Client& award) {
    constexpr int textPlaces = 450, textPlace = 463;
    const int groups = award.bGroupNum;
    // An entry without reward groups leaves the card untouched.
    if (!groups) return;
    // A single place gets the short title: from 1 to 1 passes just 1. A range from 4 to 10 passes
    // 4, a dash and 10 to the other text.
    tfTitle->setText(award.bRankFrom == award.bRankTo
                         ? gameText(textPlace, {award.bRankFrom})
                         : gameText(textPlaces, {award.bRankFrom, "-", award.bRankTo}));
    // The groups show cumulatively: 1 shows the first, 2 the first two, 3 all of them. With more
    // than 3, all three are hidden.
    const bool isKnown = groups <= 3;
    group1->setVisible(isKnown);
    group2->setVisible(isKnown && groups >= 2);
    group3->setVisible(groups == 3);
    first_.show(icon1, award.astItem[0].dwItemID);
    tf1->setText(engine::formatText("x %d", {award.astItem[0].dwItemNum}));
    // The second item is read only if the entry has at least two groups.
    if (groups < 2) return;
    second_.show(icon2, award.astItem[1].dwItemID);
    tf2->setText(engine::formatText("x %d", {award.astItem[1].dwItemNum}));
}

bool CommunityWeekRewardTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {540, 51}, .direction = engine::Direction::vertical});
}
int CommunityWeekRewardTableView::cellCount() {
    return static_cast<int>(awards().size());
}
void CommunityWeekRewardTableView::fillCell(engine::TableCell* cell, int row) {
    // The cast holds because createCell makes CommunityWeekRewardItem cells.
    static_cast<CommunityWeekRewardItem*>(cell)->UpdateItem(awards()[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding CommunityWeekRewardDialog::layout{
    "panelCommunityWeekRewards_layer",
    "UI/Panel/panelCommunity/panelCommunityWeekRewards.ccbi",
    {member<&CommunityWeekRewardDialog::listHolder>("listHolder")},
    {},
    &AbstractDialog::layout};

void CommunityWeekRewardDialog::_initUI() {
    AbstractDialog::_initUI();
    // Reloading here is enough, as the rows come from configuration and don't depend on an answer.
    ListLayer::createIn<CommunityWeekRewardTableView>(listHolder)->reload();
}
