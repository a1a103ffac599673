/*
 * Loads one table and finds a lottery by its id; null means no such lottery.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Activities.records.h"

// The lotteries.
class LotteryConfig {
public:
    int Load() { return tables::load(lotteries_); }
    const tagLottery_Client* getLotteryCfgByID(int id) const { return lotteries_.find(id); }

private:
    tables::Table<tagLottery_Client> lotteries_;
};
