/*
 * Fills and runs the window that offers some of one item on the stall. Showing it runs update(),
 * which reads the item's price limits and the stock and sets up the two sliders from them. The
 * sliders call back into _updateSalePrice(), which rewrites the texts and the state of the sell
 * button. From there pressSell() sends the request, or pressShopTab() hands the same entry to the
 * shop's window.
 */
#include "Classes/funcmodules/TradeModule/UI/TradeItemSaleDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/MaterialConfigData.h"

const LayoutBinding TradeItemSaleDialog::layout{
    "panelTradeBoothLayer",
    "UI/Panel/panelTrade/panelTradeBooth.ccbi",
    {member<&TradeItemSaleDialog::sliderRuler1>("sliderRuler1"),
     member<&TradeItemSaleDialog::sliderBar1>("sliderBar1"),
     member<&TradeItemSaleDialog::sliderThumb1>("sliderThumb1"),
     member<&TradeItemSaleDialog::sliderRuler2>("sliderRuler2"),
     member<&TradeItemSaleDialog::sliderBar2>("sliderBar2"),
     member<&TradeItemSaleDialog::sliderThumb2>("sliderThumb2"), member<&TradeItemSaleDialog::name>("name"),
     member<&TradeItemSaleDialog::hasNumber>("hasNumber"), member<&TradeItemSaleDialog::Number>("Number"),
     member<&TradeItemSaleDialog::singlePrice>("singlePrice"),
     member<&TradeItemSaleDialog::totalPrice>("totalPrice"),
     member<&TradeItemSaleDialog::productHolder>("productHolder"),
     member<&TradeItemSaleDialog::btnSell>("btnSell")},
    {button<&TradeItemSaleDialog::pressReduce1>("pressReduce1"),
     button<&TradeItemSaleDialog::pressAdd1>("pressAdd1"),
     button<&TradeItemSaleDialog::pressReduce2>("pressReduce2"),
     button<&TradeItemSaleDialog::pressAdd2>("pressAdd2"), button<&TradeItemSaleDialog::pressSell>("pressSell"),
     menuItem<&TradeItemSaleDialog::pressShopTab>("pressShopTab")},
    &AbstractDialog::layout};

void TradeItemSaleDialog::_initUI() {
    AbstractDialog::_initUI();
    // Both sliders share one callback, because the total depends on price and quantity together.
    price_.build(sliderRuler1, sliderBar1, sliderThumb1, {this, &TradeItemSaleDialog::_updateSalePrice});
    quantity_.build(sliderRuler2, sliderBar2, sliderThumb2, {this, &TradeItemSaleDialog::_updateSalePrice});
}

void TradeItemSaleDialog::showDialog(bool asPage) {
    if (asPage) {
        showAsPage();
    } else {
        show(true);
    }
}

void TradeItemSaleDialog::update() {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(entry_.itemId);
    // An item without a material row leaves the texts and sliders as they were.
    if (!material) return;
    const int held = storage()->getMetarialNumByID(entry_.itemId);
    name->setText(material->szName);
    hasNumber->setText(std::to_string(held));
    icon_.show(productHolder, entry_.itemId);
    // The lower bound is cut to the upper one, so that the range can't turn round. With 3 held and
    // a fewest of 5 it runs from 3 to 3; with none held it runs from 0 to 0, and
    // _updateSalePrice() then disables the sell button.
    const int most = std::min(held, gameParameter(parameters::mostOnOffer));
    quantity_.start(most, std::min(gameParameter(parameters::fewestOnOffer), most));
    price_.start(material->dwMaxTradePrice, material->dwMinTradePrice);
}

void TradeItemSaleDialog::_updateSalePrice() {
    Number->setText(std::to_string(quantity_.whole()));
    singlePrice->setText(std::to_string(price_.whole()));
    // The product is widened to 64 bits before multiplying, since a large quantity at a high price
    // can pass the range of int.
    totalPrice->setText(std::to_string(int64_t{quantity_.whole()} * price_.whole()));
    btnSell->setEnabled(quantity_.whole() >= 1);
}

void TradeItemSaleDialog::pressSell() {
    trade()->RequestOnShelf(entry_.itemId, 0, quantity_.whole(), price_.whole(), 0);
    show(false);
}

void TradeItemSaleDialog::pressShopTab() {
    // Goods that the shop doesn't take bring up their description, and this window stays open.
    if (!storage()->IsSell(entry_.itemId)) return tell(PelkoUtil::getDescByItemID(entry_.itemId));
    close();
    storage()->ShowStorageItemSaleDialog(entry_, true);
}
