/*
 * Loads the charm titles and gives them out as a whole list in file order or singly by level.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// The titles that charm brings.
class CharmLevelConfigData {
public:
    int Load() { return tables::load(levels_); }
    std::span<const tagCharmLevel_Client> getCharmLevels() const { return levels_.inFileOrder(); }
    // Null when there is no such level.
    const tagCharmLevel_Client* getCharmLevelByLevel(int level) const { return levels_.find(level); }
    // An unknown level gives null, not an empty text, so test it before use as a string.
    const char* getCharmStringByLevel(int level) const {
        const tagCharmLevel_Client* charm = getCharmLevelByLevel(level);
        return charm ? charm->szCharmTitle : nullptr;
    }

private:
    tables::Table<tagCharmLevel_Client> levels_;
};
