/*
 * Declares the market window, its list and the list's cell. The window owns the scroll position,
 * the list asks the manager for its rows, and a cell keeps a copy of the offer it shows so that a
 * press can act on it. Updates flow from the manager to the window and from there to the cells,
 * while presses go straight to the manager.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "engine/draw/Label.h"

// A place of the market: an offer, or one of the two ways to open one more place.
class MarketItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    enum Kind { offer, opensWithFriend, opensForDiamonds };
    MarketItemCell() : LayoutCell(layout) {}
    void setData(Kind kind, const PelkoProtocol::MarketGrid& grid);

private:
    void showOffer();
    void trade(int question);
    // The numbers are the texts of the questions, one for each plate.
    void onPressBuyNormal() { trade(538); }
    void onPressBuySell() { trade(540); }
    void onPressFriendAdd();
    void onPressDiamondAdd();

    engine::Weak<engine::Node> NormalNode, SellNode, ItemIconHolder, SellItemIcon, DingIcon, SoldNote;
    engine::Weak<engine::Label> ItemPrice, ItemNum;
    engine::Weak<engine::Button> FriendAddIcon, DiamondAddIcon, BtnNormal, BtnSell;
    // The offer as last drawn. trade() compares it with the manager's current one before buying.
    PelkoProtocol::MarketGrid grid_{};
    // One icon for each of the two holders, since a reused cell may switch between gold and
    // diamonds.
    ItemIcon forGold_, forDiamonds_;
};

// Keeps no rows of its own, so a refresh is enough after the market has changed.
class MarketTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {153, 160}}); }

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<MarketItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;
};

// The business market.
class MarketDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MarketDialog; }

    void updateDialog();
    void setRefreshTime(int64_t seconds);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void _beforeClose() override;

private:
    // Refills just the cells, as the labels of the window don't depend on the player's goods.
    void goodsChanged(engine::Object*) { grids_->refresh(); }
    void pressShowTimeTips(engine::Node* sender, unsigned event);
    void pressStock();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<MarketTableView> grids_;
    // Kept between closing and the next opening; 0 means the start.
    float leftAt_ = 0;  // where the grids had been scrolled to
    engine::Weak<engine::Node> listRect;
    engine::Weak<engine::Label> refressTime, DiamondNeed, BagNum;
    engine::Weak<engine::Button> btnHelp;
};
