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

// Asks, and pays when he agrees and can. Whatever the purchase is about goes into `pay` by value: lists and
// windows may have changed by then.
//
//     askThenPay(gameText(74, {price.amount}), price, [id = row.id] { ShopMgr::GetInstance()->buy(id); });
void askThenPay(std::string_view question, Price price, std::function<void()> pay);
