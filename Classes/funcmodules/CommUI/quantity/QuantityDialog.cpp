/*
 * Holds what the dialogs for choosing a quantity have in common: the layout's table and the slider
 * with its minus and plus buttons. Both buttons only move the slider; its handler then calls
 * _updateSalePrice(), through which a derived dialog refreshes its own numbers. The sale button
 * goes straight to _onPressSale(), which does nothing until a derived dialog overrides it.
 */
#include "Classes/funcmodules/CommUI/quantity/QuantityDialog.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/UIComponent/UIUtil.h"

const LayoutBinding QuantityDialog::layout{
    "panelNumberSelectLayer",
    "UI/Panel/panelNumberSelect/panelNumberSelect.ccbi",
    {member<&QuantityDialog::tfName>("tfName"), member<&QuantityDialog::tfHasNumber>("tfHasNumber"),
     member<&QuantityDialog::tfHasNumberTitle>("tfHasNumberTitle"),
     member<&QuantityDialog::tfSingleValue>("tfSingleValue"),
     member<&QuantityDialog::tfSingleValueTitle>("tfSingleValueTitle"),
     member<&QuantityDialog::tfTotalNumber>("tfTotalNumber"),
     member<&QuantityDialog::tfTotalNumberTitle>("tfTotalNumberTitle"),
     member<&QuantityDialog::tfTotalValue>("tfTotalValue"),
     member<&QuantityDialog::tfTotalValueTitle>("tfTotalValueTitle"),
     member<&QuantityDialog::sliderRuler>("sliderRuler"), member<&QuantityDialog::sliderBar>("sliderBar"),
     member<&QuantityDialog::sliderThumb>("sliderThumb"), member<&QuantityDialog::productHolder>("productHolder"),
     member<&QuantityDialog::btnSell>("btnSell")},
    {button<&QuantityDialog::_onSlideReduce>("pressReduce"), button<&QuantityDialog::_onSlideIncrease>("pressAdd"),
     button<&QuantityDialog::_onPressSale>("pressSell")},
    &AbstractDialog::layout};

void QuantityDialog::_initUI() {
    AbstractDialog::_initUI();
    // The slider is made out of three nodes that the table binds, so it must be built anew
    // whenever the layout has been loaded.
    slider.build(sliderRuler, sliderBar, sliderThumb, {this, &QuantityDialog::_sliderValueChanged});
}

void QuantityDialog::_beforeClose() {
    if (btnSell) DeafSpot::after(*btnSell);
}

void QuantityDialog::nameDeed(int text) {
    // A text of 0 means that none was given, and the button keeps the caption of the layout.
    if (text) UIUtil::nameDeed(btnSell, text);
}

void QuantityDialog::_sliderValueChanged(engine::Node*, unsigned) {
    _updateSalePrice();
}
void QuantityDialog::_onSlideReduce(engine::Node*, unsigned) {
    slider.reduce();
}
void QuantityDialog::_onSlideIncrease(engine::Node*, unsigned) {
    slider.add();
}
