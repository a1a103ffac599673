/*
 * Answers from a copy of the type's row, or an empty row.
 */
#include "data/tables/TimesLimitConfigData.h"

int TimesLimitConfigData::getCostByTypeAndTimes(int type, int times) const {
    const tagTimesLimit_Client limit = limitOf(type);
    // With iBuyTimes 3, times 0 to 2 pick a cost and 3 gives 0.
    return times >= 0 && times < limit.iBuyTimes ? limit.aiCost[times] : 0;
}

tagTimesLimit_Client TimesLimitConfigData::limitOf(int type) const {
    const tagTimesLimit_Client* limit = limits_.find(type);
    return limit ? *limit : tagTimesLimit_Client();
}
