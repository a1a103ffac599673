#include "data/tables/AcceCostConfigData.h"

// The price of the first step that is longer than the time left; beyond the last step, the price of that one.
int AcceCostConfigData::costOf(int kind, int seconds) const {
    const tagAcceCost_Client* cost = costs_.find(kind);
    int price = 0;
    for (int i = 0; cost && i < cost->dwStepNum; ++i) {
        price = cost->astStep[i].dwPrice;
        if (cost->astStep[i].dwTime > seconds) break;
    }
    return price;
}
