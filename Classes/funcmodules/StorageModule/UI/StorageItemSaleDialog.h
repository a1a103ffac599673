#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/CommUI/quantity/QuantitySlider.h"
#include "Classes/funcmodules/StorageModule/StorageGoods.h"
#include "engine/draw/Label.h"

// Sells some of one item for gold. Its other tab is the stall's sale dialog for the same item.
class StorageItemSaleDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::StorageItemSaleDialog; }

    void setData(const StorageData& entry) { entry_ = entry; }
    // With `asPage` it opens and closes without an animation, since the player has only changed the tab.
    void showDialog(bool asPage);
    void close();
    engine::Node* getDialogHolder() const { return buildingSubInfo; }

protected:
    void _initUI() override;
    void _beforeShow() override { update(); }
    void onBtnClose(engine::Node* sender) override;
    void onClose(engine::Node* sender, unsigned event) override;

private:
    void update();
    void _updateSalePrice();
    void _sliderValueChanged();
    void pressReduce();
    void pressAdd();
    void pressSell();
    void pressBoothTab();

    engine::Weak<engine::NineSlice> sliderRuler, sliderBar;
    engine::Weak<engine::Button> sliderThumb, btnSell;
    engine::Weak<engine::Label> name, hasNumber, price, totalNumber, totalPrice;
    engine::Weak<engine::Node> objectHolder, buildingSubInfo;
    engine::Weak<engine::MenuItem> boothTab;

    StorageData entry_;
    QuantitySlider slider_;
    ItemIcon icon_;
};
