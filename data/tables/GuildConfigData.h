/*
 * Loads four guild tables in one call and answers from each by id, by level or as a whole list.
 * Only the next step of places is found by a scan.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Guilds.records.h"

// Gifts, levels, places and titles of the guilds.
class GuildConfigData {
public:
    int Load() { return tables::load(gifts_, levels_, places_, titles_); }
    std::span<const tagGuildGift_Client> getGuildGiftCfgVec() const { return gifts_.inFileOrder(); }
    const tagGuildGift_Client* getGuildGiftCfgByID(int id) const { return gifts_.find(id); }
    const tagGuildLevel_Client* getGuildLevelCfgByID(int level) const { return levels_.find(level); }
    // Null when no more places can be bought.
    const tagGuildAddMember_Client* getNextGuildMemberLimitCfgByNum(int number) const {
        // The first row above the number wins, so the file must list the steps in ascending order.
        // With steps 20, 30 and 40, both 20 and 29 give 30.
        for (const auto& step : places_.inFileOrder()) {
            if (step.dwMemberNum > number) return &step;
        }
        return nullptr;
    }
    auto getGuildTitleCfgs() const { return titles_.byKey(); }
    const tagGuildTitle_Client* getGuildTitleByID(int id) const { return titles_.find(id); }

private:
    tables::Table<tagGuildGift_Client> gifts_;
    tables::Table<tagGuildLevel_Client> levels_;
    tables::Table<tagGuildAddMember_Client> places_;
    tables::Table<tagGuildTitle_Client> titles_;
};
