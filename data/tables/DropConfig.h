/*
 * Loads two tables in one call and finds a row of either by its id. Callers must check the
 * returned pointer for null.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Town.records.h"

// What may drop, and what gift boxes hold.
class DropConfig {
public:
    int Load() { return tables::load(drops_, gifts_); }
    const tagDrop_Client* getDropCfgBySchemeID(int id) const { return drops_.find(id); }
    const tagGiftDrop_Client* getGiftCfgDropBySchemeID(int id) const { return gifts_.find(id); }

private:
    tables::Table<tagDrop_Client> drops_;
    tables::Table<tagGiftDrop_Client> gifts_;
};
