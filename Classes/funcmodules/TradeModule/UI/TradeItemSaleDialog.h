/*
 * Declares a window with two sliders, one for the price and one for the quantity, whose callback
 * keeps the shown total in step. The entry has to be set before the window is shown, because
 * _beforeShow() fills everything from it.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/CommUI/quantity/QuantitySlider.h"
#include "Classes/funcmodules/StorageModule/StorageGoods.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"

// Puts some of one item on the player's stall, at a price of his own. Its other tab sells the item to the shop.
class TradeItemSaleDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TradeItemSaleDialog; }

    // Keeps a copy, so the caller's entry may go away while the window is open.
    void setData(const StorageData& entry) { entry_ = entry; }
    void showDialog(bool asPage);
    void close() { closeAsPage(); }

protected:
    void _initUI() override;
    void _beforeShow() override { update(); }

private:
    void update();
    void _updateSalePrice();
    void pressReduce1() { price_.clickDown(); }
    void pressAdd1() { price_.clickUp(); }
    void pressReduce2() { quantity_.clickDown(); }
    void pressAdd2() { quantity_.clickUp(); }
    void pressSell();
    void pressShopTab();

    // The parts ending in 1 make up the price slider, those ending in 2 the quantity slider; the
    // reduce and add buttons follow the same numbering.
    engine::Weak<engine::NineSlice> sliderRuler1, sliderBar1, sliderRuler2, sliderBar2;
    engine::Weak<engine::Button> sliderThumb1, sliderThumb2, btnSell;
    engine::Weak<engine::Label> name, hasNumber, Number, singlePrice, totalPrice;
    engine::Weak<engine::ColourLayer> productHolder;

    StorageData entry_;
    QuantitySlider price_, quantity_;
    ItemIcon icon_;
};
