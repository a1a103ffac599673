#pragma once

// What may be done only so often a day, by its type in the table of these limits.
namespace dailyLimits {

constexpr int parking = 1;
constexpr int help = 2;
constexpr int deliveries = 3, newOrders = 4;  // bought with diamonds
constexpr int dancing = 9;
constexpr int letterRefreshes = 12;
constexpr int mallBosses = 13;
constexpr int moorings = 14;
constexpr int landings = 15;
constexpr int deliveriesForHearts = 17, newOrdersForHearts = 18;
constexpr int loads = 19, flights = 20;  // of tours

}  // namespace dailyLimits
