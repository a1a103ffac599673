#include "data/tables/AcceCostConfigData.h"

// The first step that lasts longer tells the price, else the last one.
int AcceCostConfigData::costOf(int kind, int seconds) const {
    const tagAcceCost_Client* cost = costs_.find(kind);
    int price = 0;
    for (int i = 0; cost && i < cost->dwStepNum; ++i) {
        price = cost->astStep[i].dwPrice;
        if (cost->astStep[i].dwTime > seconds) break;
    }
    return price;
}
