/*
 * Declares the order window with its two lists and their cells. The window holds the chosen index
 * and passes the chosen order to the list of goods, which keeps a copy; the list of cards reads
 * the manager directly and reports touches back to the window. Nodes, lists and the customer are
 * held by weak references, so none of these members keeps them alive.
 */
#pragma once

#include <array>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/ContractModule/Contract.records.h"
#include "engine/draw/Label.h"

// The list of cards needs the window's name before the window is defined below. UINpc is only
// named here, so its header stays out of this one.
class ContractDialog;
class UINpc;

// An order's card.
class ContractItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ContractItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::Contract& order, bool canFinish);
    void setSelected(bool selected);
    void playAni(std::string_view name) { getLayoutRoot()->run(name); }
    // Must be set before the card can be pressed: pressOrder() calls it untested, and an empty
    // std::function throws. ContractTableView::createCell() sets it.
    std::function<void(int row)> onPressed;

private:
    void pressOrder() { onPressed(row()); }

    engine::Weak<engine::Button> btnOrder;
    engine::Weak<engine::Label> tfListIncome, tfListExp;
    engine::Weak<engine::Node> completeIcon, starSmall1, starSmall2, starSmall3, starSmall4, starSmall5;
};

// The cards of all orders. A touch on one shows its order beside them.
class ContractTableView : public ListLayer {
public:
    bool init(engine::Size size, ContractDialog* dialog);
    void showOrders();  // as the manager has them now
    // Only moves the mark; the window isn't told.
    void setSelected(int row);

private:
    int cellCount() override;
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    // Ends in select(), as the card's own button does, so it doesn't matter which of the two gets
    // the touch.
    void cellTouched(engine::TableCell*, int row) override { select(row); }
    void select(int row);

    // Not owned. select() reports the new row through it.
    ContractDialog* dialog_ = nullptr;
    // The marked row, kept so that fillCell() can mark a card while it is being filled. The window
    // has an index of its own, and updateDialog() brings the two together.
    int selected_ = 0;
};

// A good that an order wants, with what the warehouse has of it.
class ThingItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ThingItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::Item& wanted);

private:
    void pressPopTip();

    engine::Weak<engine::Node> materialHolder, lackIcon, completeIcon;
    engine::Weak<engine::FontLabel> numer;
    engine::Weak<engine::Button> btnTip;
    // Set by setData() and kept for the tip, which opens later.
    int itemId_ = 0;
    ItemIcon icon_;
};

// Lists the goods of one order. It works on its own copy, so rows and count always belong
// together, whatever the manager receives meanwhile.
class ThingTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(const PelkoProtocol::Contract& order);

private:
    int cellCount() override { return order_.bNumber; }
    engine::TableCell* createCell() override { return engine::make<ThingItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // Starts empty, with bNumber 0, so the list has no rows before the first setData().
    PelkoProtocol::Contract order_{};
};

// What customers order, and what the chosen one of them wants and pays.
class ContractDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ContractDialog; }

    void updateDialog();  // all that the manager knows now
    // The part of updateDialog() that deals with deliveries and their prices.
    void updateSendTimes();
    void changeToContract(int index);
    void enableCompleteBtn(bool enable);

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void fetchAnew() override;

private:
    void _resetDialog();
    void _onPressChange();
    void _onPressChangeDiamond();
    void _onPressCompleteBig();
    void _onPressCost();
    void _onPressCostDiamond();
    void _pressHelp(engine::Node* sender, unsigned event);
    void pressGotoMarket();

    // Worked out anew at each call from the counts in the manager, so there is no stored price
    // that could grow old.
    Price getSendCost() const;
    Price getSendCostDiamond() const;
    Price getChangeCost() const;
    Price getChangeCostDiamond() const;

    // An index into the manager's orders, not the id of one: after a refresh it may stand for
    // another order. changeToContract() sets it only if there is an order.
    int selected_ = 0;
    engine::Weak<ContractTableView> orders_;
    engine::Weak<ThingTableView> goods_;
    engine::Weak<UINpc> customer_;

    engine::Weak<engine::Node> orderListRect, orderObjetListRect, npcHolder;
    engine::Weak<engine::Label> tfIncome, tfExp, tfReFresh, tfReFreshDiamond, tfSend, tfSendNumber, tfAdd,
        tfAddDiamond, orderName;
    engine::Weak<engine::Button> btnRefreshHeart, btnRefreshDiamond, btnDiamondSend, btnBuyTimesHeart,
        btnBuyTimesDiamond, btnHelp;
    engine::Weak<engine::Node> Refresh_words, OrderLimit_words, star1, star2, star3, star4, star5;
};
