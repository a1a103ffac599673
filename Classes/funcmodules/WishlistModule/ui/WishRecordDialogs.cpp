/*
 * Shows the log of gifts, for the player's own pool or for the one he visits. The dialog takes the
 * lines from the module and hands them to a table, which fills one cell for each gift. When
 * scrolling stops at the table's end, the table asks the module for the next part; its answer
 * comes back through refresh, which hands over the longer log. Both dialogs share this code and
 * differ in their layout and in the isVisit flag.
 */
#include "Classes/funcmodules/WishlistModule/ui/WishRecordDialogs.h"

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"

using PelkoProtocol::WishSend;
using Base = WishPoolRecordBaseDialog;

// A line of the log: one gift.
class WishRecordItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    WishRecordItem() : LayoutCell(layout) {}

    void setData(const WishSend& gift, bool isVisit) {
        // Kept for pressPlayerInfo, which opens this giver's profile. It has to change with each
        // filling, or a reused cell would open somebody else's.
        giver_ = gift.ullSender;
        face_.show(giver_,
                   {.head = avatarHolder, .vipFrame = vipShellHolder, .name = tfPlayerName, .shortensName = true},
                   true);
        icon_.show(buildingHolder, gift.iCommodityID);
        tfBuildingrName->setText(PelkoUtil::getNameByItemID(gift.iCommodityID));
        tfTime->setText(PelkoUtil::GetTimeStr(gift.iTimeStamp));
        // Exactly one of the two icons shows, depending on whose log it is.
        iconGiftMe->setVisible(!isVisit);
        iconGiftOther->setVisible(isVisit);
    }

private:
    void pressPlayerInfo() { profiles()->ShowStrangerInfoDialog(true, giver_); }

    engine::Weak<engine::Node> avatarHolder, vipShellHolder, buildingHolder, iconGiftMe, iconGiftOther;
    engine::Weak<engine::Label> tfPlayerName, tfBuildingrName, tfTime;
    uint64_t giver_ = 0;
    PlayerFace face_;
    ItemIcon icon_;
};

const LayoutBinding WishRecordItem::layout{
    "panelWishPool_logItemLayer",
    "UI/Panel/panelWishPool/panelWishPool_logItem.ccbi",
    {member<&WishRecordItem::avatarHolder>("avatarHolder"),
     member<&WishRecordItem::vipShellHolder>("vipShellHolder"),
     member<&WishRecordItem::buildingHolder>("buildingHolder"), member<&WishRecordItem::iconGiftMe>("iconGiftMe"),
     member<&WishRecordItem::iconGiftOther>("iconGiftOther"),
     member<&WishRecordItem::tfPlayerName>("tfPlayerName"),
     member<&WishRecordItem::tfBuildingrName>("tfBuildingrName"), member<&WishRecordItem::tfTime>("tfTime")},
    {button<&WishRecordItem::pressPlayerInfo>("pressPlayerInfo")}};

// Draws the gifts and, as a PeopleList, tells its base through playerAt which player each row is
// about.
class WishRecordTableView : public PeopleList {
public:
    bool init(engine::Size size, bool isVisit) {
        // Stored before the base's init, so that it is right even if cells are filled in there.
        isVisit_ = isVisit;
        return PeopleList::init(size,
                                {.cell = {884, 105}, .direction = engine::Direction::vertical, .grid = false});
    }
    // The log is copied because clearAllCache can empty the module's own without a redraw; the
    // rows here must keep matching cellCount until the next refresh.
    void SetData(const std::vector<WishSend>& log) {
        log_ = log;
        refresh();
    }

private:
    uint64_t playerAt(int row) override { return log_[static_cast<size_t>(row)].ullSender; }
    int cellCount() override { return static_cast<int>(log_.size()); }
    engine::TableCell* createCell() override { return engine::make<WishRecordItem>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        static_cast<WishRecordItem*>(cell)->setData(log_[static_cast<size_t>(row)], isVisit_);
    }
    void scrollViewDidStop(engine::ScrollView* view) override {
        PeopleList::scrollViewDidStop(view);
        // An offset of 0 or more counts as the end of the list. Stopping there repeatedly is
        // harmless once the log is complete, since FetchWishSendLog compares the total. An empty
        // log isn't asked for from here; its first part comes through fetch.
        if (!log_.empty() && view->contentOffset().y >= 0) pool()->FetchWishSendLog();
    }

    std::vector<WishSend> log_;
    bool isVisit_ = false;
};

// Names no layout file of its own, just the members that both logs have in common. The bindings
// form a chain: a dialog's own, then this one, then WishPage's and AbstractDialog's.
const LayoutBinding WishPoolRecordBaseDialog::layout{
    "",
    "",
    {member<&Base::contentHolder>("contentHolder"), extraMember<&Base::noWishes>("noWishes")},
    {},
    &WishPage::layout};
const LayoutBinding WishPoolRecordOfMineDialog::layout{
    "panelWishPool_logLayer", "UI/Panel/panelWishPool/panelWishPool_log.ccbi", {}, {}, &Base::layout};
const LayoutBinding WishPoolRecordOfFriendDialog::layout{"panelWishPool_friend_logLayer",
                                                         "UI/Panel/panelWishPool/panelWishPool_friend_log.ccbi",
                                                         {},
                                                         {},
                                                         &Base::layout};

void WishPoolRecordBaseDialog::_initUI() {
    WishPage::_initUI();
    list_ = ListLayer::createIn<WishRecordTableView>(contentHolder, isVisit_);
}

// Draws at once what the module holds, so the lines from an earlier fetch are there before any
// answer comes.
void WishPoolRecordBaseDialog::_beforeShow() {
    WishPage::_beforeShow();
    refresh();
}

// Goes on after the lines already held, or starts at offset 0 when the town has changed.
void WishPoolRecordBaseDialog::fetch() {
    pool()->FetchWishSendLog();
}

void WishPoolRecordBaseDialog::refresh() {
    // The note appears only after an answer has come without lines, so it doesn't flash up during
    // the wait.
    noWishes->setVisible(pool()->isLogEmpty());
    list_->SetData(pool()->getWishSends());
}
