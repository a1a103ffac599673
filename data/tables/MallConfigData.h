/*
 * Answers questions about the malls from tables that Load must fill first. Malls, items, goods and
 * bosses are found by one key, while rows that depend on a level, direction, star or chapter need
 * two or three. Single rows come as pointers that callers must check for null, and the list of
 * malls comes ordered by key. Two static tests tell mall bosses from guild bosses by the id alone,
 * without reading a table.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Malls.records.h"

// The malls: what stands in them, what they sell, their levels and their bosses.
class MallConfigData {
public:
    int Load();

    const tagMall_Client* GetMallCfgByID(int mallId) const { return malls_.find(mallId); }
    auto GetMallBranchAllCfg() const { return malls_.byKey(); }
    int getMallCfgNum() const { return malls_.byKey().size(); }

    const tagMallItem_Client* GetItemConfigByID(int itemId) const { return items_.find(itemId); }
    const tagMallItemLevel_Client* GetItemLevelConfigByKey(int itemId, int level) const {
        return itemLevels_.find(itemId, level);
    }
    // Direction 0 has the picture that the shop and the bag show.
    const tagMallItemResource_Client* GetItemResConfigByKey(int itemId, int dir, int level) const {
        // The table's key runs item, level, direction, unlike the parameters. All three are
        // integers, so a swapped pair would still compile and find the wrong row.
        return resources_.find(itemId, level, dir);
    }
    const tagMallGoods_Client* GetGoodsConfigByID(int goodsId) const { return goods_.find(goodsId); }
    const tagMallQueue_Client* GetQueueCfgByID(int place) const { return queues_.find(place); }
    // This counts rows. It equals the highest place only while the places run from 1 without a
    // gap.
    int getQueueNum() const { return queues_.byKey().size(); }
    const tagMallLoveExchange_Client* GetLoveExchangeByID(int id) const { return exchanges_.find(id); }

    const tagMallLevel_Client* GetMallLevelCfgByLevel(int level) const { return levels_.find(level); }
    const tagMallPrestige_Client* GetMallPrestigeCfg(int mallId, int level) const {
        return prestiges_.find(mallId, level);
    }
    const tagMallChapter_Client* GetMallChapterCfg(int mallId, int chapter) const {
        return chapters_.find(mallId, chapter);
    }
    const tagMallLuxuryLevel_Client* GetLuxuryConfigByLevel(int level) const { return luxuries_.find(level); }

    // Accepts 675001 to 675999; 675000 and 676000 are both outside.
    static bool isMallBoss(int id) { return id >= 675001 && id < 676000; }
    const tagMallBoss_Client* GetMallBossCfg(int bossId) const { return bosses_.find(bossId); }
    const tagMallBossLevel_Client* GetMallBossLevelCfg(int bossId, int star) const {
        return bossLevels_.find(bossId, star);
    }
    // The highest level of a boss. The levels count from 1, and end before the first that is missing.
    int getMaxStarLevelByBossID(int bossId) const;
    // In the order in which they are shown.
    void getBossListByMallID(int mallId, std::vector<tagMallBoss_Client>& bosses) const;
    // Answers without building the sorted list that getBossListByMallID fills.
    bool hasBossDataByMallID(int mallId) const;

    // Accepts 676001 to 676999, so no id passes both this test and isMallBoss.
    static bool isGuildBoss(int id) { return id >= 676001 && id < 677000; }
    const tagMallGuildBossChapter_Client* GetMallGuildBossInfo(int mallId, int level) const {
        return guildBosses_.find(mallId, level);
    }
    // Counts the levels from 1 that GetMallGuildBossInfo finds, so a mall without level 1 gives 0.
    int getBossNumByMallID(int mallId) const;

private:
    tables::Table<tagMall_Client> malls_;
    tables::Table<tagMallItem_Client> items_;
    tables::Table<tagMallItemResource_Client> resources_;
    tables::Table<tagMallItemLevel_Client> itemLevels_;
    tables::Table<tagMallQueue_Client> queues_;
    tables::Table<tagMallLoveExchange_Client> exchanges_;
    tables::Table<tagMallPrestige_Client> prestiges_;
    tables::Table<tagMallGoods_Client> goods_;
    tables::Table<tagMallChapter_Client> chapters_;
    tables::Table<tagMallLevel_Client> levels_;
    tables::Table<tagMallBoss_Client> bosses_;
    tables::Table<tagMallBossLevel_Client> bossLevels_;
    tables::Table<tagMallGuildBossChapter_Client> guildBosses_;
    tables::Table<tagMallLuxuryLevel_Client> luxuries_;
};
