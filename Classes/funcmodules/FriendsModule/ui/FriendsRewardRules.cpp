/*
 * Fills the table of rewards for having enough friends, one row for each configured reward up to a
 * limit. The page chosen with setPage decides both the wording of a row and which of the player's
 * two reward counters it is measured against. The rows come straight from the configuration, in
 * its order.
 */
#include "Classes/funcmodules/FriendsModule/ui/FriendsRewardRules.h"

#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/FriendRewardDiamondConfigData.h"

namespace {

std::span<const tagFriendRewardDiamond_Client> rewards() {
    return config<FriendRewardDiamondConfigData>().getFriendsRewardCfgAll();
}

// Game friends have one text. Platform friends have a text for each known platform, and on others
// the bare number stands in for it.
std::string ruleOf(MENU_TYPE_FRIEND_DIALOG page, int friends) {
    constexpr int textGame = 89, textSorel = 69, textLumo = 70;
    if (page == FRIEND_PAGE_GAME) return gameText(textGame, {friends});
    switch (DataManager::getInstance()->platform) {
        case PelkoProtocol::PLATFORM_SOREL:
            return gameText(textSorel, {friends});
        case PelkoProtocol::PLATFORM_LUMO:
            return gameText(textLumo, {friends});
        default:
            return std::to_string(friends);
    }
}

}  // namespace

const LayoutBinding FriendsRewardRuleItem::layout{
    "panelFriend_rewardsItemLayer",
    "UI/Panel/panelFriend/panelFriend_rewardsItem.ccbi",
    {member<&FriendsRewardRuleItem::tf>("tf"), member<&FriendsRewardRuleItem::tfDiamond>("tfDiamond"),
     member<&FriendsRewardRuleItem::btnGet>("btnGet")},
    {}};

void FriendsRewardRuleItem::updateItem(const tagFriendRewardDiamond_Client& reward, MENU_TYPE_FRIEND_DIALOG page) {
    const UserData* user = player();
    const int taken = page == FRIEND_PAGE_GAME ? user->getGameFriendReward() : user->getPlatFormFriendReward();
    tf->setText(ruleOf(page, reward.dwFriendNum));
    tfDiamond->setText(std::to_string(reward.dwDiamond));
    // Rewards are compared by ID, not by number of friends: with a counter of 3, the buttons of
    // IDs 1 to 3 are enabled and that of ID 4 is not.
    btnGet->setEnabled(taken >= reward.dwID);
}

bool FriendsRewardRuleTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {370, 46}, .direction = engine::Direction::vertical, .grid = false});
}

void FriendsRewardRuleTableView::setPage(MENU_TYPE_FRIEND_DIALOG page) {
    // Must be set before the reload, because fillCell hands page_ to each row.
    page_ = page;
    reload();
}

int FriendsRewardRuleTableView::cellCount() {
    // With 9 rewards configured the table has 6 rows, with 4 it has 4, so fillCell's index stays
    // inside the span.
    constexpr size_t most = 6;
    return static_cast<int>(std::min(rewards().size(), most));
}

void FriendsRewardRuleTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<FriendsRewardRuleItem*>(cell)->updateItem(rewards()[static_cast<size_t>(row)], page_);
}
