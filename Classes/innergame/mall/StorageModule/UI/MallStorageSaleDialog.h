/*
 * A quantity window for selling one kind of goods; it works on its own copy of the entry, so
 * changes in the store don't reach it until setData is called again.
 */
#pragma once

#include "Classes/funcmodules/CommUI/quantity/MallNumberSelectDialog.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"

// Sells goods back from the store.
class MallStorageSaleDialog : public MallNumberSelectDialog {
public:
    DialogType GetDialogType() override { return DialogType::MallStorageSaleDialog; }
    void setData(const MallStorageData& entry) { entry_ = entry; }

protected:
    void _beforeShow() override;
    void _updateSalePrice() override;
    void _onPressSale(engine::Node* sender, unsigned event) override;

private:
    int goldFor(int count) const;

    MallStorageData entry_;
};
