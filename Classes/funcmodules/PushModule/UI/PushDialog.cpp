/*
 * Offers the kinds of message that the player can send to friends, together with the sends that
 * are left and the pause after each one. Before the window shows, the rows of the push table are
 * cut down to the player's level and given to the list; fetch asks the server for the numbers.
 * Counter and pause live in PushMgr, so a cell reads the pause whenever it is filled, and
 * RefreshDialog redraws both. A cell's send button swaps this window for the choice of friends,
 * the manage button for the switches.
 */
#include "Classes/funcmodules/PushModule/UI/PushDialog.h"

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/PushConfigData.h"

// --- A kind of message.

class PushItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    PushItem() : LayoutCell(layout) {}

    void UpdateItem(const tagPush_Client& kind) {
        pushId_ = kind.iID;
        picture_.show(iconHolder, std::string("ShareImage/") + kind.szPic);
        tfName->setText(kind.szName);
        // The pause belongs to all kinds together, so every cell swaps its button for the time at
        // once. With 90 seconds left the time shows and the button is hidden; at 0 it is the other
        // way round.
        const int pause = PushMgr::GetInstance()->GetCDTime();
        timeGroup->setVisible(pause > 0);
        btnSend->setVisible(pause <= 0);
        tfTime->setText(PelkoUtil::toHHMMSS(pause));
    }

private:
    void pressSend() {
        constexpr int noneLeft = 379;
        PushMgr* const pushes = PushMgr::GetInstance();
        // With no sends left the player is told so and this window stays open.
        if (!pushes->IsEnoughNumber()) return tell(noneLeft);
        pushes->ShowPushDialog(false);
        pushes->ShowPushSendDialogByPushID(true, pushId_);
    }

    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Label> tfTime;
    engine::Weak<engine::Node> iconHolder, timeGroup, btnSend;
    ItemIcon picture_;
    int pushId_ = 0;
};

const LayoutBinding PushItem::layout{
    "panelPush_itemLayer",
    "UI/Panel/panelPush/panelPush_item.ccbi",
    {member<&PushItem::tfName>("tfName"), member<&PushItem::tfTime>("tfTime"),
     member<&PushItem::iconHolder>("iconHolder"), member<&PushItem::timeGroup>("timeGroup"),
     member<&PushItem::btnSend>("btnSend")},
    {button<&PushItem::pressSend>("pressSend")}};

void PushTableView::setData(std::vector<const tagPush_Client*> kinds) {
    kinds_ = std::move(kinds);
    reload();
}

engine::TableCell* PushTableView::createCell() {
    return engine::make<PushItem>();
}

void PushTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<PushItem*>(cell)->UpdateItem(*kinds_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding PushDialog::layout{
    "panelPush",
    "UI/Panel/panelPush/panelPush.ccbi",
    {member<&PushDialog::tfLeftNumber>("tfLeftNumber"), member<&PushDialog::holder>("holder")},
    {button<&PushDialog::pressManage>("pressManage")},
    &AbstractDialog::layout};

void PushDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<PushTableView>(holder);
}

void PushDialog::_beforeShow() {
    // Stays blank until RefreshDialog fills in the number, so that an old one isn't shown
    // meanwhile.
    tfLeftNumber->setText("");
    std::vector<const tagPush_Client*> kinds = config<PushConfigData>().GetPushMsgTypeData();
    const int level = player()->getCurLevel();
    // Only this local list is shortened. At level 10, kinds that need 5 or 10 stay and one that
    // needs 12 goes.
    std::erase_if(kinds, [=](const tagPush_Client* kind) { return static_cast<int>(kind->dwNeedLevel) > level; });
    list_->setData(std::move(kinds));
}

void PushDialog::fetch() {
    PushMgr::GetInstance()->SendPushFetchReq();
}

void PushDialog::_beforeClose() {
    // The countdown is of use only while this window shows it.
    PushMgr::GetInstance()->ClearCdTimer();
}

void PushDialog::RefreshDialog() {
    tfLeftNumber->setText(std::to_string(PushMgr::GetInstance()->GetPushLeftTimes()));
    list_->refresh();
}

void PushDialog::pressManage() {
    PushMgr::GetInstance()->ShowPushDialog(false);
    PushMgr::GetInstance()->ShowPushSetDialog(true);
}
