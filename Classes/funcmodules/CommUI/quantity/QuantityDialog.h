#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/CommUI/quantity/QuantitySlider.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"

// The window in which the player chooses how many of an item. What the numbers mean is up to the derived dialogs.
class QuantityDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

protected:
    void _initUI() override;
    void _beforeClose() override;
    virtual void _updateSalePrice() {}  // at every change of the number
    virtual void _sliderValueChanged(engine::Node* sender, unsigned event);
    virtual void _onSlideReduce(engine::Node* sender, unsigned event);
    virtual void _onSlideIncrease(engine::Node* sender, unsigned event);
    virtual void _onPressSale(engine::Node* /*sender*/, unsigned /*event*/) {}
    void nameDeed(int text);  // on the button that does it

    engine::Weak<engine::Label> tfName, tfHasNumberTitle, tfSingleValueTitle, tfTotalNumberTitle,
        tfTotalValueTitle, tfHasNumber, tfSingleValue, tfTotalNumber, tfTotalValue;
    engine::Weak<engine::NineSlice> sliderRuler, sliderBar;
    engine::Weak<engine::Button> sliderThumb, btnSell;
    engine::Weak<engine::ColourLayer> productHolder;
    QuantitySlider slider;
    ItemIcon product;
};
