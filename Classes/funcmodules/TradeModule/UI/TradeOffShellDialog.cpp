/*
 * Shows one offer of the player's stall and asks the server to take it back after a confirmation.
 * The offer is kept as a copy with the place it had when it was tapped, and positionNow() looks up
 * its present place in the current stall data. While the window is open, touches are switched off
 * through the trade manager.
 */
#include "Classes/funcmodules/TradeModule/UI/TradeOffShellDialog.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/MaterialConfigData.h"

const LayoutBinding TradeOffShellDialog::layout{
    "panelTradeObjectOffShelfLayer",
    "UI/Panel/panelTrade/panelTradeObjectOffShelf.ccbi",
    {member<&TradeOffShellDialog::name>("name"), member<&TradeOffShellDialog::number>("number"),
     member<&TradeOffShellDialog::price>("price"), member<&TradeOffShellDialog::totalPrice>("totalPrice"),
     member<&TradeOffShellDialog::money>("money"), member<&TradeOffShellDialog::productHolder>("productHolder")},
    {button<&TradeOffShellDialog::pressOffShelf>("pressOffShelf")},
    &AbstractDialog::layout};

void TradeOffShellDialog::showDialog(const PelkoProtocol::StallSlot& entry, int position) {
    entry_ = entry;
    position_ = position;
    show(true);
}

void TradeOffShellDialog::_beforeShow() {
    // Comes before the early return, so that it pairs with the call in _beforeClose() even for an
    // item without a material row.
    trade()->SetTocuhEnable(false);
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(entry_.iID);
    if (!material) return;
    name->setText(material->szName);
    icon_.show(productHolder, entry_.iID);
    number->setText(std::to_string(entry_.wNumber));
    price->setText(std::to_string(entry_.dwPrice));
    // Widened first, as the product may not fit 32 bits: 10 pieces at 500000000 make 5000000000.
    totalPrice->setText(std::to_string(uint64_t{entry_.wNumber} * entry_.dwPrice));
    money->setText(std::to_string(gameParameter(parameters::takeBackPrice)));
}

void TradeOffShellDialog::_beforeClose() {
    trade()->SetTocuhEnable(true);
}

int TradeOffShellDialog::positionNow() const {
    // The remembered position is passed along with the entry, and the answer is TradeData::nowhere
    // if the offer is no longer there.
    return TradeData::placeOf(trade()->getTradeData()->getTradeData(), entry_, position_);
}

void TradeOffShellDialog::closeIfGone() {
    if (positionNow() == TradeData::nowhere) show(false);
}

void TradeOffShellDialog::pressOffShelf() {
    // Checked before the question, so that the player isn't asked to pay for goods that have no
    // room.
    if (!storage()->CanAddToStorage(entry_.wNumber, entry_.iID)) {
        tell(texts::warehouseFull);
        return;
    }
    constexpr int question = 40;
    askThen(gameText(question, {gameParameter(parameters::takeBackPrice)}), [this] {
        // closeIfGone() may have closed the window while the question was open; then there is
        // nothing left to take back.
        if (!isShowing()) return;
        trade()->RequestOffShelf(positionNow());
        show(false);
    });
}
