#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/TradeModule/UI/StallDialog.h"
#include "Classes/funcmodules/TradeModule/UI/StallItem.h"

class TradeItem : public StallItem {
public:
    static const LayoutBinding layout;
    TradeItem() : StallItem(layout) {}
    void updateItem(const PelkoProtocol::Stall& stall, int row);
};

// What is on offer, then the empty places, then locked ones. A tap takes goods off, puts some on, or buys a place.
class TradeTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(const PelkoProtocol::Stall& stall);

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<TradeItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    PelkoProtocol::Stall stall_{};
};

// The player's own stall.
class TradeDialog : public StallDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TradeDialog; }

    void updateDialog() override;
    void SetStorageTableviewEnable(bool enable);

protected:
    void _initUI() override;
    void _beforeShow() override;
    const friendInfo* friendAfter() override;

private:
    void pressStorage();
    void pressShare();

    engine::Weak<TradeTableView> list_;
};
