#include "tests/shop/Deals.h"

// Whatever the player buys, makes, exchanges and sells again: what he began with doesn't grow.
TEST(Circles, MakeNoMoney) {
    Deals deals;
    for (const int first : Deals::currencies) {
        for (const int second : Deals::currencies) {
            if (first >= second) continue;
            const auto& [there, how] = deals.rates[{first, second}];
            const auto& [back, howBack] = deals.rates[{second, first}];
            EXPECT_LE(there * back, 1) << how << ", then " << howBack;
        }
    }
}
