/*
 * Declares the friend's stall window, its list and its cells. The list has a cell for each offer
 * and, unlike the player's own, no empty or locked places. Data goes down from window to list to
 * cell, and a touch goes from the cell straight to TradeMgr.
 */
#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/TradeModule/UI/StallDialog.h"
#include "Classes/funcmodules/TradeModule/UI/StallItem.h"
#include "engine/ui/Menu.h"

class FriendTradeItem : public StallItem {
public:
    static const LayoutBinding layout;
    FriendTradeItem() : StallItem(layout) {}
    void updateItem(const PelkoProtocol::StallSlot& entry, int row);

private:
    void pressItem();

    // The entry and its place travel together, so that the buy window can find the goods again
    // after others have gone.
    PelkoProtocol::StallSlot entry_{};
    int position_ = 0;
};

class FriendTradeTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(const PelkoProtocol::Stall& stall);

private:
    // fillCell indexes the array with these rows unchecked, so dwNumber must not exceed the
    // array's size.
    int cellCount() override { return static_cast<int>(stall_.dwNumber); }
    engine::TableCell* createCell() override { return engine::make<FriendTradeItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // A copy, so the rows stay consistent until the next setData even if TradeData changes in
    // between.
    PelkoProtocol::Stall stall_{};
};

// What the friend offers whose town is shown.
class FriendTradeDialog : public StallDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::FriendTradeDialog; }

    void ShowTradeDialog(bool shown) { show(shown); }
    void updateDialog() override;

protected:
    void _initUI() override;
    void _beforeShow() override;
    const friendInfo* friendBefore() override;
    const friendInfo* friendAfter() override;

private:
    engine::Weak<engine::MenuItem> menu1;
    engine::Weak<FriendTradeTableView> list_;
};
