#pragma once

#include <array>
#include <span>
#include <string>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"

namespace PelkoProtocol {
struct RechargeCfgInfo;
}

// An offer as the shop shows it.
struct RechargeItemData {
    int cost = 0;
    int diamonds = 0, extraDiamonds = 0;
    int saleRate = 0;  // per cent more
    std::string productId, productName;
    int productDiamonds = 0;
};

// Six places for offers.
class RechargeTableView : public ListLayer {
public:
    bool init(engine::Size size, engine::Callback<const RechargeItemData&> buy);
    void setData(bool cloudPay, std::span<const PelkoProtocol::RechargeCfgInfo> offers);

private:
    int cellCount() override { return static_cast<int>(slots_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;

    std::array<RechargeItemData, 6> slots_;
    engine::Callback<const RechargeItemData&> buy_;
};

// The diamond shop.
class RechargeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::RechargeDialog; }

    // With `cloudPay` the payment service has presents and discounts of its own.
    void setOffers(bool cloudPay, std::span<const PelkoProtocol::RechargeCfgInfo> offers);
    void RefreshMonthCard(int days);  // how long the player's month card lasts; 0 when he has none
    void endWaiting();                // a payment is over

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void buy(const RechargeItemData& offer);
    void pressMCBuy() { buy(monthCard_); }
    void pressOtherValue();
    bool isPaying();  // if not, a payment counts as begun from now on

    engine::Weak<engine::Node> listRect, waiting, aniLoadingHolder, leftDayGroup, mcGroup;
    engine::Weak<engine::Label> tfInfo, tfCardDesc;
    engine::Weak<engine::Button> btnMCBuy, btnOtherValue;
    engine::Weak<engine::Label> tfMCMoney, tfLeftDay, tfBarMoney, tfBarMoneyAdd;
    engine::Weak<RechargeTableView> list_;
    RechargeItemData monthCard_;
};
