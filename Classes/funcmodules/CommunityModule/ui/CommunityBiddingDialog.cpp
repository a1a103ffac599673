/*
 * Lets the player choose a price and bid it in the contest. The list and the window share the
 * choice through the manager's bidding ID: a touched row sets it, the rows compare themselves with
 * it, and the button looks up its price. The total and the rank shown are those of the last state
 * received.
 */
#include "Classes/funcmodules/CommunityModule/ui/CommunityBiddingDialog.h"

#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/CommunityPriceConfigData.h"

namespace {

// Rows are indexes into this list, so counting, filling and touching must all use the same one.
std::span<const tagCommunityPrice_Client> prices() {
    return config<CommunityPriceConfigData>().GetCommunityPriceCfg();
}

}  // namespace

// --- The prices.

const LayoutBinding CommunityBiddingItem::layout{
    "panelCommunity_bidItem_layer",
    "UI/Panel/panelCommunity/panelCommunity_bidItem.ccbi",
    {member<&CommunityBiddingItem::tfValue>("tfValue"), member<&CommunityBiddingItem::selectBg>("selectBg")},
    {}};

void CommunityBiddingItem::UpdateItem(const tagCommunityPrice_Client& price) {
    tfValue->setText(std::to_string(price.dwPrice));
    selectBg->setVisible(price.dwID == community()->GetBiddingID());
}

bool CommunityBiddingTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {410, 51}, .direction = engine::Direction::vertical});
}
int CommunityBiddingTableView::cellCount() {
    return static_cast<int>(prices().size());
}
void CommunityBiddingTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<CommunityBiddingItem*>(cell)->UpdateItem(prices()[static_cast<size_t>(row)]);
}
void CommunityBiddingTableView::cellTouched(engine::TableCell*, int row) {
    community()->SetBiddingID(prices()[static_cast<size_t>(row)].dwID);
    // The highlight follows from the chosen ID, so both the old and the new row need to be drawn
    // again.
    refresh();
}

// --- The window.

const LayoutBinding CommunityBiddingDialog::layout{
    "panelCommunity_bidLayer",
    "UI/Panel/panelCommunity/panelCommunity_bid.ccbi",
    {member<&CommunityBiddingDialog::tfTotal>("tfTotal"), member<&CommunityBiddingDialog::tfRank>("tfRank"),
     member<&CommunityBiddingDialog::listLeftRect>("listLeftRect")},
    {button<&CommunityBiddingDialog::_onBtnBidding>("pressOk")},
    &AbstractDialog::layout};

void CommunityBiddingDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<CommunityBiddingTableView>(listLeftRect);
}

void CommunityBiddingDialog::_beforeShow() {
    // Forgets the choice of the last opening. This must precede the reload, in which the rows
    // compare their IDs with it.
    community()->SetBiddingID(0);
    UpdateBiddingDialog();
}

void CommunityBiddingDialog::UpdateBiddingDialog() {
    tfTotal->setText(std::to_string(community()->GetCommunityData().dwBidding));
    tfRank->setText(std::to_string(community()->GetCommunityData().dwBiddingRank));
    list_->reload();
}

void CommunityBiddingDialog::_onBtnBidding() {
    const auto* const chosen =
        config<CommunityPriceConfigData>().GetCommunityPriceCfgByID(community()->GetBiddingID());
    // Without a chosen price the press does nothing.
    if (!chosen) return;
    // The gold is checked before sending, and on failure the window stays open for a cheaper
    // choice.
    if (!Price{BASEINFO_TYPE_GOLD, chosen->dwPrice}.isInReach()) return tell(texts::tooLittleGold);
    // The request carries the price's ID, not its amount. The new total arrives with the answer,
    // which updates the player's contest window rather than this one.
    community()->SendBiddingCommunity(static_cast<uint32_t>(chosen->dwID));
    show(false);
}
