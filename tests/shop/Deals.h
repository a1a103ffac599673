/*
 * Puts the game's price tables through one check: what is bought or made must not sell at once for
 * more of the currency that it cost. The constructor walks from the shop to the capsules and hands
 * each offer to deal(), which values the outcome with worth() and keeps the best rate between two
 * currencies in rates. Constructing a Deals within a test is thus a test in itself.
 * goldForADiamond is read between two of these steps, so their order matters.
 */
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <map>
#include <numeric>
#include <span>
#include <string>
#include <vector>

#include "data/tables/ShopConfigData.h"
#include "server/Attributes.h"
#include "server/Lottery.h"
#include "server/Tables.h"
#include "server/Town.h"

// All that can be bought, made, exchanged and sold again, and the best that one currency gives of another.
struct Deals {
    static constexpr std::array currencies{server::gold, server::hearts, server::diamonds};
    using Things = std::vector<std::pair<int, double>>;

    // Works for any table list whose entries have dwItemID and dwItemNum. The count comes from the
    // row beside the list, and entries beyond it are not read.
    template <class List>
    static Things thingsOf(const List& list, size_t count) {
        Things things;
        for (size_t i = 0; i < count; ++i) things.emplace_back(list[i].dwItemID, list[i].dwItemNum);
        return things;
    }

    // What he gets for it at once, and at best.
    double worth(int id, int currency) const {
        // Currencies end the recursion here, before any table is asked.
        if (id == currency) return 1;
        const auto* const goods = tables.materials.getMaterialConfigByID(id);
        const auto* const box = goods ? tables.drops.getGiftCfgDropBySchemeID(goods->dwGiftDropID) : nullptr;
        // A box is worth its fixed contents in full and the mean of its random ones, each equally
        // likely: with four random entries each counts for 0.25. Boxes may hold boxes, but never
        // themselves, or this would not end.
        if (box) {
            const auto random = thingsOf(box->astRandom, static_cast<size_t>(box->dwRandomNum));
            const double share = random.empty() ? 0 : 1.0 / static_cast<double>(random.size());
            return worth(thingsOf(box->astFixed, box->bFixedNum), currency) + share * worth(random, currency);
        }
        // Outside boxes, selling brings gold and nothing else, so goods are worth 0 in hearts or
        // diamonds.
        if (currency != server::gold) return 0;
        const auto* const building = goods ? nullptr : server::buildingRow(static_cast<uint32_t>(id));
        // Goods count at the highest price they can be traded for, buildings at their fixed
        // selling price, and an unknown id at 0.
        return goods ? goods->dwMaxTradePrice : building ? building->dwSellPrice : 0;
    }
    // Counts are fractions where capsules() passes a mean, hence the doubles.
    double worth(const Things& things, int currency) const {
        return std::accumulate(things.begin(), things.end(), 0.0, [&](double sum, const auto& thing) {
            return sum + thing.second * worth(thing.first, currency);
        });
    }

    void deal(const std::string& what, int currency, double price, const Things& things) {
        // A free offer has no rate and would divide by zero. Offers paid with something other than
        // the three currencies are left out as well.
        if (price <= 0 || !std::ranges::count(currencies, currency)) return;
        for (const int into : currencies) {
            // For 10 diamonds that bring goods worth 500 gold, the rate from diamonds to gold is
            // 50. A new entry in rates starts at 0, and a tie keeps the name found first.
            const double got = worth(things, into) / price;
            auto& [best, how] = rates[{currency, into}];
            if (got > best) std::tie(best, how) = std::pair(got, what);
        }
        EXPECT_LE(worth(things, currency), price) << what;
    }

    Deals() {
        shop();
        // Taken before the other deals can raise the same entry of rates.
        goldForADiamond = rates[{server::diamonds, server::gold}].first;
        goods();
        workshops();
        exchange();
        waterings();
        capsules();
    }
    void shop() {
        for (int menu = 1; menu <= 14; ++menu) {
            const auto* const pages = tables.shop.getSubMenuList(menu);
            for (const int page : pages ? *pages : std::vector<int>{}) {
                if (page == SHOP_LAYOUTS) continue;  // they are placed, not bought
                for (const auto* row : tables.shop.getShopConfigs(menu, page))
                    deal("shop " + std::to_string(row->iCommodityID), row->bPayType, row->iPrice,
                         {{row->iCommodityID, 1}});
            }
        }
    }
    void goods() {
        // Gaps between the ids are passed over. Each of the goods is tried at two prices, one in
        // diamonds and one in gold.
        for (int id = 211001; id < 219000; ++id) {
            const auto* const row = tables.materials.getMaterialConfigByID(id);
            if (!row) continue;
            deal(std::string("a missing ") + row->szName, server::diamonds, row->dwDiamondPrice, {{id, 1}});
            deal(std::string("neighbours' ") + row->szName, server::gold, row->iSupplyPrice, {{id, 1}});
        }
    }
    void workshops() {
        // Rows are taken one after another up to the first id without one, so workshops must be
        // numbered without gaps.
        for (uint32_t id = 530001; const auto* row = server::buildingRow(id); ++id) {
            int bought = 0, sold = 0;
            for (const auto& [item, count] : thingsOf(row->astInput, row->bInputNum)) {
                const auto* const input = tables.materials.getMaterialConfigByID(item);
                // Two inputs that cost 30 each and sell for 10 each give bought 60 and sold 20.
                // The products must then be worth more than 20 gold, or the work is pointless, and
                // at most 60, or buying the inputs pays.
                bought += static_cast<int>(count) * input->iSupplyPrice;
                sold += static_cast<int>(count) * input->dwSellPrice;
            }
            const Things made = thingsOf(row->astOutput, row->bOutputNum);
            deal(std::string("work of the ") + row->szName, server::gold, bought, made);
            EXPECT_GT(worth(made, server::gold), sold) << row->szName << " makes less than it takes";
        }
    }
    void exchange() {
        for (int kind = 0; kind < 3; ++kind) {
            for (const auto& offer : tables.exchange.GetExchangeConfigs(kind)) {
                // deal() takes one currency and one price, so offers with several costs can't be
                // expressed.
                if (offer.dwCostNum != 1) continue;
                deal("exchange " + std::to_string(kind) + "." + std::to_string(offer.dwID),
                     offer.astCost[0].dwItemID, offer.astCost[0].dwItemNum, {{offer.dwItemID, offer.dwItemNum}});
            }
        }
    }
    void waterings() {
        for (const auto& way : tables.waterings.GetGuildTreeWaterCfg()) {
            Things things;
            for (const auto& award : std::span(way.astAward, way.bAwardNum))
                things.emplace_back(award.bAttrID, award.iValue);
            deal(way.szName, way.bMoneyType, way.dwPrice, things);
        }
    }
    // By their mean; after some draws the first prize is certain.
    void capsules() {
        constexpr int diamondsAHammer = 95, daily = 5;  // a parameter, and what there is three times a day only
        for (const auto& lottery : server::lottery::lotteries()) {
            if (lottery.id == daily) continue;
            // With luckyAfter 9, one draw in ten counts as the certain first prize.
            const double certain = 1.0 / (lottery.luckyAfter + 1);
            const double chances =
                std::accumulate(lottery.prizes.begin(), lottery.prizes.end(), 0.0,
                                [](double sum, const auto& prize) { return sum + prize.chance; });
            Things mean{{lottery.prizes[0].id, certain * lottery.prizes[0].count}};
            for (const auto& prize : lottery.prizes)
                mean.emplace_back(prize.id, (1 - certain) * prize.chance / chances * prize.count);
            // The rest is shared by weight, so chances need not add up to 100. With certain at
            // 0.1, a prize of 3 pieces and 20 of 100 chances adds 0.9 * 0.2 * 3 = 0.54 pieces a
            // draw.
            for (const auto& scheme : lottery.schemes) {
                // A scheme without a price is paid in hammers, which are turned into diamonds
                // here. The price is then divided by the number of draws, because the mean is for
                // one.
                const bool needsHammers = !scheme.price;
                const int price = needsHammers
                                      ? scheme.hammers * tables.parameters.getParaConfigByID(diamondsAHammer)
                                      : scheme.price;
                deal(std::string("capsules: ") + lottery.name, needsHammers ? server::diamonds : lottery.payType,
                     static_cast<double>(price) / scheme.times, mean);
            }
        }
    }

    const server::Tables& tables = server::tables();
    std::map<std::pair<int, int>, std::pair<double, std::string>> rates;  // how many of the second for one
    double goldForADiamond = 0;                                           // by way of the shop
};
