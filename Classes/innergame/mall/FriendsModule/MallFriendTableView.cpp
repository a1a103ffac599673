/*
 * Shows friends as cards in a table and visits the one that is pressed. The table owns the rows,
 * and a cell copies its row when it is filled, so a press goes to the friend the cell was last
 * filled with, even after the table's rows have been replaced.
 */
#include "Classes/innergame/mall/FriendsModule/MallFriendTableView.h"

#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/player/DataManager.h"

const LayoutBinding MallFriendItem::layout{
    "mallPanelFriendItemLayer",
    "mall/UI/Panel/PanelFriend/mallPanelFriendItem.ccbi",
    {member<&MallFriendItem::iconMutual>("iconMutual"), member<&MallFriendItem::doneMask>("doneMask")},
    {button<&MallFriendItem::pressFriend>("pressFriend")},
    &FriendCard::layout};

void MallFriendItem::UpdateItem(const friendInfo& row) {
    row_ = row;
    // Marks the friend whose place the player is in at the moment.
    doneMask->setVisible(row.uid == DataManager::getInstance()->getCurrentUid());
    iconMutual->setVisible(row.isBothWay);
    show(row.uid, row.isPlatformFriend);
}

void MallFriendItem::pressFriend() {
    if (SceneMgr::GetInstance()->getCurrentType() == SCENE_DISPLAY_STAND)
        return DisplayStandMgr::GetInstance()->VisitFriendDisplayStand(row_.uid);
    malls()->fetchVisitorMallInfoRequest(row_.uid, row_.biggestMallId);
}

void MallFriendTableView::setData(std::vector<friendInfo> rows, bool keepOffset) {
    rows_ = std::move(rows);
    // A refresh keeps the scroll position; a reload is for lists that should start afresh.
    keepOffset ? refresh() : reload();
}

void MallFriendTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<MallFriendItem*>(cell)->UpdateItem(rows_[static_cast<size_t>(row)]);
}
