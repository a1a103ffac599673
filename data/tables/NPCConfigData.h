/*
 * Loads one table and offers its rows by id, as a whole list by key, or as a name alone.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// The townspeople.
class NPCConfigData {
public:
    int Load() { return tables::load(npcs_); }
    const tagNPC_Client* getNpcConfigById(int id) const { return npcs_.find(id); }
    auto getNpcConfig() const { return npcs_.byKey(); }
    // An unknown id gives an empty string in place of null.
    const char* getNameByNpcID(int id) const {
        const tagNPC_Client* npc = npcs_.find(id);
        return npc ? npc->szName : "";
    }

private:
    tables::Table<tagNPC_Client> npcs_;
};
