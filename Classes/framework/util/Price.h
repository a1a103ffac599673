#pragma once

#include <functional>
#include <string_view>

#include "data/player/PlayerAttributes.h"
#include "engine/draw/Label.h"

struct PriceColours {
    engine::Colour enough{89, 46, 30}, lacking{255, 0, 0};
};
constexpr PriceColours onDark{.enough = {255, 255, 255}, .lacking = {255, 140, 120}};

struct Price {
    int payType = 0, amount = 0;  // BASEINFO_TYPE_GOLD and the like

    bool isInReach() const;
    // Whether the player can pay this. If not, he is told what he lacks.
    bool canBePaid() const;
    // Shows the amount, and in `sign` the letter that draws the currency.
    void show(engine::Label* label, engine::Label* sign = nullptr, const PriceColours& colours = {}) const;
};

// Tells the player at once when he can't pay. Otherwise asks him, and calls `pay` when he agrees and still can.
// `pay` needs all that it uses by value: lists and windows may have changed by then.
//
//     askThenPay(gameText(texts::askToPay, {price.amount}), price, [id = row.id] { shop()->buy(id); });
void askThenPay(std::string_view question, Price price, std::function<void()> pay);
// Offers to buy one more of what can only be done a few times a day. A price of 0 means that no more can be bought
// today. `question` is the number of a text.
inline constexpr int noMoreToday = 113;
void askForOneMore(int question, Price price, std::function<void()> pay);
