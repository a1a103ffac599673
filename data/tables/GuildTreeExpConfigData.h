#pragma once

#include "data/Table.h"
#include "data/tables/Guilds.records.h"

// The levels of the money tree.
class GuildTreeExpConfigData {
public:
    int Load() { return tables::load(levels_); }
    // Null when the tree has no such experience at any level.
    const tagGuildTreeExp_Client* GetGuildTreeExpCfgByExpNum(int exp) const {
        for (const auto& level : levels_.byKey()) {
            if (level.iMinExp <= exp && exp <= level.iMaxExp) return &level;
        }
        return nullptr;
    }
    std::span<const tagGuildTreeExp_Client> GetGuildTreeExpCfg() const { return levels_.inFileOrder(); }
    int GetGuildTreeMinExp() const { return GetGuildTreeExpCfg().empty() ? 0 : GetGuildTreeExpCfg()[0].iMinExp; }

private:
    tables::Table<tagGuildTreeExp_Client> levels_;
};
