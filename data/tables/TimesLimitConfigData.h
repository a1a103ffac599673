#pragma once

#include "data/Table.h"
#include "data/tables/Parameters.records.h"

// How often a day something may be done for free, and what more of it costs. All 0 for an unknown type.
class TimesLimitConfigData {
public:
    int Load() { return tables::load(limits_); }

    int getFreeTimesLimitByType(int type) const { return limitOf(type).iFreeTimes; }
    int getBuyTimesLimitByType(int type) const { return limitOf(type).iBuyTimes; }
    // The price of the next purchase after `times` of them today; 0 when no more may be bought.
    int getCostByTypeAndTimes(int type, int times) const;

private:
    tagTimesLimit_Client limitOf(int type) const;

    tables::Table<tagTimesLimit_Client> limits_;
};
