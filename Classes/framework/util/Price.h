#pragma once

#include <functional>
#include <string_view>

#include "data/player/PlayerAttributes.h"
#include "engine/draw/Label.h"

struct PriceColours {
    engine::Colour enough{89, 46, 30}, lacking{255, 0, 0};
};

struct Price {
    int payType = 0, amount = 0;  // BASEINFO_TYPE_GOLD and the like

    bool isInReach() const;
    // The same; and he is told what he lacks.
    bool canBePaid() const;
    // The amount, and in `sign` the currency's letter.
    void show(engine::Label* label, engine::Label* sign = nullptr, const PriceColours& colours = {}) const;
};

// Tells at once what he lacks. Or else asks, and pays when he agrees and still can. Whatever the purchase is about
// goes into `pay` by value: lists and windows may have changed by then.
//
//     askThenPay(gameText(74, {price.amount}), price, [id = row.id] { ShopMgr::GetInstance()->buy(id); });
void askThenPay(std::string_view question, Price price, std::function<void()> pay);
// For one more of what there is only so often a day: a price of 0 means no more. Both are texts' numbers.
inline constexpr int noMoreToday = 113;
void askForOneMore(int question, Price price, std::function<void()> pay, int noMore = noMoreToday);
