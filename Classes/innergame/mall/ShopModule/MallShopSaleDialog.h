#pragma once

#include "Classes/funcmodules/CommUI/quantity/MallNumberSelectDialog.h"
#include "data/tables/Malls.records.h"

// How many goods to buy. They come in batches.
class MallShopSaleDialog : public MallNumberSelectDialog {
public:
    DialogType GetDialogType() override { return DialogType::MallShopSaleDialog; }
    void setData(const tagMallShop_Client& offer) { offer_ = offer; }

protected:
    void _beforeShow() override;
    void _updateSalePrice() override;
    void _onPressSale(engine::Node* sender, unsigned event) override;

private:
    int batches() const;
    int goods() const;

    tagMallShop_Client offer_;
    int step_ = 1;  // of the slider, in batches: larger malls buy more at once
};
