/*
 * Draws one stall cell, switching between goods, an empty place and a locked one, and fills in the
 * goods' icon, number and total price.
 */
#include "Classes/funcmodules/TradeModule/UI/StallItem.h"

#include "data/ConfigMgr.h"
#include "data/tables/MaterialConfigData.h"

const LayoutBinding StallItem::layout{
    "panelStallItemLayer",
    "UI/Panel/panelStorage/panelStallItem.ccbi",
    {member<&StallItem::itemHolder>("itemHolder"), member<&StallItem::number>("number"),
     member<&StallItem::gold>("gold"), member<&StallItem::buyThings>("buyThings"),
     member<&StallItem::pointAdd>("pointAdd"), member<&StallItem::buyAdd>("buyAdd"), unusedNode("icon")},
    {}};

void StallItem::showView(int view) {
    // Exactly one of the three nodes is visible for a valid view, so a reused cell shows nothing
    // of its former state.
    buyThings->setVisible(view == goods);
    pointAdd->setVisible(view == emptySlot);
    buyAdd->setVisible(view == lockedSlot);
}

void StallItem::showGoods(const PelkoProtocol::StallSlot& entry) {
    showView(goods);
    if (!config<MaterialConfigData>().getMaterialConfigByID(entry.iID)) return;
    icon_.show(itemHolder, entry.iID);
    number->setText("x" + std::to_string(entry.wNumber));
    // Widened before multiplying, so that the total cannot overflow. 3 pieces at 50 show "x3" and
    // "150".
    gold->setText(std::to_string(uint64_t{entry.wNumber} * entry.dwPrice));
}
