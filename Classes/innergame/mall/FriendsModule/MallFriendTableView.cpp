#include "Classes/innergame/mall/FriendsModule/MallFriendTableView.h"

#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

const LayoutBinding MallFriendItem::layout{
    "mallPanelFriendItemLayer",
    "mall/UI/Panel/PanelFriend/mallPanelFriendItem.ccbi",
    {member<&MallFriendItem::avatarHolder>("avatarHolder"),
     member<&MallFriendItem::vipShellHolder>("vipShellHolder"), member<&MallFriendItem::name1>("name1"),
     member<&MallFriendItem::iconMutual>("iconMutual"), member<&MallFriendItem::iconLumo>("iconLumo"),
     member<&MallFriendItem::iconSorel>("iconSorel"), member<&MallFriendItem::doneMask>("doneMask")},
    {button<&MallFriendItem::pressFriend>("pressFriend")}};

void MallFriendItem::UpdateItem(const friendInfo& row) {
    row_ = row;
    auto* const player = DataManager::getInstance();
    doneMask->setVisible(row.uid == player->getCurrentUid());
    iconMutual->setVisible(row.isBothWay);
    iconSorel->setVisible(row.isPlatformFriend && player->platform == PLATFORM_SOREL);
    iconLumo->setVisible(row.isPlatformFriend && player->platform == PLATFORM_LUMO);
    face_.show(row.uid,
               {.head = avatarHolder,
                .vipFrame = vipShellHolder,
                .frameStyle = VIP_BOX_LARGE,
                .name = name1,
                .shortensName = true},
               true);
}

void MallFriendItem::pressFriend() {
    if (SceneMgr::GetInstance()->getCurrentType() == SCENE_DISPLAY_STAND)
        return DisplayStandMgr::GetInstance()->VisitFriendDisplayStand(row_.uid);
    MallDataMgr::getInstance()->fetchVisitorMallInfoRequest(row_.uid, row_.biggestMallId);
}

void MallFriendTableView::setData(std::vector<friendInfo> rows, bool keepOffset) {
    rows_ = std::move(rows);
    keepOffset ? refresh() : reload();
}

void MallFriendTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<MallFriendItem*>(cell)->UpdateItem(rows_[static_cast<size_t>(row)]);
}
