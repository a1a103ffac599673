/*
 * Lets the player tick the friends who get one kind of message, then sends it. The ticks are kept
 * in PushMgr and not in the list: a touch is passed on to it, and cells ask it whether their
 * friend is ticked. The kind must be set before the window is shown, since its description and the
 * friends of last time are looked up by it.
 */
#include "Classes/funcmodules/PushModule/UI/PushSendDialog.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsTableView.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "data/Texts.h"
#include "data/tables/PushConfigData.h"
#include "engine/core/Format.h"

void PushSendTableView::setData(std::vector<friendInfo> friends) {
    friends_ = std::move(friends);
    reload();
}

engine::TableCell* PushSendTableView::createCell() {
    return engine::make<FriendsItem>();
}

void PushSendTableView::fillCell(engine::TableCell* cell, int row) {
    const friendInfo& player = friends_[static_cast<size_t>(row)];
    static_cast<FriendsItem*>(cell)->showChoice(player, PushMgr::GetInstance()->IsSelected(player.uid));
}

void PushSendTableView::cellTouched(engine::TableCell*, int row) {
    // Changes only the manager's ticks; the cell itself is drawn again through RefreshDialog.
    PushMgr::GetInstance()->UpdateCurPushData(friends_[static_cast<size_t>(row)]);
}

const LayoutBinding PushSendDialog::layout{
    "panelPush_selectFriend_layer",
    "UI/Panel/panelPush/panelPush_selectFriend.ccbi",
    {member<&PushSendDialog::listRect>("listRect"), member<&PushSendDialog::tfInfo>("tfInfo"),
     member<&PushSendDialog::tip>("tip"), member<&PushSendDialog::selectNumber>("selectNumber"),
     member<&PushSendDialog::labelAll>("labelAll"), member<&PushSendDialog::labelMan>("labelMan"),
     member<&PushSendDialog::labelWoman>("labelWoman"), member<&PushSendDialog::menuMore>("menuMore"),
     member<&PushSendDialog::btnFilter>("btnFilter")},
    {button<&PushSendDialog::pressRepick>("pressRepick"), button<&PushSendDialog::pressSend>("pressSend")},
    &AbstractDialog::layout};

void PushSendDialog::_initUI() {
    constexpr int mutualFriendsOnly = 1297;
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<PushSendTableView>(listRect);
    list_->sayWhenEmpty(gameText(mutualFriendsOnly));
}

void PushSendDialog::_beforeShow() {
    // All friends get the same message, so the filters have no use yet.
    for (engine::Node* filter :
         std::initializer_list<engine::Node*>{menuMore, labelAll, labelMan, labelWoman, btnFilter})
        filter->setVisible(false);
    const tagPush_Client* kind = config<PushConfigData>().GetConfigById(pushId_);
    // A kind that the table doesn't have leaves the description empty.
    tfInfo->setText(kind ? kind->szDesc : "");
    list_->setData(friends()->GetBothWayFriend());
    // Replaces the ticks left from another kind by those remembered for this one.
    PushMgr::GetInstance()->ProcessPushDataByPushID(pushId_);
}

void PushSendDialog::RefreshDialog() {
    // Ticks can change while the window is closed; its next opening sets them up again anyway.
    if (!isShowing()) return;
    // A change of ticks takes away the hint that pressSend may have shown. Three ticks then read
    // as "3/20".
    tip->setVisible(false);
    selectNumber->setText(
        engine::formatText("%d/%d", {PushMgr::GetInstance()->GetHaveSelectNumber(), PushMgr::mostFriends}));
    list_->refresh();
}

void PushSendDialog::pressRepick() {
    PushMgr::GetInstance()->OnRepickByPushID(pushId_);
}

void PushSendDialog::pressSend() {
    // Without a tick nothing is sent, and the window stays open with the hint.
    if (!PushMgr::GetInstance()->GetHaveSelectNumber()) return tip->setVisible(true);
    show(false);
    PushMgr::GetInstance()->SendPushMsgReq(pushId_);
}
