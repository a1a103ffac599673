/*
 * Shows one offer from the visited stall and buys it after a question. The offer is kept as the
 * entry plus the place where it was seen, because the list may change while the window is open.
 * Before each use the place is looked up again in the current list. The window does not close
 * itself after the purchase is asked for; TradeMgr closes it on the answer.
 */
#include "Classes/funcmodules/TradeModule/UI/TradeBuyDialog.h"

#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/Texts.h"
#include "data/tables/MaterialConfigData.h"

const LayoutBinding TradeBuyDialog::layout{
    "panelViewBuyLayer",
    "UI/Panel/panelStorage/panelViewBuy.ccbi",
    {member<&TradeBuyDialog::name>("name"), member<&TradeBuyDialog::tfExplain>("tfExplain"),
     member<&TradeBuyDialog::hasNumber>("hasNumber"), member<&TradeBuyDialog::singlePrice>("singlePrice"),
     member<&TradeBuyDialog::totalPrice>("totalPrice"), member<&TradeBuyDialog::ownNumber>("ownNumber"),
     member<&TradeBuyDialog::productHolder>("productHolder")},
    {button<&TradeBuyDialog::pressBuy>("pressBuy")},
    &AbstractDialog::layout};

void TradeBuyDialog::showDialog(const PelkoProtocol::StallSlot& entry, int position) {
    // Both are stored before show, because _beforeShow fills the labels from them.
    entry_ = entry;
    position_ = position;
    show(true);
}

void TradeBuyDialog::_beforeShow() {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(entry_.iID);
    if (!material) return;
    name->setText(material->szName);
    tfExplain->setText(material->szDesc);
    icon_.show(productHolder, entry_.iID);
    hasNumber->setText(std::to_string(entry_.wNumber));
    singlePrice->setText(std::to_string(entry_.dwPrice));
    Price{BASEINFO_TYPE_GOLD, static_cast<int>(entry_.wNumber * entry_.dwPrice)}.show(totalPrice);
    // What the player already has in his own storage, not what is on offer.
    ownNumber->setText(std::to_string(storage()->getMetarialNumByID(entry_.iID)));
}

int TradeBuyDialog::positionNow() const {
    // An offer seen at place 4 is at place 3 once one before it has gone; sending the old place
    // would name other goods.
    return TradeData::placeOf(trade()->getTradeData()->getFriendTradeData(), entry_, position_);
}

void TradeBuyDialog::closeIfGone() {
    // Called after the visited stall has been replaced, so the search runs on the new list.
    if (positionNow() == TradeData::nowhere) show(false);
}

void TradeBuyDialog::pressBuy() {
    constexpr int question = 41;
    askThen(gameText(question), [this] {
        // This runs only when the question is answered. The window may have closed by then, and
        // the place is worked out now rather than when the button was pressed.
        if (isShowing()) trade()->RequestExchangeBuy(positionNow());
    });
}
