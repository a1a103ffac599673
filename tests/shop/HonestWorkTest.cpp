#include <gtest/gtest.h>

#include <algorithm>
#include <span>

#include "rules/TourEarnings.h"
#include "server/Tables.h"
#include "server/Town.h"

// What fields and workshops bring.
struct HonestWork : testing::Test {
    static const tagMaterial_Client& goods(int id) {
        return *server::tables().materials.getMaterialConfigByID(id);
    }
    static std::vector<const tagBuilding_Client*> rowsFrom(uint32_t id) {
        std::vector<const tagBuilding_Client*> rows;
        while (const auto* row = server::buildingRow(id++)) rows.push_back(row);
        return rows;
    }
};

// What a workshop makes of the player's own harvest sells for clearly more than the harvest. With things that he
// buys from the Helper it earns nothing, but hardly costs anything either, and nothing at all if he sells at his
// stall.
TEST_F(HonestWork, WorkshopsBringMoreThanTheyTake) {
    constexpr double clearlyMore = 1.5, nextToNothing = 0.95, longest = 40;
    for (const auto* workshop : rowsFrom(530001)) {
        int harvest = 0, bought = 0;
        for (const auto& input : std::span(workshop->astInput, workshop->bInputNum)) {
            harvest += input.dwItemNum * goods(input.dwItemID).dwSellPrice;
            bought += input.dwItemNum * goods(input.dwItemID).iSupplyPrice;
        }
        const tagMaterial_Client& made = goods(workshop->astOutput[0].dwItemID);
        EXPECT_GE(made.dwSellPrice, harvest * clearlyMore) << workshop->szName;
        EXPECT_GE(made.dwSellPrice, bought * nextToNothing) << workshop->szName;
        EXPECT_GE(made.dwMaxTradePrice, bought) << workshop->szName;
        const double earnedAnHour = (made.dwSellPrice - harvest) * 3600.0 / workshop->dwProduceTime;
        EXPECT_LE(workshop->iGold / earnedAnHour, longest)
            << workshop->szName << ": hours until it has paid for itself";
    }
}

// Each new crop earns more than all before it: either a harvest, for players who come twice a day, or an hour, for
// those who stay.
TEST_F(HonestWork, NewCropsAreWorthSowing) {
    const auto harvest = [](const tagBuilding_Client* crop) {
        const auto& output = crop->astOutput[0];
        return output.dwItemNum * goods(output.dwItemID).dwSellPrice - crop->iGold;
    };
    const auto hour = [&](const tagBuilding_Client* crop) { return harvest(crop) * 3600.0 / crop->dwProduceTime; };
    const auto crops = rowsFrom(520001);
    for (const auto* crop : crops) {
        const auto beats = [&](const auto& gain) {
            return std::ranges::all_of(crops, [&](const auto* known) {
                return known->bNeedLevel >= crop->bNeedLevel || gain(known) < gain(crop);
            });
        };
        EXPECT_TRUE(beats(harvest) || beats(hour)) << crop->szName;
    }
}

// Whoever fills a plane before a long tour gets back more gold than the goods would have brought at home.
TEST_F(HonestWork, LoadsOfLongToursPay) {
    constexpr int longTour = 3600;
    const auto& planes = server::tables().planes;
    for (int id = 1; const auto* place = planes.getPlaneExplorePointByID(id); ++id) {
        if (place->dwFlyTime < longTour) continue;
        for (int kind = 1; const auto* load = planes.getLoadItemByID(kind); ++kind) {
            const auto gold = [&](int bonus) { return tourEarnings(*place, place->dwFlyTime, bonus).gold; };
            EXPECT_GT(gold(load->dwBonusPercent) - gold(0),
                      load->dwMaxItemNum * goods(load->astItem[0].dwItemID).dwSellPrice)
                << place->szName << ", " << kind;
        }
    }
}
