/*
 * Declares the bidding window, its list of prices and the cell for one price. The window creates
 * the list inside listLeftRect, and the list creates the cells and fills them from the price
 * table.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"

struct tagCommunityPrice_Client;

class CommunityBiddingItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    CommunityBiddingItem() : LayoutCell(layout) {}
    // Must be called again when the choice changes, since the cell keeps no price or selection of
    // its own.
    void UpdateItem(const tagCommunityPrice_Client& price);

private:
    engine::Weak<engine::Label> tfValue;
    engine::Weak<engine::Node> selectBg;
};

class CommunityBiddingTableView : public ListLayer {
public:
    bool init(engine::Size size);

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<CommunityBiddingItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;
};

// The more gold a player bids, the more others see him.
class CommunityBiddingDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CommunityBiddingDialog; }
    // Reads the manager's current state and reloads the list; it sends no request.
    void UpdateBiddingDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;
    virtual void _onBtnBidding();

private:
    engine::Weak<engine::Label> tfTotal, tfRank;
    engine::Weak<engine::Node> listLeftRect;
    // Set in _initUI, so UpdateBiddingDialog must not run before that.
    engine::Weak<CommunityBiddingTableView> list_;
};
