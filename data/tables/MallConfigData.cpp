/*
 * Loads the fourteen mall tables in one call and works out what a single lookup cannot give: the
 * bosses of one mall, and how many levels follow each other without a gap.
 */
#include "data/tables/MallConfigData.h"

int MallConfigData::Load() {
    return tables::load(malls_, items_, resources_, itemLevels_, queues_, exchanges_, prestiges_, goods_,
                        chapters_, levels_, bosses_, bossLevels_, guildBosses_, luxuries_);
}

int MallConfigData::getMaxStarLevelByBossID(int bossId) const {
    int level = 0;
    while (GetMallBossLevelCfg(bossId, level + 1)) ++level;
    return level;
}

void MallConfigData::getBossListByMallID(int mallId, std::vector<tagMallBoss_Client>& bosses) const {
    bosses.clear();
    for (const auto& boss : bosses_.byKey()) {
        if (boss.bMallID == mallId) bosses.push_back(boss);
    }
    // The sort is stable, so bosses with an equal bSort keep their order by key.
    std::ranges::stable_sort(bosses, {}, &tagMallBoss_Client::bSort);
}

bool MallConfigData::hasBossDataByMallID(int mallId) const {
    return std::ranges::count(bosses_.inFileOrder(), mallId, &tagMallBoss_Client::bMallID);
}

int MallConfigData::getBossNumByMallID(int mallId) const {
    // Levels 1, 2 and 4 give 2, since the count ends at the gap.
    int number = 0;
    while (GetMallGuildBossInfo(mallId, number + 1)) ++number;
    return number;
}
