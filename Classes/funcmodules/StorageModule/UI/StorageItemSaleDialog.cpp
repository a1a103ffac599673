/*
 * Lets the player pick with a slider how many pieces of one item to sell, and shows what they
 * bring. setData has to come before showDialog, because _beforeShow fills the window from entry_.
 * After that the slider holds the chosen number: moving it or pressing the two step buttons leads
 * to _updateSalePrice, and pressSell reads the same value for its request. The handlers of the
 * player's input first ask guideAllows, so the tutorial can block them.
 */
#include "Classes/funcmodules/StorageModule/UI/StorageItemSaleDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/Texts.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Events.h"

const LayoutBinding StorageItemSaleDialog::layout{
    "panelTradeConfirmLayer",
    "UI/Panel/panelTrade/panelTradeConfirm.ccbi",
    {member<&StorageItemSaleDialog::sliderRuler>("sliderRuler"),
     member<&StorageItemSaleDialog::sliderBar>("sliderBar"),
     member<&StorageItemSaleDialog::sliderThumb>("sliderThumb"), member<&StorageItemSaleDialog::name>("name"),
     member<&StorageItemSaleDialog::hasNumber>("hasNumber"), member<&StorageItemSaleDialog::price>("price"),
     member<&StorageItemSaleDialog::totalNumber>("totalNumber"),
     member<&StorageItemSaleDialog::totalPrice>("totalPrice"),
     member<&StorageItemSaleDialog::objectHolder>("objectHolder"),
     member<&StorageItemSaleDialog::btnSell>("btnSell"),
     member<&StorageItemSaleDialog::buildingSubInfo>("buildingSubInfo"),
     member<&StorageItemSaleDialog::boothTab>("boothTab")},
    {menuItem<&StorageItemSaleDialog::pressBoothTab>("pressBoothTab"),
     button<&StorageItemSaleDialog::pressReduce>("pressReduce"),
     button<&StorageItemSaleDialog::pressAdd>("pressAdd"), button<&StorageItemSaleDialog::pressSell>("pressSell")},
    &AbstractDialog::layout};

void StorageItemSaleDialog::_initUI() {
    AbstractDialog::_initUI();
    // The slider reports its changes through this callback, so pressReduce and pressAdd needn't
    // touch the labels themselves.
    slider_.build(sliderRuler, sliderBar, sliderThumb, {this, &StorageItemSaleDialog::_sliderValueChanged});
}

void StorageItemSaleDialog::showDialog(bool asPage) {
    if (asPage) {
        showAsPage();
    } else {
        show(true);
    }
    // Decided at each opening, since the stall may have opened since the last one.
    boothTab->setVisible(TradeMgr::isStallOpen());
}

void StorageItemSaleDialog::close() {
    closeAsPage();
}

void StorageItemSaleDialog::update() {
    icon_.show(objectHolder, entry_.itemId);
    hasNumber->setText(std::to_string(entry_.count));
    // The lookup can give null, so the record is tested before its name and price are read.
    if (const auto* material = config<MaterialConfigData>().getMaterialConfigByID(entry_.itemId)) {
        name->setText(material->szName);
        price->setText(std::to_string(material->dwSellPrice));
    }
    // Must run before _updateSalePrice, which reads the chosen number back from the slider.
    slider_.start(entry_.count);
    _updateSalePrice();  // the slider doesn't do it while the tutorial runs
}

void StorageItemSaleDialog::_sliderValueChanged() {
    // While the tutorial forbids it, the labels keep the numbers that update wrote.
    if (guideAllows()) _updateSalePrice();
}

void StorageItemSaleDialog::_updateSalePrice() {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(entry_.itemId);
    if (!material) return;
    totalNumber->setText(std::to_string(slider_.whole()));
    // Widened before the multiplication, so a large sale doesn't overflow an int: 100000 pieces at
    // 50000 make 5000000000. An ordinary case is 12 pieces at 250, which shows 3000.
    totalPrice->setText(std::to_string(int64_t{slider_.whole()} * material->dwSellPrice));
    // Keeps a sale of 0 pieces from being sent, as pressSell doesn't test the number itself.
    btnSell->setEnabled(slider_.whole() >= 1);
}

void StorageItemSaleDialog::pressReduce() {
    if (guideAllows()) slider_.clickDown();
}

void StorageItemSaleDialog::pressAdd() {
    if (guideAllows()) slider_.clickUp();
}

void StorageItemSaleDialog::pressSell() {
    // Names its own tutorial step, unlike the other handlers here, which ask without one.
    if (!guideAllows(GUIDE_SELL_ITEM)) return;
    // The request carries a list, here with a single entry. The window closes and the sound plays
    // without waiting for the answer.
    storage()->sendSaleGoodsRequest({{.iItemID = entry_.itemId, .iItemNumber = slider_.whole()}});
    show(false);
    SoundManager::GetInstance()->PlayEffect("sound/MoneyCollide.mp3");
    fire("clickBtnSell");
}

void StorageItemSaleDialog::pressBoothTab() {
    if (!guideAllows()) return;
    // This page closes before the stall's page opens. The same entry goes along, so the item stays
    // the same across the tabs.
    close();
    trade()->ShowTradeItemSaleDialog(entry_, true);
}

void StorageItemSaleDialog::onBtnClose(engine::Node* sender) {
    if (guideAllows()) AbstractDialog::onBtnClose(sender);
}

void StorageItemSaleDialog::onClose(engine::Node* sender, unsigned event) {
    if (guideAllows()) AbstractDialog::onClose(sender, event);
}
